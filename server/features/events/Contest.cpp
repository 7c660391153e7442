/*
 * Runs one contest for the whole world as a ring of stages, with stage 0 as the notice between two
 * contests. Deeds become points by the stage's rules and go both to the stage's standings and to
 * the total; a target reached on the way is mailed at once. When the day reaches the stage's end,
 * nextStage() pays that stage, settles the whole contest after the last one and sets up what
 * follows. A player's page takes its state and dates from here.
 */
#include "server/features/events/Contest.h"

#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Post.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int NOTICE_DAYS = 1, CITY_LEVELS_A_CLASS = 5;
constexpr std::size_t LISTED_A_STAGE = 10, WINNERS = 3, ROUNDS_KEPT = 20;

void mailPrize(Player& player, Mail mail) {
    if (!player.isLord()) sendMail(player, std::move(mail));
}

}  // namespace

// _stageEndDay is worked out from _firstDay and _world, so the header must declare it after them.
// A new world starts in stage 1, without a notice.
Contest::Contest(World& world) : _world(world), _firstDay(world.calendar.day()), _stageEndDay(_firstDay + daysOf(1)) {}

int Contest::daysOf(int stage) const {
    if (stage == NOTICE) return NOTICE_DAYS;
    return content(_world).getConfig<MonarchRow>(stage).activity_time.back()[1] / Calendar::DAY;
}

// Adds the stages still to come: in stage 3 of five, the days of 4 and 5. During the notice
// nothing is added.
int Contest::endDay() const {
    int day = _stageEndDay;
    for (int stage = _stage + 1; isRunning() && stage <= CONTEST_STAGES; ++stage) day += daysOf(stage);
    return day;
}

// Counted from the lowest.
int Contest::classOf(Player& player) const {
    // City levels 1 to 5 give class 0, level 6 gives (6 - 1) / 5 = 1. Once a player has points in
    // the stage his kept class counts, so a growing city does not change his targets midway.
    const auto known = _classes.find(player.id);
    return known == _classes.end() ? (player.state<Feats>().cityLevel() - 1) / CITY_LEVELS_A_CLASS : known->second;
}

const std::vector<MonarchTarget>& Contest::targetsFor(Player& player) const {
    const auto& classes = content(_world).getConfig<MonarchRow>(shownStage()).target_list;
    // The table lists the highest class first. Of four lists, class 0 takes index 3; class 5 would
    // give -2 and is held at 0, the highest.
    return classes.at(std::max<std::int64_t>(std::ssize(classes) - 1 - classOf(player), 0)).stage;
}

// Points

void Contest::onCounted(const Deed::Counted& deed) {
    if (!isRunning() || deed.amount == 0) return;
    int each = 0;  // the rules stand in rising order: what lies between two counts as the lower
    // No break here, as the last rule that fits must win: with rules at 1, 3 and 5, grade 4 scores
    // by the one at 3. A grade below 1 counts as 1.
    for (const ScoringRule& rule : content(_world).getConfig<MonarchRankRow>(_stage).integral)
        if (rule.type == deed.feat && rule.value <= std::max(deed.grade, 1)) each = rule.integral;
    if (each > 0) score(deed.player, deed.amount * each);
}

void Contest::score(Player& player, std::int64_t points) {
    Standings& stage = _stages[_stage - 1];
    const std::vector<MonarchTarget>& targets = targetsFor(player);
    // try_emplace leaves a class already kept as it is, so only the first points of a stage set
    // it.
    _classes.try_emplace(player.id, classOf(player));
    const int before = stage.pointsOf(player.id);
    stage.add(player.id, points);
    _total.add(player.id, points);
    const int now = stage.pointsOf(player.id);
    player.send(SC_MONARCH_UPDATE_POINT{now});

    const std::string& name = content(_world).getConfig<MonarchRow>(_stage).name;
    // Mails just the targets crossed by this score, so none comes twice. Going from 90 to 250 with
    // targets 100, 200 and 300 mails the first two.
    for (const auto& [target, reward] : targets)
        if (before < target && target <= now)
            mailPrize(player, {.tid = MAIL::EVENT_AWARD, .params = {name, name}, .attachments = {reward}});
}

// Stages

void Contest::onDayChanged() {
    if (_world.calendar.day() >= _stageEndDay) nextStage();
}

