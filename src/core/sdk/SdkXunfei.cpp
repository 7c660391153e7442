/*
 * Drives speech recording through the bridge and does nothing much without one. The recognizer's
 * result arrives in the callback set by registerCallbacks as one text joined with "&";
 * onStartUploadFile splits it, has the recording converted to Ogg and passes the new file to the
 * uploader.
 */
#include "core/sdk/SdkXunfei.h"

#include <boost/algorithm/string/replace.hpp>

#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/PlatformBridge.h"
#include "core/sdk/Sdk.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"

namespace corvanth {
namespace {

constexpr int TEXT_MAY_NOT_RECORD = 500061, TEXT_NO_SPEECH = 500062, TEXT_SPEECH_NOT_SENT = 500063;

}  // namespace

void SdkXunfei::registerCallbacks(Uploader upload) {
    if (!_sdk.bridge()) return;
    const auto onError = [](const boost::json::value& code) {
        // Any other code, including one that is not text, shows the message that no speech was
        // heard.
        const bool isForbidden = code.is_string() && code.get_string() == "20006";
        nx::protectedCall([&] { showTips(lang(isForbidden ? TEXT_MAY_NOT_RECORD : TEXT_NO_SPEECH)); });
    };
    // The callback keeps its own copy of the uploader, because it runs long after registration. On
    // iOS the text sits in the member "status"; at and as_string throw on another shape, inside
    // the protected call.
    const auto onRecorded = [this, upload = std::move(upload)](const boost::json::value& data) {
        nx::protectedCall(
            [&] { onStartUploadFile((_sdk.isIos ? data.at("status") : data).as_string().c_str(), upload); });
    };
    _sdk.bridge()->registerCallbacks(PlatformBridge::SpeechCallbacks{onError, onRecorded});
}

void SdkXunfei::onStartUploadFile(const std::string& handOver, const Uploader& upload) {
    constexpr int RATE = 4000, CHANNELS = 1;
    // For example "hello&x&/v/1.pcm&bye" converts /v/1.pcm to /v/1.ogg and calls
    // upload("/v/1.ogg", "hello", "bye"). The second part is not used, and at throws when parts
    // are missing.
    const std::vector<std::string> fields = Common::split(handOver, "&");
    const std::string &source = fields.at(2), target = boost::replace_all_copy(source, "pcm", "ogg");
    if (!_sdk.bridge()->pcm2ogg(source, target, RATE, CHANNELS)) return showTips(lang(TEXT_SPEECH_NOT_SENT));
    upload(target, fields[0], fields.at(3));
}

void SdkXunfei::setXunFeiPath() {
    if (_sdk.bridge()) _sdk.bridge()->setXunFeiPath(Game->Files.writablePath() + "xhspeech");
}

bool SdkXunfei::hasRecordPermission() const {
    // On Android any answer but exactly "yes" counts as a refusal.
    return !_sdk.isAndroid || !_sdk.bridge() || _sdk.bridge()->hasRecordPermission() == "yes";
}

void SdkXunfei::startSpeechRecognizer() {
    if (!_sdk.bridge()) return logInfo("XunFeiSdk startRecord");
    const SdkUser::Role role = _sdk.User.role();
    // The recording is named by player and time: player "77" at 1000 gives "771000".
    _sdk.bridge()->startSpeechRecognizer(role.playerId + std::to_string(role.time));
}

void SdkXunfei::stopSpeechRecognizer() {
    if (_sdk.bridge()) _sdk.bridge()->stopSpeechRecognizer();
}

void SdkXunfei::cancelSpeechRecognizer() {
    if (_sdk.bridge()) _sdk.bridge()->cancelSpeechRecognizer();
}

}  // namespace corvanth
