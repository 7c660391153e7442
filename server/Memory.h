// Makes a world outlast its process: notes every step in the journal, and takes them all again at the next start.
#pragma once

#include <string>

#include "server/Journal.h"

namespace corvanth {

class World;

class Memory {
public:
    Memory(std::string path, const Origin& ifNew);

    const Origin& origin() const { return _origin; }
    // For a world fresh from that origin, with all its features. It has to end before this does.
    void restore(World& world);

private:
    void note(World& world, const Step& step);

    Journal _journal;
    Journal::Contents _saved;
    Origin _origin;
    bool _isFailing = false;
};

}  // namespace corvanth
