/*
 * Takes the player from the login screen into the game by a chain of messages: doConnect, the
 * reply in onSCConnect, then either a full login (account, player list, select or create) or a
 * relogin with the saved session, both ending in onSCEnterGame. A dropped line starts repeated
 * attempts, while a kick from the server stops them and leads back to the login screen. The
 * handlers share the LoginModel, the _reconecting and _isSysKick flags and the timers, which
 * decide whether a failure is retried, reported or ignored. Before a first connection, the
 * platform login (where there is one) and the server list have to come in.
 */
#include "package/top/login/LoginController.h"

#include <algorithm>
#include <boost/json.hpp>
#include <random>

#include "config/Lang.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "config/defines/WorldTrouble.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/TimerManager.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/net/Network.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/model/GameData.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/tips/TipsController.h"
#include "package/top/gm/GMController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/hotupdate/HotUpdateController.h"
#include "package/top/login/model/RandomNameDefine.h"
#include "package/top/login/view/BulletinView.h"
#include "package/top/login/view/LoginView.h"
#include "package/top/login/view/RuntimeLogView.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"
#include "protocol/AccountProtocol.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/SysProtocol.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

class LoadingView;

namespace {

// With one call of tryReconnect at once and one each second after it, the 31st call gives up,
// about half a minute after the line was lost.
constexpr int RECONNECT_TIMES = 30;
constexpr float RECONNECT_PAUSE = 1, SDK_LOGIN_PAUSE = 2;
constexpr int RECONNECTED_STATE = 2;  // of SC_ENTER_GAME

constexpr int TEXT_NO_CONNECTION = 4532, TEXT_KICK_ELSEWHERE = 9001, TEXT_KICKED = 9002, TEXT_MAINTENANCE = 9003,
              TEXT_LINE_LOST = 9004, TEXT_BANNED = 9005, TEXT_BACK_TO_LOGIN = 9006, TEXT_NEW_VERSION = 27501;
constexpr int TEXT_LOGIN_FAILED = 501010, TEXT_NO_PLAYER = 501011, TEXT_NEEDS_LATER_GAME = 9009,
              TEXT_PAYMENT_LOST = 500066, TEXT_BEGINS_ANEW = 501036, TEXT_CANNOT_BE_SAVED = 501037,
              TEXT_NO_FOLDER = 501038;
// Codes of SC_ACCOUNT_LOGIN for which another sign would not help. A code listed here is refused
// at once with its own text; one that is not listed gets the retry with the first sign in
// onSCAccountLogin.
constexpr std::pair<int, int> TROUBLES[] = {{WORLD_NEEDS_LATER_GAME, TEXT_NEEDS_LATER_GAME},
                                            {WORLD_BEGINS_ANEW, TEXT_BEGINS_ANEW},
                                            {WORLD_CANNOT_BE_SAVED, TEXT_CANNOT_BE_SAVED},
                                            {WORLD_HAS_NO_FOLDER, TEXT_NO_FOLDER}};

std::int64_t deviceTime() { return nx::Engine::get().clock().deviceSeconds(); }

// The bounds of the distribution are both inclusive, hence the size less one: four words give an
// index from 0 to 3. The list must not be empty, as the unsigned subtraction would wrap round to a
// huge upper bound. The result is a view into the list, which has to outlive it.
template <class Words>
std::string_view anyOf(const Words& words) {
    std::random_device random;
    return words[std::uniform_int_distribution<std::size_t>(0, std::size(words) - 1)(random)];
}

// Both ends of the range count. The reasons in it share the maintenance text and make onSCSysKick
// fetch the list again.
bool changesServerList(int kickReason) {
    return kickReason >= KICKED_SERVERS_CHANGE && kickReason <= KICKED_SERVERS_CHANGE_LAST;
}

// The range is tested before the single reasons, so a reason inside it gives the maintenance text
// whatever the switch says. An unknown reason falls back to the text for a lost line.
int kickText(int reason) {
    if (changesServerList(reason)) return TEXT_MAINTENANCE;
    switch (reason) {
        case KICKED_ELSEWHERE:
            return TEXT_KICK_ELSEWHERE;
        case KICKED_BY_KEEPER:
            return TEXT_KICKED;
        case KICKED_FOR_MAINTENANCE:
            return TEXT_MAINTENANCE;
        case KICKED_BANNED:
            return TEXT_BANNED;
        default:
            return TEXT_LINE_LOST;
    }
}
// Of a saved world that nobody can play in; 0 for any other reason.
int troubleText(int code) {
    // The search compares only the first half of each pair, the code, and the second half is the
    // text to show.
    const auto trouble = std::ranges::find(TROUBLES, code, &std::pair<int, int>::first);
    return trouble == std::end(TROUBLES) ? 0 : trouble->second;
}

// Nobody knows whether the server has taken what was on its way, and its results are shown nowhere.
void tellOfLost(const std::vector<int32>& payments) {
    if (payments.empty()) return;
    const bool marched = std::ranges::count(payments, static_cast<int>(CS_WORLD_MARCH::ID), &int32::value) > 0;
    // The text is captured by value because the message may be shown much later, when the loading
    // screen closes and this function has long returned.
    const auto tell = [text = marched ? Texts::MARCH_LOST : TEXT_PAYMENT_LOST] { showTips(lang(text)); };
    if (!Game->UI.getIsOpenUI<LoadingView>()) return tell();
    ctrl<LoadingController>().setCloseCallback(tell);  // it would lie beneath
}

bool isSdkLogin() { return Game->Sdk.Info.platform.isSdkLogin; }

bool isAtLogin() { return Game->UI.getOpenUI<LoginView>(); }

// Without the web services' answer the login screen would wait for ever.
void offerRetry(std::function<void()> again) {
    // The player may have left the login screen by the time a request fails; then nobody waits for
    // the answer and no question is asked.
    if (!isAtLogin()) return;
    openTipsMessage({.msg = lang(TEXT_NO_CONNECTION),
                     .okCallBack = std::move(again),
                     .okLabel = lang(Texts::RETRY),
                     .isShowCancel = false,
                     .mustAnswer = true});
}

// A reply without the list, or with something other than an array in its place, gives no
// bulletins, and entries that are not objects are passed over. A malformed reply therefore never
// throws at the access to the list.
std::vector<std::string> bulletinsOf(const boost::json::object& data) {
    std::vector<std::string> bulletins;
    const boost::json::value* list = data.if_contains("bulletin_list");
    if (!list || !list->is_array()) return bulletins;
    for (const auto& bulletin : list->get_array())
        if (bulletin.is_object()) bulletins.push_back(nx::jsonText(bulletin.get_object(), "content"));
    return bulletins;
}

SdkUser::Role describeRole() {
    const LoginModel& login = model<LoginModel>();
    SdkUser::Role role{.serverId = login.server_id,
                       .serverName = login.server_name,
                       .serverIp = login.server_ip,
                       .account = login.user_name};
    // Before the global controller exists there is no player to describe, so the role goes out
    // with the server and the account only.
    const auto* global = findCtrl<GlobalController>();
    if (!global) return role;
    const KingData& king = global->kingData;
    role.time = gameData().getServerTime();
    role.playerId = king.kingId.text();
    role.playerName = king.kingName;
    role.guildName = king.guild.guildName;
    role.playerLevel = king.level;
    role.playerVip = king.getVip();
    role.gold = king.getMoneyByType(MoneyType::Gold);
    return role;
}

}  // namespace

