// Fills the kit's elements for soldiers, on any screen.
//
//     showSoldierTile(c.cell("wt_soldier"), soldier.id, soldier.num);                 <SoldierTile name="wt_soldier"/>
//     showSoldierRow(c, soldier, chosen, most, [this, soldier](int count) { ... });   <SoldierRow template="true"/>
#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "core/mvc/Cell.h"

namespace corvanth {

struct SoldierRow;
struct WorkCost;

// His picture and level on a tile of his tier's colour; a count, if there is one to tell.
void showSoldierTile(Cell tile, int soldier, std::optional<std::int64_t> count = {});
// The tile, his name, and a count from 0 to `most` for the player to choose; btn_max, where there is one, takes them
// all.
void showSoldierRow(Cell row, int soldier, int chosen, int most, std::function<void(int count)> onChoose);

void showResourceCosts(Cell costs, const WorkCost& cost);  // red where the player has less

void showSoldierBars(Cell bars, const SoldierRow& soldier);  // attack, defence and health, against the best there is
void showSoldierFigures(Cell figures, const SoldierRow& soldier);  // speed, load, range and food
std::string soldierPowerText(const SoldierRow& soldier);

// Of a <Pager>: the arrows, and marks for up to three more on each side. The index counts from 0.
void showPager(Cell pager, int index, int count);

}  // namespace corvanth
