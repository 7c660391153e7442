// Which files a start of the game uses. Updated ones are on trial each time. A start with them that ends in an error
// was the last one; one that ends without a word, in a crash, a hang or a kill, gets one more try. From then on the
// game runs on the files that it was shipped with, until another version is installed.
#pragma once

#include <string>

namespace corvanth {

class UpdateTrial {
public:
    explicit UpdateTrial(const std::string& writableFolder);

    // Whether this start may use what updates have brought. If they have brought anything, it is a try.
    bool begin();
    void countTry();      // which has failed unless `pass` or `refuse` follows
    void pass();          // it went well, or the player has left
    void refuse() const;  // they have caused an error
    bool isRunning() const;

    bool hasUpdates() const;
    bool mayUseUpdates() const;  // they are whole, not known to fail, and have a try left
    void hideUpdatesOnce();      // the next start is there to change them

private:
    std::string installed() const;
    std::string mark() const;

    std::string _package, _mark;
};

}  // namespace corvanth
