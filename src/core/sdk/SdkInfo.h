// What the platform and the device have reported, and who is logged in there. Nothing of it outlives the run.
#pragma once

#include <boost/json/fwd.hpp>
#include <string>

namespace corvanth {

struct SdkInfo {
    struct Platform {
        bool isSdkLogin = false;    // the account comes from the platform, and purchases are possible
        bool isCustomQuit = false;  // the platform asks whether to leave the game
        bool isDebugMode = false;
        int pf_id = 0, channel = 0, subChannel = 0;
    };
    struct Device {
        std::string IP = "localhost";  // as the web services see it
        std::string deviceId, model;
        std::string versionRelease;  // of the system
        int versionCode = 1;         // of the game as installed
        std::string versionName = "0";
        std::string phoneNumber = "0", phoneCode = "0";  // as typed in the phone check
        std::string reported = "{}";                     // the whole report, with what the game has no use for
    };

    Platform platform;
    Device device;
    std::string sdkUid, loginToken, loginExt;  // empty while nobody is logged in

    // What a record leaves out stays as it is.
    void setSdkInfo(const boost::json::object& record);
    void setDeviceInfo(const boost::json::object& record);
    std::string describeDevice() const;  // JSON for error reports; never with the phone code
};

}  // namespace corvanth
