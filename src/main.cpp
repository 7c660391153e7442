// The game. Settings come from config.json in its data folder, or from the file that CORVANTH_CONFIG names.
#include <cstdio>
#include <exception>

#include "core/GameInit.h"

int main() try { return corvanth::runGame(); } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