void LoginController::registerSocketHandler() {
    listen(&LoginController::onSCDisconnect);
    listen(&LoginController::onSCDelay);
    listen(&LoginController::onSCConnect);
    listen(&LoginController::onSCSysPing);
    listen(&LoginController::onSCSysDate);
    listen(&LoginController::onSCSysKick);
    listen(&LoginController::onSCLoginLost);
    listen(&LoginController::onSCCheckVersion);
    listen(&LoginController::onSCSysError);
    listen(&LoginController::onSCGmCommand);
    listen(&LoginController::onSCGmList);
    listen(&LoginController::onSCAccountLogin);
    listen(&LoginController::onSCAccountPlayerList);
    listen(&LoginController::onSCCreatePlayer);
    listen(&LoginController::onSCEnterGame);
}

// Hangs the login onto the platform's callbacks: a finished platform login goes on in
// onPlatformLogin, and a logout there takes the same way back as any other return to the login
// screen.
void LoginController::init() {
    ControllerOf::init();
    Game->uploadError = WebUtil::uploadError;
    Game->Sdk.User.role = describeRole;
    Game->Sdk.User.loggedIn = [this] { onPlatformLogin(); };
    Game->Sdk.User.loggedOut = [this] { doBackLogin(); };
    WebUtil::uploadLoginStep(LOGIN_STEP_OPEN);
}

