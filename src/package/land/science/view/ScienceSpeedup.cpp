/*
 * Shows a science at its top, or the one under research with its remaining time and two ways to
 * shorten it. For a running science a timer calls tick() each second, which renews time and price
 * and closes the dialog when nothing is left. The buttons pass the academy to the BuildController.
 */
#include "package/land/science/view/ScienceSpeedup.h"

#include "config/Texts.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/WorkPrice.h"
#include "package/land/science/model/ScienceModel.h"
#include "package/land/science/view/ScienceWidgets.h"

namespace corvanth {
namespace {

CityBuildBaseVo& academy() { return model<ScienceModel>().requireAcademy(); }

}  // namespace

void ScienceSpeedup::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_atOnce", &ScienceSpeedup::onAtOnce);
    bindClick("btn_item", &ScienceSpeedup::onUseItems);
}

void ScienceSpeedup::active(int id) {
    const ScienceVo& science = model<ScienceModel>().requireScience(id);
    showScienceHeader(cell("wt_header"), science);
    setVisible("lab_top", science.getIsMaxLv());
    setVisible("wt_running", !science.getIsMaxLv());
    // At the top there is nothing to count down, so no timer starts; tick() would close the dialog
    // at 0 seconds left.
    if (science.getIsMaxLv()) return;
    setTimer(1, [this] { tick(); });
    tick();
}

void ScienceSpeedup::tick() {
    const std::int64_t left = academy().getRemainderTime();
    if (left == 0) return closeUI();
    showResearchTime(cell("wt_running"));
    const bool isFree = academy().getIsFreeTimeNow();
    // Free seconds are not charged: 900 left with 300 free are priced as 600.
    const auto paid =
        static_cast<double>(std::max<std::int64_t>(left - kingData().getAttrValue(KING_TEC_FREE_TIME), 0));
    setPrice("btn_atOnce", lang(isFree ? Texts::FREE : Texts::UPGRADE_NOW),
             isFree ? 0 : getCoinPrice({.seconds = paid}));
    setWidgetEnabled("btn_item", !isFree);
}

void ScienceSpeedup::onAtOnce() {
    if (!academy().isStudying()) return closeUI();  // just over: coins would upgrade the academy itself
    // Asked again at the click, as the free time may have begun since the last tick.
    if (academy().getIsFreeTimeNow())
        ctrl<BuildController>().reqFreeSpeedup(academy().getLandId());
    else
        ctrl<BuildController>().reqCoinSpeedup(academy());
    closeUI();
}

void ScienceSpeedup::onUseItems() {
    closeUI();
    ctrl<BuildController>().openSpeedupView(&academy(), SPEEDUP_TYPE::Tech);
}

}  // namespace corvanth
