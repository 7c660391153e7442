// An SVG file in the colours of a palette, ready to be drawn anywhere at any size.
#pragma once

#include <string>
#include <string_view>

#include "core/art/Piece.h"
#include "platform/gfx/Image.h"
#include "platform/gfx/Renderer.h"

namespace corvanth {

class SvgDrawing {
public:
    enum class Fit { WHOLE, COVER, STRETCH };  // as its preserveAspectRatio says

    SvgDrawing(const std::string& path, const Palette& colors);  // throws when it cannot be read

    const nx::Rect& box() const { return _box; }
    Fit fit() const { return _fit; }
    void add(const SvgDrawing& above) { _shapes += above._shapes; }
    // Premultiplied. `toPixels` leads from the drawing's own units into the image.
    nx::Image paint(int width, int height, const nx::Affine& toPixels) const;

private:
    nx::Rect _box;
    Fit _fit = Fit::WHOLE;
    std::string _shapes;
};

}  // namespace corvanth
