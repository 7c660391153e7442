// Fills the kit's <FormationTabs> and <MoreFormations>: four formations side by side, the others behind a button.
#pragma once

#include <functional>

#include "core/mvc/Cell.h"

namespace corvanth {

inline constexpr int FORMATION_TABS = 4;

// `chosen` is 0 for none. The button says `named`, unless that is 0.
void showFormationTabs(Cell view, int chosen, int named, std::function<void(int number)> onChoose);

}  // namespace corvanth
