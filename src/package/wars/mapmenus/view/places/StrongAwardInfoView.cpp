/*
 * Shows a stronghold's rewards and counts down to its next payment. active copies the times and
 * the number of payments left into members, and countDown works on those copies alone, so the
 * stronghold is not needed after active returns. While its own defenders hold it, no countdown
 * runs.
 */
#include "package/wars/mapmenus/view/places/StrongAwardInfoView.h"

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/utils/TimeUtil.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/land/world/model/vo/StrongHoldVo.h"

namespace corvanth {
namespace {

constexpr std::size_t MOST_SHOWN = 4;

std::vector<AwardLine> firstAwards(int gift) {
    const GiftRow& row = Game->Config.getConfig<GiftRow>(gift);
    // The gift's fixed awards are taken if it has any, otherwise those to choose from.
    std::vector<AwardLine> awards = row.fix_award.empty() ? row.choice_list : row.fix_award;
    if (awards.size() > MOST_SHOWN) awards.resize(MOST_SHOWN);
    return awards;
}

}  // namespace

void StrongAwardInfoView::bindAllEvents() { bindClick("btn_close", &StrongAwardInfoView::closeUI); }

void StrongAwardInfoView::active(const StrongHoldVo* stronghold) {
    _interval = stronghold->getOnceTributeTime();
    _remainTime = stronghold->getRemainTime();
    _tributesLeft = stronghold->getTributeTimes();
    showRewards(*this, "lv_fixed", firstAwards(stronghold->getFixedReward()));
    showRewards(*this, "lv_random", firstAwards(stronghold->getRandomReward()));
    setText("lab_interval", TimeUtil::getHMSByTime2(_interval));
    setText("lab_total", stronghold->getTotalTruibuteTimes());
    setVisible("lab_stopped", stronghold->isNpcOn());
    setVisible("wt_countdown", !stronghold->isNpcOn());
    setGray("pb_next", stronghold->isEmpty());
    if (stronghold->isNpcOn()) return;
    // An empty stronghold gets no timer: its figures are filled in once below and then stand
    // still.
    if (!stronghold->isEmpty()) setTimer(1, [this] { countDown(); });
    countDown();
}

void StrongAwardInfoView::countDown() {
    setText("lab_next", TimeUtil::getHMSByTime2(_remainTime));
    setText("lab_left", _tributesLeft);
    setProgress("pb_next", _interval - _remainTime, _interval);
    // At 0 a payment is counted off and the interval starts over. With an interval of 60 the next
    // tick shows 59, so a full round takes 60 ticks; after the last payment the view closes.
    if (_remainTime <= 0) {
        if (--_tributesLeft <= 0) return closeUI();
        _remainTime = _interval;
    }
    --_remainTime;
}

}  // namespace corvanth
