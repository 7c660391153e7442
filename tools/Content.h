// What the game ships with that follows a formula, and the files that people edit, put in order.
#pragma once

#include <map>
#include <string>

#include "config/ConfigManager.h"

namespace corvanth {

// The text of each table and map as it should be, by its file's name below assets/.
std::map<std::string, std::string> makeContent(const ConfigSource& assets);

}  // namespace corvanth
