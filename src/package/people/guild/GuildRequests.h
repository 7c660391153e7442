// Every request about alliances. They are GuildController's: ctrl<GuildController>().reqGuildInfo(id).
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "core/net/Sight.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

// Most methods only wrap their arguments in a message and return nothing, so they are const.
// reqMemberInvite is not, because it changes the queue of invitations. The protected part lets a
// derived class feed answers back into that queue and into the model.
class GuildRequests {
public:
    using Text = const std::string&;
    using Numbers = const std::vector<int>&;

    // Finding, joining and leaving
    void reqGuildList(Text name, Numbers labels) const { sendMsg(CS_GUILD_LIST{name, wire<int8>(labels)}); }
    void reqGuildInfo(Id64 guild) const { sendMsg(CS_GUILD_INFO{guild}); }
    void reqMemberListInfo(Id64 guild) const { sendMsg(CS_MEMBER_LIST_INFO{guild}); }
    void reqGuildCreate(Text name, Text declaration, Numbers labels) const {
        // Labels travel as 8-bit numbers, so each id has to lie between -128 and 127; wire does
        // not check this.
        sendMsg(CS_GUILD_CREATE{name, declaration, wire<int8>(labels)});
    }
    void reqGuildApply(Id64 guild) const {
        checkSight("an application");
        sendMsg(CS_GUILD_APPLY{guild});
    }
    void reqGuildApplyDispose(int type, Id64 player) const { sendMsg(CS_GUILD_APPLY_DISPOSE{type, player}); }
    void reqInvitationList(Text name) const { sendMsg(CS_INVITATION_LIST{name}); }
    void reqMemberInvite(Id64 player);
    void reqMoticeInvitation() const { sendMsg(CS_NOTICE_INVITATION{}); }
    void reqGuildInvitationDispose(int type, int mail, Id64 guild) const {
        sendMsg(CS_GUILD_INVITATION_DISPOSE{type, mail, guild});
    }
    // Without arguments it sends an empty advice and an empty list of reasons.
    void reqGuildQuit(Text advice = {}, Numbers reasons = {}) const {
        sendMsg(CS_GUILD_QUIT{advice, wire<int32>(reasons)});
    }

    // Members
    void reqMemberDelete(Id64 player, Text advice, Numbers reasons) const {
        // Reasons are sent as 32-bit numbers, unlike labels, so the two must not share a wire
        // type.
        sendMsg(CS_MEMBER_DELETE{player, advice, wire<int32>(reasons)});
    }
    void reqMemberPosition(Id64 player, int position) const { sendMsg(CS_MEMBER_POSITION{player, position}); }
    void reqMemberClass(Id64 player, int memberClass) const { sendMsg(CS_MEMBER_CLASS{player, memberClass}); }
    void reqPositionApply(int position) const { sendMsg(CS_POSITION_APPLY{position}); }
    void reqMasterMakeOver(Id64 player) const { sendMsg(CS_MASTER_MAKE_OVER{player}); }
    void reqMasterReplace() const { sendMsg(CS_MASTER_REPLACE{}); }

    // Settings
    void reqSettingGuildLabel(Numbers labels) const { sendMsg(CS_SETTING_LABEL{wire<int8>(labels)}); }
    // The list is taken by value and moved into the message, so a caller that passes a temporary
    // or moves its own list in avoids a copy.
    void reqSettingGuildAccess(std::vector<pt_guild_access_change_data> changes) const {
        sendMsg(CS_SETTING_GUILD_ACCESS{std::move(changes)});
    }
    void reqSettingGuildDeclaration(Text declaration) const { sendMsg(CS_SETTING_GUILD_DECLARATION{declaration}); }
    void reqSettingGuildOpenRecruit(bool isOpen) const { sendMsg(CS_SETTING_GUILD_OPENRECRUIT{isOpen}); }
    void reqSettingGuildOpenRecruitLimit(int cityLevel, int power) const {
        sendMsg(CS_SETTING_GUILD_OPENRECRUIT_LIMIT{cityLevel, power});
    }
    void reqSettingGuildName(Text name) const { sendMsg(CS_SETTING_GUILD_NAME{name}); }
    void reqSettingGuildTitle(Text title) const { sendMsg(CS_SETTING_GUILD_TITLE{title}); }
    void reqSettingGuildClassName(std::vector<pt_guild_class> names) const {
        sendMsg(CS_SETTING_GUILD_CLASS_NAME{std::move(names)});
    }
    void reqGuildFortressList() const { sendMsg(CS_GUILD_FORTRESS_LIST{}); }
    void reqSettingGuildFortressName(std::vector<pt_guild_fortress_data> names) const {
        sendMsg(CS_SETTING_GUILD_FORTRESS_NAME{std::move(names)});
    }

    // The board
    void reqGuildAllMsgList() const { sendMsg(CS_GUILD_ALL_MSG_LIST{}); }
    void reqSendGuildAllMsg(Text text) const { sendMsg(CS_SEND_GUILD_ALL_MSG{text}); }

