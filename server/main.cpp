// corvanth-server [--port N] [--save FILE] [--web FOLDER]: serves the local world until it is told to stop or the
// program that started it ends. Without a file the world is new, the same each time, and ends with the server.
// While another server has the port of a saved world, this one waits to take over.
// CORVANTH_LOGIN_SIGN names the InitialLoginSign of clients whose settings change it, CORVANTH_WEB_KEY their WEB_KEY.
// With a folder it also runs the web services, see web/WebServices.h.
#include <sys/prctl.h>
#include <unistd.h>

#include <boost/asio/error.hpp>
#include <boost/system/system_error.hpp>
#include <charconv>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <optional>
#include <random>
#include <string_view>
#include <thread>
#include <utility>

#include "server/GameServer.h"
#include "server/Journal.h"
#include "server/features/guide/Guide.h"
#include "server/features/neighbours/Raids.h"
#include "server/web/WebServices.h"

namespace {

bool readPort(std::string_view text, std::uint16_t& port) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    return error == std::errc{} && end == text.data() + text.size();
}

std::optional<corvanth::ServerSettings> readSettings(int argc, char** argv, std::string& webFolder) {
    corvanth::ServerSettings settings{.port = corvanth::GameServer::PORT, .hasLords = true};
    if (const char* sign = std::getenv("CORVANTH_LOGIN_SIGN")) settings.loginSign = sign;
    for (int i = 1; i < argc; i += 2) {
        const std::string_view option = argv[i];
        if (i + 1 == argc) return std::nullopt;
        if (option == "--save") {
            settings.saveFile = argv[i + 1];
            settings.seed = std::random_device()();
        } else if (option == "--web") {
            webFolder = argv[i + 1];
        } else if (option != "--port" || !readPort(argv[i + 1], settings.port)) {
            return std::nullopt;
        }
    }
    return settings;
}

// A second copy of the game plays on the first one's server. When that ends, its own is there.
std::unique_ptr<corvanth::GameServer> openInTurn(const corvanth::ServerSettings& settings) {
    constexpr std::chrono::milliseconds PAUSE{100};
    for (bool waits = false;; std::this_thread::sleep_for(PAUSE)) {
        try {
            return std::make_unique<corvanth::GameServer>(settings);
        } catch (const boost::system::system_error& error) {
            if (error.code() != boost::asio::error::address_in_use || settings.saveFile.empty()) throw;
        } catch (const corvanth::InUse&) {  // it has closed its port, and saves its world
        }
        if (std::exchange(waits, true)) continue;
        std::puts("another server runs");
        std::fflush(stdout);
    }
}

}  // namespace

int main(int argc, char** argv) {
    corvanth::WebServices::Settings webSettings{.port = corvanth::WebServices::PORT};
    if (const char* key = std::getenv("CORVANTH_WEB_KEY")) webSettings.key = key;
    const auto settings = readSettings(argc, argv, webSettings.folder);
    if (!settings) {
        std::fprintf(stderr,
                     "usage: corvanth-server [--port N] [--save FILE] [--web FOLDER]   (port 0 takes any free port)\n");
        return 2;
    }

    const pid_t parent = getppid();
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (getppid() != parent) return 0;

    try {
        std::signal(SIGPIPE, SIG_IGN);  // the game reads only the first line
        const auto opened = openInTurn(*settings);
        corvanth::GameServer& server = *opened;
        std::optional<corvanth::WebServices> web;
        if (!webSettings.folder.empty()) web.emplace(server, webSettings);
        // The game waits for this line, so the world is loaded afterwards. Who calls meanwhile is answered then.
        std::printf("listening on 127.0.0.1:%d%s\n", server.port(), web ? (" and " + web->address()).c_str() : "");
        std::fflush(stdout);
        server.world().state<corvanth::GuideRules>().leadsNewcomers = true;
        server.world().state<corvanth::RaidRules>().areOn = true;
        addFeatures(server);

        // Blocked before any thread starts, so that these signals wait for `sigwait` below.
        sigset_t stop;
        sigemptyset(&stop);
        for (const int signal : {SIGTERM, SIGINT, SIGHUP}) sigaddset(&stop, signal);
        sigprocmask(SIG_BLOCK, &stop, nullptr);
        server.start();
        if (web) web->http().start();
        int signal = 0;
        sigwait(&stop, &signal);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "corvanth-server: %s\n", error.what());
        return 1;
    }
}
