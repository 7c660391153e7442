/*
 * Holds what a login needs: the servers to choose from, the account, the player with the session,
 * and the chain of signs. Servers come from the web services' reply or from the settings, and
 * Game->Settings.IsWebServer decides in each lookup which of the two counts. Choosing a server
 * copies its address into the public fields and may begin a new chain, after which each connection
 * calls updateSign. The last account and server are kept in the stored values when there are no
 * web services.
 */
#include "package/top/login/model/LoginModel.h"

#include <algorithm>
#include <boost/json.hpp>
#include <functional>
#include <stdexcept>

#include "core/GameMode.h"
#include "core/sdk/Sdk.h"
#include "package/top/login/model/LoginDefine.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"
#include "platform/io/Md5.h"
#include "platform/io/StoredValues.h"

namespace corvanth {
namespace {

namespace json = boost::json;

int intOf(const json::object& entry, std::string_view name) { return static_cast<int>(nx::jsonNumber(entry, name)); }

// A missing list and one that is not an array both give an empty result, and entries that are not
// objects are left out. The others keep the order of the reply.
template <class Parse>
auto parseList(const json::object& data, std::string_view name, Parse parse) {
    std::vector<std::invoke_result_t<Parse, const json::object&>> list;
    const json::value* entries = data.if_contains(name);
    if (!entries || !entries->is_array()) return list;
    for (const json::value& entry : entries->get_array())
        if (entry.is_object()) list.push_back(parse(entry.get_object()));
    return list;
}

// The two flags are true only for the number 1; any other value counts as no.
ServerVo parseServer(const json::object& entry) {
    return {.sid = intOf(entry, "srv_id"),
            .ip = nx::jsonText(entry, "domain"),
            .port = intOf(entry, "client_port"),
            .state = intOf(entry, "status"),
            .name = nx::jsonText(entry, "srv_name"),
            .openTime = nx::jsonNumber(entry, "open_time"),
            .group = intOf(entry, "srv_type"),
            .recommend = nx::jsonNumber(entry, "is_recommend") == 1,
            .styleStatus = intOf(entry, "style_status"),
            .is_white = nx::jsonNumber(entry, "is_white") == 1,
            .maintainNotice = nx::jsonText(entry, "maintain_notice"),
            .maintainTime = nx::jsonNumber(entry, "maintain_time"),
            .isHotUpdate = intOf(entry, "is_hot_update"),
            .hotUpdateUrl = nx::jsonText(entry, "hot_update_url"),
            .logSrvId = intOf(entry, "logsrv_id")};
}

// Only the sex names its own fallback, for entries that do not carry it.
ServerPlayerInfoVo parsePlayer(const json::object& entry) {
    return {.serverId = intOf(entry, "srv_id"),
            .name = nx::jsonText(entry, "player_name"),
            .level = intOf(entry, "level"),
            .sex = static_cast<int>(nx::jsonNumber(entry, "sex", SEX_MAN)),
            .vipLv = intOf(entry, "vip_level"),
            .last_update_time = nx::jsonNumber(entry, "last_update_time")};
}

// A server that the settings name lets everybody in.
ServerVo builtIn(const SvrInfo& server) {
    return {.sid = server.sid,
            .ip = server.ip,
            .port = server.port,
            .state = server.state,
            .name = server.name,
            .group = server.group,
            .recommend = server.recommend,
            .is_white = true};
}

}  // namespace

LoginModel::LoginModel() {
    beginSigns(Game->Settings.InitialLoginSign);
    const std::string stored = Game->StoredValues.text(LoginDefine::DB_KEY_ACCOUNT);
    if (stored.empty()) return;
    // as_object throws when the stored text holds something other than an object, so reading it is
    // guarded. The last account and server then keep their empty defaults, and the game starts as
    // if nobody had logged in before.
    nx::protectedCall([&] {
        const json::value history = nx::parseJson(stored);
        _lastLoginAccount = nx::jsonText(history.as_object(), "lastLoginAccount");
        _lastLoginSrvId = intOf(history.as_object(), "lastLoginSrvId");
    });
}

// Replaces all four lists at once, so a list missing from the reply ends up empty instead of
// keeping old entries. The chosen server's own fields are left alone until the next setServerId.
void LoginModel::parseServerListData(const json::object& data) {
    _list = parseList(data, "srv_list", parseServer);
    std::ranges::stable_sort(_list, {}, &ServerVo::sid);
    _groupList = parseList(data, "group_list", [](const json::object& group) {
        return SvrGroup{intOf(group, "srv_type"), nx::jsonText(group, "type_name")};
    });
    _recentList = parseList(data, "recent_login_srv", [](const json::object& login) {
        return RecentLogin{intOf(login, "srv_id"), nx::jsonNumber(login, "login_time")};
    });
    // Newest first, which getLastLoginSrvId relies on when it takes the front.
    std::ranges::stable_sort(_recentList, std::greater{}, &RecentLogin::login_time);
    _playerInfoList = parseList(data, "my_srv_player_info", parsePlayer);
}

std::vector<SvrGroup> LoginModel::getServerGroupList() const {
    return Game->Settings.IsWebServer ? _groupList : Game->Settings.SvrGroupList;
}

// Hands out a copy, so callers may filter it or move out of it. The group is applied to either
// source; without one all servers are returned.
std::vector<ServerVo> LoginModel::getServerList(std::optional<int> group) const {
    std::vector<ServerVo> servers;
    if (Game->Settings.IsWebServer) {
        servers = _list;
    } else {
        std::ranges::transform(Game->Settings.SvrList, std::back_inserter(servers), builtIn);
    }
    if (group) std::erase_if(servers, [&](const ServerVo& server) { return server.group != *group; });
    return servers;
}

std::optional<ServerVo> LoginModel::getServerInfoById(int id) const {
    // The loop runs over a temporary copy that lives until the loop ends, which is why the match
    // can be moved out without touching the model.
    for (ServerVo& server : getServerList())
        if (server.sid == id) return std::move(server);
    return std::nullopt;
}

// From the web list, sorted by id, the first recommended server wins, and the first of all if none
// is. With servers 1, 2 and 3 of which 2 and 3 are recommended, it is 2. The settings' list always
// gives its first entry, whatever its flag.
std::optional<ServerVo> LoginModel::getRecommondServerVo() const {
    const std::vector<ServerVo> servers = getServerList();
    if (servers.empty()) return std::nullopt;
    if (!Game->Settings.IsWebServer) return servers.front();
    const auto recommended = std::ranges::find(servers, true, &ServerVo::recommend);
    return recommended == servers.end() ? servers.front() : *recommended;
}

void LoginModel::setServerId(int id) {
    const std::optional<ServerVo> server = getServerInfoById(id);
    // Thrown before any field changes, so after a wrong id the earlier choice still stands whole.
    if (!server) throw std::logic_error("no server " + std::to_string(id));
    server_id = id;
    server_ip = server->ip;
    server_port = server->port;
    server_name = server->name;
    if (Game->Sdk.Info.platform.isSdkLogin) return;  // its token serves for all
    const LocalAddress& own = Game->Sdk.own;
    // getPort reads the server_port set above, so this test has to come after it. The game's own
    // server has a key of its own to begin with, other addresses use the sign from the settings.
    const std::string& first = own.isAt(server_ip, getPort()) ? own.key : Game->Settings.InitialLoginSign;
    // The chain begins again only when its first sign changes. Choosing the same server once more
    // must keep the chain, since the server may expect the next link.
    if (first != _firstSign) beginSigns(first);
}

// The own port is read at each call, so a new connection finds the server even after it has moved.
int LoginModel::getPort() const { return server_port != 0 ? server_port : Game->Sdk.own.port; }

std::string LoginModel::getLastLoginAccountName() const {
    if (Game->Sdk.Info.platform.isSdkLogin) return Game->Sdk.Info.sdkUid;
    return isPlayedElsewhere(_lastLoginAccount) ? "" : _lastLoginAccount;
}

// Can be true only for the game's own server, marked by port 0, and never for the account in use
// here, which this copy itself may have entered in the file.
bool LoginModel::isPlayedElsewhere(const std::string& account) const {
    const auto server = getServerInfoById(_lastLoginSrvId);
    if (account == user_name || !server || server->port != 0) return false;
    return std::ranges::count(readAddress(Game->Files.writablePath() + LOCAL_ADDRESS_FILE).playing, account) > 0;
}

int LoginModel::getLastLoginSrvId() const {
    if (!Game->Settings.IsWebServer) return _lastLoginSrvId;
    return _recentList.empty() ? 0 : _recentList.front().srv_id;
}

// The removal comes before storeHistory, whose flush follows both changes. With web services
// nothing is kept here, as the recent servers come with their reply.
void LoginModel::saveAccountHistory() {
    if (Game->Settings.IsWebServer) return;
    _lastLoginAccount = user_name;
    _lastLoginSrvId = server_id;
    Game->StoredValues.remove(LoginDefine::DB_KEY_ACCOUNT_LEFT);
    storeHistory();
}

void LoginModel::clearLastLoginInfo() {
    // The name is put aside before it is cleared. The test keeps a second clearing from
    // overwriting it with an empty one.
    if (!_lastLoginAccount.empty()) Game->StoredValues.setText(LoginDefine::DB_KEY_ACCOUNT_LEFT, _lastLoginAccount);
    _lastLoginAccount.clear();
    _lastLoginSrvId = 0;
    storeHistory();
}

std::string LoginModel::getAccountLeft() const { return Game->StoredValues.text(LoginDefine::DB_KEY_ACCOUNT_LEFT); }

// Without an account an empty object is written, "{}", so the old entry is overwritten and does
// not come back at the next start.
void LoginModel::storeHistory() const {
    json::object history;
    if (!_lastLoginAccount.empty())
        history = {{"lastLoginAccount", _lastLoginAccount}, {"lastLoginSrvId", _lastLoginSrvId}};
    Game->StoredValues.setText(LoginDefine::DB_KEY_ACCOUNT, json::serialize(history));
    Game->StoredValues.flush();
}

// For the user "ann", the time 1700000000 and the sign "k" it hashes "ann1700000000k". The sign
// that went in is remembered, so that beginSignsAnew can tell where the latest link came from.
void LoginModel::updateSign() {
    _signBefore = sign;
    sign = nx::md5(user_name + std::to_string(time) + _signBefore);
}

// Compares the sign that the latest one was made from, not the latest itself. With the chain k,
// s1, s2 the link before s2 is s1, so the result is true; after the next connection it is k, and a
// further call gives false. This is what ends the retry in the controller.
bool LoginModel::beginSignsAnew() {
    sign = _firstSign;
    return _signBefore != _firstSign;
}

// Account name, server and chain stay, so the same account can log in again from the login screen.
void LoginModel::forgetPlayer() {
    userId = playerId = {};
    session.clear();
}

void LoginModel::beginSigns(std::string first) { sign = _firstSign = std::move(first); }

}  // namespace corvanth
