// Which buttons the ring over a tile or an object of the map offers, in the order in which it shows them.
#pragma once

#include <cstdint>
#include <vector>

#include "package/land/world/model/SceneMenuOpera.h"

namespace corvanth {

class SceneBaseVo;

using MenuOperation = SceneMenuOpera::SCENE_OPER_TYPE::Type;

std::vector<MenuOperation> getAreaMenuList(bool isNeutralZone);
std::vector<MenuOperation> getMenuList(const SceneBaseVo& object);

// Of the lord of a city, by his power.
bool isWorthADuel(std::int64_t power, int cityLevel);
bool isFarStronger(std::int64_t power);

}  // namespace corvanth
