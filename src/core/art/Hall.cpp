/*
 * Paints halls, towers, walls and yards from the far side to the near one, so the order of calls
 * decides what covers what. The viewer looks from positive x and y, which is why walls and masonry
 * get detail on their front (largest y) and right (largest x) faces only. A hall grows upward from
 * its base, walls and then roof for each storey, and the roofs take their points from a curved
 * slope. Towers put such a hall on masonry, and ramparts are put together from masonry and towers.
 * The measuring methods repeat the steps of the drawing, so both must change together.
 */
#include "core/art/Hall.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "core/art/Painting.h"

namespace corvanth {
namespace {

using namespace painting;

constexpr Color STONE{196, 186, 163, 255}, GLOW{255, 206, 122, 255}, DARK{44, 24, 17, 255};
constexpr float UPPER = .66f, UPPER_HEIGHT = .82f;  // of a storey to the one below

struct Walls {
    Color panel, post, beam;
};
Walls wallsOf(Hall::Wall wall) {
    switch (wall) {
        case Hall::Wall::PLASTER:
            return {{232, 219, 190, 255}, {108, 66, 42, 255}, {128, 82, 52, 255}};
        case Hall::Wall::WOOD:
            return {{158, 112, 72, 255}, {92, 58, 38, 255}, {112, 74, 48, 255}};
        case Hall::Wall::STONE:
            return {{176, 168, 150, 255}, {128, 120, 104, 255}, {110, 102, 88, 255}};
        // LACQUER ends up here.
        default:
            return {{168, 62, 44, 255}, {104, 30, 22, 255}, {52, 104, 98, 255}};
    }
}

// A slope of a roof: from the eave, which rises to both its corners, up a hollow curve to the ridge.
struct Slope {
    float ex, ey;         // the eave's corner: half its length and half its depth
    float rx, ry;         // the same of the ridge
    float z, rise, lift;  // the eave's height, the ridge above it, the corners' rise
    int side;             // 0 and 1: seen from the front, left and right; 2 and 3: the far ones

