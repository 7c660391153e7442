// Reads a film ahead on a thread of its own, and hands out what is due.
#pragma once

#include <condition_variable>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <thread>

#include "platform/device/Film.h"

namespace nx {

class FilmQueue {
public:
    enum class State { LOADING, READY, ENDED };  // ENDED: all has been handed out

    FilmQueue(std::string path, FilmForm form);
    ~FilmQueue();

    // Goes on by so many seconds, unless nothing has been read that far yet. Gives the picture that is due by then,
    // when it is another than before.
    std::optional<Image> step(double seconds);
    State state();

    // What is to be heard now; silence where there is nothing. Any thread.
    void fill(std::span<std::int16_t> samples);

private:
    void run(const std::string& path);

    const FilmForm _form;
    std::mutex _lock;
    std::condition_variable _room;
    std::deque<FilmPart> _pictures, _sounds;
    std::size_t _heard = 0;         // samples of the first sound
    double _time = 0, _length = 0;  // of the film so far
    bool _seen = false, _read = false, _closing = false;
    std::thread _thread;
};

}  // namespace nx
