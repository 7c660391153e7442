/*
 * Turns the next level of a building into a list of rows, each with its state and the remedy its
 * button offers, and carries that remedy out. getBuildConditions() runs ConditionFinder over the
 * level config, checking buildings, builders, money and items against the models. remedyText() and
 * remedy() switch on the same enum value, which also decides how target is read: as land id,
 * building type, money type or item id. Rows are a snapshot, apart from the busy building, which
 * remedyText() asks again for its state.
 */
#include "package/land/building/view/levup/BuildConditions.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/ShopController.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/land/storehouse/StoreHouseController.h"

namespace corvanth {
namespace {

constexpr int TEXT_BUILD = 4322;

// Works through one record and is used once, as find() moves the rows out. The record needs level
// config, which getBuildConditions() checks before it makes a finder.
class ConditionFinder {
public:
    explicit ConditionFinder(const CityBuildBaseVo& record)
        : _step(*record.getLevelConfigData()), _model(model<BuildModel>()) {}

    std::vector<BuildCondition> find() {
        for (const PreBuilding& need : _step.pre_building) addBusyBuilding(need);
        // Reverses just the busy prerequisites, as nothing else has been added yet: needs A, B, C
        // give rows C, B, A ahead of the builders.
        std::ranges::reverse(_found);
        addBuilders();
        for (const PreBuilding& need : _step.pre_building) addBuilding(need);
        addMoney(MoneyType::Wood, _step.wood);
        addMoney(MoneyType::Food, _step.food);
        addMoney(MoneyType::Stone, _step.stone);
        addMoney(MoneyType::Iron, _step.iron);
        for (const AwardLine& item : _step.level_up_item) addItem(item);
        return std::move(_found);
    }

private:
    // The highest building of the type counts, not each one: with levels 4 and 7, a need of 6 is
    // met.
    bool isUnmet(const PreBuilding& need) const {
        return _model.getBuildTypeHasMaxLev(need.building_id) < need.building_level;
    }
    bool isUnmetType(int type) const {
        return std::ranges::any_of(_step.pre_building,
                                   [&](const PreBuilding& need) { return need.building_id == type && isUnmet(need); });
    }

    // The row shares ownership of the building, so remedyText() can ask it for its state as long
    // as the row is kept.
    void addBusy(CityBuildBaseVo& building) {
        _found.push_back({.icon = PathUtil::getBuildIcon(building.getBuildType()),
                          .title = lang(building.getBuildStateTxt(), building.getBuildName()),
                          .value = building.getRemainderTimeStr(),
                          .remedy = BuildCondition::SPEED_UP,
                          .target = building.getLandId(),
                          .busy = building.shared_from_this()});
    }
    // At work on something else than its own upgrade, which a builder's row would show.
    CityBuildBaseVo* busyBuilding(const PreBuilding& need) const {
        CityBuildBaseVo* highest = _model.getMaxLevVoInBuildType(need.building_id);
        const bool isBusy = highest && highest->hasWork() && !highest->isLevup();
        // A need already met gives null, because speeding that building up would not help this
        // step.
        return isBusy && isUnmet(need) ? highest : nullptr;
    }
    void addBusyBuilding(const PreBuilding& need) {
        if (CityBuildBaseVo* building = busyBuilding(need)) addBusy(*building);
    }
    void addBuilders() {
        // With no builder free, all their buildings are listed, since finishing one frees its
        // builder. Otherwise a building is listed just when its type is a prerequisite still
        // unmet. A builder without a building is skipped.
        const bool allBusy = !_model.getHasFreeBuilderQueue();
        for (const auto& [id, builder] : _model.getBuilderQueue()) {
            CityBuildBaseVo* building = builder.getBuildVo();
            if (building && (allBusy || isUnmetType(building->getBuildType()))) addBusy(*building);
        }
    }

    void addBuilding(const PreBuilding& need) {
        BuildCondition row{.icon = PathUtil::getBuildIcon(need.building_id),
                           .title = _model.getBuildNameByType(need.building_id),
                           .value = lang(Texts::LEVEL) + ":" + std::to_string(need.building_level),
                           .isMet = !isUnmet(need),
                           .target = need.building_id};
        const CityBuildBaseVo* highest = _model.getMaxLevVoInBuildType(need.building_id);
        // An unmet need gets BUILD when the type does not exist yet and LEVEL_UP when its highest
        // building is idle. While that one upgrades or is at work, this row has no button, since
        // SPEED_UP belongs to the building's own row.
        if (!row.isMet && !highest) row.remedy = BuildCondition::BUILD;
        if (!row.isMet && highest && !highest->isLevup() && !busyBuilding(need)) row.remedy = BuildCondition::LEVEL_UP;
        _found.push_back(std::move(row));
    }

