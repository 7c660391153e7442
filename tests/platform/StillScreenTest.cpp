// A screen on which nothing happens must cost no memory traffic and no drawing, frame after frame.
#include <cstdlib>
#include <filesystem>
#include <new>

#include "platform/gfx/Picture.h"
#include "tests/platform/widget/Screen.h"

namespace {

// Both are kept per thread, so what other threads allocate in the measured frames does not count.
thread_local bool counting = false;
thread_local int allocations = 0;

// Asks malloc for at least one byte, since malloc(0) may return null while operator new must not.
void* allocate(std::size_t size) {
    if (counting) ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}

// With a background that needs nothing drawn for the game.
constexpr const char* FULL_PAGE =
    "<UI master='ui/fullScreenViewMasterUI.ui'><Set name='fullScreen_img_bg' image='kit/page'/></UI>";

class StillScreen : public Screen {
protected:
    // As on most screens, no whole number of pixels to a unit.
    StillScreen() : Screen({750, 1334}, nx::Engine::Display::OFFSCREEN) {}
};

}  // namespace

// These replace the global operators for the whole program this is linked into. Each form here
// takes its memory from malloc, so each delete can simply call free.
void* operator new(std::size_t size) { return allocate(size); }
void* operator new[](std::size_t size) { return allocate(size); }
void* operator new(std::size_t size, const std::nothrow_t&) noexcept { return std::malloc(size ? size : 1); }
void* operator new[](std::size_t size, const std::nothrow_t&) noexcept { return std::malloc(size ? size : 1); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete[](void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete[](void* memory, std::size_t) noexcept { std::free(memory); }

TEST_F(StillScreen, AllocatesAndPaintsNothing) {
    const auto gallery = std::filesystem::absolute(CORVANTH_SOURCE_DIR "/tests/platform/widget/gallery.ui");
    nx::UI& ui = open(engine.files().read(gallery.string()).value());
    auto label = std::static_pointer_cast<nx::RichLabel>(manager.createChild(ui, "rich", "RichLabel"));
    run(0.1f);
    // Pictures that arrive later would allocate and repaint, so loading has to end before counting
    // starts.
    engine.pictures().finishLoading();
    auto count = [&] { label->setText("<font color='#5dd55a'>0</font>/10"); };  // a timer with nothing new to say
    // The first call gives the label its text and the run after it settles the layout. The five
    // measured frames then set the same text again.
    count();
    run(0.1f);
    counting = true;
    for (int i = 0; i < 5; ++i) {
        count();
        engine.step(FRAME);
    }
    // Switched off before the checks, which may allocate themselves.
    counting = false;
    EXPECT_EQ(allocations, 0);
    // Without this, an empty screen would pass the other two checks.
    EXPECT_GT(engine.stats().quads, 100);
    EXPECT_EQ(engine.renderer().stats().painted, 0);
}

TEST_F(StillScreen, WhatMovesUnderAFullPageIsNotDrawn) {
    nx::Widget& moving = get(open("<UI><Picturebox name='moving' image='kit/panel' size='fill'/></UI>"), "moving");
    nx::UI& page = open(FULL_PAGE);
    engine.pictures().finishLoading();
    // The first step absorbs whatever was changed before the call, so the count after the second
    // comes from the move by one unit alone.
    auto paintedByAMove = [&] {
        engine.step(FRAME);
        moving.setX(moving.getX() + 1);
        engine.step(FRAME);
        return engine.renderer().stats().painted;
    };
    EXPECT_EQ(paintedByAMove(), 0);
    // A page that is not fully opaque lets the moving picture shine through, so it has to be
    // painted again.
    page.setAlpha(0.9f);
    EXPECT_GT(paintedByAMove(), 0);
    page.setAlpha(1);
    page.setX(40);  // as it slides in
    EXPECT_GT(paintedByAMove(), 0);
}

TEST_F(StillScreen, WhatAPageHidesIsLeftOutUntilTheFrameInWhichItShows) {
    struct Counting : nx::Node {
        int drawn = 0;
        void draw(const nx::DrawContext& context) override {
            ++drawn;
            context.renderer.quad(context.renderer.white(), context.world, {0, 0, 40, 40}, {0, 0, 1, 1},
                                  brush(context));
        }
    };
    const auto city = std::make_shared<Counting>(), button = std::make_shared<Counting>();
    engine.scene().addChild(city);
    open("<UI/>").addChild(button);
    nx::UI& page = open(FULL_PAGE);
    open("<UI/>");  // as hints do, it lies before the page
    engine.pictures().finishLoading();
    const auto drawnIn = [&](int frames) {
        const int before = city->drawn + button->drawn;
        for (int i = 0; i < frames; ++i) engine.step(FRAME);
        return city->drawn + button->drawn - before;
    };
    drawnIn(2);
    // Two nodes in 60 frames would make 120 draws if nothing were left out. The limit leaves room
    // for an occasional one.
    EXPECT_LT(drawnIn(60), 20);
    // The page fades, moves aside or is hidden. The later ways first undo the change before them,
    // so one cause is at work at a time.
    const std::function<void()> ways[] = {[&] { page.setAlpha(0.5f); }, [&] { page.setAlpha(1), page.setX(300); },
                                          [&] { page.setX(0), page.setVisible(false); }};
    for (const auto& show : ways) {
        drawnIn(3);
        show();
        // Both nodes have to be drawn in the very first frame after the change, once each.
        EXPECT_EQ(drawnIn(1), 2);
        page.setAlpha(1);
    }
    engine.pictures().setFastMode(true);  // a loading screen waits for what is behind it
    page.setVisible(true);
    // Ten frames with two nodes: in fast mode nothing is left out, although the page is opaque, in
    // place and visible again.
    EXPECT_EQ(drawnIn(10), 20);
}
