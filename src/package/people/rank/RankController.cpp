/*
 * Sends the ranking requests and turns each server message into a global event. A req method
 * returns nothing; its answer comes later to an onSC method, which fires the event that the
 * screens have registered for. Nothing is kept on the way, so a screen that wasn't listening has
 * to ask again.
 */
#include "package/people/rank/RankController.h"

#include "core/GameMode.h"
#include "core/events/RankEvents.h"
#include "core/managers/UIManager.h"
#include "package/people/rank/view/GuildRankListView.h"
#include "package/people/rank/view/KingRankListView.h"
#include "package/people/rank/view/KingRankView.h"
#include "protocol/RankProtocol.h"

namespace corvanth {

void RankController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::OpenKingRankView, &RankController::onOpenKingRankView);
}

void RankController::registerSocketHandler() {
    listen(&RankController::onSCPlayerRankList);
    listen(&RankController::onSCGuildRankList);
    listen(&RankController::onSCRankUpdate);
    listen(&RankController::onSCRankPanel);
    listen(&RankController::onSCGuildMemberRankList);
    listen(&RankController::onSCMemberRankUpdate);
}

void RankController::openKingRankView() const { Game->UI.openUI<KingRankView>(); }

void RankController::openKingRankListView(RankDefine::TYPE kind, int tab) const {
    Game->UI.openUI<KingRankListView>(nullptr, kind, tab);
}

void RankController::openGuildRankListView(int category) const {
    Game->UI.openUI<GuildRankListView>(nullptr, category);
}

void RankController::reqRankPanel() const { sendMsg(CS_RANK_PANEL{}); }
void RankController::reqPlayerRankList(int type) const { sendMsg(CS_PLAYER_RANK_LIST{type}); }
void RankController::reqGuildRankList(int type) const { sendMsg(CS_GUILD_RANK_LIST{type}); }
void RankController::reqGuildMemberRankList(int type) const { sendMsg(CS_GUILD_MEMBER_RANK_LIST{type}); }

// Players and guilds share one event, and the listener tells them apart by which pointer is set.
// The pointer leads to the message itself, so a listener should copy what it needs and not keep
// it.
void RankController::onSCPlayerRankList(const SC_PLAYER_RANK_LIST& msg) {
    fireGlobalEvent(Event::Update_RankList, {.players = &msg});
}
void RankController::onSCGuildRankList(const SC_GUILD_RANK_LIST& msg) {
    fireGlobalEvent(Event::Update_RankList, {.guilds = &msg});
}
// Passes on no data: it only tells the screens that their places are out of date, and they ask
// again through catchUp.
void RankController::onSCRankUpdate(const SC_RANK_UPDATE&) { fireGlobalEvent(Event::Update_Rank); }
void RankController::onSCRankPanel(const SC_RANK_PANEL& msg) { fireGlobalEvent(Event::Update_RankPanel, msg); }

void RankController::onSCGuildMemberRankList(const SC_GUILD_MEMBER_RANK_LIST& msg) {
    fireGlobalEvent(Event::Update_GuildMemberRank, msg);
}

// Kept apart from Update_Rank, so that the member list asks anew without the other ranking screens
// doing so.
void RankController::onSCMemberRankUpdate(const SC_MEMBER_RANK_UPDATE&) {
    fireGlobalEvent(Event::Refresh_GuildMemberRank);
}

}  // namespace corvanth
