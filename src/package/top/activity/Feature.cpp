// The events and welfare.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/WelfareView.h"
#include "package/top/activity/view/contest/PreviousStrongestView.h"
#include "package/top/activity/view/contest/StrongesRankListView.h"
#include "package/top/activity/view/contest/StrongestKingScoreAccessWayView.h"
#include "package/top/activity/view/contest/StrongestKingView.h"
#include "package/top/activity/view/contest/StrongestRankAwardView.h"
#include "package/top/activity/view/pages/ActivityArmyRebellionView.h"
#include "package/top/activity/view/pages/ActivityGrowthFundView.h"
#include "package/top/activity/view/pages/ActivityManyDayMissionView.h"
#include "package/top/activity/view/pages/ActivityOpenServerRechargeView.h"
#include "package/top/activity/view/pages/ActivityWeekView.h"
#include "package/top/activity/view/pages/ActivitylimitGiftView.h"
#include "package/top/activity/view/pages/BatchExChangeView.h"
#include "package/top/activity/view/pages/GiftCodeView.h"
#include "package/top/activity/view/pages/KingPresentView.h"
#include "package/top/activity/view/pages/checkWeekMonthPackgeView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseLuckResult.h"
#include "package/top/activity/view/pass/ActivityHeroRisePointView.h"
#include "package/top/activity/view/pass/ActivityHeroRisePreView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseUnlockView.h"
#include "package/top/activity/view/pass/ActivityHeroRiseView.h"
#include "package/top/activity/view/rescue/ActivityJoeAwardPreView.h"
#include "package/top/activity/view/rescue/ActivityJoeRankAwardView.h"
#include "package/top/activity/view/rescue/ActivityJoeView.h"
#include "package/top/activity/view/rescue/ActivityLittleJoeView.h"

namespace corvanth {

// Makes the feature known to the game in three steps: the controller with its protocol, the
// screens sorted by kind, and the links that lead into the two windows. The links do not open a
// window themselves but go through the controller, so its check for a running event applies to
// them too.
void activityFeature(FeatureRegistry& game) {
    game.controller<ActivityController>({.id = 42, .protocol = {"ActivityProtocol"}});
    // These are the two windows that the controller opens and closes by type.
    game.screens<ActivityViewMaster, WelfareView>(PANEL);
    game.screens<ActivityArmyRebellionView, ActivityGrowthFundView, ActivityManyDayMissionView,
                 ActivityOpenServerRechargeView, ActivityWeekView, ActivitylimitGiftView, GiftCodeView, KingPresentView,
                 ActivityHeroRiseView, ActivityJoeView, ActivityLittleJoeView, StrongestKingView>(PAGE);
    // ActivityHeroRiseLuckResult stands here because the controller opens it by itself when a draw
    // succeeds, without going through either window.
    game.screens<BatchExChangeView, checkWeekMonthPackgeView, ActivityHeroRiseLuckResult, ActivityHeroRisePointView,
                 ActivityHeroRisePreView, ActivityHeroRiseUnlockView, ActivityJoeAwardPreView, ActivityJoeRankAwardView,
                 PreviousStrongestView, StrongesRankListView, StrongestKingScoreAccessWayView, StrongestRankAwardView>(
        DIALOG);

    using namespace ActivityDefine;
    // The lambdas capture nothing and look the controller up when the link is followed. Without an
    // id, the first event of the window's type is used, and if there is none the player gets the
    // tip instead.
    game.link(LinkDefine::ACTIVITY, [](const LinkParam&) { ctrl<ActivityController>().openActivityView(); });
    game.link(LinkDefine::WELFARE, [](const LinkParam&) { ctrl<ActivityController>().openWelfareView(); });
    // Names one event, so there is no falling back on another: if this one is not in the model,
    // the tip shows and the window stays closed.
    game.link(LinkDefine::KING_GIFT,
              [](const LinkParam&) { ctrl<ActivityController>().openActivityView({ACTIVITY_KING_GIFT}); });
    // The second value is not read by the controller's check; it travels on to WelfareView inside
    // the opening. Both values are given by position, so changing the order of the fields in
    // ActivityOpening would change what this link asks for.
    game.link(LinkDefine::HERORISE_LUCK, [](const LinkParam&) {
        ctrl<ActivityController>().openWelfareView({ACTIVITY_HERO_RISE, ActivityHeroRiseView::LOTTERY});
    });
}

}  // namespace corvanth
