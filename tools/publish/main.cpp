// corvanth-publish VERSION ASSETS           makes the version file and file map that ASSETS are shipped with
// corvanth-publish VERSION ASSETS UPDATES   offers ASSETS as an update in the folder UPDATES
//
// Files that the game cannot read, or does not start with, are refused.
#include <stdlib.h>

#include <cstdio>
#include <exception>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "core/mvc/BaseController.h"
#include "core/update/Publisher.h"
#include "core/update/VersionData.h"
#include "package/top/login/LoginController.h"
#include "platform/Engine.h"
#include "platform/Log.h"

namespace {

namespace fs = std::filesystem;

// A player's data folder in which ASSETS are the installed update.
class TrialFolder {
public:
    explicit TrialFolder(const std::string& assets) {
        std::string name = fs::temp_directory_path() / "corvanth-publish-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder");
        _path = name;
        fs::create_directory_symlink(fs::canonical(assets), _path / fs::path(corvanth::PACKAGE_FOLDER).parent_path());
        setenv("CORVANTH_DATA", _path.c_str(), true);
    }
    ~TrialFolder() {
        std::error_code ignored;
        fs::remove_all(_path, ignored);  // the link, not what it leads to
    }

private:
    fs::path _path;
};

// Up to the login screen. Throws with the first error on the way.
void tryStart(nx::Engine& engine) {
    constexpr float FRAME = 1 / 60.f;
    constexpr int MOST_FRAMES = 6000, FIRST_LOOK = 60;
    std::string error;
    const nx::LogSink former = nx::setLogSink([&](nx::LogLevel level, std::string_view text) {
        if (level == nx::LogLevel::LL_ERROR && error.empty()) error = text;
    });
    {
        corvanth::GameMode game(corvanth::builtFeatures());
        game.showLogo();
        int shown = 0;
        for (int frame = 0; frame < MOST_FRAMES && shown < FIRST_LOOK && error.empty(); ++frame) {
            engine.step(FRAME);
            const auto* login = corvanth::findCtrl<corvanth::LoginController>();
            shown += login && login->isStartedUp();
        }
        if (shown < FIRST_LOOK && error.empty()) error = "it never gets to the login screen";
    }
    nx::setLogSink(former);
    if (!error.empty()) throw std::runtime_error("the game does not start with these files: " + error);
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc != 3 && argc != 4) {
        std::fprintf(stderr, "usage: corvanth-publish VERSION ASSETS [UPDATES]\n");
        return 2;
    }
    const std::int64_t version = std::stoll(argv[1]);
    const std::string assets = argv[2];
    nx::setLogSink([](nx::LogLevel level, std::string_view text) {
        if (level == nx::LogLevel::LL_ERROR) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    const TrialFolder folder(assets);
    nx::Engine engine({});
    tryStart(engine);
    if (argc == 3)
        corvanth::Publisher::ship(assets, version);
    else
        corvanth::Publisher::publish(assets, argv[3], version);
} catch (const std::exception& error) {
    std::fprintf(stderr, "corvanth-publish: %s\n", error.what());
    return 1;
}