    // Help
    void reqHelpDetailInfo() const { sendMsg(CS_HELP_DETAIL_INFO{}); }
    void reqHelpOthers(int request, Id64 player) const { sendMsg(CS_HELP_OTHERS{request, player}); }
    // The tip appears right after sending, without waiting for an answer, so it does not prove
    // that the help was counted. The same holds for reqAskHelp.
    void reqHelpAll() const;
    void reqAskHelp(int helpType, int landId) const;

    // Sciences
    void reqScience(int science) const { sendMsg(CS_RESEARCH_GUILD_SCIENCE{science}); }
    void reqDonate(int science, int type) const { sendMsg(CS_SCIENCE_DONATE{science, type}); }
    void reqRecoverDonateFull() const { sendMsg(CS_RECOVER_DONATE_FULL{}); }
    void reqGuildAttr() const { sendMsg(CS_REQUEST_GUILD_ATTR{}); }

    // On the map
    enum BuildOperation { PLACE = 1, DEMOLISH };
    // Without an alliance the player gets a tip and nothing is sent.
    void reqGuildMovePos() const;
    void reqGuildMemeberPos() const;  // without the right, the player's own city is the whole answer
    void reqGuildBuildListGet(int type) const { sendMsg(CS_GUILD_BUILD_LIST_GET{type}); }
    // The operation counts from 1: PLACE is 1 and DEMOLISH is 2, so 0 stands for neither.
    void reqBuildGuildBuild(int building, int x, int y, BuildOperation operation) const {
        sendMsg(CS_GUILD_BUILD_BUILD{building, x, y, operation});
    }
    void reqGuildBuildGet(int objectId) const { sendMsg(CS_GUILD_BUILD_GET{objectId}); }
    void reqGuildMarchRetreat(Id64 march) const { sendMsg(CS_GUILD_MARCH_RETREAT{march}); }
    void reqRequestStorePanel() const { sendMsg(CS_REQUEST_STORE_PANEL{}); }

    // Treasure hall
    void reqRefreshPreciouslist() const { sendMsg(CS_REFRESH_PRECIOUS_LIST{}); }
    void reqOpenPrecious(int treasure) const { sendMsg(CS_OPEN_PRECIOUS{treasure}); }
    void reqHelpOpenPrecious(int treasure) const { sendMsg(CS_HELP_OPEN_PRECIOUS{treasure}); }
    void reqHelpSpeedUp(int treasure) const { sendMsg(CS_HELP_SPEED_UP{treasure}); }
    void reqGetPrecious(int treasure) const { sendMsg(CS_GET_PRECIOUS{treasure}); }
    void reqPreciousAppeal(int treasure) const { sendMsg(CS_PRECIOUS_APPEAL{treasure}); }

    // Shop
    void reqShopReplenish(int goods, int num) const { sendMsg(CS_SHOP_REPLENISH{goods, num}); }
    void reqGuildShopBuy(int goods, int num) const { sendMsg(CS_GUILD_SHOP_BUY{goods, num}); }
    void reqRecordInfo() const { sendMsg(CS_RECORD_INFO{}); }
    void reqTellGuildMemberReplenish(int goods) const { sendMsg(CS_TELL_GUILD_MEMBER{goods}); }

    // War
    enum WarRecordPage { FIRST_PAGE, NEXT_PAGE, NO_MORE_PAGES };
    // FIRST_PAGE is 0, NEXT_PAGE 1 and NO_MORE_PAGES 2. The value is passed on unchecked, so the
    // caller decides whether another page is worth asking for.
    void reqWarRecord(WarRecordPage page) const { sendMsg(CS_GUILD_WAR_RECORD{page}); }
    void reqFightBackInfo(Id64 wanted) const { sendMsg(CS_FIGHT_BACK_INFO{wanted}); }
    void reqAddWantedReward(Id64 wanted) const { sendMsg(CS_FIGHT_BACK_ADD_REWARD{wanted}); }
    void reqFightBack(Id64 target) const { sendMsg(CS_REQUEST_FIGHT_BACK{target}); }

protected:
    // Replaces all stored positions before firing the event, so listeners already read the new
    // ones. It is static because it touches the shared model and nothing of this object.
    static void takeMemberPositions(std::vector<pt_guild_member_pos_data> positions);

    // Call it once for each answer, since every call removes a player and sends the next
    // invitation. It returns an empty id when the queue is empty, for example when the timeout has
    // already taken the only player.
    Id64 takeInvited();  // whom an answer is about
    // Also stops the timer, so no wait goes on for a queue that is gone. No further invitation is
    // sent.
    void forgetInvited();

private:
    // Leaves the player in the queue while he is being asked, which is how reqMemberInvite
    // recognises a repeated request for him. With an empty queue it only stops the timer.
    void inviteNext();

    // Converts each number to the width that the message field needs. Values that do not fit are
    // changed silently: as a signed 8-bit number, 200 becomes -56.
    template <class Field>
    static std::vector<Field> wire(Numbers numbers) {
        return {numbers.begin(), numbers.end()};
    }

    // With A, B and C queued, only A has been sent an invitation; taking A out sends B's and
    // leaves C waiting.
    std::deque<Id64> _invited;  // one after the other: an answer does not say whom it is about
    // One timer is enough, because only the front invitation is being waited for. Its callback
    // uses this object and so must not run after the object is gone.
    OwnedTimer _invitationTimer;
};

}  // namespace corvanth
