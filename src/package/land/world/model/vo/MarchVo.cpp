/*
 * Moves one march across the map between the server's messages. initVo and updateVo take in a
 * message, work out both ends of the way, its stretches and the time already used, and set the
 * speed. updatePos is then called with the seconds passed: it aims anew, walks, advances the clock
 * and lets followTimeLine report when the path or the march is over. The flag _battle joins the
 * two sides: doAtk sets it, and while it is set no new positions are announced and the news of a
 * changed state waits.
 */
#include "package/land/world/model/vo/MarchVo.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "config/ConfigManager.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "core/events/WorldEvents.h"
#include "package/common/global/model/GameData.h"
#include "package/land/world/model/Relations.h"
#include "package/land/world/model/SceneModel.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// World pixels
constexpr int CAPTAIN_LENGTH = 50, FAMILY_LENGTH = 80;
constexpr int SHORTEST_WALK = 100;  // what the column's own length must leave of the way
constexpr int LEADERLESS_OFFSET = 100;
constexpr int SAME_CROSSING = 8;

constexpr int SPEED_WITHOUT_SOLDIERS = 8;
constexpr int MARCHING_TYPES = 8;  // soldier types, two to a family
constexpr double FULL_SPEED_UPS = 7, LATER_SPEED_UP = 0.2;

Point between(Point from, Point to, double share) {
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
}

Point meetingPoint(TilePos tile, int objectType) {
    const Point top = WorldPixels::getTileTop(tile);
    return {top.x, top.y + WorldPixels::getOffsetByBuildType(objectType)};
}

}  // namespace

// --- what the server tells ------------------------------------------------------------------------------------------

void MarchVo::initVo(const pt_march_info& info) {
    // In this order: the placing needs the ends and the time from beginLeg, and the speed is
    // measured from the place.
    beginLeg(info);
    placeOnLeg();
    calcSpeed();
}

void MarchVo::updateVo(const pt_march_info& info) {
    // A message with the same state and the same end time changes nothing, whatever else it holds.
    if (info.state != getState())
        changeState(info);
    else if (info.end_time != getEndTime())
        speedUp(info);
}

void MarchVo::changeState(const pt_march_info& info) {
    // State 0 means that nothing has come from the server yet. A recall that arrives first has no
    // place to turn at, so it goes the other way and is placed by initVo.
    const bool known = getState() != 0;
    if (info.state == State::RECALL && known) {  // it turns where it stands
        beginLeg(info);
        calcSpeed();
    } else {
        _speedChange = 1;
        // Has to run before initVo, while _targetPos is still the goal of the leg that has ended.
        if (info.state == State::BATTLE) doAtk();
        initVo(info);
    }
    // With a fight on, the news of the new state is held back until the animation is over.
    if (!_battle) return dispatchEvent(EVENT::ChANGE_STATE);
    _battleTimer.after(BATTLE_ANIMATION_TIME, [this] {
        // This share keeps the march alive to the last line, even if a listener to the event drops
        // the others.
        const auto alive = weak_from_this().lock();
        if (_battle) dispatchEvent(EVENT::ChANGE_STATE);
        _battle = false;
    });
}

void MarchVo::speedUp(const pt_march_info& info) {
    // The start time stays as it was, so _useTime and the place go on without a jump. The new
    // stretches must be in _info before updateTimeList reads them.
    _info.end_time = info.end_time;
    _info.black_land_time_list = info.black_land_time_list;
    _info.troops_list = info.troops_list;
    updateTimeList();
    updateTroop(info.troops_list);
    calcSpeed();
    // Starting from 1, six speed-ups give 7, and further ones 7.2, 7.4 and so on. A change of
    // state other than a recall on the way sets it back to 1.
    _speedChange += _speedChange < FULL_SPEED_UPS ? 1 : LATER_SPEED_UP;
}

void MarchVo::beginLeg(const pt_march_info& info) {
    parseServerData(info);
    _deletePath = _isDelete = false;
    // A start that lies ahead of the server's clock counts as no time used, not as a negative one.
    _useTime = static_cast<double>(std::max<std::int64_t>(0, gameData().getServerTime() - info.start_time));
}

