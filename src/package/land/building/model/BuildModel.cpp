/*
 * Keeps the player's city in memory and answers questions about it. The parse methods take in the
 * server's lists, bring the plot records, the builders and the wounded up to date, and then fire
 * global events; the getters join that state with the config tables. Records live in a map by land
 * id, and a second index names one land for each building type, so whatever adds, changes or
 * removes a record must keep both in step. Getters hand out raw pointers into these containers,
 * which should not be kept beyond the next server update.
 */
#include "package/land/building/model/BuildModel.h"

#include <algorithm>
#include <functional>
#include <set>
#include <utility>

#include "config/ConfigManager.h"
#include "config/defines/ArmyDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/FindIn.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/model/WorkPrice.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// The tables are bound to Game->Config here, so the configuration must exist before the model
// does.
BuildModel::BuildModel() : _tables(Game->Config) {}

// The server's data

void BuildModel::parseCityBuildData(int kind, const std::vector<pt_build_info>& buildings) {
    // Read before the loop, because the first building applied already fills the dictionary. The
    // whole first batch thus goes in without a REBUILD_BUILD_SO for each plot.
    const bool isFirst = _cityBuildDic.empty();
    std::set<int> seen;
    for (const pt_build_info& info : buildings) {
        // One plot that the tables lack must not lose the others.
        if (!Game->Config.getConfig<CityLandRow>().find(info.id)) {
            nx::logEvent(nx::LogLevel::LL_ERROR,
                         "the server tells of plot " + std::to_string(info.id) + ", which main_city_config lacks");
            continue;
        }
        seen.insert(info.id);
        applyBuilding(info, isFirst);
    }
    checkBuildCanAskHelp();  // the embassy may have come after those who need it
    // An update names just some of the plots, so a plot's absence from it means nothing. Removal
    // and the init event below belong to full lists.
    if (kind != FULL_LIST) return;
    // The lands are gathered first, since parseRemoveLand erases from the very map that is walked
    // here. With plots 1, 2 and 3 on record and a full list of 1 and 3, gone holds 2.
    std::vector<int> gone;
    for (const auto& [land, record] : _cityBuildDic)
        if (!seen.contains(land)) gone.push_back(land);
    for (const int land : gone) parseRemoveLand(land);
    // The exchange lets this event out after the first full list and keeps it back after later
    // ones.
    if (!std::exchange(_isInited, true)) fireGlobalEvent(Event::INIT_BUILDER_DATA);
}

// Handles three cases: a new plot gets a record, a plot with the same type is updated in place,
// and a plot whose type changed is set up anew and moved within the type index.
void BuildModel::applyBuilding(const pt_build_info& info, bool isFirst) {
    std::shared_ptr<CityBuildBaseVo>& entry = _cityBuildDic[info.id];
    const bool isNew = !entry;
    if (isNew) entry = std::make_shared<CityBuildBaseVo>(*this);
    const auto record = entry;  // a listener may remove the plot
    // Taken before the record receives the new data, as leaveTypeIndex needs the type that stood
    // here until now.
    const int formerType = record->_buildType;
    if (!isNew && formerType == info.type) {
        record->updateServerData(info);
        // The index follows the building told of last, even if its type is the same. With one type
        // on lands 4 and 7 and the index at 7, an update for 4 turns it to 4.
        _typeIndex[formerType] = info.id;
        return;
    }
    // A plot that turns empty has nothing left to move, so the moving state ends, and its
    // listeners are told, before the record changes.
    if (!isNew && info.type == BUILD_TYPE::Empty && _moveLandId == info.id) setMoveBuildOpt(0);
    record->initServerData(info);
    if (!isNew) leaveTypeIndex(formerType, info.id);
    _typeIndex[info.type] = info.id;
    if (isFirst) return;
    setBuildAllowLevupDirty();  // its mark is still that of what stood here before
    fireGlobalEvent(Event::REBUILD_BUILD_SO, *record);
}

// The type's entry goes over to another of its buildings, or ends with the last one.
void BuildModel::leaveTypeIndex(int type, int land) {
    // If the index names another land of this type, it is still right and stays. If it names land
    // 4 and the type also stands on 7 and 9, the entry goes to 7, the lowest land id left. Ending
    // the entry with the last building is what lets getHasBuildType trust the index.
    const auto entry = _typeIndex.find(type);
    if (entry == _typeIndex.end() || entry->second != land) return;
    for (const auto& [other, record] : _cityBuildDic) {
        if (other == land || record->_buildType != type) continue;
        entry->second = other;
        return;
    }
    _typeIndex.erase(entry);
}

