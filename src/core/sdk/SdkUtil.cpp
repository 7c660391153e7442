/*
 * Asks the bridge for the device's services, and falls back on the engine's own clipboard and
 * browser or on a fixed answer when there is none.
 */
#include "core/sdk/SdkUtil.h"

#include <boost/json.hpp>

#include "core/GameMode.h"
#include "core/sdk/PlatformBridge.h"
#include "core/sdk/Sdk.h"

namespace corvanth {

void SdkUtil::init() {
    if (PlatformBridge* native = _sdk.bridge()) _sdk.Info.setDeviceInfo(native->unpack(native->getDeviceInfo()));
}

bool SdkUtil::isWifiEnabled() const {
    // The two systems number their states differently: Wi-Fi in use is 3 on Android and 2 on iOS.
    // The unary plus makes both enumerators int, so they share a type.
    return _sdk.bridge() && _sdk.bridge()->getWifiState() == (_sdk.isAndroid ? +WIFI_STATE_ENABLED : +TYPE_WIFI);
}

bool SdkUtil::getNetWorkState() const {
    // Android alone is asked; everywhere else a network is assumed.
    return !_sdk.isAndroid || !_sdk.bridge() || _sdk.bridge()->isNetworkAvailable();
}

boost::json::object SdkUtil::getSignalPower() const {
    PlatformBridge* native = _sdk.bridge();
    return native ? native->unpack(native->getOtherInfo()) : boost::json::object();
}

// Decimal megabytes: 250,000,000 bytes give 250.
double SdkUtil::getUsedMemory() const { return static_cast<double>(Game->Device.usedMemory()) / 1e6; }

void SdkUtil::setClipboard(const std::string& text) const {
    if (_sdk.bridge()) return _sdk.bridge()->setClipboard(text);
    Game->Device.setClipboard(text);
}

void SdkUtil::openUrl(const std::string& address) const {
    if (_sdk.bridge()) return _sdk.bridge()->openUrl(address);
    Game->Device.openUrl(address);
}

}  // namespace corvanth