void MarchVo::parseServerData(const pt_march_info& info) {
    _info = info;
    _playerId = info.owner_id;
    _playerName = info.owner_name;
    updateTroop(info.troops_list);
    _actorPos = meetingPoint(getBeginTilePos(), getActorType());
    _targetPos = meetingPoint(getEndTilePos(), getTargetType());
    // On the way home the ends change places, so that _actorPos is where the walk starts.
    // updateTimeList relies on this.
    if (isHomeward()) std::swap(_actorPos, _targetPos);
    updateTimeList();
    // Worked out once, on the first leg that has a duration, and kept for later legs.
    if (_baseSpeed != 0 || getTotalTime() <= 0) return;
    const double tiles = WorldGeometry::getDistance(getBeginTilePos(), getEndTilePos());
    const double nominal = std::floor(tiles / getSlowestSpeed() * MarchRules::of(Game->Config).timeFactor);
    // The expected time over the real one: 120 seconds expected and 60 taken give 2.
    _baseSpeed = nominal / static_cast<double>(getTotalTime());
}

void MarchVo::updateTroop(const std::vector<pt_troop_data>& troops) {
    _troopList = std::vector<TroopVo>(troops.begin(), troops.end());
}

// Stretches that do not match the crossings are left aside: the march then walks evenly.
void MarchVo::updateTimeList() {
    _marchTimeList.clear();
    const auto& times = _info.black_land_time_list;
    if (times.size() < 2) return;
    auto points = WorldPixels::getCrossPointAtPalace(_actorPos, _targetPos, MarchRules::of(Game->Config).palaceRadius);
    // Puts the crossings in the order in which the march reaches them. This also brings doubles
    // side by side, and std::unique removes only neighbours.
    std::ranges::sort(points, {}, [this](Point point) { return MathUtil::distance(_actorPos, point); });
    // A corner of the square counts for both of its edges.
    const auto same = [](Point a, Point b) { return MathUtil::distance(a, b) < SAME_CROSSING; };
    points.erase(std::unique(points.begin(), points.end(), same), points.end());
    points.push_back(_targetPos);
    // Two crossings and the target make three ends, so three times are needed. Times 10, 20, 10
    // then mean: to the first crossing, on to the second, and to the target.
    if (points.size() != times.size()) return;
    for (std::size_t i = 0; i < times.size(); ++i)
        _marchTimeList.push_back({i ? points[i - 1] : _actorPos, points[i], static_cast<double>(times[i].time)});
}

std::int64_t MarchVo::getResidueTime() const { return getEndTime() - gameData().getServerTime(); }

int MarchVo::getUsePower() const {
    if (getTargetType() != World_SCENE_OBJ_TYPE::MONSTER_TYPE) return 0;
    const MonsterRow* monster = Game->Config.getConfig<MonsterRow>().find(getMonsterTid());
    return monster ? monster->usePower : 0;
}

bool MarchVo::endsShield() const { return getTargetType() != World_SCENE_OBJ_TYPE::MONSTER_TYPE; }

bool MarchVo::isHoldingStronghold() const {
    return getTargetType() == World_SCENE_OBJ_TYPE::MONSTER_TYPE && getTargetSubType() == MONSTER_TYPE::STRONGHOLD &&
           !isOnTheRoad();
}

// --- moving ---------------------------------------------------------------------------------------------------------

// The column has a length: it sets out with its rear at the gate, and halts with its front at the enemy.
void MarchVo::placeOnLeg() {
    Point start = _actorPos, end = _targetPos;
    const int length = isShowCarriage() || isShowSPY() ? 0 : getTroopLength();
    // A column of 210 on a way of 400 leaves 300 and is allowed for. On a way of 300 only 200 are
    // left, so the march walks from point to point.
    if (length > 0 && getDistance() - SHORTEST_WALK >= length) {
        start = MathUtil::getDistantPoint(_actorPos, _targetPos, length);
        if (isStart() && isNeedBattle())
            end = MathUtil::getDistantPoint(_targetPos, _actorPos, length + (hasCaptain() ? CAPTAIN_LENGTH : 0));
    }
    double left = _useTime, time = static_cast<double>(getTotalTime());
    // Passes over the stretches already walked. With times 10, 20, 10 and 25 seconds used, 15
    // remain for the second stretch, so the march stands three quarters along it. Where there are
    // stretches, their ends replace the halt worked out above.
    for (const MarchTimeVo& stretch : _marchTimeList) {
        end = stretch.end;
        time = stretch.time;
        if (left <= time || &stretch == &_marchTimeList.back()) break;
        start = end;
        left -= time;
    }
    // Time used up, or a stretch of no length, puts the march at the end and avoids a division by
    // 0.
    _viewPos = between(start, end, time > left ? left / time : 1);
}

