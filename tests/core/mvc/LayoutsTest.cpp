// Every page of the game can be opened and finds its pictures, the drawn ones included.
#include <filesystem>

#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using LayoutsTest = TestGame;

// A layout passes on two signs: loading it throws nothing, and nothing of level LL_WARN or graver
// is logged during the whole round.
TEST_F(LayoutsTest, AllShippedLayoutsLoad) {
    std::string complaints;
    nx::setLogSink([&](nx::LogLevel level, std::string_view text) {
        // Graver levels have smaller numbers, so this keeps warnings and errors and drops chatter.
        if (level <= nx::LogLevel::LL_WARN) complaints += std::string(text) + '\n';
    });
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(CORVANTH_SOURCE_DIR "/assets/ui")) {
        const std::string name = entry.path().filename();
        if (entry.path().extension() != ".ui" || name == "kit.ui") continue;
        ++count;
        for (bool master : {true, false}) EXPECT_NO_THROW(engine->widgets().loadLayout("ui/" + name, master)) << name;
    }
    // An empty folder would leave the loop without a single check, so at least three layouts must
    // have been tried.
    EXPECT_GT(count, 2);
    EXPECT_EQ(complaints, "");
}

// So a real file of that name shows.
TEST_F(LayoutsTest, PicturesGoByTheNamesOfTheirFiles) {
    // The layout is named without folder and extension, which the loop adds: "loading" becomes
    // "ui/loading.ui". The picture is the full text that getImage() must give back for that
    // widget.
    const struct {
        const char *layout, *widget, *picture;
    } CASES[] = {
        {"fullScreenViewMasterUI", "fullScreen_img_bg", "jpg/panelbg/com_fullscreen_bg.jpg"},
        {"fullScreenTabViewMaster", "fullScreen_img_bg", "jpg/panelbg/com_fullscreen_bg.jpg"},
        {"mainui_bottom", "mainui_bottomBg", "jpg/panelbg/mainui_bottom.jpg"},
        {"loading", "img_bg1", "com_hero_iconbg.png"},
        {"propItem", "packageCountBg", "com_item_numBg_1.png"},
        {"propItem", "timeBg", "com_item_numBg_1.png"},
        {"propItem", "imgSelectIcon", "com_item_select.png"},
    };
    for (const auto& part : CASES) {
        const auto page = engine->widgets().loadLayout(std::string("ui/") + part.layout + ".ui");
        EXPECT_EQ(page->get<nx::Picturebox>(part.widget).getImage(), part.picture) << part.widget;
    }
}

}  // namespace
}  // namespace corvanth
