/*
 * Works out whether an item still brings the player anything, and how many of it do. The private
 * functions give a reason as Markup, where empty means no objection; checkSale and checkBenefit
 * show such a reason and turn it into a yes or no. The counts rest on the same missing experience
 * as the refusals, so both agree on who has reached the highest level.
 */
#include "package/goods/bag/ItemBenefit.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "config/rows/KingRows.h"
#include "core/GameMode.h"
#include "core/base/Answers.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/goods/vip/model/VipModel.h"

namespace corvanth {
namespace {

namespace Effect = ITEM_USE_EFFECT_TYPE;  // the monarch has attributes of the same names

const ItemRow& rowOf(int tid) { return Game->Config.getConfig<ItemRow>(tid); }

std::int64_t expToHighestLevel() {
    const auto& levels = Game->Config.getConfig<KingLevelRow>();
    std::int64_t missing = 0;
    for (int level = kingData().level; level < levels.count(); ++level) missing += levels.require(level).exp;
    // Example: at level 3 of 5, with 100 and 200 to pay for levels 3 and 4 and 50 in hand, 300 -
    // 50 = 250 are missing. The floor of 1 keeps 0 for the highest level, which whyNever refuses.
    return missing ? std::max<std::int64_t>(missing - kingData().exp, 1) : 0;
}

// Nothing for items that take no one to a highest level.
std::optional<std::int64_t> missingExp(const ItemRow& item) {
    if (item.effect == Effect::GOLD_ADD_VIP_EXP) return model<VipModel>().getExpToMaxLv();
    if (item.effect == Effect::KING_EXP) return expToHighestLevel();
    return {};
}

// The elite that it calls can only be beaten by a rally.
Markup whyNotHunted() {
    if (!kingData().getHasGuild()) return lang(Texts::ELITES_NEED_A_GUILD);
    return ask<OwnBuildings>().has(BUILD_TYPE::WarHall) ? Markup() : lang(Texts::NO_WAR_HALL);
}

Markup whyNever(const ItemRow& item) {
    if (item.effect == Effect::CITY_DRESS && kingData().ownsDressForGood(item.effect_param.at(0)))
        return lang(Texts::DRESS_OWNED);
    // An empty optional isn't equal to 0, so items without an experience effect pass.
    if (missingExp(item) == 0) return lang(item.effect == Effect::KING_EXP ? Texts::HIGHEST_LEVEL : Texts::HIGHEST_VIP);
    return {};
}

bool tellUnlessEmpty(const Markup& why) {
    if (!why.empty()) openTipsMessage({.msg = why, .isShowCancel = false});
    return why.empty();
}

}  // namespace

bool checkSale(int tid) { return tellUnlessEmpty(whyNever(rowOf(tid))); }

bool checkBenefit(int tid) {
    const ItemRow& item = rowOf(tid);
    const bool isCall = item.type == ITEM_TYPE::OTHN && item.subtype == ITEM_SUB_TYPE::CALL_BOSS;
    return tellUnlessEmpty(isCall ? whyNotHunted() : whyNever(item));
}

int mostOfBenefit(int tid) {
    constexpr int ANY = std::numeric_limits<int>::max();
    const ItemRow& item = rowOf(tid);
    if (item.effect == Effect::CITY_DRESS && item.effect_param.at(1) == 0) return 1;  // for good
    const std::optional<std::int64_t> missing = missingExp(item);
    if (!missing) return ANY;
    // The next line rounds up: 250 missing at 100 each gives (250 + 99) / 100 = 3. The floor of 1
    // prevents a division by zero, and the cap applies before the cast to int.
    const int each = std::max(item.effect_param.at(0), 1);
    return static_cast<int>(std::min<std::int64_t>((*missing + each - 1) / each, ANY));
}

int mostToUse(const ItemVo& stack) { return std::min(stack.getMaxUseNum(), mostOfBenefit(stack.tid)); }

}  // namespace corvanth
