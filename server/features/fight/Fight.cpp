/*
 * Fights out a battle between two sides in rounds and writes the losses and kills into their
 * squads. Each side is wrapped in a Line, which turns squads into units with fractional numbers
 * and bonuses already worked in. In a round both lines strike before either takes its blows, so
 * neither gains by going first. When the rounds end, losses are rounded to whole soldiers, and
 * only then can kills be shared out, since they are drawn from the foe's losses.
 */
#include "server/features/fight/Fight.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"

namespace corvanth {
namespace {

constexpr double WHOLE = Bonuses::WHOLE;
constexpr int MOST_ROUNDS = 60;       // then the defenders have held
constexpr double PACE = 0.2;          // of his attack over the foe's defence and health, a soldier fells in a round
constexpr double FLIGHT_SHARE = 0.2;  // a side with less of its soldiers left flees
constexpr double FRONT_RANK = 2;      // who fights at arm's length draws so many times the blows
constexpr double TRAPS_SPENT = 0.15;  // in a round
constexpr int LUCK_PERCENT = 8;       // more or less, for a side in a round

// standing is a fraction so that small losses add up over the rounds. struck gathers the blows of
// one round, kills those of the whole fight.
struct Unit {
    Squad* squad;
    const SoldierRow* row;
    double standing, attack, toughness, exposure;
    double kills = 0, struck = 0;
};

// A bonus of half of WHOLE gives 1.5, a missing one 1. The floor of 0.1 keeps a heavy malus from
// bringing a factor to zero or below, which matters because strike() divides by toughness.
double rate(const Bonuses::List& bonuses, int attribute) {
    const auto found = bonuses.find(attribute);
    return found == bonuses.end() ? 1 : std::max(1 + found->second / WHOLE, 0.1);
}

Unit soldierUnit(Squad& squad, const SoldierRow& row, const Bonuses::List& bonuses) {
    const auto of = [&](KingAttribute stat) { return rate(bonuses, ofSoldierClass(stat, row.type)); };
    return {&squad,
            &row,
            static_cast<double>(squad.num),
            row.attack * of(KING_SHIELD_ATTACK) * of(KING_SHIELD_DAMAGE_INC),
            (row.defence * of(KING_SHIELD_DEFENCE) + row.hp * of(KING_SHIELD_HP)) * of(KING_SHIELD_DAMAGE_DEC),
            row.range <= 1 ? FRONT_RANK : 1};
}

// Nobody aims at traps: they are spent.
Unit trapUnit(Squad& squad, const SoldierRow& row, const Bonuses::List& bonuses) {
    // Exposure 0 and toughness 1 only fill the fields: strike() takes its targets from _soldiers
    // alone.
    return {&squad, &row, static_cast<double>(squad.num), row.attack * rate(bonuses, KING_TRAP_ATTACK), 1, 0};
}

double edge(const SoldierRow& row, int foeType) {
    for (const auto& [type, strength] : row.restraint)
        if (type == foeType) return strength / WHOLE;
    return 0;
}

// Towers and traps cannot be struck back at: who has an edge over them takes less from them instead.
double shelter(const SoldierRow& row, int foeType) {
    return ArmyDefine::isSoldierType(foeType) ? 1 : 1 - edge(row, foeType);
}

// With an edge of 0.2 over the target a blow counts 1.2 times. The second factor is 1 unless the
// striker is no soldier.
double counter(const SoldierRow& striker, const SoldierRow& target) {
    return (1 + edge(striker, target.type)) * shelter(target, striker.type);
}

int share(int count, int perTenThousand) {
    // Widened before multiplying, as 300000 times 10000 no longer fits 32 bits. The division
    // rounds down.
    return static_cast<int>(std::int64_t{count} * perTenThousand / Bonuses::WHOLE);
}

// One side while it fights.
class Line {
public:
    // Units point into the squads of the side, so the side must outlive the line, and its parties
    // and squads must not be added to or removed meanwhile.
    Line(const ConfigManager& config, Side& side) : _config(config), _side(side) {
        for (Party& party : side.parties) {
            for (Squad& squad : party.squads) _soldiers.push_back(soldierUnit(squad, rowOf(squad), party.bonuses));
            for (Squad& squad : party.traps) _traps.push_back(trapUnit(squad, rowOf(squad), party.bonuses));
        }
        _atFirst = standing();
    }

    double left() const { return _atFirst > 0 ? standing() / _atFirst : 0; }
    // Of 1000 soldiers, fewer than 200 left means flight; a side that stands to the last fights on
    // until less than half a soldier remains.
    bool isBeaten() const { return standing() < 0.5 || (!_side.standsToTheLast && left() < FLIGHT_SHARE); }

    // Spreads the blows over the foe's soldiers by number and exposure: 100 at arm's length and
    // 100 behind them weigh 200 and 100, so the front draws two thirds. Changes no standing, only
    // struck and kills, so that the foe's answer in the same round comes at full strength.
    void strike(Line& foe, double luck) {
        double exposed = 0;
        for (const Unit& target : foe._soldiers) exposed += target.standing * target.exposure;
        // With nobody left to hit, the division below would be by zero.
        if (exposed <= 0) return;
        for (Unit& target : foe._soldiers) {
            const double felled = PACE * luck * target.standing * target.exposure / exposed / target.toughness;
            // Tower blows fell soldiers but are credited to no unit.
            target.struck += _side.towerAttack * shelter(*target.row, SOLDIERTYPE::ARROWTOWER) * felled;
            for (std::vector<Unit>* units : {&_soldiers, &_traps})
                for (Unit& unit : *units) {
                    const double kills = unit.standing * unit.attack * counter(*unit.row, *target.row) * felled;
                    unit.kills += kills;
                    target.struck += kills;
                }
        }
    }