void Contest::nextStage() {
    // Paying comes first, since it needs the old _stage and the standings that finish() empties.
    if (isRunning()) payStage();
    if (_stage == CONTEST_STAGES) finish();
    // With five stages, 5 wraps to 0, the notice, and 0 leads on to 1. The first day is set anew
    // for both, as each has its own dates in the list.
    _stage = (_stage + 1) % (CONTEST_STAGES + 1);
    if (_stage <= 1) _firstDay = _world.calendar.day();
    _stageEndDay = _world.calendar.day() + daysOf(_stage);
    _classes.clear();
    for (const auto& [id, player] : _world.players())
        if (player->isOnline()) tellStage(*player);
}

void Contest::payStage() const {
    const std::string& name = content(_world).getConfig<MonarchRow>(_stage).name;
    const std::vector<RankAward>& prizes = content(_world).getConfig<MonarchRankRow>(_stage).stage_reward;
    auto prize = prizes.begin();
    for (const auto& [id, points] : _stages[_stage - 1].top(prizes.size())) {
        const auto& [rank, awards] = *prize++;
        mailPrize(_world.playerAsked(id),
                  {.tid = MAIL::EVENT_STAGE_RANK, .params = {name, std::to_string(rank)}, .attachments = awards});
    }
}

void Contest::finish() {
    const auto& prizes = content(_world).getConfig<RankingRow>();
    // The record takes the current round number and the next contest gets the following one, even
    // if nobody scored and no record is kept.
    pt_monarch_history_rank_info past{_round++, _world.clock.seconds()};
    int rank = 0;
    for (const auto& [id, points] : _total.top(prizes.size())) {
        Player& player = _world.playerAsked(id);
        const Awards& awards = prizes.require(++rank).award;
        mailPrize(player, {.tid = MAIL::EVENT_FINAL_RANK, .params = {std::to_string(rank)}, .attachments = awards});
        if (past.list.size() < WINNERS)
            past.list.push_back({id, player.name, player.state<Allegiance>().name, points, rank});
    }
    if (!past.list.empty()) _history.list.push_back(past);
    if (_history.list.size() > ROUNDS_KEPT) _history.list.erase(_history.list.begin());
    // Stage standings last until here, so that the ranks of earlier stages can be asked for during
    // the whole contest.
    _stages = {};
    _total = {};
}

// What the pages ask

void Contest::tellStage(Player& player) const {
    SC_MONARCH_INFO info{.point = _stages[shownStage() - 1].pointsOf(player.id),
                         .stage = shownStage(),
                         .stage_time = _world.calendar.startOf(_stageEndDay)};
    for (int stage = 1; stage <= CONTEST_STAGES; ++stage) info.list.push_back(stage);
    for (const auto& [target, reward] : targetsFor(player)) {
        info.point_list.push_back(target);
        info.award_list.push_back(toItem(reward));
    }
    player.send(info);
}

std::vector<int32> Contest::stageRanksOf(Player& player) const {
    std::vector<int32> ranks;
    for (const Standings& stage : _stages) ranks.push_back(stage.rankOf(player.id));
    return ranks;
}

void Contest::tellStageRanks(Player& player) const {
    SC_MONARCH_STAGE_RANK told{.my_list = stageRanksOf(player)};
    // During the notice _stage is 0 and no stage is listed.
    for (int stage = 1; stage <= _stage; ++stage) {
        pt_monarch_stage_rank_info ranks{stage};
        for (const auto& [id, points] : _stages[stage - 1].top(LISTED_A_STAGE))
            ranks.list.push_back({id, _world.playerAsked(id).name, points});
        told.list.push_back(ranks);
    }
    player.send(told);
}

void Contest::tellRanks(Player& player) const {
    SC_MONARCH_RANK told;
    int rank = 0;
    for (const auto& [id, points] : _total.top())
        told.list.push_back({id, _world.playerAsked(id).name, points, ++rank});
    player.send(told);
}

void Contest::tellOwnRanks(Player& player) const {
    player.send(SC_MY_MONARCH_RANK{stageRanksOf(player),
                                   {player.id, player.name, _total.pointsOf(player.id), _total.rankOf(player.id)}});
}

pt_yunying_info ContestPage::describe() const {
    const Contest& contest = _player.world.state<Contest>();
    // The base fills in dates from the event's row; state and dates are then replaced by those of
    // the world's contest, which moves on by its own stages.
    pt_yunying_info line = Activity::describe();
    line.state = contest.isRunning() ? Start : Notice;
    line.start_time = _player.world.calendar.startOf(contest.firstDay());
    line.end_time = _player.world.calendar.startOf(contest.endDay());
    return line;
}

void ContestPage::tell() const { _player.world.state<Contest>().tellStage(_player); }

KEPT_KIND(ContestPage)

KEPT(World, Contest)

}  // namespace corvanth
