// Fills the elements that several reports share; they stand in ui/email_page.ui.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/mvc/Cell.h"

namespace corvanth {

struct pt_report_resource_data;
struct pt_troop_hero_data;

std::string percentText(int hundredths);  // "12.34%"

// <ReportHeroes>: the main and the vice general. A tap shows the hero's card.
void showReportHeroes(Cell pair, std::vector<pt_troop_hero_data> heroes, bool showsEmptySlots = true);
// <ReportResources>
void showReportResources(Cell grid, const pt_report_resource_data& amounts, std::string (*format)(std::int64_t));

}  // namespace corvanth
