/*
 * Shows another player's record on the shared king sheet, with buttons to write to him and to view
 * his guild or invite him. Everything is read from the king that KingInfoModel holds at that
 * moment, on opening and again at each OTHER_KING_DATA.
 */
#include "package/people/kingInfo/view/OtherKingDetailView.h"

#include "core/events/PlayerEvents.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/kingInfo/view/KingSheet.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

const SC_GET_PLAYER_KING_INFO& other() { return model<KingInfoModel>().getOtherKingData(); }

}  // namespace

void OtherKingDetailView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_msg", [this] {
        ctrl<EmailController>().openPersonMsg(other().player_id);
        closeUI();
    });
    bindClick("btn_checkGuild", [] {
        // An empty guild name counts as no guild. refresh picks the button's label by the same
        // test, so the two must change together.
        if (other().guild_name.empty()) return ctrl<GuildController>().reqMemberInvite(other().player_id);
        ctrl<GuildController>().openGuildInfoView(other().guild_id);
    });
}

void OtherKingDetailView::active() {
    setTitle("com_titleName_kingDetail_pictxt.png");
    setText("btn_msg", lang(TEXT_MESSAGE));
    watch(model<KingInfoModel>(), Event::OTHER_KING_DATA, &OtherKingDetailView::refresh);
    refresh();
    get<nx::ListView>("pgv_attrList").jumpToTop();
}

void OtherKingDetailView::refresh() {
    constexpr int SERVERS_A_GROUP = 1000;
    const KingInfoModel& info = model<KingInfoModel>();
    const auto& king = other();
    // The server is shown by its number within its group: id 2003 gives 3.
    showKingSheet(*this, {info.getOtherKingName(), king.head_id, king.server_id % SERVERS_A_GROUP, king.king_lvl, 0,
                          king.kill_num, info.getOtherKingAttList()});
    const bool hasGuild = !king.guild_name.empty();
    setText("btn_checkGuild", lang(hasGuild ? TEXT_VIEW_GUILD : TEXT_INVITE));
    setWidgetEnabled("btn_checkGuild", hasGuild || mayInviteToGuild());
}

}  // namespace corvanth
