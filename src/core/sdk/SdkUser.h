// The account on the publishing platform: login, switching, payment, and what the platform is told of the player.
#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace corvanth {

class PlatformBridge;
class Sdk;

class SdkUser {
public:
    struct Role {
        std::int64_t time = 0;
        int serverId = 0;
        std::string serverName, serverIp, account, playerId, playerName, guildName;
        int playerLevel = 0, playerVip = 0;
        std::int64_t gold = 0;
    };
    struct Order {
        std::string orderId, notifyUrl, ext;
        std::string item_id;
        double amount = 0;  // yuan
    };

    explicit SdkUser(Sdk& sdk) : _sdk(sdk) {}
    void init();

    // Set by the login.
    std::function<Role()> role;
    std::function<void()> loggedIn, loggedOut;

    void login();
    void loginRsp(const std::string& uid, const std::string& accessToken);  // our own services have taken the login
    void switch_();
    void payGoods(const Order& order);  // the goods come from the game server, never from here
    void notifyCreateRole();
    void notifyEnterGame();
    void notifyLevelChange();
    void quit();

private:
    using Report = void (PlatformBridge::*)(const boost::json::value&);

    void onLogin(const boost::json::object& data);
    void onSwitch(const boost::json::object& data);
    void onPay(const boost::json::object& data);
    void onLogout(const boost::json::object& data);
    void keepAccount(const boost::json::object& data);
    boost::json::object describePlayer(const Role& role) const;
    void report(Report send, std::string_view name, std::string_view scene, bool isNew = false);

    Sdk& _sdk;
};

}  // namespace corvanth
