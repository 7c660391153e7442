/*
 * Draws small scenes offscreen and compares the pixels with colours worked out by hand, or with
 * the same scene painted another way. Scenes have y upwards and images have row 0 on top, so what
 * lies between y and y + 1 is found in row 63 - y. Some tests also read the renderer's counts of
 * quads, batches and painted pixels. The painted count depends on the frame before, so two tests
 * put an empty blue frame in between to force a complete painting. Pixel boxes and saving a
 * picture are tested without a renderer.
 */
#include "platform/gfx/Renderer.h"

#include <gmock/gmock.h>

#include <random>

#include "platform/gfx/Picture.h"
#include "platform/gfx/PixelBox.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/gfx/Canvas.h"

using namespace nx;

namespace {

constexpr Color RED{255, 0, 0, 255}, GREEN{0, 255, 0, 255}, BLUE{0, 0, 255, 255}, BLACK{0, 0, 0, 255};

class RendererTest : public Canvas {};

}  // namespace

TEST_F(RendererTest, PicturesStandUprightWhereTheyArePut) {
    Image image(1, 2);
    std::copy_n(&RED.r, 4, &image.rgba[0]);   // above
    std::copy_n(&BLUE.r, 4, &image.rgba[4]);  // below
    const auto texture = renderer->createTexture(image);
    // The quad reaches from 10 to 18 across and from 20 to 36 upwards, so its upper half, which
    // must be red, begins at 28. The two black points lie just outside its left and upper edges.
    const Image seen = frame([&] { renderer->quad(*texture, {1, 0, 0, 1, 10, 20}, {0, 0, 8, 16}, {0, 0, 1, 1}, {}); });
    EXPECT_TRUE(near(seen.at(12, 64 - 34), RED)) << seen.at(12, 64 - 34);
    EXPECT_TRUE(near(seen.at(12, 64 - 22), BLUE)) << seen.at(12, 64 - 22);
    EXPECT_EQ(seen.at(9, 64 - 30), BLACK);
    EXPECT_EQ(seen.at(12, 64 - 37), BLACK);
}

TEST_F(RendererTest, LooksAndBlendingGiveTheirColours) {
    const auto half = renderer->createTexture(plain(4, 4, {200, 100, 0, 128}));
    const auto full = renderer->createTexture(plain(4, 4, {100, 50, 0, 255}));
    // The ground is a blue of 200. Half clear red gives 200 * 128 / 255 = 100 and leaves 100 of
    // the blue; added, the blue stays 200. Highlight adds 150 to each channel, and grey weighs
    // them: 0.299 * 100 + 0.587 * 50 = 59.
    const struct {
        const char* what;
        const Texture& texture;
        Brush brush;
        Color wanted;
    } cases[] = {
        {"normal", *half, {}, {100, 50, 100, 255}},
        {"half see-through", *full, {{255, 255, 255, 128}}, {50, 25, 100, 255}},
        {"coloured", *full, {{255, 0, 255, 255}}, {100, 0, 0, 255}},
        {"added", *half, {.blend = Blend::ADD}, {100, 50, 200, 255}},
        {"not blended", *full, {.color = {255, 255, 255, 255}, .blend = Blend::NONE}, {100, 50, 0, 255}},
        {"highlight without light is the plain picture",
         *full,
         {{0, 0, 0, 255}, Shader::TYPE_HIGHLIGHT},
         {100, 50, 0, 255}},
        {"highlight adds its colour", *full, {{150, 150, 150, 255}, Shader::TYPE_HIGHLIGHT}, {250, 200, 150, 255}},
        {"grey", *full, {.shader = Shader::TYPE_GRAY}, {59, 59, 59, 255}},
        {"plain colour", renderer->white(), {{10, 20, 30, 255}}, {10, 20, 30, 255}},
    };
    const Image seen = frame(
        [&] {
            // Each case gets a strip 6 wide and is read in the middle of it, away from its
            // neighbours. Nine strips take 54 of the 64 columns.
            for (int i = 0; const auto& c : cases)
                renderer->quad(c.texture, {}, {static_cast<float>(i++ * 6), 0, 6, 64}, {0, 0, 1, 1}, c.brush);
        },
        {0, 0, 200, 255});
    for (int i = 0; const auto& c : cases) {
        const Color found = seen.at(i++ * 6 + 3, 30);
        EXPECT_TRUE(near(found, c.wanted)) << c.what << ": " << found;
    }
}

