// The web services beside the local game server: server list, platform login, orders, bulletins, phone codes, reports,
// voice files and the update folder. What they keep lies in one folder:
//
//     updates/   what corvanth-publish has offered      sms/NUMBER   the code that a phone would have been sent
//     voice/     the uploaded recordings                reports.log  login steps, errors and questions
#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <map>
#include <string>

#include "protocol/Protocol.h"
#include "protocol/Url.h"
#include "server/web/HttpServer.h"

namespace corvanth {

class GameServer;

class WebServices {
public:
    static constexpr std::uint16_t PORT = 8080;
    struct Settings {
        std::string folder;
        std::string key;  // the clients' WEB_KEY; empty: as the game is shipped
        std::uint16_t port = 0;
    };

    WebServices(GameServer& game, Settings settings);

    HttpServer& http() { return _http; }
    std::string address() const;

private:
    using Params = Url::Params;
    using Data = boost::json::value;
    struct Order {
        Id64 player;
        int goods;
    };
    struct PhoneCheck {
        std::string code;
        double sent = 0;
        bool isVerified = false;
        int tries = 0;
    };

    HttpServer::Reply answer(const HttpServer::Request& request);
    HttpServer::Reply answerSigned(const HttpServer::Request& request);
    HttpServer::Reply sendFile(const std::string& folder, const std::string& name) const;
    HttpServer::Reply takeVoice(const HttpServer::Request& request) const;
    HttpServer::Reply takePayment(const std::string& ticket);

    Data login(Params& params);
    Data order(Params& params);
    Data listServers(Params& params);
    Data nameUpdateFolder(Params& params);
    Data listBulletins(Params& params);
    Data sendCode(Params& params);
    Data checkCode(Params& params);
    Data tellAddress(Params& params);
    Data keepReport(Params& params);

    double now() const;

    GameServer& _game;
    Settings _settings;
    std::map<std::string, Order> _orders;  // unpaid, by the ticket in their notice's address
    std::map<std::string, PhoneCheck> _phones;
    HttpServer _http;
};

}  // namespace corvanth