    void takeBlows() {
        // Blows may exceed who is left, hence the floor at 0. struck is emptied for the next
        // round.
        for (Unit& unit : _soldiers) unit.standing = std::max(unit.standing - std::exchange(unit.struck, 0), 0.);
        // Goes by what is left: 100 traps become 85, then 72.25.
        for (Unit& trap : _traps) trap.standing *= 1 - TRAPS_SPENT;
    }

    void countLosses() {
        // All fallen traps are dead. Both kinds of losses must be written before the power is
        // summed below; the recovered cost none.
        for (Unit& trap : _traps) trap.squad->dead = fallen(trap);
        for (Unit& unit : _soldiers) meetFate(*unit.squad, fallen(unit));
        for (Party& party : _side.parties) {
            double power = 0;
            for (const std::vector<Squad>* squads : {&party.squads, &party.traps})
                for (const Squad& squad : *squads) power += rowOf(squad).power * (squad.dead + squad.wounded);
            party.powerLost = std::llround(power);
        }
    }

    // The foe's dead and wounded, by the share that each unit had in them.
    void countKills(const Side& foe) {
        double dealt = 0, dealtSoFar = 0;
        for (std::vector<Unit>* units : {&_soldiers, &_traps})
            for (const Unit& unit : *units) dealt += unit.kills;
        if (dealt <= 0) return;
        // Needs the foe's countLosses() to have run. Those who recovered are in neither sum and
        // count as nobody's kill.
        const std::int64_t lost = foe.sum(&Squad::dead) + foe.sum(&Squad::wounded);
        std::int64_t given = 0;
        for (std::vector<Unit>* units : {&_soldiers, &_traps})
            for (Unit& unit : *units) {
                // Rounds the running total instead of each share, so that the parts add up to
                // lost: 10 among three equal units gives 3, 4 and 3.
                const std::int64_t due = std::llround(lost * (dealtSoFar += unit.kills) / dealt);
                unit.squad->kills = static_cast<int>(due - std::exchange(given, due));
            }
    }

private:
    const SoldierRow& rowOf(const Squad& squad) const { return _config.getConfig<SoldierRow>(squad.soldier); }
    static int fallen(const Unit& unit) { return unit.squad->num - static_cast<int>(std::lround(unit.standing)); }

    double standing() const {
        double sum = 0;
        for (const Unit& unit : _soldiers) sum += unit.standing;
        return sum;
    }

    void meetFate(Squad& squad, int fallen) const {
        // Of 100 fallen, with a fate of 3000 dead, 5000 saved and 2000 recovered, 30 are struck
        // dead and 15 of them saved; 14 of the other 70 recover. That leaves 15 dead and 71
        // wounded, the saved among them. Dead, wounded and recovered add up to the fallen,
        // whatever the rounding.
        const int struckDead = share(fallen, _side.fate.dead);
        squad.saved = share(struckDead, _side.fate.saved);
        squad.recovered = share(fallen - struckDead, _side.fate.recovered);
        squad.dead = struckDead - squad.saved;
        squad.wounded = fallen - squad.dead - squad.recovered;
    }

    const ConfigManager& _config;
    Side& _side;
    std::vector<Unit> _soldiers, _traps;
    double _atFirst = 0;
};

}  // namespace

std::int64_t Party::sum(int Squad::*figure) const {
    std::int64_t sum = 0;
    for (const Squad& squad : squads) sum += squad.*figure;
    return sum;
}

std::int64_t Side::sum(int Squad::*figure) const {
    std::int64_t sum = 0;
    for (const Party& party : parties) sum += party.sum(figure);
    return sum;
}

std::int64_t Side::survivors() const { return sum(&Squad::num) - sum(&Squad::dead) - sum(&Squad::wounded); }

std::int64_t Side::trapsLost() const {
    std::int64_t lost = 0;
    for (const Party& party : parties)
        for (const Squad& trap : party.traps) lost += trap.dead;
    return lost;
}

std::int64_t Side::powerLost() const {
    std::int64_t lost = 0;
    for (const Party& party : parties) lost += party.powerLost;
    return lost;
}

FightResult fight(const ConfigManager& config, Side attackers, Side defenders, Random luck) {
    // The lines work on the sides inside result, so the losses they write are what the caller gets
    // back.
    FightResult result{std::move(attackers), std::move(defenders)};
    Line attack(config, result.attackers), defence(config, result.defenders);
    // A draw of -8 gives 0.92, one of 8 gives 1.08.
    const auto draw = [&luck] { return 1 + luck.between(-LUCK_PERCENT, LUCK_PERCENT) / 100.; };
    // Traps and towers have their round even where no soldier stands.
    for (int round = 0; round == 0 || (round < MOST_ROUNDS && !attack.isBeaten() && !defence.isBeaten()); ++round) {
        // The attackers draw their luck first; another order would change the outcome for the same
        // seed.
        attack.strike(defence, draw());
        defence.strike(attack, draw());
        attack.takeBlows();
        defence.takeBlows();
    }
    // If the rounds run out with the defenders unbeaten, they have won. If both are beaten in one
    // round, the larger share left decides, 0.15 against 0.10, and a tie goes to the defenders.
    result.attackersWon = defence.isBeaten() && (!attack.isBeaten() || attack.left() > defence.left());
    attack.countLosses();
    defence.countLosses();
    attack.countKills(result.defenders);
    defence.countKills(result.attackers);
    return result;
}

}  // namespace corvanth
