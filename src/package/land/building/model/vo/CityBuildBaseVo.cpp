/*
 * Holds what the server told about one plot and derives from it the building's activity, times,
 * prices, menu and looks. Data enters through initServerData for a new or different building and
 * through updateServerData afterwards; both store the fields first or compare them with the old
 * ones, and events go out where something differs. The type, state and level feed small
 * predicates, on which the times, prices and options are built. Time left is worked out from the
 * server clock at each call, but the verdicts on levelling, unlocking and help are stored, so
 * their check methods have to run again when resources, builders or the alliance change.
 */
#include "package/land/building/model/vo/CityBuildBaseVo.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "config/ConfigManager.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/GuildManorDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/recruit/model/RecruitModel.h"
#include "package/land/building/model/BuildModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

using Seconds = CityBuildBaseVo::Seconds;
constexpr int SKIN_CITY_LEVEL = 5;

Seconds now() { return gameData().getServerTime(); }

// Stores a value and says whether it was another one.
template <class T>
bool change(T& held, const T& value) {
    // For an optional, an empty one differs from false as well, so the first verdict is told to
    // listeners even when it is false.
    if (held == value) return false;
    held = value;
    return true;
}

// Whoever asks the tables about a building finds its row. What has no levels there has any that the server says.
int levelIn(const pt_build_info& info, const BuildModel& buildings) {
    const int most = buildings.getBuildMaxLev(info.type);
    // A table maximum of 0 stands for no levels and lifts the upper bound. With a maximum of 10, a
    // level of 12 becomes 10; a negative one becomes 0.
    return std::clamp<int>(info.lvl, 0, most ? most : std::numeric_limits<int>::max());
}

}  // namespace

// The server's data

void CityBuildBaseVo::initServerData(const pt_build_info& info) {
    // The id has to be set first, because the land row that gives the position is looked up by it.
    _landId = info.id;
    const CityLandRow& land = getLandConfigData();
    setPosition(land.site_x, land.site_y);
    _buildType = info.type;
    _buildLvl = levelIn(info, *_model);
    _state = info.state;
    _stateStartUTFTime = info.start_time;
    // left_time is a moment in server time, not a duration; the duration is what remains after
    // subtracting the clock.
    _stateSecond = info.left_time - now();
    _stateFinishUTFTime = info.left_time;
    _stateFreeUTFTime = info.free_time;
    _canGet = info.is_get == 1;
    _isHelpOpen = info.is_help == 1;
    setLevupTotalTime(info.need_time);
    // Another building has attributes of its own.
    _attrList.clear();
    // Silent, since the whole record is being filled and no single attribute is news.
    updateAttrList(info.detail, true);
    // The checks come last because they read the type, level, state and help flag stored above.
    checkCanUnlock();
    checkCanAskHelp();
    refreshCanHelpAll();
}

void CityBuildBaseVo::updateServerData(const pt_build_info& info) {
    // This throws std::bad_weak_ptr if no shared_ptr owns the record, so a plain copy must not be
    // updated this way.
    const auto self = shared_from_this();  // a listener may remove the plot
    _stateStartUTFTime = info.start_time;
    _stateSecond = info.left_time - now();
    // Only the finish time, the collect flag, the level and the state lead to a redraw at the end.
    // A new start time or attribute alone does not. The type is not taken over here, so another
    // building has to go through initServerData.
    bool isChanged = change<Seconds>(_stateFinishUTFTime, info.left_time);
    updateAttrList(info.detail, false);
    _stateFreeUTFTime = info.free_time;
    setLevupTotalTime(info.need_time);
    if (change(_canGet, info.is_get == 1)) {
        isChanged = true;
        // Told only when the flag falls from true to false, that is, when there is no longer
        // something to collect.
        if (!_canGet && isArmyBuildType()) fireGlobalEvent(Event::TRAIN_SOLDIER_COMP, _landId);
        if (!_canGet && isResBuildType()) dispatchEvent(Event::BUILD_RES_GET_STATE_CHANGE, _landId);
        // The collect flag is part of isTraining and isStudying, so its change can alter hasWork
        // and with it the verdict on levelling.
        checkCanLevup();
    }
    _isHelpOpen = info.is_help == 1;
    checkCanAskHelp();
    // Fired at each update of a wall, whether or not something changed.
    if (isWall()) fireGlobalEvent(Event::BUILD_WALL_FIRE_STATE_CHANGE);
    // The level is stored before the state, so that the checks after a change of state already
    // judge the new level, as when an upgrade ends and both change at once.
    if (change(_buildLvl, levelIn(info, *_model))) {
        isChanged = true;
        dispatchEvent(Event::UPDATE_BUILD_BUILDLVL);
    }
    if (change<int>(_state, info.state)) {
        isChanged = true;
        checkCanLevup();
        checkCanUnlock();
    }
    if (!isChanged) return;
    // The first tells this record's own listeners, the second the global ones.
    refreshView();
    fireGlobalEvent(Event::UPDATE_BUILD_STATE, _landId);
}

