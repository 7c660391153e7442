/*
 * Turns link numbers into screens and picks items out of the config by kind. Both work from
 * tables, LINKS and the item rows, and the controller keeps no state of its own.
 */
#include "package/props/PropsController.h"

#include <algorithm>
#include <string_view>

#include "config/ConfigManager.h"
#include "config/ItemRows.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/props/model/vo/ItemVo.h"

namespace corvanth {
namespace {

// takesItem marks the screens that receive the item which led to them; the rest open without
// arguments.
struct Link {
    int id;
    std::string_view screen;
    bool takesItem = false;
};
constexpr Link LINKS[] = {
    {13, "HeroView"},
    {14, "BagView"},
    {17, "EmailView"},
    {19, "AwardBoxChooseView", true},
    {20, "KingEquipComposeView", true},
    {34, "ShopView"},
    {41, "VipShopView"},
    {43, "VipView"},
};

}  // namespace

void PropsController::openSkipLink(int link, const ItemVo* item) const {
    // An unknown number ends in a message that names it, and so does a known one whose screen
    // isn't registered.
    const auto* found = std::ranges::find(LINKS, link, &Link::id);
    if (found == std::end(LINKS)) return notBuiltYet("link " + std::to_string(link));
    if (!Game->features().findScreen(found->screen)) return notBuiltYet(found->screen);
    // A missing item is no error: the screen then opens with empty arguments.
    Game->UI.openUI(found->screen, nullptr, found->takesItem && item ? ScreenArgs(*item) : ScreenArgs());
}

std::vector<const ItemRow*> PropsController::getItemListByType(int type, int subType) const {
    std::vector<const ItemRow*> rows;
    // The pointers lead into the config's own rows, so they are good only as long as that table
    // is.
    for (const ItemRow& row : Game->Config.getConfig<ItemRow>())
        if (row.type == type && row.subtype == subType) rows.push_back(&row);
    // Stable, so items with equal sort values keep the order of the table.
    std::ranges::stable_sort(rows, {}, &ItemRow::sort);
    return rows;
}

}  // namespace corvanth
