/*
 * Shows the player's guild and opens its other views. active draws each section once, and
 * afterwards global events redraw only the sections they concern, from kingData, GuildModel and
 * the other models. The news has two forms, one line with the latest entry or a full page, and the
 * visibility of wt_notice is the only record of which is shown. showNews therefore switches the
 * widgets first and then lets refreshDynamic read that state.
 */
#include "package/people/guild/view/hall/GuildView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/base/Answers.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/model/WarNews.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "package/people/guildprecious/GuildPreciousController.h"
#include "package/people/guildshop/GuildShopController.h"
#include "package/people/rank/RankController.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr int TEXT_MASTER = 25031, TEXT_MEMBERS = 25032, TEXT_DONATIONS = 27068, TEXT_NEXT_DONATION = 27069;
// The level is inclusive: at city level 5 the treasure note says it is locked, at 6 it counts
// down.
constexpr int TEXT_TREASURE_LOCKED = 27156, TREASURE_CITY_LEVEL = 6;

void showNewsEntry(Cell line, const GuildDynamicVo& news) {
    line.setImage("img_icon", news.getIcon());
    line.setText("rlab_news",
                 ColorUtil::getNormalGrayTxt(TimeUtil::getTimeDescToMail(news.time)) + "<br/>" + news.getText());
}

// The type is looked at before the tile, so news of a joining or of research opens its view even
// if it has a tile. News with neither gives an empty function, which the caller has to test.
std::function<void()> actionOf(const GuildDynamicVo& news) {
    if (news.type == NEWS_TYPE::JOINED) return [] { ctrl<GuildController>().openGuildMemberListView(); };
    if (news.type == NEWS_TYPE::RESEARCH) return [] { ctrl<GuildController>().openGuildScienceView(); };
    if (!news.getTile()) return {};
    // The tile is copied out of the news, since the click may come when the entry is gone.
    return [tile = *news.getTile()] {
        Game->UI.closeAllDialogOpenUI();
        ctrl<SceneController>().gotoTilePoint(tile, true);
    };
}

}  // namespace

void GuildView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    // The clicks run after this method has returned. Capturing this reference binds them to the
    // controller itself, so the controller has to outlive them.
    auto& guild = ctrl<GuildController>();
    bindClick("btn_shop", [] { ctrl<GuildShopController>().openGuildShopView(); });
    bindClick("btn_precious", [] { ctrl<GuildPreciousController>().openGuildPreciousView(); });
    bindClick("btn_rank", [] { ctrl<RankController>().openGuildRankListView(); });
    bindClick("btn_war", [] { ctrl<SceneController>().reqGuildWarInfo(); });
    bindClick("btn_manor", [&guild] { guild.openGuildManorView(); });
    bindClick("btn_help", [] { fireGlobalEvent(Event::OpenGuildHelp); });
    bindClick("btn_doante", [&guild] { guild.openGuildScienceView(); });
    bindClick("btn_counterattack", [] { ask<WarNews>().openWantedView(); });
    for (const Name closed : {"btn_hunting", "btn_famousCity"})
        bindClick(closed, [] { showTips(lang(Texts::FEATURE_NOT_OPEN)); });
    // The guild's id is read at the click, not at binding, so it is the current one.
    bindClick("btn_guildMsg", [&guild] { guild.openMsgView(kingData().guildId); });
    bindClick("btn_guildSetting", [&guild] { guild.openGuildManagerView(); });
    bindClick("btn_guildNumber", [&guild] { guild.openGuildMemberListView(); });
    bindClick("wt1", [this] { showNews(true); });
    bindClick("wt_hide", [this] { showNews(false); });
}

void GuildView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateSelfGuildData, &GuildView::refreshSelfGuildInfo);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildView::refreshSelfGuildInfo);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildView::onQuit);
    addGlobalEventHandler(Event::GuildScienceDonateRecoverTimeUpdate, &GuildView::updateDonateState);
    addGlobalEventHandler(Event::GuildScienceDonateTimeUpdate, &GuildView::updateDonateState);
    addGlobalEventHandler(Event::UpdateAutoRefreshPreciousCount, &GuildView::refreshPreciousBtn);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &GuildView::refreshPreciousBtn);
    addGlobalEventHandler(Event::UpdateGuildDynamicMsg, &GuildView::refreshDynamic);
    // The list holds the addresses of the events, and they must all have one type for the loop to
    // compile. GuildScienceDonateTimeUpdate is also bound above, because a donation changes both
    // the note and the badge.
    for (const auto* event : {&Event::GuildRed, &Event::GuildScienceDonateTimeUpdate, &Event::UpdateGuildPreciousRed,
                              &Event::WANTED_NUM_CHANGE, &Event::UpdateFightBackRed, &Event::UPDATE_GUILD_WAR_REDDOC})
        addGlobalEventHandler(*event, &GuildView::refreshBadges);
    addGlobalEventHandler(Event::GuildHelpServerChange, &GuildView::refreshBadges);
}

