/*
 * Runs the login screen in three states: progress of the preparations, typing an account's name,
 * and the chosen server with the button into the game. refreshPanel picks the state from the
 * controller, the SDK and the remembered login, and show() switches the widgets to it. A server is
 * chosen through showLogin, which keeps a copy in _server. enterServer checks that copy, hands
 * server and name to the model and starts the connection. _accountName and _server are cleared
 * together, in refreshPanel and onLogout, so an old name does not stay with a new choice.
 */
#include "package/top/login/view/LoginView.h"

#include <cstdio>

#include "config/Effects.h"
#include "config/Lang.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/WebUtil.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/top/hotupdate/HotUpdateController.h"
#include "package/top/login/LoginController.h"
#include "package/top/login/view/PhoneCheckView.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_SERVER = 27503, TEXT_NO_RECOMMENDED = 27504, TEXT_NO_NAME = 27505, TEXT_CHOOSE_SERVER = 27506,
              TEXT_MAINTENANCE = 27507, TEXT_UPDATING = 27508;
constexpr int TEXT_SMOOTH = 501012, TEXT_BUSY = 501013, TEXT_FULL = 501014, TEXT_CLOSED = 501015,
              TEXT_OPENS_AT = 501019, TEXT_ACCOUNT = 501020, TEXT_VERSIONS = 501021, TEXT_PLAYED_ELSEWHERE = 501040,
              TEXT_LAST_ACCOUNT = 501041;
constexpr int DEBUG_CLICKS = 15;

struct Load {
    const char* picture;
    int text;
    nx::ColourValue color;
};
// The rows stand in the order of styleStatus, 0 to 3, because loadOf uses that number as the
// index.
constexpr Load LOADS[] = {{"loginui_dot_green.png", TEXT_SMOOTH, ColorUtil::GREEN},
                          {"loginui_dot_yellow.png", TEXT_BUSY, ColorUtil::ORANGE},
                          {"loginui_dot_red.png", TEXT_FULL, ColorUtil::RED},
                          {"loginui_dot_gray.png", TEXT_CLOSED, ColorUtil::GRAY2}};
constexpr int MAINTENANCE = 3;

// A closed server gets row 3 whatever its styleStatus says. An open one with an unknown value,
// such as -1 or 7, falls back to row 0, so the index stays inside the table.
const Load& loadOf(const ServerVo& server) {
    const bool isKnown = server.styleStatus >= 0 && server.styleStatus <= MAINTENANCE;
    return LOADS[server.state == SERVER_CLOSED ? MAINTENANCE : isKnown ? server.styleStatus : 0];
}

// Cuts the text at 95 characters and the final zero. The arguments must fit the format exactly,
// since they go through C varargs without conversion: a %d needs an int, a %.2f a double.
template <class... Args>
std::string print(const char* format, Args... args) {
    char text[96];
    std::snprintf(text, sizeof text, format, args...);
    return text;
}

}  // namespace

LoginModel& LoginView::login() const { return model<LoginModel>(); }

void LoginView::bindAllEvents() {
    bindClick("btn_start", &LoginView::onLoginClick);
    bindClick("wt_server", &LoginView::showChooseServer);
    bindClick("btn_serverlist_close", [this] { onCloseServerList(); });
    bindClick("btn_logout", &LoginView::onLogout);
    bindClick("btn_bulletin", [] { ctrl<LoginController>().reqNotice(); });
    bindClick("btn_phone", [] { Game->UI.openUI<PhoneCheckView>(); });
    bindClick("wt_showtips", &LoginView::onTipsClick);
    bindClick("btn_debug_close", [this] { setVisible("wt_debug", false); });
    bindEvent("pb_bar", &nx::ProgressBar::ValueChanged, &LoginView::onBarChanged);
}

void LoginView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SDK_LOGIN_SUCCESS, &LoginView::onSDKLoginSuccess);
}

void LoginView::initUI() {
    Game->ScreenAdapter.scaleToNoBorder(get("img_bg"));
    setVisible("btn_phone", Game->Settings.Debug);
    setVisible("btn_bulletin", WebUtil::isInUse());  // they come from there
    WebUtil::uploadLoginStep(LOGIN_STEP_ENTER_LOGIN);
}

// The count of clicks starts afresh with each opening, and the effect added here is taken off
// again in deactive by the same widget and id.
void LoginView::active() {
    constexpr float AROUND_HIM = 1.7f;
    Game->Audio.play(Sounds::LOGIN_MUSIC);
    _clickCount = 0;
    Game->UIEffect.addEffectRo(&get("img_bgpre"), Effects::EMBERS, {.offsetX = 0, .offsetY = 0, .scale = AROUND_HIM});
    Game->UIUtil.playBreathScaleAction(&get("img_bg_hero"), Game->ScreenAdapter.noborderScale);
    refreshPanel();
}

