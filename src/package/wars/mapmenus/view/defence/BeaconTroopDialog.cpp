/*
 * Runs the part of the watchtower's detail screens that hangs on a single march. showTroop keeps
 * the id, starts a timer that repeats showArrival, and fills in the lord and the button. Ticks and
 * clicks look the march up in SceneModel by its id again, as it can vanish while the screen is
 * open; the dialog then closes. Ignoring a march also fires Beacon_Troop_Num_Change, at which the
 * watchtower's list redraws.
 */
#include "package/wars/mapmenus/view/defence/BeaconTroopDialog.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/mapmenus/view/defence/BeaconTroopView.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNKNOWN = 10241, TEXT_HOME = 10246, TEXT_IGNORE = 10253, TEXT_SEND_HOME = 10254,
              TEXT_ARRIVES = 10255, TEXT_YOUR_CITY = 10264, TEXT_RALLY_LEAVES = 10308;
constexpr int TEXT_TO_AID = 10266;

Markup arrivalLine(const BeaconVo& troop, std::int64_t left) {
    const std::string time = TimeUtil::getHMSByTime(left);
    if (troop.isCreateTeam()) return lang(TEXT_RALLY_LEAVES, time);
    const bool isCity = troop.getTargetType() == SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY;
    // A scout is told first, then an attack; whatever is neither is taken as coming to aid.
    const int verb = troop.isSpy() ? Texts::SCOUT : troop.isHostile() ? Texts::ATTACK : TEXT_TO_AID;
    return lang(TEXT_ARRIVES, time, lang(verb), isCity ? lang(TEXT_YOUR_CITY) : troop.getTargetName());
}

}  // namespace

// Level 0 is shown as unknown.
Markup beaconCityLevel(int level) {
    return Markup(lang(Texts::CITY_LEVEL) + (level ? std::to_string(level) : lang(TEXT_UNKNOWN)));
}

void showBeaconLord(Cell in, const BeaconVo& troop) {
    in.setImage("img_head", PathUtil::getHeadIcon(troop.getheadIcon()));
    in.setImage("img_type", troop.getTypeRes());
    in.setText("rlab_name", troop.getName());
    in.setText("lab_cityLv", beaconCityLevel(troop.getCityLv()));
}

void BeaconTroopDialog::bindAllEvents() {
    bindClick("img_close", &BeaconTroopDialog::closeUI);
    bindClick("btn_ok", &BeaconTroopDialog::onClickOk);
}

void BeaconTroopDialog::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Beacon_Troop_Delete, &BeaconTroopDialog::onDelete);
}

const BeaconVo* BeaconTroopDialog::showTroop(Id64 march) {
    _march = march;
    setTimer(1, [this] { showArrival(); });
    showArrival();
    // showArrival closes the screen when the march is gone or has arrived, so past this check
    // getBeaconTroop gives a march that can be dereferenced.
    if (!isShow()) return nullptr;

    const BeaconVo& troop = *model<SceneModel>().getBeaconTroop(march);
    const TilePos home = troop.getCityPos();
    showBeaconLord(cell("wt_lord"), troop);
    // A default TilePos means that the home is not known; the link then gives way to the word for
    // unknown.
    setVisible("rlab_home", home != TilePos{});
    setText("rlab_home", lang(TEXT_HOME, home.x, home.y));
    setTextOrHide("lab_noHome", home == TilePos{} ? lang(TEXT_UNKNOWN) : Markup());
    bindClick("rlab_home", [this, home] { goTo(home, true); });

    setVisible("btn_ok", troop.isHostile() || troop.isSoldierAid());
    setText("btn_ok", lang(troop.isHostile() ? TEXT_IGNORE : TEXT_SEND_HOME));
    setImage("btn_ok", troop.isHostile() ? "com_button_cancel_1.png" : "com_button_ok_2.png");
    // A hostile march can be ignored once; for soldier aid the button stays enabled.
    setWidgetEnabled("btn_ok", !troop.isHostile() || !troop.isIgnore());
    return &troop;
}

void BeaconTroopDialog::showArrival() {
    const BeaconVo* troop = model<SceneModel>().getBeaconTroop(_march);
    if (!troop) return closeUI();
    const std::int64_t total = troop->getTotalTime(), left = std::max<std::int64_t>(troop->getResidueTime(), 0);
    // A total of 0 means an unknown time and must not count as arrived. A rally that still gathers
    // stays open too, since its time runs to the departure.
    if (total != 0 && left == 0 && !troop->isCreateTeam()) return closeUI();
    setText("lab_arrival", total ? arrivalLine(*troop, left) : lang(Texts::TIME_UNKNOWN));
    // With a total of 600 and 150 left the bar stands at 450 / 600 = 0.75.
    setProgress("pb_arrival", total ? static_cast<double>(total - left) / static_cast<double>(total) : 0, 1);
}

void BeaconTroopDialog::onClickOk() {
    BeaconVo* troop = model<SceneModel>().getBeaconTroop(_march);
    // Sending soldiers home ends the dialog, while ignoring leaves it open. For a march that has
    // gone meanwhile no request is sent.
    if (!troop || troop->isSoldierAid()) {
        if (troop) ctrl<SceneController>().reqRepatiate(_march);
        return closeUI();
    }
    ctrl<SceneController>().reqIgnoreMilitary(_march);
    // Set here without waiting for an answer, and before the event, so that whoever redraws on it
    // finds the new state.
    troop->setIgonreState(true);
    setWidgetEnabled("btn_ok", false);
    fireGlobalEvent(Event::Beacon_Troop_Num_Change);
}

void BeaconTroopDialog::goTo(TilePos tile, bool select) {
    closeUI();
    // The list underneath has to go as well, or it would stay over the map.
    Game->UI.closeUI<BeaconTroopView>();
    ctrl<SceneController>().gotoTilePoint(tile, select);
}

void BeaconTroopDialog::onDelete(const Id64& march) {
    // The event can tell of another march, which does not concern this dialog.
    if (march == _march) closeUI();
}

}  // namespace corvanth
