// The session with the game server: from the login screen into the game, back in when the line drops, and back to the
// login screen when there is no way on. Also the server's clock and its error messages.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/top/login/model/LoginModel.h"

namespace corvanth {

struct LevelChange;
struct UpdateProgress;
struct SC_DISCONNECT;
struct SC_DELAY;
struct SC_CONNECT;
struct SC_SYS_PING;
struct SC_SYS_DATE;
struct SC_SYS_KICK;
struct SC_LOGIN_LOST;
struct SC_CHECK_VERSION;
struct SC_SYS_ERROR;
struct SC_GM_COMMAND;
struct SC_GM_LIST;
struct SC_ACCOUNT_LOGIN;
struct SC_ACCOUNT_PLAYER_LIST;
struct SC_CREATE_PLAYER;
struct SC_ENTER_GAME;

class LoginController : public ControllerOf<LoginModel> {
public:
    // To the server that the model names, and on into the game. The waiting screen stays until there is an end to it.
    void doConnect();
    void doDisconnect();
    void doBackLogin();  // everything closes and the login screen comes back
    void clearReconnect();
    bool isSysKick() const { return _isSysKick; }  // the server has sent us away
    bool isStartedUp() const { return _isStartedUp; }

    void CSCheckVersion(const std::string& md5);
    std::string createRoleName() const;

    void reqSDKLogin();  // asks the platform again and again until the player is logged in there
    void reqServerList(std::function<void()> done = {}, std::optional<int> group = {});
    void reqNotice();
    void showErrorUI(const std::string& text);

    // For other features: the update's bar, and the developers' log.
    void showUpdateProgress(const UpdateProgress& progress) const;
    BaseView* openRuntimeLogView() const;

    void init() override;
    std::vector<std::function<void()>> getStartTasks() override;
    void startedUp() override;
    bool onBackKey() override;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCDisconnect(const SC_DISCONNECT& msg);
    void onSCDelay(const SC_DELAY&) {}
    void onSCConnect(const SC_CONNECT& msg);
    void onSCSysPing(const SC_SYS_PING& msg);
    void onSCSysDate(const SC_SYS_DATE& msg);
    void onSCSysKick(const SC_SYS_KICK& msg);
    void onSCLoginLost(const SC_LOGIN_LOST&) {}
    void onSCCheckVersion(const SC_CHECK_VERSION&) {}
    void onSCSysError(const SC_SYS_ERROR& msg);
    void onSCGmCommand(const SC_GM_COMMAND& msg);
    void onSCGmList(const SC_GM_LIST& msg);
    void onSCAccountLogin(const SC_ACCOUNT_LOGIN& msg);
    void onSCAccountPlayerList(const SC_ACCOUNT_PLAYER_LIST& msg);
    void onSCCreatePlayer(const SC_CREATE_PLAYER& msg);
    void onSCEnterGame(const SC_ENTER_GAME& msg);

    void onPlatformLogin();
    void onLevelChange(const LevelChange& change);
    void CSAccountLogin();
    void CSAccountRelogin();
    void checkClickIsNewVersion();
    void tryReconnect();
    void giveUp();                        // the way into the game ends at the login screen
    void refuse(const std::string& why);  // likewise, and says so

    bool _isStartedUp = false, _isSysKick = false;
    bool _reconecting = false;  // from a lost connection until we are in the game again
    int _connectNum = 0;
    std::vector<int32> _lostPayments;  // that went down with the connection
    OwnedTimer _reloginTimer, _sdkLoginTimer;
    OwnedTimer _loginTimer;  // runs out when a login gets no answer
};

}  // namespace corvanth
