// Which files a start of the game uses. Updated ones are on trial each time: a start with them that ends in an error, a
// crash or a hang was the last one. From then on the game runs on the files that it was shipped with, until another
// version is installed.
#pragma once

#include <string>

namespace corvanth {

class UpdateTrial {
public:
    explicit UpdateTrial(const std::string& writableFolder);

    // Whether this start may use what updates have brought. If they have brought anything, it counts as failed until
    // `pass`: it went well, or the player has left.
    bool begin();
    void pass();
    bool isRunning() const;

    bool hasUpdates() const;
    bool mayUseUpdates() const;  // they are whole, and not known to fail
    void refuseUpdates();        // until `pass`
    void hideUpdatesOnce();      // the next start is there to change them

private:
    std::string installed() const;
    std::string mark() const;

    std::string _package, _mark;
};

}  // namespace corvanth