void CityBuildBaseVo::updateAttrList(const std::vector<pt_attr>& detail, bool silent) {
    for (const pt_attr& attr : detail) {
        // A new entry starts at 0, so an attribute that arrives with the value 0 would look
        // unchanged; wasAbsent makes it count as new. Attributes that the list does not name keep
        // their values.
        const auto [entry, wasAbsent] = _attrList.try_emplace(attr.type);
        const bool isNew = change<std::int64_t>(entry->second, attr.value) || wasAbsent;
        if (isNew && !silent) dispatchEvent(Event::UPDATE_BUILD_ATTR, {attr.type, attr.value});
    }
}

void CityBuildBaseVo::delAttrList(const std::vector<int16>& keys) {
    // Nobody is told of the removal. From here on getBuildAttrValue gives 0 for these keys, and a
    // key that is not there does no harm.
    for (const int key : keys) _attrList.erase(key);
}

void CityBuildBaseVo::refreshView() const { dispatchEvent(Event::UPDATE_BUILD_STATE, _landId); }

void CityBuildBaseVo::resetAskHelpFlag() {
    // This closes the request on the client alone; the next server data with is_help at 1 opens it
    // again.
    _isHelpOpen = false;
    checkCanAskHelp();
}

void CityBuildBaseVo::refreshCanHelpAll() {
    // Other buildings hold no flag at all, and dropping it sends no event. For an embassy the
    // first call does send one, even if there is nobody to help.
    if (_buildType != BUILD_TYPE::Embassy) return _helpAllFlag.reset();
    if (change<std::optional<bool>>(_helpAllFlag, _model->getGuildHelpNum() > 0))
        dispatchEvent(Event::BUILD_HELP_ALL_FLAG);
}

// What it is

Markup CityBuildBaseVo::getBuildName() const { return _model->getBuildNameByType(_buildType); }

Markup CityBuildBaseVo::getBuildDes() const {
    const BuildingTypeRow* row = getTypeConfigData();
    return row ? lang(row->des) : Markup();
}

const CityLandRow& CityBuildBaseVo::getLandConfigData() const { return Game->Config.getConfig<CityLandRow>(_landId); }
const BuildingTypeRow* CityBuildBaseVo::getTypeConfigData() const { return _model->getBuildTypeCfg(_buildType); }
const BuildingLevelRow* CityBuildBaseVo::getLevelConfigData() const {
    return _model->getCityBuildConfigByLev(_buildType, _buildLvl);
}

bool CityBuildBaseVo::getCanRemove() const { return getLandConfigData().remove == 1; }
bool CityBuildBaseVo::getCanMove() const { return getLandConfigData().move == 1; }
int CityBuildBaseVo::getOrder() const { return getLandConfigData().deep; }

int CityBuildBaseVo::getGrid() const {
    constexpr int MIDDLE = 2;
    const BuildingTypeRow* row = getTypeConfigData();
    return row ? row->grid : MIDDLE;
}

