/*
 * Draws the things that stand about in the city and on the map, each from strokes and filled
 * shapes around the point where it stands. drawProp and propReach find a thing by name in the
 * table PROPS, which pairs a function with the room its picture needs. Upright flat parts are
 * drawn straight on pen.d, where up is negative y; solid ones use spots of x, y and height, which
 * Isometric::at turns into points of the picture. What is drawn later covers what came before, so
 * shadows and far parts come first. Variation comes from sines of an index or a place, not from
 * chance, so a thing looks the same each time it is drawn.
 */
#include "core/art/Scenery.h"

#include <array>
#include <cmath>
#include <stdexcept>
#include <string>

#include "core/art/Hall.h"
#include "core/art/Painting.h"

namespace corvanth {
namespace {

using namespace painting;

constexpr Color STONE{170, 164, 150, 255}, RED{184, 62, 44, 255}, STRAW{222, 186, 104, 255}, LEAF{92, 124, 70, 255},
    CLOTH{236, 224, 196, 255};

// A round thing with light from the upper left.
void ball(Isometric& pen, Vec2 at, float r, Color color, float flat = 1) {
    // For r 10 and flat 1 the light sits 3.5 to the left and 4.5 above the middle. From there the
    // far rim is 15.7 away and the glow ends at 15, so the lower right edge gets the full dark
    // tone. A flat below 1 makes the ball broad, above 1 tall, and the light moves along with it.
    pen.d.fill(Path::ellipse(at, r, r * flat),
               Paint::glow(at + Vec2{-r * .35f, -r * .45f * flat}, r * 1.5f, shade(color, .3f), shade(color, -.28f)));
}

// The width is half the trunk's breadth at the foot; at the top 60% of it is left.
void trunk(Isometric& pen, float height, float width, Color color = DARK_WOOD) {
    pen.d.fill({{-width, 0}, {-width * .6f, -height}, {width * .6f, -height}, {width, 0}},
               Paint::line({-width, 0}, shade(color, .15f), {width, 0}, shade(color, -.3f)));
}

void willow(Isometric& pen) {
    pen.roundShadow({4, 0}, 34);
    trunk(pen, 46, 5);
    constexpr Color GREEN{126, 150, 82, 255};
    for (int i = 0; i < 5; ++i) {
        // Five balls from x -26 to 26 form an arch: the middle one sits at y -70, the outer ones
        // at about -58.
        const float x = -26 + 13.f * static_cast<float>(i);
        ball(pen, {x, -58 - 12 * std::cos(x * .06f)}, 18, GREEN, .8f);
    }
    for (int i = 0; i < 17; ++i) {
        // The tops of the 17 strands follow the crown, from y -62 in the middle to about -43 at x
        // -40 and 40. The sine makes them between 22 and 46 long, so that the lower edge looks
        // ragged.
        const float x = -40 + 5.f * static_cast<float>(i), top = -62 + x * x * .012f,
                    length = 34 + 12 * std::sin(static_cast<float>(i) * 2.1f);
        Path branch;
        branch.moveTo({x * .8f, top}).curveTo({x * 1.05f, top + length * .4f}, {x * 1.08f, top + length});
        // Neighbours take turns between a darker and a lighter tone; in one tone the strands would
        // run together.
        pen.d.stroke(branch, 3.4f, shade(GREEN, i % 2 ? -.12f : .16f));
    }
}

void bush(Isometric& pen) {
    pen.roundShadow({2, 0}, 11);
    // The highest ball comes last and covers the seam between the other two.
    for (Vec2 at : {Vec2{-6, -5}, Vec2{6, -5}, Vec2{0, -9}}) ball(pen, at, 8, LEAF, .85f);
}

void bamboo(Isometric& pen) {
    pen.roundShadow({2, 0}, 12);
    for (int i = 0; i < 6; ++i) {
        // The stalks are between 30 and 58 high, depending on the index.
        const float x = -10 + 4.f * static_cast<float>(i), h = 44 + 14 * std::sin(static_cast<float>(i) * 2.3f);
        pen.d.stroke(Path::line({x, 0}, {x + 3, -h}), 2, Color{132, 158, 84, 255});
        // Leaves hang at three parts of the height. The shade t - .8 goes from -.25 to .15, so
        // they grow lighter towards the top.
        for (float t : {.55f, .75f, .95f})
            pen.d.fill(Path{{x + 2, -h * t}, {x + 10, -h * t - 5}, {x + 3, -h * t - 4}},
                       shade({112, 146, 76, 255}, t - .8f));
    }
}

void lantern(Isometric& pen) {
    pen.roundShadow({0, 0}, 5);
    pen.d.stroke(Path::line({0, 0}, {0, -40}), 2.6f, DARK_WOOD);
    pen.d.stroke(Path::line({0, -40}, {9, -38}), 2.2f, DARK_WOOD);
    // The light is laid before the lantern's body, so that it shows only around it.
    pen.d.soft(Path::ellipse({9, -29}, 12, 12), 6, Color{255, 180, 90, 130});
    ball(pen, {9, -29}, 6.5f, Color{226, 82, 48, 255}, 1.1f);
    // The body reaches from about y -36 to -22. These bands, at -37.5 and -23, cover its two ends.
    pen.d.fill(Path::box({5.5f, -37.5f, 7, 2.4f}), GOLD);
    pen.d.fill(Path::box({5.5f, -23, 7, 2.4f}), GOLD);
    pen.d.stroke(Path::line({9, -21}, {9, -15}), 1.4f, GOLD);
}

void rack(Isometric& pen) {  // spears and shields
    pen.shadow(0, 0, 34, 6, 12);
    for (float x : {-16.f, 16.f}) pen.edge({x, 0, 0}, {x, 0, 17}, 2.6f, DARK_WOOD);
    pen.edge({-18, 0, 15}, {18, 0, 15}, 2.4f, WOOD);
    // Six spears, evenly spread from x -13 to 13, lean back from y 3 at the foot to y -2 at height
    // 34.
    for (int i = 0; i < 6; ++i) {
        const float x = -13 + 5.2f * static_cast<float>(i);
        pen.edge({x, 3, 0}, {x, -2, 34}, 1.5f, WOOD);
        // The head is a flat triangle in picture units, set on the projected end of the shaft.
        const Vec2 tip = Isometric::at({x, -2, 34});
        pen.d.fill({tip + Vec2{-2, 0}, tip + Vec2{0, -7}, tip + Vec2{2, 0}}, Color{218, 226, 230, 255});
    }
    // The shields stand in front of the spears, at y 6, and so must follow them.
    for (float x : {-9.f, 7.f}) {
        const Vec2 at = Isometric::at({x, 6, 7});
        ball(pen, at, 6.5f, RED, 1.1f);
        ball(pen, at, 2.4f, GOLD);
    }
}

void target(Isometric& pen) {
    pen.roundShadow({2, 0}, 10);
    for (float x : {-7.f, 7.f}) pen.d.stroke(Path::line({x, 1}, {x * .3f, -26}), 2, DARK_WOOD);
    const Vec2 at{0, -18};
    // From the outside inwards, with radii 12, 8.9, 5.8 and 2.7. Each ring is a full disc that
    // covers the middle of the one before, so the order has to stay.
    constexpr std::array<Color, 4> RINGS{CLOTH, RED, CLOTH, RED};
    for (std::size_t i = 0; i < RINGS.size(); ++i) {
        const float r = 12 - 3.1f * static_cast<float>(i);
        // Narrower than high, as if the target were turned a little to the side.
        pen.d.fill(Path::ellipse(at, r * .86f, r), shade(RINGS[i], i ? 0 : -.08f));
    }
    pen.d.stroke(Path::line(at + Vec2{1, 1}, at + Vec2{13, -5}), 1.3f, DARK_WOOD);
    pen.d.stroke(Path::line(at + Vec2{-4, -4}, at + Vec2{8, -11}), 1.3f, DARK_WOOD);
}

void tent(Isometric& pen) {
    pen.shadow(0, 0, 40, 34, 30);
    const Spot top{0, 0, 36};
    // Two of the four sides are drawn, the ones at +y and +x that face the viewer. The three seams
    // below cover their edges.
    pen.face({{-20, 17, 0}, {20, 17, 0}, top},
             Paint::line({-20, 0}, shade(CLOTH, -.12f), {10, 10}, shade(CLOTH, -.3f)));
    pen.face({{20, 17, 0}, {20, -17, 0}, top}, shade(CLOTH, .05f));
    // The opening's peak at (0, 9, 20) lies just before the slope, which at height 20 has come
    // back to about y 7.6.
    pen.face({{-5, 17, 0}, {6, 17, 0}, {0, 9, 20}}, DARK_WOOD);
    pen.edge({20, 17, 0}, top, 1.6f, RED);
    pen.edge({-20, 17, 0}, top, 1.6f, RED);
    pen.edge({20, -17, 0}, top, 1.6f, RED);
    const Vec2 tip = Isometric::at(top);
    pen.d.stroke(Path::line(tip, tip + Vec2{0, -11}), 1.6f, DARK_WOOD);
    pen.d.fill({tip + Vec2{0, -11}, tip + Vec2{11, -8}, tip + Vec2{0, -4}}, RED);
}

void drum(Isometric& pen) {
    pen.roundShadow({1, 0}, 11);
    // The legs cross: each starts at one side and ends beyond the middle, from x 8 to -3.2 and the
    // other way round.
    for (float x : {-8.f, 8.f}) pen.d.stroke(Path::line({x, 2}, {-x * .4f, -14}), 2.2f, DARK_WOOD);
    ball(pen, {0, -17}, 12, RED);
    // The skin sits left of the middle, so that the red body shows on the right as the drum's
    // depth.
    pen.d.fill(Path::ellipse({-2.5f, -18}, 8.5f, 9.5f), CLOTH);
    pen.d.stroke(Path::ellipse({-2.5f, -18}, 8.5f, 9.5f), 1.5f, GOLD);
}

void crates(Isometric& pen) {
    pen.shadow(0, 0, 32, 24, 18);
    // The spot is the middle of the crate's base. The two straps run at .4 s, half its height of
    // .8 s, around the sides that can be seen.
    auto crate = [&](Spot at, float s) {
        pen.block(at, s, s, s * .8f, WOOD);
        pen.edge({at.x - s / 2, at.y + s / 2, at.z + s * .4f}, {at.x + s / 2, at.y + s / 2, at.z + s * .4f}, 1.4f,
                 DARK_WOOD);
        pen.edge({at.x + s / 2, at.y + s / 2, at.z + s * .4f}, {at.x + s / 2, at.y - s / 2, at.z + s * .4f}, 1.4f,
                 DARK_WOOD);
    };
    crate({-8, -6, 0}, 15);
    crate({9, -7, 0}, 14);
    crate({0, 8, 0}, 15);
    // Stands on the others: crates of size 15 are 15 * .8 = 12 high, which is its z.
    crate({-1, -4, 12}, 13);
}

void barrels(Isometric& pen) {
    pen.shadow(0, 0, 26, 20, 12);
    // The barrel nearest to the viewer comes last. Each point is the middle of a barrel's foot,
    // with its lid 15 above.
    for (Vec2 at : {Vec2{-9, -4}, Vec2{8, -5}, Vec2{0, 2}}) {
        pen.d.fill(Path::box({at.x - 6.5f, at.y - 15, 13, 16}, 4),
                   Paint::line({at.x - 7, 0}, shade(WOOD, .25f), {at.x + 7, 0}, shade(WOOD, -.4f)));
        for (float y : {-11.f, -3.f}) pen.d.stroke(Path::line(at + Vec2{-6.4f, y}, at + Vec2{6.4f, y}), 1.5f, IRON);
        pen.d.fill(Path::ellipse(at + Vec2{0, -15}, 6, 2.6f), shade(WOOD, -.25f));
    }
}

void sacks(Isometric& pen) {
    pen.roundShadow({1, 0}, 15);
    // The last sack lies on top of the three others.
    for (Vec2 at : {Vec2{-9, -5}, Vec2{8, -5}, Vec2{0, 0}, Vec2{0, -11}}) {
        ball(pen, at, 7.6f, Color{206, 178, 128, 255}, .85f);
        pen.d.stroke(Path::line(at + Vec2{-2, -6.5f}, at + Vec2{2, -6.5f}), 2, DARK_WOOD);
    }
}

void wheel(Isometric& pen, Vec2 at, float r) {
    pen.d.stroke(Path::ellipse(at, r * .8f, r), r * .26f, DARK_WOOD);
    // Four lines through the hub make eight spokes, 45 degrees apart. The arms use the same .8 as
    // the rim, so that they end on it.
    for (int i = 0; i < 4; ++i) {
        const float a = PI * static_cast<float>(i) / 4;
        const Vec2 arm{std::cos(a) * r * .8f, std::sin(a) * r};
        pen.d.stroke(Path::line(at - arm, at + arm), 1.3f, WOOD);
    }
}

void cart(Isometric& pen) {
    pen.shadow(0, 0, 38, 22, 12);
    pen.block({0, 0, 7}, 32, 18, 7, WOOD);
    pen.edge({16, 6, 10}, {34, 6, 3}, 2, DARK_WOOD);
    pen.edge({16, -6, 10}, {34, -6, 3}, 2, DARK_WOOD);
    for (Vec2 at : {Vec2{-6, -15}, Vec2{5, -11}, Vec2{-1, -19}}) ball(pen, at, 6, STRAW, .8f);
    // The wheel is at y 11, outside the bed, whose side is at y 9, and therefore comes last. The
    // one on the far side is left out.
    wheel(pen, Isometric::at({0, 11, 7}), 8);
}

void catapult(Isometric& pen) {
    pen.shadow(0, 0, 44, 26, 26);
    pen.block({0, 0, 6}, 40, 20, 4, WOOD);
    for (float y : {-8.f, 8.f}) {
        pen.edge({-12, y, 10}, {0, y, 34}, 3, DARK_WOOD);
        pen.edge({12, y, 10}, {0, y, 34}, 3, DARK_WOOD);
    }
    pen.edge({0, -9, 32}, {0, 9, 32}, 3.4f, WOOD);
    // The arm passes x 0 at a height of about 31.7 and so rests on the beam drawn just before it
    // at 32. Moving one means moving the other.
    pen.edge({-22, 0, 50}, {20, 0, 15}, 3.6f, WOOD);
    const Vec2 cup = Isometric::at({-23, 0, 51});
    ball(pen, cup, 5.5f, STONE);
    // The counterweight fills heights 9 to 17 and hides the arm's lower end at 15.
    pen.block({20, 0, 9}, 9, 9, 8, STONE);
    for (float x : {-13.f, 13.f}) wheel(pen, Isometric::at({x, 12, 6}), 7);
}

void chariot(Isometric& pen) {
    pen.shadow(0, 0, 34, 22, 14);
    pen.block({0, 0, 8}, 24, 18, 12, RED);
    pen.edge({12, 0, 10}, {34, 0, 10}, 2.4f, DARK_WOOD);
    // An edge only .1 long serves as a knob of gold on the upper rim, at 8 + 12 = 20.
    pen.edge({0, 9, 20}, {0, 9, 20.1f}, 4, GOLD);
    wheel(pen, Isometric::at({0, 11, 9}), 9.5f);
}

// The spot lies under one end of the log, so the middle line runs r above it. A thin lighter
// stroke near the top makes the thick one look round, and the cut end with its ring closes it at
// the far x.
void log(Isometric& pen, Spot from, float length, float r) {
    pen.edge({from.x, from.y, from.z + r}, {from.x + length, from.y, from.z + r}, r * 2, Color{148, 102, 62, 255});
    pen.edge({from.x, from.y, from.z + r * 1.7f}, {from.x + length, from.y, from.z + r * 1.7f}, r * .5f,
             Color{176, 128, 82, 255});
    const Vec2 end = Isometric::at({from.x + length, from.y, from.z + r});
    pen.d.fill(Path::ellipse(end, r * .85f, r), Color{226, 190, 134, 255});
    pen.d.stroke(Path::ellipse(end, r * .42f, r * .5f), 1, WOOD);
}
void logs(Isometric& pen) {
    pen.shadow(0, 0, 50, 24, 16);
    // Rows of three, two and one, from the ground up. A row is shifted by 4.5, half the distance
    // between logs, and raised by 7.6, which sets neighbours about 8.8 apart: just twice the
    // radius of 4.4, so they touch.
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 3 - row; ++i)
            log(pen,
                {-22, -9 + 9.f * static_cast<float>(i) + 4.5f * static_cast<float>(row),
                 7.6f * static_cast<float>(row)},
                42, 4.4f);
}

void stump(Isometric& pen) {
    pen.roundShadow({1, 0}, 8);
    pen.d.fill(Path::box({-6, -8, 12, 9}, 2), Paint::line({-6, 0}, WOOD, {6, 0}, DARK_WOOD));
    pen.d.fill(Path::ellipse({0, -8}, 6, 3), Color{226, 190, 134, 255});
    pen.d.stroke(Path::line({3, -9}, {10, -22}), 1.8f, WOOD);
    pen.d.fill({{7, -24}, {14, -22}, {12, -17}, {7, -19}}, IRON);
}

// Three faces, dark on the left, middling on the right and light on top, share their corners so
// that no gap shows between them. The size is half the width, and the foot reaches .28 of it below
// the given point.
void rock(Isometric& pen, Vec2 at, float s, Color color = STONE) {
    pen.d.fill({at + Vec2{-s, 0}, at + Vec2{-s * .7f, -s * .75f}, at + Vec2{-s * .1f, -s * 1.1f},
                at + Vec2{s * .1f, s * .28f}, at + Vec2{-s * .5f, s * .25f}},
               shade(color, -.12f));
    pen.d.fill({at + Vec2{-s * .1f, -s * 1.1f}, at + Vec2{s * .6f, -s * .8f}, at + Vec2{s, -s * .1f},
                at + Vec2{s * .1f, s * .28f}},
               shade(color, .06f));
    pen.d.fill({at + Vec2{-s * .7f, -s * .75f}, at + Vec2{-s * .1f, -s * 1.1f}, at + Vec2{s * .6f, -s * .8f},
                at + Vec2{0, -s * .55f}},
               shade(color, .28f));
}
void rocks(Isometric& pen) {
    pen.roundShadow({3, 0}, 24);
    // Each entry is x, y and size, with the two rocks at the back first.
    for (auto [x, y, s] : {std::array{-14.f, -8.f, 13.f}, std::array{10.f, -10.f, 15.f}, std::array{-3.f, 2.f, 11.f},
                           std::array{17.f, 3.f, 8.f}})
        rock(pen, {x, y}, s);
}

void blocks(Isometric& pen) {  // cut stones
    pen.shadow(0, 0, 40, 26, 14);
    // The last stone lies at height 9, on top of the others, which are 9 high.
    for (Spot at : {Spot{-12, -7, 0}, Spot{8, -7, 0}, Spot{-2, 8, 0}, Spot{-3, -5, 9}})
        pen.block(at, 18, 12, 9, Color{204, 198, 182, 255});
}

void crane(Isometric& pen) {
    pen.shadow(0, 0, 18, 18, 50);
    // Two legs spread along x and a third comes forward along y; they meet at height 56, where the
    // jib crosses them.
    for (float x : {-9.f, 9.f}) pen.edge({x, 0, 0}, {0, 0, 56}, 3.2f, DARK_WOOD);
    pen.edge({0, 9, 0}, {0, 0, 56}, 3.2f, DARK_WOOD);
    pen.edge({-8, 8, 52}, {26, -26, 62}, 3.4f, WOOD);
    const Vec2 tip = Isometric::at({26, -26, 62});
    // Rope and load hang straight down in the picture. The load begins 34 below the tip, where the
    // rope ends, and is centred under it.
    pen.d.stroke(Path::line(tip, tip + Vec2{0, 34}), 1.3f, CLOTH);
    pen.d.fill(Path::box({tip.x - 7, tip.y + 34, 14, 10}),
               Paint::line(tip, Color{214, 208, 192, 255}, tip + Vec2{8, 0}, STONE));
}

void mine(Isometric& pen) {  // the mouth of a gallery in its rock
    pen.roundShadow({10, 2}, 50);
    constexpr Color ROCK{126, 128, 126, 255};
    // The rocks come before the mouth, which is painted on them as a dark shape; posts, lintel,
    // rails and wagon follow from back to front.
    for (auto [x, y, s] : {std::array{-30.f, -16.f, 24.f}, std::array{28.f, -16.f, 26.f}, std::array{0.f, -26.f, 34.f},
                           std::array{-20.f, -2.f, 14.f}, std::array{30.f, 0.f, 14.f}})
        rock(pen, {x, y}, s, ROCK);
    Path mouth;
    mouth.moveTo({-12, 5})
        .lineTo({-12, -16})
        .curveTo({-12, -28}, {2, -27})
        .curveTo({14, -25}, {14, -10})
        .lineTo({14, 8})
        .close();
    pen.d.fill(mouth, Paint::line({0, -26}, Color{30, 22, 18, 255}, {0, 6}, Color{76, 52, 34, 255}));
    pen.d.stroke(Path::line({-13, 6}, {-13, -22}), 4, WOOD);
    pen.d.stroke(Path::line({15, 9}, {15, -17}), 4, WOOD);
    pen.d.stroke(Path::line({-17, -23}, {19, -19}), 4.6f, WOOD);
    // The rails run 20 to the left and 18 down, out of the mouth.
    for (float x : {-4.f, 6.f}) pen.d.stroke(Path::line({x, 4}, {x - 20, 22}), 1.6f, IRON);
    pen.block({-22, 14, 3}, 15, 11, 9, IRON);
    for (Vec2 at : {Vec2{-40, -14}, Vec2{-33, -13}, Vec2{-37, -18}}) rock(pen, at, 4.5f, Color{156, 108, 84, 255});
}

void furnace(Isometric& pen) {
    pen.shadow(0, 0, 24, 24, 40);
    pen.block({0, 0, 0}, 24, 24, 26, Color{158, 92, 66, 255});
    pen.block({0, 0, 26}, 13, 13, 26, Color{142, 84, 62, 255});
    // The fire lies on the side facing the viewer: the block is 24 deep, so that side is at y 12.
    // The soft glow goes under the bright middle.
    const Vec2 at = Isometric::at({0, 12, 8});
    pen.d.soft(Path::ellipse(at, 9, 9), 5, Color{255, 150, 60, 190});
    pen.d.fill(Path::ellipse(at, 5, 6), Color{255, 214, 120, 255});
}

void chimney(Isometric& pen) { pen.block({0, 0, 0}, 13, 13, 58, Color{150, 96, 74, 255}); }

void well(Isometric& pen) {
    pen.roundShadow({2, 0}, 14);
    pen.d.fill(Path::box({-12, -11, 24, 12}, 5),
               Paint::line({-12, 0}, shade(STONE, .12f), {12, 0}, shade(STONE, -.3f)));
    pen.d.fill(Path::ellipse({0, -11}, 12, 5.5f), shade(STONE, .25f));
    // The water is 8 wide where the stone is 12, which leaves a rim of 4 to see.
    pen.d.fill(Path::ellipse({0, -11}, 8, 3.5f), Color{44, 62, 70, 255});
    for (float x : {-10.f, 10.f}) pen.d.stroke(Path::line({x, -11}, {x, -30}), 2.4f, DARK_WOOD);
    pen.d.fill({{-16, -28}, {-8, -38}, {8, -38}, {16, -28}},
               Paint::line({0, -38}, Color{112, 130, 134, 255}, {0, -28}, Color{74, 90, 99, 255}));
}

void fence(Isometric& pen) {  // along x
    for (float z : {5.f, 11.f}) pen.edge({-42, 0, z}, {42, 0, z}, 2, WOOD);
    // Seven posts, 14 apart, stand from -42 to 42, so both ends of the rails have one. A further
    // piece set 84 along carries on the same spacing.
    for (int i = 0; i < 7; ++i)
        pen.edge({-42 + 14.f * static_cast<float>(i), 0, 0}, {-42 + 14.f * static_cast<float>(i), 0, 15}, 2.6f,
                 DARK_WOOD);
}
void sideFence(Isometric& pen) {  // along y
    for (float z : {5.f, 11.f}) pen.edge({0, -42, z}, {0, 42, z}, 2, WOOD);
    for (int i = 0; i < 7; ++i)
        pen.edge({0, -42 + 14.f * static_cast<float>(i), 0}, {0, -42 + 14.f * static_cast<float>(i), 15}, 2.6f,
                 DARK_WOOD);
}

void hay(Isometric& pen) {
    pen.roundShadow({2, 0}, 13);
    Path stack;
    stack.moveTo({-13, 0}).curveTo({-12, -20}, {0, -27}).curveTo({12, -20}, {13, 0}).curveTo({0, 6}, {-13, 0}).close();
    pen.d.fill(stack, Paint::line({-13, 0}, shade(STRAW, .2f), {13, 0}, shade(STRAW, -.3f)));
    // The stalks run together towards the top, from 9 on either side at the foot to 3.6.
    for (int i = -3; i <= 3; ++i)
        pen.d.stroke(Path::line({i * 3.f, 2}, {i * 1.2f, -22}), 1, nx::withAlpha(shade(STRAW, -.4f), .5f));
}

// A field of six rows with 19 plants each; wheat and greens differ in colours and height alone.
// The darker face below is 2 larger on every side and shows as a border. Rows go from y -27 to 27,
// towards the viewer, so that nearer plants cover those behind.
void crops(Isometric& pen, Color ground, Color ear, float height) {
    pen.face({{-40, -34}, {40, -34}, {40, 34}, {-40, 34}}, shade(ground, -.22f));
    pen.face({{-38, -32}, {38, -32}, {38, 32}, {-38, 32}}, ground);
    for (int row = 0; row < 6; ++row) {
        const float y = -27 + 10.8f * static_cast<float>(row);
        pen.edge({-36, y, 0}, {36, y, 0}, 4, shade(ground, -.25f));
        for (int i = 0; i < 19; ++i) {
            // Between .7 and 1 times the height: wheat of 13 stands 9.1 to 13 high.
            const float x = -36 + 4.f * static_cast<float>(i), h = height * (.85f + .15f * std::sin(x * 3 + y));
            const Vec2 foot = Isometric::at({x, y});
            pen.d.stroke(Path::line(foot, foot + Vec2{.8f, -h}), 1.4f, shade(LEAF, .05f));
            // The ear grows with the plant's set height, not with h, so all ears in a field are
            // equally large.
            pen.d.fill(Path::ellipse(foot + Vec2{1, -h}, 1.5f, height * .24f), ear);
        }
    }
}
void wheat(Isometric& pen) { crops(pen, Color{164, 128, 78, 255}, Color{236, 200, 98, 255}, 13); }
void greens(Isometric& pen) { crops(pen, Color{132, 100, 66, 255}, Color{128, 168, 84, 255}, 7); }

void herbs(Isometric& pen) {
    for (int bed = 0; bed < 2; ++bed) {
        // Two beds at y -9 and 9, the far one first. The number of the bed also chooses the
        // colours of plants and blossoms.
        const float y = -9 + 18.f * static_cast<float>(bed);
        pen.block({0, y, 0}, 40, 11, 4, Color{122, 88, 60, 255});
        for (int i = 0; i < 7; ++i) {
            const Vec2 at = Isometric::at({-16 + 5.4f * static_cast<float>(i), y, 6});
            ball(pen, at, 3.2f, bed ? Color{142, 178, 104, 255} : Color{104, 150, 98, 255});
            // Plants 1, 3 and 5 of the seven bear a blossom.
            if (i % 2) ball(pen, at + Vec2{0, -3}, 1.6f, bed ? Color{230, 140, 160, 255} : Color{240, 222, 130, 255});
        }
    }
}

void pond(Isometric& pen) {
    // Three ellipses, each covering the middle of the last: the outer edge of the stones, their
    // lit top and the water.
    pen.d.fill(Path::ellipse({0, 0}, 62, 31), shade(STONE, -.1f));
    pen.d.fill(Path::ellipse({0, -2}, 60, 29), shade(STONE, .2f));
    pen.d.fill(Path::ellipse({0, 0}, 54, 25),
               Paint::line({0, -25}, Color{92, 130, 138, 255}, {0, 25}, Color{132, 170, 172, 255}));
    // Each entry is x, y and radius of a leaf; a lighter, smaller ellipse on it, moved up and
    // left, gives it a lit side.
    for (auto [x, y, r] : {std::array{-26.f, 4.f, 8.f}, std::array{-12.f, 10.f, 6.f}, std::array{24.f, -6.f, 9.f},
                           std::array{30.f, 6.f, 6.f}}) {
        pen.d.fill(Path::ellipse({x, y}, r, r * .48f), Color{110, 150, 92, 255});
        pen.d.fill(Path::ellipse({x - 1, y - 1}, r * .7f, r * .3f), Color{138, 174, 108, 255});
    }
    for (Vec2 at : {Vec2{-26, 1}, Vec2{25, -10}}) ball(pen, at, 3.4f, Color{236, 150, 168, 255});
    pen.d.stroke(Path::line({-4, -12}, {14, -12}), 1.2f, Color{226, 238, 236, 150});
}

void stele(Isometric& pen) {
    pen.shadow(0, 0, 20, 14, 24);
    pen.block({0, 0, 0}, 26, 18, 7, Color{150, 146, 134, 255});
    pen.block({0, 0, 7}, 17, 6, 34, Color{112, 118, 120, 255});
    // The lines of writing are at y 3, the front of the slab, which is 6 deep. They run from 12 to
    // 36 and stay inside its heights of 7 to 41.
    for (int i = 0; i < 4; ++i)
        pen.edge({-6 + 3.6f * static_cast<float>(i), 3, 12}, {-6 + 3.6f * static_cast<float>(i), 3, 36}, 1.3f, GOLD);
}

void spikes(Isometric& pen) {  // a barrier against riders
    pen.shadow(0, 0, 44, 8, 10);
    pen.edge({-22, 0, 9}, {22, 0, 9}, 4, WOOD);
    // Stakes come in pairs, 3 apart along x, that lean opposite ways and cross at a height of
    // about 11, just above the bar at 9.
    for (int i = 0; i < 6; ++i) {
        const float x = -19 + 7.6f * static_cast<float>(i);
        pen.edge({x, 10, 0}, {x, -8, 20}, 2.4f, DARK_WOOD);
        pen.edge({x + 3, -10, 0}, {x + 3, 8, 20}, 2.4f, shade(DARK_WOOD, .25f));
    }
}

void brazier(Isometric& pen) {
    pen.roundShadow({0, 0}, 7);
    for (float x : {-5.f, 0.f, 5.f}) pen.d.stroke(Path::line({x, 0}, {x * .3f, -13}), 1.8f, IRON);
    pen.d.soft(Path::ellipse({0, -20}, 10, 12), 6, Color{255, 160, 70, 170});
    Path flame;
    flame.moveTo({-5.5f, -15}).curveTo({-7, -22}, {0, -32}).curveTo({7, -22}, {5.5f, -15}).close();
    pen.d.fill(flame, Paint::line({0, -32}, Color{240, 110, 40, 255}, {0, -15}, Color{255, 226, 130, 255}));
    // The bowl comes after the flame and hides its straight lower edge.
    pen.d.fill({{-8, -16}, {8, -16}, {5, -10}, {-5, -10}}, shade(IRON, -.3f));
}

void stall(Isometric& pen, Color cloth) {
    pen.shadow(0, 0, 48, 32, 30);
    pen.block({0, 6, 0}, 42, 16, 13, WOOD);
    for (int i = 0; i < 6; ++i)
        ball(pen, Isometric::at({-17 + 6.8f * static_cast<float>(i), 7, 16}), 3.6f,
             i % 3 == 0   ? RED
             : i % 3 == 1 ? STRAW
                          : LEAF);
    for (Spot at : {Spot{-21, -12}, Spot{21, -12}, Spot{-21, 14}, Spot{21, 14}})
        pen.edge(at, {at.x, at.y, 34}, 2.4f, DARK_WOOD);
    // Eight stripes of 6.25 each cover the width from -25 to 25. Even ones have the stall's own
    // colour, odd ones are pale.
    const int stripes = 8;
    for (int i = 0; i < stripes; ++i) {
        const float a = -25 + 50.f * static_cast<float>(i) / stripes, b = a + 50.f / stripes;
        const Color tone = i % 2 ? CLOTH : cloth;
        // The awning falls from 44 at the back to 32 at the front. At y 14 it is 34 high, just
        // where the front posts end.
        pen.face(
            {{a, -16, 44}, {b, -16, 44}, {b, 20, 32}, {a, 20, 32}},
            Paint::line(Isometric::at({a, -16, 44}), shade(tone, .1f), Isometric::at({a, 20, 32}), shade(tone, -.1f)));
        // A pointed flap hangs from the front edge of each stripe, darker than the stripe itself.
        pen.face({{a, 20, 32}, {b, 20, 32}, {(a + b) / 2, 20, 26}}, shade(tone, -.2f));
    }
}
void redStall(Isometric& pen) { stall(pen, RED); }
void blueStall(Isometric& pen) { stall(pen, Color{84, 122, 158, 255}); }

void gate(Isometric& pen) {  // a wooden arch of honour
    pen.shadow(0, 0, 52, 6, 30);
    for (float x : {-24.f, 24.f}) pen.block({x, 0, 0}, 6, 6, 42, RED);
    // The lower beam joins the columns at 30, and the upper one rests on their tops at 42.
    pen.block({0, 0, 30}, 54, 4, 6, Color{52, 104, 98, 255});
    pen.block({0, 0, 42}, 66, 12, 4, Color{74, 90, 99, 255});
    pen.edge({-33, 6, 47}, {33, 6, 47}, 2.4f, GOLD);
}

// These flags stand still, as the wave is fixed. Different values keep the red, blue and gold ones
// from showing the same folds.
void redFlag(Isometric& pen) { drawFlag(pen, 62, .2f, RED); }
void blueFlag(Isometric& pen) { drawFlag(pen, 62, .5f, Color{72, 116, 164, 255}); }
void goldFlag(Isometric& pen) { drawFlag(pen, 66, .8f, Color{214, 160, 52, 255}); }
void wineFlag(Isometric& pen) { drawFlag(pen, 58, .2f, Color{226, 208, 168, 255}, "酒"); }
void warFlag(Isometric& pen) { drawFlag(pen, 150, .3f, RED, "汉"); }
void horse(Isometric& pen) { drawHorse(pen, {.7f, .7f}, 0, Color{128, 82, 54, 255}); }
void whiteHorse(Isometric& pen) { drawHorse(pen, {-.7f, .7f}, 0, Color{222, 214, 198, 255}); }
// Faces the viewer with stride 0, so he stands; the spear is added at his side.
void guard(Isometric& pen) {
    drawPerson(pen, {0, 1}, 0, RED, IRON);
    pen.d.stroke(Path::line({8, 2}, {8, -34}), 1.6f, WOOD);
    pen.d.fill({{6, -34}, {8, -42}, {10, -34}}, Color{218, 226, 230, 255});
}
void scholar(Isometric& pen) { drawPerson(pen, {0, 1}, 0, Color{216, 208, 190, 255}, Color{50, 46, 44, 255}); }
void pine(Isometric& pen) { drawPine(pen, 74); }
void tree(Isometric& pen) { drawTree(pen, 58, LEAF); }
void blossom(Isometric& pen) { drawTree(pen, 52, Color{226, 158, 168, 255}); }
void maple(Isometric& pen) { drawTree(pen, 56, Color{206, 118, 58, 255}); }

void house(Isometric& pen) {
    drawHall(pen, {.wall = Hall::Wall::PLASTER, .w = 44, .d = 32, .h = 20, .roof = {84, 98, 106, 255}});
}
void hut(Isometric& pen) {
    drawHall(pen, {.wall = Hall::Wall::WOOD, .w = 40, .d = 30, .h = 19, .roof = {176, 142, 84, 255}});
}
void pavilion(Isometric& pen) { drawHall(pen, {.w = 46, .d = 36, .h = 24, .roof = {196, 148, 52, 255}, .grade = 2}); }

void watchtower(Isometric& pen) {
    pen.shadow(0, 0, 20, 20, 50);
    // The legs lean inwards to .7 of their distance at the foot, and end at 62, within the roof
    // that starts at 60.
    for (Spot foot : {Spot{-11, -11}, Spot{11, -11}, Spot{-11, 11}, Spot{11, 11}})
        pen.edge(foot, {foot.x * .7f, foot.y * .7f, 62}, 2.8f, DARK_WOOD);
    // Both values of turn together make a cross of braces on each of the two sides that can be
    // seen.
    for (float turn : {-1.f, 1.f}) {
        pen.edge({10 * turn, 10, 6}, {-9 * turn, 9, 38}, 1.8f, WOOD);
        pen.edge({10, 10 * turn, 6}, {9, -9 * turn, 38}, 1.8f, WOOD);
    }
    pen.block({0, 0, 40}, 22, 22, 10, WOOD);
    pen.face({{-15, 15, 60}, {15, 15, 60}, {0, 0, 76}}, shade(STRAW, -.05f));
    pen.face({{15, 15, 60}, {15, -15, 60}, {0, 0, 76}}, shade(STRAW, -.32f));
}

// The direction has length 1, along x or y. Fifteen stakes, 5.6 apart, reach 39.2 to either side,
// and the rail that binds them goes slightly further, to 41. It comes last because it runs across
// their fronts.
void stakes(Isometric& pen, Vec2 along) {
    for (int i = -7; i <= 7; ++i) {
        const Vec2 on = along * (5.6f * static_cast<float>(i)), foot = Isometric::at({on.x, on.y});
        const float height = 22 + 2.4f * std::sin(static_cast<float>(i) * 2.4f);
        pen.d.fill({foot + Vec2{-2.9f, 0}, foot + Vec2{-2.9f, -height}, foot + Vec2{0, -height - 5},
                    foot + Vec2{2.9f, -height}, foot + Vec2{2.9f, 1.5f}},
                   Paint::line(foot + Vec2{-3, 0}, shade(WOOD, .22f), foot + Vec2{3, 0}, shade(WOOD, -.35f)));
    }
    pen.edge({-41 * along.x, -41 * along.y, 13}, {41 * along.x, 41 * along.y, 13}, 1.8f, DARK_WOOD);
}
void palisade(Isometric& pen) { stakes(pen, {1, 0}); }
void sidePalisade(Isometric& pen) { stakes(pen, {0, 1}); }

void outcrop(Isometric& pen, Color color) {
    pen.roundShadow({8, 0}, 44);
    // The largest rock stands at the back and comes first, the small one in front last.
    for (auto [x, y, s] : {std::array{-4.f, -16.f, 36.f}, std::array{-28.f, -6.f, 21.f}, std::array{26.f, -6.f, 24.f},
                           std::array{-4.f, 3.f, 15.f}})
        rock(pen, {x, y}, s, color);
}
void quarry(Isometric& pen) { outcrop(pen, Color{204, 200, 186, 255}); }
void goldVein(Isometric& pen) {
    outcrop(pen, Color{146, 124, 100, 255});
    // The nuggets use the same shape as the rocks and must come after them to lie on their faces.
    for (Vec2 at : {Vec2{-10, -34}, Vec2{12, -24}, Vec2{-28, -10}, Vec2{28, -12}, Vec2{-14, 8}, Vec2{14, 8}})
        rock(pen, at, 6.5f, Color{250, 200, 64, 255});
}

// Lies around the given point without a shadow or a foot on the ground.
void arrow(Isometric& pen) {  // flies to the left
    pen.d.stroke(Path::line({-14, 0}, {15, 0}), 1.8f, DARK_WOOD);
    pen.d.fill({{-20, 0}, {-13, -2.6f}, {-13, 2.6f}}, Color{226, 232, 236, 255});
    pen.d.fill({{9, 0}, {17, -3.4f}, {15, 0}, {17, 3.4f}}, CLOTH);
}
void boulder(Isometric& pen) { ball(pen, {0, 0}, 8, STONE); }

// The city's gate between two runs of its wall, with the road that leads to it.
void cityGate(Isometric& pen) {
    // The road fades out by y 420, well before its shape ends at 560, so that no edge shows there.
    pen.face({{-26, 60, 0}, {26, 60, 0}, {26, 560, 0}, {-26, 560, 0}},
             Paint::line(Isometric::at({0, 60}), {216, 204, 170, 255}, Isometric::at({0, 420}), {216, 204, 170, 0}));
    drawWallPiece(pen, {-215, 0}, 250);
    drawTower(pen, {.w = 190, .d = 90, .h = 42, .storeys = 2, .roof = {74, 90, 99, 255}, .grade = 2}, {0, 0}, 84);
    drawWallPiece(pen, {215, 0}, 250);
}

constexpr std::string_view SIGNED_FLAG = "flag:";
constexpr nx::Size USUAL_REACH{48, 84}, FIELD_REACH{78, 52};

// An entry without a reach gets USUAL_REACH. A drawing that goes beyond it needs its own, as the
// war flag does: with a height of 150 its tip is at 166.5, within 170. Names must be unique, since
// the search takes the first that fits.
constexpr struct {
    std::string_view name;
    void (*draw)(Isometric&);
    nx::Size reach = USUAL_REACH;
} PROPS[] = {{"pine", pine},
             {"tree", tree},
             {"blossom", blossom},
             {"maple", maple},
             {"willow", willow},
             {"bush", bush},
             {"bamboo", bamboo},
             {"lantern", lantern},
             {"rack", rack},
             {"target", target},
             {"tent", tent},
             {"drum", drum},
             {"crates", crates},
             {"barrels", barrels},
             {"sacks", sacks},
             {"cart", cart},
             {"catapult", catapult},
             {"chariot", chariot},
             {"logs", logs},
             {"stump", stump},
             {"rocks", rocks},
             {"blocks", blocks},
             {"crane", crane},
             {"mine", mine},
             {"furnace", furnace},
             {"chimney", chimney},
             {"well", well},
             {"fence", fence},
             {"side-fence", sideFence},
             {"hay", hay},
             {"wheat", wheat, FIELD_REACH},
             {"greens", greens, FIELD_REACH},
             {"herbs", herbs},
             {"pond", pond, {66, 34}},
             {"stele", stele},
             {"spikes", spikes},
             {"brazier", brazier},
             {"stall", redStall},
             {"blue-stall", blueStall},
             {"gate", gate},
             {"city-gate", cityGate, {600, 320}},
             {"red-flag", redFlag},
             {"blue-flag", blueFlag},
             {"gold-flag", goldFlag},
             {"wine-flag", wineFlag},
             {"war-flag", warFlag, {48, 170}},
             {"horse", horse},
             {"white-horse", whiteHorse},
             {"guard", guard},
             {"house", house, {64, 70}},
             {"hut", hut, {62, 66}},
             {"pavilion", pavilion, {70, 80}},
             {"watchtower", watchtower},
             {"palisade", palisade, {48, 52}},
             {"side-palisade", sidePalisade, {48, 52}},
             {"quarry", quarry, {58, 60}},
             {"gold-vein", goldVein, {58, 60}},
             {"arrow", arrow, {22, 6}},
             {"boulder", boulder, {10, 10}},
             {"scholar", scholar}};

}  // namespace

