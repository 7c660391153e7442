/*
 * Settles which system the game runs on, from the bridge or, without one, from the device, then
 * initialises the parts that read the bridge and these flags.
 */
#include "core/sdk/Sdk.h"

#include "core/GameMode.h"
#include "core/sdk/PlatformBridge.h"

namespace corvanth {

Sdk::Sdk() = default;
Sdk::~Sdk() = default;

void Sdk::init(const Config& settings, std::unique_ptr<PlatformBridge> bridge) {
    _bridge = std::move(bridge);
    const nx::System system = _bridge ? _bridge->system() : Game->Device.system;
    isAndroid = system == nx::System::Android;
    isIos = system == nx::System::Ios;
    isWin32 = system == nx::System::Windows;
    // Comes before Util.init and User.init, which lay the phone's reports over these values;
    // assigned later, it would wipe them.
    Info = {.platform = {.pf_id = settings.pf_id, .channel = settings.channel, .subChannel = settings.subChannel}};
    Util.init();
    Bugly.init();
    Push.init();
    User.init();
}

}  // namespace corvanth
