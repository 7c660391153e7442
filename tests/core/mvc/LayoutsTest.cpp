// Every page of the game can be opened and finds its pictures, the drawn ones included.
#include <filesystem>

#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using LayoutsTest = TestGame;

TEST_F(LayoutsTest, AllShippedLayoutsLoad) {
    std::string complaints;
    nx::setLogSink([&](nx::LogLevel level, std::string_view text) {
        if (level <= nx::LogLevel::LL_WARN) complaints += std::string(text) + '\n';
    });
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(CORVANTH_SOURCE_DIR "/assets/ui")) {
        const std::string name = entry.path().filename();
        if (entry.path().extension() != ".ui" || name == "kit.ui") continue;
        ++count;
        for (bool master : {true, false}) EXPECT_NO_THROW(engine->widgets().loadLayout("ui/" + name, master)) << name;
    }
    EXPECT_GT(count, 2);
    EXPECT_EQ(complaints, "");
}

}  // namespace
}  // namespace corvanth