void LoginController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_LEVEL, &LoginController::onLevelChange);
}

void LoginController::onLevelChange(const LevelChange& change) {
    // Without a previous value there was no change to compare with, and a level that stays or
    // falls is not reported. From 4 to 5 is reported, 5 to 5 is not.
    if (change.preVal && kingData().level > *change.preVal) Game->Sdk.User.notifyLevelChange();
}

std::vector<std::function<void()>> LoginController::getStartTasks() {
    const auto reqSDKInit = [] {
        if (!isSdkLogin()) return;
        addLogMsg("SDK 初始化");
        Game->Sdk.User.login();
    };
    return {WebUtil::requestPhoneIP, reqSDKInit};
}

// The access token from the web login becomes the first sign of the chain before the server list
// is asked for, so it is in place when the player can choose a server and connect. A failed web
// login offers a retry that goes back to the platform instead of repeating the same request. The
// bulletins are requested without waiting for either.
void LoginController::onPlatformLogin() {
    WebUtil::uploadLoginStep(LOGIN_STEP_SDK_LOGIN);
    const auto goOn = [this](const std::string& accessToken) {
        addLogMsg("后台登录成功，请求后台服务器列表");
        WebUtil::uploadLoginStep(LOGIN_STEP_WEB_LOGIN);
        Game->Sdk.User.loginRsp(Game->Sdk.Info.sdkUid, accessToken);
        getModel().beginSigns(accessToken);
        reqServerList();
    };
    WebUtil::requestLogin(goOn, [] { offerRetry([] { Game->Sdk.User.login(); }); });  // for a fresh token
    reqNotice();
}

void LoginController::startedUp() {
    _isStartedUp = true;
    if (!Game->Sdk.isScripted && !Game->Files.canWrite()) showErrorUI(lang(TEXT_NO_FOLDER));
    // With a platform login the server list has to wait, as onPlatformLogin asks for it once the
    // web login has succeeded. Without one nothing stands in the way and the list is requested at
    // once.
    if (isSdkLogin()) {
        addLogMsg("请求sdk登录");
        reqSDKLogin();
    } else {
        reqServerList();
    }
}

bool LoginController::onBackKey() {
    auto* view = Game->UI.getOpenUI<LoginView>();
    // The key is used up only when the login screen is on top and onCloseServerList returns true;
    // otherwise the result is false.
    return view && Game->UI.isTopingUI(view->getName()) && view->onCloseServerList();
}

void LoginController::doConnect() {
    ctrl<TipsController>().showWaiting(true);
    // tryReconnect reads this flag as well: while it is false, each tick starts another
    // connection.
    getModel().connected = false;
    WebUtil::uploadLoginStep(LOGIN_STEP_CONNECT_START);
    // Only a login by hand gets the timeout. While reconnecting, the count in tryReconnect sets
    // the limit, and a timeout here would end the attempts too early through refuse.
    if (!_reconecting) _loginTimer.after(LOGIN_TIMEOUT, [this] { refuse(lang(TEXT_NO_CONNECTION)); });
    sendMsg(CS_CONNECT{getModel().server_ip, getModel().getPort()});
}

