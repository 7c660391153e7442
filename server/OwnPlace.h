// The place of a game's own server: a file in the game's data folder says how to reach it. One server at a time has it.
// The next one goes on at the same ports with the same key, so that the games which are left find it by themselves.
#pragma once

#include <functional>
#include <string>

#include "config/LocalAddress.h"

namespace corvanth {

class OwnPlace {
public:
    // Waits while another server has the place, and tells where that one can be reached.
    OwnPlace(const std::string& folder, const std::function<void(const LocalAddress&)>& tell);
    ~OwnPlace();
    OwnPlace(const OwnPlace&) = delete;

    const LocalAddress& before() const { return _before; }  // of the last server here, or a new key
    bool write(const LocalAddress& address) const;

private:
    std::string _file;
    int _lock = -1;
    LocalAddress _before;
};

}  // namespace corvanth
