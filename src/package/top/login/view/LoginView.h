// The first screen: an account's name, the server, and the way into the game.
#pragma once

#include <string>

#include "config/Config.h"
#include "core/mvc/BaseView.h"
#include "package/top/login/model/vo/ServerVo.h"

namespace nx {
class ProgressBar;
}

namespace corvanth {

class LoginModel;
struct UpdateProgress;

class LoginView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/login.ui";
    void active();
    void deactive() override;

    void showHotUpdate();      // only the progress of what has to be done first
    void refreshPanel();       // what the player has to do next
    void onSDKLoginSuccess();  // the platform knows the account: on to the server
    void refreshUpdateProgress(const UpdateProgress& progress);
    bool onCloseServerList();  // false when it was not open

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    enum class State { UPDATE, ACCOUNT, SERVER };

    void show(State state);
    void showInputName();
    void showLogin(int serverId);
    void showChooseServer();
    void chooseGroup(int position);  // from 1
    void showDebugView();

    void onLoginClick();
    void enterName();
    void enterServer();
    void onLogout();
    void onTipsClick();
    void onBarChanged(nx::ProgressBar& bar, float percent);

    LoginModel& login() const;

    State _state = State::UPDATE;
    std::string _accountName;
    bool _isRemembered = false;  // the account: he has not typed it
    ServerVo _server;            // the chosen one; sid 0 for none
    int _clickCount = 0;
};

}  // namespace corvanth
