/*
 * Builds the rows of a spy report from top to bottom, leaving out what the level does not reveal
 * and hiding or blurring figures that it reveals only in part. Reports of a spy who failed stop in
 * getSpyRows. For the others a temporary writer first separates the soldiers and sums up the
 * allies, and then its add methods append to one shared list. The order of the calls in write is
 * therefore the order on the screen.
 */
#include "package/people/email/model/SpyRow.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "config/defines/EmailDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using Kind = SpyRow::Kind;
using Troops = std::vector<pt_spy_army_data>;

constexpr int TEXT_UNKNOWN = 4536, TEXT_RESOURCES = 16032, TEXT_WALL = 16033, TEXT_TROOPS = 16034, TEXT_LORD = 16035,
              TEXT_HEROES = 16036, TEXT_SOLDIERS = 16037, TEXT_ALLIES = 16038, TEXT_ALLY = 16039, TEXT_TRAPS = 16040,
              TEXT_TOWER = 16041, TEXT_SCIENCES = 16042;

// The report's army_list mixes soldiers and traps, and the type in the soldier table tells them
// apart. A troop whose id has no row there is dropped, so it counts as neither.
Troops troopsOfKind(const Troops& troops, bool (*isWanted)(int type)) {
    Troops found;
    for (const pt_spy_army_data& troop : troops) {
        const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(troop.id);
        if (row && isWanted(row->type)) found.push_back(troop);
    }
    return found;
}

std::int64_t countOf(const Troops& troops) {
    std::int64_t count = 0;
    for (const pt_spy_army_data& troop : troops) count += troop.num;
    return count;
}

class SpyRowWriter {
public:
    explicit SpyRowWriter(const SpyReportShareVo& report)
        : _report(report),
          _level(report.beacon_lv),
          _soldiers(troopsOfKind(report.army_list, ArmyDefine::isSoldierType)) {
        // Allied troops are summed as they come, without the filter by type that the lord's own
        // army goes through.
        for (const pt_spy_help_data& ally : report.help_list) _allied += countOf(ally.army_list);
    }

    // Callable only on a temporary, because the rows are moved out and the writer is of no use
    // afterwards.
    std::vector<SpyRow> write() && {
        const bool isCity = _report.map_type == CITY;
        if (isCity && _level >= SPY_LEVEL::RESOURCES) addResources();
        // The wall, the troops and the allies get their heading at every level, since figure
        // itself hides the numbers. The other sections are left out entirely until their level is
        // reached.
        if (isCity) addWall();
        addTroops();
        if (_level >= SPY_LEVEL::LORD) addLord();
        addAllies();
        if (isCity && _level >= SPY_LEVEL::TRAPS.rough) addTraps();
        if (isCity && _level >= SPY_LEVEL::TOWERS) addTowers();
        if (_level >= SPY_LEVEL::SCIENCES) addSciences();
        return std::move(_rows);
    }

private:
    void add(Kind kind, const std::string& text, std::string value = {}) {
        _rows.push_back({kind, Markup(text), std::move(value)});
    }

    // With a sight that is rough from 3 and exact from 5, the number 1200 gives the text for
    // unknown at level 2, "(≈1200)" at level 4 and "(1200)" at level 5. The rough form only adds
    // the sign; the number is not rounded.
    std::string figure(Sight sight, const std::string& numbers) const {
        if (_level < sight.rough) return lang(TEXT_UNKNOWN);
        return (_level < sight.exact ? "(≈" : "(") + numbers + ")";
    }
    std::string figure(Sight sight, std::int64_t number) const { return figure(sight, std::to_string(number)); }

    void addResources() {
        add(Kind::Heading, lang(TEXT_RESOURCES));
        add(Kind::Resources, "");
    }

    void addWall() {
        const std::string strength =
            std::to_string(_report.city_defense.value()) + "/" + std::to_string(_report.max_city_defense.value());
        add(Kind::Heading, lang(TEXT_WALL) + figure(SPY_LEVEL::WALL, strength));
    }

    void addTroops() {
        add(Kind::Heading, lang(TEXT_TROOPS) + figure(SPY_LEVEL::TROOPS, countOf(_soldiers) + _allied));
        // The heading already includes the allies: 300 own and 200 allied soldiers give 500. The
        // split into two lines waits until the allies' number may be known at least roughly, as it
        // would give that number away.
        if (_level < SPY_LEVEL::ALLIES.rough) return;
        add(Kind::SubLine, lang(TEXT_TROOPS) + figure(SPY_LEVEL::TROOPS, countOf(_soldiers)));
        add(Kind::SubLine, lang(TEXT_ALLIES) + figure(SPY_LEVEL::TROOPS, _allied));
    }