// Aims at the end of the stretch that it is on, and gives the seconds until there.
double MarchVo::calcSpeed() {
    const double remaining = static_cast<double>(getTotalTime()) - _useTime;
    // With the time over it stands at the target. This is reached again on each update, and doAtk
    // itself sees to it that the attack starts once.
    if (remaining <= 0) {
        _velocity = {};
        _viewPos = _targetPos;
        if (isNeedBattlPreShow()) doAtk();
        return 0;
    }
    Point aim = _targetPos;
    double seconds = remaining, sum = 0;
    if (isReCall()) {  // it turned somewhere on the way: only the time that remains tells where
        for (auto stretch = _marchTimeList.rbegin(); stretch != _marchTimeList.rend() && sum <= remaining; ++stretch) {
            sum += stretch->time;
            if (remaining < sum) aim = stretch->end;
        }
    } else {
        // Finds the first stretch that ends after the time used: with times 10, 20, 10 and 12
        // seconds used it aims at the end of the second, 18 seconds away. If the stretches add up
        // to less than the time used, the target and the whole remaining time stand.
        for (const MarchTimeVo& stretch : _marchTimeList) {
            sum += stretch.time;
            if (_useTime >= sum) continue;
            aim = stretch.end;
            seconds = sum - _useTime;
            break;
        }
    }
    // Measured from where the march is now, so a small error in its place is made up on the way.
    // The seconds are above 0 here.
    _velocity = {(aim.x - _viewPos.x) / seconds, (aim.y - _viewPos.y) / seconds};
    return seconds;
}

void MarchVo::updatePos(double seconds) {
    if (isOnTheRoad() || isFollow()) {
        // calcSpeed also sets the velocity used in the next line, so it must be called first. The
        // minimum stops a long frame at the end of the stretch, and the next call aims from there.
        const double walked = std::min(seconds, calcSpeed());
        _viewPos = {_viewPos.x + _velocity.x * walked, _viewPos.y + _velocity.y * walked};
        if (!_battle) dispatchEvent(EVENT::MARCH_POSITION_UPTATE);
    }
    // Counts the full time even if less was walked; the next calcSpeed makes up for it with a
    // higher speed.
    _useTime += seconds;
    followTimeLine();
}

void MarchVo::followTimeLine() {
    const auto residue = static_cast<float>(getResidueTime());
    const bool arrived = residue <= 0, fought = residue + BATTLE_ANIMATION_TIME <= 0;
    bool dropPath = false, over = false;
    // An outward march loses its path on arrival but lasts until the fight has been shown. In the
    // battle state the path goes at once.
    if (isStart() || getState() == State::BATTLE) {
        dropPath = !isStart() || (arrived && !fought);
        over = fought;
    } else if (isHomeward() || isWaiting() || isFollow()) {
        over = arrived;
    } else {  // it stays at its target
        over = !_battle || fought;
    }
    // The id and both decisions are fixed before the first event, because a listener may remove
    // the march.
    const Id64 id = getId();
    // Each flag lets its event through once per leg; beginLeg resets them.
    dropPath = dropPath && !std::exchange(_deletePath, true);
    over = over && !std::exchange(_isDelete, true);
    if (dropPath) fireGlobalEvent(Event::DeleteMarchPath, id);
    if (over) fireGlobalEvent(Event::RemoveMarch, id);
}

double MarchVo::getRotation() const {
    // Takes the angle from the target back to the start, so that walking right gives 0, down 90,
    // left 180 and up 270.
    const double back = std::atan2(_actorPos.y - _targetPos.y, _actorPos.x - _targetPos.x);
    return 180 * (1 - back / std::numbers::pi);
}

int MarchVo::getFixRotate() const {
    // Rounds to steps of 45 and folds the result into -90 to 90. A rotation of 40 gives 135 and
    // then 45; one of 180 gives 0.
    const int heading = 45 * static_cast<int>(std::lround((180 - getRotation()) / 45));
    if (std::abs(heading) <= 90) return heading;
    return (heading > 0 ? 180 : -180) - heading;
}

Point MarchVo::getArmyOffset() const {
    if (hasCaptain() || !isShowArmy()) return {};
    const double angle = getRotation() * std::numbers::pi / 180;
    return {LEADERLESS_OFFSET * std::cos(angle), LEADERLESS_OFFSET * std::sin(angle)};
}

// --- its troops -----------------------------------------------------------------------------------------------------

bool MarchVo::hasCaptain() const { return std::ranges::any_of(_troopList, &TroopVo::hasCaptain); }

