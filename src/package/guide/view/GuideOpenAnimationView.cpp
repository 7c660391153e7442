/*
 * Plays the opening video, then closes the view and calls back once.
 */
#include "package/guide/view/GuideOpenAnimationView.h"

#include <utility>

#include "platform/Engine.h"

namespace corvanth {

void GuideOpenAnimationView::active(std::function<void()> finished) {
    _finished = std::move(finished);
    _player.emplace(nx::Engine::get().gameThread(), [this](nx::VideoPlayer::Event event) {
        // Any event but PLAYING counts as the end.
        if (event != nx::VideoPlayer::PLAYING) nextFrame([this] { finish(); });
    });
    _player->play("video/start.mp4");
}

void GuideOpenAnimationView::finish() {
    if (_player) _player->stop();
    // Taken out before closing, so a second finish() finds it empty.
    const auto finished = std::exchange(_finished, {});
    closeUI();
    if (finished) finished();
}

}  // namespace corvanth
