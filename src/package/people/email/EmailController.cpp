/*
 * Passes mail between the server and EmailModel and opens the screens for it. Requests go out
 * through ask(); replies arrive in the onSC handlers, which store them in the model first and then
 * announce them or open a screen. A mail fetched in full is opened by the same opener that asked
 * for it, now finding it in the model. On entering the game scene the lists are requested again,
 * and on return to the login whatever was still waiting to open is dropped.
 */
#include "package/people/email/EmailController.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/base/TypeName.h"
#include "core/events/SessionEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/LogUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/people/email/model/MapLink.h"
#include "platform/scene/Touch.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// Sends any request and logs its type name, so requests made through here leave a trace in the
// log.
template <class Request>
void ask(const Request& request) {
    logInfo(typeName<Request>());
    sendMsg(request);
}

// Listeners hear about new mail only if there are ids to report; an update that adds none stays
// silent.
void announceNew(int kind, std::vector<int> ids) {
    if (!ids.empty()) fireGlobalEvent(Event::UpdateNewMailFight, {kind, std::move(ids)});
}

}  // namespace

void EmailController::init() {
    BaseController::init();
    // Chat reaches the mailbox through these two hooks instead of through this class. A shared
    // report is requested with SHARED_REPORT, and its answer comes back as one of the share
    // messages.
    Game->ChatUtil.requestSharedMail = [this](int kind, Id64 mail) {
        CSRequestMail(kind, static_cast<int>(mail.value), SHARED_REPORT);
    };
    Game->ChatUtil.gotoTilePoint = [](int x, int y) { ctrl<SceneController>().gotoTilePoint({x, y}, true); };
    // An empty player opens the conversation screen without requesting a chat room.
    Game->KeybordManager.addKey(nx::Key::F8, [this] { openPersonMsg({}); });
}

void EmailController::handleEmailTouchEvent(std::string_view value, const std::function<void()>& followed) {
    const std::vector<int> numbers = MapLink::numbersOf(value);
    // Anything shorter than three numbers or with another leading number is ignored, and then
    // followed is not called either. For "1|20|35" the target is x 20, y 35; numbers after the
    // third are disregarded.
    if (numbers.size() < 3 || numbers[0] != GOTO_MAP) return;
    ctrl<SceneController>().gotoTilePoint({numbers[1], numbers[2]}, true);
    if (followed) followed();
}

void EmailController::backLogin() {
    // The queued screens belong to the session that is ending, so neither the timer nor the queue
    // may outlive it.
    _openTimer.stop();
    _waitingScreens.clear();
    _showsWaitSign = false;
}

void EmailController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::EnterGameScene, &EmailController::onEnterGameScene);
    addGlobalEventHandler(Event::UpdateMail, &EmailController::onUpdateMail);
}

// A message without a listen() here does not reach its handler, so a new handler needs a line in
// this list. The two share handlers are defined beside the openers in EmailOpeners.cpp.
void EmailController::registerSocketHandler() {
    listen(&EmailController::onSCMailList);
    listen(&EmailController::onSCDeleteMail);
    listen(&EmailController::onSCUpdateMsg);
    listen(&EmailController::onSCUpdateGuildMsg);
    listen(&EmailController::onSCUpdatePrivateMsg);
    listen(&EmailController::onSCUpdateReportBattle);
    listen(&EmailController::onSCUpdateReportMonster);
    listen(&EmailController::onSCUpdateReportResource);
    listen(&EmailController::onSCMsgList);
    listen(&EmailController::onSCMsgGuildList);
    listen(&EmailController::onSCMsgPrivateList);
    listen(&EmailController::onSCReportListBattle);
    listen(&EmailController::onSCReportListMonster);
    listen(&EmailController::onSCReportListResource);
    listen(&EmailController::onSCMsg);
    listen(&EmailController::onSCGuildMsg);
    listen(&EmailController::onSCFightReport);
    listen(&EmailController::onSCSpyReport);
    listen(&EmailController::onSCHospitalReport);
    listen(&EmailController::onSCFightReportShare);
    listen(&EmailController::onSCSpyReportShare);
}

