/*
 * Joins a pointer to a soldier's catalogue row with the numbers that the server sent for him. The
 * row is set on construction and the server's part is laid over it later, so a record that was
 * never parsed still answers for the catalogue.
 */
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "core/GameMode.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

// A default record points here, so _row is never null and the getters need no check.
const SoldierRow NOBODY;

Markup textOrNothing(TextID text) { return text ? lang(text) : Markup(); }

}  // namespace

FullOrder toFullOrder(const std::vector<pt_assets_list>& assets, int seconds, int count) {
    FullOrder order{.count = count};
    order.cost.seconds = seconds;
    for (const MoneyType type : WorkCost::RESOURCES) {
        // A resource that the server leaves out keeps its default cost, entries of other types are
        // ignored, and of two entries for one type the first counts.
        const auto asset = std::ranges::find_if(assets, [type](const auto& entry) { return entry.type == int(type); });
        if (asset != assets.end()) order.cost[type] = asset->num;
    }
    return order;
}

ArmySoldierBaseVo::ArmySoldierBaseVo() : _row(&NOBODY) {}

// Only the row's address is kept, so the catalogue must outlive the records.
void ArmySoldierBaseVo::initWithCfg(int soldier) { _row = &Game->Config.getConfig<SoldierRow>(soldier); }

void ArmySoldierBaseVo::parseServerData(const pt_army_info& info) {
    _in_num = info.in_num;
    _fullOrder = toFullOrder(info.assets, info.time, info.max_promote);
}

Markup ArmySoldierBaseVo::getName() const { return textOrNothing(_row->name); }
Markup ArmySoldierBaseVo::getFullName() const {
    return Markup(std::to_string(getLv()) + lang(Texts::LEVEL_SUFFIX) + getName());
}
Markup ArmySoldierBaseVo::getDes() const { return textOrNothing(_row->des); }
Markup ArmySoldierBaseVo::getDetailDes() const { return textOrNothing(_row->building_des); }

bool ArmySoldierBaseVo::isAttackType() const { return ArmyDefine::isSoldierType(getType()); }
bool ArmySoldierBaseVo::isTrapType() const { return ArmyDefine::isTrapType(getType()); }
bool ArmySoldierBaseVo::isTowerType() const { return getType() == SOLDIERTYPE::ARROWTOWER; }
std::optional<int> ArmySoldierBaseVo::getTrainBuildType() const { return ArmyDefine::trainBuildType(getType()); }

}  // namespace corvanth