// An unknown name gives an empty size here, while drawProp throws for it. A caller can so test a
// name before drawing it.
nx::Size propReach(std::string_view name) {
    if (name.starts_with(SIGNED_FLAG)) return USUAL_REACH;
    for (const auto& prop : PROPS)
        if (prop.name == name) return prop.reach;
    return {};
}

void drawProp(Isometric& pen, std::string_view name) {
    // What follows the prefix is written on a red flag: "flag:汉" shows 汉. With nothing after the
    // colon the flag stays plain.
    if (name.starts_with(SIGNED_FLAG)) return drawFlag(pen, 64, .2f, RED, name.substr(SIGNED_FLAG.size()));
    for (const auto& prop : PROPS)
        if (prop.name == name) return prop.draw(pen);
    throw std::out_of_range("no such thing in the scenery: " + std::string(name));
}

void drawPine(Isometric& pen, float height) {
    pen.roundShadow({3, 0}, height * .24f);
    trunk(pen, height * .5f, height * .045f);
    constexpr Color GREEN{66, 98, 70, 255};
    for (int i = 0; i < 4; ++i) {
        // Tiers go from the bottom up, each covering the tip of the one below. For a height of 74
        // the lowest is 20 to each side at y -19, the highest 9 at y -56, and its tip, .25 of the
        // height further up, ends at about the full height. Upper tiers are also a little lighter.
        const float t = static_cast<float>(i) / 3, y = -height * (.26f + .5f * t), r = height * (.27f - .15f * t);
        Path tier;
        tier.moveTo({-r, y})
            .curveTo({-r * .4f, y - height * .08f}, {0, y - height * .25f})
            .curveTo({r * .4f, y - height * .08f}, {r, y});
        tier.curveTo({r * .5f, y + r * .34f}, {0, y + r * .26f}).curveTo({-r * .5f, y + r * .34f}, {-r, y}).close();
        pen.d.fill(tier, Paint::line({-r, y - r}, shade(GREEN, .22f + .08f * t), {r, y}, shade(GREEN, -.3f)));
    }
}

