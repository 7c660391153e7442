// What training and promotion share: the count, what it costs, and the two ways to pay. The layout's <OrderControls>.
#pragma once

#include "config/rules/WorkCost.h"
#include "core/mvc/Cell.h"

namespace corvanth {

void showOrderCost(Cell controls, const WorkCost& cost, std::string_view coinCaption);
bool checkResources(const WorkCost& cost);  // names the first that is missing

}  // namespace corvanth
