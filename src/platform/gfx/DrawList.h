// The quads of one frame, written down before any is drawn: so what is covered can be left out, and a frame can be
// compared with the one before. Knows nothing of the graphics driver.
#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <span>
#include <vector>

#include "platform/Types.h"
#include "platform/gfx/PixelBox.h"

namespace nx {

class DrawList {
public:
    struct Vertex {
        float x, y, u, v;
        std::uint32_t color;
        std::uint32_t kind;  // bytes: look, blending
    };
    using Quad = std::array<Vertex, 4>;

    // What a quad asks of the shader. Every pixel pays for all that its batch asks.
    enum Needs : std::uint8_t { MIPMAP = 1, LOOKS = 2 };
    struct Material {
        unsigned texture = 0;  // 0: plain colour
        std::uint8_t needs = 0;
        bool repeats = false, blends = true;
        bool operator==(const Material&) const = default;
    };
    struct Texels {
        unsigned texture;
        Rect part;  // 0 to 1
    };
    // What holds for all quads until the next is set.
    struct Setting {
        enum Stencil : std::uint8_t { DRAW, RAISE, LOWER, LEVEL };  // all but DRAW change the stencil only
        PixelBox scissor;
        glm::mat4 camera{1};
        int depth = 0;  // stencil value of the pixels concerned; LEVEL brings higher ones down to it
        Stencil stencil = DRAW;
        bool operator==(const Setting&) const = default;
    };
    struct Item {
        Material material;
        int setting;
        PixelBox box, solid;
        int postponed = -1;  // where it should be by now, while it is left as it was painted
    };

    void clear();
    void beginLayer() { _layers.push_back(_items.size()); }  // lies before all others so far
    void set(const Setting& setting);
    // `box` lies around the quad; `solid` is the part of it that nothing shines through.
    void add(const Quad& quad, Material material, PixelBox box, PixelBox solid = {});
    void finish(const PixelBox& frame);                           // leaves out what is covered
    std::size_t coveredLayers() const { return _coveredLayers; }  // those behind something that fills the frame

    // In a frame of that size. What has moved by less than anybody sees is left where it was until it moves on or
    // rests.
    void findChanges(const DrawList& before, Size frame, PixelBoxes& changed);
    void findTexels(const Texels& texels, PixelBoxes& found) const;  // where they show
    std::span<const Quad> quads() const { return _quads; }
    std::span<const Item> items() const { return _items; }  // one for each quad
    const Setting& settingOf(const Item& item) const { return _settings[item.setting]; }

private:
    struct Postponed {
        Quad quad;  // where it is in truth
        int since;  // frames
    };
    bool cover(PixelBox solid, const PixelBox& frame);
    bool stays(std::size_t index, const DrawList& before, std::size_t indexBefore, Size frame);

    std::vector<Quad> _quads;
    std::vector<Item> _items;
    std::vector<Setting> _settings;
    std::vector<Postponed> _postponed;
    int _setting = 0;  // that holds now
    std::vector<PixelBox> _covers;
    std::vector<std::size_t> _layers;  // where each begins
    std::size_t _coveredLayers = 0;
};

}  // namespace nx