void LoginController::doDisconnect() {
    getModel().connected = false;
    Game->Network.disconnect();
}

// Forgetting the player and going offline make the next connection a whole login, since
// onSCConnect would otherwise try to return with the old session. Stopping both the login timer
// and the reconnect timer keeps a late tick from acting on the login screen.
void LoginController::doBackLogin() {
    Game->UI.closeAllTopUI();
    gameData().loginStatus = LOGIN_STATUS_OFFLINE;
    getModel().forgetPlayer();
    doDisconnect();
    _loginTimer.stop();
    Game->doBackLogin();
    clearReconnect();
    // The login screen opens a frame later, when the closing of the other screens and the rest of
    // this method have run.
    Game->TimerManager.delayToNextFrame([] { Game->UI.openUI<LoginView>(); });
}

// Flag, timer and counter belong together: a counter left at 12, say, would leave the next loss
// only 18 attempts of its 30.
void LoginController::clearReconnect() {
    _reconecting = false;
    _reloginTimer.stop();
    _connectNum = 0;
}

void LoginController::giveUp() {
    doDisconnect();  // first, as closing screens may still ask for something
    // A player who is still at the login screen stays there with the chosen server and account,
    // and only the timeout has to end. From anywhere else the whole way back is needed.
    isAtLogin() ? _loginTimer.stop() : doBackLogin();
    ctrl<TipsController>().showWaiting(false);
}

// The message comes after giveUp, because the way back closes the top screens and could take an
// earlier message with it.
void LoginController::refuse(const std::string& why) {
    giveUp();
    showErrorUI(why);
}

void LoginController::showErrorUI(const std::string& text) {
    ctrl<TipsController>().showWaiting(false);
    openTipsMessage({.msg = text, .isShowCancel = false});
}

void LoginController::showUpdateProgress(const UpdateProgress& progress) const {
    if (auto* view = Game->UI.getOpenUI<LoginView>()) view->refreshUpdateProgress(progress);
}

BaseView* LoginController::openRuntimeLogView() const { return Game->UI.openUI<RuntimeLogView>(); }

void LoginController::onSCConnect(const SC_CONNECT& msg) {
    if (msg.ret != 0) {
        // A failed attempt while reconnecting stays silent: connected is still false, so the next
        // tick of tryReconnect simply tries again.
        if (!_reconecting) refuse(lang(TEXT_NO_CONNECTION));
        return;
    }
    checkClickIsNewVersion();
    WebUtil::uploadLoginStep(LOGIN_STEP_CONNECT);
    LoginModel& login = getModel();
    login.connected = true;
    // The time has to be set before updateSign, which hashes it, and CSAccountLogin sends the same
    // stored value. Reading the clock again for the message could give another second than the one
    // in the sign.
    login.time = std::min<std::int64_t>(deviceTime(), std::numeric_limits<std::int32_t>::max());  // or it is not sent
    login.updateSign();
    // The mark of a kick lasts until a new connection stands, so that the disconnection that may
    // follow a kick does not start the reconnecting.
    _isSysKick = false;
    // onSCDisconnect sets this status only when both the player and the session are known. Without
    // a player there is nobody to come back as, and the account logs in from the start.
    if (gameData().loginStatus == LOGIN_STATUS_DISCONNECT && login.playerId) {
        CSAccountRelogin();
    } else {
        CSAccountLogin();
    }
}

