#include "package/land/world/model/SceneMenuOpera.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace corvanth::SceneMenuOpera {
namespace {

using namespace SCENE_OPER_TYPE;

struct Button {
    Type operation;
    const char* img;
    int name;
};

constexpr Button SCENE_OPERA_NAME[] = {
    {MOVE, "moveBuild.png", 10001},
    {DESCRIPTION, "description.png", 506002},
    {OCCUPY, "occupy.png", 10002},
    {PLAYER_INFO, "playerInfo.png", 10008},
    {RETREAT, "retreat.png", 10004},
    {DRESS, "dress.png", 4362},
    {SIGN, "editSign.png", 10005},
    {SET_HERO, "setHero.png", 10010},
    {DEFENDER_TROOP, "troopInfo.png", 10104},
    {BUFF, "buff.png", 4363},
    {INVESTIGAT, "Invesitigat.png", 10011},
    {ARMY_DETAILED, "army_info.png", 10012},
    {USE_ITEM, "usePopup.png", 10013},
    {GO_START, "goToStart.png", 10024},
    {GO_TROOP, "gotoTroop.png", 10025},
    {GO_END, "goToEnd.png", 10023},
    {RECAll, "recall.png", 10026},
    {DISSOLVE_TEAM, "atkGroup.png", 28006},
    {OCCUPY_AWARD, "occupyAward.png", 10105},
    {ATK, "atk.png", 10009},
    {MARK, "mark.png", 10193},
    {CANCEL_MARK, "cancelMark.png", 10194},
    {GUILD_BUILD_PLACE, "putBuild.png", 10195},
    {INVITE_MOVE, "inviteMove.png", 10196},
    {RES_AID, "resAid.png", 10197},
    {ARMY_AID, "armyAid.png", 10198},
    {BEAT_BACK_FOR_OTHER, "atk.png", 10199},
    {ATK_GROUP, "atkGroup.png", 10200},
    {BEAT_BACK, "atk.png", 10201},
    {BEAT_BACK_WITH_OTHER, "atkGroup.png", 10202},
    {GUILD_FUN_CHECK, "functionSeek.png", 25270},
    {GUILD_CHECK, "description.png", 25271},
    {GUILD_BUILD, "building.png", 4378},
    {GUILD_DEFEND, "defense.png", 25222},
    {COLLECT, "collect.png", 10137},
    {GUILD_FIRE, "atkGroup.png", 25272},
    {GUILD_STORAGE_RES, "atkGroup.png", 25273},
    {GUILD_GETBACK_RES, "atkGroup.png", 25274},
    {ADD_SPEED, "speedUp.png", 10027},
    {DUEL, "atkGroup.png", 15031},
    {REPAIR, "building.png", 28067},
};

constexpr std::array<int, MOST_BUTTONS> MenuAngle{0, 180, 90, 60, 40, 40, 38};  // between neighbours, by their number

const Button& buttonOf(Type operation) {
    const Button* found = std::ranges::find(SCENE_OPERA_NAME, operation, &Button::operation);
    if (found == std::end(SCENE_OPERA_NAME)) throw std::out_of_range("no menu operation " + std::to_string(operation));
    return *found;
}

}  // namespace

std::string getIconPath(Type operation) { return std::string("icons/scene_menu/") + buttonOf(operation).img; }
Markup getName(Type operation) { return lang(buttonOf(operation).name); }

int getButtonAngle(int button, int buttons) {
    const int step = MenuAngle.at(buttons - 1);
    return (180 - (buttons - 1) * step) / 2 + button * step;
}

}  // namespace corvanth::SceneMenuOpera
