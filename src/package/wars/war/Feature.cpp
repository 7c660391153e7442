// The alliance's wars: their list, rallies, records, the wanted list, and the banner of a new report.
#include "core/FeatureRegistry.h"
#include "package/wars/war/WarController.h"
#include "package/wars/war/view/BattleResultView.h"
#include "package/wars/war/view/TeamLaunchView.h"
#include "package/wars/war/view/TeamTroopInfoView.h"
#include "package/wars/war/view/WantedDetailView.h"
#include "package/wars/war/view/WantedView.h"
#include "package/wars/war/view/WarRecordView.h"
#include "package/wars/war/view/WarView.h"

namespace corvanth {

void warFeature(FeatureRegistry& game) {
    game.controller<WarController>({.id = 39});
    game.screens<BattleResultView>(HINT.leftInPeace());
    game.screens<TeamLaunchView>(FORM);
    game.screens<TeamTroopInfoView, WantedView, WarView>(PANEL);
    game.screens<WantedDetailView, WarRecordView>(DIALOG);
}

}  // namespace corvanth
