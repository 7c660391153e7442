// What is built of the login.
#include "core/FeatureRegistry.h"
#include "package/login/LoginController.h"
#include "package/login/view/DisconnectView.h"
#include "package/login/view/LoginView.h"

namespace corvanth {

void loginFeature(FeatureRegistry& game) {
    game.controller<LoginController>();
    game.screens<LoginView, DisconnectView>();
}

}  // namespace corvanth
