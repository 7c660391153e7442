/*
 * Fills a list with the effect and fight value of each level of a science, from 1 to its top, and
 * marks the player's own level.
 */
#include "package/land/science/view/ScienceLevInfo.h"

#include "core/utils/ColorUtil.h"
#include "package/land/science/model/ScienceModel.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 26011;

void showLevel(Cell line, const ScienceVo& science, int level) {
    const bool isCurrent = level == science.getLv();
    const nx::ColourValue color = isCurrent ? ColorUtil::WHITE : ColorUtil::GRAY;
    line.setText("lab_level", std::to_string(level), color);
    line.setText("lab_value", science.getEffValue(level, true), color);
    line.setText("lab_fight", std::to_string(science.getFight(level)), color);
    line.setVisible("img_current", isCurrent);
    // Stripes fall on odd levels, but the current line has its own picture instead.
    line.setVisible("img_stripe", !isCurrent && level % 2 == 1);
}

}  // namespace

void ScienceLevInfo::active(int id) {
    const ScienceVo& science = model<ScienceModel>().requireScience(id);
    setTitle(lang(TEXT_TITLE, science.getName(), science.getLv()));
    setText("wt_heads/lab_value", science.getEffName());
    // Index 0 stands for level 1, so a science still at level 0 has no current line. The cell
    // callback keeps the id and looks the science up again for each line.
    showCells("lv_levels", science.getMaxLv(),
              [id](Cell line, int index) { showLevel(line, model<ScienceModel>().requireScience(id), index + 1); });
    get<nx::ListView>("lv_levels").jumpToTop();
}

}  // namespace corvanth
