/*
 * Plays the opening video and reports once when it is over. The player's events and the skip label
 * both lead to finish, which stops the player, closes the view and then calls back.
 */
#include "package/top/guide/view/GuideOpenAnimationView.h"

#include <utility>

#include "core/GameMode.h"
#include "core/managers/Audio.h"

namespace corvanth {

void GuideOpenAnimationView::active(std::function<void()> finished) {
    _finished = std::move(finished);
    _player.emplace(get("wt_content"), [this](nx::VideoPlayer::Event event) {
        // Whatever is not PLAYING ends the view, one frame later, so that the player is not
        // stopped within its own event.
        if (event == nx::VideoPlayer::PLAYING)
            Game->Audio.setFilmPlays(true);
        else
            nextFrame([this] { finish(); });
    });
    _player->setVolume(Game->Audio.getFilmVolume());
    _player->play("video/start.mp4");
}

void GuideOpenAnimationView::deactive() {
    _player.reset();
    Game->Audio.setFilmPlays(false);
}

void GuideOpenAnimationView::finish() {
    if (_player) _player->stop();
    const auto finished = std::exchange(_finished, {});
    closeUI();
    if (finished) finished();
}

}  // namespace corvanth
