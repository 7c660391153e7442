/*
 * Keeps which heroes hold the posts of each building type and turns this into bonuses for the
 * king. Requests are checked and carried out on a copy of the seats, which apply() then puts in
 * place, so a refusal halfway leaves the old seats untouched. apply() recounts the bonuses, tells
 * the client what changed and announces newly posted heroes. count() builds the bonuses from
 * nothing out of the current seats, so it must follow every change to them during play.
 */
#include "server/features/appoint/Posts.h"

#include "config/Texts.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/hero/Heroes.h"

namespace corvanth {

using HeroDefine::POSTS;

namespace {

constexpr int TEXT_LOCKED = 504607, TEXT_NOTHING_TO_FILL = 504608, TEXT_BUILDING_FILLED = 520028;
constexpr int POST_EFFECT = -1;  // beside the attributes, in ten-thousandths of a percent

// A multimap, because one type can raise several attributes: the water wheel raises four. A type
// that is not listed gets nothing from POST_EFFECT, only from its heroes' skills.
const std::multimap<int, KingAttribute> RAISED_BY_POSTS{
    {BUILD_TYPE::WelfareHouse, KING_WAREHOUSE_RATE}, {BUILD_TYPE::WaterWheel, KING_OUTPUT_WOOD},
    {BUILD_TYPE::WaterWheel, KING_OUTPUT_FOOD},      {BUILD_TYPE::WaterWheel, KING_OUTPUT_STONE},
    {BUILD_TYPE::WaterWheel, KING_OUTPUT_IRON},      {BUILD_TYPE::Academy, KING_SCIENCE_SPEED},
    {BUILD_TYPE::Hospital, KING_CURE_SPEED},         {BUILD_TYPE::Trap, KING_TRAP_RECRUIT_SPEED},
    {BUILD_TYPE::FootArmy, KING_RECRUIT_INFANTRY},   {BUILD_TYPE::Cavalry, KING_RECRUIT_CAVALRY},
    {BUILD_TYPE::Archer, KING_RECRUIT_ARCHER},       {BUILD_TYPE::Chariot, KING_RECRUIT_CHARIOT}};

// The client counts posts from 1, the array from 0. Exactly two seats are written out, so this has
// to change along with POSTS.
pt_appoint_data describeSeats(int type, const std::array<int, POSTS>& seats) {
    return {type, {{1, seats[0]}, {2, seats[1]}}};
}

}  // namespace

// Refuses a type that has no posts, so callers get a valid row or do not go on.
const AppointRow& Posts::rowOf(int type) const {
    const AppointRow* row = HeroTables::postOf(content(_player.world), type);
    refuseUnless(row);
    return *row;
}

bool Posts::isOpen(int type, int post) const {
    // The highest building of the type that postLevelType names decides. Post 1 needs the first
    // level of the row, post 2 the second.
    return _player.state<City>().highest(HeroTables::postLevelType(type)) >= rowOf(type).level.at(post - 1);
}

// Busy means that a job runs on some land of this type. Upgrades, removals and finished jobs do
// not count.
bool Posts::isBusy(int type) const {
    const City& city = _player.state<City>();
    return std::ranges::any_of(city.lands(type), [&](int land) {
        const Job* job = city.jobAt(land);
        return job && job->kind != SPEEDUP_TYPE::Levup && job->kind != SPEEDUP_TYPE::Remove && !job->isOver;
    });
}

// The range comes first, as isOpen uses the post as an index.
void Posts::checkPost(int type, int post) const {
    refuseUnless(post >= 1 && post <= POSTS);
    refuseUnless(isOpen(type, post), TEXT_LOCKED);
    refuseUnless(!isBusy(type), Texts::POST_IS_BUSY);
}

void Posts::appoint(int type, int post, int hero) {
    checkPost(type, post);
    _player.state<Heroes>().get(hero);
    Holders holders = _holders;
    // A hero holds one seat at most, so he first gives up the one he has. This is refused while
    // that building is busy, and the copy made above is then simply dropped.
    for (auto& [other, seats] : holders)
        if (const auto seat = std::ranges::find(seats, hero); seat != seats.end()) {
            refuseUnless(!isBusy(other), Texts::HERO_IS_BUSY);
            *seat = 0;
        }
    // Must follow the loop, which would otherwise clear the new seat again. Whoever sat here loses
    // the post.
    holders[type][post - 1] = hero;
    apply(std::move(holders));
}

// Emptying an empty seat is no error: apply then finds no difference and replies with an empty
// list.
void Posts::dismiss(int type, int post) {
    checkPost(type, post);
    Holders holders = _holders;
    holders[type][post - 1] = 0;
    apply(std::move(holders));
}

void Posts::fill(int type) {
    // Type 0 means all buildings, where locked and busy ones are skipped below. For a single type
    // the player hears the reason instead.
    if (type != 0) checkPost(type, 1);
    const Heroes& heroes = _player.state<Heroes>();
    std::vector<int> free;
    // Only heroes without any seat are considered, so filling moves nobody.
    for (const auto& [id, hero] : heroes.all()) free.push_back(id);
    for (const auto& [other, seats] : _holders)
        for (int hero : seats) std::erase(free, hero);

    Holders holders = _holders;
    const std::size_t waiting = free.size();
    // The posts form the outer loop, so first posts go before second ones: with two open, empty
    // buildings and three free heroes, each building gets one and the third hero takes post 2 of
    // the first.
    for (int post = 1; post <= POSTS; ++post)
        for (const AppointRow& row : content(_player.world).getConfig<AppointRow>()) {
            // The test for free heroes also protects the search for the best one below, which must
            // not run on an empty list.
            if ((type != 0 && row.type != type) || free.empty() || !isOpen(row.type, post) || isBusy(row.type))
                continue;
            int& seat = holders[row.type][post - 1];
            if (seat != 0) continue;
            // Takes the hero with the highest value in the attribute that this building uses.
            // Buildings choose in the order of the table, so an earlier one may take a hero who
            // would suit a later one too.
            seat = std::ranges::max(free, {}, [&](int id) { return heroes.attributes(id).of(row.attr); });
            std::erase(free, seat);
        }
    // If nobody was placed the request is refused, with a text for all buildings or for the one.
    refuseUnless(free.size() < waiting, type == 0 ? TEXT_NOTHING_TO_FILL : TEXT_BUILDING_FILLED);
    apply(std::move(holders));
}

// Works directly on the seats, without apply: a locked post is cleared even in a busy building,
// and no change of attributes is sent.
void Posts::closeLocked() {
    SC_APPOINT_HERO closed{SUCCESS};
    for (auto& [type, seats] : _holders)
        for (int post = 1; post <= POSTS; ++post)
            if (!isOpen(type, post) && std::exchange(seats[post - 1], 0))
                closed.update_appoint_list.push_back(describeSeats(type, seats));
    // Most changes to a city close no post, so without one there is neither a recount nor a
    // message.
    if (closed.update_appoint_list.empty()) return;
    count();
    _player.send(closed);
}

void Posts::apply(Holders holders) {
    // The former seats are kept to find the differences below.
    Holders before = std::exchange(_holders, std::move(holders));
    // Counted before anything is sent or announced, so listeners already meet the new bonuses.
    count();
    SC_APPOINT_HERO reply{SUCCESS};
    SC_ATTR_CHANGE changes;
    for (const auto& [type, seats] : _holders) {
        // If the type had no entry before, this makes an empty one, which changeOf and the last
        // loop can then use.
        if (seats == before[type]) continue;
        reply.update_appoint_list.push_back(describeSeats(type, seats));
        changes.change_list.push_back(changeOf(type, before[type]));
    }
    _player.send(reply);
    if (!changes.change_list.empty()) _player.send(changes);
    // A hero who only changes seats within one type is not announced again.
    for (const auto& [type, seats] : _holders)
        for (int hero : seats)
            if (hero && !std::ranges::count(before[type], hero))
                _player.world.announce(Deed::HeroPosted{_player, hero, type});
}

// Takes the seats as an argument, so that changeOf can also work out what the former ones gave.
Bonuses::List Posts::effects(int type, const Seats& seats) const {
    const Heroes& heroes = _player.state<Heroes>();
    const AppointRow& row = rowOf(type);
    Bonuses::List sum;
    for (int id : seats) {
        if (id == 0) continue;
        // Both seats add to the same sum: the hero's attribute times the rate of this type.
        sum[POST_EFFECT] +=
            std::int64_t{heroes.attributes(id).of(row.attr)} * HeroTables::postRate(content(_player.world), type);
        // Of a hero's skills only those named in the row of this building count here.
        for (const auto& [slot, skill] : heroes.get(id).skills)
            if (std::ranges::count(row.skill, skill.id, &HeroSkillID::id))
                for (const auto& [attribute, value] : heroes.skillBonuses(id, skill)) sum[attribute] += value;
    }
    return sum;
}

pt_attr_change Posts::changeOf(int type, const Seats& before) const {
    // Joins both sides by key, so an effect that only the old or only the new seats have still
    // gets a line, with the other side left at its default.
    std::map<int, pt_attr_change_data> byKey;
    for (const auto& [key, value] : effects(type, before)) byKey[key].before_change = value;
    for (const auto& [key, value] : effects(type, _holders.at(type))) byKey[key].after_change = value;
    pt_attr_change change{type};
    for (const auto& [key, values] : byKey)
        change.change_list.push_back({key, values.before_change, values.after_change});
    return change;
}

void Posts::count() {
    Bonuses::List sum;
    for (const auto& [type, seats] : _holders)
        for (const auto& [key, value] : effects(type, seats)) {
            // Bonuses from skills already carry the key of an attribute and are added as they are.
            if (key != POST_EFFECT) {
                sum[key] += value;
                continue;
            }
            // The sum of both seats goes to each attribute of this type, divided by 100 without
            // the rest: 1,250 becomes 12. Since the seats are added first, 60 and 60 still give 1.
            for (auto [raised, end] = RAISED_BY_POSTS.equal_range(type); raised != end; ++raised)
                sum[raised->second] += value / 100;
        }
    _player.state<Bonuses>().set(BonusSource::HeroPosts, std::move(sum));
}

// Lists only the types that have an entry, so a building that has not been used for posts is
// missing.
std::vector<pt_appoint_data> Posts::describe() const {
    std::vector<pt_appoint_data> all;
    for (const auto& [type, seats] : _holders) all.push_back(describeSeats(type, seats));
    return all;
}

void Posts::tidyAfterLoading() {
    // Types that have left the tables must go, or rowOf would refuse them in the next count.
    std::erase_if(_holders,
                  [this](const auto& post) { return !HeroTables::postOf(content(_player.world), post.first); });
    // A seat whose hero no longer exists becomes empty, so that effects() does not ask for him.
    for (auto& [type, seats] : _holders)
        for (int& hero : seats)
            if (!_player.state<Heroes>().has(hero)) hero = 0;
}

KEPT(Player, Posts)

}  // namespace corvanth
