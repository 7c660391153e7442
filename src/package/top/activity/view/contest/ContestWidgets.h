// What the screens of the contest show alike.
#pragma once

#include "core/mvc/Cell.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// A line of a list with the kinds wt_title and wt_rank.
struct ContestLine {
    std::string title = {}, date = {};  // of a heading
    int rank = 0;                       // 0: it is a heading
    std::string name = {}, points = {};
};

void showContestLines(Cell view, Cell::Name list, const std::vector<ContestLine>& lines);
std::string stageName(int stage);  // empty for an unknown one

}  // namespace corvanth