TEST_F(RendererTest, ManyTexturesAndQuadsAllArrive) {
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < 20; ++i)
        textures.push_back(renderer->createTexture(plain(2, 2, {static_cast<std::uint8_t>(i * 12), 9, 9, 255})));
    const Image seen = frame([&] {
        // The texture changes with every quad, 20,000 times in one frame. The quads are opaque, so
        // painting them a thousand times over leaves the colour of a strip as it was.
        for (int round = 0; round < 1000; ++round)
            for (int i = 0; i < 20; ++i) renderer->quad(*textures[i], {}, {i * 3.f, 0, 3, 64}, {0, 0, 1, 1}, {});
    });
    for (int i = 0; i < 20; ++i) EXPECT_EQ(seen.at(i * 3 + 1, 30).r, i * 12);
    EXPECT_EQ(renderer->stats().quads, 20000);
}

TEST_F(RendererTest, WhatLiesApartIsDrawnTogetherAndWhatOverlapsInItsOrder) {
    const auto red = renderer->createTexture(plain(4, 4, RED)), green = renderer->createTexture(plain(4, 4, GREEN));
    const auto sign = [&](float x, float y) {  // a green mark on a red plate
        renderer->quad(*red, {}, {x, y, 12, 12}, {0, 0, 1, 1}, {});
        renderer->quad(*green, {}, {x + 4, y + 4, 4, 4}, {0, 0, 1, 1}, {});
    };
    const Image apart = frame([&] {
        for (int i = 0; i < 16; ++i) sign(static_cast<float>(i % 4 * 16), static_cast<float>(i / 4 * 16));
    });
    // In the order of the calls the texture would change 32 times. As the signs don't touch each
    // other, all the plates can go first and all the marks after them.
    EXPECT_EQ(renderer->stats().batches, 2);
    for (int i = 0; i < 16; ++i) EXPECT_EQ(apart.at(i % 4 * 16 + 6, i / 4 * 16 + 9), GREEN) << i;

    // Half clear, so that every exchange would show; from one texture all are drawn in their order.
    constexpr int COLORS = 8;
    Image palette(COLORS, 1);
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < COLORS; ++i) {
        const Color color{static_cast<std::uint8_t>(i * 36), static_cast<std::uint8_t>(255 - i * 30), 90, 128};
        std::copy_n(&color.r, 4, &palette.rgba[static_cast<std::size_t>(i) * 4]);
        textures.push_back(renderer->createTexture(plain(1, 1, color)));
    }
    const auto together = renderer->createTexture(palette);
    const auto heap = [&](bool apart) {
        return frame([&] {
            // Each heap starts its own generator from the same number, so both get the same
            // places, colours and clips. Both must also ask it equally often and in the same
            // order, or they would drift apart.
            std::minstd_rand chance(7);
            const auto upTo = [&](unsigned most) { return static_cast<float>(chance() % most); };
            for (int i = 0; i < 200; ++i) {
                const Rect place{upTo(60), upTo(60), 1 + upTo(16), 1 + upTo(16)};
                const auto color = chance() % COLORS;
                // Opens a clip at 20, 70, 120 and 170, the last two inverted, and closes it 20
                // quads later, so changes of clip fall among the overlapping quads as well.
                if (i % 50 == 20) renderer->pushClip({}, {10, 10, 30, 30}, i > 100);
                // A part without width, in the middle of one palette pixel: colour 3 is read at
                // 3.5 / 8. That way no neighbouring colour is mixed in.
                const Rect part{(static_cast<float>(color) + 0.5f) / COLORS, 0, 0, 1};
                renderer->quad(apart ? *textures[color] : *together, {}, place, apart ? Rect{0, 0, 1, 1} : part, {});
                if (i % 50 == 40) renderer->popClip();
            }
        });
    };
    EXPECT_EQ(heap(true).rgba, heap(false).rgba);
}

