/*
 * Turns a menu operation into its icon and its label, and works out where each button of the ring
 * stands. One constant table ties every operation to both, and getIconPath and getName read it
 * through the same lookup, so an operation missing there fails in either of them. The placing is
 * independent of the table and needs only a button's index and how many there are.
 */
#include "package/land/world/model/SceneMenuOpera.h"
#include "config/Texts.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace corvanth::SceneMenuOpera {
namespace {

using namespace SCENE_OPER_TYPE;

constexpr int TEXT_MOVE = 10001, TEXT_OCCUPY = 10002, TEXT_PLAYER_INFO = 10008, TEXT_DRESS = 4362, TEXT_SIGN = 10005,
              TEXT_DEFENDERS = 10104, TEXT_BUFF = 4363, TEXT_TROOP_DETAILS = 10012, TEXT_USE_ITEM = 10013,
              TEXT_GO_START = 10024, TEXT_GO_TROOP = 10025, TEXT_GO_END = 10023, TEXT_TRIBUTE = 10105,
              TEXT_MARK = 10193, TEXT_CANCEL_MARK = 10194, TEXT_PLACE_BUILDING = 10195, TEXT_INVITE = 10196,
              TEXT_RESOURCE_AID = 10197, TEXT_BEAT_BACK_FOR_HIM = 10199, TEXT_BEAT_BACK = 10201,
              TEXT_BEAT_BACK_TOGETHER = 10202, TEXT_FUNCTIONS = 25270, TEXT_GARRISON = 25222, TEXT_RAZE = 25272,
              TEXT_STORE = 25273, TEXT_TAKE_OUT = 25274, TEXT_DUEL = 15031, TEXT_REPAIR = 28067;
// The image is a bare file name to which getIconPath adds the folder; the name is a text id that
// lang resolves at each call.
struct Button {
    Type operation;
    const char* img;
    int name;
};

constexpr Button SCENE_OPERA_NAME[] = {
    {MOVE, "moveBuild.png", TEXT_MOVE},
    {DESCRIPTION, "description.png", Texts::EXPLANATION},
    {OCCUPY, "occupy.png", TEXT_OCCUPY},
    {PLAYER_INFO, "playerInfo.png", TEXT_PLAYER_INFO},
    {RETREAT, "retreat.png", Texts::RETREAT},
    {DRESS, "dress.png", TEXT_DRESS},
    {SIGN, "editSign.png", TEXT_SIGN},
    {SET_HERO, "setHero.png", Texts::CHOOSE_DEFENDERS},
    {DEFENDER_TROOP, "troopInfo.png", TEXT_DEFENDERS},
    {BUFF, "buff.png", TEXT_BUFF},
    {INVESTIGAT, "Invesitigat.png", Texts::SCOUT},
    {ARMY_DETAILED, "army_info.png", TEXT_TROOP_DETAILS},
    {USE_ITEM, "usePopup.png", TEXT_USE_ITEM},
    {GO_START, "goToStart.png", TEXT_GO_START},
    {GO_TROOP, "gotoTroop.png", TEXT_GO_TROOP},
    {GO_END, "goToEnd.png", TEXT_GO_END},
    {RECAll, "recall.png", Texts::RECALL},
    {DISSOLVE_TEAM, "atkGroup.png", Texts::DISSOLVE_RALLY},
    {OCCUPY_AWARD, "occupyAward.png", TEXT_TRIBUTE},
    {ATK, "atk.png", Texts::ATTACK},
    {MARK, "mark.png", TEXT_MARK},
    {CANCEL_MARK, "cancelMark.png", TEXT_CANCEL_MARK},
    {GUILD_BUILD_PLACE, "putBuild.png", TEXT_PLACE_BUILDING},
    {INVITE_MOVE, "inviteMove.png", TEXT_INVITE},
    {RES_AID, "resAid.png", TEXT_RESOURCE_AID},
    {ARMY_AID, "armyAid.png", Texts::SOLDIER_AID},
    {BEAT_BACK_FOR_OTHER, "atk.png", TEXT_BEAT_BACK_FOR_HIM},
    {ATK_GROUP, "atkGroup.png", Texts::RALLY},
    {BEAT_BACK, "atk.png", TEXT_BEAT_BACK},
    {BEAT_BACK_WITH_OTHER, "atkGroup.png", TEXT_BEAT_BACK_TOGETHER},
    {GUILD_FUN_CHECK, "functionSeek.png", TEXT_FUNCTIONS},
    {GUILD_CHECK, "description.png", Texts::LOOK},
    {GUILD_BUILD, "building.png", Texts::BUILD},
    {GUILD_DEFEND, "defense.png", TEXT_GARRISON},
    {COLLECT, "collect.png", Texts::GATHER},
    {GUILD_FIRE, "atkGroup.png", TEXT_RAZE},
    {GUILD_STORAGE_RES, "atkGroup.png", TEXT_STORE},
    {GUILD_GETBACK_RES, "atkGroup.png", TEXT_TAKE_OUT},
    {ADD_SPEED, "speedUp.png", Texts::HASTEN},
    {DUEL, "atkGroup.png", TEXT_DUEL},
    {REPAIR, "building.png", TEXT_REPAIR},
};

// Indexed by the number of buttons less one, so the leading 0 is for a lone button, which has no
// neighbour. If MOST_BUTTONS grows without a new entry here, the missing step becomes 0 and all
// buttons of that menu fall on one spot.
constexpr std::array<int, MOST_BUTTONS> MenuAngle{0, 180, 90, 60, 40, 40, 38};  // between neighbours, by their number

// Searches by value because the operation numbers have gaps, such as 33 and 40 to 49, and can't
// serve as an index.
const Button& buttonOf(Type operation) {
    const Button* found = std::ranges::find(SCENE_OPERA_NAME, operation, &Button::operation);
    if (found == std::end(SCENE_OPERA_NAME)) throw std::out_of_range("no menu operation " + std::to_string(operation));
    return *found;
}

}  // namespace

std::string getIconPath(Type operation) { return std::string("icons/scene_menu/") + buttonOf(operation).img; }
Markup getName(Type operation) { return lang(buttonOf(operation).name); }

// Centres the fan on 90 degrees, the top. Five buttons have a step of 40 and span 160, so they
// start at 10 and end at 170; seven have a step of 38 and span 228, so they start at -24 and end
// at 204, a little below the horizontal on both sides. With no buttons, or more than MOST_BUTTONS,
// at throws.
int getButtonAngle(int button, int buttons) {
    const int step = MenuAngle.at(buttons - 1);
    return (180 - (buttons - 1) * step) / 2 + button * step;
}

}  // namespace corvanth::SceneMenuOpera
