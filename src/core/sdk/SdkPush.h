// Where the game names the player to a push service. None is linked into the phones' shells, so it ends here.
#pragma once

#include <string_view>

namespace corvanth {

struct SdkPush {
    void init() {}
    void setAccount(std::string_view /*account*/) {}
    void setTag(std::string_view /*tag*/) {}
    void delTag(std::string_view /*tag*/) {}
};

}  // namespace corvanth