int CityBuildBaseVo::getUnLockLv() const {
    const auto& limits = getLandConfigData().limit_list;
    // Only the first limit counts. An open plot, or one without limits, gives 0, which any city
    // level satisfies.
    return isLocked() && !limits.empty() ? limits.front().value : 0;
}

std::int64_t CityBuildBaseVo::getBuildAttrValue(int attribute) const {
    const auto found = _attrList.find(attribute);
    // An absent attribute and a stored 0 look the same here. Where the difference matters,
    // _attrList has to be searched directly, as isDefenseOver does.
    return found == _attrList.end() ? 0 : found->second;
}

int CityBuildBaseVo::getAttrLocalValue(int effect) const {
    return _model->getAttrLocalValue(_buildType, _buildLvl, effect);
}

bool CityBuildBaseVo::isShowMaxLevTxt() const {
    const BuildingTypeRow* row = getTypeConfigData();
    return row && row->isShowMaxLevTxt == 1;
}

bool CityBuildBaseVo::isArmyBuildType() const { return BuildDefine::isArmyBuildType(_buildType); }
bool CityBuildBaseVo::isTrapBuildType() const { return _buildType == BUILD_TYPE::Trap; }
bool CityBuildBaseVo::isResBuildType() const { return BuildDefine::isResBuildType(_buildType); }
bool CityBuildBaseVo::isOutWallBuildType() const { return isResBuildType() || isConscription() || isHospital(); }
bool CityBuildBaseVo::isWelfareHouseBuildType() const { return _buildType == BUILD_TYPE::WelfareHouse; }
bool CityBuildBaseVo::isRecruitBuildType() const { return _buildType == BUILD_TYPE::Recruit; }
bool CityBuildBaseVo::isDockBuildType() const { return _buildType == BUILD_TYPE::Dock; }
bool CityBuildBaseVo::isAcademyBuildType() const { return _buildType == BUILD_TYPE::Academy; }
bool CityBuildBaseVo::isBeaconTowerBuildType() const { return _buildType == BUILD_TYPE::BeaconTower; }
bool CityBuildBaseVo::isWall() const { return _buildType == BUILD_TYPE::Wall; }
bool CityBuildBaseVo::isKingHome() const { return _buildType == BUILD_TYPE::King; }
bool CityBuildBaseVo::isConscription() const { return _buildType == BUILD_TYPE::Conscription; }
bool CityBuildBaseVo::isHospital() const { return _buildType == BUILD_TYPE::Hospital; }
bool CityBuildBaseVo::getIsLockLandsBlock() const { return _buildType == BUILD_TYPE::LandBlock; }

bool CityBuildBaseVo::getIsNoLevBuild() const {
    const BuildingTypeRow* row = getTypeConfigData();
    // A type without a row counts as one without levels, so checkCanLevup leaves it alone.
    return !row || row->levelUp != 1;
}

bool CityBuildBaseVo::getIsEmptyLand() const {
    // Level 0 alone does not make a plot empty: during the first construction the level is still
    // 0, but isLevup holds. A land block is not empty either, whatever its level.
    return (_buildType == BUILD_TYPE::Empty || _buildLvl == 0) && !isLevup() && !getIsLockLandsBlock();
}

// What it does now

