// What a scout reports: no more than the watchtower's level lets him see, and roughly where it allows no better.
#include <algorithm>

#include "server/features/city/City.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/ReportParts.h"
#include "server/features/mail/Writers.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int MOST_ERROR = 15;  // percent

class Scout {
public:
    // The level is taken once, from the highest watchtower, so a whole report is written by the
    // same measure.
    explicit Scout(Player& spy) : _world(spy.world), _level(spy.state<City>().highest(BUILD_TYPE::BeaconTower)) {}

    // The first troop is described as the holder of the place and the others as his allies.
    // Monsters and the holder's soldiers go into the same army_list.
    void noteTroops(SC_SPY_REPORT& report, const Findings& findings) const {
        report.beacon_lv = _level;
        count(report.army_list, findings.monsters, SPY_LEVEL::TROOPS);
        for (const Troop& troop : findings.troops) {
            // Comparing addresses tells the first troop from the rest, which works because the
            // loop goes by reference.
            if (&troop == &findings.troops.front()) {
                count(report.army_list, troop.soldiers, SPY_LEVEL::TROOPS);
                if (_level >= SPY_LEVEL::LORD) {
                    // This replaces the name that reportAt was given, so the report names whoever
                    // leads the first troop.
                    report.name = troop.player->name;
                    report.hero_list = troop.describeHeroes();
                }
                if (_level >= SPY_LEVEL::SCIENCES) noteSciences(report, *troop.player);
            } else if (_level >= SPY_LEVEL::TROOPS.rough) {
                report.help_list.push_back(describeAlly(troop));
            }
        }
    }

    // Adds what a city alone has. Call it after noteTroops, as the traps are appended to the same
    // army_list.
    void noteCity(SC_SPY_REPORT& report, const Findings& findings, Player& lord) const {
        if (_level >= SPY_LEVEL::RESOURCES) report.resource_res = toResourceRecord(findings.resources);
        const Wall& wall = lord.state<Wall>();
        report.max_city_defense = guess(wall.most(), SPY_LEVEL::WALL);
        // The present defense is derived from the guessed maximum, so the share that still stands
        // comes out right even when both figures are rough. With a most of 1000, a durability of
        // 500 and a guess of 1100 it is 1100 * 500 / 1000 = 550. A wall with a most of 0 divides
        // by 1 instead.
        report.city_defense = report.max_city_defense.value() * wall.durability() / std::max(wall.most(), 1);
        count(report.army_list, findings.traps, SPY_LEVEL::TRAPS);
        if (_level < SPY_LEVEL::TOWERS) return;
        const City& city = lord.state<City>();
        for (int land : city.lands(BUILD_TYPE::ArrowTower))
            report.build_list.push_back({BUILD_TYPE::ArrowTower, city.levelAt(land)});
    }

private:
    // Off by a little, and rounded to two digits.
    std::int64_t guess(std::int64_t figure, Sight sight) const {
        // Zero is returned both for nothing there and for a level too low to see it, and count
        // leaves out either. A reader cannot tell the two apart.
        if (_level >= sight.exact || figure == 0) return figure;
        if (_level < sight.rough) return 0;
        // With 1234 soldiers and an error of +10 this gives 1357. The step then grows to 100, as
        // 1357 / 100 is the first quotient below 100, and the result is rounded to 1400.
        const std::int64_t rough = figure * (100 + _world.random.between(-MOST_ERROR, MOST_ERROR)) / 100;
        std::int64_t step = 1;
        while (rough / step >= 100) step *= 10;
        // Half a step is added so that the division rounds to the nearest. The lower bound of 1
        // keeps a small figure from vanishing: 1 with an error of -10 becomes 0 above, and is
        // still reported as 1.
        return std::max<std::int64_t>((rough + step / 2) / step * step, 1);
    }

    void count(std::vector<pt_spy_army_data>& list, const Soldiers& soldiers, Sight sight) const {
        for (const auto& [soldier, num] : soldiers)
            if (const std::int64_t seen = guess(num, sight)) list.push_back({soldier, seen});
    }

    // His soldiers count towards the sum of all troops, and are as exact as that.
    pt_spy_help_data describeAlly(const Troop& troop) const {
        // Reached from the rough level for troops upwards; the name, city level and heroes each
        // wait for a higher check and otherwise stay empty.
        pt_spy_help_data ally{};
        count(ally.army_list, troop.soldiers, SPY_LEVEL::TROOPS);
        if (_level >= SPY_LEVEL::ALLY_NAMES) {
            ally.name = troop.player->name;
            ally.main_city_lvl = troop.player->state<City>().level();
        }
        if (_level >= SPY_LEVEL::ALLY_TROOPS) ally.hero_list = troop.describeHeroes();
        return ally;
    }

    static void noteSciences(SC_SPY_REPORT& report, Player& lord) {
        // The list follows the order of the priority table, and attributes without a bonus from
        // science are left out.
        for (int attribute : SPY_REPROT_TECH_PRIORITY)
            if (const std::int64_t value = lord.state<Bonuses>().from(BonusSource::Science, attribute))
                report.science_list.push_back({attribute, value});
    }

    World& _world;
    const int _level;
};

// Serves both sides: the spy's report gets the lord's id and name, the warning gets the spy's. The
// position is that of the scouted place in either case.
SC_SPY_REPORT reportAt(const Site& site, Id64 player, std::string name) {
    SC_SPY_REPORT report{};
    report.player_id = player;
    report.name = std::move(name);
    report.pos_x = site.tile.x;
    report.pos_y = site.tile.y;
    return report;
}

// What an alliance has built is its master's, as long as nobody is seen inside.
std::string lordOf(World& world, const Site& site) {
    // The alliance is looked up just for a place without an owner. If none is found, the place
    // goes by its own name.
    const Guild* builder = site.owner ? nullptr : world.state<Guilds>().find(site.guild);
    return builder ? builder->master().name : nameOf(world, site);
}

void onScouted(const Deed::Scouted& deed) {
    Player& spy = deed.spy;
    const Site& site = deed.site;
    SC_SPY_REPORT report = reportAt(site, site.ownerId(), lordOf(spy.world, site));
    int tid = MAIL::SPY_FOILED;
    // Without findings the scout has failed, and the report keeps no more than the lord and the
    // position.
    if (deed.findings) {
        const Scout scout(spy);
        scout.noteTroops(report, *deed.findings);
        // The text for a city names its main soldiers, so it needs some.
        tid = site.isCity() && !report.army_list.empty()                ? MAIL::SPIED_CITY
              : isOneOf(mapTypeOf(site), {STRONG_HOLD, GUILD_FORTRESS}) ? MAIL::SPIED_FORT
                                                                        : MAIL::SPIED_PLACE;
        // This comes after the template is chosen. The traps it adds to army_list would otherwise
        // make a city without visible soldiers count as one that has some.
        if (site.isCity()) scout.noteCity(report, *deed.findings, *site.owner);
    }
    deliverReport(spy, {reportRow(tid, spy, spy, site, true), report});

    // A place that nobody holds has no one to warn.
    if (!site.owner) return;
    const int warning = site.isCity() ? MAIL::CITY_WAS_SPIED : MAIL::TROOPS_WERE_SPIED;
    // Here the owner is the reader and has not acted, so reportRow makes him the target. The
    // attached report tells who spied and where, and nothing of what was seen.
    deliverReport(*site.owner, {reportRow(warning, *site.owner, spy, site, false), reportAt(site, spy.id, spy.name)});
}

}  // namespace

void sendSpyReports(World& world) { world.listen(onScouted); }

}  // namespace corvanth