    // Serves the lord and his allies alike. Heroes and soldiers each get a title and a list row,
    // or nothing at all if there are none. The callers pass the pattern for the number of heroes
    // because their brackets differ.
    void addForce(const std::vector<pt_troop_hero_data>& heroes, std::string_view heroCount, const Troops& soldiers,
                  Sight sight) {
        if (!heroes.empty()) {
            add(Kind::ListTitle, lang(TEXT_HEROES) + replaceRegTag(heroCount, {heroes.size()}));
            _rows.push_back({.kind = Kind::Heroes, .heroes = heroes});
        }
        if (!soldiers.empty()) {
            add(Kind::ListTitle, lang(TEXT_SOLDIERS) + figure(sight, countOf(soldiers)));
            _rows.push_back({.kind = Kind::Soldiers, .soldiers = soldiers});
        }
    }

    void addLord() {
        add(Kind::Person, lang(TEXT_LORD, _report.name));
        addForce(_report.hero_list, "（%d）", _soldiers, SPY_LEVEL::TROOPS);
    }

    void addAllies() {
        add(Kind::Heading, lang(TEXT_ALLIES) + figure(SPY_LEVEL::ALLIES, _allied));
        if (_level < SPY_LEVEL::ALLY_NAMES) return;
        for (const pt_spy_help_data& ally : _report.help_list) {
            add(Kind::Person, lang(TEXT_ALLY, ally.name, ally.main_city_lvl.value()));
            // Names and troops have levels of their own, so an ally can stand here as a bare name
            // line.
            if (_level >= SPY_LEVEL::ALLY_TROOPS) addForce(ally.hero_list, "(%d)", ally.army_list, SPY_LEVEL::ALLIES);
        }
    }

    void addTraps() {
        const Troops traps = troopsOfKind(_report.army_list, ArmyDefine::isTrapType);
        add(Kind::Heading, lang(TEXT_TRAPS) + figure(SPY_LEVEL::TRAPS, countOf(traps)));
        if (_level < SPY_LEVEL::TRAP_KINDS) return;
        for (const pt_spy_army_data& trap : traps) {
            // This lookup by id finds its row, because troopsOfKind has already dropped the traps
            // without one.
            const SoldierRow& row = Game->Config.getConfig<SoldierRow>(trap.id);
            add(Kind::Value, std::to_string(row.lv) + lang(Texts::LEVEL_SUFFIX) + "  " + lang(row.name),
                std::to_string(trap.num.value()));
        }
    }

    void addTowers() {
        add(Kind::Heading, lang(TEXT_TOWER));
        for (const pt_spy_build_data& building : _report.build_list)
            if (building.type == BUILD_TYPE::ArrowTower)
                add(Kind::Value, lang(TEXT_TOWER), std::to_string(building.lvl.value()) + lang(Texts::LEVEL_SUFFIX));
    }

    // Finds the report's science for one place of the priority table; the result is empty if the
    // report does not carry it.
    std::optional<pt_attr> science(std::size_t place) const {
        for (const pt_attr& found : _report.science_list)
            if (found.type == SPY_REPROT_TECH_PRIORITY[place]) return found;
        return std::nullopt;
    }

    // Two kinds of soldier side by side.
    void addSciences() {
        constexpr std::size_t PER_KIND = 3;
        add(Kind::Heading, lang(TEXT_SCIENCES));
        // A group takes six places of the table, the first three on the left and the next three on
        // the right. The first group pairs 0 with 3, 1 with 4 and 2 with 5, and the second starts
        // at 6. All six are read without a check, so the table's size must stay a multiple of six.
        for (std::size_t group = 0; group < SPY_REPROT_TECH_PRIORITY.size(); group += 2 * PER_KIND) {
            const std::size_t before = _rows.size();
            for (std::size_t place = group; place < group + PER_KIND; ++place) {
                const auto left = science(place), right = science(place + PER_KIND);
                // One known science is enough for a row, and the other side then stays empty. A
                // pair with neither is skipped.
                if (left || right) _rows.push_back({.kind = Kind::Science, .sciences = {left, right}});
            }
            // Only a group that produced rows is followed by a gap, so empty groups leave no
            // holes.
            if (_rows.size() > before) add(Kind::Spacer, "");
        }
    }

    const SpyReportShareVo& _report;
    const int _level;
    const Troops _soldiers;
    std::int64_t _allied = 0;
    std::vector<SpyRow> _rows;
};

}  // namespace

std::vector<SpyRow> getSpyRows(const SpyReportShareVo& report) {
    // The report's template, not its level, says whether the spy succeeded. Otherwise a single
    // NoBody row stands for the whole body.
    if (Game->Config.getConfig<MailRow>(report.tid).extra_param != SPY_SUCCEEDED) return {{Kind::NoBody}};
    return SpyRowWriter(report).write();
}

}  // namespace corvanth
