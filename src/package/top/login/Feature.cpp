// The login.
#include "core/FeatureRegistry.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/top/hotupdate/HotUpdateController.h"
#include "package/top/login/LoginController.h"
#include "package/top/login/view/BulletinView.h"
#include "package/top/login/view/LoginView.h"
#include "package/top/login/view/PhoneCheckView.h"
#include "package/top/login/view/RuntimeLogView.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {
namespace {

// Used for LoginView alone: it fills the screen yet has the order of a dialog. The other screens
// here take the shared kinds DIALOG and FORM.
constexpr ScreenKind LOGIN{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG, .audio = 0};

}  // namespace

// Registers the login's controller with its protocols and its four screens, then names what the
// game begins with and what it goes on with.
void loginFeature(FeatureRegistry& game) {
    // The protocols are given as text, so the compiler does not catch a misspelt name.
    game.controller<LoginController>({.id = 5, .protocol = {"AccountProtocol", "ConnectProtocol", "SysProtocol"}});
    game.screens<LoginView>(LOGIN);
    game.screens<BulletinView>(DIALOG);
    game.screens<PhoneCheckView, RuntimeLogView>(FORM);
    // The update's controller stands in this first list, ahead of the scene and the main UI in the
    // second.
    game.beginWith<LoginView, HotUpdateController, LoginController, GameSettingController, TipsController>();
    game.goOnWith<LoadingController, SceneController, MainUIController, PopupController>();
}

}  // namespace corvanth
