// Plays a film inside a widget: in the middle, as large as it fits, with its own sound. It takes no touches.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

namespace nx {

class FilmQueue;
class Sprite;
class Widget;
struct Image;
struct Picture;

class VideoPlayer {
public:
    enum Event { PLAYING = 0, PAUSED = 1, STOPPED = 2, COMPLETED = 3 };

    // The listener may end the player.
    VideoPlayer(Widget& place, std::function<void(Event)> listener);
    ~VideoPlayer();

    // A missing or broken file is over on the next frame. In the background a film pauses, and then goes on.
    void play(std::string_view file);
    void stop();                   // reports STOPPED when a film was playing
    void setVolume(float volume);  // 0 to 1

private:
    struct Sound;

    void update(float seconds);
    void show(Image image);
    void setPaused(bool paused);
    void end(Event event);
    void tell(Event event) const;

    const std::function<void(Event)> _listener;
    const std::shared_ptr<Sprite> _sprite;
    std::shared_ptr<Picture> _picture;
    std::unique_ptr<FilmQueue> _film;
    std::unique_ptr<Sound> _sound;  // ends before the film that it comes from
    std::shared_ptr<void> _life;
    float _volume = 1;
    bool _playing = false, _begun = false, _paused = false;
};

}  // namespace nx
