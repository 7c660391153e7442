// Makes a world outlast its process: saves it now and then and at a clean stop, and notes every step in between, which
// the next start takes again. What cannot be noted does not happen.
#pragma once

#include <functional>
#include <string>

#include "server/Journal.h"

namespace corvanth {

class World;

class Memory {
public:
    Memory(std::string path, const Origin& ifNew);

    const Origin& origin() const { return _origin; }
    bool holdsWorld() const { return !_saved.world.empty(); }
    bool hasLostWorld() const { return _saved.isLost; }
    // For a world fresh from that origin, with all its features, and opened unless this holds one. It has to end before
    // this does.
    void restore(World& world);

    void tend(World& world);                       // between steps, and often: saves the world when it is time
    void save(World& world);                       // now, unless nobody has ever played in it
    bool canNote(World& world, const Step& step);  // the next one

private:
    void begin(World& world);
    void note(World& world, const Step& step);
    bool attempt(World& world, const std::function<void()>& work);

    Journal _journal;
    Journal::Contents _saved;
    Origin _origin;
    int _steps = 0;  // since the world was last saved
    double _savedAt = 0;
    bool _isRestored = false;  // until then there is nothing to save
    bool _isFailing = false;
};

}  // namespace corvanth
