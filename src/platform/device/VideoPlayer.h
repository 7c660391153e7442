// Plays a video file over the screen. There is no decoder: a video is over on the frame after its start, so that
// whoever waits for its end goes on.
#pragma once

#include <functional>
#include <memory>
#include <string>

namespace nx {

class GameThread;

class VideoPlayer {
public:
    enum Event { PLAYING = 0, PAUSED = 1, STOPPED = 2, COMPLETED = 3 };

    VideoPlayer(GameThread& gameThread, std::function<void(Event)> listener);

    void play(const std::string& file);
    void stop();  // reports STOPPED when a video was playing

private:
    struct State {
        std::function<void(Event)> listener;
        bool playing = false;
    };

    GameThread& _gameThread;
    std::shared_ptr<State> _state;  // events that come too late find it gone
};

}  // namespace nx
