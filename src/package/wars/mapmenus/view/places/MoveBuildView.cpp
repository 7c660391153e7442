/*
 * Lets the player choose a place for a city, an alliance building or a summoned monster by moving
 * the map under a preview fixed to its centre. Opening it tells the map through an event that a
 * placement has begun, and closing it tells that it has ended. In between, the map answers whether
 * the ground is free, which switches the buttons. The city goes through a question and an item
 * that may have to be bought; the other two are requested at once.
 */
#include "package/wars/mapmenus/view/places/MoveBuildView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/mapmenus/view/marches/ItemOffer.h"

namespace corvanth {
namespace {

constexpr int Move_City_ItemId = 140902;
constexpr float CITY_SCALE = 0.55f, FIGURE_SCALE = 0.8f;  // the ground under it has to show its colour

// The player's own that sorts highest; else the one to buy.
ItemOffer chooseRelocationItem() {
    std::vector<ItemOffer> items = ItemOffer::ofKind(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::MOVE_HOUSE);
    // Kinds that the player doesn't own would otherwise compete in the sorting below. The early
    // return also keeps an empty list from the maximum, which needs at least one element.
    std::erase_if(items, [](const ItemOffer& item) { return item.owned == 0; });
    if (items.empty()) return ItemOffer(Move_City_ItemId);
    return std::ranges::max(items, {},
                            [](const ItemOffer& item) { return Game->Config.getConfig<ItemRow>(item.tid).sort; });
}

// A skin in use goes before the figure of the palace at its present level. The result is 0 if
// neither is known, and then no preview is added.
int ownCityFigure() {
    if (const int skin = model<SceneModel>().getSelfDressEffect()) return skin;
    const BuildingLevelRow* palace =
        model<BuildModel>().getCityBuildConfigByLev(BUILD_TYPE::King, kingData().mainCityLevel);
    return palace ? static_cast<int>(palace->dress) : 0;
}

int figureOf(const Placement& placement) {
    if (placement.type == Placement::PLAYER_CITY) return ownCityFigure();
    if (placement.type == Placement::ALLIANCE_BUILD_TYPE)
        return Game->Config.getConfig<GuildBuildRow>(placement.guildBuildTid).build_model;
    // For a monster the id in the placement is that of an item, whose first effect parameter names
    // the monster.
    const int monster = Game->Config.getConfig<ItemRow>(placement.guildBuildTid).effect_param.at(0);
    return Game->Config.getConfig<MonsterRow>(monster).monster_stand;
}

MoveBuildState stateOf(const Placement& placement) {
    MoveBuildState state{.state = true, .size = placement.size};
    // A monster is no building of the player's, so its state carries no building id.
    if (placement.type != Placement::MONSTER) state.buildId = model<SceneModel>().getSelfBuildId();
    if (placement.type == Placement::ALLIANCE_BUILD_TYPE) {
        state.buildType = Placement::ALLIANCE_BUILD_TYPE;
        state.buildSubtype = Game->Config.getConfig<GuildBuildRow>(placement.guildBuildTid).subtype;
    }
    return state;
}

}  // namespace

void MoveBuildView::bindAllEvents() {
    bindClick("btn_cancel", &MoveBuildView::closeUI);
    bindClick("btn_ok", &MoveBuildView::onClickOk);
    bindClick("btn_place", &MoveBuildView::place);
    // A drag on the background is handed on to the map, which this screen covers.
    bindEvent("img_bg", &nx::Widget::TouchMoved,
              [](const nx::TouchEvent& finger) { ctrl<SceneController>().setMapMove(finger.touch.delta()); });
}

void MoveBuildView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnableMoveState, &MoveBuildView::onEnable);
    addGlobalEventHandler(Event::UPDATE_MAP_VIEW_POS, &MoveBuildView::placePreview);
    addGlobalEventHandler(Event::MapChange, &MoveBuildView::closeUI);
}

void MoveBuildView::active(const Placement& placement) {
    // Stored first, because both preview methods read it.
    _placement = placement;
    const bool relocates = placement.type == Placement::PLAYER_CITY;
    setVisible("btn_ok", relocates);
    setVisible("btn_place", !relocates);
    if (relocates) showPrice();
    showPreview();
    placePreview();
    fireGlobalEvent(Event::MoveBuild, stateOf(placement));
}

void MoveBuildView::deactive() {
    // The figure was remembered when it was added, so that the same one is removed here.
    Game->UIUtil.removeEffect(&get("wt_preview"), _preview);
    fireGlobalEvent(Event::MoveBuild, {.state = false});
}

void MoveBuildView::showPrice() {
    const ItemOffer item = chooseRelocationItem();
    const bool buys = item.owned == 0;
    setImage("img_coin",
             buys ? PathUtil::getMoneyIcon(MoneyType::Coin) : createBaseItemVo(Move_City_ItemId).getIconPath());
    setText("lab_price", buys ? std::to_string(item.price) : "*1");
}

void MoveBuildView::showPreview() {
    _preview = figureOf(_placement);
    if (_preview)
        Game->UIUtil.addEffectRo(&get("wt_preview"), _preview,
                                 {.scale = _placement.type == Placement::PLAYER_CITY ? CITY_SCALE : FIGURE_SCALE});
}

// On the tiles that it would take.
void MoveBuildView::placePreview() {
    // Outside the world there may be no centre tile, and the optional below is read without a
    // check.
    if (!ctrl<SceneController>().isInWorld()) return;
    const Footprint ground =
        WorldGeometry::getFootprint(*ctrl<SceneController>().getCurrentCenterDisplayerPos(), _placement.size);
    // Divided as a double, for odd sizes have their middle inside a tile: a footprint of 3 from
    // tile 10, 20 is centred on 11.5, 21.5, and one of 2 on 11, 21.
    const double half = ground.size / 2.0;
    const Point middle = WorldPixels::getWorldViewPosByDisplayPos(ground.first.x + half, ground.first.y + half);
    get("wt_preview").setScreenPosition(*ctrl<SceneController>().getScreenPtByViewPos(middle));
}

void MoveBuildView::onEnable(bool isFree) {
    // Both are switched together, since only one of them is visible.
    for (const Name button : {"btn_ok", "btn_place"}) setWidgetEnabled(button, isFree);
}

void MoveBuildView::onClickOk() {
    ctrl<SceneController>().askToMoveCity([this] { relocate(); }, opening());
}

// The question about the price outlives the screen.
void MoveBuildView::relocate() {
    const TilePos tile = ctrl<SceneController>().getCurrentCenterDisplayerPos().value();
    // Chosen anew, not taken from the price on show, as the player's items may have changed since
    // the screen opened.
    const ItemOffer item = chooseRelocationItem();
    // The tile and the item's id are copied into the callback, which may run after this screen has
    // closed and the map has moved on.
    item.take("moveBuildView", {}, [tile, tid = item.tid](SceneDefine::BuyFlag buy) {
        ctrl<SceneController>().reqMoveBuild(tile, tid, buy);
    });
    closeUI();
}

void MoveBuildView::place() {
    const TilePos tile = ctrl<SceneController>().getCurrentCenterDisplayerPos().value();
    // The same field of the placement holds the summoning item's id here and the alliance
    // building's id in the other branch.
    if (_placement.type == Placement::MONSTER) {
        ctrl<SceneController>().reqCallBoss(_placement.guildBuildTid, tile);
    } else {
        ctrl<GuildController>().reqBuildGuildBuild(_placement.guildBuildTid, tile.x, tile.y, GuildController::PLACE);
    }
    closeUI();
}

}  // namespace corvanth
