// The new player's guide.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/guide/view/GuideBaseRectView.h"
#include "package/top/guide/view/GuideLinkView.h"
#include "package/top/guide/view/GuideOpenAnimationView.h"
#include "package/top/guide/view/GuideTalkView.h"
#include "package/top/guide/view/GuideView.h"

namespace corvanth {

// Needed only as a name for findOnScreen, so the declaration is enough.
class KingInfoView;

namespace {

constexpr ScreenKind GUIDE{.style = UIStyle::GUIDE, .order = UI_ORDER_MAX, .audio = 0};

void leadToTalents(const LinkParam&) {
    // Opened first, because findOnScreen finds a button only on an open screen.
    ctrl<KingInfoController>().openUI();
    if (!model<GuideModel>().getGuideIsFinish(GuideDefine::KING_SKILL)) return;  // the hub's own tour leads there
    // A hint does not block the game, so the screen may be gone by the time of the tap. The button
    // is therefore looked up again, and press does nothing if there is none.
    guide().showFinger(findOnScreen<KingInfoView>("btn_skill"), true,
                       [] { press(findOnScreen<KingInfoView>("btn_skill")); });
}

}  // namespace

void guideFeature(FeatureRegistry& game) {
    game.controller<GuideController>({.id = 41});
    // These three screens share one style, order and audio setting with the others, and differ
    // from them only in their mask.
    game.screens<GuideView, GuideLinkView, GuideBaseRectView>(GUIDE.masked(0));
    game.screens<GuideTalkView>(GUIDE);
    game.screens<GuideOpenAnimationView>(GUIDE.masked(1));
    game.link(LinkDefine::KING_SKILL, leadToTalents);
}

}  // namespace corvanth