TEST_F(RendererTest, PaintsOnlyWhatChangedAndGivesTheSamePicture) {
    const auto texture = renderer->createTexture(plain(4, 4, {0, 200, 0, 128}));
    auto scene = [&](float x, bool mark) {
        renderer->quad(*texture, {}, {0, 0, 64, 64}, {0, 0, 1, 1}, {});
        if (mark) renderer->circle({20, 20}, 3, {}, BLUE);
        renderer->pushClip({}, {8, 8, 6, 6}, true);
        renderer->quad(renderer->white(), {}, {x, 10, 8, 8}, {}, {{255, 0, 0, 128}});
        renderer->popClip();
    };
    // The painted area is counted in pixels. Moving the 8 by 8 quad from 10 to 12 touches columns
    // 10 to 19, so 10 * 8. The circle is 6 across and has one more pixel on each side for its
    // smooth edge, which makes 8 * 8, when it comes and when it goes.
    const struct {
        float x;
        bool mark;
        int painted;
    } steps[] = {{10, false, 64 * 64}, {10, false, 0}, {12, false, 10 * 8}, {12, true, 8 * 8}, {12, false, 8 * 8}};
    for (const auto& step : steps) {
        const Image patched = frame([&] { scene(step.x, step.mark); });
        EXPECT_EQ(renderer->stats().painted, step.painted);
        // An empty frame with another ground changes everything, so the scene after it is painted
        // in full and must equal the patched one. It also leaves that scene as the starting point
        // for the next step.
        frame([] {}, BLUE);
        EXPECT_EQ(frame([&] { scene(step.x, step.mark); }).rgba, patched.rgba);
    }
}

TEST_F(RendererTest, WhatCreepsIsPaintedNowAndThenAndExactlyWhereItRests) {
    Image halves = plain(8, 1, RED);
    // 16 bytes are four pixels, so the left half becomes green. The border in the middle makes
    // even a small shift visible.
    for (std::size_t i = 0; i < 16; i += 4) std::copy_n(&GREEN.r, 4, &halves.rgba[i]);
    const auto texture = renderer->createTexture(halves);
    // Moves or fades the quad for 30 frames, returns how many of them painted anything, and then
    // checks that at rest the picture is the exact one.
    const auto paintings = [&](Vec2 step, float fading) {
        Vec2 at{10, 8};
        float alpha = 200;
        const auto scene = [&] {
            renderer->quad(*texture, {}, {at.x, at.y, 40, 40}, {0, 0, 1, 1}, {{255, 255, 255, std::uint8_t(alpha)}});
        };
        frame(scene);
        int count = 0;
        for (int i = 0; i < 30; ++i) {
            at += step;
            alpha -= fading;
            frame(scene);
            count += renderer->stats().painted > 0;
        }
        constexpr int REST = 10;  // frames; what moves in steps pauses for less
        for (int i = 0; i < REST; ++i) frame(scene);
        const Image atRest = frame(scene);
        frame([] {}, BLUE);
        // After a complete painting the pixels must equal those reached by creeping; if the last
        // small steps had been left out, they would differ here.
        EXPECT_EQ(frame(scene).rgba, atRest.rgba);
        frame(scene);
        // Once it rests, a repeated frame must cost nothing.
        EXPECT_EQ(renderer->stats().painted, 0);
        return count;
    };
    // 30 steps of 0.03 make 0.9 of a pixel, and a fading by 1 each time goes from 200 to 170. Both
    // are too slow to be worth painting every frame, while steps of 0.3 must be painted each time.
    EXPECT_THAT(paintings({0.03f, 0}, 0), testing::AllOf(testing::Ge(3), testing::Le(6)));
    EXPECT_THAT(paintings({0, 0}, 1), testing::AllOf(testing::Ge(4), testing::Le(6)));
    EXPECT_EQ(paintings({0.3f, 0}, 0), 30);
}

TEST_F(RendererTest, NewPixelsArePaintedOnlyWhereTheyShow) {
    const auto page = renderer->createTexture(plain(16, 16, GREEN));
    const auto scene = [&] {  // the page's left half, upright and mirrored
        renderer->quad(*page, {}, {0, 0, 64, 32}, {0, 0, .5f, 1}, {});
        // A negative width mirrors: the part starts at 0.5 and runs back to 0, so both quads show
        // columns 0 to 7 of the page.
        renderer->quad(*page, {}, {0, 32, 64, 32}, {.5f, 0, -.5f, 1}, {});
    };
    frame(scene);
    renderer->createTexture(plain(4, 4, BLUE));
    // Changes columns 8 to 15, which neither quad shows, and the line above makes a texture that
    // nothing uses. Neither may cause any painting.
    renderer->updateTexture(*page, 8, 0, plain(8, 16, BLUE));
    EXPECT_EQ(frame(scene).at(40, 40), GREEN);
    EXPECT_EQ(renderer->stats().painted, 0);
    renderer->updateTexture(*page, 0, 0, plain(8, 16, RED));
    const Image seen = frame(scene);
    // Row 10 lies in the mirrored quad and row 50 in the upright one, so both must have noticed
    // the new pixels.
    for (int y : {10, 50}) EXPECT_EQ(seen.at(30, y), RED) << "the same quads, other pixels";
}

