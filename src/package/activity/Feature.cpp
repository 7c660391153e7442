// The events and welfare.
#include "core/FeatureRegistry.h"
#include "package/activity/ActivityController.h"
#include "package/activity/view/WelfareView.h"
#include "package/activity/view/contest/PreviousStrongestView.h"
#include "package/activity/view/contest/StrongesRankListView.h"
#include "package/activity/view/contest/StrongestKingScoreAccessWayView.h"
#include "package/activity/view/contest/StrongestKingView.h"
#include "package/activity/view/contest/StrongestRankAwardView.h"
#include "package/activity/view/pages/ActivityArmyRebellionView.h"
#include "package/activity/view/pages/ActivityGrowthFundView.h"
#include "package/activity/view/pages/ActivityManyDayMissionView.h"
#include "package/activity/view/pages/ActivityOpenServerRechargeView.h"
#include "package/activity/view/pages/ActivityWeekView.h"
#include "package/activity/view/pages/ActivitylimitGiftView.h"
#include "package/activity/view/pages/BatchExChangeView.h"
#include "package/activity/view/pages/GiftCodeView.h"
#include "package/activity/view/pages/KingPresentView.h"
#include "package/activity/view/pages/checkWeekMonthPackgeView.h"
#include "package/activity/view/pass/ActivityHeroRiseLuckResult.h"
#include "package/activity/view/pass/ActivityHeroRisePointView.h"
#include "package/activity/view/pass/ActivityHeroRisePreView.h"
#include "package/activity/view/pass/ActivityHeroRiseUnlockView.h"
#include "package/activity/view/pass/ActivityHeroRiseView.h"
#include "package/activity/view/rescue/ActivityJoeAwardPreView.h"
#include "package/activity/view/rescue/ActivityJoeRankAwardView.h"
#include "package/activity/view/rescue/ActivityJoeView.h"
#include "package/activity/view/rescue/ActivityLittleJoeView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Enters the activity controller, its screens and four links in the registry it is given. A link's
// callback captures nothing and looks the controller up with ctrl when it runs, so it holds no
// reference to anything set up here. The links all end in one of two controller calls,
// openActivityView or openWelfareView, and differ in the arguments they give.
void activityFeature(FeatureRegistry& game) {
    game.controller<ActivityController>();
    // Screens are named as template arguments, so a new one needs its header above as well as a
    // place in one of these lists.
    game.screens<ActivityViewMaster, WelfareView>();
    game.screens<ActivityArmyRebellionView, ActivityGrowthFundView, ActivityManyDayMissionView,
                 ActivityOpenServerRechargeView, ActivityWeekView, ActivitylimitGiftView, BatchExChangeView,
                 GiftCodeView, KingPresentView, checkWeekMonthPackgeView>();
    game.screens<ActivityHeroRiseLuckResult, ActivityHeroRisePointView, ActivityHeroRisePreView,
                 ActivityHeroRiseUnlockView, ActivityHeroRiseView>();
    game.screens<ActivityJoeAwardPreView, ActivityJoeRankAwardView, ActivityJoeView, ActivityLittleJoeView>();
    game.screens<PreviousStrongestView, StrongesRankListView, StrongestKingScoreAccessWayView, StrongestKingView,
                 StrongestRankAwardView>();

    using namespace ActivityDefine;
    // The link's parameter is ignored here and in the three links below: the target is fixed by
    // the link itself.
    game.link(LinkDefine::ACTIVITY, [](const LinkParam&) { ctrl<ActivityController>().openActivityView(); });
    game.link(LinkDefine::WELFARE, [](const LinkParam&) { ctrl<ActivityController>().openWelfareView(); });
    // Leads to the same view as ACTIVITY, but names the activity to show.
    game.link(LinkDefine::KING_GIFT,
              [](const LinkParam&) { ctrl<ActivityController>().openActivityView({ACTIVITY_KING_GIFT}); });
    game.link(LinkDefine::HERORISE_LUCK, [](const LinkParam&) {
        // The second value is a constant of ActivityHeroRiseView, so this link depends on that
        // screen's own numbering. It opens through the welfare view, not the activity view as
        // KING_GIFT does.
        ctrl<ActivityController>().openWelfareView({ACTIVITY_HERO_RISE, ActivityHeroRiseView::LOTTERY});
    });
}

}  // namespace corvanth
