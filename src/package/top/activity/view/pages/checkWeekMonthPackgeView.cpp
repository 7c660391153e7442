/*
 * Shows what one card gives: gold at once, a number of days and the first of its awards; either
 * button closes it.
 */
#include "package/top/activity/view/pages/checkWeekMonthPackgeView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "package/common/items/widgets/Rewards.h"

namespace corvanth {
namespace {

constexpr int TEXT_EACH_DAY = 71112;

}  // namespace

void checkWeekMonthPackgeView::active(const ActivityWeekVo& card) {
    setText("lab_title", lang(card.name));
    setText("rlab_item", lang(Texts::GOLD_AT_ONCE, card.gold));
    setText("rlab_desc", lang(TEXT_EACH_DAY, card.can_get_days));
    const std::vector<ItemGain> awards = toItemGains(card.award_list);
    // front() on an empty vector is undefined, so a card without awards hides the slot and skips
    // the call.
    setVisible("wt_award", !awards.empty());
    if (!awards.empty()) showReward(cell("wt_award"), awards.front());
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, [this] { closeUI(); });
}

}  // namespace corvanth
