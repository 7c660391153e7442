// Makes the data tables that follow a formula and the map of the world, and puts the files of all others in order.
// Usage: build/test/make-content   (from the top folder; see the result with git diff)
#include <fstream>
#include <iostream>

#include "tools/Content.h"

int main() try {
    for (const auto& [name, text] : corvanth::makeContent(corvanth::configFolder("assets")))
        std::ofstream("assets/" + name) << text;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
