// The save file: the world as it was at some moment, and the steps since then, each with a checksum. A further snapshot
// is written beside it on a thread of its own and takes its place when it is whole; the file before it is kept. A seam,
// which stands in both, tells where the steps of the later file begin.
#pragma once

#include <sys/types.h>

#include <atomic>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "server/Step.h"

namespace corvanth {

class Journal {
public:
    // Raise it with the first change after which an older game would lose something of a newer one's worlds.
    static constexpr int VERSION = 3;  // 2 lacked the gifts that wait for who is away; 1 held steps and no world

    struct Contents {
        int version = VERSION;         // of the file
        std::optional<Origin> origin;  // nothing without a file; its time is the snapshot's
        std::string world;             // what World::write gave; empty in version 1
        std::vector<Step> steps;       // those before any damage
        std::string aside;             // the name under which a damaged file, or one of version 1, is kept
        bool isLost = false;           // nothing could be read; the files stay until a snapshot takes their place
    };

    explicit Journal(std::string path);  // throws InUse
    ~Journal();                          // waits for a snapshot that is being written
    Journal(const Journal&) = delete;

    // All of these throw when the disk fails them, and then go on with what they have.
    Contents read();                            // throws TooNew too
    bool isOpen() const { return _file >= 0; }  // from the first snapshot on
    void reserve(const Step& step);             // makes sure that there is room for it
    void append(const Step& step);              // what could not be written goes with the next
    void begin(const Origin& origin, std::string world);
    bool isWriting() const { return _writer.joinable(); }
    bool finish(bool mayWait);  // false while it is being written

private:
    void put(std::string_view bytes);
    void flush();

    std::string _path, _unwritten, _since;  // the last: the steps that a snapshot in the making lacks
    int _lock = -1, _file = -1;
    off_t _end = 0, _length = 0;  // where the steps in the file end, and where it ends itself
    bool _isLost = false;
    std::thread _writer;
    std::atomic<bool> _isWritten = false;
    int _error = 0;  // of the writer
};

// Another server has the file.
struct InUse : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The file is of a later game. It stays as it is.
struct TooNew : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace corvanth
