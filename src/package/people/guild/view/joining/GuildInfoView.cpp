/*
 * Shows one guild to a player and offers the way in that its state allows. active hides the
 * content and asks for the guild; onInfo stores the answer in _guild and fills the view, and
 * showJoining derives the buttons and the notice from it. A change of city level repeats only
 * showJoining on the stored guild, while a sent application asks for the guild anew.
 */
#include "package/people/guild/view/joining/GuildInfoView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_LIMITS = 25058;
// The values are the states of sc1, so their order matters to what is shown.
enum Joining { APPLY, JOIN, APPLIED };

}  // namespace

void GuildInfoView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_chat", [this] {
        // _guild is empty until the first answer, and there is no master to write to before that.
        if (_guild) ctrl<EmailController>().openPersonMsg(_guild->masterID);
    });
    bindClick("btn_guildMember", [this] {
        closeUI();
        ctrl<GuildController>().openGuildOtherMemberListView(_guildId);
    });
    bindClick("btn_message", [this] { ctrl<GuildController>().openMsgView(_guildId); });
    for (const Name button : {"btn_application", "btn_addGuild"})
        bindClick(button, [this] { ctrl<GuildController>().applyTo(_guild.value()); });
}

void GuildInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildInfo, &GuildInfoView::onInfo);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &GuildInfoView::showJoining);
    addGlobalEventHandler(Event::GuildApplySuccess, &GuildInfoView::catchUp);
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildInfoView::closeUI);  // the controller opens the hall
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildInfoView::closeUI);
    addGlobalEventHandler(Event::GuildInfoError, &GuildInfoView::closeUI);
}

void GuildInfoView::active(Id64 guild) {
    setTitle("com_titleName_guildInfo_pictxt.png");
    setTitleDes(PathUtil::getJpgPath("guildInfoBg"));
    fitToBanner(*this, "wt_top");
    _guildId = guild;
    // The former guild is dropped, so a change of city level before the answer cannot draw it.
    _guild.reset();
    setVisible("fullScreen_wt_content", false);
    catchUp();
}

void GuildInfoView::catchUp() { ctrl<GuildController>().reqGuildInfo(_guildId); }

void GuildInfoView::onInfo(const pt_guild_info& info) {
    // The event is global and may carry another guild's data, which must not replace this one.
    if (info.id != _guildId) return;
    const GuildVo& guild = _guild.emplace(info);
    setVisible("fullScreen_wt_content", true);
    setImage("img_guildFlag", guild.getGuildFlag());
    setText("rlab_name", ColorUtil::getColorTxt(guild.getGuildTitle(), "#f8f993") + escapeMarkup(guild.name));
    setImage("img_head", guild.getGuildMasterHead());
    setText("lab_master", guild.masterName);
    setText("lab_fight", guild.fight);
    setText("rlab_members", lang(Texts::MEMBERS, guild.num, guild.maxNum));
    setWidgetEnabled("btn_chat", !guild.getIsSelf());
    showGuildLabels(*this, guild.labels);
    showJoining();
}

void GuildInfoView::showJoining() {
    if (!_guild) return;
    const GuildVo::AddState state = _guild->getGuildAddState();
    // A player who has a guild sees no joining buttons. One who has none but is below the limits
    // sees none either, and gets the limits in red.
    const bool isFree = !model<GuildModel>().getIsHaveGuild(), fallsShort = isFree && state == GuildVo::BELOW_LIMITS;
    setVisible("sc1", isFree && !fallsShort);
    // States other than MAY_APPLY and MAY_JOIN end as APPLIED; for BELOW_LIMITS this does not
    // show, because sc1 is hidden then.
    setState("sc1", state == GuildVo::MAY_APPLY ? APPLY : state == GuildVo::MAY_JOIN ? JOIN : APPLIED);
    std::string notice = escapeMarkup(_guild->declaration);
    // The limits are added only for a guild that does not take members automatically.
    if (!_guild->getGuildIsAutoJoin())
        notice +=
            "<br/>" + lang(TEXT_LIMITS, fallsShort ? "#ed2f2d" : "#aaaaaa", _guild->levelLimit, _guild->fightLimit);
    setText("rlab_notice", notice);
}

}  // namespace corvanth