bool CityBuildBaseVo::isLocked() const { return _state == BUILD_STATE::Locked; }
// Removal counts as levelling here, so code that must tell the two apart has to ask isRemoving as
// well.
bool CityBuildBaseVo::isLevup() const { return _state == BUILD_STATE::Levup || isRemoving(); }
bool CityBuildBaseVo::isRemoving() const { return _state == BUILD_STATE::Removing; }
bool CityBuildBaseVo::isCreating() const { return _state == BUILD_STATE::Levup && _buildLvl == 0; }
bool CityBuildBaseVo::isProduce() const { return _state == BUILD_STATE::Produce; }
bool CityBuildBaseVo::isBuilding() const { return _state == BUILD_STATE::Building; }
// Training is over as soon as something can be collected, even while the state is still Produce.
// Studying follows the same rule; curing goes by the state alone.
bool CityBuildBaseVo::isTraining() const { return isArmyBuildType() && isProduce() && !getCanGet(); }
bool CityBuildBaseVo::isStudying() const { return isAcademyBuildType() && isProduce() && !getCanGet(); }
bool CityBuildBaseVo::isCuring() const { return isHospital() && isProduce(); }
bool CityBuildBaseVo::isAddRes() const { return isResBuildType() && getBuildAttrValue(BUILD_ADD_RES) == 1; }
bool CityBuildBaseVo::canBoost() const { return isResBuildType() && _buildLvl > 0 && !isRemoving(); }
bool CityBuildBaseVo::isMaxLev() const { return _buildLvl == _model->getBuildMaxLev(_buildType); }
bool CityBuildBaseVo::isDefenseOver() const {
    // Looks for the entry itself, because a wall whose defense was never told must not count as
    // broken.
    const auto defense = _attrList.find(BUILD_WALL_CUR_DEFENSE);
    return defense != _attrList.end() && defense->second == 0;
}
// The flag may be set on a plot that counts as empty, where nothing is to be collected.
bool CityBuildBaseVo::getCanGet() const { return _canGet && !getIsEmptyLand(); }
bool CityBuildBaseVo::getCanUnlockFlag() const { return _canUnlockFlag.value_or(false) && !getIsEmptyLand(); }
bool CityBuildBaseVo::hasWork() const { return isTraining() || isLevup() || isStudying() || isCuring(); }

int CityBuildBaseVo::getBuildStateTxt() const {
    constexpr int UPGRADING = 4272, TRAINING = 4310, CURING = 4311, STUDYING = 4312, BUILDING = 4313;
    // Creation is one case of isLevup, so it is told apart inside this branch. It shares its text
    // with the Building state.
    if (isLevup()) return isCreating() ? BUILDING : UPGRADING;
    if (isTraining()) return TRAINING;
    if (isCuring()) return CURING;
    if (isStudying()) return STUDYING;
    return isBuilding() ? BUILDING : 0;
}

int CityBuildBaseVo::getCurAskHelpType() const {
    // Creation is asked first because isLevup is true for it too. Removal asks for help as Levup,
    // and training gives None.
    return isCreating()   ? HELP_TYPE::Create
           : isLevup()    ? HELP_TYPE::Levup
           : isStudying() ? HELP_TYPE::Tec
           : isCuring()   ? HELP_TYPE::Treat
                          : HELP_TYPE::None;
}

int CityBuildBaseVo::getSpeedupType() const {
    if (isTraining()) return isTrapBuildType() ? SPEEDUP_TYPE::TRAP : SPEEDUP_TYPE::Train;
    // Removal has to come before the last line, which would otherwise give it the Levup items. An
    // idle building ends up with Levup as well.
    if (isRemoving()) return SPEEDUP_TYPE::Remove;
    return isStudying() ? SPEEDUP_TYPE::Tech : isCuring() ? SPEEDUP_TYPE::Wounded : SPEEDUP_TYPE::Levup;
}

// Times

Seconds CityBuildBaseVo::getRemainderTime() const { return std::max<Seconds>(_stateFinishUTFTime - now(), 0); }
std::string CityBuildBaseVo::getRemainderTimeStr() const { return TimeUtil::getBuildRemainTime(getRemainderTime()); }

double CityBuildBaseVo::getProgress() const {
    const Seconds total = getStateTotalTime();
    // Without a duration there is nothing to divide by, so the work counts as complete.
    if (total <= 0) return 100;
    // Work from 1000 to 1200 stands at 25 percent at 1050 and at 150 percent at 1300. A start that
    // still lies ahead gives 0.
    return std::max(100. * static_cast<double>(now() - _stateStartUTFTime) / static_cast<double>(total), 0.);
}

