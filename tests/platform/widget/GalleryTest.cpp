// Saves a picture of every kind of widget, at three screens, beside the test program.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Screen.h"
#include "platform/gfx/Picture.h"

using namespace nx;

namespace {

class Gallery : public Screen, public testing::WithParamInterface<Size> {
protected:
    Gallery() : Screen(GetParam(), Engine::Display::OFFSCREEN) {}
};

TEST_P(Gallery, ShowsEveryKindWithinTheScreen) {
    std::ifstream file(CORVANTH_SOURCE_DIR "/tests/platform/widget/gallery.ui");
    std::stringstream content;
    content << file.rdbuf();
    UI& ui = open(content.str());

    auto& tabs = get<ListView>(ui, "lst_tabs");
    for (const char* name : {"全部", "资源", "加速", "宝箱", "武将"}) {
        auto tab = manager.createChild(ui, "", "StateContainer");
        tab->removeFromParent();
        layouts["ui/tab.ui"] = "<UI><Tab name='tab'/></UI>";
        tab = manager.loadLayout("ui/tab.ui")->find("tab")->clone("");
        tab->setSize({(tabs.getWidth() - 16) / 5, 56});
        for (const char* look : {"btn_up", "btn_down"}) get<Button>(*tab, look).setCaption(name);
        tabs.addItem(tab);
    }
    dynamic_cast<StateContainer*>(tabs.getItem(0))->setState(0);

    auto& rows = get<ListView>(ui, "lst_rows");
    rows.ItemAdd.connect([this](Widget& row, int index) {
        get<Label>(row, "lab_name").setText("队伍 " + std::to_string(index + 1));
        get<Label>(row, "lab_value").setText(1250 * (index + 1));
    });
    rows.setItemCount(30);
    get<EditBox>(ui, "edt_full").startEditing();

    run(0.1f);
    engine.pictures().finishLoading();
    run(0.1f);
    const Size frame = engine.frameSize();
    std::filesystem::create_directories("build/pictures");
    const std::string name = "build/pictures/gallery-" + std::to_string(int(frame.width)) + ".png";
    ASSERT_TRUE(engine.savePicture(name));

    // Nothing runs out of the frame.
    std::function<void(const Widget&)> check = [&](const Widget& widget) {
        if (!widget.isVisible()) return;
        const Vec2 low = widget.toWorld({0, 0}), high = widget.toWorld({widget.getWidth(), widget.getHeight()});
        EXPECT_TRUE(low.x >= -8 && low.y >= -8 && high.x <= frame.width + 8 && high.y <= frame.height + 8)
            << widget.getTypeName() << ' ' << widget.getName();
        if (dynamic_cast<const ListView*>(&widget)) return;
        for (auto& child : widget.getChildren())
            if (auto* inner = dynamic_cast<const Widget*>(child.get())) check(*inner);
    };
    check(ui);
}

INSTANTIATE_TEST_SUITE_P(Screens, Gallery, testing::Values(Size{720, 1280}, Size{1080, 2280}, Size{768, 1024}),
                         [](auto& info) { return std::to_string(int(info.param.width)); });

}  // namespace
