/*
 * Stands between the army screens and BuildController, to which it hands the troop requests. The
 * catalogue methods look soldiers up in the config tables and building lists. The answers fill the
 * model, play sounds, and open or close screens. Request and answer meet in _promotion, which
 * holds the soldier whose upgrade was asked for until his panel opens.
 */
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
#include "platform/io/StoredValues.h"
#include "protocol/MainCityProtocol.h"

namespace corvanth {
namespace {

// The king's id is in the key, so monarchs played on one device keep separate counts.
std::string lastCountKey(int soldier) {
    return std::string(ArmyDefine::DB_KEY_ARMYINFO) + kingData().kingId.text() + std::to_string(soldier);
}

void rememberCount(int soldier, int count) { Game->StoredValues.setText(lastCountKey(soldier), std::to_string(count)); }

}  // namespace

void ArmyController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &ArmyController::forgetTroops);
}

// The catalogue

std::optional<int> ArmyController::getRecommonArmyId(int landId) const {
    const CityBuildBaseVo* building = model<BuildModel>().getBuildVo(landId);
    if (!building) return std::nullopt;
    return getModel().getTables().getSoldierOfLevel(building->getBuildType(), building->getBuildLev());
}

// Counts from 1 within the soldiers of the same building: in a list of 11, 12 and 13, soldier 12
// gives 2. A soldier without a config row gives nothing.
std::optional<int> ArmyController::getArmyIndex(int soldier) const {
    const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(soldier);
    if (!row) return {};
    const std::vector<int>& list = getBuildArmyList(row->build_type);
    return static_cast<int>(std::ranges::find(list, soldier) - list.begin()) + 1;
}

Markup ArmyController::getArmyTypeName(int type) const {
    // Several soldiers may share a type; the first row in table order lends its name.
    for (const SoldierRow& row : Game->Config.getConfig<SoldierRow>())
        if (row.type == type) return lang(row.name);
    return {};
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
    // Stored before the server answers, so a refused order is remembered as well.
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
    // Text without a leading number leaves count at 0, as does a number too large for an int, and
    // both then give nothing. A stored 25 comes back as 25.
    std::from_chars(stored.data(), stored.data() + stored.size(), count);
    return count > 0 ? std::optional(count) : std::nullopt;
}

void ArmyController::reqArmyPromotePanel(int soldier) {
    // Noted before the request goes out, so that parseSCArmyPromotePanel() can tell this answer
    // from an earlier one.
    _promotion = soldier;
    ctrl<BuildController>().reqArmyPromotePanel(soldier);
}
void ArmyController::reqArmyPromote(int soldier, int count) { ctrl<BuildController>().reqArmyPromote(soldier, count); }
void ArmyController::reqArmyCoinPromote(int soldier, int count) {
    ctrl<BuildController>().reqArmyCoinPromote(soldier, count);
}
void ArmyController::reqArmyDismissal(int soldier, int count, int kind) {
    ctrl<BuildController>().reqArmyDismissal(soldier, count, kind);
}

// Answers

void ArmyController::parseSCArmyPanel(const SC_ARMY_PANEL& msg) {
    // The model is filled before the event, which carries only the ids, so handlers can read the
    // new numbers from it.
    getModel().parseServerData(msg.army_list);
    std::vector<int> soldiers;
    for (const pt_army_info& info : msg.army_list) soldiers.push_back(info.id);
    fireGlobalEvent(Event::UpdateArmyView, soldiers);
}

void ArmyController::parseSCArmyRecruit(int res) {
    if (res == SUCCESS) Game->Audio.play(Sounds::SOLDIERS_READY);
}

// An open page for the same soldier just gets the new order. Otherwise, if the player asked for
// soldier 101 and then 102, the answer for 101 is dropped while another is awaited, and the one
// for 102 opens the page.
void ArmyController::parseSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg) {
    const FullOrder order = toFullOrder(msg.assets, msg.time, msg.max_promote);
    auto* open = Game->UI.getOpenUI<ArmyUpgradeView>();
    if (open && open->getSoldier() == msg.army_id) return open->setOrder(order);
    // It also opens unasked. But he may have chosen another since he asked, or closed the page that wants a new price.
    if (_promotion != msg.army_id && gameNetwork().awaits(CS_ARMY_PROMOTE_PANEL::ID)) return;
    _promotion = 0;
    Game->UI.openUI<ArmyUpgradeView>(nullptr, msg.army_id, msg.target_id, order);
}

void ArmyController::parseSCArmyPromote(int res) {
    // After a failure the screens stay open, so the player can try again from where he was.
    if (res != SUCCESS) return;
    // Success closes all three army screens, not just the upgrade page.
    Game->UI.closeUI<ArmyUpgradeView>();
    Game->UI.closeUI<ArmyDetailView>();
    Game->UI.closeUI<ArmyView>();
}

void ArmyController::parseSCArmyDismissal(int res) {
    if (res == SUCCESS) Game->UI.closeUI<ArmyDelDialogView>();
}

}  // namespace corvanth
