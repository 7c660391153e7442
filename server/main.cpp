// corvanth-server [--port N] [--save FILE] [--web FOLDER]: serves the local world until it is told to stop. Without a
// file the world is new, the same each time, and ends with the server.
// CORVANTH_LOGIN_SIGN names the InitialLoginSign of clients whose settings change it, CORVANTH_WEB_KEY their WEB_KEY.
// With a folder it also runs the web services, see web/WebServices.h.
//
// corvanth-server --game FOLDER [--web FOLDER]: what a game starts for itself, on any free port and with a key of its
// own. It prints how to reach it, as in config/LocalAddress.h, and keeps that and its world in the folder. While
// another server does so it waits to take over, and prints that one's address. An empty name means a new world that is
// not kept.
#include <boost/asio/error.hpp>
#include <boost/system/system_error.hpp>
#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <optional>
#include <random>
#include <string_view>

#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/OwnPlace.h"
#include "server/Secrets.h"
#include "server/features/guide/Guide.h"
#include "server/features/neighbours/Raids.h"
#include "server/web/WebServices.h"

namespace {

using namespace corvanth;

struct Options {
    ServerSettings server{.port = GameServer::PORT, .hasLords = true};
    WebServices::Settings web{.port = WebServices::PORT};
    std::optional<std::string> game;  // its folder
};

bool readPort(std::string_view text, std::uint16_t& port) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    return error == std::errc{} && end == text.data() + text.size();
}

void saveTo(const std::string& file, ServerSettings& settings) {
    settings.saveFile = file;
    settings.seed = std::random_device()();
}

std::optional<Options> readOptions(int argc, char** argv) {
    Options options;
    if (const char* sign = std::getenv("CORVANTH_LOGIN_SIGN")) options.server.loginSign = sign;
    if (const char* key = std::getenv("CORVANTH_WEB_KEY")) options.web.key = key;
    for (int i = 1; i < argc; i += 2) {
        const std::string_view option = argv[i];
        if (i + 1 == argc) return std::nullopt;
        if (option == "--save") {
            saveTo(argv[i + 1], options.server);
        } else if (option == "--web") {
            options.web.folder = argv[i + 1];
        } else if (option == "--game") {
            options.game = argv[i + 1];
        } else if (option != "--port" || !readPort(argv[i + 1], options.server.port)) {
            return std::nullopt;
        }
    }
    return options;
}

void print(const std::string& line) {
    std::puts(line.c_str());
    std::fflush(stdout);
}

void printPlace(LocalAddress address) {
    address.playing.clear();
    print(printAddress(address));
}

// At the port of the server before, unless somebody else has it now.
std::unique_ptr<GameServer> openAnywhere(ServerSettings settings) {
    try {
        return std::make_unique<GameServer>(settings);
    } catch (const boost::system::system_error& error) {
        if (error.code() != boost::asio::error::address_in_use) throw;
        settings.port = 0;
        return std::make_unique<GameServer>(settings);
    }
}

void serve(Options& options) {
    std::optional<OwnPlace> place;
    LocalAddress address{.key = makeTicket()};
    if (options.game) {
        if (!options.game->empty()) {
            address = place.emplace(*options.game, printPlace).before();
            saveTo(*options.game + "/world", options.server);
        }
        options.server.port = static_cast<std::uint16_t>(address.port);
        options.web.port = static_cast<std::uint16_t>(address.webPort);
        options.server.loginSign = options.web.key = address.key;
    }
    const auto tell = [&](const World& world) {
        address.playing.clear();
        for (const auto& [id, player] : world.players())
            if (player->isOnline()) address.playing.push_back(player->account);
        if (place && !place->write(address)) world.log("cannot write down where it listens");
    };

    const auto opened = options.game ? openAnywhere(options.server) : std::make_unique<GameServer>(options.server);
    GameServer& server = *opened;
    std::optional<WebServices> web;
    if (!options.web.folder.empty()) web.emplace(server, options.web);
    // The game waits for this line, so the world is loaded afterwards. Who calls meanwhile is answered then.
    if (options.game) {
        address.port = server.port();
        if (web) address.webPort = web->http().port();
        tell(server.world());
        printPlace(address);
    } else {
        print("listening on 127.0.0.1:" + std::to_string(server.port()) + (web ? " and " + web->address() : ""));
    }
    server.world().state<GuideRules>().leadsNewcomers = true;
    server.world().state<RaidRules>().areOn = true;
    addFeatures(server);
    server.world().listen([&](const Deed::Entered& deed) { tell(deed.player.world); });
    server.world().listen([&](const Deed::Left& deed) { tell(deed.player.world); });

    // Blocked before any thread starts, so that these signals wait for `sigwait` below.
    sigset_t stop;
    sigemptyset(&stop);
    for (const int signal : {SIGTERM, SIGINT, SIGHUP}) sigaddset(&stop, signal);
    sigprocmask(SIG_BLOCK, &stop, nullptr);
    server.start();
    if (web) web->http().start();
    int signal = 0;
    sigwait(&stop, &signal);
}

}  // namespace

int main(int argc, char** argv) {
    std::optional<Options> options = readOptions(argc, argv);
    if (!options) {
        std::fprintf(stderr,
                     "usage: corvanth-server [--port N] [--save FILE] [--web FOLDER]   (port 0 takes any free port)\n");
        return 2;
    }
    try {
        std::signal(SIGPIPE, SIG_IGN);  // whoever started it may not listen to what it says
        serve(*options);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "corvanth-server: %s\n", error.what());
        return 1;
    }
}
