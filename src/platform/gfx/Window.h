// Opens the window, or what stands in for it, and the renderer that draws there.
#pragma once

#include <memory>

#include "platform/Engine.h"

namespace nx {

class Renderer;

// The renderer keeps the window open as long as it lives. Where nothing can be drawn it says so in the log and gives a
// renderer that draws nothing.
std::unique_ptr<Renderer> openRenderer(const Engine::Options& options);

}  // namespace nx
