// The login.
#include "core/FeatureRegistry.h"
#include "package/login/LoginController.h"
#include "package/login/view/BulletinView.h"
#include "package/login/view/DisconnectView.h"
#include "package/login/view/LoginView.h"
#include "package/login/view/PhoneCheckView.h"
#include "package/login/view/RuntimeLogView.h"

namespace corvanth {

void loginFeature(FeatureRegistry& game) {
    game.controller<LoginController>();
    game.screens<LoginView, DisconnectView, BulletinView, PhoneCheckView, RuntimeLogView>();
}

}  // namespace corvanth