void drawTree(Isometric& pen, float height, Color leaves) {
    pen.roundShadow({3, 0}, height * .3f);
    trunk(pen, height * .5f, height * .05f);
    // Crown and specks are given in units of r, so the tree keeps its shape at any height. For 58,
    // r is 11.6 and the topmost ball reaches about 51 up.
    const float r = height * .2f;
    for (auto [x, y, s] : {std::array{-1.05f, -2.3f, 1.f}, std::array{1.05f, -2.2f, 1.f}, std::array{0.f, -2.f, .95f},
                           std::array{-.45f, -3.4f, 1.05f}, std::array{.6f, -3.2f, .9f}})
        ball(pen, Vec2{x, y} * r, r * s, leaves, .92f);
    for (auto [x, y] :
         {std::array{-1.f, -2.9f}, std::array{-.2f, -4.f}, std::array{.5f, -3.f}, std::array{-.5f, -2.2f}})
        pen.d.fill(Path::ellipse(Vec2{x, y} * r, r * .26f, r * .17f), nx::withAlpha(shade(leaves, .45f), .55f));
}

void drawPerson(Isometric& pen, Vec2 facing, float stride, Color coat, Color hat) {
    pen.roundShadow({1, 0}, 6);
    // A stride of 1 is a full cycle of two steps, so 0 and 1 look alike and the figure stands with
    // its legs together.
    const float swing = std::sin(stride * 2 * PI), side = facing.x;
    for (float leg : {-1.f, 1.f}) {
        // The foot that swings forward is lifted by up to 2.4, the other stays on the ground. At
        // stride .25 and facing.x 1 the right foot is 3.4 ahead and the left as far behind. Facing
        // straight on, .2 stands in for the missing sideways part, so that a step still shows.
        const Vec2 hip{leg * 2.2f, -9},
            foot = hip + Vec2{leg * swing * 3.4f * (side == 0 ? .2f : side), 9.f - std::max(0.f, leg * swing) * 2.4f};
        pen.d.stroke(Path::line(hip, foot), 2.6f, Color{64, 48, 40, 255});
    }
    // The body rises by up to .8 twice in each cycle, when the legs are furthest apart. Everything
    // above the legs must add it, or robe, arms and head would come apart.
    const float bob = -std::abs(swing) * .8f;
    Path robe;
    robe.moveTo({-4.4f, -21 + bob})
        .curveTo({0, -24 + bob}, {4.4f, -21 + bob})
        .lineTo({5.6f, -6 + bob})
        .curveTo({0, -4 + bob}, {-5.6f, -6 + bob})
        .close();
    pen.d.fill(robe, Paint::line({-5, 0}, shade(coat, .18f), {5, 0}, shade(coat, -.22f)));
    pen.d.stroke(Path::line({-4.8f, -13 + bob}, {4.8f, -13 + bob}), 1.5f, GOLD);
    // The minus sign makes each arm swing against the leg on its side.
    for (float arm : {-1.f, 1.f})
        pen.d.stroke(Path::line({arm * 4.4f, -20 + bob},
                                {arm * 5.4f + swing * arm * -2.2f * (side == 0 ? .3f : side), -12 + bob}),
                     2.6f, shade(coat, arm < 0 ? .08f : -.2f));
    const Vec2 head{side * .9f, -25.5f + bob};
    // A figure that walks up the picture is seen from behind, so its head has a dark tone in place
    // of the face.
    pen.d.fill(Path::ellipse(head, 3.7f, 4), facing.y < 0 ? Color{52, 40, 34, 255} : Color{236, 196, 156, 255});
    Path cap;
    cap.moveTo(head + Vec2{-4.6f, -.4f})
        .curveTo(head + Vec2{-3.4f, -6.4f}, head + Vec2{0, -6.6f})
        .curveTo(head + Vec2{3.4f, -6.4f}, head + Vec2{4.6f, -.4f});
    cap.curveTo(head + Vec2{0, -2.6f}, head + Vec2{-4.6f, -.4f}).close();
    pen.d.fill(cap, Paint::line(head + Vec2{-4, 0}, shade(hat, .2f), head + Vec2{4, 0}, shade(hat, -.2f)));
}

