// Poses as a phone on the desktop, so that the phone's road runs here too: the setting PoseAs names the system. Its
// platform lets everybody in, takes the next account at each switch, and pays every order. It has no microphone.
#pragma once

#include <boost/json/object.hpp>
#include <memory>
#include <vector>

#include "core/sdk/PlatformBridge.h"

namespace corvanth {

class StandInPlatform : public PlatformBridge {
public:
    static std::unique_ptr<PlatformBridge> make(const std::string& poseAs);  // "android", "ios", or "" for none
    explicit StandInPlatform(nx::System system) : _system(system) {}

    bool hasNetwork = true, hasWifi = true;
    std::vector<boost::json::object> reports;  // of roles, in their order

    nx::System system() const override { return _system; }

    Record getInfo() override;
    void registerCallbacks(AccountCallbacks callbacks) override { _account = std::move(callbacks); }
    void login() override;
    void loginRsp(const Record&) override {}
    void switchAccount() override;
    void payGoods(const Record& pay) override;
    void notifyCreateRole(const Record& role) override { reports.push_back(unpack(role)); }
    void notifyEnterGame(const Record& role) override { reports.push_back(unpack(role)); }
    void notifyLevelChange(const Record& role) override { reports.push_back(unpack(role)); }
    void quit() override;

    Record getDeviceInfo() override;
    int getWifiState() override;
    bool isNetworkAvailable() override { return hasNetwork; }
    Record getOtherInfo() override { return pack({}); }
    void setClipboard(const std::string& text) override;
    void openUrl(const std::string& address) override;

    void registerCallbacks(SpeechCallbacks callbacks) override { _speech = std::move(callbacks); }
    std::string hasRecordPermission() override { return "no"; }
    void setXunFeiPath(const std::string&) override {}
    void startSpeechRecognizer(const std::string&) override;
    void stopSpeechRecognizer() override {}
    void cancelSpeechRecognizer() override {}
    bool pcm2ogg(const std::string&, const std::string&, int, int) override { return false; }

private:
    void answer(const Callback& callback, int status, boost::json::object data = {});

    nx::System _system;
    AccountCallbacks _account;
    SpeechCallbacks _speech;
    bool _isLoggingIn = false;
};

}  // namespace corvanth
