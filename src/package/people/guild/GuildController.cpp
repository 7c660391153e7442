/*
 * Decides what the player may do with alliances before a request leaves or a screen opens:
 * joining, quitting, handling members, placing buildings and starting research. Global events
 * drive the rest, namely the welcome after joining, the cleanup after quitting and a
 * recommendation for players who never had an alliance. Welcome and recommendation both wait for
 * data from the server, so each sets a flag first and finishes in a later call. Nothing here
 * changes a member or a science directly; requests go out, and the replies update the models.
 */
#include "package/people/guild/GuildController.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/base/Answers.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/model/WarNews.h"
#include "package/people/guild/model/vo/GuildVo.h"
#include "package/people/guild/view/joining/GuildAddTipsView.h"
#include "package/people/guildprecious/model/GuildPreciousModel.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr float RECOMMEND_AFTER = 120;
constexpr int TEXT_WELCOME = 25138, TEXT_FULL = 25208, TEXT_RESEARCH_RUNS = 27087, TEXT_AWAY_TOO_LONG = 27187;
constexpr int TEXT_MAY_NOT = 512906;
constexpr int TEXT_IN_RALLY = 28068, TEXT_HAND_OVER_FIRST = 25113, TEXT_DISBAND = 25114;
constexpr int TEXT_CANCEL_APPOINTMENT = 25129, TEXT_HAND_OVER = 25145;
constexpr int TEXT_REPLACE = 25091, TEXT_REPLACE_LOW_CLASS = 25141, TEXT_REPLACE_HIGH_CLASS = 25142;

// Both parts are needed: a player who has left an alliance has none now, but his quit time is no
// longer zero, so prompts for newcomers pass him by.
bool hasNeverJoined() { return !kingData().getHasGuild() && kingData().guildQuitTime == 0; }

}  // namespace

void GuildController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildController::onJoined);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildController::onQuit);
    // Two events lead to the same method since either the alliance's data or the member list may
    // be the last to arrive. welcome() ignores calls that come too early or too late.
    addGlobalEventHandler(Event::UpdateSelfGuildData, &GuildController::welcome);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildController::welcome);
    addGlobalEventHandler(Event::EnterGameScene, &GuildController::onEnterGame);
    addGlobalEventHandler(Event::GAME_START, &GuildController::askForBuildings);
    addGlobalEventHandler(Event::OpenGuildHelp, &GuildController::onOpenGuildHelp);
    addGlobalEventHandler(Event::AskGuildHelp, &GuildController::onAskGuildHelp);
    addGlobalEventHandler(Event::HelpWholeGuild, &GuildController::onHelpWholeGuild);
    addGlobalEventHandler(Event::MapChange, &GuildController::onMapChange);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &GuildController::onCityLevel);
}

void GuildController::onAskGuildHelp(const GuildHelpRequest& request) { reqAskHelp(request.helpType, request.landId); }

void GuildController::disconnect() {
    forgetInvited();
    getModel().forgetNews();
}

// The two flags that hold for the whole run of the game are left alone, so another login does not
// bring their prompts back. The timer must stop, or it would fire for a player who has logged out.
void GuildController::backLogin() {
    forgetInvited();
    _recommendTimer.stop();
    _isInWorld = _isWelcomeDue = false;
}

// Into an alliance and out of it

void GuildController::clickedMainGuildBtn() {
    if (getModel().getIsHaveGuild()) return openGuildView();
    guidance().giveUp();
    offerGuilds();
}

void GuildController::offerGuilds() {
    // std::exchange returns the old value and sets the flag in one step: the first call yields
    // false and shows the prompt, the second yields true and falls through to the list. A player
    // who has once joined fails the first test, so he does not use up the flag.
    if (hasNeverJoined() && !std::exchange(_isClickedMainGuildBtn, true)) return openGuildCreateTipsVliew();
    openGuildListView();
}

