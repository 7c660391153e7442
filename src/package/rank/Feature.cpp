// The rankings.
#include "core/FeatureRegistry.h"
#include "package/rank/RankController.h"
#include "package/rank/view/GuildRankListView.h"
#include "package/rank/view/KingRankListView.h"
#include "package/rank/view/KingRankView.h"

namespace corvanth {

// Registers the rankings' controller together with its three screens, one for the choice and the
// others for lists of lords and guilds.
void rankFeature(FeatureRegistry& game) {
    game.controller<RankController>();
    game.screens<KingRankView, KingRankListView, GuildRankListView>();
}

}  // namespace corvanth