// A free moment of 0 means that there is none; without the first test it would always seem past.
bool CityBuildBaseVo::getIsFreeTimeNow() const { return _stateFreeUTFTime > 0 && now() > _stateFreeUTFTime; }
Seconds CityBuildBaseVo::getFreeTimeSeconds() const {
    // The length of the stretch at the end that costs nothing: a finish at 5000 and a free moment
    // at 4700 give 300 seconds.
    return _stateFreeUTFTime ? _stateFinishUTFTime - _stateFreeUTFTime : 0;
}
Seconds CityBuildBaseVo::getRemainderFreeTime() const { return _stateFreeUTFTime - now(); }
Seconds CityBuildBaseVo::getSpeedupLevupNeedTime() const {
    // Only the time before the free stretch has to be bridged. With 300 free seconds, 1000 left
    // need 700, and 200 left need none.
    return std::max<Seconds>(getRemainderTime() - getFreeTimeSeconds(), 0);
}
void CityBuildBaseVo::setLevupTotalTime(Seconds seconds) {
    if (change(_levupTotalTime, seconds)) dispatchEvent(Event::BUILD_LEVUP_TIME);
}
Seconds CityBuildBaseVo::getLevupTotalTimeRemoveFreeTime() const {
    // This is for work that has not begun, so the free stretch comes from the king's attribute and
    // not from the moments the server gave for running work.
    return std::max<Seconds>(_levupTotalTime - kingData().getAttrValue(KING_BUILD_FREE_TIME), 0);
}

// Prices in coins

std::int64_t CityBuildBaseVo::getLevupCoinCost() const {
    const auto seconds = static_cast<double>(getLevupTotalTimeRemoveFreeTime());
    const BuildingLevelRow* step = getLevelConfigData();
    // Without a level row no resources are known, and the time alone is priced.
    if (!step) return _model->getCoinCost({.seconds = seconds});
    const auto lack = [](MoneyType type, int cost) {
        // Each resource counts by itself, and plenty of one does not make up for another. A cost
        // of 500 with 320 in hand lacks 180; with 800 in hand it lacks 0, not -300.
        return static_cast<double>(std::max<std::int64_t>(cost - kingData().getMoneyByType(type), 0));
    };
    // The resources go in as what is lacking, but the items of the step are handed over as the row
    // lists them.
    return _model->getCoinCost({.wood = lack(MoneyType::Wood, step->wood),
                                .food = lack(MoneyType::Food, step->food),
                                .stone = lack(MoneyType::Stone, step->stone),
                                .iron = lack(MoneyType::Iron, step->iron),
                                .seconds = seconds},
                               step->level_up_item);
}

std::int64_t CityBuildBaseVo::timePrice(Seconds seconds) const {
    return _model->getCoinCost({.seconds = static_cast<double>(seconds)});
}

std::int64_t CityBuildBaseVo::getSpeedupCoinCost() const {
    // Training is priced for all the time left; other work is spared its free stretch.
    return timePrice(isTraining() ? getRemainderTime() : getSpeedupLevupNeedTime());
}

std::int64_t CityBuildBaseVo::getBuildCurCoinCostByState() const {
    // Training and curing pay for all the time left, studying and levelling only up to the free
    // stretch. An idle building falls through to the price of having its next level at once.
    if (isTraining() || isCuring()) return timePrice(getRemainderTime());
    if (isStudying() || isLevup()) return timePrice(getSpeedupLevupNeedTime());
    return getLevupCoinCost();
}

// What the player may do with it

void CityBuildBaseVo::setAllowedLevup(bool allowed) {
    if (change<std::optional<bool>>(_allowedLevup, allowed)) dispatchEvent(Event::BUILD_ALLOW_LEVUP);
}

std::optional<bool> CityBuildBaseVo::checkCanLevup() {
    // Nothing is judged or stored here, so the verdict from before stays as it was.
    if (getIsEmptyLand() || getIsNoLevBuild()) return {};
    setAllowedLevup(canLevup());
    return _allowedLevup;
}

