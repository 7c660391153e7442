// Plays a sound recipe into a WAV file in memory.
#pragma once

#include <string>

namespace nx {

struct SoundRecipe;

// 16-bit stereo. The same recipe always gives the same bytes.
std::string synthesize(const SoundRecipe& recipe);

}  // namespace nx
