// The native side of a phone: the publishing platform's accounts and payment, the device, and speech. A phone's shell
// implements it; on a desktop StandInPlatform can. A call that fails throws.
//
// Records cross in each system's own form: a JSON text on Android, an object on iOS. Callbacks come on the game thread.
#pragma once

#include <boost/json/fwd.hpp>
#include <functional>
#include <string>

#include "platform/device/Device.h"

namespace corvanth {

class PlatformBridge {
public:
    using Record = boost::json::value;
    using Callback = std::function<void(const Record&)>;
    struct AccountCallbacks {
        Callback login, switch_, pay, logout;
    };
    struct SpeechCallbacks {
        Callback error, startUploadFile;
    };

    virtual ~PlatformBridge() = default;
    virtual nx::System system() const = 0;

    virtual Record getInfo() = 0;
    virtual void registerCallbacks(AccountCallbacks callbacks) = 0;
    virtual void login() = 0;  // comes again every two seconds until there is a token
    virtual void loginRsp(const Record& login) = 0;
    virtual void switchAccount() = 0;
    virtual void payGoods(const Record& pay) = 0;
    virtual void notifyCreateRole(const Record& role) = 0;
    virtual void notifyEnterGame(const Record& role) = 0;
    virtual void notifyLevelChange(const Record& role) = 0;
    virtual void quit() = 0;

    virtual Record getDeviceInfo() = 0;
    virtual int getWifiState() = 0;
    virtual bool isNetworkAvailable() = 0;
    virtual Record getOtherInfo() = 0;
    virtual void setClipboard(const std::string& text) = 0;
    virtual void openUrl(const std::string& address) = 0;

    virtual void registerCallbacks(SpeechCallbacks callbacks) = 0;
    virtual std::string hasRecordPermission() = 0;
    virtual void setXunFeiPath(const std::string& folder) = 0;
    virtual void startSpeechRecognizer(const std::string& fileName) = 0;
    virtual void stopSpeechRecognizer() = 0;
    virtual void cancelSpeechRecognizer() = 0;
    virtual bool pcm2ogg(const std::string& source, const std::string& target, int rate, int channels) = 0;

    // Between an object and this system's form of it.
    Record pack(boost::json::object record) const;
    boost::json::object unpack(const Record& record) const;
};

}  // namespace corvanth