bool CityBuildBaseVo::canLevup() const {
    const BuildingLevelRow* step = getLevelConfigData();
    // The missing row has to be ruled out first, because the conditions below read it. One free
    // builder is needed besides an idle building.
    if (!step || hasWork() || isMaxLev() || !_model->getHasFreeBuilderQueue()) return false;
    const KingData& king = kingData();
    // Every condition must hold, and an empty list of needed buildings or items passes. Resources
    // and bag are read as they are now, so the verdict ages when they change.
    return std::ranges::all_of(step->pre_building,
                               [&](const PreBuilding& needed) {
                                   return _model->getBuildTypeHasMaxLev(needed.building_id) >= needed.building_level;
                               }) &&
           king.wood >= step->wood && king.food >= step->food && king.stone >= step->stone && king.iron >= step->iron &&
           std::ranges::all_of(step->level_up_item, [](const AwardLine& item) {
               return model<BagModel>().checkBagNumIsEnoughByTID(item.tid, item.num);
           });
}

bool CityBuildBaseVo::checkCanUnlock() {
    // A locked plot without a limit gives 0 and can be opened at any city level. The result is the
    // bare verdict, while getCanUnlockFlag also hides it on empty land.
    const bool canUnlock = isLocked() && getUnLockLv() <= kingData().mainCityLevel;
    if (change<std::optional<bool>>(_canUnlockFlag, canUnlock)) dispatchEvent(Event::BUILD_UNLOCK_FLAG);
    return canUnlock;
}

void CityBuildBaseVo::checkCanAskHelp() {
    // The server must allow help for the work, and the player needs an alliance and an embassy
    // above level 0. The last two can change without new data for this plot, so the check has to
    // be repeated then.
    const bool can = _isHelpOpen && kingData().getHasGuild() && _model->getBuildTypeHasMaxLev(BUILD_TYPE::Embassy) > 0;
    if (change(_canAskHelp, can)) dispatchEvent(Event::ASK_HELP_STATE_CHANGE);
}

// How it looks

CityBuildBaseVo::HeadIcon CityBuildBaseVo::getHeadStateImg() const {
    // The order of the tests is the order of importance, since only one icon is shown and the
    // first match wins.
    if (getIsEmptyLand()) return {};
    // A recruit building returns here in either case and never reaches the icons below.
    if (isRecruitBuildType())
        return model<RecruitModel>().getHaveFreeRecruit() ? HeadIcon{"mainctity_free_hero.png", true} : HeadIcon{};
    // Finishing for nothing goes before collecting, and both go before the requests for help.
    if (getIsFreeTimeNow()) return {"mainctity_freespeedup.png", true};
    if (getCanGet()) {
        if (isResBuildType()) {
            const bool isFull = getBuildAttrValue(BUILD_PRODUCE_MAX) == 1;
            // The file name ends in the building type: a full building of type 12 shows
            // maincity_res2_12.png, one that is not full maincity_res1_12.png.
            return {(isFull ? "maincity_res2_" : "maincity_res1_") + std::to_string(_buildType) + ".png", false};
        }
        if (isTrapBuildType()) return {"mainctity_head_trap.png", true};
        if (isDockBuildType()) return {"mainctity_dockaward.png", true};
        if (isWelfareHouseBuildType()) return {"mainctity_head_house.png", true};
        // The army icon also serves whatever type is left over, but only an army building gets the
        // action mark.
        return {"mainctity_head_army.png", isArmyBuildType()};
    }
    if (_buildType == BUILD_TYPE::Trader && isProduce()) return {"mainctity_trader.png", true};
    if (getCanAskHelp()) return {"mainctity_askhelp.png", true};
    if (getCanHelpAll()) return {"mainctity_helpall.png", true};
    return {};
}

