/*
 * Sells levels or points of a pass and previews the result before the player pays. active() copies
 * the pass and sets up both pickers. Every choice or change of count goes through choose(), which
 * redraws the preview from that copy. btn_buy sends the chosen kind with its current value and
 * closes the view.
 */
#include "package/top/activity/view/pass/ActivityHeroRisePointView.h"

#include "config/Texts.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/pass/ActivityHeroRiseView.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {

using namespace ActivityDefine;

void ActivityHeroRisePointView::bindAllEvents() {
    bindClick("btn_close", &ActivityHeroRisePointView::closeUI);
    bindClick("wt_chooseLevels", [this] { choose(BUY_LEVELS); });
    bindClick("wt_choosePoints", [this] { choose(BUY_POINTS); });
    // Passes the current kind, so a change in either picker refreshes the texts without switching
    // the choice.
    bindEvent("wt_levels", &nx::CountPicker::CountChanged, [this] { choose(_kind); });
    bindEvent("wt_steps", &nx::CountPicker::CountChanged, [this] { choose(_kind); });
    bindClick("btn_buy", [this] {
        ctrl<ActivityController>().reqBuyPoint(_pass.getId(), _kind, getValue(_kind));
        closeUI();
    });
}

void ActivityHeroRisePointView::active(int activity) {
    const ActivityHeroRiseVo* pass = model<ActivityModel>().getHeroRiseVo(activity);
    if (!pass) return closeUI();
    _pass = *pass;
    const int missing = _pass.getMaxPoint() - _pass.getCurPoint();
    get<nx::CountPicker>("wt_levels").show(1, 1, MOST_LEVELS_BOUGHT);
    // The start value is rounded up to whole steps that cover the missing points: with steps of
    // 10, say, 25 missing points give (25 + 9) / 10 = 3.
    get<nx::CountPicker>("wt_steps")
        .show((missing + POINTS_A_STEP - 1) / POINTS_A_STEP, 1, _pass.getMaxPoint() / POINTS_A_STEP);
    setText("lab_level", _pass.getTotalLv());
    choose(BUY_LEVELS);
}

int ActivityHeroRisePointView::getValue(PASS_PURCHASE kind) const {
    if (kind == BUY_LEVELS) return get<nx::CountPicker>("wt_levels").getCount();
    // This picker counts steps, so 3 steps of 10 would return 30 points.
    return get<nx::CountPicker>("wt_steps").getCount() * POINTS_A_STEP;
}

void ActivityHeroRisePointView::choose(PASS_PURCHASE kind) {
    _kind = kind;
    setState("wt_chooseLevels/img_radio", kind == BUY_LEVELS);
    setState("wt_choosePoints/img_radio", kind == BUY_POINTS);
    setText("lab_levels", getValue(BUY_LEVELS));
    setText("lab_points", getValue(BUY_POINTS));
    // Both amounts are shown above, but the target level, the note and the price follow only the
    // chosen kind.
    const int level = _pass.getLvAfter(kind, getValue(kind)), top = _pass.getTopLv();
    setText("lab_targetLevel", level);
    // The note needs a level beyond the top one; just reaching it leaves the label empty.
    setText("lab_note", top > 0 && level > top ? extraAwardNote(_pass) : "");
    setText("btn_buy/rlab_price",
            priceText(MoneyType::Gold, _pass.getPrice(kind, getValue(kind))) + " " + lang(Texts::BUY_GOODS));
}

}  // namespace corvanth
