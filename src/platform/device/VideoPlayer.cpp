/*
 * Shows a film on a sprite inside the given widget. The sprite's update drives it all: each frame
 * it asks the queue for its state, moves it on and shows the picture that is due, while the sound
 * device fetches sound from the same queue on its own thread. The sound refers to the film, so it
 * goes first wherever both are dropped. Events are told last, since the listener may destroy the
 * player.
 */
#include "platform/device/VideoPlayer.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <utility>

#include "platform/Engine.h"
#include "platform/device/FilmQueue.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "platform/io/Files.h"
#include "platform/scene/Sprite.h"
#include "platform/widget/Widget.h"

namespace nx {
namespace {

// The rate only when the device takes two sides of 16-bit samples, the form in which the queue
// hands them out. Otherwise 0, and the film plays silently.
int soundRate() {
    int rate = 0, sides = 0;
    Uint16 format = 0;
    return Mix_QuerySpec(&rate, &format, &sides) && sides == 2 && format == AUDIO_S16SYS ? rate : 0;
}

}  // namespace

// On the sound device, which asks for more from a thread of its own.
struct VideoPlayer::Sound {
    Sound(FilmQueue& film, float volume) : film(film), volume(volume) {
        Mix_HookMusic(
            [](void* sound, Uint8* room, int bytes) {
                static_cast<Sound*>(sound)->fill(
                    {reinterpret_cast<std::int16_t*>(room), static_cast<std::size_t>(bytes) / sizeof(std::int16_t)});
            },
            this);
    }
    // Takes the hook away while the film still exists, since the callback reaches into it.
    ~Sound() { Mix_HookMusic(nullptr, nullptr); }

    void fill(std::span<std::int16_t> samples) {
        film.fill(samples);
        for (std::int16_t& sample : samples) sample = static_cast<std::int16_t>(static_cast<float>(sample) * volume);
    }

    FilmQueue& film;
    // Set by the player while the sound device's thread reads it.
    std::atomic<float> volume;
};

VideoPlayer::VideoPlayer(Widget& place, std::function<void(Event)> listener)
    : _listener(std::move(listener)), _sprite(std::make_shared<Sprite>()) {
    place.addChild(_sprite);
    _life = Engine::get().listenLife([this](Engine::Life life) {
        if (life == Engine::Life::BACKGROUND) setPaused(true);
        if (life == Engine::Life::FOREGROUND) setPaused(false);
    });
}

VideoPlayer::~VideoPlayer() {
    // The widget or others may still hold the sprite, and its update would call into a player that
    // is gone.
    _sprite->setUpdate(nullptr);
    _sprite->removeFromParent();
}

void VideoPlayer::play(std::string_view file) {
    Engine& engine = Engine::get();
    // A film that was still playing is dropped without an event.
    _sound.reset();
    _film.reset();
    const Size frame = engine.frameSize();
    if (const std::string path = engine.files().find(file); !path.empty())
        _film = std::make_unique<FilmQueue>(
            path, FilmForm{static_cast<int>(frame.width), static_cast<int>(frame.height), soundRate()});
    // Also set when no file was found: the next update() then finds no film and ends with
    // COMPLETED.
    _playing = true;
    _begun = _paused = false;
    _sprite->setUpdate([this](float seconds) { update(seconds); });
}

void VideoPlayer::stop() {
    if (_playing) end(STOPPED);
}

void VideoPlayer::setVolume(float volume) {
    // Kept even without sound, because each new Sound starts with it.
    _volume = std::clamp(volume, 0.f, 1.f);
    if (_sound) _sound->volume = _volume;
}

void VideoPlayer::update(float seconds) {
    if (!_playing || _paused) return;
    Engine::get().keepPace();
    const FilmQueue::State state = _film ? _film->state() : FilmQueue::State::ENDED;
    if (state == FilmQueue::State::LOADING) return;
    // The player may be gone after this call, so nothing may follow it.
    if (state == FilmQueue::State::ENDED) return end(COMPLETED);
    // The first step is 0, so the time spent loading isn't skipped in the film.
    if (auto image = _film->step(_begun ? seconds : 0)) show(std::move(*image));
    // Only the first step gets past this line, so sound and PLAYING begin together with the
    // picture.
    if (std::exchange(_begun, true)) return;
    if (soundRate() > 0) _sound = std::make_unique<Sound>(*_film, _volume);
    tell(PLAYING);
}

void VideoPlayer::show(Image image) {
    Renderer& renderer = Engine::get().renderer();
    const Size size{static_cast<float>(image.width), static_cast<float>(image.height)};
    // The texture is used again as long as the size stays the same, and only its content is
    // replaced.
    if (!_picture || _picture->size != size) {
        _picture = std::make_shared<Picture>(Picture{.size = size, .state = LoadState::LOADED, .uv = {0, 0, 1, 1}});
        if (renderer.draws()) _picture->texture = renderer.createTexture(image.width, image.height);
        _sprite->setPicture(_picture);
    }
    if (_picture->texture) renderer.updateTexture(*_picture->texture, 0, 0, image);
    const Size room = _sprite->getParent()->getContentSize();
    _sprite->setPosition(room.width / 2, room.height / 2);
    // The smaller ratio lets the whole picture fit: 1920 by 1080 in a room of 800 by 600 gives
    // about 0.417, so 800 by 450.
    _sprite->setScale(std::min(room.width / size.width, room.height / size.height));
}

void VideoPlayer::setPaused(bool paused) {
    // Repeating the present state does nothing, and without a film the flag isn't touched.
    if (!_playing || std::exchange(_paused, paused) == paused) return;
    if (paused)
        _sound.reset();
    else if (_begun && soundRate() > 0)
        _sound = std::make_unique<Sound>(*_film, _volume);
    tell(paused ? PAUSED : PLAYING);
}

void VideoPlayer::end(Event event) {
    // All is cleared before the listener hears of it, so it can start the next film from within
    // the call.
    _playing = false;
    _sound.reset();
    _film.reset();
    tell(event);
}

void VideoPlayer::tell(Event event) const {
    const auto listener = _listener;  // it may end this object, and itself with it
    listener(event);
}

}  // namespace nx