void BuildModel::parseRemoveLand(int landId) {
    const auto found = _cityBuildDic.find(landId);
    if (found == _cityBuildDic.end()) return;
    // This copy keeps the record alive past the erase, since its type is still needed to mend the
    // index.
    const auto record = found->second;
    if (_moveLandId == landId) setMoveBuildOpt(0);
    _cityBuildDic.erase(found);
    leaveTypeIndex(record->_buildType, landId);
    // Fired last, so that listeners find the plot gone and the type index already mended. A land
    // that is not on record returns early and fires nothing.
    fireGlobalEvent(Event::BUILD_REMOVE, landId);
}

void BuildModel::parseDelBuildKey(int landId, const std::vector<int16>& keys) {
    if (CityBuildBaseVo* record = getBuildVo(landId)) record->delAttrList(keys);
}

// The list replaces all builders, so queues it lacks disappear, and pointers from
// getBuilderQueueVo or getHasFreeBuilderQueue end here. Of two entries with the same queue id the
// later one wins. A builder may have become free, hence the new look at upgrades.
void BuildModel::parseBuilderQueue(const std::vector<pt_build_queue_info>& queues) {
    _builderQueue.clear();
    for (const pt_build_queue_info& queue : queues)
        _builderQueue.insert_or_assign(queue.queue_id, BuilderVo(*this, queue));
    setBuildAllowLevupDirty();
    fireGlobalEvent(Event::BUILDER_QUEUE_CHANGE);
}

// Plots and buildings

CityBuildBaseVo* BuildModel::getBuildVo(int landId) const {
    const auto found = _cityBuildDic.find(landId);
    return found == _cityBuildDic.end() ? nullptr : found->second.get();
}

CityBuildBaseVo* BuildModel::getBuildVoByBuildType(int type) const {
    const auto found = _typeIndex.find(type);
    return found == _typeIndex.end() ? nullptr : getBuildVo(found->second);
}

// Walks the map in order of land id, and the result keeps that order. The methods that pick one
// record from it rely on this to settle ties.
template <class Condition>
BuildModel::Records BuildModel::recordsWhere(Condition condition) const {
    Records records;
    for (const auto& [land, record] : _cityBuildDic)
        if (condition(*record)) records.push_back(record.get());
    return records;
}

BuildModel::Records BuildModel::getBuildVosByBuildType(int type) const {
    return recordsWhere([type](const CityBuildBaseVo& record) { return record._buildType == type; });
}

BuildModel::Records BuildModel::getResBuildVoList() const {
    return recordsWhere([](const CityBuildBaseVo& record) { return record.isResBuildType(); });
}

CityBuildBaseVo* BuildModel::getMaxLevVoInBuildType(int type) const {
    const Records records = getBuildVosByBuildType(type);
    // Of equal levels max_element takes the first, so the lowest land id wins: levels 5, 8 and 8
    // on lands 2, 3 and 9 give land 3.
    const auto highest = std::ranges::max_element(records, {}, &CityBuildBaseVo::_buildLvl);
    return highest == records.end() ? nullptr : *highest;
}

int BuildModel::getBuildTypeHasMaxLev(int type) const {
    int level = 0;
    for (const auto& [land, record] : _cityBuildDic)
        if (record->_buildType == type) level = std::max(level, record->_buildLvl);
    return level;
}

// With idleOnly, buildings that still have time left on their work are passed over. Equal levels
// go to the lowest land id, and null means that no building qualified.
CityBuildBaseVo* BuildModel::getMinLevBuildVo(bool idleOnly) const {
    const Records records = recordsWhere([idleOnly](const CityBuildBaseVo& record) {
        return BuildDefine::isCommonUseBuildType(record._buildType) && !(idleOnly && record.getRemainderTime() > 0);
    });
    const auto lowest = std::ranges::min_element(records, {}, &CityBuildBaseVo::_buildLvl);
    return lowest == records.end() ? nullptr : *lowest;
}

// The cap is tested first, so null can mean that the type is at its limit although plots are free.
// Otherwise the plot must be empty, unlocked and list the type in its select_type; the lowest land
// id is taken.
CityBuildBaseVo* BuildModel::getCanCreateEmptyLand(int type) const {
    const CreateNum num = getBuildCreateNum(type);
    if (num.owned >= num.cap) return nullptr;
    const Records plots = recordsWhere([type](const CityBuildBaseVo& record) {
        const auto& allowed = record.getLandConfigData().select_type;
        return record.getIsEmptyLand() && !record.isLocked() && std::ranges::count(allowed, BuildingTypeID(type));
    });
    return plots.empty() ? nullptr : plots.front();
}

