// corvanth-server [--port N]: serves the local world until it is told to stop or the program that started it ends.
// CORVANTH_LOGIN_SIGN names the InitialLoginSign of clients whose settings change it.
#include <sys/prctl.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <optional>
#include <string_view>

#include "server/GameServer.h"

namespace {

std::optional<std::uint16_t> readPort(int argc, char** argv) {
    if (argc == 1) return corvanth::GameServer::PORT;
    if (argc != 3 || std::string_view(argv[1]) != "--port") return std::nullopt;
    const std::string_view text = argv[2];
    std::uint16_t port = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    return port;
}

}  // namespace

int main(int argc, char** argv) {
    const auto port = readPort(argc, argv);
    if (!port) {
        std::fprintf(stderr, "usage: corvanth-server [--port N]   (0 takes any free port)\n");
        return 2;
    }

    // Blocked before any thread starts, so that these signals wait for `sigwait` below.
    sigset_t stop;
    sigemptyset(&stop);
    for (const int signal : {SIGTERM, SIGINT, SIGHUP}) sigaddset(&stop, signal);
    sigprocmask(SIG_BLOCK, &stop, nullptr);
    const pid_t parent = getppid();
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (getppid() != parent) return 0;

    try {
        const char* sign = std::getenv("CORVANTH_LOGIN_SIGN");
        corvanth::GameServer server({.port = *port, .loginSign = sign ? sign : ""});
        addFeatures(server);
        server.start();
        std::printf("listening on 127.0.0.1:%d\n", server.port());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&stop, &signal);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "corvanth-server: %s\n", error.what());
        return 1;
    }
}
