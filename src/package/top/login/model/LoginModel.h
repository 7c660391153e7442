// The account, the chosen server, and what the server handed out to come back with.
#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/Config.h"
#include "core/mvc/BaseModel.h"
#include "package/top/login/model/vo/ServerPlayerInfoVo.h"
#include "package/top/login/model/vo/ServerVo.h"
#include "protocol/Protocol.h"

namespace corvanth {

class LoginModel : public BaseModel {
public:
    static constexpr bool OF_THE_DEVICE = true;  // the servers, and the account that was used last

    LoginModel();

    std::int64_t time = 0;  // device clock at the latest connection; part of the sign
    int server_id = 0;
    std::string server_name, server_ip;
    int server_port = 0;  // 0 for the game's own server, which may move while we play
    std::string user_name;
    std::string sign;  // of the latest connection
    bool connected = false;
    Id64 userId, playerId;
    std::string session;  // what the server takes us back with after a lost connection

    // With the web services the list is theirs, otherwise the one in the settings.
    void parseServerListData(const boost::json::object& data);
    std::vector<SvrGroup> getServerGroupList() const;
    std::vector<ServerVo> getServerList(std::optional<int> group = {}) const;
    std::optional<ServerVo> getServerInfoById(int id) const;
    std::optional<ServerVo> getRecommondServerVo() const;
    const std::vector<ServerPlayerInfoVo>& getPlayerInfoList() const { return _playerInfoList; }
    void setServerId(int id);  // one of the list
    int getServerId() const { return server_id; }
    int getPort() const;

    // What the player used the last time; empty and 0 when there was none. An account that another copy of the game
    // plays is not offered: a login would throw that one out.
    std::string getLastLoginAccountName() const;
    int getLastLoginSrvId() const;
    void saveAccountHistory();
    void clearLastLoginInfo();
    std::string getAccountLeft() const;  // that was cleared, until the next login: its name is the only key to its city

    // A chain: every connection renews the sign from the one before.
    void beginSigns(std::string first);  // the build's own, or the access token of a platform's login
    void updateSign();
    bool beginSignsAnew();  // false when the latest was the chain's first already
    void forgetPlayer();

private:
    struct RecentLogin {
        int srv_id;
        std::int64_t login_time;
    };
    void storeHistory() const;
    bool isPlayedElsewhere(const std::string& account) const;

    std::vector<ServerVo> _list;
    std::vector<SvrGroup> _groupList;
    std::vector<RecentLogin> _recentList;  // newest first
    std::vector<ServerPlayerInfoVo> _playerInfoList;
    std::string _lastLoginAccount;
    int _lastLoginSrvId = 0;
    std::string _firstSign, _signBefore;
};

}  // namespace corvanth