// User name and time go out exactly as they went into the sign, so neither may change between
// updateSign and this message.
void LoginController::CSAccountLogin() {
    const LoginModel& login = getModel();
    const SdkInfo::Platform& sdk = Game->Sdk.Info.platform;
    const SdkInfo::Device& device = Game->Sdk.Info.device;
    const CS_ACCOUNT_LOGIN msg{.time = login.time,
                               .server_id = login.server_id,
                               .user_name = login.user_name,
                               .platform_id = std::to_string(sdk.pf_id),
                               .channel_id = std::to_string(sdk.channel),
                               .sub_channel_id = std::to_string(sdk.subChannel),
                               .infant = WebUtil::ADULT,
                               .device_imei = device.deviceId,
                               .device_id = device.deviceId,
                               .device_type = device.model,
                               .system_type = WebUtil::getDevOS(),
                               .sign = login.sign};
    sendMsg(msg);
    addLogMsg("账号登录信息： server_id=" + std::to_string(login.server_id) + " user_name=" + msg.user_name +
              " pf_id=" + msg.platform_id + " channel=" + msg.channel_id + " subChannel=" + msg.sub_channel_id +
              " adult=" + std::to_string(WebUtil::ADULT) + " deviceId=" + msg.device_id + " model=" + msg.device_type +
              " devos=" + std::to_string(WebUtil::getDevOS()));
}

// Passes the session from the last SC_ENTER_GAME in place of a sign. The answer is handled in
// onSCEnterGame, where the state tells it from a full login.
void LoginController::CSAccountRelogin() {
    const LoginModel& login = getModel();
    sendMsg(CS_ACCOUNT_RELOGIN{login.user_name, login.userId, login.playerId, login.session});
}

void LoginController::CSCheckVersion(const std::string& md5) { sendMsg(CS_CHECK_VERSION{md5}); }

// A refused sign is retried once at most. If the latest sign was made from an earlier link, the
// chain goes back to its first sign and a new connection is made; that connection signs from the
// first, so a second refusal finds nothing left to go back to and ends in refuse. The new
// connection is needed because the sign is renewed in onSCConnect.
void LoginController::onSCAccountLogin(const SC_ACCOUNT_LOGIN& msg) {
    if (const int trouble = troubleText(msg.code)) return refuse(lang(trouble));
    if (msg.code != 0) {
        // A server that has begun anew, or has missed a link of the chain, knows only its first sign.
        if (!getModel().beginSignsAnew()) return refuse(lang(TEXT_LOGIN_FAILED));
        doDisconnect();
        return doConnect();
    }
    getModel().userId = msg.user_id;
    sendMsg(CS_ACCOUNT_PLAYER_LIST{});
}

void LoginController::onSCAccountPlayerList(const SC_ACCOUNT_PLAYER_LIST& msg) {
    if (msg.player_list.empty()) {
        getModel().playerId = {};  // or a later relogin would ask for the last account's player
        gameData().setIsCreatePlayer(true);
        WebUtil::uploadLoginStep(LOGIN_STEP_ENTER_CREATE);
        return sendMsg(CS_CREATE_PLAYER{createRoleName()});
    }
    // The first player of the list is taken without asking, and its id is also what a later
    // relogin sends.
    getModel().playerId = msg.player_list.front().player_id;
    sendMsg(CS_ACCOUNT_SELECT_PLAYER{getModel().playerId});
}

std::string LoginController::createRoleName() const {
    return std::string(anyOf(RandomNameDefine::name1)).append(anyOf(RandomNameDefine::manName));
}

void LoginController::onSCCreatePlayer(const SC_CREATE_PLAYER& msg) {
    // The code goes into the text, so that the player can pass it on.
    if (msg.code != 0) return refuse(lang(TEXT_NO_PLAYER, msg.code.value()));
    WebUtil::uploadLoginStep(LOGIN_STEP_CREATE);
}

