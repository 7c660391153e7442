// Whether the picture on the screen is whole: what shows may still wait for its pixels.
#pragma once

namespace nx {

struct Picture;
class Renderer;

// For whoever is about to draw a picture. The frame remembers those that it lacks.
bool hasPixels(Renderer& renderer, const Picture& picture);
// Of the frame last written down.
bool isUnfinished(const Renderer& renderer);

}  // namespace nx
