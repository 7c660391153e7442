// Reads files as the game does, before it depends on them.
#pragma once

#include <string>

namespace corvanth {

// The first file of a folder of assets that the game could not load, and why; empty when it can load them all. What the
// folder lacks is taken from the shipped files. Layouts need a running engine.
std::string findUnreadable(const std::string& folder);

}  // namespace corvanth
