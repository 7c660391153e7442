// The save file: a world's origin and all its steps, each with a checksum. It only ever grows at its end.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Step.h"

namespace corvanth {

class Journal {
public:
    struct Contents {
        std::optional<Origin> origin;
        std::vector<Step> steps;  // those before any damage
        bool isDamaged = false;   // a last step that was cut off is no damage: nobody has heard its answer
    };

    explicit Journal(std::string path);  // throws when another server has it
    ~Journal();
    Journal(const Journal&) = delete;

    // All of these throw when the disk fails them.
    Contents read();
    std::string setAside(std::string_view why);  // keeps a copy under a new name, and tells that
    void replace(const Origin& origin, const std::vector<Step>& steps);  // wholly or not at all
    void append(const Step& step);                                       // what could not be written goes with the next

private:
    void openAt(std::size_t end);

    std::string _path, _unwritten;
    int _lock = -1, _file = -1;
};

}  // namespace corvanth
