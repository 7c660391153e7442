// The numbers by which tasks, events, items and the guide name places of the game. A feature says in its Feature.cpp
// where its own lead; PropsController::openSkipLink goes there.
#pragma once

#include <cstddef>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

namespace LinkDefine {
enum Link : int {
    SHOP_GOLD = 1,
    SHOP_RES,
    SHOP_ADD,
    SHOP_EQUIP,
    SHOP_OTHER,
    RECRUIT_HERO,
    RECRUIT_SKILL,
    GUILD_MOVE,
    RENAME,
    BUILD_CLICK_TIP = 10,   // building type
    BUILD_LEVUP_CLICK_TIP,  // building type
    CHANGE_SCENE_CLICK_TIP,
    HERO_VIEW,
    BAG_VIEW,
    OUT_CITY,
    GUILD_VIEW,
    MAIL_VIEW,
    CITY_BUILD_JUMP,          // land
    AWARDBOX_CHOOSE,          // item
    EQUIP_COMPOSE_VIEW = 20,  // item
    TREASURE_MAP,             // item
    LUBAN_BOX,                // item
    CITY_RES_GET,
    TASK_STORY,
    HERORISE_LUCK,
    GuildHelp,
    GuildDonate,
    GuildTreasuresdig,
    BUILD_LEVUP_MORE,  // building type, count, level
    OUT_SEARCH = 30,
    KING_SKILL,
    KING_GIFT,
    BUILD_LEVUP_SYSTEM,
    PAY_WELFARE,
    GUILD_ASS,
    TREAT_VIEW,
    TASK_DAILY,
    LEVUP_SPEEDUP,         // land
    WEIREN,                // building type
    RecruitHeroSucc = 40,  // hero
    VipShop,
    ACTIVITY,
    VIP,
    SHOP_DAILY_DEAL,
    GUILD_SHOP,
    WELFARE
};
}

// What goes with a link: nothing, numbers or an item. A number and a list of one are alike. A link reads what it needs
// before it does anything; asking for what is not there ends it with a message to the player.
class LinkParam {
public:
    struct Unfit : std::runtime_error {
        Unfit() : runtime_error("the link's parameter does not fit") {}
    };

    LinkParam() = default;
    LinkParam(int number) : _numbers{number} {}
    LinkParam(std::vector<int> numbers) : _numbers(std::move(numbers)) {}
    LinkParam(const ItemVo& item) : _item(item) {}

    // Tables write 0 for "none", so that is unfit too.
    int number(std::size_t index = 0) const {
        if (index >= _numbers.size() || _numbers[index] <= 0) throw Unfit();
        return _numbers[index];
    }
    const ItemVo& item() const {
        if (!_item) throw Unfit();
        return *_item;
    }

private:
    std::vector<int> _numbers;
    std::optional<ItemVo> _item;
};

}  // namespace corvanth
