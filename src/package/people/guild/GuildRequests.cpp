/*
 * Sends the alliance requests that take more than a single message. Invitations wait in a queue
 * whose front is the player now being asked; takeInvited removes him after an answer or a timeout
 * and has inviteNext ask the next one. Member positions end up in GuildModel whether they were
 * sent for or made up locally.
 */
#include "package/people/guild/GuildRequests.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/land/world/model/SceneModel.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

constexpr float ANSWER_WAIT = 10;
constexpr int TEXT_HELP_ASKED = 27165, TEXT_ALL_HELPED = 27166;

}  // namespace

void GuildRequests::reqMemberInvite(Id64 player) {
    if (std::ranges::count(_invited, player) > 0) return;
    _invited.push_back(player);
    // A size of 1 means nobody was being asked, so this invitation goes out at once; with 2 or
    // more, takeInvited gets to it later.
    if (_invited.size() == 1) inviteNext();
}

void GuildRequests::inviteNext() {
    if (_invited.empty()) return _invitationTimer.stop();
    sendMsg(CS_MEMBER_INVITE{_invited.front()});
    _invitationTimer.after(ANSWER_WAIT, [this] { takeInvited(); });
}

Id64 GuildRequests::takeInvited() {
    if (_invited.empty()) return {};
    const Id64 player = _invited.front();
    // Has to come before inviteNext, which asks whoever is at the front and would otherwise invite
    // the same player again.
    _invited.pop_front();
    inviteNext();
    return player;
}

void GuildRequests::forgetInvited() {
    _invited.clear();
    _invitationTimer.stop();
}

void GuildRequests::reqHelpAll() const {
    sendMsg(CS_HELP_ALL{});
    showTips(lang(TEXT_ALL_HELPED));
}

void GuildRequests::reqAskHelp(int helpType, int landId) const {
    sendMsg(CS_ASK_HELP{helpType, landId});
    showTips(lang(TEXT_HELP_ASKED));
}

void GuildRequests::reqGuildMovePos() const {
    if (!kingData().getHasGuild()) return showTips(lang(Texts::JOIN_A_GUILD_FIRST));
    sendMsg(CS_GUILD_MOVECITY_POS{});
}

void GuildRequests::reqGuildMemeberPos() const {
    if (kingData().getHasGuild() && model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_CHECK_MINMAP_MEMBER))
        return sendMsg(CS_GUILD_MEMBER_POS{});
    const TilePos city = model<SceneModel>().getSelfPos();
    // Takes the same path as a full list, so listeners get the usual event.
    takeMemberPositions({{city.x, city.y, GuildDefine::MAP_MARK::CITY, kingData().kingId}});
}

void GuildRequests::takeMemberPositions(std::vector<pt_guild_member_pos_data> positions) {
    model<GuildModel>().memberPositions = std::move(positions);
    fireGlobalEvent(Event::UpdateGuildMemberPos);
}

}  // namespace corvanth
