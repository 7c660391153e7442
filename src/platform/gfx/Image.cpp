/*
 * Turns PNG, JPEG and SVG data into RGBA pixels, and writes pixels back as PNG. Pixels read from a
 * file pass through decodeImage, which renders an SVG at the size found by svgHead times the scale
 * and leaves other formats to SDL_image. The head reader takes a shorter way where the first 1024
 * bytes tell the size, and otherwise decodes the whole picture. Decoded images are not
 * premultiplied yet; prepareForCard does that as a separate step, in place.
 */
#include "platform/gfx/Image.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <iterator>
#include <memory>
#include <sstream>

#include "platform/Log.h"

namespace nx {
namespace {

struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

std::string_view textOf(std::span<const std::uint8_t> data) {
    return {reinterpret_cast<const char*>(data.data()), data.size()};
}

// Looks no further than 1024 bytes, the amount that readImageHead reads, so both ways in judge a
// file alike. An XML declaration or a comment may stand before the tag.
bool isSvg(std::span<const std::uint8_t> data) {
    return textOf(data.first(std::min<std::size_t>(data.size(), 1024))).find("<svg") != std::string_view::npos;
}

// Width and height as written, else those of the view box.
ImageHead svgHead(std::string_view text) {
    // The tag must be there, which the callers check with isSvg. The text then begins with it, so
    // no attribute is found at 0 and text[at - 1] below exists.
    text.remove_prefix(text.find("<svg"));
    text = text.substr(0, text.find('>'));
    auto attribute = [&](std::string_view name) -> std::string {
        for (std::size_t at = text.find(name); at != std::string_view::npos; at = text.find(name, at + 1)) {
            // Where the opening quote should be, one past the equals sign. The blank demanded
            // before the name keeps stroke-width from passing for width.
            const std::size_t quote = at + name.size() + 1;
            if (!std::isspace(static_cast<unsigned char>(text[at - 1])) || quote >= text.size()) continue;
            if (text[quote - 1] != '=') continue;
            return std::string(text.substr(quote + 1, text.find(text[quote], quote + 1) - quote - 1));
        }
        return {};
    };
    ImageHead head{0, 0, true};
    const std::string width = attribute("width"), height = attribute("height");
    // A width in per cent gives no pixels, so the view box decides then. strtof stops at a unit:
    // 24px is read as 24.
    if (!width.empty() && !height.empty() && width.back() != '%') {
        head.width = std::strtof(width.c_str(), nullptr);
        head.height = std::strtof(height.c_str(), nullptr);
    }
    if (head.width > 0 && head.height > 0) return head;
    std::string box = attribute("viewBox");
    std::replace(box.begin(), box.end(), ',', ' ');
    float x, y;
    std::istringstream(box) >> x >> y >> head.width >> head.height;
    return head;
}

}  // namespace

void prepareForCard(Image& image) {
    if (image.empty()) return;
    if (!image.premultiplied) {
        for (std::size_t i = 0; i < image.rgba.size(); i += 4) {
            std::uint8_t* p = &image.rgba[i];
            const unsigned alpha = p[3];
            for (int channel = 0; channel < 3; ++channel) {
                // Divides by 255 and rounds, without a division: colour 200 at alpha 128 gives
                // 25728, adding its upper byte 100 makes 25828, and the shift leaves 100, for
                // 100.4.
                const unsigned product = p[channel] * alpha + 128;
                p[channel] = static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
            }
        }
        image.premultiplied = true;
    }
    // A side of 1 would halve to 0. An image that already has its half is left alone, so a second
    // call changes nothing.
    if (!image.half.empty() || image.width < 2 || image.height < 2) return;
    Image half(image.width / 2, image.height / 2);
    half.premultiplied = true;
    const std::size_t row = static_cast<std::size_t>(image.width) * 4;
    std::uint8_t* to = half.rgba.data();
    for (int y = 0; y < half.height; ++y) {
        // Each pixel is the rounded mean of a 2 by 2 block, so an odd last row or column is
        // dropped: 5 by 3 becomes 2 by 1. This has to follow the premultiplying, or the colours of
        // transparent pixels would bleed into the edges.
        const std::uint8_t* from = &image.rgba[static_cast<std::size_t>(y) * 2 * row];
        for (int x = 0; x < half.width; ++x, from += 8, to += 4)
            for (int i = 0; i < 4; ++i)
                to[i] = static_cast<std::uint8_t>((from[i] + from[i + 4] + from[row + i] + from[row + i + 4] + 2) >> 2);
    }
    image.half.push_back(std::move(half));
}

Image decodeImage(std::span<const std::uint8_t> data, std::string_view name, float scale) {
    // SDL keeps a last error for each thread, and frees it only for threads of its own.
    [[maybe_unused]] thread_local const struct ErrorSweeper {
        ~ErrorSweeper() { SDL_TLSCleanup(); }
    } sweeper;
    Surface loaded;
    if (!data.empty()) {
        // Reads the caller's bytes in place. Neither loader below closes the reader, so it is
        // closed once after both branches.
        SDL_RWops* reader = SDL_RWFromConstMem(data.data(), static_cast<int>(data.size()));
        if (isSvg(data)) {
            const ImageHead head = svgHead(textOf(data));
            // At least one pixel each way, even when the head gave no size.
            const int width = std::max(1, static_cast<int>(std::lround(head.width * scale)));
            const int height = std::max(1, static_cast<int>(std::lround(head.height * scale)));
            loaded.reset(IMG_LoadSizedSVG_RW(reader, width, height));
        } else {
            // The decoders load on first use, which several threads may not do at once.
            [[maybe_unused]] static const int decoders = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
            loaded.reset(IMG_Load_RW(reader, 0));
        }
        SDL_RWclose(reader);
    }
    // RGBA32 is the byte order R, G, B, A on any machine, which is how Image stores its pixels.
    Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) {
        logEvent(LogLevel::LL_ERROR, "cannot read the picture " + std::string(name) + ": " + SDL_GetError());
        return {};
    }
    Image image(surface->w, surface->h);
    const std::size_t row = static_cast<std::size_t>(image.width) * 4;
    // Copied row by row, since the surface may pad its rows: pitch can be more than width * 4.
    for (int y = 0; y < image.height; ++y)
        std::memcpy(&image.rgba[y * row], static_cast<const char*>(surface->pixels) + y * surface->pitch, row);
    return image;
}

