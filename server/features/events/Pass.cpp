/*
 * Turns finished daily tasks and bought points into levels, and pays the awards of each level as
 * it is reached. Points from tasks, purchases and the change of day all go through gainPoints,
 * which pays, stores the new total and tells the player. The level is derived from _points and is
 * not stored. Buying the pass's goods opens the premium track and pays it for the levels already
 * reached. Tickets feed a separate lottery.
 */
#include "server/features/events/Pass.h"

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int TEXT_PREMIUM_ONLY = 518901, TEXT_NOTHING_TO_REFRESH = 518902;

}  // namespace

Pass::Pass(Player& player, const ActivityRow& row)
    : Activity(player, row), _rules(content(player.world).getConfig<PassRow>(row.key)) {
    drawTasks({});
}

// The lots are the player's own, so that they leave the world's chance alone.
void Pass::drawTasks(const Targets& except) {
    // The seed joins player, day and refresh count, so each refresh draws other lots: player 7 on
    // day 12 after 3 refreshes gives 70001203. _refreshes must therefore be set before the call.
    Random lots((_player.id.value * 100'000 + _player.world.calendar.day()) * 100 + _refreshes);
    // These targets are made anew, so goals that are not heights count only from this draw on.
    Targets pool = targetsOf(_player, _row.key);
    // Rows are compared by address, as each target points at its row in the config.
    for (const Target& had : except) std::erase_if(pool, [&](const Target& task) { return &task.row() == &had.row(); });
    // Tasks already in _tasks stay and only the free places are filled. A drawn task leaves the
    // pool, so it cannot come twice, and a small pool may leave places empty.
    while (std::ssize(_tasks) < _rules.tasks && !pool.empty()) {
        const auto drawn = pool.begin() + lots.below(std::ssize(pool));
        _tasks.push_back(*drawn);
        pool.erase(drawn);
    }
}

int Pass::redCount() const { return countClaimable(_tasks) + _player.state<Bag>().count(_rules.ticket.id); }

void Pass::tell() const {
    SC_RISING_DATA data{.id = _row.key,
                        .level = level(),
                        .exp = _points % _rules.level_points,
                        .max_exp = _rules.level_points,
                        .type = _isPremium ? PREMIUM_TRACK : FREE_TRACK,
                        .refresh_time = _refreshes,
                        .max_refresh_time = _rules.refreshes,
                        .refresh_cost = _rules.refresh_price};
    for (const Target& task : _tasks) data.today_task.push_back({task.describe(), task.row().points});
    _player.send(data);
}

void Pass::tellAwards() const {
    const int yuan = content(_player.world).getConfig<PayGoodsRow>(_rules.goods).fen / FEN_A_YUAN;
    SC_RISING_AWARD info{.id = _row.key,
                         .raffle_draw_award = toItems(_rules.lottery),
                         .raffle_draw_item = _rules.ticket.id,
                         .unlock_high_award_cost = yuan,
                         .buy_level_cost = _rules.level_price,
                         .buy_exp_cost = _rules.step_price,
                         .unlock_award = toItems(_rules.unlock_awards),
                         .extra_award = toItem(_rules.extra_award),
                         .goods_id = std::to_string(_rules.goods.id)};
    for (const PassLevel& awards : _rules.levels) {
        const auto level = static_cast<int>(info.common_award.size() + 1);
        info.common_award.push_back({level, toItem(awards.free)});
        info.high_award.push_back({level, toItem(awards.premium)});
    }
    _player.send(info);
}

// Levels count from 1. Past the end of the table the premium track gives nothing, and the free
// track gives the extra award at each full interval: with 50 levels in the table and an interval
// of 10, that is at 60, 70 and so on. A line with tid 0 holds no award.
Awards Pass::awardsOf(int level, PASS_TRACK track) const {
    const int beyond = level - static_cast<int>(_rules.levels.size());
    if (beyond > 0)
        return track == FREE_TRACK && beyond % LEVELS_AN_EXTRA_AWARD == 0 ? Awards{_rules.extra_award} : Awards{};
    const PassLevel& awards = _rules.levels.at(level - 1);
    const AwardLine& line = track == FREE_TRACK ? awards.free : awards.premium;
    return line.tid ? Awards{line} : Awards{};
}

// Must run before _points changes, as it starts from the present level. With 100 points a level,
// 250 points and 180 more reach 430, which pays levels 3 and 4.
Awards Pass::awardsFor(int points) const {
    Awards won;
    for (int reached = level() + 1; reached <= pointsWith(points) / _rules.level_points; ++reached) {
        append(won, awardsOf(reached, FREE_TRACK));
        if (_isPremium) append(won, awardsOf(reached, PREMIUM_TRACK));
    }
    return won;
}

int Pass::pointsWaiting() const {
    int earned = 0;
    for (const Target& task : _tasks)
        if (task.isClaimable()) earned += task.row().points;
    return earned;
}

// The points of finished tasks are counted as if they were claimed, so the levels they would reach
// are included.
Awards Pass::unclaimed() const {
    Awards all = awardsWaiting(_tasks);
    append(all, awardsFor(pointsWaiting()));
    return all;
}

void Pass::gainPoints(int points) {
    // Worked out before the new total is stored; afterwards level() would already include the gain
    // and no award would be found.
    const Awards won = awardsFor(points);
    _points = pointsWith(points);
    award(_player, summed(won), SOURCE_ITEM_ACTIVITY);
    tell();
}

void Pass::claim(int id) {
    Target& task = targetAsked(_tasks, id);
    task.claim(_player, SOURCE_ITEM_ACTIVITY);
    gainPoints(task.row().points);
}

void Pass::buy(int kind, int amount) {
    refuseUnless(_isPremium, TEXT_PREMIUM_ONLY);
    const bool isLevels = kind == BUY_LEVELS;
    // Points are sold only in whole steps, and a kind that is neither levels nor points is
    // refused.
    refuseUnless(amount > 0 &&
                 (isLevels ? amount <= MOST_LEVELS_BOUGHT : kind == BUY_POINTS && amount % POINTS_A_STEP == 0));
    const int points = isLevels ? amount * _rules.level_points : amount;
    refuseUnless(_points + points <= HIGHEST_LEVEL * _rules.level_points, Texts::HIGHEST_LEVEL);
    const int gold = isLevels ? amount * _rules.level_price : amount / POINTS_A_STEP * _rules.step_price;
    pay(_player, inGold(gold));
    gainPoints(points);
}

void Pass::refreshTasks() {
    const auto isOpen = [](const Target& task) { return task.state() == OPEN; };
    refuseUnless(_refreshes < _rules.refreshes, Texts::NO_TIMES_LEFT);
    refuseUnless(std::ranges::any_of(_tasks, isOpen), TEXT_NOTHING_TO_REFRESH);
    // Copied before the open tasks are erased, so that neither those thrown away nor those kept
    // can be drawn again.
    const Targets before = _tasks;
    pay(_player, inCoins(_rules.refresh_price));
    // Raised before the draw, because it is part of the seed.
    ++_refreshes;
    std::erase_if(_tasks, isOpen);
    drawTasks(before);
    tell();
}

void Pass::draw() {
    useUp(_player, {{_rules.ticket, 1}});
    // This uses the world's chance, unlike the draw of the tasks.
    const LotteryPrize& prize = _player.world.random.pick(_rules.lottery, &LotteryPrize::weight);
    const Awards won{{prize.tid, prize.num}};
    award(_player, won, SOURCE_RISING);
    _player.send(SC_RAFFLE_DRAW{_row.key, toItems(won), SUCCESS});
}

void Pass::onCounted(const Deed::Counted& deed) {
    bool hasMoved = false;
    // The |= does not stop at the first true, so every task gets to count the deed. One message
    // then covers them all.
    for (Target& task : _tasks) hasMoved |= task.count(deed);
    if (hasMoved) tell();
}

void Pass::onRecharged(const Deed::Recharged& deed) {
    if (deed.goods != _rules.goods) return;
    Awards won = _rules.unlock_awards;
    // Only the first purchase pays the premium awards of past levels: at level 3 those of 1, 2 and
    // 3. A later one brings just the unlock awards.
    if (!std::exchange(_isPremium, true))
        for (int reached = 1; reached <= level(); ++reached) append(won, awardsOf(reached, PREMIUM_TRACK));
    award(_player, summed(won), SOURCE_ITEM_ACTIVITY);
    tell();
}

void Pass::onNewDay() {
    mailAwards(_player, _row, awardsWaiting(_tasks));
    // Read before the tasks are cleared. The points are added last, so that the message from
    // gainPoints shows the new tasks.
    const int earned = pointsWaiting();
    _tasks.clear();
    _refreshes = 0;
    drawTasks({});
    gainPoints(earned);
}

KEPT_KIND(Pass)

}  // namespace corvanth