    void add(std::string icon, std::string title, std::string value, bool isMet, BuildCondition::Remedy remedy,
             int target) {
        _found.push_back({std::move(icon), std::move(title), std::move(value), isMet,
                          isMet ? BuildCondition::NONE : remedy, target});
    }
    void addMoney(MoneyType type, int need) {
        // Money that the step does not ask for gets no row.
        if (need <= 0) return;
        add(PathUtil::getMoneyIcon(type), kingData().getMoneyNumStr(type) + "/" + Common::getMoneyUnit(need), "",
            kingData().getMoneyByType(type) >= need, BuildCondition::GET_MONEY, static_cast<int>(type));
    }
    void addItem(const AwardLine& need) {
        const ItemVo item = createBaseItemVo(need.tid);
        const int owned = inBag(need.tid);
        add(item.getIconPath(), item.getName(), std::to_string(owned) + "/" + std::to_string(need.num),
            owned >= need.num, BuildCondition::GET_ITEM, need.tid);
    }

    const BuildingLevelRow& _step;
    const BuildModel& _model;
    std::vector<BuildCondition> _found;
};

// A free finish comes before all else. With no usable speed-up item the coin request is made, and
// otherwise a view opens to pick one. The building is looked up again by land, as the row may be
// older than the city's state.
void speedUp(int landId) {
    auto& control = ctrl<BuildController>();
    CityBuildBaseVo* building = control.getModel().getBuildVo(landId);
    if (!building) return;
    if (building->getIsFreeTimeNow()) return control.reqFreeSpeedup(landId);
    if (control.getModel().getSpeedupTypeItemEnougth(building->getSpeedupType(), false, false).empty())
        return control.reqCoinSpeedup(*building);
    control.openSpeedupView(building, building->getSpeedupType());
}

void levelUp(int type) {
    constexpr float OFFSET_Y = -200;
    CityBuildBaseVo* building = model<BuildModel>().getMaxLevVoInBuildType(type);
    if (!building || building->getIsEmptyLand()) return;
    ctrl<SceneController>().mainCityJumpToBuild(building->getLandId(), OFFSET_Y);
    ctrl<BuildController>().openLevupViewNextFrame(building->getLandId());
}

// Without a free plot a tip is shown and the level-up view stays open; it is closed just once the
// create view has been opened.
void build(int type) {
    auto& control = ctrl<BuildController>();
    CityBuildBaseVo* plot = control.getModel().getCanCreateEmptyLand(type);
    if (!plot) return showTips(lang(Texts::NO_PLOT));
    control.openCreateView(*plot, type);
    control.closeLevupView();
}

}  // namespace

std::vector<BuildCondition> getBuildConditions(const CityBuildBaseVo& record) {
    return record.getLevelConfigData() ? ConditionFinder(record).find() : std::vector<BuildCondition>{};
}

std::string remedyText(const BuildCondition& condition) {
    switch (condition.remedy) {
        case BuildCondition::SPEED_UP:
            // busy is set wherever SPEED_UP is, in addBusy(). The label follows the same test as
            // speedUp(), so it reads as free when a click would ask for the free finish.
            return lang(condition.busy->getIsFreeTimeNow() ? Texts::FREE : Texts::SPEED_UP);
        case BuildCondition::LEVEL_UP:
            return lang(Texts::GO_LEVEL_UP);
        case BuildCondition::BUILD:
            return lang(TEXT_BUILD);
        case BuildCondition::GET_MONEY:
            return lang(Texts::GET_MORE);
        case BuildCondition::GET_ITEM:
            return lang(Texts::BUY);
        default:
            return {};
    }
}

void remedy(const BuildCondition& condition) {
    switch (condition.remedy) {
        case BuildCondition::SPEED_UP:
            return speedUp(condition.target);
        case BuildCondition::LEVEL_UP:
            return levelUp(condition.target);
        case BuildCondition::BUILD:
            return build(condition.target);
        case BuildCondition::GET_MONEY:
            return ctrl<StoreHouseController>().openStoreHouseView(static_cast<MoneyType>(condition.target));
        case BuildCondition::GET_ITEM:
            return ctrl<ShopController>().buyItem("BuildLevUpView", condition.target);
        default:
            return;
    }
}

}  // namespace corvanth
