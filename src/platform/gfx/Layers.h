// A frame is drawn in layers from the back, the scene and then one screen after the other. Those behind a page that
// fills the window are left out.
#pragma once

#include "platform/gfx/Renderer.h"

namespace nx {

class Layers {
public:
    // They are drawn in every so many frames nevertheless, or their pictures would be put away.
    static constexpr unsigned COVERED_PACE = 10;

    virtual ~Layers() = default;
    // What is drawn from now on lies before all that was drawn so far. False: it may be left out, since nothing of it
    // showed in the last frame.
    virtual bool beginLayer() = 0;
    // Something that was left out would show now. So the frame that has just ended does not, and is to be drawn again.
    virtual bool areMissing() const = 0;
    virtual void setDrawsCovered(bool draws) = 0;  // in each frame: somebody waits for their pictures
};

// Nothing for a renderer that nobody sees.
inline Layers* layersOf(Renderer& renderer) { return dynamic_cast<Layers*>(&renderer); }

}  // namespace nx