std::int64_t BuildModel::getAttrServerValue(int landId, int key) const {
    const CityBuildBaseVo* record = getBuildVo(landId);
    return record ? record->getBuildAttrValue(key) : 0;
}

std::int64_t BuildModel::getBuildTotalAttr(int type, int effect) const {
    std::int64_t sum = 0;
    // Each building adds its local value and the server's value, the effect id serving as the
    // attribute key for the latter.
    for (const CityBuildBaseVo* record : getBuildVosByBuildType(type))
        sum += record->getAttrLocalValue(effect) + record->getBuildAttrValue(effect);
    return sum;
}

// Builders

const BuilderVo* BuildModel::getBuilderQueueVo(int queueId) const { return findIn(_builderQueue, queueId); }

// Takes the free builder with the lowest queue id. The pointer leads into the map and holds until
// the next parseBuilderQueue.
const BuilderVo* BuildModel::getHasFreeBuilderQueue() const {
    const auto free = std::ranges::find_if(_builderQueue, [](const auto& entry) { return entry.second.getIsFree(); });
    return free == _builderQueue.end() ? nullptr : &free->second;
}

int BuildModel::getMaxBuilderQueueNum() const {
    // Counts queue ids upwards from 1 and stops at the first gap: ids 1, 2 and 4 give 2.
    int number = 0;
    while (_builderQueue.contains(number + 1)) ++number;
    return number;
}

// What the tables say

const std::vector<PreBuilding>& BuildModel::getPreBuildList(int type, int level) const {
    // A shared empty list, so that a reference can be returned for a level without a row and
    // callers can loop without a test.
    static const std::vector<PreBuilding> NONE;
    const BuildingLevelRow* row = getCityBuildConfigByLev(type, level);
    return row ? row->pre_building : NONE;
}

const std::vector<BuildingEffect>& BuildModel::getBuildLevupEffectList(int type, int level) const {
    static const std::vector<BuildingEffect> NONE;
    const BuildingLevelRow* row = getCityBuildConfigByLev(type, level);
    return row ? row->effect : NONE;
}

int BuildModel::getAttrLocalValue(int type, int level, int effect) const {
    const BuildingEffect* found = getEffectCfgData(type, level, effect);
    return found ? found->effect_value : 0;
}

const BuildingTypeRow* BuildModel::getBuildTypeCfg(int type) const {
    return Game->Config.getConfig<BuildingTypeRow>().find(type);
}

Markup BuildModel::getBuildNameByType(int type) const {
    const BuildingTypeRow* row = getBuildTypeCfg(type);
    return row && row->name ? lang(row->name) : Markup();
}

const EffectLanguageRow* BuildModel::getBuildEffect(int effect) const {
    return Game->Config.getConfig<EffectLanguageRow>().find(effect);
}

Markup BuildModel::getBuildEffectName(int effect) const {
    const EffectLanguageRow* row = getBuildEffect(effect);
    return row && row->des_simple ? lang(row->des_simple) : Markup();
}

std::vector<int> BuildModel::getLandCanCreateList(int landId) const {
    // The row is used without a test for its presence, so landId must be in the land table.
    const auto& types = Game->Config.getConfig<CityLandRow>(landId).select_type;
    return {types.begin(), types.end()};
}

const BuildFigureRow* BuildModel::getBuildFigureCfg(int type, int level) const {
    // Level 0 borrows the figure of level 1.
    return Game->Config.getBuildFigureCfg(type, std::max(level, 1));
}

// Finds the next soldier that differs from the present one. The search starts at the building's
// own level to learn the present soldier: if levels 4 and 5 give 101 and level 6 gives 102, a
// building of level 4 gets 102. If its own level gives none, the first soldier found above is the
// next one.
BuildModel::NextSoldier BuildModel::getArmyBuildNextArmyId(int type, int level) const {
    int current = 0;
    for (int at = level; at <= getBuildMaxLev(type); ++at) {
        for (const BuildingEffect& effect : getBuildLevupEffectList(type, at)) {
            if (!BuildDefine::isArmyEffecType(effect.effect_id) || effect.effect_value <= 0) continue;
            // Just the first soldier of the own level becomes the present one. A second, different
            // one at that level falls to the branch below and is returned.
            if (at == level && !current)
                current = effect.effect_value;
            else if (effect.effect_value != current)
                return {effect.effect_value, effect.effect_id};
        }
    }
    return {};
}

