// The publishing platform's side of an account. A phone's shell fills it in; without a platform, as on the desktop,
// players type a name and choose a server.
#pragma once

#include <functional>
#include <string>

namespace corvanth {

struct Sdk {
    int pf_id = 0, channel = 0, subChannel = 0;
    bool isSdkLogin = false;      // the platform logs the player in
    std::string uid, loginToken;  // set while he is
    std::function<void()> login, switchAccount;
};

}  // namespace corvanth