void EmailController::onEnterGameScene() {
    // Must come before the requests, so that the rows already held are marked before any answer
    // updates them.
    getModel().doubtRows();
    for (int kind : {REPORT_BATTLE, MSG_SYS, REPORT_WILD, REPORT_RES, MSG_UNION, MSG_SELF}) CSRequestMailList(kind);
    // This list is asked for when it is opened empty. One that holds some would miss what came while the line was down.
    if (getModel().getLoadedNum(MSG_ACTIVITY) > 0) CSRequestMailList(MSG_ACTIVITY);
}

void EmailController::onUpdateMail(const MailChange& change) {
    // The model decides whether a further page is due. onSCDeleteMail() fires this event too, so
    // deleting rows can lead to the next page being fetched.
    if (getModel().takeDuePage(change.type)) CSRequestMailList(change.type);
}

void EmailController::CSRequestMailList(int kind) const { ask(CS_REQUEST_MAIL_LIST{kind}); }

void EmailController::CSDeleteMail(int kind, const std::vector<int>& ids) const {
    // The message has its own id container, so the ids are copied into it.
    ask(CS_DELETE_MAIL{kind, {ids.begin(), ids.end()}});
}

void EmailController::CSExtractMail(int kind, const std::vector<int>& ids) const {
    ask(CS_EXTRACT_MAIL{kind, {ids.begin(), ids.end()}});
}

void EmailController::CSLockMail(int kind, LockState state, int id) const { ask(CS_LOCK_MAIL{kind, state, id}); }

void EmailController::CSRequestMail(int kind, int id, ReadSource source) const {
    ask(CS_REQUEST_MAIL{kind, id, source});
}

void EmailController::CSRequestChatRoom(Id64 player) const { ask(CS_REQUEST_CHAT_ROOM{player}); }

void EmailController::CSReportShare(ReportType type, int id) const { ask(CS_REPORT_SHARE{type, id}); }

bool EmailController::sendPersonMsg(const std::string& text, int chatId) const {
    // Empty text counts as blank as well, since nothing is found in it either. Just the space
    // character is skipped: a text holding a tab is sent.
    const bool isBlank = text.find_first_not_of(' ') == text.npos;
    if (isBlank)
        showTips(lang(Texts::MESSAGE_IS_BLANK));
    else
        ask(CS_MSG_CHAT_SEND{chatId, text});
    return !isBlank;
}

// Works on the rows loaded so far, so the number can grow as further pages arrive.
int EmailController::getRewardNum(int kind) const {
    return static_cast<int>(std::ranges::count_if(getModel().getMailList(kind), &MsgListVo::hasGift));
}

EmailController::Reddot EmailController::isMainUIReddot() const {
    int unread = 0;
    // Relies on the kinds being numbered from 1 to KIND_COUNT without gaps. Unread counts of 2, 0
    // and 3 make a lit dot with 5.
    for (int kind = 1; kind <= KIND_COUNT; ++kind) unread += getUnreadNum(kind);
    return {unread > 0, unread};
}

const BattleReportListVo* EmailController::getTargetSpyReport(Id64 player) const {
    // The first match is returned, so getting the newest rests on the model keeping its reports
    // newest first.
    for (const BattleReportListVo& row : getModel().getBattleReports())
        if (row.isSpyType() && row.target_id == player && row.isAttack()) return &row;
    return nullptr;
}

void EmailController::onSCMailList(const SC_MAIL_LIST& msg) { getModel().updateMailStatusList(msg.mail_list); }

void EmailController::onSCDeleteMail(const SC_DELETE_MAIL& msg) {
    // An answer without ids means nothing was removed, so no event is fired and open screens stay.
    if (msg.delete_ids.empty()) return;
    // The model drops the mails before the event, so that listeners redraw from the shortened
    // list. The screens are closed by kind and not by id: one showing a different mail of this
    // kind closes too.
    getModel().delMail(msg.type, EmailModel::Ids(msg.delete_ids.begin(), msg.delete_ids.end()));
    fireGlobalEvent(Event::UpdateMail, {msg.type, {}});
    closeScreensOf(msg.type);
}

