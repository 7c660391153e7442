#include "package/land/army/ArmyController.h"

#include <algorithm>
#include <charconv>

#include "config/ConfigManager.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/view/ArmyDelDialogView.h"
#include "package/land/army/view/ArmyDetailView.h"
#include "package/land/army/view/ArmyUpgradeView.h"
#include "package/land/army/view/ArmyView.h"
#include "package/land/building/BuildController.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "platform/io/StoredValues.h"
#include "protocol/MainCityProtocol.h"

namespace corvanth {
namespace {

std::string lastCountKey(int soldier) {
    return std::string(ArmyDefine::DB_KEY_ARMYINFO) + kingData().kingId.text() + std::to_string(soldier);
}

void rememberCount(int soldier, int count) { Game->StoredValues.setText(lastCountKey(soldier), std::to_string(count)); }

int sum(const std::vector<SoldierCount>& soldiers) {
    int all = 0;
    for (const SoldierCount& kind : soldiers) all += kind.num;
    return all;
}

// Allies in the same march do not count.
std::vector<const TroopVo*> ownTroops() {
    std::vector<const TroopVo*> troops;
    for (const auto& march : model<SceneModel>().getSelfMarchInfo())
        if (const auto own = std::ranges::find_if(march->getTroopList(), &TroopVo::isSelf);
            own != march->getTroopList().end())
            troops.push_back(&*own);
    return troops;
}

// The lowest comes first.
std::pair<int, int> selectOrder(const ArmySoldierBaseVo& soldier, int rule) {
    switch (rule) {
        case SELECT_SOLDIER_TYPE::LEVEL:
            return {-soldier.getLv(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::WEIGHT:
            return {-soldier.getFreeWeight(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::SPEED:
            return {-soldier.getMarchSpeed(), soldier.getType()};
        case SELECT_SOLDIER_TYPE::MATCH:
            return {-soldier.getType(), -soldier.getLv()};
        default:
            return {};
    }
}

}  // namespace

std::vector<SoldierGroup> groupByBuilding(std::vector<SoldierCount> soldiers) {
    const auto building = [](const SoldierCount& kind) { return ArmySoldierBaseVo(kind.id).getCfg().build_type.id; };
    std::ranges::sort(soldiers, {}, [&](const SoldierCount& kind) { return std::pair(building(kind), -kind.id); });
    std::vector<SoldierGroup> groups;
    for (const SoldierCount& kind : soldiers) {
        if (groups.empty() || groups.back().buildType != building(kind)) groups.push_back({building(kind), {}});
        groups.back().list.push_back(kind);
    }
    return groups;
}

void ArmyController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &ArmyController::forgetTroops);
}

// The catalogue

std::optional<int> ArmyController::getRecommonArmyId(int landId) const {
    const CityBuildBaseVo* building = model<BuildModel>().getBuildVo(landId);
    if (!building) return std::nullopt;
    return getModel().getTables().getSoldierOfLevel(building->getBuildType(), building->getBuildLev());
}

std::optional<int> ArmyController::getArmyIndex(int soldier) const {
    const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(soldier);
    if (!row) return {};
    const std::vector<int>& list = getBuildArmyList(row->build_type);
    return static_cast<int>(std::ranges::find(list, soldier) - list.begin()) + 1;
}

std::optional<int> ArmyController::getArmyUnlockLv(int soldier) const {
    const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(soldier);
    return row ? std::optional(row->building_unlock) : std::nullopt;
}

Markup ArmyController::getArmyTypeName(int type) const {
    for (const SoldierRow& row : Game->Config.getConfig<SoldierRow>())
        if (row.type == type) return lang(row.name);
    return {};
}

// The player's troops

ArmySoldierBaseVo ArmyController::getArmyVoById(int soldier) const {
    const auto& troops = getModel().getArmyList();
    const auto found = troops.find(soldier);
    return found == troops.end() ? ArmySoldierBaseVo(soldier) : found->second;
}

int ArmyController::getArmyOutNum(int soldier) const {
    int count = 0;
    for (const TroopVo* troop : ownTroops())
        for (const ArmyVo& kind : troop->getArmyList())
            if (kind.getId() == soldier) count += kind.getHealNum();
    return count;
}

int ArmyController::getArmyAllNumOut() const {
    int count = 0;
    for (const TroopVo* troop : ownTroops()) count += troop->getTotalNum();
    return count;
}

int ArmyController::getArmyNum(int soldier) const {
    return getModel().getArmyList().contains(soldier) ? getArmyInNum(soldier) + getArmyOutNum(soldier) : 0;
}

std::vector<SoldierCount> ArmyController::countInCity(bool (*isOfKind)(int type)) const {
    std::vector<SoldierCount> counts;
    for (const auto& [id, soldier] : getModel().getArmyList())
        if (soldier.getInCityNum() > 0 && isOfKind(soldier.getType())) counts.push_back({id, soldier.getInCityNum()});
    return counts;
}

int ArmyController::getArmyAllNumInCity() const { return sum(countInCity(isSoldierType)); }
int ArmyController::getTrapAllNum() const { return sum(countInCity(isTrapType)); }

std::vector<ArmySoldierBaseVo> ArmyController::getArmyListInCity(int rule) const {
    std::vector<ArmySoldierBaseVo> list;
    for (const SoldierCount& kind : countInCity(isSoldierType)) list.push_back(getArmyVoById(kind.id));
    std::ranges::stable_sort(list, {}, [rule](const ArmySoldierBaseVo& soldier) { return selectOrder(soldier, rule); });
    return list;
}

std::vector<SoldierGroup> ArmyController::getArmyListShowInWarFlag(int kind) const {
    if (kind != SOLDIERS_IN_CITY && kind != TRAPS) return {};
    return groupByBuilding(countInCity(kind == TRAPS ? isTrapType : isSoldierType));
}

std::vector<TroopOut> ArmyController::getTroopsOut() const {
    std::vector<TroopOut> list;
    for (const TroopVo* troop : ownTroops()) {
        std::vector<SoldierCount> soldiers;
        for (const ArmyVo& kind : troop->getArmyList())
            if (getArmyUnlockLv(kind.getId())) soldiers.push_back({kind.getId(), kind.getTatalNum()});
        list.push_back({static_cast<int>(list.size()) + 1, troop->getCaptainList(), groupByBuilding(soldiers),
                        troop->getTotalNum()});
    }
    return list;
}

void ArmyController::openView(const CityBuildBaseVo& building) {
    Game->UI.openUI<ArmyView>(nullptr, building.getLandId());
}
void ArmyController::openDetailView(int soldier, int source) const {
    Game->UI.openUI<ArmyDetailView>(nullptr, soldier, source);
}
void ArmyController::openDismissalView(int soldier, int kind) const {
    Game->UI.openUI<ArmyDelDialogView>(nullptr, soldier, kind);
}

// Requests

void ArmyController::reqArmyRecruit(int soldier, int count) {
    rememberCount(soldier, count);
    ctrl<BuildController>().reqArmyRecruit(soldier, count);
    Game->Audio.play(Sounds::TRAIN);
}

void ArmyController::reqArmyCoinRecruit(int soldier, int count) {
    rememberCount(soldier, count);
    ctrl<BuildController>().reqArmyCoinRecruit(soldier, count);
}

std::optional<int> ArmyController::getLastRecruitNum(int soldier) const {
    const std::string stored = Game->StoredValues.text(lastCountKey(soldier));
    int count = 0;
    std::from_chars(stored.data(), stored.data() + stored.size(), count);
    return count > 0 ? std::optional(count) : std::nullopt;
}

void ArmyController::reqArmyPromotePanel(int soldier) { ctrl<BuildController>().reqArmyPromotePanel(soldier); }
void ArmyController::reqArmyPromote(int soldier, int count) { ctrl<BuildController>().reqArmyPromote(soldier, count); }
void ArmyController::reqArmyCoinPromote(int soldier, int count) {
    ctrl<BuildController>().reqArmyCoinPromote(soldier, count);
}
void ArmyController::reqArmyDismissal(int soldier, int count, int kind) {
    ctrl<BuildController>().reqArmyDismissal(soldier, count, kind);
}

// Answers

void ArmyController::parseSCArmyPanel(const SC_ARMY_PANEL& msg) {
    getModel().parseServerData(msg.army_list);
    std::vector<int> soldiers;
    for (const pt_army_info& info : msg.army_list) soldiers.push_back(info.id);
    fireGlobalEvent(Event::UpdateArmyView, soldiers);
}

void ArmyController::parseSCArmyRecruit(int res) {
    if (res == SUCCESS) Game->Audio.play(Sounds::SOLDIERS_READY);
}

void ArmyController::parseSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg) {
    Game->UI.openUI<ArmyUpgradeView>(nullptr, msg.army_id, msg.target_id,
                                     toFullOrder(msg.assets, msg.time, msg.max_promote));
}

void ArmyController::parseSCArmyPromote(int res) {
    if (res != SUCCESS) return;
    Game->UI.closeUI<ArmyUpgradeView>();
    Game->UI.closeUI<ArmyDetailView>();
    Game->UI.closeUI<ArmyView>();
}

void ArmyController::parseSCArmyDismissal(int res) {
    if (res == SUCCESS) Game->UI.closeUI<ArmyDelDialogView>();
}

}  // namespace corvanth
