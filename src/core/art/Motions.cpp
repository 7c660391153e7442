/*
 * Draws small animated pictures, chosen by name from a table that pairs a drawing function with
 * the room it takes. drawMotion looks the name up and hands pen, moment and look to that function;
 * motionReach answers from the same row. Nothing here keeps state between calls: movement comes
 * from the time passed in. Scatter comes from thrown and repetition from wrap, which give the
 * parts of a picture their own places and phases. drawThicket stands outside the table and paints
 * a still group of trees.
 */
#include "core/art/Motions.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

#include "core/art/Painting.h"
#include "core/art/Scenery.h"

namespace corvanth {
namespace {

using namespace painting;

// One turn is a full circle, not an angle in radians. As y grows downwards on the screen, a rising
// turn runs clockwise: .25 gives (0, y), the lowest point.
Vec2 round(float turn, float x, float y) { return {std::cos(turn * 2 * PI) * x, std::sin(turn * 2 * PI) * y}; }
// Rounds down rather than towards zero, so a negative time works too: -.25 becomes .75.
float wrap(float t) { return t - std::floor(t); }
// Up and down again.
float swell(float t) { return std::sin(std::clamp(t, 0.f, 1.f) * PI); }
// Numbers that look thrown and are always the same.
float thrown(int i, float salt = 0) {
    // The sine is blown up so far that only its fraction matters, and neighbouring numbers land
    // far apart in 0 to 1. Another salt gives the same i an independent value, so place, size and
    // phase of one part don't move together. With i and salt both 0 the result is exactly 0.
    return wrap(std::sin(static_cast<float>(i) * 127.1f + salt * 311.7f) * 43758.5f);
}

void glowAt(Isometric& pen, Vec2 at, float x, float y, Color color) {
    // Fades to the same colour with no alpha, so the hue holds out to the rim and no edge shows.
    pen.d.fill(Path::ellipse(at, x, y), Paint::glow(at, Vec2{x, y}, color, withAlpha(color, 0)));
}

void sparkle(Isometric& pen, Vec2 at, float r, Color color) {
    // Callers let r shrink to nothing at the ends of a cycle, where rounding in swell can even
    // leave it a hair below zero. Such sizes stop here, before a shape is made of them.
    if (r < .4f) return;
    glowAt(pen, at, r * 1.4f, r * 1.4f, withAlpha(color, .5f));
    pen.d.fill(Path::star(at, 4, r, r * .16f), color);
}

void puffs(Isometric& pen, float time, int count, float rise, float spread, float size, Color color) {
    for (int i = 0; i < count; ++i) {
        // The puffs share one cycle at equal distances: with a count of 6 they stand at 0, 1/6,
        // 2/6 and so on, so the column stays filled.
        const float t = wrap(time + static_cast<float>(i) / static_cast<float>(count));
        const float side = std::sin(t * 4 + thrown(i) * 6) * spread * (.3f + t), r = size * (.35f + t * .9f);
        const Vec2 at{side + t * spread * .8f, -rise * t};
        // The alpha is zero at both ends of the cycle, which hides the jump from the top back to
        // the foot. The power brings the peak forward: t to the .6 reaches .5 at about t = .31, so
        // a puff is densest early and thins out slowly as it grows.
        glowAt(pen, at, r, r * .9f, withAlpha(color, swell(std::pow(t, .6f)) * .62f));
    }
}

void smoke(Isometric& pen, const Moment& now, const MotionLook&) {
    puffs(pen, now.time, 6, 84, 13, 17, Color{214, 210, 202, 255});
}

void dust(Isometric& pen, const Moment& now, const MotionLook&) {
    for (int i = 0; i < 9; ++i) {
        const float t = wrap(now.time + thrown(i)), r = 8 + 15 * t;
        // Only the lift of 20 depends on t; the rest is a fixed place, within 48 to either side.
        // The jump back down goes unseen because swell has faded the cloud by then.
        const Vec2 at{(thrown(i, 1) - .5f) * 96, (thrown(i, 2) - .5f) * 26 - 20 * t};
        glowAt(pen, at, r, r * .7f, withAlpha({226, 208, 170, 255}, swell(t) * .7f));
    }
}

void flame(Isometric& pen, Vec2 foot, float w, float h, float phase) {
    const std::array<Color, 3> tones{Color{214, 62, 26, 235}, Color{248, 138, 42, 240}, Color{255, 226, 130, 250}};
    // Three tongues inside one another, at 1, .73 and .46 of the size. The largest and darkest has
    // to come first, or it would cover the bright core. Each leans .13 of a turn out of step with
    // the one around it, so the flame licks instead of tilting stiffly.
    for (std::size_t i = 0; i < tones.size(); ++i) {
        const float s = 1 - .27f * static_cast<float>(i),
                    lean = std::sin((phase + .13f * static_cast<float>(i)) * 2 * PI) * w * .32f;
        // The height moves between .76 and 1 of its full value. It flickers twice for each sway, a
        // whole number, so it meets itself again after one unit of phase.
        const float top = h * s * (.88f + .12f * std::sin((phase * 2 + .3f) * 2 * PI));
        Path tongue;
        // Up the left side to the leaning tip, down the right side, then back through a rounded
        // base that sinks a little below the foot.
        tongue.moveTo(foot + Vec2{-w * s, 0})
            .curveTo(foot + Vec2{-w * s * 1.1f, -top * .4f}, foot + Vec2{lean * .4f, -top * .55f},
                     foot + Vec2{lean, -top});
        tongue.curveTo(foot + Vec2{w * s * .5f + lean * .4f, -top * .55f}, foot + Vec2{w * s * 1.15f, -top * .35f},
                       foot + Vec2{w * s, 0});
        tongue.curveTo(foot + Vec2{0, w * .5f * s}, foot + Vec2{-w * s, 0}).close();
        pen.d.fill(tongue, Paint::line(foot + Vec2{0, -top}, withAlpha(tones[i], .55f), foot, tones[i]));
    }
}

void fire(Isometric& pen, const Moment& now, const MotionLook&) {
    glowAt(pen, {0, -16}, 46, 42, Color{255, 140, 50, 120});
    // The two side flames come first because the middle one stands nearer, at y 4, and must
    // overlap them. Their phases of .35 and .7 keep the three from swaying together.
    flame(pen, {-15, 0}, 9, 34, now.time + .35f);
    flame(pen, {15, 1}, 8, 30, now.time + .7f);
    flame(pen, {0, 4}, 13, 56, now.time);
    for (int i = 0; i < 6; ++i) {
        const float t = wrap(now.time + thrown(i));
        // A spark shrinks from a radius of 2.2 to .5 and loses its colour while it climbs 52
        // pixels, so it is gone when wrap sends it back to the start.
        pen.d.fill(Path::ellipse({(thrown(i, 3) - .5f) * 40 + std::sin(t * 7) * 5, -20 - 52 * t}, 1.7f * (1 - t) + .5f,
                                 1.7f * (1 - t) + .5f),
                   withAlpha({255, 214, 120, 255}, 1 - t));
    }
}

// Rays, a ring and sparks that fly outwards: something has been achieved.
void burst(Isometric& pen, const Moment& now, const MotionLook& look) {
    // Plays once, so the time isn't wrapped and must stay within 0 to 1: above 1 the powers would
    // get a negative base and give no number. The burst rushes out and then slows; at t = .5, out
    // is already about .81 while fade is still about .57.
    const float t = now.time, out = 1 - std::pow(1 - t, 2.4f), fade = std::pow(1 - t, .8f);
    const Color color = look.color;
    glowAt(pen, {0, 0}, 30 + 50 * out, 30 + 50 * out, withAlpha(color, .85f * fade * fade));
    for (int i = 0; i < 12; ++i) {
        const float a = static_cast<float>(i) / 12 + .02f * t, length = (i % 2 ? .72f : 1) * 78 * out;
        // side is way turned by a quarter, which gives each ray its width. The ray starts at a
        // quarter of its length and narrows to a point; its base gets thinner as fade drops. Every
        // second ray has only .72 of the full length.
        const Vec2 way = round(a, 1, 1), side{-way.y, way.x};
        pen.d.fill(
            {way * (length * .25f) + side * 3.4f * fade, way * length, way * (length * .25f) - side * 3.4f * fade},
            withAlpha(shade(color, .4f), .8f * fade));
    }
    pen.d.stroke(Path::ellipse({0, 0}, 76 * out, 76 * out), 1 + 5 * fade, withAlpha(shade(color, .3f), .8f * fade));
    for (int i = 0; i < 18; ++i) {
        const Vec2 way = round(thrown(i), 1, 1);
        const float far = (38 + 48 * thrown(i, 5)) * out;
        // Sparks fly between 38 and 86 pixels far, and the square of t pulls them down by up to
        // 26, as if they had weight.
        sparkle(pen, way * far + Vec2{0, 26 * t * t}, 6.5f * fade * (.5f + thrown(i, 2)), shade(color, .55f));
    }
}

void ring(Isometric& pen, const Moment& now, const MotionLook& look) {
    for (int i = 0; i < 2; ++i) {
        // The second ring runs half a cycle behind the first, so one is wide and faint while the
        // other is narrow and strong. A ring starts at .15 of the swell, thus already visible, and
        // ends at zero.
        const float t = wrap(now.time + .5f * static_cast<float>(i)), r = 30 + 26 * t;
        pen.d.stroke(Path::ellipse({0, 0}, r, r), 5 * (1 - t) + .6f,
                     withAlpha(look.color, swell(.15f + .85f * t) * .9f));
    }
    for (int i = 0; i < 5; ++i)
        sparkle(pen, round(now.time + static_cast<float>(i) / 5, 38, 38), 5.5f, shade(look.color, .4f));
}

void shine(Isometric& pen, const Moment& now, const MotionLook& look) {
    glowAt(pen, {0, 0}, 62, 62, withAlpha(look.color, .5f));
    for (int i = 0; i < 10; ++i) {
        const float a = (static_cast<float>(i) + now.time) / 10, half = i % 2 ? .014f : .022f;
        // The ray is a triangle from the centre to two points on a circle of 80. An even ray is
        // .044 of a turn wide, about 16 degrees, an odd one about 10. The colour runs out at the
        // same 80, so the straight outer edge hardly shows.
        const Vec2 far = round(a + half, 80, 80), other = round(a - half, 80, 80);
        pen.d.fill({{0, 0}, far, other},
                   Paint::glow({0, 0}, 80, withAlpha(shade(look.color, .3f), .6f), withAlpha(look.color, 0)));
    }
    for (int i = 0; i < 6; ++i)
        sparkle(pen, round(thrown(i), 34 + 22 * thrown(i, 1), 34 + 22 * thrown(i, 1)),
                8 * swell(wrap(now.time + thrown(i, 2))), shade(look.color, .6f));
}

void sparks(Isometric& pen, const Moment& now, const MotionLook& look) {
    for (int i = 0; i < 14; ++i) {
        const float t = wrap(now.time + thrown(i));
        // Climbs from 20 below the middle to 58 above it. The size is zero at both ends, so the
        // return to the bottom can't be seen.
        const Vec2 at{(thrown(i, 1) - .5f) * 84 + std::sin(t * 5 + thrown(i) * 6) * 6, 20 - 78 * t};
        sparkle(pen, at, 7 * swell(t) * (.4f + .6f * thrown(i, 4)), look.color);
    }
}

// Rise on both sides of a figure, and leave its face free.
void embers(Isometric& pen, const Moment& now, const MotionLook& look) {
    for (int i = 0; i < 22; ++i) {
        // Even numbers go left and odd ones right, 52 to 136 from the middle. With the sway of 4,
        // the centres leave a strip of 48 on either side free. The widest case is 136 + 4 + 7 for
        // the glow, 147, which fits the reach of 150 in the table.
        const float t = wrap(now.time + thrown(i)), side = (i % 2 ? 1.f : -1.f) * (52 + 84 * thrown(i, 1));
        sparkle(pen, {side + std::sin(t * 5) * 4, 120 - 210 * thrown(i, 2) - 30 * t}, 5 * swell(t), look.color);
    }
}

// Two trails of sparkles that chase each other round a box of these half sides.
void runRound(Isometric& pen, float time, Vec2 half, Color color) {
    for (int i = 0; i < 12; ++i) {
        // The whole-number division is meant: i / 2 is the place within a trail, 0 to 5, and i % 2
        // picks the trail. The trails are half a turn apart and move half a turn per unit of time,
        // so each then stands where the other began.
        const float behind = static_cast<float>(i / 2);
        const Vec2 on = round(time / 2 + static_cast<float>(i % 2) / 2 - behind * .012f, 1, 1);
        // Pushes the point on the unit circle out to the square around it by making its larger
        // coordinate 1. For (.6, .8) the factor is 1.25, giving (.75, 1), and with half sides of
        // (81, 114) the sparkle lands at (60.75, 114). The larger coordinate is at least about .7,
        // so this never divides by zero.
        const float toEdge = 1 / std::max(std::abs(on.x), std::abs(on.y));
        sparkle(pen, {on.x * toEdge * half.x, on.y * toEdge * half.y}, 9 - behind * 1.2f, shade(color, .4f));
    }
}

void cardRim(Isometric& pen, const Moment& now, const MotionLook& look) {
    // The half sides go with the reach in the table: the leading sparkle glows 12.6 further out,
    // so 81 and 114 become 93.6 and 126.6, within 96 and 128. The same sum holds for buttonRim.
    runRound(pen, now.time, {81, 114}, look.color);
}
void buttonRim(Isometric& pen, const Moment& now, const MotionLook& look) {
    runRound(pen, now.time, {118, 27}, look.color);
}

void streak(Isometric& pen, const Moment& now, const MotionLook& look) {
    // Crosses once from -190 to 190 and is invisible at both ends. With its half width of 90 it
    // touches 280, just inside the reach of 282.
    glowAt(pen, {380 * now.time - 190, 0}, 90, 20, withAlpha(look.color, .5f * swell(now.time)));
}

void glow(Isometric& pen, const Moment& now, const MotionLook& look) {
    const float beat = .82f + .18f * std::sin(now.time * 2 * PI);
    glowAt(pen, {0, -8}, 34 * beat, 34 * beat, withAlpha(look.color, .8f));
    glowAt(pen, {0, -8}, 13 * beat, 13 * beat, shade(look.color, .5f));
}

void dome(Isometric& pen, const Moment& now, const MotionLook& look) {
    const Color c = look.color;
    const float w = 84, h = 74;
    Path bubble;
    bubble.moveTo({-w, 8})
        .curveTo({-w, -h * .75f}, {-w * .55f, -h}, {0, -h})
        .curveTo({w * .55f, -h}, {w, -h * .75f}, {w, 8});
    bubble.curveTo({w * .7f, 44}, {-w * .7f, 44}, {-w, 8}).close();
    // Nearly clear in the middle and denser towards the rim, so whatever stands inside stays
    // visible.
    pen.d.fill(bubble, Paint::glow({0, -14}, Vec2{w * 1.05f, h * 1.05f}, withAlpha(c, .04f), withAlpha(c, .5f)));
    pen.d.stroke(bubble, 2, withAlpha(shade(c, .5f), .75f));
    for (int i = 0; i < 3; ++i) {  // bands of light that wander around it
        // Each band crosses from the left rim to the right and fades out at both, which hides its
        // leap back. Its upper end moves only a quarter as far as x, so the bands draw together at
        // the crown, and its lower end hangs deeper in the middle, 34 against 20 at the rims, to
        // follow the rounded foot.
        const float t = wrap(now.time + static_cast<float>(i) / 3), x = -w + 2 * w * t;
        Path band;
        band.moveTo({x * .25f, -h * .97f}).curveTo({x * 1.15f, -h * .4f}, {x * .95f, 20 + 14 * (1 - std::abs(x) / w)});
        pen.d.stroke(band, 3, withAlpha(shade(c, .6f), .45f * swell(t)));
    }
    Path gleam;
    gleam.moveTo({-w * .72f, -22}).curveTo({-w * .6f, -h * .78f}, {-w * .2f, -h * .84f});
    pen.d.stroke(gleam, 4, Color{255, 255, 255, 110});
}

void mark(Isometric& pen, const Moment& now, const MotionLook& look) {
    const Vec2 at{0, -4 * swell(now.time)};
    constexpr float R = 19;
    pen.d.soft(Path::ellipse(at + Vec2{0, 3}, R, R), 4, Color{20, 12, 8, 120});
    // The pointer comes before the discs, so the gold one covers its upper edge and the two read
    // as one pin. The coloured disc is 2.4 smaller than the gold one and leaves a rim.
    pen.d.fill({at + Vec2{-8, R - 4}, at + Vec2{8, R - 4}, at + Vec2{0, R + 9}}, GOLD);
    pen.d.fill(Path::ellipse(at, R + 2.4f, R + 2.4f), GOLD);
    pen.d.fill(Path::ellipse(at, R, R),
               Paint::glow(at + Vec2{-6, -8}, R * 1.7f, shade(look.color, .2f), shade(look.color, -.45f)));
    pen.d.text(look.sign, at, 25, Color{255, 242, 207, 255});
}

void flag(Isometric& pen, const Moment& now, const MotionLook& look) {
    drawFlag(pen, 66, now.time, look.color, look.sign);
}

void hammer(Isometric& pen, const Moment& now, const MotionLook&) {
    const float t = now.time,
                swing = t < .6f ? -70 * std::sin(t / .6f * PI / 2) : -70 + 88 * std::pow((t - .6f) / .4f, 2.f);
    {
        const Drawing::Placed placed(pen.d, {17, 9}, {1, 1}, swing);
        pen.d.stroke(Path::line({0, 0}, {-32, 0}), 5.5f, DARK_WOOD);
        pen.d.stroke(Path::line({0, 0}, {-32, 0}), 3.4f, WOOD);
        pen.d.fill(Path::box({-40, -13, 14, 26}, 3),
                   Paint::line({-40, 0}, shade(IRON, .5f), {-26, 0}, shade(IRON, -.35f)));
    }
    // The blow lands at the end of the cycle, so the sparks run across the seam, from .85 through
    // 1 to .12. The turns from .5 to 1 are the upper half of the circle, so they spring upwards.
    if (t > .85f || t < .12f)
        for (int i = 0; i < 6; ++i)
            sparkle(pen, Vec2{-20, 16} + round(.5f + .5f * static_cast<float>(i) / 5, 12, 11), 5,
                    Color{255, 220, 130, 255});
}

void scaffold(Isometric& pen, const Moment&, const MotionLook&) {  // along a wall that runs to the lower right
    constexpr Color POLE{190, 158, 98, 255};
    for (int i = 0; i < 5; ++i) {
        const float x = -52 + 26.f * static_cast<float>(i);
        pen.edge({x, -6, 0}, {x, -6, 78}, 2.6f, shade(POLE, -.25f));
        pen.edge({x, 8, 0}, {x, 8, 78}, 3, POLE);
    }
    // Floors go from low to high and cover the poles behind them. The ladder at y 14 stands in
    // front of everything and so comes last, its rungs before the rails that hide their ends.
    for (float z : {24.f, 50.f, 74.f}) {
        pen.face({{-56, -7, z}, {56, -7, z}, {56, 9, z}, {-56, 9, z}}, shade(WOOD, .22f));
        pen.edge({-56, 9, z - 1}, {56, 9, z - 1}, 2.6f, DARK_WOOD);
    }
    pen.edge({-52, 8, 2}, {-26, 8, 50}, 2.2f, POLE);
    pen.edge({26, 8, 50}, {52, 8, 2}, 2.2f, POLE);
    for (int i = 0; i < 9; ++i)
        pen.edge({4, 14, 4 + 6.f * static_cast<float>(i)}, {14, 14, 4 + 6.f * static_cast<float>(i)}, 1.6f, DARK_WOOD);
    for (float x : {4.f, 14.f}) pen.edge({x, 14, 0}, {x, 14, 56}, 2, DARK_WOOD);
}

void wheel(Isometric& pen, const Moment& now, const MotionLook&) {
    constexpr float R = 34;
    const Vec2 hub{0, -24};
    // A circle seen at a slant: the width is pressed to .82 and the right side is dropped while
    // the left is raised. Rims, spokes and paddles all take their points from here, so they stay
    // on one plane.
    auto rim = [&](float turn, float r) {
        return hub + Vec2{std::cos(turn) * r * .82f, std::sin(turn) * r + std::cos(turn) * r * .3f};
    };
    pen.d.fill(Path::ellipse({0, 12}, 50, 15),
               Paint::line({0, -3}, {98, 138, 148, 255}, {0, 27}, Color{140, 178, 180, 255}));
    // The rear rim, moved by (5, -2.5) and darker, goes first; the front one then covers part of
    // it and the wheel gains thickness.
    for (float z : {5.f, 0.f})
        for (int i = 0; i < 24; ++i) {
            const Vec2 a = rim(PI * 2 * i / 24, R), b = rim(PI * 2 * (i + 1) / 24, R);
            pen.d.stroke(Path::line(a + Vec2{z, -z * .5f}, b + Vec2{z, -z * .5f}), 3.4f, z > 0 ? DARK_WOOD : WOOD);
        }
    for (int i = 0; i < 12; ++i) {
        // One unit of time moves the wheel by one spoke, a twelfth of a turn. As the twelve are
        // alike, the picture then repeats without a jump.
        const float turn = (static_cast<float>(i) + now.time) / 12 * 2 * PI;
        pen.d.stroke(Path::line(hub, rim(turn, R)), 2, WOOD);
        const Vec2 at = rim(turn, R + 2);
        pen.d.fill({at + Vec2{-2, -4}, at + Vec2{7, -8}, at + Vec2{8, 0}, at + Vec2{-1, 4}}, shade(WOOD, .18f));
        // A positive sine means the lower part of the round, so only paddles that are down there
        // trail water.
        if (std::sin(turn) > .2f) pen.d.stroke(Path::line(at, at + Vec2{0, 9}), 1.6f, Color{214, 234, 236, 190});
    }
    pen.d.fill(Path::ellipse(hub, 4.5f, 4.5f), IRON);
    for (int i = 0; i < 5; ++i)
        glowAt(pen, {-24 + 12.f * i, 11 + 3 * std::sin(now.time * 6.28f + i)}, 7, 4, Color{236, 246, 246, 200});
}

void ship(Isometric& pen, const Moment& now, float size, Color sail) {
    const float way = now.facing.x < 0 ? -1.f : 1.f, bob = std::sin(now.time * 2 * PI) * 1.6f;
    // The patch of water is drawn before the placement, so it neither rocks nor mirrors with the
    // hull, and has to apply size by itself.
    pen.d.fill(Path::ellipse({0, 3}, 40 * size, 9 * size), Color{222, 236, 238, 90});
    const Drawing::Placed placed(pen.d, {0, bob}, {way * size, size});
    Path hull;
    hull.moveTo({-40, -13})
        .curveTo({-34, 2}, {-26, 4})
        .lineTo({24, 4})
        .curveTo({36, 2}, {46, -17})
        .curveTo({10, -7}, {-40, -13})
        .close();
    pen.d.fill(hull, Paint::line({0, -14}, shade(WOOD, .1f), {0, 5}, shade(DARK_WOOD, -.2f)));
    pen.d.stroke(Path::line({-38, -12}, {20, -8}), 2.4f, GOLD);
    pen.d.fill(Path::box({-32, -25, 20, 14}, 2), shade(WOOD, .2f));
    pen.d.fill({{-36, -24}, {-31, -31}, {-13, -31}, {-8, -24}}, Color{74, 90, 99, 255});
    pen.d.stroke(Path::line({6, -8}, {6, -74}), 3, DARK_WOOD);
    Path cloth;
    cloth.moveTo({-12, -70})
        .curveTo({12, -66}, {26, -71})
        .curveTo({34, -46}, {29, -20})
        .curveTo({8, -14}, {-13, -19})
        .curveTo({-6, -44}, {-12, -70})
        .close();
    pen.d.fill(cloth, Paint::line({-12, 0}, shade(sail, .12f), {30, 0}, shade(sail, -.2f)));
    for (int i = 0; i < 5; ++i)
        pen.d.stroke(Path::line({-11, -61 + 10.f * i}, {30, -62 + 10.f * i}), 1.5f, shade(sail, -.4f));
}
// The three vessels differ only in scale and sail colour; the rocking of 1.6 is the same for all
// of them.
void boat(Isometric& pen, const Moment& now, const MotionLook&) { ship(pen, now, .7f, Color{232, 212, 170, 255}); }
void junk(Isometric& pen, const Moment& now, const MotionLook&) { ship(pen, now, 1.35f, Color{198, 92, 62, 255}); }
void sail(Isometric& pen, const Moment& now, const MotionLook&) { ship(pen, now, 1, Color{232, 212, 170, 255}); }

void bird(Isometric& pen, const Moment& now, const MotionLook&) {  // a flight of cranes
    for (auto [x, y, shift] :
         {std::array{0.f, 0.f, 0.f}, std::array{-24.f, 13.f, .2f}, std::array{-26.f, -13.f, .45f}}) {
        const Drawing::Placed placed(pen.d, {x, y});
        const float flap = std::sin((now.time + shift) * 2 * PI) * 9;
        // The far wing, a little greyer, comes first, then the near one, then the body over the
        // roots of both. The shift of each bird keeps the wings from beating in time.
        for (float far : {1.f, 0.f}) {
            Path wing;
            wing.moveTo({5, 0})
                .curveTo({-1, -5 - flap}, {-7 + far * 6, -13 * (far > 0 ? 1.f : .7f) - flap})
                .curveTo({-5, -3 - flap * .5f}, {-5, 1})
                .close();
            pen.d.fill(wing, far > 0 ? Color{214, 216, 212, 255} : Color{248, 248, 244, 255});
        }
        pen.d.fill(Path::ellipse({0, 0}, 9, 3), Color{250, 250, 246, 255});
        pen.d.stroke(Path::line({8, -1}, {17, -3}), 2, Color{250, 250, 246, 255});
        pen.d.fill(Path::ellipse({17, -3.2f}, 2, 1.8f), Color{190, 50, 40, 255});
        pen.d.stroke(Path::line({-8, 1}, {-16, 3}), 1.4f, Color{50, 46, 44, 255});
    }
}

void walker(Isometric& pen, const Moment& now, const MotionLook& look) {
    drawPerson(pen, now.facing, now.time, look.color, Color{74, 58, 46, 255});
}

void spear(Isometric& pen, Vec2 foot, Vec2 tip) {
    pen.d.stroke(Path::line(foot, tip), 1.7f, WOOD);
    // The lower limit of .1 avoids a division by zero when foot and tip coincide. For a way of (3,
    // 4) the unit is (.6, .8) and side (-.8, .6): the blade is 2 wide to either side and its point
    // lies 7 beyond the tip.
    const Vec2 way = tip - foot, unit = way / std::max(.1f, std::hypot(way.x, way.y)), side{-unit.y, unit.x};
    pen.d.fill({tip + side * 2.f, tip + unit * 7.f, tip - side * 2.f}, Color{226, 232, 236, 255});
}

void infantry(Isometric& pen, const Moment& now, const MotionLook& look) {
    // For the soldiers the sign isn't a text to paint but a pose: "attack" thrusts out and back
    // once per cycle, "stand" freezes the step at time 0, and any other value walks.
    const float side = now.facing.x < 0 ? -1.f : 1.f, reach = look.sign == "attack" ? 7 * swell(now.time) : 0;
    drawPerson(pen, now.facing, look.sign == "stand" ? 0 : now.time, look.color, IRON);
    spear(pen, {side * 5, 0}, look.sign == "attack" ? Vec2{side * (20 + reach), -26} : Vec2{side * 7, -38});
    // The shield hangs on the side away from the spear. The gold ellipse is 1 larger all round and
    // remains as a rim.
    const Vec2 at{-side * 5, -13};
    pen.d.fill(Path::ellipse(at, 4.6f, 6.2f), GOLD);
    pen.d.fill(Path::ellipse(at, 3.6f, 5.2f), shade(look.color, -.2f));
}

void archer(Isometric& pen, const Moment& now, const MotionLook& look) {
    const float side = now.facing.x < 0 ? -1.f : 1.f, draw = look.sign == "attack" ? 5 * swell(now.time) : 0;
    drawPerson(pen, now.facing, look.sign == "stand" ? 0 : now.time, look.color, Color{110, 70, 44, 255});
    Path bow;
    bow.moveTo({side * 7, -30}).curveTo({side * 15, -17}, {side * 7, -5});
    pen.d.stroke(bow, 2, DARK_WOOD);
    // The string is two lines that meet at the drawing hand. At full draw its middle moves from 7
    // to 2 while the ends stay on the bow, and the arrow slides back by the same amount.
    pen.d.stroke(Path::line({side * 7, -30}, {side * (7 - draw), -17}), .8f, Color{240, 236, 220, 255});
    pen.d.stroke(Path::line({side * (7 - draw), -17}, {side * 7, -5}), .8f, Color{240, 236, 220, 255});
    if (look.sign == "attack")
        pen.d.stroke(Path::line({side * (7 - draw), -17}, {side * (17 - draw), -18}), 1.3f, WOOD);
}

void cavalry(Isometric& pen, const Moment& now, const MotionLook& look) {
    drawHorse(pen, now.facing, look.sign == "stand" ? 0 : now.time, Color{118, 76, 52, 255});
    const float side = now.facing.x < 0 ? -1.f : 1.f;
    {
        // The rider is scaled but not mirrored, so his plume takes side into account itself. The
        // spear follows after the braces and keeps its full size.
        const Drawing::Placed placed(pen.d, {-side * 1.5f, -13}, {.92f, .92f});
        Path coat;
        coat.moveTo({-5, -6}).lineTo({-4, -20}).curveTo({0, -23}, {4, -20}).lineTo({5, -6}).close();
        pen.d.fill(coat, Paint::line({-5, 0}, shade(look.color, .2f), {5, 0}, shade(look.color, -.25f)));
        pen.d.fill(Path::ellipse({0, -25}, 3.7f, 4),
                   now.facing.y < 0 ? Color{52, 40, 34, 255} : Color{236, 196, 156, 255});
        pen.d.fill(Path::ellipse({0, -28}, 4.6f, 3.2f), IRON);
        pen.d.stroke(Path::line({0, -31}, {-side * 4, -35}), 2.2f, Color{214, 62, 44, 255});
    }
    const float reach = look.sign == "attack" ? 9 * swell(now.time) : 0;
    spear(pen, {-side * 8, -20}, {side * (18 + reach), -34});
}

// A general in his cloak, under the army's banner.
void general(Isometric& pen, const Moment& now, const MotionLook& look) {
    const float flutter = 2 * std::sin(now.time * 2 * PI);
    {
        // The banner is flipped to stream to the left, and drawn first so that horse and rider
        // cover its pole.
        const Drawing::Placed behind(pen.d, {-10, -4}, {-1, 1});
        drawFlag(pen, 58, now.time, look.color);
    }
    drawHorse(pen, now.facing, now.time, Color{232, 226, 212, 255});
    pen.d.fill({{-2, -33}, {-17, -22 + flutter}, {-11, -15}, {0, -18}}, shade(look.color, -.1f));
    pen.d.fill({{-6, -17}, {-5, -33}, {3, -33}, {4, -17}}, Paint::line({-5, 0}, GOLD, {4, 0}, shade(GOLD, -.35f)));
    pen.d.fill(Path::ellipse({-1, -37}, 3.6f, 3.9f), now.facing.y < 0 ? DARK_WOOD : Color{236, 196, 156, 255});
    pen.d.fill(Path::ellipse({-1, -40}, 4.4f, 3), GOLD);
    pen.d.stroke(Path::line({-1, -43}, {-6, -47 + flutter / 2}), 2.4f, look.color);
    spear(pen, {-4, -18}, {22, -42});
}

void volley(Isometric& pen, const Moment& now, const MotionLook&) {  // arrows that rain down
    for (int i = 0; i < 16; ++i) {
        // An arrow flies for the first two thirds of its cycle and then sticks where it hit. At t
        // = .5, left is .25, so the tip is still (7, 20) short of its mark.
        const float t = wrap(now.time + thrown(i)), left = std::max(0.f, 1 - t * 1.5f);
        const Vec2 way{.35f, 1}, tip = Vec2{thrown(i, 1) - .5f, (thrown(i, 2) - .5f) / 2} * 130.f - way * (80 * left);
        // Three times the swell, cut off at 1, keeps the arrow solid for most of the cycle and
        // fades it only in about the first and last tenth.
        const float solid = std::min(1.f, 3 * swell(t));
        pen.d.stroke(Path::line(tip - way * 20.f, tip), 1.6f, withAlpha(DARK_WOOD, solid));
        pen.d.stroke(Path::line(tip - way * 20.f, tip - way * 15.f), 3.2f, withAlpha({244, 238, 222, 255}, solid));
    }
}

void drawOx(Isometric& pen, float side, float stride) {
    constexpr Color HIDE{126, 92, 66, 255};
    // Drawn before the mirroring, because the shadow falls to the right whichever way the ox
    // walks.
    pen.roundShadow({1, 0}, 14);
    const Drawing::Placed mirrored(pen.d, {0, 0}, {side, 1});
    for (int leg = 0; leg < 4; ++leg) {
        // Odd legs are the far ones: darker, ending 2 higher, and half a stride out of step. leg /
        // 2 tells the hind pair at -9 from the front pair at 8.
        const float swing = std::sin((stride + (leg % 2 ? .5f : 0.f)) * 2 * PI) * 3, x = leg / 2 ? 8.f : -9.f;
        pen.d.stroke(Path::line({x + (leg % 2 ? 2.f : -1.f), -10}, {x + swing, leg % 2 ? -2.f : 0.f}), 3.6f,
                     shade(HIDE, leg % 2 ? -.5f : -.3f));
    }
    Path body;
    body.moveTo({-14, -9})
        .curveTo({-16, -23}, {-6, -23})
        .curveTo({4, -27}, {12, -22})
        .curveTo({17, -14}, {12, -8})
        .curveTo({0, -5}, {-14, -9})
        .close();
    pen.d.fill(body, Paint::line({0, -25}, shade(HIDE, .25f), {0, -7}, shade(HIDE, -.25f)));
    pen.d.fill(Path::ellipse({18, -17}, 6.4f, 5),
               Paint::line({14, -22}, shade(HIDE, .15f), {22, -12}, shade(HIDE, -.2f)));
    for (float far : {0.f, 3.f}) {
        Path horn;
        horn.moveTo({15 + far, -21}).curveTo({14 + far, -27}, {19 + far, -28});
        pen.d.stroke(horn, 2, Color{238, 226, 200, 255});
    }
    pen.d.stroke(Path::line({-15, -18}, {-18, -8}), 1.8f, shade(HIDE, -.45f));
}

void cartWith(Isometric& pen, const Moment& now, Color body, bool roof, bool ox) {
    const float side = now.facing.x < 0 ? -1.f : 1.f;
    {
        // The animal goes ahead to the side the cart is heading for, and the cart gets a placement
        // of its own at the other side. The braces keep the two from adding up.
        const Drawing::Placed front(pen.d, {side * 19, 5 * (now.facing.y < 0 ? -1.f : 1.f)});
        if (ox)
            drawOx(pen, side, now.time);
        else
            drawHorse(pen, {side, now.facing.y}, now.time, {138, 92, 60, 255});
    }
    const Drawing::Placed back(pen.d, {-side * 15, now.facing.y < 0 ? 5.f : -3.f}, {side, 1});
    pen.roundShadow({0, 0}, 17);
    pen.d.stroke(Path::line({10, -9}, {30, -11}), 2.2f, DARK_WOOD);
    pen.d.fill(Path::box({-17, -20, 32, 12}, 2), Paint::line({0, -20}, shade(body, .2f), {0, -8}, shade(body, -.3f)));
    if (roof) {
        for (float x : {-13.f, 11.f}) pen.d.stroke(Path::line({x, -20}, {x, -38}), 2, DARK_WOOD);
        pen.d.fill({{-21, -36}, {-12, -47}, {11, -47}, {19, -36}},
                   Paint::line({0, -47}, GOLD, {0, -36}, shade(GOLD, -.35f)));
    } else {
        for (float x : {-11.f, -2.f, 7.f})
            pen.d.fill(Path::ellipse({x, -22}, 6.4f, 5.4f),
                       Paint::glow({x - 2, -25}, 9, {232, 206, 146, 255}, Color{168, 132, 78, 255}));
    }
    for (float x : {-9.f, 8.f}) {
        pen.d.stroke(Path::ellipse({x, -6}, 5.8f, 6), 2.2f, DARK_WOOD);
        for (int i = 0; i < 3; ++i) {
            // Three bars through the hub make six spokes a sixth of a turn apart. One unit of time
            // turns the wheel by exactly one spoke, so the cycle closes.
            const Vec2 arm = round(static_cast<float>(i) / 6 + now.time / 6, 5.4f, 5.6f);
            pen.d.stroke(Path::line(Vec2{x, -6} - arm, Vec2{x, -6} + arm), 1.1f, WOOD);
        }
    }
}
// The two last arguments are roof and ox: without a roof the cart carries three round loads, and
// without the ox a horse pulls it.
void oxCart(Isometric& pen, const Moment& now, const MotionLook&) { cartWith(pen, now, WOOD, false, true); }
void carriage(Isometric& pen, const Moment& now, const MotionLook& look) {
    cartWith(pen, now, look.color, true, false);
}
void chariot(Isometric& pen, const Moment& now, const MotionLook& look) {
    cartWith(pen, now, look.color, false, false);
    const float side = now.facing.x < 0 ? -1.f : 1.f;
    spear(pen, {-side * 22, -20}, {-side * 4, -46});
}

void patrol(Isometric& pen, const Moment& now, const MotionLook& look) {
    // way points along the march and side across it, both flattened for the slanted view. Facing
    // (1, 0) gives way (17, 0) and side (0, 7.65), so the men stand at x 17 and -17, y 7.65 and
    // -7.65.
    const Vec2 way = now.facing * Vec2{17, 9}, side{-way.y * 1.2f, way.x * .45f};
    struct Place {
        Vec2 at;
        float shift;
    };
    std::array<Place, 4> men{Place{way - side, 0}, Place{way + side, .5f}, Place{-way - side, .25f},
                             Place{-way + side, .75f}};
    // From far to near, so that a man lower on the screen covers the one behind him. This depends
    // on the facing and can't be fixed in the list.
    std::sort(men.begin(), men.end(), [](const Place& a, const Place& b) { return a.at.y < b.at.y; });
    for (const Place& man : men) {
        const Drawing::Placed placed(pen.d, man.at);
        // The wrap is needed because swell holds its input at 1: a man shifted by .75 would
        // otherwise stop thrusting for three quarters of the cycle.
        infantry(pen, {wrap(now.time + man.shift), now.facing}, look);
    }
}

void workers(Isometric& pen, const Moment& now, const MotionLook&) {
    for (float side : {-1.f, 1.f}) {
        const Drawing::Placed placed(pen.d, {side * 19, 0}, {-side, 1});
        // The second worker is half a cycle behind, so the blows alternate. With lift 0 the tool
        // is down at (14, -18), with lift 1 it is up at (9, -37).
        const float t = wrap(now.time + (side > 0 ? .5f : 0)), lift = swell(t);
        drawPerson(pen, {0, 1}, 0, side > 0 ? Color{122, 98, 70, 255} : Color{88, 112, 120, 255},
                   Color{214, 180, 110, 255});
        const Vec2 hand{5, -15}, head = hand + Vec2{9 - 5 * lift, -3 - 19 * lift};
        pen.d.stroke(Path::line(hand, head), 2, WOOD);
        pen.d.stroke(Path::line(head + Vec2{-4, -1}, head + Vec2{4, 2}), 3.6f, IRON);
    }
    pen.block({0, 4, 0}, 14, 11, 8, Color{198, 190, 172, 255});
    // Sparks follow the two blows: just after the start of the cycle for the left worker and
    // around .5 for the right one.
    if (wrap(now.time) < .15f || std::abs(now.time - .5f) < .08f) sparkle(pen, {0, -9}, 7, Color{255, 220, 130, 255});
}

void grain(Isometric& pen, const Moment& now, const MotionLook&) {  // a ripe sheaf that sways
    pen.roundShadow({0, 0}, 12);
    for (int i = 0; i < 15; ++i) {
        // t runs from -1 at the left stalk through 0 at the eighth to 1 at the right. It spreads
        // the feet by 8, the necks by 3.4 and the tops by 17, which gives the tied waist. Only the
        // tops sway, and t shifts their phase so that the movement runs through the sheaf like a
        // wave.
        const float t = (static_cast<float>(i) - 7) / 7, sway = std::sin(now.time * 2 * PI + t * 2) * 2.6f;
        const Vec2 neck{t * 3.4f, -15}, top{t * 17 + sway, -40 + std::abs(t) * 9 + 5 * thrown(i)};
        pen.d.stroke(Path::line({t * 8, 0}, neck), 1.7f, Color{188, 148, 70, 255});
        pen.d.stroke(Path::line(neck, top), 1.7f, Color{206, 168, 84, 255});
        for (int ear = 0; ear < 4; ++ear) {
            // The four ears sit on the upper part of the stalk, at 0 to .3 of the way down to the
            // neck.
            const Vec2 at = top + (neck - top) * (.1f * static_cast<float>(ear));
            pen.d.fill(Path::ellipse(at + Vec2{ear % 2 ? 1.4f : -1.4f, 0}, 1.7f, 2.4f),
                       Paint(ear % 2 ? Color{236, 184, 70, 255} : Color{255, 222, 122, 255}));
        }
    }
    pen.d.stroke(Path::line({-4.4f, -14}, {4.4f, -14}), 3.6f, Color{184, 62, 44, 255});
}

// Half as wide as it looks in the sky, where each is stretched in its own way.
void cloud(Isometric& pen, const Moment&, const MotionLook&) {
    pen.d.soft(Path::ellipse({20, 104}, 52, 24), 20, Color{30, 36, 24, 42});
    // The first pass is grey and sits 8 lower, the second is white and 6 higher, so the grey
    // remains as a shaded underside.
    for (int pass = 0; pass < 2; ++pass)
        for (auto [x, y, r] :
             {std::array{-52.f, 16.f, 22.f}, std::array{-31.f, 2.f, 34.f}, std::array{-5.f, -20.f, 44.f},
              std::array{22.f, -6.f, 36.f}, std::array{46.f, 12.f, 24.f}, std::array{2.f, 14.f, 40.f}})
            glowAt(pen, Vec2{x, y + (pass ? -6.f : 8.f)}, r * .8f, r * 1.05f,
                   pass ? Color{255, 255, 252, 200} : Color{198, 208, 208, 140});
}

void plot(Isometric& pen, const Moment&, const MotionLook&) {  // cleared ground that waits for a house
    pen.d.soft(Isometric::outline({{-62, -62}, {62, -62}, {62, 62}, {-62, 62}}), 5, Color{116, 92, 58, 110});
    pen.face({{-58, -58}, {58, -58}, {58, 58}, {-58, 58}},
             Paint::glow({0, 0}, Vec2{116, 58}, {206, 184, 140, 235}, Color{184, 158, 112, 235}));
    for (int i = 0; i < 26; ++i) {
        const Vec2 at = Isometric::at({(thrown(i) - .5f) * 100, (thrown(i, 1) - .5f) * 100});
        pen.d.fill(Path::ellipse(at, 2.2f, 1.2f), withAlpha({128, 104, 70, 255}, .55f));
    }
    const std::array<Spot, 4> corners{Spot{-54, -54}, Spot{54, -54}, Spot{54, 54}, Spot{-54, 54}};
    for (std::size_t i = 0; i < 4; ++i) {
        // The remainder joins the last corner to the first and closes the rope. The posts come
        // afterwards and cover its ends.
        const Spot a = corners[i], b = corners[(i + 1) % 4];
        pen.edge({a.x, a.y, 11}, {b.x, b.y, 11}, 1.6f, Color{226, 202, 150, 255});
    }
    for (const Spot& s : corners) pen.edge(s, {s.x, s.y, 16}, 4, WOOD);
    pen.edge({0, 20, 0}, {0, 20, 24}, 3.4f, DARK_WOOD);
    // The board is centred at height 33 and reaches 11 down to 22, so it overlaps the top of its
    // post, which ends at 24.
    const Vec2 sign = Isometric::at({0, 20, 33});
    pen.d.fill(Path::box({sign.x - 15, sign.y - 11, 30, 22}, 3), DARK_WOOD);
    pen.d.fill(Path::box({sign.x - 13, sign.y - 9, 26, 18}, 2),
               Paint::line(sign, shade(WOOD, .2f), sign + Vec2{0, 9}, WOOD));
    pen.d.text("建", sign, 16, Color{255, 240, 204, 255});
}

void pier(Isometric& pen, const Moment&, const MotionLook&) {
    for (int i = 0; i < 5; ++i)
        for (float y : {-14.f, 14.f})
            pen.edge({-70 + 35.f * static_cast<float>(i), y, -10}, {-70 + 35.f * static_cast<float>(i), y, 12}, 4.4f,
                     DARK_WOOD);
    // The deck stands at 4 and is 5 thick, so its top lies at 9. The seams below use that 9 and
    // its half depth of 16, and have to change with it.
    pen.block({0, 0, 4}, 150, 32, 5, WOOD);
    for (int i = 0; i < 18; ++i)
        pen.edge({-72 + 8.4f * static_cast<float>(i), -16, 9}, {-72 + 8.4f * static_cast<float>(i), 16, 9}, 1.2f,
                 withAlpha(DARK_WOOD, .7f));
}

// A drawing that grows needs a larger reach here as well, since nothing derives one from the
// other. The first row with a matching name wins, so names must be unique.
constexpr struct {
    std::string_view name;
    void (*draw)(Isometric&, const Moment&, const MotionLook&);
    nx::Size reach;  // half the width, half the height
} MOTIONS[] = {{"smoke", smoke, {44, 100}},       {"dust", dust, {72, 46}},
               {"fire", fire, {48, 84}},          {"burst", burst, {92, 92}},
               {"ring", ring, {62, 62}},          {"shine", shine, {82, 82}},
               {"sparks", sparks, {58, 66}},      {"glow", glow, {38, 44}},
               {"shield", dome, {88, 78}},        {"mark", mark, {26, 32}},
               {"flag", flag, {34, 78}},          {"hammer", hammer, {50, 50}},
               {"scaffold", scaffold, {74, 112}}, {"wheel", wheel, {54, 68}},
               {"boat", boat, {40, 58}},          {"junk", junk, {68, 108}},
               {"sail", sail, {52, 80}},          {"bird", bird, {46, 42}},
               {"walker", walker, {14, 36}},      {"infantry", infantry, {32, 48}},
               {"archer", archer, {22, 38}},      {"cavalry", cavalry, {36, 54}},
               {"chariot", chariot, {46, 58}},    {"carriage", carriage, {46, 58}},
               {"ox cart", oxCart, {46, 52}},     {"patrol", patrol, {48, 62}},
               {"workers", workers, {40, 42}},    {"grain", grain, {26, 46}},
               {"cloud", cloud, {96, 140}},       {"plot", plot, {136, 72}},
               {"pier", pier, {100, 62}},         {"embers", embers, {150, 130}},
               {"card rim", cardRim, {96, 128}},  {"button rim", buttonRim, {132, 42}},
               {"streak", streak, {282, 22}},     {"general", general, {40, 72}},
               {"volley", volley, {104, 136}}};

// Gives a pointer into the table, or null for an unknown name, which both callers check. The name
// must match exactly, including case and spaces.
const auto* find(std::string_view name) {
    const auto* found = std::find_if(std::begin(MOTIONS), std::end(MOTIONS),
                                     [name](const auto& motion) { return motion.name == name; });
    return found == std::end(MOTIONS) ? nullptr : found;
}

}  // namespace

nx::Size motionReach(std::string_view name) {
    const auto* motion = find(name);
    // An unknown name gives an empty size here, while drawMotion throws for it.
    return motion ? motion->reach : nx::Size{};
}

void drawMotion(Isometric& pen, std::string_view name, const Moment& now, const MotionLook& look) {
    const auto* motion = find(name);
    if (!motion) throw std::out_of_range("no such motion: " + std::string(name));
    motion->draw(pen, now, look);
}

void drawThicket(Isometric& pen, float width) {
    const float reach = width / 2;
    struct Tree {
        Vec2 at;
        int kind;
    };
    std::vector<Tree> trees;
    const int rows = std::max(4, static_cast<int>(reach / 34));
    for (int row = 0; row <= rows; ++row) {
        const float y = -reach / 2 + reach * static_cast<float>(row) / static_cast<float>(rows),
                    half = reach * (1 - std::abs(y) / (reach / 2)) * .92f;
        const int count = std::max(1, static_cast<int>(half / 23));
        for (int i = 0; i < count; ++i) {
            // A number of its own for each tree, as long as a row has fewer than 97. Place, kind,
            // height and tint all follow from it, so the thicket looks the same at every drawing.
            const int n = row * 97 + i;
            trees.push_back(
                {{-half + 2 * half * (static_cast<float>(i) + .5f) / static_cast<float>(count) + (thrown(n) - .5f) * 24,
                  y + (thrown(n, 1) - .5f) * 14},
                 n});
        }
    }
    // The rows already run from back to front, but each tree is moved by up to 7 up or down and
    // may pass one of the next row, so they are sorted again.
    std::sort(trees.begin(), trees.end(), [](const Tree& a, const Tree& b) { return a.at.y < b.at.y; });
    for (const Tree& tree : trees) {
        const Drawing::Placed placed(pen.d, tree.at);
        const float height = 62 + 28 * thrown(tree.kind, 3);
        if (thrown(tree.kind, 4) < .45f)
            drawPine(pen, height * 1.2f);
        else
            drawTree(pen, height, shade({84, 116, 68, 255}, (thrown(tree.kind, 5) - .5f) * .3f));
    }
}

}  // namespace corvanth
