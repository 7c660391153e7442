/*
 * Holds the count of one kind of soldier and answers the rest from its table row, with 0 or an
 * empty name when there is no row.
 */
#include "package/land/world/model/vo/ArmyVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Texts.h"
#include "config/rows/ArmyRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"

namespace corvanth {
namespace {
// An int has room for about 214 such counts.
constexpr int MOST = 10'000'000;  // of one kind, so that the sums of a troop fit an int whatever the server says
}

ArmyVo::ArmyVo(int soldierId, int num, int wounded)
    : _typeId(soldierId),
      _num(std::clamp(num, 0, MOST)),
      _woundedNum(std::clamp(wounded, 0, MOST)),
      _cfg(Game->Config.getConfig<SoldierRow>().find(soldierId)) {}

int ArmyVo::getType() const { return _cfg ? _cfg->type : 0; }
int ArmyVo::getLv() const { return _cfg ? _cfg->lv : 0; }
int ArmyVo::getSpeed() const { return _cfg ? _cfg->march_speed : 0; }
// The wounded add nothing.
double ArmyVo::getPower() const { return _cfg ? _cfg->power * _num : 0; }
std::string ArmyVo::getShortName() const { return _cfg ? lang(_cfg->name) : Markup(); }
// A kind without a row shows as level 0 with no name.
std::string ArmyVo::getName() const { return std::to_string(getLv()) + lang(Texts::LEVEL_SUFFIX) + getShortName(); }
std::string ArmyVo::getIconPath() const { return PathUtil::getArmyFullImg(_typeId); }

}  // namespace corvanth