// The end of both ways in, told apart by the state. A refused full login says why, while a refused
// relogin is only logged and goes back to the login screen.
void LoginController::onSCEnterGame(const SC_ENTER_GAME& msg) {
    const bool isReconnect = msg.state == RECONNECTED_STATE;
    if (msg.code != 0) {
        if (!isReconnect) return refuse(lang(TEXT_LINE_LOST));
        logError("the server lets nobody back in, code " + std::to_string(msg.code));
        return giveUp();
    }
    // Read before clearReconnect resets the flag. It differs from isReconnect when the line was
    // lost before a player or session was known: the way back was then a full login, yet payments
    // may still have been lost.
    const bool isBack = _reconecting;  // a new player too, though by a whole login
    _loginTimer.stop();
    clearReconnect();
    LoginModel& login = getModel();
    login.saveAccountHistory();
    WebUtil::uploadLoginStep(LOGIN_STEP_ENTER_GAME_FIRST);
    WebUtil::uploadLoginStep(LOGIN_STEP_ENTER_GAME);
    // Kept for the next lost line: onSCDisconnect looks whether it is empty, and CSAccountRelogin
    // sends it.
    login.session = msg.session;
    if (isReconnect) {
        Game->reconnect();
        gameData().preReconnectTime = deviceTime();
        fireGlobalEvent(Event::RECONNECTED);
    } else {
        ctrl<LoadingController>().showLoading(LoadingType::EnterCity);
    }
    Game->UI.closeUI<LoginView>();
    ctrl<TipsController>().showWaiting(false);
    Game->Sdk.Push.setAccount(login.user_name);
    Game->Sdk.Push.setTag(login.playerId.text());
    fireGlobalEvent(Event::EnterGameScene, {isReconnect});
    Game->UI.catchUp();
    // Comes last because it looks for an open loading screen, which showLoading above may just
    // have opened, and then waits for that to close.
    if (isBack) tellOfLost(_lostPayments);
}

void LoginController::onSCDisconnect(const SC_DISCONNECT& msg) {
    logWarn("connection lost, reason " + std::to_string(msg.reason));
    LoginModel& login = getModel();
    login.connected = false;
    // After a kick nobody is to be brought back by itself. During the attempts a further loss must
    // not start the count anew, nor replace the payments noted at the first loss.
    if (_isSysKick || _reconecting) return;  // the next attempt follows in its time
    if (isAtLogin()) {
        // A running timer means that a login was under way and has now failed. Without one, a lost
        // line at the login screen disturbs nobody.
        if (_loginTimer.isRunning()) refuse(lang(TEXT_NO_CONNECTION));
        return;
    }
    // Coming back with a session takes both the player's id and the session itself. If either is
    // missing, the status makes onSCConnect do a whole login instead.
    gameData().loginStatus = login.playerId && !login.session.empty() ? LOGIN_STATUS_DISCONNECT : LOGIN_STATUS_OFFLINE;
    _lostPayments = msg.lost_payments;
    doDisconnect();
    clearReconnect();
    // Set before the first attempt, since doConnect would otherwise start the login timeout. It
    // also has to follow clearReconnect, which resets it.
    _reconecting = true;
    tryReconnect();
    _reloginTimer.every(RECONNECT_PAUSE, [this] { tryReconnect(); });
    Game->disconnect();
}

// Once a second. While a connection stands and the server still owes its answer, it only lets the time pass.
void LoginController::tryReconnect() {
    // The count rises with each tick, also with those that only wait, so a server that accepts the
    // connection but never answers is given up on too.
    if (++_connectNum > RECONNECT_TIMES) return giveUp();
    if (!getModel().connected) doConnect();
}

// Ends the attempts and the timeout before asking the player, as either could otherwise connect
// again or put up a second message behind the question. The way back to the login screen starts
// only with the player's answer.
void LoginController::onSCSysKick(const SC_SYS_KICK& msg) {
    clearReconnect();
    _loginTimer.stop();
    _isSysKick = true;
    if (auto* guiding = findCtrl<GuideController>()) guiding->setCloseNewerGuide();
    if (changesServerList(msg.reason) && Game->Settings.IsWebServer) {
        // Fetches the list for all groups, so that the login screen has the new servers when the
        // player comes back to it. No failure callback is given.
        WebUtil::requestServerList(
            {}, [this](const boost::json::object& reply) { getModel().parseServerListData(WebUtil::dataOf(reply)); });
    }
    ctrl<TipsController>().showWaiting(false);  // it would lie over the question
    openTipsMessage({.msg = lang(kickText(msg.reason)),
                     .okCallBack = [this] { doBackLogin(); },
                     .okLabel = lang(TEXT_BACK_TO_LOGIN),
                     .isShowCancel = false,
                     .mustAnswer = true,
                     .useSecond = true});
}

