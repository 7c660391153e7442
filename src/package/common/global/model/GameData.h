// The state of the login and the server's clock. Every countdown, expiry and daily rule reads the time here:
//     gameData().getServerTime()
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "config/defines/GameDefine.h"

namespace corvanth {

class GameData {
public:
    LoginStatus loginStatus = LOGIN_STATUS_OFFLINE;
    std::int64_t openTime = 0;          // when the server opened
    std::int64_t preReconnectTime = 0;  // device clock at the latest way back into the game
    bool shieldSceneClick = false;      // a building's menu is open: the city takes no clicks

    std::int64_t getServerTime() const;  // whole seconds since 1970
    std::int64_t getOpenTime() const { return openTime; }
    int getOpenDays() const;  // 1 on the server's opening day

    // Whether this login created the player.
    bool getIsCreatePlayer() const { return _isCreatePlayer; }
    void setIsCreatePlayer(bool created) { _isCreatePlayer = created; }

    void setServerTime(std::int64_t serverTime);  // as the server has just told it

    // The latest entries with the time of each, for developers.
    void addRuntimeLog(std::string_view text) { add(_runtimeLogs, MOST_RUNTIME_LOGS, text); }
    void addLoginStep(std::string_view text) { add(_loginState, MOST_LOGIN_STEPS, text); }
    const std::vector<std::string>& runtimeLogs() const { return _runtimeLogs; }
    const std::vector<std::string>& loginState() const { return _loginState; }

private:
    static constexpr std::size_t MOST_RUNTIME_LOGS = 101, MOST_LOGIN_STEPS = 51;
    void add(std::vector<std::string>& logs, std::size_t most, std::string_view text) const;

    bool _isCreatePlayer = false;
    std::vector<std::string> _runtimeLogs, _loginState;
};

GameData& gameData();  // of the running game

}  // namespace corvanth