void GuildView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guild_pictxt.png");
    setTitleDes(PathUtil::getJpgPath("guild_top_bg"));
    fitToBanner(*this, "wt_guildInfo");
}

void GuildView::active() {
    refreshSelfGuildInfo();
    refreshBadges();
    updateDonateState();
    refreshPreciousBtn();
    // The view opens with the single line of news, whichever form was shown before. This call also
    // draws the news, so active needs no refreshDynamic of its own.
    showNews(false);
    offerToGuide(*this, "btn_guildNumber", [] { ctrl<GuildController>().openGuildMemberListView(true); });
}

void GuildView::refreshSelfGuildInfo() {
    const KingGuild& own = kingData().guild;
    const GuildModel& guild = model<GuildModel>();
    setImage("img_guildFlag", PathUtil::getGuildFlagPath(own.guildFlag));
    setText("lab_guildName", own.guildName);
    setText("lab_guuildFight", own.guildFight);
    // Members present and the limit come from two sources, GuildModel and kingData: 37 of 50 is
    // shown as 37/50.
    setText("rlab_member",
            lang(TEXT_MEMBERS, std::to_string(guild.getGuildMemberNum()) + "/" + std::to_string(own.guildMaxMember)));
    // While the model knows no master the pointer is null, and the label keeps the text it had.
    if (const GuildMemberVo* master = guild.getGuildMasterVo()) setText("rlab_master", lang(TEXT_MASTER, master->name));
    showGuildLabels(*this, own.guildLabel);
    setVisible("wt_guildLabel", !own.guildLabel.empty());
    setVisible("lab_nil", own.guildLabel.empty());
}

void GuildView::refreshBadges() {
    setBadge("btn_guildNumber", ctrl<GuildController>().isShowGuildMemberBtnRed());
    setBadge("btn_doante", ctrl<GuildController>().isShowGuildDonateBtnRed());
    setBadge("btn_help", model<GuildModel>().getHelpNum());
    setBadge("btn_precious", model<GuildPreciousModel>().getCanReceiveAwardNum());
    const WarNews& wars = ask<WarNews>();
    setBadge("btn_counterattack", wars.hasNewWanted());
    setBadge("btn_war", wars.getWarNum());
}

void GuildView::updateDonateState() {
    const KingGuild& own = kingData().guild;
    // With 3 donations left the note shows the 3; at 0 it turns into a countdown to
    // donateRecoverTime.
    if (own.normalDonateTime > 0) return setText("btn_doante/rlab_note", lang(TEXT_DONATIONS, own.normalDonateTime));
    const auto text = [](std::int64_t left) { return lang(TEXT_NEXT_DONATION, TimeUtil::getBuildRemainTime(left)); };
    countdown("btn_doante/rlab_note", own.donateRecoverTime, {.text = text});
}

void GuildView::refreshPreciousBtn() {
    if (kingData().mainCityLevel < TREASURE_CITY_LEVEL) return setText("rlab_refreshTime", lang(TEXT_TREASURE_LOCKED));
    const auto text = [](std::int64_t left) { return lang(Texts::RENEWED_IN, TimeUtil::getHMSByTime(left)); };
    // The countdown is given the end time, and the lambda turns the time left into text.
    countdown("rlab_refreshTime", model<GuildPreciousModel>().getRefreshEndTime(), {.text = text});
}

void GuildView::showNews(bool asPage) {
    setVisible("wt_notice", asPage);
    setVisible("lv1", !asPage);
    setVisible("wt_bottom", !asPage);
    // Has to come last, because refreshDynamic reads from wt_notice which form to draw.
    refreshDynamic();
}

void GuildView::refreshDynamic() {
    const GuildModel& guild = model<GuildModel>();
    const bool isPage = get("wt_notice").isVisible();
    // The pointer is null on the full page and also when there is no news; in both cases wt1 is
    // hidden.
    const GuildDynamicVo* latest = isPage ? nullptr : guild.getDynamicLastVo();
    setVisible("wt1", latest);
    if (latest) showNewsEntry(cell("wt1"), *latest);
    if (!isPage) return;
    showList("pgv_notice", guild.getDynamicList(), [](Cell row, const GuildDynamicVo& news) {
        showNewsEntry(row, news);
        row.setVisible("img_arrow", false);
        const std::function<void()> action = actionOf(news);
        if (action) row.bindClick(action);
        // A row without an action gets no click here, and with touch off it does not react even if
        // it was bound for other news before.
        row.root().setTouchEnabled(action != nullptr);
    });
}

void GuildView::onQuit() {
    // An open message tip is closed along with the hall, so that it does not stay behind after the
    // player has left.
    ctrl<TipsController>().closeTipsMessageView();
    closeUI();
}

}  // namespace corvanth
