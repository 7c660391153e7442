/*
 * Plays decoded sounds on a fixed set of SDL_mixer channels, called places here. Each start gets a
 * fresh number, and later calls look up the place by it, so an old number cannot reach the sound
 * that took the place over. The place shares ownership of its chunk until it is reused or the
 * mixer closes, because SDL reads it while it plays and fades.
 */
#include "platform/audio/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "platform/Log.h"

namespace nx {
namespace {

constexpr int FRAMES_AHEAD = 1024;                // 23 ms: a click sounds at once
constexpr int LOOP_FADE_IN = 800, FADE_OUT = 60;  // ms; an abrupt start or end crackles

int volumeOf(float volume) { return static_cast<int>(volume * MIX_MAX_VOLUME + 0.5f); }

}  // namespace

std::unique_ptr<Mixer> Mixer::open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, FRAMES_AHEAD, nullptr, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE) == 0) {
            Mix_AllocateChannels(PLACES);
            return std::unique_ptr<Mixer>(new Mixer);
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    logEvent(LogLevel::LL_INFO, std::string("no sound device: ") + SDL_GetError());
    return nullptr;
}

Mixer::~Mixer() {
    // Halted first, so that SDL reads no chunk when the places let go of them, and that while the
    // mixer is still open.
    Mix_HaltChannel(-1);
    _places = {};
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Mix_Chunk> Mixer::decode(const std::string& bytes) const {
    // SDL decodes the whole sound within the call, so the bytes need not outlive it; the 1 makes
    // it close the reader. A failure gives a pointer that tests as empty.
    Mix_Chunk* sound = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    return {sound, Mix_FreeChunk};
}

unsigned Mixer::play(std::shared_ptr<Mix_Chunk> sound, bool loop, float volume) {
    for (int i = 0; i < PLACES; ++i) {
        // Paused and fading sounds still hold their place.
        if (Mix_Playing(i)) continue;
        Mix_VolumeChunk(sound.get(), volumeOf(volume));  // the place's own volume belongs to the fades
        if (loop) {
            Mix_FadeInChannel(i, sound.get(), -1, LOOP_FADE_IN);
        } else {
            Mix_PlayChannel(i, sound.get(), 0);
        }
        _places[static_cast<std::size_t>(i)] = {++_lastNumber, std::move(sound)};
        return _lastNumber;
    }
    return 0;
}

int Mixer::placeOf(unsigned number) const {
    for (int i = 0; i < PLACES; ++i) {
        // Unused places have number 0, which must not match. A known number whose sound has ended
        // gives -1 as well.
        if (number != 0 && _places[static_cast<std::size_t>(i)].number == number) return Mix_Playing(i) ? i : -1;
    }
    return -1;
}

void Mixer::setVolume(unsigned number, float volume) {
    if (const int place = placeOf(number); place >= 0) Mix_VolumeChunk(Mix_GetChunk(place), volumeOf(volume));
}

void Mixer::pause(unsigned number, bool paused) {
    const int place = placeOf(number);
    if (place < 0) return;
    if (paused) {
        Mix_Pause(place);
    } else {
        Mix_Resume(place);
    }
}

void Mixer::stop(unsigned number) {
    const int place = placeOf(number);
    if (place < 0) return;
    if (Mix_Paused(place)) {
        Mix_HaltChannel(place);  // a fade would wait for ever
    } else {
        Mix_FadeOutChannel(place, FADE_OUT);
    }
}

}  // namespace nx
