/*
 * Keeps a list of voices and counts down the seconds each has left, so that the clock and not the
 * device decides when a sound ends. A request becomes a voice in play(), gets its sound from the
 * loader at once or later, and is then started; update() removes it or begins its next round. The
 * mixer just mirrors this: where it is absent or has no free place, the voice runs on silently.
 * Callers hold handles, which are looked up anew on each call.
 */
#include "platform/audio/AudioPlayerManager.h"

#include <algorithm>
#include <iterator>

#include "platform/audio/Mixer.h"
#include "platform/device/Clock.h"

namespace nx {

AudioPlayerManager::AudioPlayerManager(AudioManager& sounds, const Clock& clock, Mixer* mixer)
    : _sounds(sounds), _clock(clock), _mixer(mixer), _updatedAt(clock.steadySeconds()) {}

void AudioPlayerManager::update() {
    const double now = _clock.steadySeconds(), passed = now - _updatedAt;
    _updatedAt = now;
    std::erase_if(_voices, [this, passed](const VoicePtr& voice) {
        // Voices still loading have no length yet, paused ones stand still, and endless ones are
        // repeated by the mixer itself.
        if (!voice->sound || voice->paused || voice->endless()) return false;
        voice->left -= passed;
        if (voice->left > 0) return false;
        // A loop of 3 seconds with a delay of 2 gets here every 5 seconds. Starting it sets the
        // full time again.
        if (voice->loop) start(*voice);
        return !voice->loop;
    });
}

bool AudioPlayerManager::playBackgroundMusic(const std::string& path, bool loop, double loopDelay) {
    stopBackgroundMusic();
    const AudioHandle music = play({.channel = MUSIC, .path = path, .loop = loop, .loopDelay = loopDelay});
    // A sound without length that is answered within the call has already been removed here, which
    // gives false. One still loading counts as playing.
    return find(music) != nullptr;
}

AudioHandle AudioPlayerManager::playEffect(int channel, const std::string& path, bool loop, int priority,
                                           bool addable) {
    if (!addable) {
        // A voice that is still loading counts too. The loop and priority asked for now are
        // ignored then.
        for (const VoicePtr& voice : inChannel(channel)) {
            if (voice->path == path && !voice->paused) return voice->handle;
        }
    }
    // A loop also takes the place of a lesser sound if it can, but plays over the limit if it
    // can't.
    if (!makeRoom(channel, priority) && !loop) return 0;
    return play({.channel = channel, .path = path, .loop = loop, .priority = priority});
}

AudioHandle AudioPlayerManager::play(Voice given) {
    // Otherwise the new voice would be charged for time before it began: with the last update 0.5
    // seconds ago, a click of 0.3 seconds would be removed at the next one.
    update();  // no frame may have passed since long
    given.handle = ++_lastHandle;
    const auto voice = std::make_shared<Voice>(std::move(given));
    // In the list before loading, because the answer may come within the call and stop() must find
    // the voice there.
    _voices.push_back(voice);
    // The weak pointer also guards "this": the voices go with the manager, so a late answer
    // returns before touching it.
    _sounds.load(voice->path, [this, wanted = std::weak_ptr(voice)](const AudioManager::SoundPtr& sound) {
        const VoicePtr loaded = wanted.lock();
        if (!loaded) return;
        loaded->sound = sound;
        if (sound->seconds <= 0) {
            stop(loaded);
        } else if (!loaded->paused) {
            start(*loaded);
        }
    });
    return voice->handle;
}

// Paused and loading voices count as well. With a limit of 2 and priorities 1 and 1, a new sound
// of 1 replaces the older, one of 0 is refused. At most one voice is stopped, so a channel already
// over its limit stays over it.
bool AudioPlayerManager::makeRoom(int channel, int priority) {
    const auto sounding = inChannel(channel);
    if (static_cast<int>(sounding.size()) < _channels[channel].maxCount) return true;
    VoicePtr least;
    for (const VoicePtr& voice : sounding) {
        // The strict comparison keeps the first of equals, which is the oldest by the order of the
        // list.
        if (!voice->loop && (!least || voice->priority < least->priority)) least = voice;
    }
    if (!least || least->priority > priority) return false;
    stop(least);
    return true;
}

void AudioPlayerManager::start(Voice& voice) {
    voice.left = voice.sound->seconds + (voice.loop ? voice.loopDelay : 0);
    if (_mixer && voice.sound->chunk) {
        // Ends what may be left of the round before; on the first start the number is 0, which the
        // mixer ignores.
        _mixer->stop(voice.mixed);
        voice.mixed = _mixer->play(voice.sound->chunk, voice.endless(), _channels[voice.channel].volume);
    }
}

// The caller must hold its own pointer to the voice, since update() may drop it from the list.
void AudioPlayerManager::setPaused(Voice& voice, bool paused) {
    if (voice.paused == paused) return;
    update();  // the time until now counts for the state until now
    voice.paused = paused;
    // Time left means that the voice has started. One paused while loading has none yet and is
    // started on resuming; if its sound is still missing then, the loader's answer starts it.
    if (voice.left > 0) {
        if (_mixer) _mixer->pause(voice.mixed, paused);
    } else if (!paused && voice.sound) {
        start(voice);
    }
}

// Pass a pointer of your own, not an element of the list, which the erasing moves about.
void AudioPlayerManager::stop(const VoicePtr& voice) {
    if (_mixer) _mixer->stop(voice->mixed);
    std::erase(_voices, voice);
}

void AudioPlayerManager::preloadEffect(const std::string& path) {
    _sounds.load(path, [](const AudioManager::SoundPtr&) {});
}

void AudioPlayerManager::pauseEffect(AudioHandle sound) {
    if (const VoicePtr voice = find(sound)) setPaused(*voice, true);
}

void AudioPlayerManager::resumeEffect(AudioHandle sound) {
    if (const VoicePtr voice = find(sound)) setPaused(*voice, false);
}

void AudioPlayerManager::stopEffect(AudioHandle sound) {
    if (const VoicePtr voice = find(sound)) stop(voice);
}

bool AudioPlayerManager::isEffectPlaying(AudioHandle sound) const {
    const VoicePtr voice = find(sound);
    return voice && !voice->paused;
}

bool AudioPlayerManager::isBackgroundMusicPlaying() const {
    const auto music = inChannel(MUSIC);
    return !music.empty() && !music.front()->paused;
}

void AudioPlayerManager::setChannelVolume(int channel, float volume) {
    // Stored without a mixer too, so that reading it back gives the same; voices started later
    // take it from here.
    _channels[channel].volume = std::clamp(volume, 0.0f, 1.0f);
    if (!_mixer) return;
    for (const VoicePtr& voice : inChannel(channel)) _mixer->setVolume(voice->mixed, _channels[channel].volume);
}

float AudioPlayerManager::getChannelVolume(int channel) const {
    const auto found = _channels.find(channel);
    return found == _channels.end() ? Channel{}.volume : found->second.volume;
}

void AudioPlayerManager::pauseAllEffectsInChannel(int channel) {
    for (const VoicePtr& voice : inChannel(channel)) setPaused(*voice, true);
}

void AudioPlayerManager::resumeAllEffectsInChannel(int channel) {
    for (const VoicePtr& voice : inChannel(channel)) setPaused(*voice, false);
}

void AudioPlayerManager::stopAllEffectsInChannel(int channel) {
    for (const VoicePtr& voice : inChannel(channel)) stop(voice);
}

AudioPlayerManager::VoicePtr AudioPlayerManager::find(AudioHandle sound) const {
    const auto found =
        std::find_if(_voices.begin(), _voices.end(), [sound](const auto& v) { return v->handle == sound; });
    return found == _voices.end() ? nullptr : *found;
}

// A copy of the list, as callers stop or pause voices while they go through it, and both can
// change the original.
std::vector<AudioPlayerManager::VoicePtr> AudioPlayerManager::inChannel(int channel) const {
    std::vector<VoicePtr> voices;
    std::copy_if(_voices.begin(), _voices.end(), std::back_inserter(voices),
                 [channel](const VoicePtr& voice) { return voice->channel == channel; });
    return voices;
}

}  // namespace nx