// Updates carry a new unread count and may announce ids, here and for the battle and monster
// reports. Resource reports, alliance mail and private messages update the model without that
// event.
void EmailController::onSCUpdateMsg(const SC_UPDATE_MSG& msg) {
    announceNew(msg.type, getModel().updateMailList(msg.type, msg.unread_mail, msg.mail_num, msg.msg_data_list));
}

void EmailController::onSCUpdateReportBattle(const SC_UPDATE_REPORT_BATTLE& msg) {
    announceNew(msg.type, getModel().updateMailList(msg.type, msg.unread_report, msg.report_num, msg.report_list));
}

void EmailController::onSCUpdateReportMonster(const SC_UPDATE_REPORT_MONSTER& msg) {
    announceNew(msg.type, getModel().updateMailList(msg.type, msg.unread_report, msg.report_num, msg.report_list));
}

void EmailController::onSCUpdateReportResource(const SC_UPDATE_REPORT_RESOURCE& msg) {
    getModel().updateMailList(msg.type, msg.unread_report, msg.report_num, msg.report_list);
}

void EmailController::onSCUpdateGuildMsg(const SC_UPDATE_GUILD_MSG& msg) {
    getModel().updateMailList(msg.type, msg.unread_mail, msg.mail_num, msg.msg_data_list);
}

// Private messages go through an overload that takes no unread count.
void EmailController::onSCUpdatePrivateMsg(const SC_UPDATE_PRIVATE_MSG& msg) {
    getModel().updateMailList(msg.type, msg.mail_num, msg.msg_data_list);
}

// A requested page carries no unread count. The empty value tells the model so, and nothing is
// announced as new, since the player is just loading what he already had.
void EmailController::onSCMsgList(const SC_MSG_LIST& msg) {
    getModel().updateMailList(msg.type, {}, msg.mail_num, msg.msg_data_list);
}

void EmailController::onSCMsgGuildList(const SC_MSG_GUILD_LIST& msg) {
    getModel().updateMailList(msg.type, {}, msg.mail_num, msg.msg_data_list);
}

void EmailController::onSCMsgPrivateList(const SC_MSG_PRIVATE_LIST& msg) {
    getModel().updateMailList(msg.type, msg.mail_num, msg.msg_data_list);
}

void EmailController::onSCReportListBattle(const SC_REPORT_LIST_BATTLE& msg) {
    getModel().updateMailList(msg.type, {}, msg.report_num, msg.report_list);
}

void EmailController::onSCReportListMonster(const SC_REPORT_LIST_MONSTER& msg) {
    getModel().updateMailList(msg.type, {}, msg.report_num, msg.report_list);
}

void EmailController::onSCReportListResource(const SC_REPORT_LIST_RESOURCE& msg) {
    getModel().updateMailList(msg.type, {}, msg.report_num, msg.report_list);
}

void EmailController::onSCMsg(const SC_MSG& msg) {
    // One message type serves two kinds of mail; others are dropped, because there is no screen to
    // choose for them.
    if (msg.type != MSG_ACTIVITY && msg.type != MSG_SYS) return;
    // Stored before opening, because the opener looks the mail up by kind and id. If it were not
    // there, the opener would request it again.
    getModel().addMail(msg.type, msg.id, msg);
    msg.type == MSG_SYS ? openSysMsg(msg.id) : openActivityMsg(msg.id);
}

void EmailController::onSCGuildMsg(const SC_GUILD_MSG& msg) {
    getModel().addMail(MSG_UNION, msg.id, msg);
    openUnionMsg(msg.id);
}

void EmailController::onSCFightReport(const SC_FIGHT_REPORT& msg) {
    // The three battle answers share REPORT_BATTLE but are stored as different types. Each has to
    // match the type its opener asks cachedOrAsked() for, hence the conversion here.
    getModel().addMail(REPORT_BATTLE, msg.id, FightReportVo(msg));
    openFightReport(msg.id);
}

void EmailController::onSCSpyReport(const SC_SPY_REPORT& msg) {
    getModel().addMail(REPORT_BATTLE, msg.id, SpyReportVo(msg));
    openSpyReport(msg.id);
}

void EmailController::onSCHospitalReport(const SC_HOSPITAL_REPORT& msg) {
    getModel().addMail(REPORT_BATTLE, msg.id, msg);
    openHospitalReport(msg.id);
}

}  // namespace corvanth
