#include "core/play/LocalServer.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "config/Config.h"
#include "core/utils/LogUtil.h"
#include "platform/io/Files.h"

namespace corvanth {
namespace {

constexpr std::string_view HERE = "127.0.0.1", WEB_HERE = "http://127.0.0.1:8080/";

}  // namespace

void useWebServicesAt(Config& settings, const std::string& address) {
    for (std::string* url :
         {&settings.SDKWebUrl, &settings.MgrWebUrl, &settings.GmsWebUrl, &settings.VoiceWebUrl, &settings.UpdateUrl})
        if (url->starts_with(WEB_HERE)) url->replace(0, WEB_HERE.size() - 1, address);
}

LocalServer::LocalServer(const Config& settings, bool newWorld) {
    const auto local = std::ranges::find(settings.SvrList, HERE, &SvrInfo::ip);
    if (local == settings.SvrList.end()) return;
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "corvanth-server";
    if (!std::filesystem::exists(program)) {
        logWarn("no local server at " + program.string());
        return;
    }

    int output[2];
    if (pipe(output) != 0) throw std::runtime_error("no pipe for the local server");
    const std::string port = std::to_string(newWorld ? 0 : local->port);
    const std::string folder = std::filesystem::path(nx::Files::defaultWritableFolder()) / "server",
                      save = folder + "/world";
    std::vector<const char*> arguments{program.c_str(), "--port", port.c_str()};
    if (!newWorld) arguments.insert(arguments.end(), {"--save", save.c_str()});
    if (settings.IsWebServer || settings.IsUpdate || settings.IsExt)
        arguments.insert(arguments.end(), {"--web", folder.c_str()});
    arguments.push_back(nullptr);
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("cannot start the local server");
    if (child == 0) {
        dup2(output[1], STDOUT_FILENO);
        close(output[0]);
        close(output[1]);
        setenv("CORVANTH_LOGIN_SIGN", settings.InitialLoginSign.c_str(), 1);
        setenv("CORVANTH_WEB_KEY", settings.WEB_KEY.c_str(), 1);
        execv(program.c_str(), const_cast<char* const*>(arguments.data()));
        _exit(1);
    }
    close(output[1]);
    _output.reset(fdopen(output[0], "r"));
}

// Its first line says that it listens, or that it waits for another one to end, which serves until then.
void LocalServer::enterInto(Config& settings) {
    const auto said = std::move(_output);
    if (!said) return;
    char line[128];
    if (!std::fgets(line, sizeof line, said.get())) return logWarn("the local server has not started");
    char web[64];
    const auto local = std::ranges::find(settings.SvrList, HERE, &SvrInfo::ip);
    if (std::sscanf(line, "listening on 127.0.0.1:%d and %63s", &local->port, web) == 2)
        useWebServicesAt(settings, web);
}

}  // namespace corvanth