    Spot at(float t, float s) const {  // t from -1 to 1 along the eave, s from 0 at the eave to 1 at the ridge
        // The curve lies below a straight line, .405 instead of .5 at half way, yet still ends at
        // 1. The cube keeps the middle of the eave level: at t = .5 only an eighth of the lift is
        // left, and towards the ridge it fades to nothing.
        const float curve = s * (.62f + .38f * s), up = lift * std::pow(std::abs(t), 3.f) * (1 - s) * (1 - s);
        // The far corner is drawn in, or it would stand out behind the ridge.
        const float near = side > 1 ? 1 - .4f * (1 - t) / 2 * (1 - s) : 1;
        // On a far slope the pull is strongest at t = -1 on the eave, where near is .6, and gone
        // at t = 1 and at the ridge, so the slope still meets its near neighbour without a gap.
        const float x = (ex + (rx - ex) * s) * near, y = (ey + (ry - ey) * s) * near,
                    height = z + up * near + rise * curve;
        // The directions of t make neighbours share their corners: t = 1 of side 0 is t = -1 of
        // side 1, t = 1 of side 1 is t = 1 of side 2, and both far slopes begin at the hidden
        // corner. The outlines and the hips in drawRoof rely on this.
        switch (side) {
            case 0:
                return {t * x, y, height};
            case 1:
                return {x, -t * y, height};
            case 2:
                return {t * x, -y, height};
            default:
                return {-x, t * y, height};
        }
    }
};

constexpr int STEPS = 12;

// Gives STEPS + 1 points across the slope at one height, already projected, so `by` shifts them in
// the drawing and not in space.
std::vector<Vec2> along(const Slope& slope, float s, Vec2 by = {0, 0}) {
    std::vector<Vec2> points;
    for (int i = 0; i <= STEPS; ++i) points.push_back(Isometric::at(slope.at(-1 + 2.f * i / STEPS, s)) + by);
    return points;
}
std::vector<Vec2> up(const Slope& slope, float t) {
    std::vector<Vec2> points;
    for (int i = 0; i <= 6; ++i) points.push_back(Isometric::at(slope.at(t, i / 6.f)));
    return points;
}

void drawSlope(Isometric& pen, const Slope& slope, Color roof) {
    // Indexed by side, so its order must follow the one in Slope.
    constexpr std::array LIGHT{-.12f, .08f, -.3f, -.34f};
    const Color tone = shade(roof, LIGHT[static_cast<std::size_t>(slope.side)]);
    std::vector<Vec2> outline = along(slope, 0);
    for (const Vec2& p : up(slope, 1)) outline.push_back(p);
    std::vector<Vec2> ridge = along(slope, 1), back = up(slope, -1);
    // Ridge and left edge are added backwards, which makes the four curves one ring: along the
    // eave, up, back along the ridge and down. Added forwards, the outline would cross itself.
    outline.insert(outline.end(), ridge.rbegin(), ridge.rend());
    outline.insert(outline.end(), back.rbegin(), back.rend());
    const Vec2 low = Isometric::at(slope.at(0, 0)), high = Isometric::at(slope.at(0, 1));
    pen.d.fill(Path(outline), Paint::line(low, shade(tone, -.1f), high, shade(tone, .16f)));
    // Far slopes are mostly covered by the near ones and need no ribs or tile ends.
    if (slope.side > 1) return;
    const float length = 2 * (slope.side ? slope.ey : slope.ex);
    // One rib for about 8 units: an eave of 80 is split into 10 parts by 9 lines. The limits keep
    // small roofs from looking bare and long ones from turning solid dark.
    const int ribs = std::clamp(static_cast<int>(length / 8), 5, 44);
    for (int i = 1; i < ribs; ++i) {
        const float t = -1 + 2.f * i / ribs;
        const auto line = up(slope, t);
        pen.d.stroke(Path(line, false), 1.5f, nx::withAlpha(shade(tone, -.42f), .62f));
    }
    // The row of tile ends, and the shade under it.
    pen.d.stroke(Path(along(slope, 0, {0, 2.2f}), false), 3.2f, shade(roof, -.62f));
    pen.d.stroke(Path(along(slope, 0), false), 2.2f, shade(tone, .3f));
}

void drawRoof(Isometric& pen, Slope roof, Color color, Color ridgeColor, float weight, bool top) {
    // Far slopes first, so that the near ones cover them. The slope is a copy, as its side is
    // changed on the way.
    for (int side : {2, 3, 0, 1}) {
        roof.side = side;
        drawSlope(pen, roof, color);
    }
    auto ridge = [&](const std::vector<Vec2>& line, float width) {
        pen.d.stroke(Path(line, false), width + 1.8f, shade(ridgeColor, -.6f));
        pen.d.stroke(Path(line, false), width, ridgeColor);
    };
    roof.side = 0;
    // These are the three hips that can be seen; the middle one is shared by both near slopes and
    // is painted last, over the ends of the others.
    const auto left = up(roof, -1), middle = up(roof, 1);
    roof.side = 1;
    const auto right = up(roof, 1);
    for (const auto& line : {left, right, middle}) ridge(line, weight * .62f);
    // A lower roof ends where the next storey's walls stand, so it has no ridge of its own.
    if (!top) return;
    roof.side = 0;
    const Vec2 a = Isometric::at(roof.at(-1, 1)), b = Isometric::at(roof.at(1, 1));
    ridge({a, b}, weight);
    // Curled ends, like the tails of fish.
    for (float end : {-1.f, 1.f}) {
        const Vec2 foot = end < 0 ? a : b;
        Path tail;
        tail.moveTo(foot).curveTo(foot + Vec2{end * weight * 1.5f, -weight * .3f},
                                  foot + Vec2{end * weight * 1.1f, -weight * 2.1f});
        pen.d.stroke(tail, weight * .9f + 1.8f, shade(ridgeColor, -.6f));
        pen.d.stroke(tail, weight * .9f, ridgeColor);
    }
}

// One wall between its corners, from post to post.
void drawWall(Isometric& pen, Spot from, Spot to, float h, const Walls& walls, float light, bool door) {
    // Maps a share t of the wall's length and a height z above its foot to a point, so the parts
    // below need not know which way the wall runs.
    auto on = [&](float t, float z) {
        return Spot{from.x + (to.x - from.x) * t, from.y + (to.y - from.y) * t, from.z + z};
    };
    auto part = [&](float t1, float t2, float z1, float z2, const Paint& paint) {
        pen.face({on(t1, z1), on(t2, z1), on(t2, z2), on(t1, z2)}, paint);
    };
    const Color panel = shade(walls.panel, light);
    part(0, 1, 0, h,
         Paint::line(Isometric::at(on(.5f, h)), shade(panel, -.45f), Isometric::at(on(.5f, h * .45f)), panel));
    const float length = std::hypot(to.x - from.x, to.y - from.y);
    int bays = std::max(3, static_cast<int>(std::lround(length / 26)));
    // An odd number leaves a bay in the exact middle for the door. A wall of 100 gives 100 / 26,
    // rounded to 4, then 5, and the door takes bay 2.
    bays += bays % 2 == 0;
    for (int i = 0; i < bays; ++i) {
        const float a = (i + .2f) / bays, b = (i + .8f) / bays, mid = (a + b) / 2;
        if (door && i == bays / 2) {
            part((i + .1f) / bays, (i + .9f) / bays, 0, h * .72f, DARK);
            // The two leaves stop at .48 and .52 of the bay, and the dark ground between them
            // shows as the gap.
            part((i + .2f) / bays, (i + .48f) / bays, 0, h * .66f, shade(walls.post, .12f));
            part((i + .52f) / bays, (i + .8f) / bays, 0, h * .66f, shade(walls.post, .12f));
            continue;
        }
        part(a, b, h * .3f, h * .72f, DARK);
        // The lit pane is slightly smaller than the dark field below it, which leaves a frame; the
        // bars come afterwards to lie on the glow.
        part(a + .04f / bays, b - .04f / bays, h * .33f, h * .69f,
             Paint::line(Isometric::at(on(mid, h * .7f)), shade(GLOW, -.32f), Isometric::at(on(mid, h * .33f)), GLOW));
        for (float t : {.25f, .5f, .75f})
            pen.edge(on(a + (b - a) * t, h * .3f), on(a + (b - a) * t, h * .72f), 1, DARK);
        pen.edge(on(a, h * .52f), on(b, h * .52f), 1, DARK);
    }
    // Comes after the bays and is darkest at the top, in the shade of the eave.
    part(0, 1, h * .84f, h,
         Paint::line(Isometric::at(on(0, h)), shade(walls.beam, light - .4f), Isometric::at(on(0, h * .84f)),
                     shade(walls.beam, light)));
    pen.edge(on(0, h * .83f), on(1, h * .83f), 1.2f, nx::withAlpha(GOLD, .8f));
    const float post = std::clamp(h * .07f, 2.f, 5.f);
    // One post more than bays, so both ends get one. They come last to cover the joins of panels
    // and beam.
    for (int i = 0; i <= bays; ++i) {
        const float t = static_cast<float>(i) / bays;
        pen.edge(on(t, 0), on(t, h), post, shade(walls.post, light));
        pen.edge(on(t, h * .05f), on(t, h * .8f), post * .3f, nx::withAlpha(shade(walls.post, .45f), .55f));
    }
}

void drawBase(Isometric& pen, const Hall& hall, Spot at, float height) {
    // The base stands out by .8 of the reach, so the eaves still hang over it.
    const float reach = hall.reach() * .8f, w = hall.w + 2 * reach, d = hall.d + 2 * reach;
    const int tiers = hall.grade >= 3 ? 2 : 1;
    float z = at.z;
    for (int i = 0; i < tiers; ++i) {
        // With two tiers only the lower one grows, by .9 of the height in all, which is .45 on
        // each side. Their heights add up to the full base, so the walls stand at the same level
        // either way.
        const float grow = static_cast<float>(tiers - 1 - i) * height * .9f, h = height / static_cast<float>(tiers);
        pen.block({at.x, at.y, z}, w + grow, d + grow, h, STONE);
        const float l = at.x - (w + grow) / 2, r = at.x + (w + grow) / 2, f = at.y + (d + grow) / 2,
                    b = at.y - (d + grow) / 2;
        pen.edge({l, f, z + h}, {r, f, z + h}, 1.6f, shade(STONE, .4f));
        pen.edge({r, f, z + h}, {r, b, z + h}, 1.6f, shade(STONE, .5f));
        z += h;
    }
    // Steps before the door.
    const float f = at.y + d / 2, wide = std::clamp(hall.w * .16f, 12.f, 40.f);
    const int steps = std::max(2, static_cast<int>(height / 4));
    for (int i = 0; i < steps; ++i) {
        // Steps get lower towards the viewer and are painted in that order. A base of 9.6 has two,
        // 6.4 and 3.2 high. Each is 4 deep but set only 3.6 further out, so no gap opens between
        // them.
        const float h = height * (1 - static_cast<float>(i + 1) / static_cast<float>(steps + 1));
        pen.block({at.x, f + 2 + 3.6f * static_cast<float>(i), at.z}, wide * 2, 4, h, shade(STONE, .12f));
    }
}

// From .48 of the depth at grade 1 to .54 at grade 4.
float roofRise(const Hall& hall, float d) { return d * (.46f + .02f * static_cast<float>(hall.grade)); }

}  // namespace

// Grade 1 with walls of 40 gives 5 + 3 + 1.6 = 9.6.
float Hall::baseHeight() const { return base > 0 ? base : 5 + 3 * static_cast<float>(grade) + h * .04f; }
// Follows the narrower side, so a long hall doesn't get huge eaves: 100 by 80 gives 11.2.
float Hall::reach() const { return std::clamp(std::min(w, d) * .14f, 7.f, 26.f); }

// Walks up the storeys as drawHall does. The default hall comes to 9.6 + 40 + 38.4 + 12 = 100, the
// last 12 being room above the ridge. Without storeys only the base and that room remain.
float Hall::totalHeight() const {
    float z = baseHeight(), height = h, depth = d;
    for (int i = 0; i < storeys; ++i) {
        const bool last = i == storeys - 1;
        z += height + (last ? roofRise(*this, depth) : roofRise(*this, depth) * .3f);
        height *= UPPER_HEIGHT;
        depth *= UPPER;
    }
    return z + 12;
}

void drawHall(Isometric& pen, const Hall& hall, Spot at) {
    const Walls walls = wallsOf(hall.wall);
    const float base = hall.baseHeight();
    // Only a hall on the ground casts its own shadow. On a tower it would fall at the wrong
    // height, and drawTower already casts one for both.
    if (at.z == 0) pen.shadow(at.x, at.y, hall.w + 2 * hall.reach(), hall.d + 2 * hall.reach(), hall.totalHeight());
    drawBase(pen, hall, at, base);
    // From here on the origin is the middle of the walls on top of the base, so `at` must not be
    // added again.
    const nx::Drawing::Placed placed(pen.d, Isometric::at({at.x, at.y, at.z + base}));
    const Color ridge = hall.grade >= 2 ? shade(GOLD, .04f * static_cast<float>(hall.grade)) : shade(hall.roof, .42f);
    float w = hall.w, d = hall.d, h = hall.h, reach = hall.reach(), z = 0;
    const float weight = std::clamp(std::min(w, d) * .04f, 2.6f, 8.f);
    for (int i = 0; i < hall.storeys; ++i) {
        const bool last = i == hall.storeys - 1;
        drawWall(pen, {-w / 2, d / 2, z}, {w / 2, d / 2, z}, h, walls, -.2f, i == 0);
        drawWall(pen, {w / 2, d / 2, z}, {w / 2, -d / 2, z}, h, walls, .04f, false);
        z += h;
        const float rise = roofRise(hall, d);
        // The eave starts a little below the top of the wall, or a slit would show between them.
        Slope roof{w / 2 + reach, d / 2 + reach, 0, 0, z - h * .06f, rise, reach * .55f, 0};
        if (last) {
            // The ridge of a wide hall runs along x and has almost no depth. For 100 by 80 half
            // its length is 50 - 30.4 = 19.6; the lower limit of .16 keeps a nearly square hall
            // from ending in a point.
            roof.rx = std::max(w / 2 - d * .38f, w * .16f);
            roof.ry = .01f;
            // A deep hall turns the ridge along y: 60 by 100 gives half a length of 50 - 22.8 =
            // 27.2.
            if (d > w) std::swap(roof.rx, roof.ry), roof.ry = std::max(d / 2 - w * .38f, d * .16f);
        } else {
            // The inner rim of this roof is exactly the outline of the next storey, which w and d
            // shrink to below. Both need the same UPPER.
            roof.rx = w * UPPER / 2;
            roof.ry = d * UPPER / 2;
            roof.rise = rise * .42f;
        }
        drawRoof(pen, roof, hall.roof, ridge, weight, last);
        // The same .3 as in totalHeight. It is less than the roof's own rise, so the next walls
        // usually start below its upper rim and cover it.
        z += last ? 0 : rise * .3f;
        w *= UPPER;
        d *= UPPER;
        h *= UPPER_HEIGHT;
        reach *= .86f;
    }
}

namespace {

constexpr Color MASONRY{172, 162, 142, 255};

// Rows of stones on a face that runs from `from` to `to`.
void drawStones(Isometric& pen, Spot from, Spot to, float h, float light) {
    const Color joint = nx::withAlpha(shade(MASONRY, light - .38f), .5f);
    const float length = std::hypot(to.x - from.x, to.y - from.y);
    // Rows are 9 high and uprights 16 apart, shifted by 8 in odd rows so that joints don't line
    // up. On a face of 20 the lines lie at 9 and 18, and the last uprights are cut off at 20.
    for (int row = 1; static_cast<float>(row) * 9 < h; ++row) {
        const float z = static_cast<float>(row) * 9;
        pen.edge({from.x, from.y, from.z + z}, {to.x, to.y, to.z + z}, 1, joint);
        for (float along = row % 2 ? 8 : 16; along < length; along += 16) {
            const float t = along / length, x = from.x + (to.x - from.x) * t, y = from.y + (to.y - from.y) * t;
            pen.edge({x, y, from.z + z}, {x, y, from.z + std::min(z + 9, h)}, 1, joint);
        }
    }
}

void drawMerlons(Isometric& pen, Spot from, Spot to) {
    const float length = std::hypot(to.x - from.x, to.y - from.y);
    const int count = std::max(2, static_cast<int>(length / 14));
    for (int i = 0; i < count; ++i) {
        // Each merlon stands in the middle of its share, so none hangs over an end: a length of 70
        // has five, at 7, 21, 35, 49 and 63.
        const float t = (static_cast<float>(i) + .5f) / static_cast<float>(count);
        // The long side follows the line. The exact comparison works because callers pass the same
        // value for both ends; the line must run along x or y.
        pen.block({from.x + (to.x - from.x) * t, from.y + (to.y - from.y) * t, from.z}, from.y == to.y ? 8.f : 4.f,
                  from.x == to.x ? 8.f : 4.f, 7, shade(MASONRY, .12f));
    }
}

// A stone box with its joints.
void drawMasonry(Isometric& pen, Spot at, float w, float d, float h) {
    pen.block(at, w, d, h, MASONRY);
    drawStones(pen, {at.x - w / 2, at.y + d / 2, at.z}, {at.x + w / 2, at.y + d / 2, at.z}, h, -.25f);
    drawStones(pen, {at.x + w / 2, at.y + d / 2, at.z}, {at.x + w / 2, at.y - d / 2, at.z}, h, -.1f);
}

void drawGate(Isometric& pen, Spot foot, float w, float h) {  // an arch in a face that runs along x
    auto on = [&](float x, float z) { return Isometric::at({foot.x + x, foot.y, foot.z + z}); };
    auto arch = [&](float grow) {
        Path path;
        path.moveTo(on(-w / 2 - grow, 0))
            .lineTo(on(-w / 2 - grow, h * .55f))
            .curveTo(on(-w / 2 - grow, h + grow), on(w / 2 + grow, h + grow), on(w / 2 + grow, h * .55f));
        path.lineTo(on(w / 2 + grow, 0)).close();
        return path;
    };
    // The larger arch first; what the dark one leaves uncovered is the stone frame, 3 wide.
    pen.d.fill(arch(3), shade(MASONRY, .18f));
    pen.d.fill(arch(0), DARK);
    pen.face({{foot.x - w * .42f, foot.y, foot.z},
              {foot.x - w * .04f, foot.y, foot.z},
              {foot.x - w * .04f, foot.y, foot.z + h * .72f},
              {foot.x - w * .42f, foot.y, foot.z + h * .6f}},
             Color{122, 40, 28, 255});
    pen.face({{foot.x + w * .04f, foot.y, foot.z},
              {foot.x + w * .42f, foot.y, foot.z},
              {foot.x + w * .42f, foot.y, foot.z + h * .6f},
              {foot.x + w * .04f, foot.y, foot.z + h * .72f}},
             Color{122, 40, 28, 255});
}

}  // namespace

void drawTower(Isometric& pen, const Hall& hall, Spot at, float height) {
    const float w = hall.w, d = hall.d;
    pen.shadow(at.x, at.y, w, d, height + hall.totalHeight());
    drawMasonry(pen, at, w, d, height);
    // Only a front clearly wider than deep has room for a gate; other towers get two slits on each
    // near face.
    if (w > d * 1.5f)
        drawGate(pen, {at.x, at.y + d / 2, at.z}, w * .26f, height * .72f);
    else
        for (float x : {-.25f, .25f}) {
            const Spot slit{at.x + w * x, at.y + d / 2, at.z + height * .5f};
            pen.edge(slit, {slit.x, slit.y, slit.z + height * .18f}, 4, DARK);
            const Spot other{at.x + w / 2, at.y + d * x, at.z + height * .5f};
            pen.edge(other, {other.x, other.y, other.z + height * .18f}, 4, DARK);
        }
    const float top = at.z + height;
    // The far merlons come before the hall and the near ones after it, so the hall stands between
    // them. Joining the four calls would put it in front of the parapet or behind it.
    drawMerlons(pen, {at.x - w / 2, at.y - d / 2 + 2, top}, {at.x + w / 2, at.y - d / 2 + 2, top});
    drawMerlons(pen, {at.x - w / 2 + 2, at.y - d / 2, top}, {at.x - w / 2 + 2, at.y + d / 2, top});
    // No storeys means a bare tower.
    if (hall.storeys > 0) {
        Hall upper = hall;
        upper.w *= .68f;
        upper.d *= .62f;
        // A low base set by hand, as the one derived from the grade would be a second plinth on
        // the tower.
        upper.base = 2;
        drawHall(pen, upper, {at.x, at.y, top});
    }
    drawMerlons(pen, {at.x + w / 2 - 2, at.y - d / 2, top}, {at.x + w / 2 - 2, at.y + d / 2, top});
    drawMerlons(pen, {at.x - w / 2, at.y + d / 2 - 2, top}, {at.x + w / 2, at.y + d / 2 - 2, top});
}

void drawCityWall(Isometric& pen, float w, float d, float h) {
    drawMasonry(pen, {}, w, d, h);
    const bool alongX = w > d;
    // The far row first. The rows lie 2 inside the faces, half of a merlon's depth, so their outer
    // sides are flush with the wall.
    for (float side : {-1.f, 1.f}) {
        const float x = alongX ? w / 2 : side * (w / 2 - 2), y = alongX ? side * (d / 2 - 2) : d / 2;
        drawMerlons(pen, {alongX ? -x : x, alongX ? y : -y, h}, {x, y, h});
    }
}

// Call it twice around the same origin: with near false before what stands inside the walls, and
// with near true after it. The far call also lays the shadow and the yard, which would cover the
// buildings if it came later.
void drawRampart(Isometric& pen, float half, bool near) {
    const float thick = 12, h = 22 + half * .05f, length = 2 * half;
    auto wall = [&](Spot at, float w, float d) {
        drawMasonry(pen, at, w, d, h);
        const bool alongX = w > d;
        // Merlons follow the edge towards the viewer and start at h, as these walls stand on the
        // ground.
        const Spot from{alongX ? at.x - w / 2 : at.x + w / 2 - 2, alongX ? at.y + d / 2 - 2 : at.y - d / 2, h};
        drawMerlons(pen, from, {alongX ? at.x + w / 2 : from.x, alongX ? from.y : at.y + d / 2, h});
    };
    auto corner = [&](float x, float y) {
        drawTower(pen, {.w = thick * 2.1f, .d = thick * 2.1f, .h = 12, .roof = {74, 90, 99, 255}}, {x, y}, h + 9);
    };
    if (!near) {
        pen.shadow(0, 0, length, length, 24);
        drawYard(pen, half);
        wall({0, -half}, length, thick);
        wall({-half, 0}, thick, length);
        return corner(-half, -half);
    }
    // The side corners come before the walls that run up to them, then the gate tower on its wall,
    // and the nearest corner last. With half = 100 the walls are 27 high, the corners 36 and the
    // gate tower 35.
    corner(half, -half);
    corner(-half, half);
    wall({half, 0}, thick, length);
    wall({0, half}, length, thick);
    // drawTower opens a gate only above 1.5 times the depth, here 36, so half must exceed about
    // 69; below that the tower shows slits.
    drawTower(pen, {.w = half * .52f, .d = thick * 2, .h = 14, .roof = {74, 90, 99, 255}}, {0, half}, h + 8);
    corner(half, half);
}

void drawWallPiece(Isometric& pen, Spot middle, float length) {
    constexpr float THICK = 34, HEIGHT = 52;
    pen.shadow(middle.x, middle.y, length, THICK, HEIGHT);
    drawMasonry(pen, middle, length, THICK, HEIGHT);
    // Only the near edge gets merlons, and middle.z lifts the whole piece.
    drawMerlons(pen, {middle.x - length / 2, middle.y + THICK / 2 - 2, middle.z + HEIGHT},
                {middle.x + length / 2, middle.y + THICK / 2 - 2, middle.z + HEIGHT});
}

void drawYard(Isometric& pen, float half) {
    constexpr Color PAVING{206, 194, 164, 255};
    // The blurred rim goes first, so that only what spreads beyond the paving stays visible.
    pen.d.soft(Isometric::outline({{-half, -half}, {half, -half}, {half, half}, {-half, half}}), 4,
               Color{96, 78, 50, 90});
    pen.face({{-half, -half}, {half, -half}, {half, half}, {-half, half}},
             Paint::line({0, -half}, shade(PAVING, .1f), {0, half}, shade(PAVING, -.06f)));
    // Tiles are about 22 wide: half = 100 gives 9 of 22.2. A small yard still gets 4, so half = 30
    // makes them 15.
    const int tiles = std::max(4, static_cast<int>(half / 11));
    for (int i = 1; i < tiles; ++i) {
        const float at = -half + 2 * half * static_cast<float>(i) / static_cast<float>(tiles);
        pen.edge({at, -half}, {at, half}, 1, nx::withAlpha(shade(PAVING, -.3f), .45f));
        pen.edge({-half, at}, {half, at}, 1, nx::withAlpha(shade(PAVING, -.3f), .45f));
    }
}

}  // namespace corvanth
