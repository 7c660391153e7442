// The names that code which paints figures uses in every line.
#pragma once

#include <numbers>

#include "core/art/Isometric.h"

namespace corvanth::painting {

using namespace material;
using nx::Color, nx::Drawing, nx::Paint, nx::Path, nx::Vec2;
using nx::shade, nx::withAlpha;

inline constexpr float PI = std::numbers::pi_v<float>;

}  // namespace corvanth::painting
