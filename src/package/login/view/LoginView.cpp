#include "package/login/view/LoginView.h"

#include <cstdio>

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/ScreenAdapter.h"
#include "package/hotupdate/HotUpdateController.h"
#include "package/login/LoginController.h"
#include "package/login/WebUtil.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_SERVER = 27503, TEXT_NO_RECOMMENDED = 27504, TEXT_NO_NAME = 27505, TEXT_CHOOSE_SERVER = 27506,
              TEXT_MAINTENANCE = 27507, TEXT_UPDATING = 27508;
constexpr int DEBUG_CLICKS = 15;
constexpr double MEGABYTE = 1 << 20;

struct Load {
    const char *picture, *text;
    nx::ColourValue color;
};
constexpr Load LOADS[] = {{"loginui_dot_green.png", "流畅", ColorUtil::GREEN},
                          {"loginui_dot_yellow.png", "拥挤", ColorUtil::ORANGE},
                          {"loginui_dot_red.png", "爆满", ColorUtil::RED},
                          {"loginui_dot_gray.png", "维护", ColorUtil::GRAY2}};
constexpr int MAINTENANCE = 3;

const Load& loadOf(const ServerVo& server) {
    const bool isKnown = server.styleStatus >= 0 && server.styleStatus <= MAINTENANCE;
    return LOADS[server.state == SERVER_CLOSED ? MAINTENANCE : isKnown ? server.styleStatus : 0];
}

template <class... Args>
std::string print(const char* format, Args... args) {
    char text[96];
    std::snprintf(text, sizeof text, format, args...);
    return text;
}

void showServer(nx::Widget& in, const ServerVo& server, std::string_view name) {
    in.find<nx::Label>(name)->setText(server.name);
    in.find<nx::Picturebox>("img_state")->setImage(loadOf(server).picture);
    in.find<nx::Label>("lab_state")->setText(loadOf(server).text);
    in.find<nx::Label>("lab_state")->setTextColor(loadOf(server).color);
}

}  // namespace

LoginModel& LoginView::login() const { return model<LoginModel>(); }

void LoginView::bindAllEvents() {
    bindClick("btn_start", &LoginView::onLoginClick);
    bindClick("wt_server", &LoginView::showChooseServer);
    bindClick("btn_serverlist_close", [this] { onCloseServerList(); });
    bindClick("btn_logout", &LoginView::onLogout);
    bindClick("btn_bulletin", [] { ctrl<LoginController>().reqNotice(); });
    bindClick("btn_phone", [] { Game->UI.openUI("PhoneCheckView"); });
    bindClick("wt_showtips", &LoginView::onTipsClick);
    bindClick("btn_debug_close", [this] { get("wt_debug").setVisible(false); });
    bindEvent("pgv_serverlist", &nx::ListView::ItemAdd, &LoginView::onGroupItem);
    bindEvent("pgv_serverdetail", &nx::ListView::ItemAdd, &LoginView::onServerItem);
    bindEvent("pb_bar", &nx::ProgressBar::ValueChanged, &LoginView::onBarChanged);
}

void LoginView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SDK_LOGIN_SUCCESS, &LoginView::onSDKLoginSuccess);
}

void LoginView::initUI() {
    get<nx::Picturebox>("img_bg_hero").setImage("jpg/panelbg/login_bg");
    get("btn_phone").setVisible(Game->Settings.Debug);
    get("btn_bulletin").setVisible(Game->Settings.IsWebServer);  // they come from there
    const auto& version = ctrl<HotUpdateController>().getVersionInfo();
    get<nx::Label>("lab_ver").setText("版本 " + (version ? std::to_string(version->packageVersion) : "1.0.0"));
    WebUtil::uploadLoginStep(LOGIN_STEP_ENTER_LOGIN);
}

