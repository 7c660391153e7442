// Which names players may have.
#pragma once

#include <string>

namespace corvanth {

class World;

enum class NameFault { NONE, TOO_SHORT, TOO_LONG, CHARACTERS, TAKEN };
NameFault findNameFault(const World& world, const std::string& name);

}  // namespace corvanth
