// The game's side of the bridge to a phone. Without one, as on the desktop, players type a name and choose a server.
#pragma once

#include <memory>

#include "config/LocalAddress.h"
#include "core/sdk/SdkBugly.h"
#include "core/sdk/SdkInfo.h"
#include "core/sdk/SdkPush.h"
#include "core/sdk/SdkUser.h"
#include "core/sdk/SdkUtil.h"
#include "core/sdk/SdkXunfei.h"

namespace corvanth {

class PlatformBridge;
struct Config;

class Sdk {
public:
    Sdk();
    ~Sdk();

    void init(const Config& settings, std::unique_ptr<PlatformBridge> bridge);  // which may be none
    PlatformBridge* bridge() const { return _bridge.get(); }

    bool isAndroid = false, isIos = false, isWin32 = false;
    bool isPhone() const { return isAndroid || isIos; }

    bool isScripted = false;  // nobody reads warnings, and the world is not kept

    LocalAddress own;  // of the server that the game has started for itself, which stands in for a platform's

    SdkInfo Info;
    SdkUtil Util{*this};
    SdkBugly Bugly;
    SdkPush Push;
    SdkUser User{*this};
    SdkXunfei XunFei{*this};

private:
    std::unique_ptr<PlatformBridge> _bridge;
};

}  // namespace corvanth
