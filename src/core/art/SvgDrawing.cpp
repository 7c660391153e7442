/*
 * Turns an SVG file into plain shape text once, then rasterizes that text through whatever matrix
 * the caller gives. The constructor parses the file, swaps each use element for a copy, prints the
 * root's children and puts in the palette's colours; copying comes before printing, so the copies
 * are dyed too. After that the XML tree is gone and paint works from _shapes alone. Other
 * attributes of the root, such as a fill, are not carried along.
 */
#include "core/art/SvgDrawing.h"

#include <sstream>
#include <stdexcept>

#include "platform/text/HexColor.h"
#include "platform/widget/LayoutFile.h"

namespace corvanth {
namespace {

// Climbs from `inner` towards the root; a node counts as holding itself.
bool holds(pugi::xml_node outer, pugi::xml_node inner) {
    while (inner && inner != outer) inner = inner.parent();
    return inner == outer;
}

// The rasterizer knows no <use>: each becomes a group around a copy.
void copyUsedShapes(pugi::xml_node root) {
    auto isUse = [](pugi::xml_node node) { return std::string_view(node.name()) == "use"; };
    // Searches afresh each round, because a copy may bring further use elements with it.
    while (pugi::xml_node use = root.find_node(isUse)) {
        const std::string link = use.attribute("href").as_string(use.attribute("xlink:href").value());
        const pugi::xml_node used = root.find_node(
            [&](pugi::xml_node node) { return link == std::string("#") + node.attribute("id").value(); });
        // Copying an ancestor into itself would breed new links for ever. A bare "#" would match a
        // node that has no id.
        if (!used || link.size() < 2 || holds(used, use)) throw std::invalid_argument("cannot use " + link);
        use.set_name("g");
        pugi::xml_node moved = use.append_child("g");
        const std::string way = std::string("translate(") + use.attribute("x").as_string("0") + " " +
                                use.attribute("y").as_string("0") + ")";
        moved.append_attribute("transform") = way.c_str();
        // Without its id the copy cannot be found in place of the original; ids deeper inside it
        // stay.
        moved.append_copy(used).remove_attribute("id");
    }
}

// "var(--tint, #b8382b)" takes the palette's tint, or else the colour that it names.
std::string dyed(std::string_view shapes, const Palette& colors) {
    constexpr std::string_view VARIABLE = "var(--";
    std::string result;
    for (std::size_t at; (at = shapes.find(VARIABLE)) != std::string_view::npos;) {
        result += shapes.substr(0, at);
        shapes.remove_prefix(at + VARIABLE.size());
        // For "var(--tint, #b8382b)" the text left is "tint, #b8382b)", so `end` is 13 and the two
        // words are the name and the fallback.
        const std::size_t end = shapes.find(')');
        const auto words = nx::layout::words(shapes.substr(0, end));
        if (end == std::string_view::npos || words.size() != 2) nx::layout::wrong("var(--name, #rrggbb)");
        const auto given = colors.find(words[0]);
        result += given == colors.end() ? std::string(words[1]) : nx::hexOf(given->second);
        shapes.remove_prefix(end + 1);
    }
    return result += shapes;
}

void premultiply(nx::Image& image) {
    for (std::size_t i = 0; i < image.rgba.size(); i += 4) {
        std::uint8_t* pixel = &image.rgba[i];
        if (pixel[3] == 255) continue;
        // Adding 127 rounds to the nearest: 201 at alpha 128 gives 25855 / 255 = 101, where plain
        // division would give 100.
        for (int c = 0; c < 3; ++c) pixel[c] = static_cast<std::uint8_t>((pixel[c] * pixel[3] + 127) / 255);
    }
    image.premultiplied = true;
}

}  // namespace

SvgDrawing::SvgDrawing(const std::string& path, const Palette& colors) try {
    pugi::xml_document file;
    if (const auto read = file.load_file(path.c_str()); !read) throw std::invalid_argument(read.description());
    const pugi::xml_node root = file.document_element();
    const auto box = nx::layout::numbers(root.attribute("viewBox").value());
    if (box.size() != 4 || box[2] <= 0 || box[3] <= 0) nx::layout::wrong("a viewBox");
    _box = {box[0], box[1], box[2], box[3]};
    const std::string_view aspect = root.attribute("preserveAspectRatio").value();
    // A missing attribute or any "meet" value ends up as WHOLE.
    _fit = aspect == "none" ? Fit::STRETCH : aspect.ends_with("slice") ? Fit::COVER : Fit::WHOLE;
    copyUsedShapes(root);
    std::ostringstream shapes;
    for (pugi::xml_node shape : root.children()) shape.print(shapes, "", pugi::format_raw);
    _shapes = dyed(shapes.str(), colors);
} catch (const std::invalid_argument& error) {
    // Only std::invalid_argument gains the path here; other exceptions leave unchanged.
    throw std::runtime_error(path + ": " + error.what());
}

nx::Image SvgDrawing::paint(int width, int height, const nx::Affine& toPixels) const {
    std::ostringstream svg;
    // The viewBox equals the pixel size, so `toPixels` alone does the scaling.
    svg << "<svg width='" << width << "' height='" << height << "' viewBox='0 0 " << width << ' ' << height << "'>"
        << std::fixed << "<g transform='matrix(" << toPixels.a << ' ' << toPixels.b << ' ' << toPixels.c << ' '
        << toPixels.d << ' ' << toPixels.tx << ' ' << toPixels.ty << ")'>" << _shapes << "</g></svg>";
    const std::string text = svg.str();
    nx::Image image = nx::decodeImage({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}, "a drawing");
    premultiply(image);
    return image;
}

}  // namespace corvanth
