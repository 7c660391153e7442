// The monarch's own screens, and the profiles of others.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/people/kingInfo/view/KingDetailView.h"
#include "package/people/kingInfo/view/KingInfoView.h"
#include "package/people/kingInfo/view/KingRenameView.h"
#include "package/people/kingInfo/view/KingUpgradeView.h"
#include "package/people/kingInfo/view/ModifySignView.h"
#include "package/people/kingInfo/view/OtherKingDetailView.h"
#include "package/people/kingInfo/view/OtherKingInfoView.h"

namespace corvanth {

// Sets up the controller under id 8 and assigns each screen to the PANEL or FORM group. The link
// handler ignores its parameter and looks the controller up only when the link is followed, so
// nothing here depends on the controller's state at registration.
void kingInfoFeature(FeatureRegistry& game) {
    game.controller<KingInfoController>({.id = 8});
    game.screens<KingDetailView, KingInfoView, OtherKingDetailView, OtherKingInfoView>(PANEL);
    game.screens<KingRenameView, ModifySignView>(FORM);
    game.screens<KingUpgradeView>(FORM);
    game.link(LinkDefine::RENAME, [](const LinkParam&) { ctrl<KingInfoController>().openKingRenameView(); });
}

}  // namespace corvanth