std::vector<int> CityBuildBaseVo::getBuildOptList() const {
    using namespace BUILD_OPT_TYPE;
    const BuildingTypeRow* row = getTypeConfigData();
    if (!row) return {};
    const auto hasBoostItem = [&] {
        const auto* kind = BuildDefine::findResBuild(_buildType);
        // A type without an entry in the resource table has no boost item, so the coin option is
        // the one that remains for it.
        return kind && model<BagModel>().checkBagNumIsEnoughByTID(kind->increaseItem, 1);
    };
    // The row decides which options exist and in what order; this only filters them.
    const auto isListed = [&](int option) {
        switch (option) {
            case LevelUp:
                return !hasWork();
            case Train:
            case Build:
            case Search:
                // These stay while training or studying runs and go only during construction,
                // upgrade or removal.
                return !isLevup();
            case CoinSpeedUp:
                return hasWork();
            case ItemSpeedUp:
                // The speed-up type depends on the running work, so hasWork is asked first.
                return hasWork() && !_model->getSpeedupTypeItemEnougth(getSpeedupType(), false, false).empty();
            case Cure:
                return !isCuring() && !isLevup();
            case ResItemIncrease:
                return hasBoostItem();
            case ResCoinIncrease:
                // The exact opposite of the item option, so a row that names both shows one of
                // them.
                return !hasBoostItem();
            case GuildTreasure:
                return kingData().getHasGuild() && kingData().mainCityLevel >= GuildPreciousDefine::CITY_LVL_LIMIT;
            case KingHomeBody:
                return kingData().mainCityLevel >= SKIN_CITY_LEVEL;
            default:
                // An option without a condition above is shown whenever the row names it.
                return true;
        }
    };
    std::vector<int> options;
    std::ranges::copy_if(row->operation, std::back_inserter(options), isListed);
    return options;
}

bool CityBuildBaseVo::getBuildHasMenue() const {
    const BuildingTypeRow* row = getTypeConfigData();
    return !getIsEmptyLand() && row && !row->operation.empty();
}

int CityBuildBaseVo::getBuildEffId() const {
    // A preview beats everything, even on empty land, where otherwise nothing is drawn.
    if (_previewBuildEffId) return _previewBuildEffId;
    if (getIsEmptyLand()) return 0;
    // From here the more special source wins: the skin, then the figure for type and level, then
    // the level row and at last the type row.
    if (_specialBuildEffId > 0) return _specialBuildEffId;
    // A body that the figure names ends the search whatever its value, whereas a 0 in the level
    // row passes on to the type.
    if (const BuildFigureRow* figure = getFigure(); figure && figure->BodyEffectId) return *figure->BodyEffectId;
    if (const BuildingLevelRow* level = getLevelConfigData(); level && level->model_effect_id)
        return level->model_effect_id;
    const BuildingTypeRow* type = getTypeConfigData();
    return type ? type->model_effect_id.id : 0;
}

void CityBuildBaseVo::setSpecialBuildEffId(int cityDress) {
    // A dress of 0, or one whose row is not found, gives effect 0 and so takes the skin off.
    const CityDressRow* dress = cityDress ? Game->Config.getConfig<CityDressRow>().find(cityDress) : nullptr;
    if (change(_specialBuildEffId, dress ? dress->inside_show.id : 0)) refreshView();
}

void CityBuildBaseVo::setPreviewEffId(int effect) {
    // Redraws even when the effect is the same as before, unlike the skin above.
    _previewBuildEffId = effect;
    refreshView();
}

const BuildFigureRow* CityBuildBaseVo::getFigure() const { return _model->getBuildFigureCfg(_buildType, _buildLvl); }

const std::vector<EffectPlacement>* CityBuildBaseVo::getStateEffectIdList(int state) const {
    const BuildFigureRow* figure = getFigure();
    if (!figure) return nullptr;
    // Only these four states have a list; another number gives nothing, just like a missing
    // figure. The pointer leads into the figure's row, so the caller does not own the list.
    switch (state) {
        case 0:
            return &figure->State0EffectList;
        case 2:
            return &figure->State2EffectList;
        case 3:
            return &figure->State3EffectList;
        case 5:
            return &figure->State5EffectList;
        default:
            return nullptr;
    }
}

