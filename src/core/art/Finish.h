// The last touches that all things and people get alike, so that no drawing has to bring them. Images are
// premultiplied.
#pragma once

#include "platform/gfx/Image.h"

namespace corvanth::finish {

// A line of ink around what is solid, which keeps a shape readable on any tile. Glows stay without one.
void edge(nx::Image& image, float pixels);
void light(nx::Image& image);  // from the upper left
void fade(nx::Image& image, float opacity);
void keepInside(nx::Image& image, const nx::Image& mask);  // of the same size

}  // namespace corvanth::finish
