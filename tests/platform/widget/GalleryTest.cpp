// Every kind of widget and the frames that pages share, drawn at three screens.
#include <fstream>
#include <sstream>

#include "Screen.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/FrameAnimationDataCache.h"
#include "platform/widget/ShapePictures.h"
#include "tests/support/Pictures.h"

using namespace nx;

namespace {

// Path within the source tree. A file that cannot be opened fails the test but does not stop it;
// the text is then empty.
std::string contentOf(const std::string& path) {
    std::ifstream file(CORVANTH_SOURCE_DIR + ("/" + path));
    EXPECT_TRUE(file) << path;
    std::stringstream content;
    content << file.rdbuf();
    return content.str();
}

// Each TEST_P runs once for every screen size listed below, drawn without a window.
class Gallery : public Screen, public testing::WithParamInterface<Size> {
protected:
    Gallery() : Screen(GetParam(), Engine::Display::OFFSCREEN) {}

    void save(UI& ui, const std::string& name) {
        // Gives the page time to ask for its pictures; they are then loaded to the end, and the
        // second run shows them before the picture is saved and the places are checked.
        run(0.1f);
        engine.pictures().finishLoading();
        run(0.1f);
        savePicture(engine, name);
        staysInside(ui);
        ui.removeFromParent();
    }

    // Nothing runs out of the frame; what scrolls may.
    void staysInside(const Widget& widget) {
        // Hidden widgets are passed over together with their children.
        if (!widget.isVisible()) return;
        const Size frame = engine.frameSize();
        const Vec2 low = widget.toWorld({0, 0}), high = widget.toWorld({widget.getWidth(), widget.getHeight()});
        // Up to 8 beyond each edge is allowed: on a screen 720 wide, a right edge at 728 still
        // passes.
        const bool inside = low.x >= -8 && low.y >= -8 && high.x <= frame.width + 8 && high.y <= frame.height + 8;
        EXPECT_TRUE(inside) << widget.getTypeName() << ' ' << widget.getName();
        // The list itself has been checked, but its cells may lie outside, as they scroll.
        if (dynamic_cast<const ListView*>(&widget)) return;
        for (auto& child : widget.getChildren())
            if (auto* inner = dynamic_cast<const Widget*>(child.get())) staysInside(*inner);
    }
};

TEST_P(Gallery, ShowsEveryKind) {
    ShapePictures shapes("kit.shapes", contentOf("assets/ui/kit.shapes"));
    // Puts the medal under the name of an animation's frame, so that whoever asks for that frame
    // gets the medal.
    engine.pictures().add(frameName("effect/7/7.csprite", 1), shapes.load("kit/medal-green", 2), {80, 80});
    UI& ui = open(contentOf("tests/platform/widget/gallery.ui"));
    auto& pages = get<PageView>(ui, "pgv");
    // Connected before the count is set, here and for the lists below, so that the first cells are
    // filled too.
    pages.ItemAdd.connect([this](Widget& page, int index) { get<Label>(page, "lab_page").setText(index + 1); });
    pages.setItemCount(3);
    // Stops between two pages, so that parts of both are in the picture.
    pages.setOffset(pages.getWidth() * 0.6f);
    const char* const names[] = {"全部", "资源", "加速", "宝箱", "武将"};
    auto& tabs = get<ListView>(ui, "lst_tabs");
    tabs.ItemAdd.connect([&](Widget& tab, int index) {
        // Either button may be the one that shows, so both get the caption. The names must be as
        // many as the items set below.
        for (const char* look : {"btn_up", "btn_down"}) get<Button>(tab, look).setCaption(names[index]);
        dynamic_cast<StateContainer&>(tab).setState(index == 0 ? 0 : 1);
    });
    tabs.setItemCount(5);
    auto& rows = get<ListView>(ui, "lst_rows");
    rows.ItemAdd.connect([this](Widget& row, int index) {
        get<Label>(row, "lab_name").setText("队伍 " + std::to_string(index + 1));
        get<Label>(row, "lab_value").setText(1250 * (index + 1));
    });
    rows.setItemCount(30);
    // So that the picture shows a box while it is edited.
    get<EditBox>(ui, "edt_full").startEditing();
    save(ui, "gallery");
}

TEST_P(Gallery, ShowsTheFrames) {
    for (const char* page : {"dialog", "upgrade"})
        save(open(contentOf("tests/platform/widget/" + std::string(page) + ".ui")), page);

    UI& tabbed = open(contentOf("assets/ui/fullScreenTabViewMaster.ui"));
    auto& tabs = get<ListView>(tabbed, "pgv_tab");
    tabs.ItemAdd.connect([&](Widget& tab, int index) { get<StateContainer>(tab, "sc1").setState(index == 1 ? 0 : 1); });
    // The list takes its cell from another place in the page, and so needs it before the count.
    tabs.setItemTemplate(tabbed.find("wt_tabCell_1"));
    tabs.setItemCount(3);
    save(tabbed, "tabs");
}

// The width names each run, so no two sizes may share one.
INSTANTIATE_TEST_SUITE_P(Screens, Gallery, testing::Values(Size{720, 1280}, Size{1080, 2280}, Size{768, 1024}),
                         [](auto& info) { return std::to_string(int(info.param.width)); });

// What the guide to layouts shows can be written like that.
TEST_F(Screen, TheGuidesExamplesLoad) {
    const std::string guide = contentOf("assets/ui/README.md");
    int examples = 0;
    const std::string open = "```xml\n";
    // The search sets at to the opening mark, the body moves it behind that mark, and the next
    // round goes on from there.
    for (std::size_t at = 0; (at = guide.find(open, at)) != std::string::npos; ++examples) {
        at += open.size();
        std::string example = guide.substr(at, guide.find("```", at) - at);
        // An example may be a mere piece of a page; it is then wrapped, as a layout needs its
        // root.
        if (!example.starts_with("<UI")) example = "<UI>" + example + "</UI>";
        layouts["ui/example" + std::to_string(examples)] = example;
        EXPECT_NO_THROW(manager.loadLayout("ui/example" + std::to_string(examples))) << example;
    }
    // Notices if the search finds nothing, and has to be changed when the guide gains or loses an
    // example.
    EXPECT_EQ(examples, 2);
}

}  // namespace