TEST_F(RendererTest, ATextureInThePlaceOfOneThatIsGoneShowsItsOwnPixels) {
    constexpr Color COLORS[] = {RED, GREEN, BLUE, RED};
    for (const Color& color : COLORS) {
        // The texture goes at the end of each round, and the next one may get its place in memory.
        // The quads are the same too, so a comparison that went by these alone would leave the old
        // colour standing.
        const auto texture = renderer->createTexture(plain(16, 16, color));
        const auto scene = [&] { renderer->quad(*texture, {}, {0, 0, 64, 64}, {0, 0, 1, 1}, {}); };
        EXPECT_EQ(frame(scene).at(30, 30), color);
    }
}

TEST(PixelBoxes, StayFewAndWasteLittle) {
    // Boxes are given by left, top, right and bottom. One that lies inside another adds nothing,
    // one that encloses others replaces them, and one without width is left out. Two with a gap of
    // 5 between them become one of 900 pixels, just 100 more than they have apart.
    const struct {
        std::vector<PixelBox> boxes;
        std::size_t count;
        int area;
    } cases[] = {
        {{{0, 0, 20, 20}, {500, 900, 520, 920}}, 2, 800},  // two walkers
        {{{0, 0, 20, 20}, {500, 900, 520, 920}, {5, 5, 9, 9}}, 2, 800},
        {{{0, 0, 20, 20}, {25, 0, 45, 20}}, 1, 45 * 20},  // close enough for one pass
        {{{0, 0, 300, 300}, {600, 0, 900, 300}, {0, 0, 900, 300}}, 1, 900 * 300},
        {{{7, 7, 7, 90}}, 0, 0},
    };
    for (const auto& c : cases) {
        PixelBoxes boxes;
        for (const PixelBox& box : c.boxes) boxes.add(box);
        EXPECT_EQ(std::ranges::distance(boxes), c.count);
        EXPECT_EQ(boxes.area(), c.area);
    }
    PixelBoxes crowd;
    std::vector<PixelBox> added;
    for (int i = 0; i < 100; ++i) {
        // 37 and 100 share no factor, so i * 37 % 100 takes each column once and scatters the
        // hundred boxes over the field without overlaps.
        const int x = i * 37 % 100 * 10, y = i * 10;
        added.push_back({x, y, x + 9, y + 9});
        crowd.add(added.back());
    }
    EXPECT_LE(std::ranges::distance(crowd), 24);
    // Joining boxes may make them larger but may not lose a pixel, or something that changed would
    // not be painted.
    for (const PixelBox& box : added) EXPECT_TRUE(crowd.holds(box));
}

TEST_F(RendererTest, WhatIsShownVerySmallTakesTheHalvedPicture) {
    Image stripes = plain(48, 48, BLACK);
    // A step of 8 bytes is two pixels, so every second column is red and the others are black.
    for (std::size_t i = 0; i < stripes.rgba.size(); i += 8) stripes.rgba[i] = 200;
    const auto texture = renderer->createTexture(stripes);
    const Image seen = frame([&] { renderer->quad(*texture, {}, {0, 48, 16, 16}, {0, 0, 1, 1}, {}); });
    // Shrunk to a third, these two pixels would fall on single columns of the full picture, a
    // black and a red one, and give 0 and 200. In the halved copy neighbouring columns are already
    // mixed to 100.
    for (int x : {4, 5}) EXPECT_NEAR(seen.at(x, 8).r, 100, 3);
}

TEST_F(RendererTest, RepeatingTexturesHoldFarFromTheirEdges) {
    Image image = plain(3, 1, RED);
    std::copy_n(&GREEN.r, 4, &image.rgba[4]);
    const auto texture = renderer->createTexture(image, true);
    // A part 2 wide shows the three pixels twice, each 10 columns broad, with green at 10 to 19
    // and 40 to 49. Near a million a float moves in steps of 1/16, almost two columns here, and
    // yet the stripes must be in their places.
    const Image seen = frame([&] { renderer->quad(*texture, {}, {0, 0, 60, 64}, {-1e6f, 0, 2, 1}, {}); });
    for (int x : {15, 45}) EXPECT_TRUE(near(seen.at(x, 30), GREEN, 20)) << x << seen.at(x, 30);
    for (int x : {5, 25, 35, 55}) EXPECT_TRUE(near(seen.at(x, 30), RED, 20)) << x << seen.at(x, 30);
}