void LoginView::active() {
    constexpr int LOGIN_THEME = 1001;
    constexpr float BREATH = 8;
    Game->Audio.play(LOGIN_THEME);
    _clickCount = 0;
    const float whole = Game->ScreenAdapter.noborderScale;
    nx::Widget& picture = get("img_bg_hero");
    picture.stopAllActions();
    picture.setScale(whole);
    picture.runAction(nx::RepeatForever(nx::Sequence(nx::ScaleTo(BREATH, whole * 1.04f), nx::ScaleTo(BREATH, whole))));
    refreshPanel();
}

void LoginView::refreshPanel() {
    _server = {};
    _accountName.clear();
    const auto& controller = ctrl<LoginController>();
    if (!controller.isStartedUp()) return showHotUpdate();
    if (Game->Sdk.isSdkLogin && Game->Sdk.loginToken.empty()) {
        showHotUpdate();
        return ctrl<LoginController>().reqSDKLogin();
    }
    _accountName = login().getLastLoginAccountName();
    const int server = login().getLastLoginSrvId();
    if (_accountName.empty() || server == 0) return showInputName();
    showLogin(server);
}

void LoginView::show(State state) {
    _state = state;
    get("wt_bar").setVisible(state == State::UPDATE);
    get("wt_form").setVisible(state != State::UPDATE);
    get("wt_top").setVisible(state != State::UPDATE);
    get("eb_accountname").setVisible(state == State::ACCOUNT);
    get("wt_account").setVisible(state == State::SERVER);
    get("wt_server").setVisible(state == State::SERVER);
    get("wt_serverlist").setVisible(false);
}

void LoginView::showHotUpdate() { show(State::UPDATE); }

void LoginView::showInputName() {
    show(State::ACCOUNT);
    get<nx::EditBox>("eb_accountname").setText("");
    get<nx::Button>("btn_start").setCaption("登录");
}

void LoginView::showLogin(int serverId) {
    show(State::SERVER);
    _server = login().getServerInfoById(serverId).value_or(ServerVo{});
    get<nx::Button>("btn_start").setCaption("开始游戏");
    get<nx::Label>("lab_name").setText(_accountName);
    showServer(get("wt_server"), _server, "lab_zone");
    if (_server.sid != 0) return;
    get<nx::Label>("lab_zone").setText(lang(TEXT_CHOOSE_SERVER));
    get("wt_server").find<nx::Label>("lab_state")->setText("");
}

void LoginView::onSDKLoginSuccess() {
    if (!Game->Sdk.isSdkLogin) return;
    _accountName = login().getLastLoginAccountName();
    int server = login().getLastLoginSrvId();
    if (const auto recommended = login().getRecommondServerVo(); server == 0 && recommended) server = recommended->sid;
    if (server == 0) return openTipsMessage({.msg = lang(TEXT_NO_SERVER)});
    showLogin(server);
}

void LoginView::onLoginClick() {
    if (_state == State::ACCOUNT)
        enterName();
    else if (_state == State::SERVER)
        enterServer();
}

void LoginView::enterName() {
    const std::string& name = get<nx::EditBox>("eb_accountname").getText();
    if (name.empty()) return showTips(lang(TEXT_NO_NAME));
    const auto server = login().getRecommondServerVo();
    if (!server) return showTips(lang(TEXT_NO_RECOMMENDED));
    _accountName = name;
    showLogin(server->sid);
}

void LoginView::enterServer() {
    if (_server.sid == 0) return showTips(lang(TEXT_CHOOSE_SERVER));
    if (!_server.is_white) {
        if (_server.state == SERVER_CLOSED) return showTips(lang(TEXT_MAINTENANCE));
        if (_server.openTime > nx::Engine::get().clock().deviceSeconds()) {
            const std::tm open = nx::Clock::localDate(_server.openTime);
            const std::string text =
                print("本服于%d月%d日%02d:%02d开启", open.tm_mon + 1, open.tm_mday, open.tm_hour, open.tm_min);
            return openTipsMessage({.msg = text, .isShowCancel = false});
        }
    }
    login().setServerId(_server.sid);
    login().user_name = _accountName;
    ctrl<LoginController>().doConnect();
}

