// What the research screens show alike.
#pragma once

#include "core/mvc/Cell.h"

namespace corvanth {

class ScienceVo;

void showScienceCard(Cell card, const ScienceVo& science);      // icon, name, effect and level
void showScienceHeader(Cell header, const ScienceVo& science);  // the kit's <ScienceHeader>
void showResearchTime(Cell panel);  // what is left of the academy's work, in words and on a bar that shrinks

}  // namespace corvanth
