// What the recruiting screens show alike.
#pragma once

#include "core/mvc/Cell.h"

namespace corvanth {

// A Prize of the kit, as one of its three looks.
void showHeroPrize(Cell prize, int hero);
void showSkillPrize(Cell prize, int skill);
// A skill's fragment takes the look of its skill, which is then the result; for any other item that is 0.
int showItemPrize(Cell prize, int tid, int num, bool withTips);

// A Tickets row of the kit, by RecruitDefine::RECRUIT_TYPE.
void showTickets(Cell row, int type);
// A DrawButton of the kit, with its caption and what it costs.
void showDrawButton(Cell button, int type, int extractType);
void draw(int type, int extractType);

}  // namespace corvanth