void drawHorse(Isometric& pen, Vec2 facing, float stride, Color coat) {
    pen.roundShadow({1, 0}, 13);
    // long_ tells a horse seen from the side from one seen from the front or back. The scale below
    // then shortens it to .62 of its length instead of .92, and a negative facing.x mirrors it.
    const float way = facing.x < 0 ? -1.f : 1.f, long_ = std::abs(facing.x) > .01f ? 1 : .45f;
    // The horse is painted as if it looked to the right. This object needs its name, as it has to
    // live to the end of the function for the parts below to be mirrored; the shadow has been
    // drawn before it.
    const Drawing::Placed mirrored(pen.d, {0, 0}, {way * (long_ > .9f ? .92f : .62f), 1});
    const Color dark = shade(coat, -.45f);
    for (int leg = 0; leg < 4; ++leg) {
        // Odd legs are those of the far side: darker, ending 2 higher and half a cycle off. The
        // pair in front is shifted by another .15, so at stride 0 its feet still stand about 3.6
        // to either side.
        const float swing = std::sin((stride + (leg % 2 ? .5f : 0.f) + (leg / 2 ? .15f : 0.f)) * 2 * PI) * 4.5f,
                    x = leg / 2 ? 9.f : -9.f;
        pen.d.stroke(Path::line({x + (leg % 2 ? 2.f : -1.f), -13}, {x + swing, leg % 2 ? -2.f : 0.f}), 2.8f,
                     leg % 2 ? dark : shade(coat, -.2f));
    }
    // Painted over the legs to hide their upper ends at y -13.
    pen.d.fill(Path::ellipse({0, -17}, 13.5f, 7.2f),
               Paint::line({0, -24}, shade(coat, .25f), {0, -10}, shade(coat, -.25f)));
    // Lifts neck and head by 2 for a horse that goes away from the viewer and lowers them by 1.5
    // otherwise.
    const float rise = facing.y < 0 ? -2.f : 1.5f;
    pen.d.stroke(Path::line({9, -20}, {15, -31 + rise}), 6.5f, coat);
    pen.d.stroke(Path::line({15, -31 + rise}, {21, -28 + rise}), 5, shade(coat, .08f));
    pen.d.stroke(Path::line({8, -24}, {13, -35 + rise}), 2.4f, dark);
    Path tail;
    tail.moveTo({-13, -19}).curveTo({-20, -17}, {-19, -6});
    pen.d.stroke(tail, 2.8f, dark);
}