BuildModel::NextSciences BuildModel::getAcademyBuildNextUnlock(int type, int level) const {
    // Starts one level up, as the own level is already reached. The row is read directly, so the
    // tables must have one for each level up to the maximum.
    for (int at = level + 1; at <= getBuildMaxLev(type); ++at)
        if (const auto& sciences = getCityBuildConfigByLev(type, at)->science; !sciences.empty()) return {sciences, at};
    return {};
}

BuildModel::NextEffect BuildModel::getKingNextEffect(int type, int level) const {
    // Stops at the nearest higher level with effects and reports the first of them; a null effect
    // means that none follows.
    for (int at = level + 1; at <= getBuildMaxLev(type); ++at)
        if (const auto& effects = getBuildLevupEffectList(type, at); !effects.empty()) return {&effects.front(), at};
    return {};
}

BuildModel::CreateNum BuildModel::getBuildCreateNum(int type) const {
    // The cap depends on the main city's level, while the owned number is counted from the
    // records.
    const BuildingTables::Cap cap = _tables.getCap(type, kingData().mainCityLevel);
    return {static_cast<int>(getBuildVosByBuildType(type).size()), cap.num, cap.nextLevel};
}

std::int64_t BuildModel::getCreateTime(int type) const {
    // The row of level 0 describes the step to level 1, so its level_up_time is the time to build.
    const BuildingLevelRow* row = getCityBuildConfigByLev(type, 0);
    return row ? hastened(row->level_up_time, kingData().getAttrValue(KING_BUILD_SPEED)) : 0;
}

const PreBuilding* BuildModel::getBuildCreateLockLev(int type) const {
    const auto& needed = getPreBuildList(type, 0);
    return needed.empty() ? nullptr : &needed.front();
}

bool BuildModel::getBuildCreateIsLock(int type) const {
    const PreBuilding* needed = getBuildCreateLockLev(type);
    // Locked while the player's highest building of the needed type is too low: if level 6 is
    // needed, 5 locks and 6 opens. A type without a condition is open.
    return needed && getBuildTypeHasMaxLev(needed->building_id) < needed->building_level;
}

std::vector<const ItemVo*> BuildModel::getSpeedupTypeItemEnougth(int kind, bool addGeneral, bool sort) const {
    std::vector<const ItemVo*> items;
    const auto add = [&](int subType) {
        auto found = model<BagModel>().getAllBagItemBySubType(ITEM_TYPE::SPEED_UP, subType);
        // Sorts within one group, the highest display first, so the player's special speed-ups
        // stay ahead of the general ones.
        if (sort)
            std::ranges::stable_sort(found, std::greater(),
                                     [](const ItemRef& item) { return item->itemCfgData->display; });
        for (const ItemRef& item : found) items.push_back(item.get());
    };
    if (kind != SPEEDUP_TYPE::Remove) add(kind);
    // The test against All keeps the general items from being listed twice when they are the kind
    // asked for. For Remove the list is empty at this point, so it gets the general ones.
    if ((items.empty() || addGeneral) && kind != SPEEDUP_TYPE::All) add(SPEEDUP_TYPE::All);
    return items;
}

// Prices

std::int64_t BuildModel::getCoinCost(const Missing& missing, const std::vector<AwardLine>& items) const {
    std::int64_t forItems = 0;
    for (const AwardLine& need : items) {
        // What he has beyond the need counts as 0 and does not cheapen other items. For a need of
        // 10 with 4 in the bag, 6 are priced; at 3 coins each that makes 18.
        const int lacking = std::max(need.num - inBag(need.tid), 0);
        forItems += model<ShopModel>().getCoinPrice(need.tid) * lacking;
    }
    // The floor of 1 applies when something is missing, even if its price comes to 0. Without
    // that, the items' price stands alone and may be 0.
    return missing.any() ? std::max<std::int64_t>(_tables.getCoinCost(missing) + forItems, 1) : forItems;
}

// The wounded

void BuildModel::parseHospitalHurtList(const std::vector<pt_army_data>& wounded) {
    // The old list is set aside, not dropped, because the player's choices are read from it below.
    const std::vector<HurtArmyVo> before = std::exchange(_hurtList, {});
    // Each kind is built in a protected call of its own, so that one that fails does not cost the
    // rest.
    for (const pt_army_data& kind : wounded) nx::protectedCall([&] { _hurtList.emplace_back(kind.id, kind.num); });
    // The negated level puts high levels first, and equal levels go by type: level 3 type 1, level
    // 5 type 2 and level 5 type 1 end as 5/1, 5/2, 3/1.
    std::ranges::stable_sort(_hurtList, {},
                             [](const HurtArmyVo& kind) { return std::pair(-kind.getArmyLev(), kind.getArmyType()); });
    if (std::ranges::any_of(before, &HurtArmyVo::isHisChoice))
        keepChoice(before);
    else
        resetHospitalDefaultNum();
    fireGlobalEvent(Event::HURT_LIST_CHANGE);
}

