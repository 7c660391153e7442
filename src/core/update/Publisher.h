// Makes what an update server offers, and the records that a build of the game is shipped with. Both throw on failure,
// and for files that the game could not load, before anything is written. Layouts need a running engine for that.
#pragma once

#include <cstdint>
#include <string>

namespace corvanth::Publisher {

// Writes the version file and the file map into a folder of assets.
void ship(const std::string& assets, std::int64_t version);

// Offers a folder of assets as that version. What lies in its packs/NAME/ becomes the extra pack of that name.
void publish(const std::string& assets, const std::string& updates, std::int64_t version);

}  // namespace corvanth::Publisher