void LoginController::onSCSysPing(const SC_SYS_PING& msg) { gameData().setServerTime(msg.time); }

void LoginController::onSCSysDate(const SC_SYS_DATE& msg) {
    gameData().setServerTime(msg.time);
    gameData().openTime = msg.open_date;
}

void LoginController::onSCSysError(const SC_SYS_ERROR& msg) {
    const Markup text = langTable(msg.lan_id, msg.params);
    // An error without a text in the table is passed over, as an empty tip would tell nothing.
    if (!text.empty()) showTips(text);
}

void LoginController::onSCGmCommand(const SC_GM_COMMAND& msg) { ctrl<GMController>().onSCGmCommand(msg.result); }

void LoginController::onSCGmList(const SC_GM_LIST& msg) { ctrl<GMController>().onSCGmList(msg.gm_list); }

void LoginController::reqSDKLogin() {
    if (!isSdkLogin()) return;
    const auto attempt = [this] {
        if (!Game->Sdk.Info.loginToken.empty()) return _sdkLoginTimer.stop();
        addLogMsg("SDK 登录 ");
        Game->Sdk.User.login();
    };
    // The timer is started before the first attempt on purpose: if a token is there already, the
    // stop inside the attempt ends this timer. The other way round the stop would come too early
    // and the timer would run on to its next tick.
    _sdkLoginTimer.every(SDK_LOGIN_PAUSE, attempt);
    attempt();
}

void LoginController::reqServerList(std::function<void()> done, std::optional<int> group) {
    // The view is looked up when the answer comes, not when the request goes out, as the login
    // screen may have closed in the meantime.
    const auto show = [] {
        auto* view = Game->UI.getOpenUI<LoginView>();
        if (!view) return;
        isSdkLogin() ? view->onSDKLoginSuccess() : view->refreshPanel();
    };
    if (!Game->Settings.IsWebServer) return show();
    const auto take = [this, show, done](const boost::json::object& reply) {
        WebUtil::uploadLoginStep(LOGIN_STEP_SERVER);
        getModel().parseServerListData(WebUtil::dataOf(reply));
        addLogMsg("请求服务器列表成功");
        addLogMsg(nx::printJson(reply, "<br/>"));
        show();
        if (done) done();
    };
    // The retry carries the same callback and group, so whoever asked still gets the call after a
    // later success.
    WebUtil::requestServerList(group, take, [=, this] { offerRetry([=, this] { reqServerList(done, group); }); });
}

void LoginController::reqNotice() {
    WebUtil::requestLoginBulletin([](const boost::json::object& reply) {
        // The login screen is checked when the reply arrives, so that late bulletins do not open
        // over the game.
        if (isAtLogin()) Game->UI.openUI<BulletinView>(nullptr, bulletinsOf(WebUtil::dataOf(reply)));
    });
}

// Runs at each connection that succeeds, so a player who comes back after a lost line also learns
// of a new version. A check that fails says nothing and does not hold up the login.
void LoginController::checkClickIsNewVersion() {
    if (!Game->Settings.IsUpdate || !Game->Sdk.isPhone()) return;  // only a phone would update at the restart
    ctrl<HotUpdateController>().getLogic().checkVersion([](bool ok, bool isNewest) {
        if (!ok || isNewest) return;
        openTipsMessage({.msg = lang(TEXT_NEW_VERSION),
                         .okCallBack = [] { ctrl<HotUpdateController>().restartToUpdate(); },
                         .isShowCancel = false,
                         .mustAnswer = true});
    });
}

}  // namespace corvanth