void GuildController::applyTo(const GuildVo& guild) const {
    guild.isFull() ? showTips(lang(TEXT_FULL)) : reqGuildApply(guild.id);
}

void GuildController::onEnterGame() {
    reqGuildAllMsgList();
    askForBuildings();
}

// Marches and the small map tell his alliance's own from others.
void GuildController::askForBuildings() {
    if (!getModel().getIsHaveGuild()) return;
    // One request for each tab; each reply is handled by itself in
    // GuildReplies::onSCGuildBuildListGet.
    for (const ManorTab& tab : GUILD_MANOR_TAB_LIST) reqGuildBuildListGet(tab.tabIndex);
}

void GuildController::onJoined() {
    onEnterGame();
    openGuildView();
    // Set after the hall is opened, so the welcome comes after it. The direct call covers the case
    // that all data is already there; otherwise the flag stays up for the next update event.
    _isWelcomeDue = true;
    welcome();
}

// The alliance's name and its members may come after the news that the player is one of them.
void GuildController::welcome() {
    // The name goes into the text, and the player's own record must exist before his rank can be
    // asked. If either is missing, the flag stays set and a later event tries again.
    if (!_isWelcomeDue || kingData().guild.guildName.empty() || !getModel().getSelfGuildMemberVo()) return;
    // Cleared before anything opens, so that further updates of members or alliance do not repeat
    // the welcome.
    _isWelcomeDue = false;
    const auto welcomed = [] { fireGlobalEvent(Event::GuildWelcomed); };
    if (getModel().getSelfIsGuildMasert()) return openGuildCreateSuccessView(welcomed);
    // Both buttons' callbacks get the same function, so GuildWelcomed is fired whichever of them
    // runs.
    openTipsMessage({.msg = lang(TEXT_WELCOME, kingData().guild.guildName),
                     .okCallBack = welcomed,
                     .isShowCancel = false,
                     .cancelCallBack = welcomed});
}

// The order of the checks matters. A rally blocks everybody, an ordinary member goes on to the
// quit screen, and a master must hand over first while others remain. Only a master who is alone
// reaches the question about disbanding.
void GuildController::guildQuit() const {
    if (model<SceneModel>().isInTeam()) return openTipsMessage({.msg = lang(TEXT_IN_RALLY), .isShowCancel = false});
    if (!getModel().getSelfIsGuildMasert()) return openGuildQuitView();
    if (getModel().getGuildHaveOtherMember()) return showTips(lang(TEXT_HAND_OVER_FIRST));
    openTipsMessage({lang(TEXT_DISBAND), [this] { reqGuildQuit(); }});
}

// The event comes last, so its listeners find the models already emptied. Dropping the welcome
// flag keeps a late update from greeting a player who has left again.
void GuildController::onQuit() {
    _isWelcomeDue = false;
    getModel().resetData();
    getModel().invited.clear();
    model<GuildPreciousModel>().resetData();
    fireGlobalEvent(Event::GuildQuitAndCleanup);
}

// The recommendation

void GuildController::onMapChange(int sceneType) {
    // Stores the new scene and yields the old one. Going from world to city gives wasInWorld true
    // and continues; arriving in the city straight after login gives false and starts nothing.
    const bool wasInWorld = std::exchange(_isInWorld, sceneType == SceneDefine::WORLD_SCENE_TYPE);
    // The chance is given once. A further change of scene before the delay has run out stops the
    // timer, and since _isChangeMap stays true it is not started again.
    if (_isChangeMap) return _recommendTimer.stop();
    if (!wasInWorld || sceneType != SceneDefine::CITY_SCENE_TYPE) return;
    _isChangeMap = true;
    // The conditions are tested when the timer fires, not when it starts, because the player may
    // have joined an alliance or reached the level in the meantime. A list already awaited is not
    // asked for twice.
    _recommendTimer.after(RECOMMEND_AFTER, [this] {
        if (!guidance().mayOpen<GuildAddTipsView>()) return;
        if (!_isShowGuildAddTips && hasNeverJoined() && kingData().mainCityLevel >= getGuildRecommendCityLvlLimit())
            askForRecommendation();
    });
}