void LoginView::onLogout() {
    login().clearLastLoginInfo();
    _server = {};
    _accountName.clear();
    showInputName();
    if (Game->Sdk.isSdkLogin && Game->Sdk.switchAccount) Game->Sdk.switchAccount();
}

void LoginView::showChooseServer() {
    get("wt_serverlist").setVisible(true);
    _srvGroup = login().getServerGroupList();
    chooseGroup(1);
}

void LoginView::chooseGroup(int position) {
    _selectSrvIndex = position;
    _srvList = _srvGroup.empty() ? std::vector<ServerVo>() : login().getServerList(position);
    get("lab_noserver").setVisible(_srvList.empty());
    get<nx::ListView>("pgv_serverdetail").setItemCount(static_cast<int>(_srvList.size()));
    auto& groups = get<nx::ListView>("pgv_serverlist");
    if (groups.getItemCount() == static_cast<int>(_srvGroup.size()))
        groups.refreshVisible();
    else
        groups.setItemCount(static_cast<int>(_srvGroup.size()));
}

bool LoginView::onCloseServerList() {
    nx::Widget& list = get("wt_serverlist");
    if (!list.isVisible()) return false;
    list.setVisible(false);
    return true;
}

void LoginView::onGroupItem(nx::Widget& item, int index) {
    const int position = index + 1;
    item.find<nx::Label>("lab_name")->setText(_srvGroup.at(index).name);
    item.find("img_hightlight")->setVisible(position == _selectSrvIndex);
    bindEvent(&item, &nx::Widget::Clicked, [this, position] { chooseGroup(position); });
}

void LoginView::onServerItem(nx::Widget& item, int index) {
    const ServerVo& server = _srvList.at(index);
    showServer(item, server, "lab_itembig_servername");
    item.find("img_recommond")->setVisible(server.recommend);
    bindEvent(&item, &nx::Widget::Clicked, [this, sid = server.sid] { showLogin(sid); });
}

void LoginView::refreshUpdateProgress(int filesDone, int files, double bytesDone, double bytes) {
    get<nx::Label>("lab_tips")
        .setText(lang(TEXT_UPDATING) +
                 print("%d/%d(%.2fM/%.2fM)", filesDone, files, bytesDone / MEGABYTE, bytes / MEGABYTE));
    auto& bar = get<nx::ProgressBar>("pb_bar");
    bar.setMaximum(bytes);
    bar.setValue(bytesDone);
}

void LoginView::onBarChanged(nx::ProgressBar& bar, float percent) {
    nx::Widget& marker = get("img_bar_arrow");
    marker.setVisible(true);
    marker.setX(bar.getWidth() * percent / 100);
}

void LoginView::onTipsClick() {
    if (++_clickCount >= DEBUG_CLICKS) showDebugView();
}

void LoginView::showDebugView() {
    get("wt_debug").setVisible(true);
    const auto& version = ctrl<HotUpdateController>().getVersionInfo();
    get<nx::Label>("lab_account").setText("账号信息:" + _accountName);
    get<nx::Label>("lab_version")
        .setText(version ? "版本信息：" + std::to_string(version->originVersion) +
                               "::" + std::to_string(version->packageVersion)
                         : "无版本信息");
    auto& lines = get<nx::ListView>("lv_debug");
    lines.clear();
    const auto& model = get<nx::Label>("rlab_debug");
    for (const std::string& entry : Common::split(Game->logDebugMsg, "<br/>")) {
        auto line = std::static_pointer_cast<nx::Label>(model.clone(""));
        line->setVisible(true);
        line->setText(entry);
        line->sizeToText();
        line->setWidth(model.getWidth());
        lines.addItem(line);
    }
}

}  // namespace corvanth