// Once he has chosen, he treats nobody else than those: who comes now waits for his word.
void BuildModel::keepChoice(const std::vector<HurtArmyVo>& before) {
    // Matched by army id, as positions may have shifted. If he chose 30 of soldier 101 and 102 is
    // new, 101 is set to 30 and 102 to 0.
    for (HurtArmyVo& kind : _hurtList) {
        const auto same = std::ranges::find(before, kind.getArmyId(), &HurtArmyVo::getArmyId);
        kind.setChooseNum(same == before.end() ? 0 : same->getChooseNum());
    }
}

void BuildModel::resetHospitalDefaultNum() {
    WorkCost stock = WorkCost::of(kingData());
    // Each kind hands back the stock for the next one, so the list must be sorted before this
    // runs: the highest soldiers are served first.
    for (HurtArmyVo& kind : _hurtList) stock = kind.setCanTreatMaxNum(stock);
}

int BuildModel::getTotalHurtNum() const {
    int sum = 0;
    for (const HurtArmyVo& kind : _hurtList) sum += kind.getHurtNum();
    return sum;
}

int BuildModel::getChoosedHurtNum() const {
    int sum = 0;
    for (const HurtArmyVo& kind : _hurtList) sum += kind.getChooseNum();
    return sum;
}

int BuildModel::getHurtArmyNum(int soldier) const {
    const auto found = std::ranges::find(_hurtList, soldier, &HurtArmyVo::getArmyId);
    return found == _hurtList.end() ? 0 : found->getHurtNum();
}

int BuildModel::getFoodcarHurtNum() const { return getHurtArmyNum(ArmyDefine::FOOD_CART); }

BuildModel::Treatment BuildModel::getHospitalNeedRes() const {
    const WorkCost cost = treatmentCost(_hurtList);
    // With nobody wounded both sums are 0, and all counts as chosen.
    return {cost, getChoosedHurtNum() == getTotalHurtNum(), getCoinPrice(cost)};
}

// Marks on buildings

std::vector<std::shared_ptr<CityBuildBaseVo>> BuildModel::allRecords() const {
    std::vector<std::shared_ptr<CityBuildBaseVo>> records;
    for (const auto& [land, record] : _cityBuildDic) records.push_back(record);
    return records;
}

void BuildModel::setBuildAllowLevupDirty() {
    constexpr float DELAY = 1;
    // The records are gathered when the timer fires, not when it is set, so plots that come or go
    // in between are seen as they then are.
    _levupTimer.after(DELAY, [this] {
        for (const auto& record : allRecords()) record->checkCanLevup();
    });
}

void BuildModel::checkBuildCanUnlock() {
    for (const auto& record : allRecords()) record->checkCanUnlock();
}

void BuildModel::checkBuildCanAskHelp() {
    for (const auto& record : allRecords()) record->checkCanAskHelp();
}

void BuildModel::guildHelpChange(int helpNum) {
    // Stored before the embassy is refreshed, so getGuildHelpNum already gives the new number.
    // Without an embassy the number is still kept.
    _guildHelpNum = helpNum;
    if (CityBuildBaseVo* embassy = getBuildVoByBuildType(BUILD_TYPE::Embassy)) embassy->refreshCanHelpAll();
}

void BuildModel::previewBuildModel(int landId, int effect) {
    if (CityBuildBaseVo* record = getBuildVo(landId)) record->setPreviewEffId(effect);
}

void BuildModel::refreshBuildView(int landId) {
    if (const CityBuildBaseVo* record = getBuildVo(landId)) record->refreshView();
}

void BuildModel::setMoveBuildOpt(int landId) {
    // Fires just when the plot really changes; ending a move twice is silent. The new value is in
    // place before listeners hear of it.
    if (std::exchange(_moveLandId, landId) != landId) fireGlobalEvent(Event::BUILD_MOVE_STATE);
}

CityBuildBaseVo* BuildModel::getMoveBuildVoOpt() const { return getBuildVo(_moveLandId); }

}  // namespace corvanth