void LoginView::deactive() { Game->UIEffect.removeEffect(&get("img_bgpre"), Effects::EMBERS); }

// The order of the checks matters: start-up comes first, then the platform's token, then what is
// remembered. Without a token the screen stays on the progress bar, and onSDKLoginSuccess goes on
// when the login event arrives.
void LoginView::refreshPanel() {
    _server = {};
    _accountName.clear();
    auto& controller = ctrl<LoginController>();
    const bool isSdkLogin = Game->Sdk.Info.platform.isSdkLogin;
    if (!controller.isStartedUp()) return showHotUpdate();
    if (isSdkLogin && Game->Sdk.Info.loginToken.empty()) {
        showHotUpdate();
        return controller.reqSDKLogin();
    }
    if (isSdkLogin && login().getRecommondServerVo()) return onSDKLoginSuccess();  // he types no name
    _accountName = login().getLastLoginAccountName();
    const int server = login().getLastLoginSrvId();
    // A remembered login counts only with both halves; a name without a server, or a server
    // without a name, leads back to typing.
    if (_accountName.empty() || server == 0) return showInputName();
    _isRemembered = true;
    showLogin(server);
}

// The server list is closed with every change of state, so picking a server in it, which ends in
// showLogin, also closes it.
void LoginView::show(State state) {
    _state = state;
    setVisible("wt_bar", state == State::UPDATE);
    setVisible("wt_form", state != State::UPDATE);
    setVisible("wt_top", state != State::UPDATE);
    setVisible("eb_accountname", state == State::ACCOUNT);
    setVisible("wt_account", state == State::SERVER);
    setVisible("wt_server", state == State::SERVER);
    setVisible("wt_serverlist", false);
}

void LoginView::showHotUpdate() { show(State::UPDATE); }

// The box is emptied so that the placeholder can be seen. The account left earlier is only a hint
// there: enterName reads the untouched box as empty and asks for a name.
void LoginView::showInputName() {
    show(State::ACCOUNT);
    setText("eb_accountname", "");
    auto& box = get<nx::EditBox>("eb_accountname");
    const std::string left = login().getAccountLeft();
    box.setPlaceHolder(left.empty() ? lang(TEXT_NO_NAME) : lang(TEXT_LAST_ACCOUNT) + left);
    box.startEditing();
    setImage("img_label", "login_btn_account.png");
}

void LoginView::showLogin(int serverId) {
    show(State::SERVER);
    // An unknown id leaves a default server with sid 0. The screen then shows the gray dot without
    // a name or state text, and enterServer refuses to go on.
    _server = login().getServerInfoById(serverId).value_or(ServerVo{});
    setImage("img_label", "login_btn_start.png");
    setText("lab_name", _accountName);
    setText("lab_zone", _server.name);
    const Load& load = loadOf(_server);
    setImage("wt_server/img_state", load.picture);
    setText("lab_state", _server.sid ? lang(load.text) : Markup(), load.color);
}

void LoginView::onSDKLoginSuccess() {
    if (!Game->Sdk.Info.platform.isSdkLogin) return;
    _accountName = login().getLastLoginAccountName();
    int server = login().getLastLoginSrvId();
    // The last server goes before the recommended one: with 7 and 12 it is 7, with 0 and 12 it is
    // 12. If neither exists, the player is told so and the state stays as it is.
    if (const auto recommended = login().getRecommondServerVo(); server == 0 && recommended) server = recommended->sid;
    if (server == 0) return confirm({.msg = lang(TEXT_NO_SERVER)});
    showLogin(server);
}

void LoginView::onLoginClick() {
    if (_state == State::ACCOUNT)
        enterName();
    else if (_state == State::SERVER)
        enterServer();
}

void LoginView::enterName() {
    const std::string& name = getText("eb_accountname");
    if (name.empty()) {
        get<nx::EditBox>("eb_accountname").startEditing();
        return showTips(lang(TEXT_NO_NAME));
    }
    // Looked up before anything is stored, so a failure leaves the typed name in the box and the
    // state unchanged.
    const auto server = login().getRecommondServerVo();
    if (!server) return showTips(lang(TEXT_NO_RECOMMENDED));
    _accountName = name;
    _isRemembered = false;
    showLogin(server->sid);
}