ImageHead readImageHead(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::array<std::uint8_t, 1024> start{};
    file.read(reinterpret_cast<char*>(start.data()), start.size());
    const std::span<const std::uint8_t> data(start.data(), static_cast<std::size_t>(file.gcount()));
    static constexpr std::uint8_t PNG[] = {0x89, 'P', 'N', 'G', '\r', '\n', 0x1a, '\n'};
    if (data.size() >= 24 && std::equal(std::begin(PNG), std::end(PNG), data.begin())) {
        // Big-endian, as PNG stores numbers: the bytes 0, 0, 1, 0 give 256. Width and height stand
        // at 16 and 20, behind the signature and the first chunk's length and type, hence the 24
        // bytes required.
        auto number = [&](std::size_t at) {
            return data[at] << 24 | data[at + 1] << 16 | data[at + 2] << 8 | data[at + 3];
        };
        return {static_cast<float>(number(16)), static_cast<float>(number(20)), false};
    }
    if (isSvg(data)) return svgHead(textOf(data));
    if (data.empty()) return {};
    // Other formats have to be decoded in full to learn their size; a failure leaves 0 by 0.
    const Image image = readImage(path);
    return {static_cast<float>(image.width), static_cast<float>(image.height), false};
}

Image readImage(const std::string& path, float scale) {
    std::ifstream file(path, std::ios::binary);
    const std::vector<char> data(std::istreambuf_iterator<char>(file), {});
    return decodeImage({reinterpret_cast<const std::uint8_t*>(data.data()), data.size()}, path, scale);
}

bool writePng(const Image& image, const std::string& path) {
    // The surface borrows the pixels of the image, which must outlive it. SDL asks for a mutable
    // pointer, but encoding only reads.
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.rgba.data()), image.width,
                                                       image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32));
    // For an empty image the file is not even opened, so one that exists already keeps its
    // content.
    if (SDL_RWops* file = surface && !image.empty() ? SDL_RWFromFile(path.c_str(), "wb") : nullptr) {
        const bool isEncoded = IMG_SavePNG_RW(surface.get(), file, 0) == 0;
        if (SDL_RWclose(file) == 0 && isEncoded) return true;  // a full disk is only told at the end
    }
    logEvent(LogLevel::LL_ERROR, "cannot write the picture " + path + ": " + SDL_GetError());
    return false;
}

}  // namespace nx
