// The alliance's wars: their list, rallies, records, the wanted list, and the banner of a new report.
#include "core/FeatureRegistry.h"
#include "package/war/WarController.h"
#include "package/war/view/BattleResultView.h"
#include "package/war/view/TeamLaunchView.h"
#include "package/war/view/TeamTroopInfoView.h"
#include "package/war/view/WantedDetailView.h"
#include "package/war/view/WantedView.h"
#include "package/war/view/WarRecordView.h"
#include "package/war/view/WarView.h"

namespace corvanth {

void warFeature(FeatureRegistry& game) {
    game.controller<WarController>();
    game.screens<BattleResultView, TeamLaunchView, TeamTroopInfoView, WantedDetailView, WantedView, WarRecordView,
                 WarView>();
}

}  // namespace corvanth
