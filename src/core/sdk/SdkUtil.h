// The device's services: network, clipboard and browser.
#pragma once

#include <boost/json/fwd.hpp>
#include <string>

namespace corvanth {

class Sdk;

class SdkUtil {
public:
    enum IOS_NET_STATE { TYPE_NONE, TYPE_3G, TYPE_WIFI };
    enum ADNROID_NET_STATE { WIFI_STATE_DISABLING, WIFI_STATE_DISABLED, WIFI_STATE_ENABLING, WIFI_STATE_ENABLED };

    explicit SdkUtil(Sdk& sdk) : _sdk(sdk) {}
    void init();

    bool isWifiEnabled() const;
    bool getNetWorkState() const;  // whether there is any network
    boost::json::object getSignalPower() const;
    double getUsedMemory() const;  // megabytes
    void setClipboard(const std::string& text) const;
    void openUrl(const std::string& address) const;

private:
    Sdk& _sdk;
};

}  // namespace corvanth
