/*
 * Keeps the level of each science and leads it through the research of the next. A request passes
 * the checks of academyFor, nextLevel turns the table row into work for the city, and when that
 * work ends raise lifts the level. Each change of levels is followed by countEffects, which
 * derives bonuses and power from the levels alone. The levels are thus the only thing saved.
 */
#include "server/features/science/Sciences.h"

#include "config/Texts.h"
#include "config/rows/ScienceRows.h"
#include "config/rules/ScienceTables.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

constexpr int TEXT_SCIENCES_FIRST = 505304, TEXT_BEING_RESEARCHED = 505305;

}  // namespace

Sciences::Sciences(Player& player) : _player(player), _tables(arranged<ScienceTables>(player.world)) {}

// Returns the row of the level he has, which holds the cost and conditions of the step beyond it:
// at level 3, row 3 describes the way to 4. An unknown science has no row and is refused.
const ScienceRow& Sciences::step(int science) const {
    const ScienceRow* row = _tables.findLevel(science, level(science));
    refuseUnless(row);
    refuseUnless(row->lv < row->max_lv, Texts::HIGHEST_LEVEL);
    return *row;
}

bool Sciences::meetsSciences(const ScienceRow& step) const {
    return std::ranges::all_of(step.science_condition, [this](const ScienceCondition& needed) {
        return level(needed.science_id) >= needed.science_lv;
    });
}

// Refuses in order for the top level, the academy's level, the sciences needed and research
// already under way. Only the refusal for the academy carries a number, the level he needs.
int Sciences::academyFor(int science) const {
    const ScienceRow& row = step(science);
    const City& city = _player.state<City>();
    const int land = city.landOf(BUILD_TYPE::Academy);
    if (city.levelAt(land) < row.building_condition)
        throw Refusal{Texts::OPENS_AT_ACADEMY_LEVEL, {std::to_string(row.building_condition)}};
    refuseUnless(meetsSciences(row), TEXT_SCIENCES_FIRST);
    const Job* job = city.jobAt(land);
    // Only research blocks here; a job of another kind on the plot is left for the city to judge.
    refuseUnless(!job || job->kind != SPEEDUP_TYPE::Tech, TEXT_BEING_RESEARCHED);
    return land;
}

Work Sciences::nextLevel(int science) {
    const ScienceRow& row = step(science);
    const Bonuses& bonuses = _player.state<Bonuses>();
    Work work = workCosting(researchCost(row, static_cast<int>(bonuses.get(KING_SCIENCE_CONSUME))));
    work.kind = SPEEDUP_TYPE::Tech;
    // Cost and time are fixed with the bonuses of this moment, since they are written into the
    // work.
    work.seconds = bonuses.hasten(row.research_time, KING_SCIENCE_SPEED);
    work.freeTime = KING_TEC_FREE_TIME;
    work.help = HELP_TYPE::Tec;
    work.detail = {{BUILD_RESEARCH_SCIENCE_ID, science}, {BUILD_RESEARCH_SCIENCE_LV, row.lv + 1}};
    // The science is bound now; raise takes a second argument but makes no use of it.
    work.done = errand<&Sciences::raise>(_player, science);
    return work;
}

void Sciences::research(int science) {
    // The checks come first, as nextLevel itself looks only at the top level.
    const int land = academyFor(science);
    _player.state<City>().startWork(land, nextLevel(science));
}

void Sciences::buy(int science) {
    const int land = academyFor(science);
    // His bonuses lower the resources that research takes, but not the coins for those he lacks.
    _player.state<City>().buyWork(land, nextLevel(science), workCosting(researchCost(step(science))).price.money);
}

void Sciences::raise(int science, int) {
    // The cap keeps the level within the table: with a top of 10, a science at 10 stays there. The
    // top is read from the row of level 0, so each science needs one.
    const int reached = _levels[science] = std::min(level(science) + 1, _tables.getLevel(science, 0).max_lv);
    countEffects();
    _player.send(SC_SCIENCE_INFO{{{science, reached}}});
    _player.world.announce(Deed::Researched{_player, science, reached});
}

// What a science waits for stands before it in the table.
void Sciences::learnUpTo(int academyLevel) {
    // One pass can climb several levels, as each raise lets the next row match. With rows 0, 1 and
    // 2 asking for academies 1, 1 and 5, an academy of level 3 brings the science to 2. Rows must
    // therefore stand in rising order. Levels already beyond the limit are kept.
    for (const auto& [science, rows] : _tables.getAll())
        for (const ScienceRow* row : rows)
            if (row->lv == level(science) && row->lv < row->max_lv && row->building_condition <= academyLevel &&
                meetsSciences(*row))
                ++_levels[science];
    countEffects();
    tellAll();
}

// Adds up everything from nothing instead of adding the latest step. Only the row of the level
// reached counts, so its values must stand for the whole science up to there.
void Sciences::countEffects() {
    Bonuses::List bonuses;
    std::int64_t power = 0;
    for (const auto& [science, level] : _levels) {
        const ScienceRow& row = _tables.getLevel(science, level);
        power += row.fight;
        for (const ScienceAttr& effect : row.attr_list) bonuses[effect.attribute] += effect.value;
    }
    _player.state<Bonuses>().set(BonusSource::Science, std::move(bonuses));
    _player.state<King>().setPower(KING_FIGHT_SCIENCE, power);
}

void Sciences::tellAll() const {
    SC_SCIENCE_INFO info;
    for (const auto& [science, level] : _levels) info.science_list.push_back({science, level});
    _player.send(info);
}

// Fits saved levels to the present tables: a 12 where the rows end at 10 becomes 10, and a science
// without even a row 0 is dropped. It has to come before countEffects, which looks up a row for
// each level.
void Sciences::tidyAfterLoading() {
    for (auto& [science, level] : _levels)
        while (level > 0 && !_tables.findLevel(science, level)) --level;
    std::erase_if(_levels, [this](const auto& learned) { return !_tables.findLevel(learned.first, learned.second); });
}

KEPT(Player, Sciences)

}  // namespace corvanth
