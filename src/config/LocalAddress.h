// How the game reaches the server that it starts for itself. That one keeps this in the game's data folder, for its
// owner's eyes only: who can read it may play there, and nobody else.
#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

struct LocalAddress {
    static constexpr const char* HOST = "127.0.0.1";
    int port = 0, webPort = 0;         // 0 while there is none
    std::string key;                   // signs the first login, and every web request
    std::vector<std::string> playing;  // the accounts that are in the game

    bool isAt(std::string_view host, int at) const { return host == HOST && at == port && port != 0; }
    std::string webUrl() const { return std::string("http://") + HOST + ":" + std::to_string(webPort); }
};
BOOST_DESCRIBE_STRUCT(LocalAddress, (), (port, webPort, key, playing))

// In the game's data folder.
inline constexpr const char *LOCAL_SERVER_FOLDER = "server", *LOCAL_ADDRESS_FILE = "server/address";

std::string printAddress(const LocalAddress& address);  // one line
LocalAddress parseAddress(const std::string& text);     // without a port when it is none
LocalAddress readAddress(const std::string& file);

}  // namespace corvanth
