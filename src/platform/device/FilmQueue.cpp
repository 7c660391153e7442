/*
 * A thread of its own reads the film into two queues, pictures and sounds, while step() moves the
 * film's time on and fill() fits the sound to that time. One lock guards the queues and the time.
 * The reader sleeps while enough pictures wait, and is woken when step() takes some or the queue
 * is destroyed.
 */
#include "platform/device/FilmQueue.h"

#include <algorithm>
#include <utility>

#include "platform/ProtectedCall.h"

namespace nx {
namespace {

constexpr std::size_t PICTURES_AHEAD = 5;
constexpr double SOUND_AHEAD = 20;  // seconds; what a film holds beyond that before its pictures is lost
constexpr double MOST_APART = 0.1;  // seconds between what is seen and what is heard

}  // namespace

// The thread is the last member, so the others are ready when run() starts using them.
FilmQueue::FilmQueue(std::string path, FilmForm form)
    : _form(form), _thread([this, path = std::move(path)] { run(path); }) {}

FilmQueue::~FilmQueue() {
    {
        std::lock_guard lock(_lock);
        // Set under the lock, so the reader can't miss it between its check and its sleep.
        _closing = true;
    }
    _room.notify_one();
    _thread.join();
}

void FilmQueue::run(const std::string& path) {
    protectedCall([&] {
        const auto film = openFilm(path, _form);
        for (FilmPart part; film && film->read(part);) {
            // Done before locking, so this work never holds up the picture or the sound.
            if (!part.picture.empty()) prepareForCard(part.picture);
            std::unique_lock lock(_lock);
            _room.wait(lock, [this] { return _closing || _pictures.size() < PICTURES_AHEAD; });
            if (_closing) return;
            // Dropped instead of waited for: if the reader stopped here, the pictures behind this
            // sound would never arrive.
            if (!part.sound.empty() && part.time > _time + SOUND_AHEAD) continue;
            _length = std::max(_length, part.time + part.length);
            (part.sound.empty() ? _pictures : _sounds).push_back(std::move(part));
        }
    });
    std::lock_guard lock(_lock);
    // Also reached when nothing could be opened, so that state() doesn't stay at LOADING.
    _read = true;
}

std::optional<Image> FilmQueue::step(double seconds) {
    std::lock_guard lock(_lock);
    // Stands still when the reader falls behind, but runs on after the last picture so that the
    // film can reach its end.
    if (_read || !_pictures.empty()) _time += seconds;
    std::optional<Image> due;
    // Late pictures are skipped: with 0, 0.04 and 0.08 waiting at 0.09, only the last is given.
    while (!_pictures.empty() && _pictures.front().time <= _time) {
        due = std::move(_pictures.front().picture);
        _pictures.pop_front();
    }
    if (due) {
        _seen = true;
        _room.notify_one();
    }
    return due;
}

FilmQueue::State FilmQueue::state() {
    std::lock_guard lock(_lock);
    if (!_pictures.empty()) return State::READY;
    if (!_read) return _seen ? State::READY : State::LOADING;
    return _seen && _time < _length ? State::READY : State::ENDED;
}

void FilmQueue::fill(std::span<std::int16_t> samples) {
    std::lock_guard lock(_lock);
    // Samples of both sides are counted, hence the half: 44100 heard at a rate of 44100 are 0.5
    // seconds.
    const auto now = [this] { return _sounds.front().time + static_cast<double>(_heard / 2) / _form.soundRate; };
    while (!_sounds.empty() && _sounds.front().time + _sounds.front().length < _time - MOST_APART) {
        _sounds.pop_front();
        _heard = 0;
    }
    // Sound that is too far ahead stays in the queue, and silence fills the gap until the pictures
    // catch up.
    while (!samples.empty() && !_sounds.empty() && now() < _time + MOST_APART) {
        const std::vector<std::int16_t>& sound = _sounds.front().sound;
        const std::size_t count = std::min(samples.size(), sound.size() - _heard);
        std::copy_n(sound.begin() + static_cast<std::ptrdiff_t>(_heard), count, samples.begin());
        samples = samples.subspan(count);
        if ((_heard += count) < sound.size()) continue;
        _sounds.pop_front();
        _heard = 0;
    }
    std::ranges::fill(samples, std::int16_t{0});
}

}  // namespace nx
