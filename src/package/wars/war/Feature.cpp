// The alliance's wars: their list, rallies, records, the wanted list, and the banner of a new report.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/Relations.h"
#include "package/people/guild/model/WarNews.h"
#include "package/wars/war/WarController.h"
#include "package/wars/war/view/BattleResultView.h"
#include "package/wars/war/view/TeamLaunchView.h"
#include "package/wars/war/view/TeamTroopInfoView.h"
#include "package/wars/war/view/WantedDetailView.h"
#include "package/wars/war/view/WantedView.h"
#include "package/wars/war/view/WarRecordView.h"
#include "package/wars/war/view/WarView.h"

namespace corvanth {
namespace {

int getWarNum() { return model<WarModel>().getWarNum(); }
bool hasNewWanted() { return model<WarModel>().isShowRedDoc(); }
// The mark is cleared before the event, so listeners that ask hasNewWanted again get false. The
// controller's openWantedView does not touch the mark itself.
void openWantedView() {
    model<WarModel>().setWantedRedDoc(false);
    fireGlobalEvent(Event::UpdateFightBackRed);
    ctrl<WarController>().openWantedView();
}

// Gives 0 for a player who is not on the wanted list.
int getEnemyState(Id64 player) {
    const WantedVo* wanted = model<WarModel>().getWantedInfoById(player);
    return wanted ? wanted->getEnemyLv() : 0;
}
// A successful beat-back is tested first, so it wins when the player is in the fight-back state as
// well. With neither, the answer is 0.
int getAllyState(Id64 player) {
    const WarModel& wars = model<WarModel>();
    if (wars.checkBeatBackSuccess(player)) return SceneDefine::PLAYER_STATE::Beat_Back;
    return wars.isInFightBackState(player) ? SceneDefine::PLAYER_STATE::Recover : 0;
}

}  // namespace

// Ties the war package into the game: its controller, its screens by kind, an option on a city
// building and the answers that other packages ask for.
void warFeature(FeatureRegistry& game) {
    game.controller<WarController>({.id = 39});
    game.screens<BattleResultView>(HINT.leftInPeace());
    game.screens<TeamLaunchView>(FORM);
    game.screens<TeamTroopInfoView, WantedView, WarView>(PANEL);
    game.screens<WantedDetailView, WarRecordView>(DIALOG);
    // Only sends the request; the war list opens when WarReplies receives the answer.
    game.buildOption(BUILD_OPT_TYPE::GuildWar, [](CityBuildBaseVo&) { ctrl<SceneController>().reqGuildWarInfo(); });
    // The functions themselves are handed over, not their results, so every question reads the
    // model as it then stands.
    game.answers(WarNews{getWarNum, hasNewWanted, openWantedView});
    game.answers(WarRelations{getEnemyState, getAllyState});
}

}  // namespace corvanth
