// The login.
#include "core/FeatureRegistry.h"
#include "package/top/login/LoginController.h"
#include "package/top/login/view/BulletinView.h"
#include "package/top/login/view/DisconnectView.h"
#include "package/top/login/view/LoginView.h"
#include "package/top/login/view/PhoneCheckView.h"
#include "package/top/login/view/RuntimeLogView.h"

namespace corvanth {

void loginFeature(FeatureRegistry& game) {
    game.controller<LoginController>();
    game.screens<LoginView, DisconnectView, BulletinView, PhoneCheckView, RuntimeLogView>();
}

}  // namespace corvanth
