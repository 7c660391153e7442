// Outlines cover what they enclose, paints mix as they should, and threads don't get into each other's way.
#include "platform/gfx/Drawing.h"

#include <gtest/gtest.h>

#include <future>

using namespace nx;

namespace {

// Adds up the alpha of the pixels as fractions, starting at byte 3 of each four: a pixel half
// covered by an edge adds about a half.
double cover(const Image& image) {  // in pixels
    double sum = 0;
    for (std::size_t i = 3; i < image.rgba.size(); i += 4) sum += image.rgba[i] / 255.;
    return sum;
}

TEST(Drawing, CoversWhatTheOutlineEncloses) {
    constexpr Color INK{200, 100, 50, 255};
    // The areas are worked out by hand: 30 * 20 = 600, pi * 30 * 30 = 2827, 40 * 40 / 2 = 800, and
    // of the box that sticks out just the 20 by 20 inside the drawing.
    const struct {
        const char* name;
        Path path;
        double area;  // square units
    } CASES[] = {
        {"a box between pixels", Path::box({10.5f, 10.25f, 30, 20}), 600},
        {"a circle", Path::ellipse({50, 50}, 30, 30), 2827},
        {"a triangle against the clock", {{10, 10}, {10, 50}, {50, 50}}, 800},
        {"a part of it outside", Path::box({80, 80, 400, 400}), 400},
        {"all of it outside", Path::box({-80, -80, 40, 40}), 0},
    };
    for (const auto& c : CASES)
        for (float density : {1.f, 1.5f}) {
            Drawing drawing({100, 100}, density);
            drawing.fill(c.path, INK);
            // Dividing by the density twice turns pixels back into square units: at 1.5 an area of
            // 600 covers 1350 pixels. The fixed half leaves some room where the area is 0.
            EXPECT_NEAR(cover(drawing.take()) / density / density, c.area, c.area * .01 + .5)
                << c.name << " at " << density;
        }
}

TEST(Drawing, StrokesHaveTheirWidthAndRoundEnds) {
    Drawing drawing({100, 100}, 1);
    drawing.stroke(Path::line({20, 50}, {80, 50}), 10, Color{});
    // The line is 60 * 10, and its two round ends make one circle of radius 5, which is 78.5.
    EXPECT_NEAR(cover(drawing.take()), 600 + 78.5, 4);
}

TEST(Drawing, LaysColoursOverEachOther) {
    Drawing drawing({4, 4}, 1);
    const Path all = Path::box({0, 0, 4, 4});
    drawing.fill(all, Color{200, 0, 0, 255});
    // An alpha of 128 lets through 127/255 of the red below, 200 * 0.498 = 99.6, and adds 100.4 of
    // blue.
    drawing.fill(all, Color{0, 0, 200, 128});
    const Color mixed = drawing.take().at(1, 1);
    EXPECT_NEAR(mixed.r, 100, 2);
    EXPECT_NEAR(mixed.b, 100, 2);
    EXPECT_EQ(mixed.a, 255);

    Drawing row({101, 1}, 1);
    // Pixels take the colour at their middle, so the first lies at 0.5 of 101 and gets 200 * 0.5 /
    // 101, about 1, and the last gets about 199.
    row.fill(Path::box({0, 0, 101, 1}), Paint::line({0, 0}, {0, 0, 0, 255}, {101, 0}, {200, 200, 200, 255}));
    const Image gradient = row.take();
    EXPECT_NEAR(gradient.at(0, 0).r, 1, 2);
    EXPECT_NEAR(gradient.at(50, 0).r, 100, 2);
    EXPECT_NEAR(gradient.at(100, 0).r, 199, 2);
}

TEST(Drawing, ShadowsSpreadWithoutGrowingHeavier) {
    Drawing drawing({120, 120}, 1);
    drawing.soft(Path::box({40, 40, 40, 40}), 8, Color{0, 0, 0, 255});
    const Image image = drawing.take();
    // Blurring moves alpha outwards but keeps its sum, 40 * 40. The margin of 40 on each side is
    // wide enough that none of it is cut off.
    EXPECT_NEAR(cover(image), 1600, 80);
    EXPECT_GT(image.at(36, 60).a, 40);
    EXPECT_LT(image.at(44, 60).a, 215);
    EXPECT_EQ(image.at(4, 60).a, 0);
}

TEST(Drawing, WritesTextAroundItsMiddle) {
    Drawing drawing({200, 60}, 1);
    drawing.text("三国", {100, 30}, 40, Color{});
    const Image image = drawing.take();
    // The bounds start inside out, so the first pixel found sets them. Were nothing drawn, the
    // middles would still come to 100 and 30; it is the width of -200 that would fail.
    int left = 200, right = 0, top = 60, bottom = 0;
    for (int y = 0; y < 60; ++y)
        for (int x = 0; x < 200; ++x)
            if (image.at(x, y).a > 100)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                bottom = std::max(bottom, y);
    EXPECT_NEAR((left + right) / 2., 100, 4);
    EXPECT_NEAR((top + bottom) / 2., 30, 4);
    EXPECT_NEAR(right - left, Drawing::textWidth("三国", 40), 10);
}

TEST(Drawing, WorksOnSeveralThreadsAtOnce) {
    auto draw = [] {
        Drawing drawing({80, 80}, 1);
        for (int i = 0; i < 20; ++i) {
            drawing.stroke(Path::ellipse({40, 40}, 10.f + i, 30), 3,
                           Paint::glow({40, 40}, 40, {255, 0, 0, 200}, {0, 0, 255, 20}));
            drawing.text("木", {40, 40}, 30, Color{255, 255, 255, 90}, 2);
        }
        return drawing.take().rgba;
    };
    const auto alone = draw();
    std::vector<std::future<std::vector<std::uint8_t>>> threads;
    // The async policy forces real threads; without it the work might wait for get() and run
    // there, one after the other.
    for (int i = 0; i < 6; ++i) threads.push_back(std::async(std::launch::async, draw));
    for (auto& thread : threads) EXPECT_EQ(thread.get(), alone);
}

}  // namespace
