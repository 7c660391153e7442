// The rankings.
#include "core/FeatureRegistry.h"
#include "package/people/rank/RankController.h"
#include "package/people/rank/view/GuildRankListView.h"
#include "package/people/rank/view/KingRankListView.h"
#include "package/people/rank/view/KingRankView.h"

namespace corvanth {

// Gives the registry the controller, tied to RankProtocol, and the three screens that this
// controller opens, all with the same PANEL argument.
void rankFeature(FeatureRegistry& game) {
    game.controller<RankController>({.id = 34, .protocol = {"RankProtocol"}});
    game.screens<KingRankView, KingRankListView, GuildRankListView>(PANEL);
}

}  // namespace corvanth
