// What sounds now: one piece of music, and channels of effects with a limit each.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/audio/AudioManager.h"

namespace nx {

class Clock;
class Mixer;

using AudioHandle = std::uint32_t;  // 0 is no sound; a handle of a sound that has ended is ignored

// How long things sound is measured by the clock, with and without a device.
class AudioPlayerManager {
public:
    AudioPlayerManager(AudioManager& sounds, const Clock& clock, Mixer* mixer);

    void update();  // once a frame

    // Replaces the music that plays. The delay is the silence between two rounds, in seconds.
    bool playBackgroundMusic(const std::string& path, bool loop, double loopDelay);
    void pauseBackgroundMusic() { pauseAllEffectsInChannel(MUSIC); }
    void resumeBackgroundMusic() { resumeAllEffectsInChannel(MUSIC); }
    void stopBackgroundMusic() { stopAllEffectsInChannel(MUSIC); }
    void setBackgroundMusicVolume(float volume) { setChannelVolume(MUSIC, volume); }  // 0 to 1
    float getBackgroundMusicVolume() const { return getChannelVolume(MUSIC); }
    bool isBackgroundMusicPlaying() const;  // also in the silence between two rounds

    // A full channel gives up its least important sound, the oldest of several, or refuses a less important new one.
    // Loops are neither given up nor refused. A sound that is not addable and still sounds goes on instead.
    AudioHandle playEffect(int channel, const std::string& path, bool loop, int priority, bool addable);
    void preloadEffect(const std::string& path);
    void pauseEffect(AudioHandle sound);
    void resumeEffect(AudioHandle sound);
    void stopEffect(AudioHandle sound);
    bool isEffectPlaying(AudioHandle sound) const;  // neither ended nor paused

    void setChannelMaxAudioCount(int channel, int count) { _channels[channel].maxCount = count; }
    void setChannelVolume(int channel, float volume);
    float getChannelVolume(int channel) const;
    void pauseAllEffectsInChannel(int channel);
    void resumeAllEffectsInChannel(int channel);
    void stopAllEffectsInChannel(int channel);

private:
    static constexpr int MUSIC = 0;  // a channel like the others; the game's own count from 1

    struct Channel {
        int maxCount = 8;
        float volume = 1;
    };
    struct Voice {
        AudioHandle handle;
        int channel;
        std::string path;
        bool loop;
        double loopDelay;
        int priority;
        bool paused = false;
        AudioManager::SoundPtr sound;  // nothing until it has loaded
        double left = 0;               // seconds until the end or the next round
        unsigned mixed = 0;            // its number in the mixer, once it has started there
        bool endless() const { return loop && loopDelay <= 0; }
    };
    // Loading holds voices weakly: what has been stopped meanwhile stays silent.
    using VoicePtr = std::shared_ptr<Voice>;

    AudioHandle play(Voice voice);
    VoicePtr find(AudioHandle sound) const;
    std::vector<VoicePtr> inChannel(int channel) const;
    bool makeRoom(int channel, int priority);
    void start(Voice& voice);
    void setPaused(Voice& voice, bool paused);
    void stop(const VoicePtr& voice);

    AudioManager& _sounds;
    const Clock& _clock;
    Mixer* _mixer;
    double _updatedAt;
    std::map<int, Channel> _channels;
    std::vector<VoicePtr> _voices;  // oldest first
    AudioHandle _lastHandle = 0;
};

}  // namespace nx
