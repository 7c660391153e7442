// The game. Settings come from config.json in its data folder, or from the file that CORVANTH_CONFIG names.
#include <cstdio>
#include <exception>
#include <string_view>

#include "core/GameInit.h"

// Turns pairs of option and value into PlayOptions and hands them to runGame, whose result becomes
// the exit code. The try spans the whole function, so a failure in the parsing ends in the handler
// too.
int main(int argc, char** argv) try {
    corvanth::PlayOptions play;
    for (int i = 1; i < argc; i += 2) {
        const std::string_view option = argv[i];
        // With `--script` alone argc is 2 and i + 1 is 2, so the usage text appears.
        if (i + 1 < argc && option == "--script")
            play.script = argv[i + 1];
        else if (i + 1 < argc && option == "--window")
            play.preset = argv[i + 1];
        else {
            std::fprintf(stderr,
                         "usage: play [--window PRESET] [--script FILE]\n"
                         "  PRESET  a name in FRAM_SIZE_LIST of src/config/Config.cpp\n"
                         "  FILE    steps to play without a display, see src/core/play/ScreenScript.h\n");
            return 2;
        }
    }
    return corvanth::runGame(play);
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
