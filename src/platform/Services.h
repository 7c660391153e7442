// Everything the game needs beside the screen: files, stored values, web, sound, time and the device.
#pragma once

#include <string>

#include "platform/audio/AudioManager.h"
#include "platform/audio/AudioPlayerManager.h"
#include "platform/device/Clock.h"
#include "platform/device/Device.h"
#include "platform/io/Files.h"
#include "platform/io/StoredValues.h"
#include "platform/text/WordFilterUtil.h"
#include "platform/web/Downloader.h"
#include "platform/web/HttpClient.h"

namespace nx {

class GameThread;

class Services {
public:
    struct Options {
        std::string writableFolder = Files::defaultWritableFolder();
        std::string shippedFolder = Files::defaultShippedFolder();
        bool sound = false;  // without it everything behaves the same, silently
    };

    Services(GameThread& gameThread, const Options& options);
    ~Services();

    void update() { audioPlayer.update(); }  // once a frame

    Clock clock;
    Device device;
    Files files;
    StoredValues storedValues;
    WordFilterUtil wordFilter;  // knows the words of "filterWord.txt"
    HttpClient web;
    Downloader downloader;

private:
    std::unique_ptr<Mixer> _mixer;

public:
    AudioManager audio;
    AudioPlayerManager audioPlayer;
};

}  // namespace nx
