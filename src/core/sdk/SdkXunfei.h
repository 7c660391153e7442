// Recording speech on a phone. Whoever wants it calls `registerCallbacks` and `setXunFeiPath` first.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace corvanth {

class Sdk;

class SdkXunfei {
public:
    // The Ogg file, and what the recognizer said before and after its name.
    using Uploader = std::function<void(const std::string& file, const std::string& first, const std::string& last)>;

    explicit SdkXunfei(Sdk& sdk) : _sdk(sdk) {}

    void registerCallbacks(Uploader upload);
    void setXunFeiPath();
    bool hasRecordPermission() const;
    void startSpeechRecognizer();
    void stopSpeechRecognizer();
    void cancelSpeechRecognizer();

private:
    void onStartUploadFile(const std::string& handOver, const Uploader& upload);

    Sdk& _sdk;
};

}  // namespace corvanth
