/*
 * Builds a table of frames from the property lists of sprite sheets and cuts them out as upright
 * pictures of their untrimmed size. The table is filled during construction and not changed
 * afterwards, so lookups take no lock. A name is sought in lower case among the frames first and
 * otherwise taken as a file. The sheet cut last stays decoded behind a lock, since threads that
 * load may replace it.
 */
#include "platform/gfx/FilePictures.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstring>
#include <pugixml.hpp>

#include "platform/Log.h"
#include "platform/io/Files.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

constexpr std::string_view SHEETS = "ui/plist";

// The numbers of "{{2,2},{104,104}}".
std::array<int, 4> numbers(std::string_view text) {
    // Whatever does not begin a number is stepped over: the example gives 2, 2, 104, 104, and
    // "{3,-5}" gives 3, -5, 0, 0. Fractions are cut off.
    std::array<int, 4> result{};
    std::size_t found = 0;
    const char *at = text.data(), *end = at + text.size();
    while (at < end && found < result.size()) {
        float value = 0;
        const auto read = std::from_chars(at, end, value);
        if (read.ec == std::errc()) {
            result[found++] = static_cast<int>(value);
            at = read.ptr;
        } else {
            ++at;
        }
    }
    return result;
}

// A plist dictionary holds each value as the node after its key. The names are tried in the order
// given; if none is there, the empty node returned has empty text, which numbers() turns into
// zeros.
pugi::xml_node valueOf(pugi::xml_node dict, std::initializer_list<const char*> keys) {
    for (const char* key : keys)
        for (pugi::xml_node node : dict.children("key"))
            if (std::strcmp(node.child_value(), key) == 0) return node.next_sibling();
    return {};
}

}  // namespace

FilePictures::FilePictures(const Files& files) : _files(files) {
    for (const std::string& name : files.list(SHEETS))
        if (name.ends_with(".plist")) addSheet(name);
}

FilePictures::FilePictures(const Files& files, std::string_view sheet) : _files(files) { addSheet(sheet); }

bool FilePictures::isFrame(std::string_view name) const { return _frames.contains(lowerCase(name)); }

std::vector<std::string> FilePictures::frames() const {
    std::vector<std::string> names;
    for (const auto& [name, frame] : _frames) names.push_back(name);
    return names;
}

void FilePictures::addSheet(std::string_view plist) {
    const auto text = _files.read(plist);
    pugi::xml_document document;
    if (!text || !document.load_buffer(text->data(), text->size())) {
        logEvent(LogLevel::LL_ERROR, "cannot read the sheet " + std::string(plist));
        return;
    }
    const pugi::xml_node root = document.child("plist").child("dict");
    std::string picture(plist.substr(0, plist.rfind('.')));
    picture += ".png";
    for (pugi::xml_node key : valueOf(root, {"frames"}).children("key")) {
        const pugi::xml_node dict = key.next_sibling();
        const auto place = numbers(valueOf(dict, {"frame", "textureRect"}).child_value());
        const auto full = numbers(valueOf(dict, {"sourceSize", "spriteSourceSize"}).child_value());
        const auto offset = numbers(valueOf(dict, {"offset", "spriteOffset"}).child_value());
        Frame frame{picture, place[0], place[1], place[2], place[3]};
        // A missing rectangle has come out as zeros and is dropped here.
        if (frame.width <= 0 || frame.height <= 0) continue;
        // The value is an element called true or false, so its name is compared, not its text.
        frame.turned = std::strcmp(valueOf(dict, {"rotated", "textureRotated"}).name(), "true") == 0;
        // Never less than the trimmed part, or the clamps below would get a negative upper bound
        // and cut() would write outside its picture. For a whole of 100, a part of 60 and an
        // offset of 5, left is 20 + 5 = 25.
        frame.fullWidth = std::max(full[0], frame.width);
        frame.fullHeight = std::max(full[1], frame.height);
        // The offset is between the two middles, with y upwards.
        frame.left = std::clamp((frame.fullWidth - frame.width) / 2 + offset[0], 0, frame.fullWidth - frame.width);
        frame.top = std::clamp((frame.fullHeight - frame.height) / 2 - offset[1], 0, frame.fullHeight - frame.height);
        _frames[lowerCase(key.child_value())] = std::move(frame);
    }
}

std::optional<PictureSource::Info> FilePictures::describe(std::string_view name) {
    if (const auto found = _frames.find(lowerCase(name)); found != _frames.end()) {
        const Frame& frame = found->second;
        return Info{.size = {static_cast<float>(frame.fullWidth), static_cast<float>(frame.fullHeight)}, .density = 1};
    }
    const std::string path = _files.find(name);
    if (path.empty()) return std::nullopt;
    const ImageHead head = readImageHead(path);
    if (head.width <= 0 || head.height <= 0) return std::nullopt;
    return Info{.size = {head.width, head.height}, .density = head.scalable ? 0.f : 1.f};
}

Image FilePictures::load(std::string_view name, float density) {
    if (const auto found = _frames.find(lowerCase(name)); found != _frames.end()) return cut(found->second);
    return readImage(_files.find(name), density);
}

Image FilePictures::cut(const Frame& frame) {
    std::shared_ptr<const Image> sheet;
    {
        // Reading stays under the lock, so that frames wanted together share one reading.
        std::lock_guard lock(_lock);
        if (!_open || _openName != frame.picture) {
            _open = std::make_shared<Image>(readImage(_files.find(frame.picture)));
            _openName = frame.picture;
        }
        // This pointer keeps the sheet alive while it is read outside the lock, even if another
        // thread opens the next one.
        sheet = _open;
    }
    const int across = frame.turned ? frame.height : frame.width, down = frame.turned ? frame.width : frame.height;
    if (frame.x < 0 || frame.y < 0 || frame.x + across > sheet->width || frame.y + down > sheet->height) return {};
    Image image(frame.fullWidth, frame.fullHeight);
    for (int y = 0; y < frame.height; ++y) {
        for (int x = 0; x < frame.width; ++x) {
            // A turned frame 3 wide and 2 high at (10, 20) covers 2 by 3 pixels of the sheet: its
            // upper left pixel comes from (11, 20), its lower right one from (10, 22).
            const int fromX = frame.x + (frame.turned ? frame.height - 1 - y : x);
            const int fromY = frame.y + (frame.turned ? x : y);
            std::memcpy(&image.rgba[(static_cast<std::size_t>(frame.top + y) * image.width + frame.left + x) * 4],
                        &sheet->rgba[(static_cast<std::size_t>(fromY) * sheet->width + fromX) * 4], 4);
        }
    }
    return image;
}

}  // namespace nx
