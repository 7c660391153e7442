// The rankings of players, alliances and an alliance's members. Screens ask, and hear the answer as an event.
#pragma once

#include "config/defines/RankDefine.h"
#include "core/mvc/BaseController.h"
#include "package/people/rank/model/RankModel.h"

namespace corvanth {

// Declarations are enough here, since the handlers take the messages by reference;
// RankController.cpp includes the full types.
struct SC_GUILD_MEMBER_RANK_LIST;
struct SC_GUILD_RANK_LIST;
struct SC_MEMBER_RANK_UPDATE;
struct SC_PLAYER_RANK_LIST;
struct SC_RANK_PANEL;
struct SC_RANK_UPDATE;

class RankController : public ControllerOf<RankModel> {
public:
    void openKingRankView() const;
    // The tab counts from 1. The view clamps it to the tabs that the kind has, so a number too
    // high opens the last one.
    void openKingRankListView(RankDefine::TYPE kind, int tab = 1) const;
    void openGuildRankListView(int category = 1) const;

    void reqRankPanel() const;
    // The type names the measure wanted. The answer carries a type too, which the list screens
    // compare with their current tab before they show it.
    void reqPlayerRankList(int type) const;
    void reqGuildRankList(int type) const;
    void reqGuildMemberRankList(int type) const;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onOpenKingRankView() { openKingRankView(); }
    void onSCPlayerRankList(const SC_PLAYER_RANK_LIST& msg);
    void onSCGuildRankList(const SC_GUILD_RANK_LIST& msg);
    void onSCRankUpdate(const SC_RANK_UPDATE& msg);
    void onSCRankPanel(const SC_RANK_PANEL& msg);
    void onSCGuildMemberRankList(const SC_GUILD_MEMBER_RANK_LIST& msg);
    void onSCMemberRankUpdate(const SC_MEMBER_RANK_UPDATE& msg);
};

}  // namespace corvanth
