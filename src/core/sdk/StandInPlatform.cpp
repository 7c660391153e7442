/*
 * Plays the phone's part on a desktop by answering the game's requests through the same callbacks
 * and packed records that a native bridge uses. A login is answered after a short delay with a
 * guest account, a switch moves the stored account number on and reports a logout, and a payment
 * calls the order's notify address itself. The account callbacks must be registered before any of
 * these requests, as answer calls them unchecked.
 */
#include "core/sdk/StandInPlatform.h"

#include <algorithm>
#include <stdexcept>

#include "config/LocalAddress.h"
#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/sdk/SdkUtil.h"
#include "core/utils/Utility.h"
#include "platform/Engine.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"
#include "platform/io/StoredValues.h"
#include "platform/web/HttpClient.h"

namespace corvanth {
namespace {

constexpr std::string_view ACCOUNT_KEY = "standInAccount";
constexpr int CODE_OK = 0, CODE_FAILED = 1;
constexpr float LOGIN_SECONDS = 0.2f;

std::int64_t accountNumber() { return Game->StoredValues.number(ACCOUNT_KEY, 1); }

// The chosen one, or the next that no other copy of the game plays.
std::string freeAccount() {
    // With number 1 stored and guest1 and guest2 playing, the result is guest3. The search does
    // not change the stored number, and it ends because the list is finite.
    const std::vector<std::string> playing = readAddress(Game->Files.writablePath() + LOCAL_ADDRESS_FILE).playing;
    for (std::int64_t number = accountNumber();; ++number)
        if (const std::string name = "guest" + std::to_string(number); !std::ranges::count(playing, name)) return name;
}

}  // namespace

std::unique_ptr<PlatformBridge> StandInPlatform::make(const std::string& poseAs) {
    // With no bridge, Sdk::init takes the system from the device itself.
    if (poseAs.empty()) return nullptr;
    if (poseAs == "android") return std::make_unique<StandInPlatform>(nx::System::Android);
    if (poseAs == "ios") return std::make_unique<StandInPlatform>(nx::System::Ios);
    throw std::runtime_error("the setting PoseAs takes \"android\" or \"ios\", not " + poseAs);
}

void StandInPlatform::answer(const Callback& callback, int status, boost::json::object data) {
    data["status"] = status;
    // iOS gets the status as text, "0" instead of 0, so the game's lenient reading of numbers is
    // exercised too.
    if (_system == nx::System::Ios) data["status"] = std::to_string(status);
    callback(pack(std::move(data)));
}

PlatformBridge::Record StandInPlatform::getInfo() {
    return pack({{"isSdkLogin", Game->Settings.IsWebServer}});  // a platform's login goes through the web services
}

void StandInPlatform::login() {
    // exchange sets the flag and returns its old value, so a second request while one is pending
    // is dropped and gets no answer of its own.
    if (std::exchange(_isLoggingIn, true)) return;
    Game->Timer.delayCallback(LOGIN_SECONDS, [this] {
        // Cleared before answering, so that a login requested from inside the callback is
        // accepted.
        _isLoggingIn = false;
        answer(_account.login, CODE_OK, {{"userId", freeAccount()}, {"token", utility::gen_uuid()}});
    });
}

void StandInPlatform::switchAccount() {
    // The logout makes SdkUser clear the account and call loggedOut; the next login then starts
    // its search from the raised number.
    Game->StoredValues.setNumber(ACCOUNT_KEY, accountNumber() + 1);
    Game->Timer.delayCallback(0, [this] { answer(_account.logout, CODE_OK); });
}

// A real platform's own server would send this notice, once it has the money.
void StandInPlatform::payGoods(const Record& pay) {
    // The game hears of success only after the notify address has replied well; otherwise the
    // status is 1, which SdkUser::onPay ignores.
    Game->Web.send({.url = nx::jsonText(unpack(pay), "notifyUrl"), .form = ""},
                   [this](const nx::HttpReply& reply) { answer(_account.pay, reply.ok() ? CODE_OK : CODE_FAILED); });
}

void StandInPlatform::quit() { nx::Engine::get().quit(); }

PlatformBridge::Record StandInPlatform::getDeviceInfo() {
    return pack({{"deviceId", "desktop"}, {"model", "stand-in"}, {"versionCode", 1}, {"versionRelease", "1"}});
}

int StandInPlatform::getWifiState() {
    if (_system == nx::System::Android) return hasWifi ? SdkUtil::WIFI_STATE_ENABLED : SdkUtil::WIFI_STATE_DISABLED;
    // Wi-Fi is tested first, so hasWifi outweighs hasNetwork. The Android branch tells nothing of
    // mobile data, which isNetworkAvailable covers.
    return hasWifi ? SdkUtil::TYPE_WIFI : hasNetwork ? SdkUtil::TYPE_3G : SdkUtil::TYPE_NONE;
}

void StandInPlatform::setClipboard(const std::string& text) { Game->Device.setClipboard(text); }

void StandInPlatform::openUrl(const std::string& address) { Game->Device.openUrl(address); }

void StandInPlatform::startSpeechRecognizer(const std::string&) {
    constexpr const char* NO_PERMISSION = "20006";
    // Each start fails with the code that SdkXunfei turns into the message about missing
    // permission. The check allows a start before the speech callbacks are registered.
    if (_speech.error) _speech.error(Record(NO_PERMISSION));
}

}  // namespace corvanth
