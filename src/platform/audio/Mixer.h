// The sound device: plays what it is given and knows no rules.
#pragma once

#include <array>
#include <memory>
#include <string>

struct Mix_Chunk;

namespace nx {

class Mixer {
public:
    static std::unique_ptr<Mixer> open();  // nothing when there is no device
    ~Mixer();

    // From the bytes of an Ogg or WAV file; empty when they are neither. Any thread.
    std::shared_ptr<Mix_Chunk> decode(const std::string& bytes) const;

    // A number for the calls below, which ignore it once the sound has ended. 0 when too much sounds already.
    // The sound stays in memory until its last echo is out.
    unsigned play(std::shared_ptr<Mix_Chunk> sound, bool loop, float volume);
    void setVolume(unsigned number, float volume);
    void pause(unsigned number, bool paused);
    void stop(unsigned number);

private:
    static constexpr int PLACES = 16;
    struct Place {
        unsigned number = 0;
        std::shared_ptr<Mix_Chunk> sound;
    };

    Mixer() = default;
    int placeOf(unsigned number) const;  // -1 when it has ended

    std::array<Place, PLACES> _places;
    unsigned _lastNumber = 0;
};

}  // namespace nx
