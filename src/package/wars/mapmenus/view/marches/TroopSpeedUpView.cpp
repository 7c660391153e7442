/*
 * Draws a march's progress as a clock and a bar, on opening, by timer and at each march info
 * event, and closes itself once the remaining time drops below zero.
 */
#include "package/wars/mapmenus/view/marches/TroopSpeedUpView.h"

#include "core/events/WorldEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/land/world/model/vo/MarchVo.h"

namespace corvanth {

void TroopSpeedUpView::addAllGlobalEventHandler() {
    MarchSpeedUp::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &TroopSpeedUpView::showProgress);
}

void TroopSpeedUpView::active(MarchVo* march) {
    // This comes first, since showProgress reads the march back through getMarch.
    setMarch(*march);
    setTimer(1, [this] { showProgress(); });
    showProgress();
}

void TroopSpeedUpView::showItems(const std::vector<ItemOffer>& items) {
    showList("wt_items", items,
             [this](Cell row, const ItemOffer& item) { item.show(row, [this, item] { speedUp(item); }); });
}

void TroopSpeedUpView::showProgress() {
    const MarchVo& march = getMarch();
    const std::int64_t left = march.getResidueTime(), total = march.getTotalTime();
    if (left < 0) return closeUI();
    setText("lab_time", TimeUtil::getHMSByTime(left));
    // With 60 in total and 15 left the bar stands at 45 of 60; the floor of 1 keeps its maximum
    // above zero.
    setProgress("pb_time", static_cast<double>(total - left), static_cast<double>(std::max<std::int64_t>(total, 1)));
}

}  // namespace corvanth