void GuildController::onCityLevel() {
    // Levels that arrive while the player's data is still loading are not advances and must not
    // trigger anything.
    if (!kingData().isInitFromServerFinish() || !hasNeverJoined()) return;
    const AttrChange* level = kingData().getCache(KING_MAINCITY_LEVEL);
    if (level && level->oldValue && level->oldValue->number == kingData().mainCityLevel) return;  // told once more
    if (!guidance().mayOpen<GuildAddTipsView>()) return;
    // Equality means the moment of reaching the level. With a limit of 5, going from 4 to 5 asks
    // and going from 5 to 6 does not, while the timer's test with >= would still accept 6.
    if (kingData().mainCityLevel != getGuildRecommendCityLvlLimit()) return;
    // Uses up the chance of the change of scenes too, so the player does not get a second
    // recommendation from there.
    _isChangeMap = true;
    askForRecommendation();
}

void GuildController::askForRecommendation() {
    // The list screen is fed by the same kind of reply, so this flag tells recommendFrom() that a
    // list is meant for it.
    _isShowGuildAddTips = true;
    reqGuildList("", {});
}

void GuildController::recommendFrom(const SC_GUILD_LIST& list) {
    // The flag is consumed by the first list that comes, so later lists open nothing. The player
    // may have joined an alliance while waiting, hence the second test.
    if (!std::exchange(_isShowGuildAddTips, false) || !hasNeverJoined()) return;
    // Takes the first alliance in sorted order that has room; if all are full, nothing is shown.
    for (const GuildVo& guild : GuildVo::sorted(list.guild_list))
        if (!guild.isFull()) return openGuildAddTipsView(guild);
}

// What is done to members

void GuildController::guildMemberOperationCallBack(int access, const GuildMemberVo& member) const {
    switch (access) {
        case ACCESS_GUILD_OK_ADD:
            // The limit is checked here first: with 50 of 50 members the player sees the tip and
            // no request is sent.
            if (getModel().getGuildMemberNum() >= kingData().guild.guildMaxMember) return showTips(lang(TEXT_FULL));
            return reqGuildApplyDispose(DISPOSE_TYPE::ACCEPT, member.playerID);
        case ACCESS_GUILD_REFUSE_ADD:
            return reqGuildApplyDispose(DISPOSE_TYPE::REFUSE, member.playerID);
        case ACCESS_GUILD_SHOT_OFF:
            return openGuildDeteleMemberView(member.playerID);
        case ACCESS_CHANGE_GUILD_CLASS:
            return openGuildChangeClassView(member);
        case ACCESS_GUILD_CANCEL_APPOINT:
            return cencelGuildMemberAppoint(member.playerID);
        case ACCESS_REPLACE_MASTER:
            return replaceGuildMaster(member.playerID);
        case ACCESS_GUILD_MAKE_OVER:
            return guildMasterMaskOver(member.playerID);
        case ACCESS_SOLDIERS_HELP:
            if (member.isAwayFor(getGuildMemberHelpTimeLimit())) return showTips(lang(TEXT_AWAY_TOO_LONG));
            return ctrl<SceneController>().reqGetGuildMemberHelpInfo(member.playerID);
        // These two are known but do nothing, without a tip, unlike unknown codes, which get the
        // "not open" message.
        case ACCESS_RESOURCE_HELP:
        case ACCESS_INVITATION_MOVEHOUSE:
            return;
        default:
            return showTips(lang(Texts::FEATURE_NOT_OPEN));
    }
}

void GuildController::cencelGuildMemberAppoint(Id64 player) const {
    // The callback keeps the id and not the pointer, because the member list may change while the
    // question is open. An unknown id asks nothing.
    if (const GuildMemberVo* member = getModel().getGuildMemberVoByID(player))
        openTipsMessage({lang(TEXT_CANCEL_APPOINTMENT, member->name, getPositionTitle(member->position)),
                         [this, player] { reqMemberClass(player, MEMBER_CLASS_3); }});
}