int MarchVo::getSoldierNum() const {
    int soldiers = 0;
    for (const TroopVo& troop : _troopList) soldiers += troop.getSurviveNum();
    return soldiers;
}

std::int64_t MarchVo::getMarchPower() const {
    double power = 0;
    for (const TroopVo& troop : _troopList) power += troop.getPower();
    // Rounded up once, after adding: 10.2 and 10.2 give 21, not 22.
    return static_cast<std::int64_t>(std::ceil(power));
}

MarchVo::SoldierShow MarchVo::getSoldierShowNum() const {
    SoldierShow show;
    for (const TroopVo& troop : _troopList) {
        // The wounded are counted too, and soldiers without a table row gather under type 0.
        for (const ArmyVo& army : troop.getArmyList()) show.soldiers[army.getType()] += army.getTatalNum();
        // Every troop with a captain is counted, but only the first one's captains are shown.
        if (troop.hasCaptain() && ++show.captainNum == 1) show.captains = troop.getCaptainList();
    }
    return show;
}

int MarchVo::getTroopLength() const {
    std::set<int> families;
    // Types 1 and 2 form one family, 3 and 4 the next. Types 1, 2 and 5 with a captain make 50 + 2
    // * 80 = 210, and type 0 takes up no room.
    for (const auto& [type, num] : getSoldierShowNum().soldiers)
        if (type >= 1 && type <= MARCHING_TYPES) families.insert((type - 1) / 2);
    return (hasCaptain() ? CAPTAIN_LENGTH : 0) + FAMILY_LENGTH * static_cast<int>(families.size());
}

int MarchVo::getSlowestSpeed() const {
    const auto slowest = std::ranges::min_element(_troopList, {}, &TroopVo::getSpeed);
    // Never gives 0 for a march without troops or without known soldiers, since parseServerData
    // divides by it.
    return slowest == _troopList.end() || slowest->getSpeed() == 0 ? SPEED_WITHOUT_SOLDIERS : slowest->getSpeed();
}

// --- the player -----------------------------------------------------------------------------------------------------

bool MarchVo::isTargetToSelf() const { return Relations::isSelf(getTargetPlayerId()); }
bool MarchVo::isSelfTeam() const { return std::ranges::any_of(_troopList, &TroopVo::isSelf); }

bool MarchVo::isSelfAllianceBuild() const {
    return getTargetType() == World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE &&
           Relations::isSelfAllianceBuild(getTargetObjId());
}

MarchPathColor MarchVo::getPathColor() const {
    // The first match wins: the player's own colour comes before the alliance's, and only the
    // marches of others are checked for whom they are aimed at.
    if (isSelfOwner()) return SELF_MARCH_PATH_COLOR;
    if (isAlliance()) return ALLIANCE_MARCH_PATH_COLOR;
    const bool atUs = isTargetToSelf() || Relations::isAllyOrApplicant(getTargetPlayerId()) || isSelfAllianceBuild();
    return atUs ? ENEMY_SPY_PATH_COLOR : OTHER_MARCH_PATH_COLOR;
}

void MarchVo::setSelectPath(bool select) {
    _selectPath = select;
    dispatchEvent(EVENT::SELECT_MARCH_PATH, select);
}

// --- fighting -------------------------------------------------------------------------------------------------------

bool MarchVo::isNeedBattle() const {
    // Goes by the target's type alone, whereas isNeedBattlPreShow goes by the kind of march and
    // the state of the city.
    return !isShowSPY() && (getTargetType() == World_SCENE_OBJ_TYPE::PLAYER_CITY ||
                            getTargetType() == World_SCENE_OBJ_TYPE::MONSTER_TYPE);
}

bool MarchVo::isNeedBattlPreShow() const {
    if (isHomeward()) return false;
    const int kind = getMarchType();
    if (kind != Kind::CITY) return kind == Kind::MONSTER || kind == Kind::STRONGHOLD || kind == Kind::DUEL;
    // A city that the model does not hold gives no fight, just like one in a safe state.
    const SceneBaseVo* city = model<SceneModel>().getWorldObjVoById(getTargetObjId());
    return city && !city->isSafeState();
}

void MarchVo::doAtk() {
    // Calls during a fight are ignored, so the attack is announced once.
    if (_battle) return;
    _viewPos = _targetPos;
    dispatchEvent(EVENT::MARCH_POSITION_UPTATE);
    // Set only after the last position has gone out and before ATTACK, so that its listeners
    // already find the march in battle.
    _battle = true;
    dispatchEvent(EVENT::ATTACK, true);
}

}  // namespace corvanth
