// The pictures that wait for their turn to be loaded.
#pragma once

namespace nx {

class PictureCache;

// Nobody is called for those of that priority's queue. Whoever shows one nevertheless has it loaded by that.
void dropWaiting(PictureCache& pictures, int priority);

}  // namespace nx