void GuildController::guildMasterMaskOver(Id64 player) const {
    if (const GuildMemberVo* member = getModel().getGuildMemberVoByID(player))
        openTipsMessage({lang(TEXT_HAND_OVER, member->name), [this, player] { reqMasterMakeOver(player); }});
}

void GuildController::replaceGuildMaster(Id64 masterId) const {
    const GuildMemberVo* master = getModel().getGuildMemberVoByID(masterId);
    const GuildMemberVo* self = getModel().getSelfGuildMemberVo();
    // The list may have changed since the screen was drawn: the target must still be master, and
    // the player must have a record and not be that master.
    if (!master || !master->getIsGuildMaster() || !self || self == master) return;
    const bool isHigh = isHighClass(self->memberClass);
    // Read once, so the price on the button is the one that is paid. The request is sent from the
    // callback of payCoins, not beside it.
    const int price = getReplaceGuildMasterNeedMoney();
    openTipsMessage(
        {.msg = lang(isHigh ? TEXT_REPLACE_HIGH_CLASS : TEXT_REPLACE_LOW_CLASS),
         .okCallBack = [this, price] { payCoins("replaceGuildMaster", price, [this] { reqMasterReplace(); }); },
         .okLabel = lang(TEXT_REPLACE),
         .okCustomParam = priceText(MoneyType::Coin, price),
         .okBtnGray = master->isAwayFor(isHigh ? getGuildMasterOffLine2() : getGuildMasterOffLine1()),
         .useSecond = true});
}

// What is done together

void GuildController::placeGuildBuildHander(int building) const {
    const GuildBuildRow& row = Game->Config.getConfig<GuildBuildRow>(building);
    // The right needed depends on the building's subtype, so a player may be allowed to place one
    // kind and not another.
    if (!getModel().getSelfIsAccess(getGuildBuildPlaceAccessBySubType(row.subtype)))
        return showTips(lang(TEXT_MAY_NOT));
    // Open dialogs are closed before the map is told to start placing. The event carries the range
    // and the id; no request is sent from here.
    Game->UI.closeAllDialogOpenUI();
    fireGlobalEvent(Event::PLACE_ON_MAP, {Placement::ALLIANCE_BUILD_TYPE, row.range, building});
}

void GuildController::research(int science) const {
    // A non-zero id means a science is being researched, and then a second one is refused without
    // asking the server.
    getModel().getGuildScienceResearchId() ? showTips(lang(TEXT_RESEARCH_RUNS)) : reqScience(science);
}

// Badges

int GuildController::isShowGuildMemberBtnRed() const {
    const GuildModel& guild = getModel();
    // Applicants count only for someone who may both accept and refuse. With 3 applicants and just
    // one of the two rights the badge shows 0.
    const bool decides = guild.getSelfIsAccess(ACCESS_GUILD_OK_ADD) && guild.getSelfIsAccess(ACCESS_GUILD_REFUSE_ADD);
    return decides ? guild.getGuildNewMemberNum() : 0;
}

int GuildController::isShowGuildDonateBtnRed() const {
    return kingData().getHasGuild() ? kingData().guild.normalDonateTime : 0;
}

int GuildController::isShowMainGuildBtnRed() const {
    const WarNews& wars = ask<WarNews>();
    // A plain sum, in which the first two parts are already zero for players they do not concern.
    // Two applicants, three donations and one call for help, with nothing else, give 6.
    return isShowGuildMemberBtnRed() + isShowGuildDonateBtnRed() + getModel().getHelpNum() + wars.getWarNum() +
           wars.hasNewWanted() + model<GuildPreciousModel>().getCanReceiveAwardNum();
}

}  // namespace corvanth
