/*
 * Runs the server program that lies beside the game's own as a child process, and reads from a
 * pipe the addresses it prints. The constructor starts it, enterInto waits for the first address,
 * and tend reads on, restarts a server that has ended, and passes the addresses to the settings
 * and the game. While _output is open the child counts as running; the end of that stream is how
 * its end is noticed.
 */
#include "core/play/LocalServer.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "config/Config.h"
#include "core/GameMode.h"
#include "core/sdk/Sdk.h"
#include "core/utils/LogUtil.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

bool isOwn(const SvrInfo& server) { return server.ip == LocalAddress::HOST && server.port == 0; }

}  // namespace

void useWebServicesAt(Config& settings, const std::string& address, std::string before) {
    // The slash keeps port 8080 from matching 80801. It is not replaced itself, so the path behind
    // it stays whole.
    before = (before.empty() ? "http://127.0.0.1:8080" : before) + "/";
    for (std::string* url :
         {&settings.SDKWebUrl, &settings.MgrWebUrl, &settings.GmsWebUrl, &settings.VoiceWebUrl, &settings.UpdateUrl})
        if (url->starts_with(before)) url->replace(0, before.size() - 1, address);
}

LocalServer::LocalServer(const Config& settings, bool newWorld) : _isAlone(newWorld) {
    if (std::ranges::none_of(settings.SvrList, isOwn)) return;
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "corvanth-server";
    if (!std::filesystem::exists(program)) {
        logWarn("no local server at " + program.string());
        return;
    }
    const std::string folder = std::filesystem::path(nx::Files::defaultWritableFolder()) / LOCAL_SERVER_FOLDER;
    _command = {program, "--game", newWorld ? "" : folder};
    if (settings.IsWebServer || settings.IsUpdate || settings.IsExt) _command.insert(_command.end(), {"--web", folder});
    start();
}

LocalServer::~LocalServer() {
    // With 0, kill would signal the game's whole process group.
    if (_process > 0) kill(_process, SIGTERM);
}

void LocalServer::start() {
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("no pipe for the local server");
    // The pointers lead into _command, which has to stay unchanged until the child has called
    // execv.
    std::vector<char*> arguments;
    for (std::string& word : _command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    _output.reset(fdopen(output[0], "r"));
    setvbuf(_output.get(), nullptr, _IONBF, 0);  // or `hasNews` would miss what waits in the buffer
    const pid_t game = getpid();
    _process = fork();
    if (_process == 0) {  // other threads may run, so nothing here may take memory
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        if (getppid() != game) _exit(0);  // it ended before it could be asked for
        dup2(output[1], STDOUT_FILENO);
        // Leaves only the three standard streams, so the server holds none of the game's files or
        // sockets open.
        close_range(STDERR_FILENO + 1, ~0U, 0);
        execv(arguments.front(), arguments.data());
        _exit(1);
    }
    // While the game kept this end open, it would never see the stream end when the server does.
    close(output[1]);
    if (_process > 0) return;
    _output.reset();
    throw std::runtime_error("cannot start the local server");
}

bool LocalServer::hasNews(int patience) const {
    // poll passes over a descriptor of -1, so without a server there is no news. The end of the
    // stream counts as news too, which lets hear find it.
    pollfd news{_output ? fileno(_output.get()) : -1, POLLIN, 0};
    return poll(&news, 1, patience) > 0;
}

void LocalServer::hear() {
    char line[512];
    if (std::fgets(line, sizeof line, _output.get())) {
        _address = parseAddress(line);
        return;
    }
    _output.reset();
    // Collects the ended child, so that no zombie stays, and sets _process to 0, so that the
    // destructor cannot signal a stranger that got the same number.
    waitpid(std::exchange(_process, 0), nullptr, 0);
    logWarn("the local server has ended");
}

void LocalServer::enterInto(GameMode& game) {
    constexpr int PATIENCE = 3000;  // the server of another copy may have no room to write down where it listens
    // Waiting without limit still ends if the server does, because the closing of its output wakes
    // poll.
    if (_output && _address.port == 0 && hasNews(_isAlone ? -1 : PATIENCE)) hear();
    tend(game);
}

// What ended it may do so each time, and be mended while the game runs.
void LocalServer::keepRunning() {
    constexpr double LASTING = 60, FIRST_PAUSE = 2, LONGEST_PAUSE = 60;
    const double now = nx::Engine::get().clock().steadySeconds();
    if (_output) {
        if (now >= _startedAt + LASTING) _pause = 0;
    } else if (now >= _startedAt + _pause) {
        // Noted before start, which may throw: the pause then holds for a failed start as well.
        _startedAt = now;
        // The first restart comes at once, the next ones after pauses of 2, 4, 8, 16, 32 and then
        // 60 seconds. A server seen running 60 seconds after its restart sets this back to 0.
        _pause = std::clamp(2 * _pause, FIRST_PAUSE, LONGEST_PAUSE);
        start();
    }
}

void LocalServer::tend(GameMode& game) {
    while (hasNews()) hear();
    if (!_command.empty()) keepRunning();
    LocalAddress& known = game.Sdk.own;
    // After a restart on another port, the addresses written last time are the ones to look for,
    // so `known` must not be overwritten before this.
    if (_address.webPort != 0)
        useWebServicesAt(game.Settings, _address.webUrl(), known.webPort != 0 ? known.webUrl() : "");
    known = _address;
}

}  // namespace corvanth