TEST_F(RendererTest, ClipsNestTurnAndInvert) {
    const Rect all{0, 0, 64, 64};
    auto fill = [&](Color color) { renderer->quad(renderer->white(), {}, all, {}, {color}); };
    const Affine turned{0.7071f, 0.7071f, -0.7071f, 0.7071f, 32, 32};
    const Image seen = frame([&] {
        // Each clip narrows those around it: the left 40 columns, then the diamond, then all but a
        // square in its middle. Green is drawn after red and must spare that square.
        renderer->pushClip({}, {0, 0, 40, 64});
        renderer->pushClip(turned, {-16, -16, 32, 32});  // a diamond, 22 from its middle to its corners
        fill(RED);
        renderer->pushClip({}, {28, 28, 8, 8}, true);
        fill(GREEN);
        renderer->popClip();
        renderer->popClip();
        renderer->popClip();
        // After three pops nothing of the earlier clips may remain, or the blue corner, which lies
        // outside them, would be empty.
        renderer->pushClip({}, {60, 60, 40, 40});
        fill(BLUE);
        renderer->popClip();
    });
    EXPECT_EQ(seen.at(32, 32), RED) << "kept free by the inverted clip";
    EXPECT_EQ(seen.at(32, 15), GREEN);
    EXPECT_EQ(seen.at(42, 32), BLACK) << "outside the first clip";
    EXPECT_EQ(seen.at(15, 15), BLACK) << "outside the diamond";
    EXPECT_EQ(seen.at(62, 1), BLUE);
    EXPECT_EQ(seen.at(58, 1), BLACK);
}

TEST_F(RendererTest, ShapesHaveSmoothEdgesOfTheRightSize) {
    const Image seen = frame([&] {
        renderer->circle({32, 32}, 20, {}, RED);
        renderer->line({0, 2.5f}, {64, 2.5f}, 1, {}, GREEN);
    });
    double covered = 0;
    int between = 0;
    for (int y = 0; y < 60; ++y) {
        for (int x = 0; x < 64; ++x) {
            covered += seen.at(x, y).r / 255.0;
            between += seen.at(x, y).r > 0 && seen.at(x, y).r < 255;
        }
    }
    // The red of the pixels, added up as fractions, gives the area pi * 20 * 20 = 1257; the count
    // of pixels between none and full shows that the edge is smooth and not in steps.
    EXPECT_NEAR(covered, 3.1416 * 400, 20);
    EXPECT_GT(between, 60);
    EXPECT_NEAR(seen.at(30, 61).g, 255, 40);
}

TEST_F(RendererTest, NineSliceKeepsItsEdgesAndShrinksThemWhenThereIsNoRoom) {
    Image image = plain(12, 12, RED);
    for (int y = 4; y < 8; ++y)
        for (int x = 4; x < 8; ++x) std::copy_n(&GREEN.r, 4, &image.rgba[(y * 12 + x) * 4]);
    Picture picture{
        .size = {12, 12}, .cap = {4, 4, 4, 4}, .texture = renderer->createTexture(image), .uv = {0, 0, 1, 1}};
    const Image seen = frame([&] {
        drawPicture(*renderer, picture, {}, {0, 0, 40, 40}, {});
        // Two edges of 4 don't fit into a width of 4, so they have to shrink and may not reach
        // beyond the target. The next picture has no width at all and must leave nothing behind.
        drawPicture(*renderer, picture, {}, {50, 0, 4, 40}, {});
        drawPicture(*renderer, picture, {}, {60, 0, 0, 40}, {});
    });
    EXPECT_TRUE(near(seen.at(2, 63 - 20), RED));
    // Stretched as a whole, the red edge would reach to 40 * 4 / 12 = 13.3 and cover this pixel.
    // It is green only if the edge keeps its 4.
    EXPECT_TRUE(near(seen.at(12, 63 - 12), GREEN));
    EXPECT_TRUE(near(seen.at(28, 63 - 28), GREEN));
    EXPECT_TRUE(near(seen.at(38, 63 - 20), RED));
    EXPECT_TRUE(near(seen.at(52, 63 - 20), RED));
    for (int x : {49, 55, 59, 61}) EXPECT_EQ(seen.at(x, 63 - 20), BLACK) << x;
}

TEST(SavedPictures, OneThatFindsNoRoomIsNoSuccess) {
    const LogCatcher log;
    // On Linux this device can be opened but refuses what is written for want of space, so the
    // failure shows during writing and not when the file is opened.
    EXPECT_FALSE(writePng(plain(8, 8, RED), "/dev/full"));
    EXPECT_THAT(log.text(), testing::HasSubstr("/dev/full"));
}
