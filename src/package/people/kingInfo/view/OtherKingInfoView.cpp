/*
 * Shows another player's monarch and lets the player block him, write to him, view his guild or
 * invite him. refresh draws it all from KingInfoModel and the player's own blacklist. It runs on
 * opening, at OTHER_KING_DATA and at BLACKLIST_CHANGE, so onShield only sends its request and
 * leaves the redrawing to the event.
 */
#include "package/people/kingInfo/view/OtherKingInfoView.h"

#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/global/GlobalController.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/kingInfo/view/KingSheet.h"
#include "package/people/kingInfo/view/OtherKingDetailView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SHIELD = 56001, TEXT_UNSHIELD = 56002, TEXT_SURE_TO_SHIELD = 56006;
constexpr int TEXT_SURE_TO_INVITE = 56007, TEXT_NO_RIGHT = 27171;

const SC_GET_PLAYER_KING_INFO& other() { return model<KingInfoModel>().getOtherKingData(); }

}  // namespace

void OtherKingInfoView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_shield", &OtherKingInfoView::onShield);
    bindClick("btn_checkGuild", &OtherKingInfoView::onGuild);
    bindClick("btn_detail", [] { Game->UI.openUI<OtherKingDetailView>(nullptr); });
    bindClick("btn_msg", [this] {
        ctrl<EmailController>().openPersonMsg(other().player_id);
        closeUI();
    });
}

void OtherKingInfoView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    // The blacklist belongs to kingData(), not to the model watched in active, so it needs this
    // event of its own.
    addGlobalEventHandler(Event::BLACKLIST_CHANGE, &OtherKingInfoView::refresh);
}

void OtherKingInfoView::active() {
    setTitle("com_titleName_kinginfo_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("kinginfo"));
    setText("lab_msg", lang(TEXT_MESSAGE));
    watch(model<KingInfoModel>(), Event::OTHER_KING_DATA, &OtherKingInfoView::refresh);
    refresh();
    startTitleLight(*this);
    Game->ScreenAdapter.scaleToHeight(get("img_king_avatar"));
}

// Ends what startTitleLight began in active; the two calls belong together.
void OtherKingInfoView::deactive() { stopTitleLight(*this); }

void OtherKingInfoView::refresh() {
    const auto& king = other();
    showKingPortrait(*this, {model<KingInfoModel>().getOtherKingName(), king.head_id, king.image_id, king.king_lvl,
                             king.city_lvl, king.fight});
    const bool isShielded = kingData().isInBlackList(king.player_id);
    setText("lab_shield", lang(isShielded ? TEXT_UNSHIELD : TEXT_SHIELD),
            isShielded ? ColorUtil::GREEN : ColorUtil::RED);
    setText("lab_checkGuild", lang(king.guild_id ? TEXT_VIEW_GUILD : TEXT_INVITE));
    // Grey only if he has no guild and the player may not invite. onGuild makes the same test and
    // answers with a tip.
    setGray("btn_checkGuild", !king.guild_id && !mayInviteToGuild());
}

void OtherKingInfoView::onShield() {
    // Copied, because the model may hold another king by the time the question is answered.
    // Lifting a block is sent at once; only setting one asks first.
    const Id64 player = other().player_id;
    if (kingData().isInBlackList(player)) return ctrl<GlobalController>().reqBlackOpt(false, player);
    confirm(lang(TEXT_SURE_TO_SHIELD), [player] { ctrl<GlobalController>().reqBlackOpt(true, player); });
}

void OtherKingInfoView::onGuild() {
    if (other().guild_id) return ctrl<GuildController>().openGuildInfoView(other().guild_id);
    if (!mayInviteToGuild()) return showTips(lang(TEXT_NO_RIGHT));
    // The id is taken when the question opens, so the invitation goes to the player it was asked
    // about.
    confirm(lang(TEXT_SURE_TO_INVITE),
            [player = other().player_id] { ctrl<GuildController>().reqMemberInvite(player); });
}

}  // namespace corvanth
