// Makes the data tables that follow a formula and the map of the world, and puts the files of all others in order.
// It also writes beside each text that a layout names what the text says.
// Usage: build/test/make-content   (from the top folder; see the result with git diff)
#include <filesystem>
#include <fstream>
#include <iostream>

#include "tools/Content.h"
#include "tools/LayoutTexts.h"

using namespace corvanth;

void refreshLayouts() {
    const ConfigSource assets = configFolder("assets");
    const ConfigManager config(assets);
    for (const auto& file : std::filesystem::directory_iterator("assets/ui")) {
        if (file.path().extension() != ".ui") continue;
        const std::string layout = assets.read("ui/" + file.path().filename().string()).value();
        const std::string refreshed = withWords(layout, config);
        if (refreshed != layout) std::ofstream(file.path()) << refreshed;
    }
}

int main() try {
    for (const auto& [name, text] : makeContent(configFolder("assets"))) std::ofstream("assets/" + name) << text;
    refreshLayouts();
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
