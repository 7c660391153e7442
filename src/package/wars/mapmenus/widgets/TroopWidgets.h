// Fills the kit's elements for troops on the map, on any screen.
//
//     showTroopSection(cell("wt_troop"), troop, march.getName(), anyWounded);   // <TroopSection name="wt_troop"/>
//     showTroopCards(cell("wt_cards"), troop);                                   // <TroopCards name="wt_cards"/>
#pragma once

#include <string_view>

#include "core/mvc/Cell.h"

namespace corvanth {

class TroopVo;

void showHeroMark(Cell card, bool leads);              // of a TroopHero
void showHeroPlace(Cell place, int hero, bool leads);  // a HeroPlace with one of the player's; 0 for nobody

// The troop's heroes, and a table of its soldiers.
void showTroopSection(Cell section, const TroopVo& troop, std::string_view name, bool withWounded);

// The troop's heroes and soldiers as pictures. Of a scouted troop, what is 0 is unknown, and its heroes tell no more.
enum class TroopSight { Full, Scouted };
void showTroopCards(Cell cards, const TroopVo& troop, TroopSight sight = TroopSight::Full);

}  // namespace corvanth
