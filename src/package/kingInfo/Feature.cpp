// The monarch's own screens, and the profiles of others.
#include "core/FeatureRegistry.h"
#include "package/kingInfo/KingInfoController.h"
#include "package/kingInfo/view/KingDetailView.h"
#include "package/kingInfo/view/KingInfoView.h"
#include "package/kingInfo/view/KingRenameView.h"
#include "package/kingInfo/view/KingUpgradeView.h"
#include "package/kingInfo/view/OtherKingDetailView.h"
#include "package/kingInfo/view/OtherKingInfoView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Registers the controller, six screens and two links. The info and detail screens exist twice,
// once for the player's own monarch and once, with Other in the name, for somebody else's.
void kingInfoFeature(FeatureRegistry& game) {
    game.controller<KingInfoController>();
    game.screens<KingDetailView, KingInfoView, KingRenameView, KingUpgradeView, OtherKingDetailView,
                 OtherKingInfoView>();
    game.link(LinkDefine::RENAME, [](const LinkParam&) { ctrl<KingInfoController>().openKingRenameView(); });
    // The KING_SKILL link opens this controller's own screen; the kingskill feature registers no
    // link.
    game.link(LinkDefine::KING_SKILL, [](const LinkParam&) { ctrl<KingInfoController>().openUI(); });
}

}  // namespace corvanth