void LoginView::enterServer() {
    if (_server.sid == 0) return showTips(lang(TEXT_CHOOSE_SERVER));
    // Only a remembered account is checked against the model. A name typed just now may have no
    // stored login yet, and would be turned away here without the flag.
    if (_isRemembered && login().getLastLoginAccountName().empty()) {  // while he looked at this screen
        showInputName();
        return showTips(lang(TEXT_PLAYED_ELSEWHERE));
    }
    // The white list passes over both the closed state and the opening time. For others the server
    // is open from the very second of openTime, by the device's clock.
    if (!_server.is_white) {
        if (_server.state == SERVER_CLOSED) return showTips(lang(TEXT_MAINTENANCE));
        if (_server.openTime > nx::Engine::get().clock().deviceSeconds()) {
            // tm_mon counts from 0, so March comes as 2 and is shown as 3. Hour and minute are
            // padded: five past nine gives 09 and 05.
            const std::tm open = nx::Clock::localDate(_server.openTime);
            const Markup text = lang(TEXT_OPENS_AT, open.tm_mon + 1, open.tm_mday, print("%02d", open.tm_hour),
                                     print("%02d", open.tm_min));
            return confirm({.msg = text, .isShowCancel = false});
        }
    }
    // Server and name go into the model before the connection is started.
    login().setServerId(_server.sid);
    login().user_name = _accountName;
    ctrl<LoginController>().doConnect();
}

void LoginView::onLogout() {
    login().clearLastLoginInfo();
    _server = {};
    _accountName.clear();
    showInputName();
    // The platform's switch comes last: should it report a new login at once, showInputName can no
    // longer cover the server that onSDKLoginSuccess shows.
    if (Game->Sdk.Info.platform.isSdkLogin) Game->Sdk.User.switch_();
}

void LoginView::showChooseServer() {
    setVisible("wt_serverlist", true);
    chooseGroup(1);
}

// Positions count from 1, the list's index from 0: a click on index 2 asks for group 3. Both lists
// are filled anew each time, which also moves the highlight.
void LoginView::chooseGroup(int position) {
    const std::vector<SvrGroup> groups = login().getServerGroupList();
    showList("pgv_serverlist", groups, [this, position](Cell c, const SvrGroup& group, int index) {
        c.setText("lab_name", group.name);
        c.setVisible("img_hightlight", index + 1 == position);
        c.bindClick([this, index] { chooseGroup(index + 1); });
    });
    // Without groups there is no position to ask the model for, so the list of servers is just
    // emptied.
    const std::vector<ServerVo> servers = groups.empty() ? std::vector<ServerVo>() : login().getServerList(position);
    showList("pgv_serverdetail", servers, [this](Cell c, const ServerVo& server) {
        c.setText("lab_itembig_servername", server.name);
        c.setImage("img_state", loadOf(server).picture);
        c.setVisible("img_recommond", server.recommend);
        // The sid is copied into the handler, because the vector of servers is gone by the time of
        // the click.
        c.bindClick([this, sid = server.sid] { showLogin(sid); });
    });
    get<nx::ListView>("pgv_serverdetail").jumpToTop();
}

bool LoginView::onCloseServerList() {
    nx::Widget& list = get("wt_serverlist");
    if (!list.isVisible()) return false;
    list.setVisible(false);
    return true;
}

void LoginView::refreshUpdateProgress(const UpdateProgress& progress) {
    // Taken as doubles, so that the division by MB_SIZE keeps its fraction; three of eight files
    // may read 3/8(1.50M/4.00M).
    const auto done = static_cast<double>(progress.bytesDone), all = static_cast<double>(progress.bytes);
    setText("lab_tips", lang(TEXT_UPDATING) + print("%d/%d(%.2fM/%.2fM)", progress.filesDone, progress.files,
                                                    done / MB_SIZE, all / MB_SIZE));
    setProgress("pb_bar", done, all);
}

// Keeps the arrow at the end of the filled part: on a bar 600 wide, 25 percent puts it at 150.
void LoginView::onBarChanged(nx::ProgressBar& bar, float percent) {
    nx::Widget& marker = get("img_bar_arrow");
    marker.setVisible(true);
    marker.setX(bar.getWidth() * percent / 100);
}

// The 15th click opens the debug panel. The count is not reset by closing the panel, so one more
// click opens it again until the screen is next activated.
void LoginView::onTipsClick() {
    if (++_clickCount >= DEBUG_CLICKS) showDebugView();
}

void LoginView::showDebugView() {
    setVisible("wt_debug", true);
    setVisible("wt_tips", true);
    const auto& version = ctrl<HotUpdateController>().getVersionInfo();
    setText("lab_account", lang(TEXT_ACCOUNT, _accountName));
    setText("lab_version",
            version ? lang(TEXT_VERSIONS, version->originVersion, version->packageVersion) : lang(Texts::NO_VERSION));
    showList("lv_debug", Common::split(Game->logDebugMsg, "<br/>"),
             [](Cell c, const std::string& line) { c.setText("rlab_debug", line); });
}

}  // namespace corvanth
