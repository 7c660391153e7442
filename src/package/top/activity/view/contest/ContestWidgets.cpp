/*
 * Draws the contest's mixed lists, where headings and ranked players stand in one sequence of
 * ContestLine. The rank decides both the kind of row and how showLine fills it, so the two must
 * test it alike. Stage names come from the configuration.
 */
#include "package/top/activity/view/contest/ContestWidgets.h"

#include "config/ConfigManager.h"
#include "config/rows/ActivityRows.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "package/people/rank/widgets/RankRow.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

nx::ColourValue colorOf(int rank) {
    using namespace ColorUtil;
    // Places 1 to 3 have a colour each; from 4 on the name is gray.
    return rank == 1 ? YELLOW : rank == 2 ? BLUE : rank == 3 ? ORANGE : GRAY;
}

void showLine(Cell row, const ContestLine& line) {
    if (line.rank == 0) {
        row.setText("lab_section", line.title);
        return row.setTextOrHide("lab_date", line.date);
    }
    showRankRow(row, {.place = line.rank, .name = line.name, .value = line.points});
    row.setTextColor("lab_name", colorOf(line.rank));
}

}  // namespace

void showContestLines(Cell view, Cell::Name name, const std::vector<ContestLine>& lines) {
    auto& list = view.get<nx::ListView>(name);
    view.showCells(name, 0, [](Cell, int) {});  // the old rows must not meet the new kinds
    // The lambda holds a copy of the lines, because the list can ask for kinds after this call. A
    // heading followed by ranks 1 and 2 gives wt_title, wt_rank, wt_rank.
    list.setItemKinds([lines](int index) { return lines.at(index).rank == 0 ? "wt_title" : "wt_rank"; });
    view.showList(name, lines, showLine);
}

std::string stageName(int stage) {
    const MonarchRow* row = Game->Config.getConfig<MonarchRow>().find(stage);
    return row ? row->name : "";
}

}  // namespace corvanth
