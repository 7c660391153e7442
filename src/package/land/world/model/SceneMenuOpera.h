// The buttons that the ring over a map object can offer, and how they spread on its arc.
#pragma once

#include <string>

#include "config/Lang.h"

namespace corvanth::SceneMenuOpera {

// A menu shows its buttons in the order of these numbers.
namespace SCENE_OPER_TYPE {
enum Type {
    MOVE = 1,
    DESCRIPTION = 2,
    OCCUPY = 3,
    PLAYER_INFO = 4,
    RETREAT = 5,
    DRESS = 6,
    SIGN = 7,
    SET_HERO = 8,
    DEFENDER_TROOP = 9,
    BUFF = 10,
    INVESTIGAT = 11,
    ARMY_DETAILED = 12,
    USE_ITEM = 13,
    GO_START = 14,
    GO_TROOP = 15,
    GO_END = 16,
    RECAll = 17,
    DISSOLVE_TEAM = 18,
    OCCUPY_AWARD = 19,
    ATK = 20,
    MARK = 21,
    CANCEL_MARK = 22,
    GUILD_BUILD_PLACE = 23,
    INVITE_MOVE = 24,
    RES_AID = 25,
    ARMY_AID = 26,
    BEAT_BACK_FOR_OTHER = 27,
    ATK_GROUP = 28,
    BEAT_BACK = 29,
    BEAT_BACK_WITH_OTHER = 30,
    GUILD_FUN_CHECK = 31,
    GUILD_CHECK = 32,
    GUILD_BUILD = 34,
    GUILD_DEFEND = 35,
    COLLECT = 36,
    GUILD_FIRE = 37,
    GUILD_STORAGE_RES = 38,
    GUILD_GETBACK_RES = 39,
    ADD_SPEED = 50,
    DUEL = 51,
    REPAIR = 52,
};
}

inline constexpr int SCENE_MENU_SIZE = 354;
inline constexpr int MOST_BUTTONS = 7;

std::string getIconPath(SCENE_OPER_TYPE::Type operation);
Markup getName(SCENE_OPER_TYPE::Type operation);

// Degrees from the left over the top, for a button counted from 0.
int getButtonAngle(int button, int buttons);

}  // namespace corvanth::SceneMenuOpera
