/*
 * Lists the resources of BuildDefine::PRODUCTION_DETAILS with their output, their boosted
 * buildings and, where some are unboosted, a button that boosts them together. The events handled
 * here end in refreshView, which fills the rows anew from the models, so the view keeps no figures
 * of its own. A tap on the button goes from showBoost through a confirmation to boostAll, which
 * sends the request at once if the bag holds enough items and otherwise asks about the coins for
 * the missing ones first.
 */
#include "package/land/building/view/production/ProductionDetailsView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/Production.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {
namespace {

constexpr int TEXT_SURE = 12567, TEXT_ALL_BOOSTED = 12569, TEXT_NO_BUILDING = 20223, TEXT_BOOST_ALL = 505251;
constexpr std::string_view COLON = "：";

// The type must be one that findResBuild finds; the callers here pass types from
// PRODUCTION_DETAILS.
int boostItem(int type) { return BuildDefine::findResBuild(type)->increaseItem; }
int boostsInBag(int type) { return inBag(boostItem(type)); }

std::int64_t boostPrice(int type) {
    // Throws if the shop has no coin offer for the item, so the callers ask for a price only when
    // items are missing from the bag.
    if (!model<ShopModel>().getCoinGoods(boostItem(type)))
        throw std::out_of_range("can't find the shopItem: " + std::to_string(boostItem(type)));
    return model<ShopModel>().getCoinPrice(boostItem(type));
}

}  // namespace

void ProductionDetailsView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_OneKey_Production, &ProductionDetailsView::refreshView);
    addGlobalEventHandler(Event::bagUpdate, &ProductionDetailsView::refreshView);
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &ProductionDetailsView::refreshView);
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &ProductionDetailsView::onPlayerData);
}

void ProductionDetailsView::onPlayerData(const PlayerDataChange& news) {
    if (news.keys.contains(KING_FOOD_COST)) refreshView();
}

void ProductionDetailsView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("production_title_pictxt.png");
}

void ProductionDetailsView::active() {
    for (const BuildDefine::ProductionDetail& resource : BuildDefine::PRODUCTION_DETAILS)
        for (CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(resource.type)) {
            watch(*building, Event::UPDATE_BUILD_ATTR, &ProductionDetailsView::refreshView);
            watch(*building, Event::UPDATE_BUILD_BUILDLVL, &ProductionDetailsView::refreshView);
            watch(*building, Event::UPDATE_BUILD_STATE, &ProductionDetailsView::refreshView);
        }
    refreshView();
}

void ProductionDetailsView::refreshView() {
    showList("wt_resources", BuildDefine::PRODUCTION_DETAILS, &ProductionDetailsView::fillRow);
}

void ProductionDetailsView::fillRow(Cell row, const BuildDefine::ProductionDetail& resource, int index) {
    const BuildModel& city = model<BuildModel>();
    const bool isLocked = city.getBuildCreateIsLock(resource.type);
    // A locked resource gets an empty Production, so the counts read 0/0 and the checks on
    // all.built and all.unboosted below hide the details mark and the boost button.
    const Production all = isLocked ? Production{} : getProduction(resource.type);
    // Pictures go by position, not by type: the first row takes resIcon/1001 and
    // production_field1, so reordering PRODUCTION_DETAILS changes them.
    row.setImage("img_icon", PathUtil::getPngPath("resIcon/100" + std::to_string(index + 1)));
    row.setImage("img_field", "production_field" + std::to_string(index + 1));
    row.setGray("img_field", isLocked);
    row.setText("lab_name", lang(resource.name));
    row.setText("lab_count", std::to_string(all.boosted) + "/" + std::to_string(all.built));
    row.setText("lab_outputTitle", lang(resource.title).append(COLON));
    row.setText("lab_output", lang(Texts::PER_HOUR, all.output()));
    row.setVisible("wt_consumption", resource.costTitle);
    if (resource.costTitle) {
        row.setText("lab_costTitle", lang(resource.costTitle).append(COLON));
        // The attribute is negated for display: -500 shows as 500 per hour.
        row.setText("lab_cost", lang(Texts::PER_HOUR, -kingData().getAttrValue(KING_FOOD_COST)));
    }

    row.setVisible("img_lockCover", isLocked);
    row.setTextOrHide("lab_lock", isLocked ? lang(Texts::OPENS_AT_CITY_LEVEL,
                                                  city.getBuildCreateLockLev(resource.type)->building_level)
                                           : Markup());
    row.setTextOrHide("lab_none", !isLocked && all.built == 0 ? lang(TEXT_NO_BUILDING) : Markup());
    // Without the check on built, a city with no such building would count as fully boosted, since
    // 0 equals 0.
    row.setTextOrHide("lab_allBoosted", all.built > 0 && all.boosted == all.built ? lang(TEXT_ALL_BOOSTED) : Markup());
    row.setVisible("img_details", all.built > 0);
    row.bindClick("btn_icon", [type = resource.type, hasDetails = all.built > 0] {
        if (hasDetails) ctrl<BuildController>().openProductionDetailInfoView(type);
    });
    showBoost(row, resource.type, all.unboosted);
}

void ProductionDetailsView::showBoost(Cell row, int type, int unboosted) {
    row.setVisible("btn_boost", unboosted > 0);
    if (unboosted == 0) return;
    // With 5 unboosted buildings and 2 items in the bag, 3 are missing and the button shows three
    // times the shop price with the coin icon. With 7 in the bag, missing is -2 and it shows 5,
    // the number of items needed, with the item's icon.
    const int missing = unboosted - boostsInBag(type);
    row.setPrice("btn_boost", lang(TEXT_BOOST_ALL), missing > 0 ? boostPrice(type) * missing : unboosted);
    row.setImage("btn_boost/img_coin",
                 missing > 0 ? PathUtil::getMoneyIcon(MoneyType::Coin)
                             : PathUtil::getItemIconPath(Game->Config.getConfig<ItemRow>(boostItem(type)).icon));
    row.bindClick("btn_boost", [this, type, unboosted] {
        confirm(lang(TEXT_SURE), [this, type, unboosted] { boostAll(type, unboosted); });
    });
}

void ProductionDetailsView::boostAll(int type, int unboosted) {
    const auto send = [type] { ctrl<BuildController>().reqOneKeyProduceIncrease(type, boostItem(type)); };
    // The bag is counted again because it may have changed while the confirmation was open;
    // unboosted stays as it was when the row was filled.
    const int missing = unboosted - boostsInBag(type);
    if (missing <= 0) return send();
    confirmCoins("oneKeyProduceIncrease", boostPrice(type) * missing, "", send);
}

}  // namespace corvanth
