// One game server, as the login screen lists it.
#pragma once

#include <cstdint>
#include <string>

namespace corvanth {

enum ServerState { SERVER_CLOSED = 0, SERVER_OPEN = 1 };

struct ServerVo {
    int sid = 0;
    std::string ip;
    int port = 0;
    int state = SERVER_CLOSED;
    std::string name;
    std::int64_t openTime = 0;  // before it only the white list gets in
    int group = 0;
    bool recommend = false;
    int styleStatus = 0;    // load of an open server: 0 smooth, 1 crowded, 2 full, 3 maintenance
    bool is_white = false;  // the account may enter at any time
    std::string maintainNotice;
    std::int64_t maintainTime = 0;
    int isHotUpdate = 0;
    std::string hotUpdateUrl;
    int logSrvId = 0;
};

}  // namespace corvanth
