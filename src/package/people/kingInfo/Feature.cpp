// The monarch's own screens, and the profiles of others.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/people/kingInfo/view/KingDetailView.h"
#include "package/people/kingInfo/view/KingInfoView.h"
#include "package/people/kingInfo/view/KingRenameView.h"
#include "package/people/kingInfo/view/KingUpgradeView.h"
#include "package/people/kingInfo/view/OtherKingDetailView.h"
#include "package/people/kingInfo/view/OtherKingInfoView.h"
#include "package/top/guide/GuideController.h"

namespace corvanth {
namespace {

void leadToTalents(const LinkParam&) {
    ctrl<KingInfoController>().openUI();
    if (!model<GuideModel>().getGuideIsFinish(GuideDefine::KING_SKILL)) return;  // the hub's own tour leads there
    guide().showFinger(findOnScreen("KingInfoView", "btn_skill"), true,
                       [] { press(findOnScreen("KingInfoView", "btn_skill")); });
}

}  // namespace

void kingInfoFeature(FeatureRegistry& game) {
    game.controller<KingInfoController>({.id = 8});
    game.screens<KingDetailView, KingInfoView, OtherKingDetailView, OtherKingInfoView>(PANEL);
    game.screens<KingRenameView>(FORM);
    game.screens<KingUpgradeView>(DIALOG);
    game.link(LinkDefine::RENAME, [](const LinkParam&) { ctrl<KingInfoController>().openKingRenameView(); });
    game.link(LinkDefine::KING_SKILL, leadToTalents);
}

}  // namespace corvanth
