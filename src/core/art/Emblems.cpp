/*
 * Draws pictures from paths and colour gradients alone, at whatever size is asked. drawEmblem
 * finds the name in the EMBLEMS table, packs the drawing, the size and two colours into a Pen and
 * hands it to the function of that row; emblemDensity reads the same table. The functions place
 * points as fractions of width and height, so shapes stretch with the picture, while many radii
 * and line widths follow the shorter side. Nothing is kept between calls. Within a picture the
 * order of calls is the order of layers: what comes later covers what came before.
 */
#include "core/art/Emblems.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <string>

#include "core/art/Hall.h"
#include "core/art/Scenery.h"

namespace corvanth {
namespace {

using nx::Color;
using nx::Drawing;
using nx::Paint;
using nx::Path;
using nx::Vec2;

constexpr Color EDGE{26, 17, 13, 255}, GOLD{227, 191, 120, 255}, DEEP_GOLD{150, 104, 44, 255};

// What a drawing function gets for one call. It holds the Drawing by reference, so its const
// methods can still draw, and it must not outlive that Drawing.
struct Pen {
    Drawing& d;
    nx::Size size;
    Color ink, second;
    float w() const { return size.width; }
    float h() const { return size.height; }
    Vec2 at(float x, float y) const { return {x * size.width, y * size.height}; }  // in parts of the whole
    float side() const { return std::min(size.width, size.height); }
    // The stroke goes first and twice as wide as the rim, because half of it lies inside the path
    // and is covered by the fill. With a shorter side of 100 and the default edge the line is 10
    // wide, and 5 of it stay visible outside. A translucent paint would let the inner half show
    // through.
    void edged(const Path& path, const Paint& paint, float edge = 0.05f) const {
        d.stroke(path, side() * edge * 2, EDGE);
        d.fill(path, paint);
    }
    Paint lit() const { return Paint::line({0, 0}, ink, {0, size.height}, second); }
};

void arrow(const Pen& p) {  // to the right
    p.edged({p.at(.08f, .34f), p.at(.5f, .34f), p.at(.5f, .1f), p.at(.93f, .5f), p.at(.5f, .9f), p.at(.5f, .66f),
             p.at(.08f, .66f)},
            p.lit());
}

void turned(const Pen& p, float degrees, void (*draw)(const Pen&)) {
    Drawing::Placed placed(p.d, p.at(.5f, .5f), {1, 1}, degrees);
    // A quarter turn swaps the sides: for a picture of 40 by 20, draw works in 20 by 40, which
    // fills 40 by 20 again once turned. At 180 the remainder is 0 and the size stays.
    const bool upright = static_cast<int>(degrees) % 180 != 0;
    const nx::Size size = upright ? nx::Size{p.h(), p.w()} : p.size;
    // The turn is about the middle, but the drawing functions count from a corner, so this second
    // shift, made inside the turned space, moves the origin there. Both objects have names so that
    // they last until draw returns.
    Drawing::Placed corner(p.d, {-size.width / 2, -size.height / 2});
    draw({p.d, size, p.ink, p.second});
}

void chevrons(const Pen& p) {  // three to the right, stronger and stronger
    for (int i = 0; i < 3; ++i) {
        const float x = .06f + .28f * static_cast<float>(i);
        const Color ink = nx::withAlpha(p.ink, .45f + .27f * static_cast<float>(i));
        // ink.a is a byte while withAlpha takes a fraction, hence the division. It gives the lower
        // colour the strength of the upper one: .45, .72, then .99.
        p.d.fill({p.at(x, .1f), p.at(x + .14f, .1f), p.at(x + .34f, .5f), p.at(x + .14f, .9f), p.at(x, .9f),
                  p.at(x + .2f, .5f)},
                 Paint::line(p.at(x, 0), ink, p.at(x, 1), nx::withAlpha(p.second, ink.a / 255.f)));
    }
}

void dot(const Pen& p) {
    const Vec2 m = p.at(.5f, .5f);
    const float r = p.side() * .36f;
    p.d.soft(Path::ellipse(m, r, r), r * .35f, nx::withAlpha(p.ink, .7f));
    p.d.fill(Path::ellipse(m, r, r), EDGE);
    p.d.fill(Path::ellipse(m, r * .84f, r * .84f),
             Paint::glow(m - Vec2{r * .3f, r * .35f}, r * 1.5f, nx::shade(p.ink, .55f), p.second));
}

void ring(const Pen& p) {
    const Vec2 m = p.at(.5f, .5f);
    const float r = p.side() * .5f;
    Path band = Path::ellipse(m, r * .92f, r * .92f);
    // The dark line reaches .92 + .07 = .99 of half the side, so it stays just inside the picture.
    // The narrower line on the same path leaves a dark margin on both sides.
    p.d.stroke(band, r * .14f, EDGE);
    p.d.stroke(band, r * .09f, p.lit());
}

void lockBody(const Pen& p, bool open) {
    // The bow comes before the body, which begins at .45 of the height: closed, both legs run down
    // to .5 and vanish behind it. Open, the bow moves .2 to the right and its right leg ends at
    // .36, above the body.
    Path bow;
    const float left = open ? .5f : .3f, right = open ? .9f : .7f;
    bow.moveTo(p.at(left, open ? .42f : .5f)).lineTo(p.at(left, .32f));
    bow.curveTo(p.at(left, .06f), p.at(right, .06f), p.at(right, .32f)).lineTo(p.at(right, open ? .36f : .5f));
    p.d.stroke(bow, p.side() * .17f, EDGE);
    p.d.stroke(bow, p.side() * .09f, nx::shade(p.ink, .15f));
    const Path body = Path::box({p.w() * .14f, p.h() * .45f, p.w() * .72f, p.h() * .48f}, p.side() * .09f);
    p.edged(body, p.lit());
    p.d.fill(Path::ellipse(p.at(.5f, .64f), p.side() * .07f, p.side() * .07f), EDGE);
    p.d.fill({p.at(.47f, .64f), p.at(.53f, .64f), p.at(.56f, .82f), p.at(.44f, .82f)}, EDGE);
}
void lock(const Pen& p) { lockBody(p, false); }
void unlocked(const Pen& p) { lockBody(p, true); }

void diamond(const Pen& p) {  // a plot on the ground
    const Path plot{p.at(.5f, .02f), p.at(.98f, .5f), p.at(.5f, .98f), p.at(.02f, .5f)};
    p.d.fill(plot, Paint::glow(p.at(.5f, .5f), {p.w() * .5f, p.h() * .5f}, nx::withAlpha(p.ink, .25f),
                               nx::withAlpha(p.ink, .6f)));
    p.d.stroke(plot, p.h() * .02f, nx::shade(p.ink, .35f));
}

void flag(const Pen& p) {
    p.d.stroke(Path::line(p.at(.2f, .08f), p.at(.2f, .95f)), p.side() * .1f, EDGE);
    Path cloth;
    cloth.moveTo(p.at(.22f, .1f)).curveTo(p.at(.45f, .02f), p.at(.6f, .2f), p.at(.93f, .12f));
    cloth.lineTo(p.at(.78f, .34f))
        .lineTo(p.at(.93f, .56f))
        .curveTo(p.at(.6f, .66f), p.at(.45f, .48f), p.at(.22f, .58f))
        .close();
    p.edged(cloth, Paint::line(p.at(0, .1f), nx::shade(p.ink, .12f), p.at(0, .6f), p.second), .04f);
    // The pole is drawn again over the cloth. In a square picture it covers .175 to .225 of the
    // width and so hides the cloth's left edge at .22.
    p.d.stroke(Path::line(p.at(.2f, .08f), p.at(.2f, .95f)), p.side() * .05f, GOLD);
    p.d.fill(Path::ellipse(p.at(.2f, .07f), p.side() * .055f, p.side() * .055f), GOLD);
}

// x is a fraction of the width, and scale shrinks the figure about the middle height: at 1 the
// head's centre lies at .3 and the body ends at .88, at .78 they lie at .344 and about .8.
void person(const Pen& p, float x, float scale) {
    const Vec2 head = p.at(x, .5f - .2f * scale);
    const float r = p.side() * .17f * scale;
    Path body;
    body.moveTo(p.at(x - .3f * scale, .5f + .38f * scale))
        .curveTo(p.at(x - .3f * scale, .5f + .02f), p.at(x + .3f * scale, .5f + .02f),
                 p.at(x + .3f * scale, .5f + .38f * scale));
    body.close();
    p.d.stroke(Path::ellipse(head, r, r), p.side() * .05f, EDGE);
    p.edged(body, p.lit(), .03f);
    p.d.fill(Path::ellipse(head, r, r), p.ink);
}
void onePerson(const Pen& p) { person(p, .5f, 1); }
void twoPersons(const Pen& p) {
    // The smaller person stands behind, so he has to be drawn first; the two bodies overlap.
    person(p, .68f, .78f);
    person(p, .36f, .95f);
}

void sword(const Pen& p, bool mirrored) {
    // The sword is drawn upright about its own middle and turned as a whole, so lengths are parts
    // of the shorter side and negative y leads to the tip. The tip, .54 from the middle, ends up
    // about .38 away along each axis, inside the picture.
    Drawing::Placed placed(p.d, p.at(.5f, .5f), {1, 1}, mirrored ? -45 : 45);
    const float s = p.side();
    p.edged({{-s * .045f, s * .24f},
             {-s * .055f, -s * .42f},
             {0, -s * .54f},
             {s * .055f, -s * .42f},
             {s * .045f, s * .24f}},
            Paint::line({-s * .05f, 0}, nx::shade(p.ink, .3f), {s * .05f, 0}, p.second), .03f);
    p.edged(Path::box({-s * .15f, s * .22f, s * .3f, s * .07f}, s * .03f), GOLD, .025f);
    p.edged(Path::box({-s * .04f, s * .29f, s * .08f, s * .16f}, s * .03f), Color{122, 47, 32, 255}, .025f);
}
void swords(const Pen& p) {
    sword(p, true);
    sword(p, false);
}

void hammer(const Pen& p) {
    Drawing::Placed placed(p.d, p.at(.48f, .52f), {1, 1}, 40);
    const float s = p.side();
    p.edged(Path::box({-s * .06f, -s * .2f, s * .12f, s * .66f}, s * .05f),
            Paint::line({-s * .06f, 0}, {186, 124, 70, 255}, {s * .06f, 0}, {112, 66, 34, 255}), .04f);
    // The head has to follow the handle, whose upper end at -.2 it covers by reaching down to
    // -.14.
    p.edged(Path::box({-s * .32f, -s * .44f, s * .64f, s * .3f}, s * .06f),
            Paint::line({0, -s * .44f}, p.ink, {0, -s * .14f}, p.second), .04f);
    for (float x : {-.24f, .16f}) p.d.fill(Path::box({s * x, -s * .44f, s * .08f, s * .3f}), GOLD);
}

void shield(const Pen& p) {
    auto outline = [&p](float grow) {
        Path path;
        // A negative grow shrinks the outline on all sides. With 0 it spans .12 to .88 of the
        // width, with -.08 it spans .2 to .8, and the difference is the golden border seen around
        // the inner field.
        const float l = .12f - grow, r = .88f + grow, t = .14f - grow;
        path.moveTo(p.at(.5f, t - .06f))
            .curveTo(p.at(.66f, t + .08f), p.at(r, t + .06f))
            .curveTo(p.at(r + .02f, .66f), p.at(.5f, .95f + grow));
        path.curveTo(p.at(l - .02f, .66f), p.at(l, t + .06f))
            .curveTo(p.at(.34f, t + .08f), p.at(.5f, t - .06f))
            .close();
        return path;
    };
    p.edged(outline(0), Paint::line(p.at(0, 0), GOLD, p.at(0, 1), DEEP_GOLD));
    p.d.fill(outline(-.08f), p.lit());
    p.d.fill({p.at(.5f, .18f), p.at(.5f, .84f), p.at(.24f, .56f), p.at(.22f, .27f)}, Color{255, 255, 255, 38});
}

void chestBody(const Pen& p, bool open) {
    const Color wood{150, 74, 38, 255};
    const Path box = Path::box({p.w() * .1f, p.h() * .46f, p.w() * .8f, p.h() * .44f}, p.side() * .05f);
    // The light is laid between the lid and the box. The box, drawn afterwards from .46 of the
    // height down, cuts off its lower part, so it seems to come from within.
    if (open) {
        p.edged(Path::box({p.w() * .12f, p.h() * .12f, p.w() * .76f, p.h() * .3f}, p.side() * .12f),
                nx::shade(wood, -.35f));
        p.d.soft(Path::ellipse(p.at(.5f, .44f), p.w() * .34f, p.h() * .12f), p.side() * .07f, {255, 226, 140, 255});
    } else {
        p.edged(Path::box({p.w() * .08f, p.h() * .2f, p.w() * .84f, p.h() * .36f}, p.side() * .16f),
                Paint::line(p.at(0, .2f), nx::shade(wood, .25f), p.at(0, .56f), nx::shade(wood, -.1f)));
    }
    p.edged(box, Paint::line(p.at(0, .46f), wood, p.at(0, .9f), nx::shade(wood, -.4f)));
    // The bands end at .9 in both states; closed they start at .2 and run over the lid too.
    for (float x : {.22f, .78f})
        p.d.fill(
            Path::box({p.w() * (x - .045f), p.h() * (open ? .46f : .2f), p.w() * .09f, p.h() * (open ? .44f : .7f)}),
            GOLD);
    p.edged(Path::box({p.w() * .41f, p.h() * .44f, p.w() * .18f, p.h() * .22f}, p.side() * .03f), GOLD, .03f);
    if (!open) p.d.fill(Path::ellipse(p.at(.5f, .55f), p.side() * .035f, p.side() * .035f), EDGE);
}
void chest(const Pen& p) { chestBody(p, false); }
void openChest(const Pen& p) { chestBody(p, true); }

void pin(const Pen& p) {
    Path drop;
    drop.moveTo(p.at(.5f, .97f))
        .curveTo(p.at(.1f, .52f), p.at(.1f, .36f))
        .curveTo(p.at(.1f, .04f), p.at(.9f, .04f), p.at(.9f, .36f));
    drop.curveTo(p.at(.9f, .52f), p.at(.5f, .97f)).close();
    p.edged(drop, p.lit());
    p.d.fill(Path::ellipse(p.at(.5f, .36f), p.side() * .17f, p.side() * .17f), Color{255, 246, 220, 255});
}

void castle(const Pen& p) {  // a small mark on maps
    // The outline mirrors itself about x = .5, so a point moved on one side needs its twin, at 1 -
    // x, moved as well.
    p.edged({p.at(.12f, .92f), p.at(.12f, .5f), p.at(.03f, .44f), p.at(.28f, .3f), p.at(.3f, .24f), p.at(.2f, .22f),
             p.at(.5f, .04f), p.at(.8f, .22f), p.at(.7f, .24f), p.at(.72f, .3f), p.at(.97f, .44f), p.at(.88f, .5f),
             p.at(.88f, .92f)},
            p.lit());
    p.d.fill({p.at(.4f, .92f), p.at(.4f, .66f), p.at(.6f, .66f), p.at(.6f, .92f)}, EDGE);
}

void cloud(const Pen& p) {
    struct Puff {
        float x, y, r;
    };
    constexpr std::array PUFFS{Puff{.2f, .62f, .14f},  Puff{.34f, .5f, .2f},   Puff{.52f, .42f, .24f},
                               Puff{.68f, .52f, .19f}, Puff{.82f, .64f, .13f}, Puff{.5f, .64f, .2f}};
    // All puffs are laid once at full size in the second colour, then again in the first at .72 of
    // the size and .056 of the height further up. Keeping the levels in the outer loop stops a
    // lower puff from covering an upper one.
    for (float level : {1.f, .72f})
        for (const Puff& puff : PUFFS) {
            const float r = puff.r * p.w() * .5f * level;
            p.d.soft(Path::ellipse(p.at(puff.x, puff.y - (1 - level) * .2f), r, r * .62f), r * .5f,
                     nx::withAlpha(level < 1 ? p.ink : p.second, .55f));
        }
}

void edges(const Pen& p) {  // light from the screen's edges: an alarm
    const float reach = p.side() * .22f;
    // The gradients end in the same colour without strength, not in some other transparent colour,
    // so the hue does not shift on the way. In the corners two of them overlap and look stronger.
    const Color clear = nx::withAlpha(p.ink, 0);
    p.d.fill(Path::box({0, 0, p.w(), reach}), Paint::line({0, 0}, p.ink, {0, reach}, clear));
    p.d.fill(Path::box({0, p.h() - reach, p.w(), reach}), Paint::line({0, p.h()}, p.ink, {0, p.h() - reach}, clear));
    p.d.fill(Path::box({0, 0, reach, p.h()}), Paint::line({0, 0}, p.ink, {reach, 0}, clear));
    p.d.fill(Path::box({p.w() - reach, 0, reach, p.h()}), Paint::line({p.w(), 0}, p.ink, {p.w() - reach, 0}, clear));
}

void plain(const Pen& p) { p.d.fill(Path::box({0, 0, p.w(), p.h()}), p.lit()); }

void ribbon(const Pen& p) {  // a band behind a title, fading to both sides
    const Color clear = nx::withAlpha(p.ink, 0);
    p.d.fill(Path::box({0, 0, p.w() / 2, p.h()}), Paint::line({0, 0}, clear, p.at(.4f, 0), p.ink));
    p.d.fill(Path::box({p.w() / 2, 0, p.w() / 2, p.h()}), Paint::line(p.at(.6f, 0), p.ink, {p.w(), 0}, clear));
    for (float y : {.04f, .96f})
        for (float end : {0.f, 1.f})
            p.d.fill(Path::box({end * p.w() / 2, y * p.h() - .75f, p.w() / 2, 1.5f}),
                     Paint::line(p.at(end, 0), nx::withAlpha(GOLD, 0), p.at(end > 0 ? .6f : .4f, 0), GOLD));
}

void wing(const Pen& p) {  // half of a laurel, for results
    for (int i = 0; i < 7; ++i) {
        // Dividing by 6 lets t reach exactly 1 at the seventh leaf. The square bends the row: x
        // goes from .14 to .76 while y climbs evenly from .92 to .1, and the leaves shrink to .55
        // of their first length.
        const float t = static_cast<float>(i) / 6;
        Drawing::Placed placed(p.d, p.at(.14f + .62f * t * t, .92f - .82f * t), {1, 1}, 12 + 62 * t);
        Path leaf;
        const float l = p.side() * .34f * (1 - .45f * t);
        leaf.moveTo({0, 0}).curveTo({l * .5f, -l * .42f}, {l, -l * .1f}).curveTo({l * .5f, l * .2f}, {0, 0}).close();
        p.edged(leaf, Paint::line({0, -l * .3f}, nx::shade(p.ink, .2f), {0, l * .2f}, p.second), .018f);
    }
}

// Round peaks side by side, fading into the mist at their feet.
void ridge(const Pen& p, float foot, float height, int peaks, float seed, Color rock, Color mist) {
    for (int i = 0; i < peaks; ++i) {
        // A value from 0 to 1 that depends on the seed and the index alone, so the same ridge
        // comes out at every painting.
        const float chance = std::sin(seed + static_cast<float>(i) * 12.9f) * .5f + .5f;
        // Each peak stays within its own share of the width: of four, the first stands between .05
        // and .2. A foot spreads w to the left and 1.15 w to the right, and even the narrowest w
        // is wide enough for neighbours to overlap.
        const float x = (static_cast<float>(i) + .2f + .6f * chance) / static_cast<float>(peaks),
                    w = (.62f + .5f * chance) / static_cast<float>(peaks);
        const float top = foot - height * (.6f + .4f * chance);
        Path peak;
        peak.moveTo(p.at(x - w, foot))
            .curveTo(p.at(x - w * .5f, foot - height * .1f), p.at(x - w * .42f, top), p.at(x, top));
        peak.curveTo(p.at(x + w * .4f, top), p.at(x + w * .55f, foot - height * .16f), p.at(x + w * 1.15f, foot))
            .close();
        p.d.fill(peak, Paint::line(p.at(0, top), rock, p.at(0, foot), mist));
    }
}

// Mountains in mist under a low sun: the ground of wide pictures. The inks are the sky, above and below.
void landscape(const Pen& p) {
    p.d.fill(Path::box({0, 0, p.w(), p.h()}), p.lit());
    const Vec2 sun = p.at(.76f, .34f);
    const float r = p.side() * .13f;
    p.d.fill(Path::ellipse(sun, r * 3, r * 3), Paint::glow(sun, r * 3, {255, 226, 170, 110}, {255, 226, 170, 0}));
    p.d.fill(Path::ellipse(sun, r, r), Color{214, 92, 70, 225});
    const Color stone = nx::mix(p.ink, {92, 110, 96, 255}, .62f);
    // A picture of 300 by 600 gives .5, which halves the heights below; wide pictures keep 1.
    const float low = std::min(1.f, p.w() / p.h());  // peaks keep their shape in upright pictures
    for (int i = 0; i < 3; ++i) {
        const float t = static_cast<float>(i) / 2, foot = .8f + .12f * t;
        // From the farthest ridge to the nearest, each covering the one before. Wide pictures get
        // 4, 6 and 8 peaks, upright ones 4, 5 and 6, with the nearer ridges lowered further.
        ridge(p, foot, (.52f - .14f * t) * low * (low < 1 ? 1 - .3f * t : 1), low < 1 ? 4 + i : 4 + 2 * i,
              1.7f + 2.3f * static_cast<float>(i), nx::mix(nx::mix(stone, p.second, .5f), nx::shade(stone, -.35f), t),
              nx::withAlpha(p.second, .25f + .2f * t));
    }
    p.d.fill(Path::box({0, p.h() * .6f, p.w(), p.h() * .4f}),
             Paint::line(p.at(0, .6f), {26, 17, 13, 0}, p.at(0, 1), {26, 17, 13, 200}));
}

// The gate of the city before the mountains, for pictures that fill the screen.
void homeland(const Pen& p) {
    p.d.fill(Path::box({0, 0, p.w(), p.h()}), p.lit());
    const Vec2 sun = p.at(.78f, .18f);
    p.d.fill(Path::ellipse(sun, p.w() * .3f, p.w() * .3f),
             Paint::glow(sun, p.w() * .3f, {240, 150, 110, 110}, {240, 150, 110, 0}));
    p.d.fill(Path::ellipse(sun, p.w() * .1f, p.w() * .1f), Color{205, 98, 78, 255});
    constexpr Color FIELD{143, 154, 107, 255};
    ridge(p, .46f, .24f, 4, 1.2f, {178, 178, 148, 255}, nx::withAlpha(p.second, .4f));
    ridge(p, .52f, .15f, 5, 4.1f, {152, 160, 128, 255}, nx::withAlpha(p.second, .55f));
    ridge(p, .585f, .13f, 6, 2.6f, {122, 138, 102, 255}, FIELD);
    // The field begins at .57, above the nearest ridge's foot at .585, so no sky shows between
    // them. It must follow the ridges to cover their feet.
    p.d.fill(Path::box({0, p.h() * .57f, p.w(), p.h() * .43f}),
             Paint::line(p.at(0, .57f), nx::shade(FIELD, .1f), p.at(0, 1), nx::shade(FIELD, -.3f)));
    // From here on the scene is measured for a width of 720: at 1080 the unit is 1.5 and the scale
    // 2.25. The origin moves to the foot of the gate, so fractions from p.at no longer fit below.
    const float unit = p.w() / 720;
    const Drawing::Placed placed(p.d, p.at(.5f, .74f), {1.5f * unit, 1.5f * unit});
    Isometric pen(p.d);
    pen.face({{-26, 60, 0}, {26, 60, 0}, {26, 560, 0}, {-26, 560, 0}},
             Paint::line(Isometric::at({0, 60}), {216, 204, 170, 255}, Isometric::at({0, 420}), {216, 204, 170, 0}));
    // These offsets are on the page, not on the ground. The pines stand higher up and come before
    // the walls and the tower; the trees further down come after them.
    for (auto [x, y, size] :
         {std::array{-150.f, -96.f, 60.f}, std::array{196.f, -70.f, 70.f}, std::array{168.f, -112.f, 52.f}}) {
        const Drawing::Placed tree(p.d, {x, y});
        drawPine(pen, size);
    }
    drawWallPiece(pen, {-215, 0}, 250);
    drawTower(pen, {.w = 190, .d = 90, .h = 42, .storeys = 2, .roof = {74, 90, 99, 255}, .grade = 2}, {0, 0}, 84);
    drawWallPiece(pen, {215, 0}, 250);
    for (auto [x, y, size] : {std::array{-190.f, 30.f, 70.f}, std::array{-218.f, 82.f, 84.f},
                              std::array{150.f, 132.f, 66.f}, std::array{-96.f, 150.f, 74.f}}) {
        const Drawing::Placed tree(p.d, {x, y});
        drawTree(pen, size, Color{95, 122, 74, 255});
    }
}

// The whole world on a page: the diamond of the land, its river and hills, in the inks of the ground.
Path mapOutline(const Pen& p, float inset) {
    return {p.at(.5f, inset), p.at(1 - inset, .5f), p.at(.5f, 1 - inset), p.at(inset, .5f)};
}

void map(const Pen& p) {
    p.d.fill(Path::box({0, 0, p.w(), p.h()}), Color{43, 31, 24, 255});
    p.d.fill(mapOutline(p, .02f), p.lit());
    for (int i = 0; i < 90; ++i) {
        // Each spot turns about 137.5 degrees further, and the root lets the radius grow ever more
        // slowly. Together they spread the spots evenly instead of crowding the middle.
        const float a = static_cast<float>(i) * 2.39996f, r = .44f * std::sqrt(static_cast<float>(i) / 90);
        const Vec2 at = p.at(.5f + r * std::cos(a), .5f + r * .93f * std::sin(a));
        // Inside a diamond the two distances from the middle have a bounded sum. The land reaches
        // .48, so .43 keeps a margin: {.2, .2} stays, {.3, .2} is left out.
        if (std::abs(at.x / p.w() - .5f) + std::abs(at.y / p.h() - .5f) > .43f) continue;
        const float s = p.side() * (.012f + .012f * std::abs(std::sin(a * 3)));
        // Every third spot becomes a hill, the others flat patches of ground.
        if (i % 3) {
            p.d.fill(Path::ellipse(at, s * 1.6f, s * .7f), nx::withAlpha(nx::shade(p.second, -.25f), .35f));
            continue;
        }
        p.d.fill({at + Vec2{-s * 1.5f, s}, at + Vec2{0, -s * 1.4f}, at + Vec2{s * 1.5f, s}}, Color{118, 132, 120, 255});
        p.d.fill({at + Vec2{0, s}, at + Vec2{0, -s * 1.4f}, at + Vec2{s * 1.5f, s}}, Color{92, 106, 98, 255});
    }
    Path river;
    river.moveTo(p.at(.26f, .28f)).curveTo(p.at(.42f, .3f), p.at(.36f, .46f), p.at(.5f, .5f));
    river.curveTo(p.at(.64f, .54f), p.at(.6f, .66f), p.at(.74f, .72f));
    p.d.stroke(river, p.side() * .026f, Color{78, 112, 122, 255});
    p.d.stroke(river, p.side() * .017f, Color{128, 164, 170, 255});
}

void mapPlaces(const Pen& p) {
    for (int ring = 1; ring <= 3; ++ring)
        for (int i = 0; i < ring * 4; ++i) {
            // The rings hold 4, 8 and 12 places. Adding the ring's number as radians turns each
            // ring by a different amount, so the places do not line up in rays.
            const float a = 6.2832f * static_cast<float>(i) / static_cast<float>(ring * 4) + static_cast<float>(ring);
            const Vec2 at = p.at(.5f + .13f * static_cast<float>(ring) * std::cos(a),
                                 .5f + .11f * static_cast<float>(ring) * std::sin(a));
            const float s = p.side() * .011f;
            p.d.fill(Path::ellipse(at, s * 1.3f, s * 1.3f), EDGE);
            p.d.fill(Path::ellipse(at, s, s), p.ink);
        }
}

// The inset is half that of the land in map, so at equal size the line runs just outside it. Like
// mapPlaces, this paints no ground and can lie over the map.
void mapEdge(const Pen& p) { p.d.stroke(mapOutline(p, .01f), p.side() * .006f, p.ink); }

// A picture can be asked for only through a row here, by its exact name. Rows without a density
// get 0. Lambdas without captures turn into plain function pointers, which lets the turned
// variants do without functions of their own.
constexpr struct {
    std::string_view name;
    void (*draw)(const Pen&);
    float density = 0;
} EMBLEMS[] = {
    {"arrow", arrow},
    {"arrow-left", [](const Pen& p) { turned(p, 180, arrow); }},
    {"arrow-up", [](const Pen& p) { turned(p, -90, arrow); }},
    {"arrow-down", [](const Pen& p) { turned(p, 90, arrow); }},
    {"chevrons", chevrons},
    {"chevrons-left", [](const Pen& p) { turned(p, 180, chevrons); }},
    {"dot", dot},
    {"ring", ring},
    {"lock", lock},
    {"unlocked", unlocked},
    {"diamond", diamond},
    {"flag", flag},
    {"person", onePerson},
    {"persons", twoPersons},
    {"swords", swords},
    {"hammer", hammer},
    {"shield", shield},
    {"chest", chest},
    {"open-chest", openChest},
    {"pin", pin},
    {"castle", castle},
    {"cloud", cloud, .5f},
    {"edges", edges, .25f},
    {"plain", plain, .25f},
    {"ribbon", ribbon},
    {"wing", wing},
    {"landscape", landscape, 1},
    {"homeland", homeland, 1},
    {"map", map, 1},
    {"map-places", mapPlaces, 1},
    {"map-edge", mapEdge, 1},
};

}  // namespace

// The name is looked up before anything is drawn, so an unknown one leaves the drawing untouched.
// The Pen is a temporary that lives until draw returns.
void drawEmblem(Drawing& drawing, std::string_view name, nx::Size size, Color ink, Color second) {
    for (const auto& emblem : EMBLEMS)
        if (emblem.name == name) return emblem.draw({drawing, size, ink, second});
    throw std::out_of_range("no drawing " + std::string(name));
}

// Knows the same names as drawEmblem and throws alike for others; 0 means that the row asks for
// nothing special, not that the name is missing.
float emblemDensity(std::string_view name) {
    for (const auto& emblem : EMBLEMS)
        if (emblem.name == name) return emblem.density;
    throw std::out_of_range("no drawing " + std::string(name));
}

}  // namespace corvanth