const std::vector<EffectPlacement>* CityBuildBaseVo::getLevupEffectCfg() const {
    constexpr int UPGRADED = 5;
    return getStateEffectIdList(UPGRADED);
}

int CityBuildBaseVo::getNamePosX() const {
    const BuildFigureRow* figure = getFigure();
    return figure ? figure->NamePosX : 0;
}

int CityBuildBaseVo::getNamePosY() const {
    const BuildFigureRow* figure = getFigure();
    // Without a figure the row type's own default applies, as it does for the touch area; the
    // other two offsets fall back to 0.
    return figure ? figure->NamePosY : BuildFigureRow{}.NamePosY;
}

int CityBuildBaseVo::getBarPosY() const {
    const BuildFigureRow* figure = getFigure();
    return figure ? figure->BarPosY : 0;
}

CityBuildBaseVo::TouchArea CityBuildBaseVo::getTouchArea() const {
    // Measured from the position, this reaches from -200 to 200 across and from -100 to 300 along
    // y. It is used before any figure is looked up.
    constexpr TouchArea LAND_BLOCK{-200, -100, 400, 400};
    if (getIsLockLandsBlock()) return LAND_BLOCK;
    const BuildFigureRow* figure = getFigure();
    return figure ? figure->TouchArea : BuildFigureRow{}.TouchArea;
}

// Selecting and moving

void CityBuildBaseVo::setSelected(bool selected) {
    // Selecting what is already selected sends nothing.
    if (change(_selected, selected)) fireGlobalEvent(Event::BUILD_SELECTED_CHANGE, {_landId, selected});
}

// Compares addresses, so a copy of the moving record does not count as moving.
bool CityBuildBaseVo::getIsMoving() const { return _model->getMoveBuildVoOpt() == this; }

bool CityBuildBaseVo::getLandCanMoveTo() const {
    const CityBuildBaseVo* moving = _model->getMoveBuildVoOpt();
    // The land row of this plot lists the types it accepts, and the type looked for is that of the
    // moving building, not of the one standing here.
    return moving && moving != this && !isLocked() &&
           std::ranges::count(getLandConfigData().select_type, BuildingTypeID(moving->_buildType));
}

std::vector<CityBuildBaseVo::WalkPoint> CityBuildBaseVo::getTrainSoldierPtList(std::optional<Position> end) const {
    constexpr Position GATES[] = {{3254, 2047}, {2902, 2232}, {2166, 2580}};
    constexpr Position ROAD[] = {{2550, 2400}, {1186, 1707}}, DRILL_GROUND{702, 1430};
    constexpr double SPEED = 200;  // city pixels a second
    // Distance is the sum of both axes, which is enough to rank the gates; on a tie the earlier
    // one wins. From (2900, 2200) the sums are 507, 34 and 1114, so the second gate is taken.
    const Position& gate = *std::ranges::min_element(
        GATES, {}, [this](const Position& gate) { return std::abs(gate.x - _posX) + std::abs(gate.y - _posY); });
    std::vector<WalkPoint> way;
    Position from = getPosition();
    // The way has four points and leaves out the start. A given end replaces only the drill
    // ground, so gate and road are walked in any case.
    for (const Position& to : {gate, ROAD[0], ROAD[1], end.value_or(DRILL_GROUND)}) {
        // The time belongs to the stretch that ends at this point. From the gate at (2902, 2232)
        // to (2550, 2400) it is about 390 pixels, or 1.95 seconds.
        way.push_back({to.x, to.y, std::hypot(to.x - from.x, to.y - from.y) / SPEED});
        // The next stretch starts where this one ended; without this step each would be timed from
        // the building.
        from = to;
    }
    return way;
}

}  // namespace corvanth
