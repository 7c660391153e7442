#include "platform/device/VideoPlayer.h"

#include <utility>

#include "platform/GameThread.h"
#include "platform/Log.h"

namespace nx {

VideoPlayer::VideoPlayer(GameThread& gameThread, std::function<void(Event)> listener)
    : _gameThread(gameThread), _state(std::make_shared<State>(State{std::move(listener)})) {}

void VideoPlayer::play(const std::string& file) {
    logEvent(LogLevel::LL_INFO, "skipped the video " + file);
    _state->playing = true;
    _gameThread.post([late = std::weak_ptr(_state)] {
        const auto state = late.lock();
        if (state && std::exchange(state->playing, false)) state->listener(COMPLETED);
    });
}

void VideoPlayer::stop() {
    const auto state = _state;  // the listener may end this object
    if (std::exchange(state->playing, false)) state->listener(STOPPED);
}

}  // namespace nx
