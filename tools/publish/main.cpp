// corvanth-publish VERSION ASSETS           makes the version file and file map that ASSETS are shipped with
// corvanth-publish VERSION ASSETS UPDATES   offers ASSETS as an update in the folder UPDATES
#include <cstdio>
#include <exception>
#include <string>

#include "core/update/Publisher.h"
#include "platform/Engine.h"
#include "platform/Log.h"

int main(int argc, char** argv) try {
    nx::setLogSink([](nx::LogLevel level, std::string_view text) {
        if (level == nx::LogLevel::LL_ERROR) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    const nx::Engine engine({.hidesUpdates = true});  // reads the layouts
    if (argc == 3) {
        corvanth::Publisher::ship(argv[2], std::stoll(argv[1]));
    } else if (argc == 4) {
        corvanth::Publisher::publish(argv[2], argv[3], std::stoll(argv[1]));
    } else {
        std::fprintf(stderr, "usage: corvanth-publish VERSION ASSETS [UPDATES]\n");
        return 2;
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "corvanth-publish: %s\n", error.what());
    return 1;
}
