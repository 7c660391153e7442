// The pictures of a window that changes its size.
#pragma once

namespace nx {

class PictureCache;

// Pixels of the screen to a design unit, from now on. What shows stays until it has been painted anew.
void paintFor(PictureCache& pictures, float density);

}  // namespace nx
