/*
 * Keeps a record of the attacks on one player's city by listening to the world's deeds, and prints
 * it as a table. Scoutings and battles at allies' cities are merely counted, while a battle at his
 * own city adds an entry with the power his army had before it. Later changes of that power fill
 * in when the entry was made good. The listeners hold on to the diary and the player, so both must
 * stay in place while the world announces deeds.
 */
#include "tests/server/features/SiegeDiary.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <ostream>

#include "config/rows/ArmyRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {

SiegeDiary::SiegeDiary(Player& player) : _player(player) {
    World& world = player.world;
    world.listen([this](const Deed::Scouted& deed) { _scouts += deed.site.owner == &_player && deed.site.isCity(); });
    world.listen([this](const Deed::PowerChanged& deed) {
        if (&deed.player == &_player && deed.part == KING_FIGHT_ARMY) watchArmy();
    });
    world.listen([this](const Deed::BattleFought& deed) {
        if (!deed.site.isCity()) return;
        // The owner is dereferenced here, which relies on the check for a city just before.
        _onAllies += deed.site.owner != &_player && areAllied(*deed.site.owner, _player);
        if (deed.site.owner != &_player) return;
        // The first party of the defenders is taken as the lord's own; what his helpers lose is
        // not counted as his loss.
        const Party& lord = deed.result.defenders.parties.front();
        double lost = 0;
        for (const Squad& squad : lord.squads)
            lost += content(_player.world).getConfig<SoldierRow>(squad.soldier).power * (squad.dead + squad.wounded);
        // The army's power is read after the fight, so the loss is added back: 900 now and 100
        // lost are recorded as 1000 before.
        Siege siege{.day = _player.world.calendar.daysOpen() + 1,
                    .lord = deed.result.attackers.parties.front().player->name,
                    .foes = deed.result.attackers.sum(&Squad::num),
                    .defenders = lord.sum(&Squad::num),
                    .isHeld = !deed.result.attackersWon,
                    .power = _player.state<King>().get(KING_FIGHT_ARMY) + std::llround(lost),
                    .lost = std::llround(lost),
                    .fought = _player.world.clock.now()};
        for (const auto& [resource, amount] : lord.loot) siege.loot += amount;
        _sieges.push_back(siege);
    });
}

// Nearly as strong as before.
void SiegeDiary::watchArmy() {
    // One change can settle several sieges. Of a power of 1000, 950 is enough, and once the time
    // is set it is not moved by later changes.
    for (Siege& siege : _sieges)
        if (!siege.recovered && _player.state<King>().get(KING_FIGHT_ARMY) >= siege.power * 95 / 100)
            siege.recovered = _player.world.clock.now();
}

std::int64_t SiegeDiary::held() const { return std::ranges::count(_sieges, true, &Siege::isHeld); }

// Open sieges have to be left out first: their recovered is 0, and 0 minus the time of the fight
// would pass as less than a day.
std::int64_t SiegeDiary::forgottenInADay() const {
    return std::ranges::count_if(
        _sieges, [](const Siege& siege) { return siege.recovered && siege.recovered - siege.fought <= Calendar::DAY; });
}

std::ostream& operator<<(std::ostream& out, const SiegeDiary& diary) {
    out << "day    foes  defenders  held  army before    lost    loot  hours until it was so strong again\n"
        << std::fixed << std::setprecision(1);
    for (const SiegeDiary::Siege& siege : diary.sieges()) {
        out << std::setw(3) << siege.day << std::setw(8) << siege.foes << std::setw(11) << siege.defenders
            << std::setw(6) << (siege.isHeld ? "yes" : "no") << std::setw(13) << siege.power << std::setw(8)
            << siege.lost << std::setw(8) << siege.loot << std::setw(7);
        // The width set just before applies to whichever of the two is written.
        siege.recovered ? out << (siege.recovered - siege.fought) / Calendar::HOUR : out << "-";
        out << "  " << siege.lord << '\n';
    }
    return out << "scouted " << diary.scouts() << " times, allies attacked " << diary.onAllies() << " times\n";
}

}  // namespace corvanth
