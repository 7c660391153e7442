/*
 * Lists the scoring rules of one stage, straight from the configuration and without a request. The
 * stage's row supplies one text for all its rules, and each rule puts its own value and points
 * into it.
 */
#include "package/top/activity/view/contest/StrongestKingScoreAccessWayView.h"

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/defines/ActivityDefine.h"
#include "config/defines/GameDefine.h"
#include "config/rows/ActivityRows.h"
#include "core/GameMode.h"

namespace corvanth {
namespace {

constexpr int TEXT_POINTS = 75006;

}  // namespace

void StrongestKingScoreAccessWayView::active(int stage) {
    const MonarchRankRow& rules = Game->Config.getConfig<MonarchRankRow>(stage);
    bindClick("btn_close", [this] { closeUI(); });
    showList("lv_ways", rules.integral, [stage, name = rules.name.id](Cell row, const ScoringRule& rule, int index) {
        // In the Res stage a rule's value is a money type, so its name is put into the text;
        // elsewhere the number itself is.
        row.setText("lab_way", stage == ActivityDefine::Res
                                   ? lang(name, lang(getMoneyType(static_cast<MoneyType>(rule.value)).name))
                                   : lang(name, rule.value));
        row.setText("lab_points", lang(TEXT_POINTS, rule.integral));
        // Rows 1, 3, 5 and so on, counted from 0, get the stripe.
        row.setVisible("img_stripe", index % 2 == 1);
    });
}

}  // namespace corvanth