void drawFlag(Isometric& pen, float height, float wave, Color cloth, std::string_view sign) {
    pen.roundShadow({0, 0}, 5);
    // For a height of 62 the cloth is 24.8 wide and 31 high, with its upper edge at about 59.5.
    const float w = height * .4f, h = height * .5f, top = -height * .96f;
    pen.d.stroke(Path::line({0, 0}, {0, -height}), std::max(2.2f, height * .035f), DARK_WOOD);
    // The factor t at the end keeps the cloth still at the pole and lets it swing by up to .035 of
    // the height at the free end. The sine repeats when wave grows by 1, so a run from 0 to 1
    // joins up without a jump.
    auto ripple = [&](float t) { return std::sin((t * 1.1f - wave) * 2 * PI) * height * .035f * t; };
    std::vector<Vec2> outline;
    constexpr int STEPS = 10;
    // The outline goes along the upper edge away from the pole, and the next loop leads back along
    // the lower one. Both directions are needed, or the shape would cross itself.
    for (int i = 0; i <= STEPS; ++i) outline.push_back({w * i / STEPS, top + ripple(i / 10.f)});
    // The lower edge climbs by 18% of the cloth's height towards the free end. Both edges add the
    // same ripple, so the cloth bends without changing its thickness.
    for (int i = STEPS; i >= 0; --i)
        outline.push_back({w * i / STEPS, top + h * (1 - .18f * i / STEPS) + ripple(i / 10.f)});
    pen.d.fill(Path(outline), Paint::line({0, top}, shade(cloth, .14f), {w, top + h}, shade(cloth, -.28f)));
    pen.d.stroke(Path(outline), std::max(1.2f, height * .018f), GOLD);
    // Two folds follow the cloth at .3 and .7 of its width, light or dark by the sign of the
    // ripple there. They stop 2 short of each edge to stay clear of the border.
    for (float t : {.3f, .7f})
        pen.d.stroke(Path::line({w * t, top + ripple(t) + 2}, {w * t, top + h * (1 - .18f * t) + ripple(t) - 2}),
                     height * .05f, nx::withAlpha(shade(cloth, ripple(t) > 0 ? .4f : -.5f), .25f));
    // The sign rides on the ripple at the middle of the cloth, which keeps it in place while the
    // flag moves.
    if (!sign.empty()) pen.d.text(sign, {w * .5f, top + h * .47f + ripple(.5f)}, h * .6f, Color{255, 238, 198, 255});
    pen.d.fill({{-2.5f, -height}, {0, -height - height * .09f - 3}, {2.5f, -height}}, GOLD);
}

}  // namespace corvanth
