/*
 * Fills the settings menu when active() runs: the account and version labels, then a list whose
 * rows open another page or switch the account. Text, icon and action of a row stand together in
 * one Entry, so the list code treats the rows alike.
 */
#include "package/common/gamesetting/view/GameSettingView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/sdk/Sdk.h"
#include "core/update/VersionData.h"
#include "package/common/gamesetting/view/SettingPages.h"

namespace corvanth {
namespace {

constexpr int TEXT_AUDIO = 78001, TEXT_SYSTEM = 78007, TEXT_SWITCH_ACCOUNT = 78009, TEXT_SURE = 78014;
constexpr int TEXT_ACCOUNT = 502009, TEXT_VERSION = 502010;

struct Entry {
    int text, icon;
    std::function<void()> open;
};

// Without an SDK login there is no SDK account to change, so the user is just logged out.
void switchAccount() {
    SdkUser& user = Game->Sdk.User;
    Game->Sdk.Info.platform.isSdkLogin ? user.switch_() : user.loggedOut();
}

}  // namespace

void GameSettingView::active() {
    const std::string version = runningVersion(Game->Files);
    setText("lab_accountname", lang(TEXT_ACCOUNT, Game->Sdk.User.role().account));
    setText("lab_version", version.empty() ? lang(Texts::NO_VERSION) : lang(TEXT_VERSION, version));
    bindClick("btn_close", &GameSettingView::closeUI);
    // switchAccount is handed over, not called: confirm has to ask the player first.
    const Entry entries[] = {{TEXT_SYSTEM, 1, [] { Game->UI.openUI<GameSettingSystemView>(); }},
                             {TEXT_AUDIO, 2, [] { Game->UI.openUI<GameSettingAudioView>(); }},
                             {TEXT_SWITCH_ACCOUNT, 4, [this] { confirm(lang(TEXT_SURE), switchAccount); }}};
    showList("pgv1", entries, [](Cell c, const Entry& entry) {
        c.setText("lab_name", lang(entry.text));
        c.setImage("img_icon", "setting_icon" + std::to_string(entry.icon) + ".png");
        c.bindClick(entry.open);
    });
}

}  // namespace corvanth
