/*
 * Paints the ground of the city from a plan: meadow, mountains, water, streets and fields, with
 * trees, walls and props on top. The constructor turns the plan's rows into areas, which tell how
 * far a point lies from their edge, and into things, which are small pictures placed by their
 * foot. Then it plants trees where the areas leave room and sorts the things from back to front.
 * After that paint() and paintCoarse() just read this state. Chance is computed from coordinates,
 * so painting a block again gives the same pixels.
 */
#include "package/land/city/view/citymap/CityGround.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>
#include <utility>

#include "config/TableReader.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/SceneDefine.h"
#include "core/art/Hall.h"
#include "core/art/Scenery.h"

namespace corvanth {
namespace {

using nx::Vec2;

constexpr float WIDTH = SceneDefine::CITY_WIDTH, HEIGHT = SceneDefine::CITY_HEIGHT;
constexpr int MOUNTAIN_FOOT = 1480, WALL_HEIGHT = 50;
constexpr float WALL_PIECE = 64, WALL_DEPTH = 30;

// `is` names a kind of area or a thing to be drawn. A thing is put at `at` and at the points of
// `line`; width and size mean nothing to it.
struct PlanRow {
    int key = 0;
    std::string is;
    std::vector<std::array<double, 2>> line;  // a band along it, `width` wide
    double width = 0;
    std::optional<std::array<double, 2>> at;  // or a box, or one thing
    std::array<double, 2> size{};
};
BOOST_DESCRIBE_STRUCT(PlanRow, (), (is, line, width, at, size))

Vec2 toPicture(Vec2 ground) { return {ground.x - ground.y, (ground.x + ground.y) / 2}; }
// Undoes toPicture(), in which the ground's axes run to the lower right and the lower left. Ground
// (300, 100) lies at (200, 200) in the picture; back from there, x is 100 + 200 and y is 200 -
// 100.
Vec2 toGround(float x, float y) { return {x / 2 + y, y - x / 2}; }

float clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
// Rises from 0 at `from` to 1 at `to`, level at both ends. `from` may be the larger, and then it
// falls: smooth(34, 10, v) is 0 from 34 up, 0.5 at 22 and 1 from 10 down. The two must differ, as
// their difference divides.
float smooth(float from, float to, float v) {
    const float t = clamp01((v - from) / (to - from));
    return t * t * (3 - 2 * t);
}
std::uint32_t hash(int x, int y) {
    // Unsigned, so that overflow wraps and negative coordinates work too.
    std::uint32_t h = static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return h ^ (h >> 16);
}
// From 0 up to, but not including, 1. Times 3.99 and cut to an integer it gives 0 to 3.
float chance(int x, int y) { return static_cast<float>(hash(x, y) & 0xffff) / 65536.f; }
// A bare cast cuts towards zero, which would make the tile at zero twice as wide. Here -2.5 is cut
// to -2, found to be smaller and lowered to -3, while -2 stays.
int floorInt(float v) { return static_cast<int>(v) - (v < static_cast<float>(static_cast<int>(v))); }

}  // namespace

// Channels are meant for 0 to 255 but not held there; paintGround() clamps them at the end. mix()
// takes its first tone by value, so the caller's is left as it was.
struct CityGround::Tone {
    float r, g, b;
    Tone operator*(float k) const { return {r * k, g * k, b * k}; }
    void blend(const Tone& o, float share) { r += (o.r - r) * share, g += (o.g - g) * share, b += (o.b - b) * share; }
    static Tone mix(Tone a, const Tone& b, float share) { return a.blend(b, share), a; }
};

struct CityGround::Pixel {
    float x, y;  // in the picture
    Vec2 ground;
    float rough, fine;   // grain: over some 40 pixels, and from one to the next
    float water, paved;  // distances to the nearest of all waters, and of all streets and squares, which join
};

// Sums of ever finer waves that join at the edges.
CityGround::Noise::Noise() {
    _values.fill(0);
    float sum = 0, weight = 1;
    for (int cells = 4; cells <= 128; cells *= 2, weight *= .62f) {
        const int size = 256 / cells;
        // The remainder turns the corner past the last one into the first, so the tile repeats
        // without a seam. The added multiples of `cells` give each layer corners of its own.
        auto corner = [&](int x, int y) { return chance((x % cells) + cells * 7, (y % cells) + cells * 13) * 2 - 1; };
        for (int y = 0; y < 256; ++y) {
            for (int x = 0; x < 256; ++x) {
                const float u = smooth(0, 1, static_cast<float>(x % size) / static_cast<float>(size));
                const float v = smooth(0, 1, static_cast<float>(y % size) / static_cast<float>(size));
                const int i = x / size, j = y / size;
                const float top = corner(i, j) + (corner(i + 1, j) - corner(i, j)) * u;
                const float low = corner(i, j + 1) + (corner(i + 1, j + 1) - corner(i, j + 1)) * u;
                _values[static_cast<std::size_t>(y * 256 + x)] += weight * (top + (low - top) * v);
            }
        }
        sum += weight;
    }
    // Dividing by the sum alone would bound the values by -1 and 1, but such sums crowd around
    // zero. The factor spreads them, so the bounds are -1.7 and 1.7.
    for (float& value : _values) value *= 1.7f / sum;
}

float CityGround::Noise::at(float x, float y) const {
    // floorInt() keeps u and v between 0 and 1 for negative places as well. A step of 1 is one
    // value of the tile, whose widest waves span 64 values: a caller that multiplies pixels by .05
    // gets them 1280 pixels wide.
    const int i = floorInt(x), j = floorInt(y);
    const float u = x - static_cast<float>(i), v = y - static_cast<float>(j);
    const float top = rough(i, j) + (rough(i + 1, j) - rough(i, j)) * u;
    const float low = rough(i, j + 1) + (rough(i + 1, j + 1) - rough(i, j + 1)) * u;
    return top + (low - top) * v;
}

// Negative inside, zero on the edge. A single point is a box, measured along the worse axis so
// that its corners stay square: 30 beyond one side and 10 beyond the next gives 30. More points
// make a band with round bends and ends, half.x to either side; half.y has no part in it.
float CityGround::Area::distance(Vec2 p) const {
    if (line.size() == 1) return std::max(std::abs(p.x - line[0].x) - half.x, std::abs(p.y - line[0].y) - half.y);
    float nearest = 1e12f;
    for (std::size_t i = 1; i < line.size(); ++i) {
        const Vec2 a = line[i - 1], ab = line[i] - a, ap = p - a;
        const float t = clamp01((ap.x * ab.x + ap.y * ab.y) / (ab.x * ab.x + ab.y * ab.y));
        const float dx = ap.x - ab.x * t, dy = ap.y - ab.y * t;
        nearest = std::min(nearest, dx * dx + dy * dy);
    }
    return std::sqrt(nearest) - half.x;
}

CityGround::CityGround(std::string_view plan, const std::vector<CityLandRow>& plots) {
    // Comes first because build() appends its pictures behind the fixed ones.
    makeStamps();
    for (const PlanRow& row : readTable<PlanRow>("map/city", plan)) {
        std::vector<Vec2> line;
        if (row.at) line.push_back({(*row.at)[0], (*row.at)[1]});
        for (const auto& point : row.line) line.push_back({point[0], point[1]});
        // A word's position becomes its Kind, so the order has to follow that enum. A word that is
        // not found gets the position past WALL and is taken for a thing to build.
        constexpr std::string_view KINDS[] = {"water", "canal", "road", "earth", "stone",  "plaza", "court",
                                              "yard",  "lot",   "rice", "wheat", "greens", "soil",  "wall"};
        const auto* kind = std::find(std::begin(KINDS), std::end(KINDS), row.is);
        const auto number = static_cast<Kind>(kind - std::begin(KINDS));
        if (number > WALL) {
            build(row.is, line);
            continue;
        }
        // The pieces are things, but the wall goes on to become an area too, which shades the
        // ground beside it and keeps trees away. The row needs two points, or at() throws.
        if (number == WALL) buildWall(line.at(0), line.at(1));
        // Plots lie on the floor of the city, but under its streets.
        if (number == STONE && (_areas.empty() || _areas.back().kind != STONE)) addPlots(plots);
        Vec2 half{static_cast<float>(row.size[0]) / 2, static_cast<float>(row.size[1]) / 2};
        if (!row.at) half = Vec2{static_cast<float>(number == WALL ? WALL_DEPTH : row.width) / 2};
        if ((number == STONE || number == PLAZA) && line.size() == 2) {  // paved streets end squarely
            // Such a street must follow one of the axes, since the sum of both differences is
            // taken for its length. From (100, 200) to (500, 200) and 40 wide, it becomes a box
            // around (300, 200) with halves of 200 and 20.
            const Vec2 way = line[1] - line[0];
            (way.x == 0 ? half.y : half.x) = (std::abs(way.x) + std::abs(way.y)) / 2;
            line = {(line[0] + line[1]) / 2.f};
        }
        finish({number, std::move(line), half});
    }
    // Needs the areas complete, since plants keep their distance from them.
    plantWoods();
    // paint() searches this list by y and lets later things cover earlier ones, so what stands
    // lower in the picture has to come later. The stable sort keeps things of the plan ahead of
    // plants with the same y.
    std::stable_sort(_things.begin(), _things.end(), [](const Thing& a, const Thing& b) { return a.y < b.y; });
}

CityGround::~CityGround() = default;

// The corners are taken on the ground and then laid in the picture, where a square becomes a
// diamond twice as wide as high. A box with halves of 52 has 100 with the margin, so its bounds
// reach 200 to either side and 100 up and down.
void CityGround::finish(Area area) {
    constexpr float MARGIN = 48;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 point : area.line)
        for (float x : {-1.f, 1.f})
            for (float y : {-1.f, 1.f}) {
                const float w = area.half.x + MARGIN, h = (area.line.size() == 1 ? area.half.y : area.half.x) + MARGIN;
                const Vec2 corner = toPicture(point + Vec2{x * w, y * h});
                low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
                high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
            }
    area.bounds = {low.x, low.y, high.x - low.x, high.y - low.y};
    _areas.push_back(std::move(area));
}

void CityGround::addPlots(const std::vector<CityLandRow>& plots) {
    // The constructor asks before each run of stone rows, and a yard among the areas is the sign
    // that the plots are down. A yard from the plan itself counts as well.
    if (std::any_of(_areas.begin(), _areas.end(), [](const Area& area) { return area.kind == YARD; })) return;
    for (const CityLandRow& land : plots) {
        using namespace BUILD_TYPE;
        if (BuildDefine::isOneOf(land.key, {King, Wall, Dock, ArrowTower, WaterWheel}) || land.key >= LandBlock)
            continue;
        // site_y counts from the bottom of the picture, toGround() from the top.
        const Vec2 at = toGround(static_cast<float>(land.site_x), HEIGHT - static_cast<float>(land.site_y));
        const bool farmland = std::count(land.select_type.begin(), land.select_type.end(), BuildingTypeID(Farm)) > 0;
        finish({farmland ? LOT : YARD, {at}, farmland ? Vec2{108, 108} : Vec2{122, 122}});
    }
}

// --- things ---------------------------------------------------------------------------------------------------------

namespace {
// The order counts. makeStamps() fills the pines and trees by counting up, and plantWoods() adds 0
// to 3 to PINE, TREE and TUFT, which from TUFT runs on into both kinds of flowers. OTHERS is the
// number of fixed stamps, the first index left for build(), and in plantWoods() the sign for no
// plant.
enum StampName : std::uint16_t {
    PINE,
    PINE_2,
    PINE_3,
    PINE_4,
    TREE,
    TREE_2,
    TREE_3,
    TREE_4,
    MAPLE,
    BLOSSOM,
    WILLOW,
    BUSH,
    BUSH_2,
    BAMBOO,
    ROCKS,
    TUFT,
    TUFT_2,
    FLOWERS,
    FLOWERS_2,
    REEDS,
    LANTERN,
    WALL_X,
    WALL_Y,
    TOWER,
    SIDE_GATE,
    OTHERS
};

void drawTuft(Isometric& pen, float height, nx::Color color) {
    for (int i = 0; i < 7; ++i) {
        // The feet stand closer together than the tips, so the tuft fans out: the outermost blade
        // leads from 4.2 to 8.7. The sine varies the heights between .4 and 1 of the full one.
        const float x = -6 + 2.f * static_cast<float>(i), lean = x * .45f,
                    h = height * (.7f + .3f * std::sin(x * 2.7f));
        pen.d.stroke(nx::Path::line({x * .7f, 0}, {x + lean, -h}), 1.5f, nx::shade(color, i % 2 ? .12f : -.14f));
    }
}

void drawFlowers(Isometric& pen, nx::Color color) {
    drawTuft(pen, 7, {122, 146, 80, 255});
    for (int i = 0; i < 6; ++i) {
        const Vec2 at{-9 + 3.6f * static_cast<float>(i), -5 - 4 * std::sin(static_cast<float>(i) * 2.2f)};
        pen.d.fill(nx::Path::ellipse(at, 1.9f, 1.6f), color);
    }
}
}  // namespace

template <class Draw>
CityGround::Stamp CityGround::painted(float reach, float height, float below, Draw&& draw) {
    // The origin is the foot of the thing, `reach` from the left and `height` from the top; the
    // stamp's left and top lead from the foot back to the corner. The measures must leave room for
    // the whole drawing.
    nx::Drawing drawing({2 * reach, height + below}, 1, {reach, height});
    Isometric pen(drawing);
    draw(pen);
    Stamp stamp{drawing.take(), -static_cast<int>(reach), -static_cast<int>(height)};
    nx::prepareForCard(stamp.image);
    stamp.image.half.clear();
    return stamp;
}

void CityGround::makeStamps() {
    // No picture may reach farther than 220 from its foot, where paint() stops looking for things
    // that stick into a block. The largest, the side gate, takes 210 upwards and 190 to the sides.
    _stamps.resize(OTHERS);
    std::uint16_t pine = PINE, tree = TREE;
    for (float height : {62.f, 78.f, 94.f, 112.f})
        _stamps[pine++] = painted(52, height + 14, 22, [&](Isometric& pen) { drawPine(pen, height); });
    constexpr nx::Color LEAVES[] = {{104, 132, 74, 255}, {88, 120, 70, 255}, {122, 146, 82, 255}, {96, 126, 84, 255}};
    float height = 52;
    for (nx::Color leaves : LEAVES) {
        _stamps[tree++] = painted(52, 100, 22, [&](Isometric& pen) { drawTree(pen, height, leaves); });
        height += 9;
    }
    _stamps[MAPLE] = painted(46, 90, 20, [](Isometric& pen) { drawTree(pen, 62, {202, 126, 62, 255}); });
    _stamps[BLOSSOM] = painted(46, 90, 20, [](Isometric& pen) { drawTree(pen, 54, {228, 164, 172, 255}); });
    _stamps[WILLOW] = painted(60, 100, 26, [](Isometric& pen) { drawProp(pen, "willow"); });
    _stamps[BUSH] = painted(24, 26, 12, [](Isometric& pen) { drawProp(pen, "bush"); });
    _stamps[BUSH_2] = painted(34, 34, 16, [](Isometric& pen) {
        const nx::Drawing::Placed large(pen.d, {0, 0}, {1.4f, 1.3f});
        drawProp(pen, "bush");
    });
    _stamps[BAMBOO] = painted(30, 72, 14, [](Isometric& pen) { drawProp(pen, "bamboo"); });
    _stamps[ROCKS] = painted(44, 40, 22, [](Isometric& pen) { drawProp(pen, "rocks"); });
    _stamps[TUFT] = painted(14, 18, 4, [](Isometric& pen) { drawTuft(pen, 10, {116, 136, 74, 255}); });
    _stamps[TUFT_2] = painted(14, 22, 4, [](Isometric& pen) { drawTuft(pen, 15, {160, 164, 98, 255}); });
    _stamps[FLOWERS] = painted(16, 18, 4, [](Isometric& pen) { drawFlowers(pen, {240, 226, 196, 255}); });
    _stamps[FLOWERS_2] = painted(16, 18, 4, [](Isometric& pen) { drawFlowers(pen, {226, 150, 120, 255}); });
    _stamps[REEDS] = painted(16, 34, 4, [](Isometric& pen) { drawTuft(pen, 26, {134, 146, 84, 255}); });
    _stamps[LANTERN] = painted(26, 56, 12, [](Isometric& pen) { drawProp(pen, "lantern"); });
    _stamps[WALL_X] =
        painted(56, 84, 34, [](Isometric& pen) { drawCityWall(pen, WALL_PIECE, WALL_DEPTH, WALL_HEIGHT); });
    _stamps[WALL_Y] =
        painted(56, 84, 34, [](Isometric& pen) { drawCityWall(pen, WALL_DEPTH, WALL_PIECE, WALL_HEIGHT); });
    const Hall tower{
        .wall = Hall::Wall::LACQUER, .w = 76, .d = 76, .h = 24, .storeys = 1, .roof = {74, 90, 99, 255}, .grade = 2};
    _stamps[TOWER] = painted(140, 190, 60, [&](Isometric& pen) { drawTower(pen, tower, {}, 66); });
    Hall gate = tower;
    gate.w = 160;
    _stamps[SIDE_GATE] = painted(190, 210, 80, [&](Isometric& pen) {
        const nx::Drawing::Placed mirrored(pen.d, {0, 0}, {-1, 1});  // it opens to the lower right
        drawTower(pen, gate, {}, 62);
    });
}

void CityGround::put(Vec2 ground, std::uint16_t stamp, float opacity) {
    const Vec2 at = toPicture(ground);
    _things.push_back(
        {static_cast<int>(at.x), static_cast<int>(at.y), stamp, static_cast<std::uint8_t>(opacity * 255)});
}

void CityGround::build(const std::string& what, const std::vector<Vec2>& line) {
    std::uint16_t stamp = what == "tower" ? TOWER : what == "side gate" ? SIDE_GATE : OTHERS;
    // Another name gets its own picture, painted once for the row and shared by its points. Things
    // keep an index and no pointer, so _stamps may grow after they are placed.
    if (stamp == OTHERS) {
        stamp = static_cast<std::uint16_t>(_stamps.size());
        _stamps.push_back(painted(80, 110, 50, [&](Isometric& pen) { drawProp(pen, what); }));
    }
    for (Vec2 at : line) put(at, stamp);
}

void CityGround::buildWall(Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float length = std::abs(way.x) + std::abs(way.y);
    const int pieces = std::max(1, static_cast<int>(std::ceil(length / WALL_PIECE)));
    // The first and last piece end flush with the wall, and those between overlap evenly. A length
    // of 200 takes 4 pieces: reach is 32 / 200 = .16, and the middles come at 32, 77, 123 and 168.
    // A wall shorter than a piece gets one at its middle.
    const float reach = std::min(WALL_PIECE, length) / 2 / length;
    for (int i = 0; i < pieces; ++i) {
        const float t =
            pieces == 1 ? .5f : reach + (1 - 2 * reach) * static_cast<float>(i) / static_cast<float>(pieces - 1);
        put(from + way * t, way.x == 0 ? WALL_Y : WALL_X);
    }
}

// Woods thicken away from what people have built; inside the walls trees stand in the gardens.
void CityGround::plantWoods() {
    constexpr int STEP_X = 42, STEP_Y = 25;
    for (int row = 0; row * STEP_Y < static_cast<int>(HEIGHT) + 60; ++row) {
        for (int column = 0; column * STEP_X < static_cast<int>(WIDTH); ++column) {
            // The same n in the same cell gives the same number again, so choices that should not
            // hang together need different ones.
            auto random = [&](int n) { return chance(column * 11 + n, row * 7 + n * 131); };
            const float x = (static_cast<float>(column) + random(1)) * STEP_X,
                        y = (static_cast<float>(row) + random(2)) * STEP_Y;
            if (y < 1010) continue;
            const Vec2 ground = toGround(x, y);
            float free = 400, water = 400;
            bool inside = false;
            for (const Area& area : _areas) {
                const float reach = 160;
                // Areas whose bounds are more than 160 away are not measured; with none nearer,
                // free and water stay at 400.
                if (x < area.bounds.x - reach || x > area.bounds.x + area.bounds.width + reach ||
                    y < area.bounds.y - reach || y > area.bounds.y + area.bounds.height + reach)
                    continue;
                const float d = area.distance(ground);
                // Gardens stand on the court itself, so deep inside it does not limit `free`. Near
                // its edge it does, from both sides: 15 within the edge gives 15 and still counts
                // as outside.
                if (area.kind == COURT) {
                    inside = d < -20;
                    if (!inside) free = std::min(free, std::abs(d));
                } else {
                    free = std::min(free, d);
                }
                if (area.kind == WATER) water = std::min(water, d);
            }
            const float grove = _noise.at(x * .045f, y * .09f), mixed = _noise.at(x * .11f + 90, y * .2f + 40);
            const int size = static_cast<int>(random(3) * 3.99f);
            // The distance is negative within an area, so this also keeps plants out of the water
            // and off the streets.
            if (free < 9) continue;
            std::uint16_t stamp = OTHERS;
            if (inside) {
                if (free > 17 && random(4) < .16f)
                    stamp = mixed > .35f ? BLOSSOM : mixed < -.45f ? BAMBOO : TREE + size % 2;
                else if (random(5) < .14f)
                    stamp = BUSH;
                else if (random(6) < .2f)
                    stamp = random(7) < .5f ? TUFT : FLOWERS;
            } else {
                // From y 1900 on and with grove at 0, 300 free gives 170 / 420 = .4, and a tree
                // stands in about two of three places (.25 + .4). With 31 free the share is -.24,
                // and grove must pass .31 to get beyond .12.
                const float wild = grove * 1.15f + (std::min(free, 300.f) - 130) / 420 + (y < 1900 ? .22f : 0);
                if (free > 30 && wild > .12f && random(4) < .25f + wild)
                    stamp = y < 1700 || mixed > -.02f ? PINE + size : random(7) < .05f ? MAPLE : TREE + size;
                else if (water > 14 && water < 60 && random(4) < .07f)
                    stamp = WILLOW;
                else if (water > 9 && water < 24 && random(5) < .3f)
                    stamp = REEDS;
                else if (free > 26 && random(5) < .035f)
                    stamp = random(7) < .3f ? TREE + size : BUSH_2;
                else if (random(6) < .012f)
                    stamp = ROCKS;
                else if (random(6) < .2f)
                    stamp = TUFT + static_cast<int>(random(8) * 3.99f);
            }
            // Plants far back fade into the haze: their opacity is .725 at y 1240 and full from
            // 1500 on.
            if (stamp != OTHERS) put(ground, stamp, smooth(980, 1500, y) * .55f + .45f);
        }
    }
}

// --- paint ----------------------------------------------------------------------------------------------------------

CityGround::Tone CityGround::meadow(const Pixel& p) const {
    // The factors for y are about twice those for x because the picture halves depth; so the
    // patches seem to lie flat.
    const float wide = _noise.at(p.x * .05f, p.y * .1f), dry = _noise.at(p.x * .021f + 70, p.y * .043f + 30);
    Tone tone = Tone::mix({124, 141, 84}, {160, 170, 108}, clamp01(.5f + wide * .8f));
    tone.blend({186, 176, 122}, clamp01(dry * 1.1f - .25f) * .75f);
    tone.blend({176, 186, 160}, smooth(2000, 1300, p.y) * .6f);  // haze
    return tone;
}

// Ridge behind ridge, each rising out of the mist, the way ink painters have them.
CityGround::Tone CityGround::mountains(const Pixel& p) const {
    static constexpr struct {
        float base, height, pace, start;
        Tone crest, foot;
    } RIDGES[] = {{1290, 190, .046f, 11, {108, 128, 86}, {158, 170, 128}},
                  {1090, 300, .036f, 90, {104, 124, 100}, {172, 183, 156}},
                  {860, 400, .027f, 150, {126, 144, 126}, {186, 195, 174}},
                  {620, 400, .022f, 37, {152, 166, 150}, {198, 205, 188}},
                  {400, 290, .017f, 201, {176, 187, 173}, {208, 213, 198}}};
    const Tone sky = Tone::mix({222, 218, 198}, {206, 211, 194}, clamp01(p.y / 600));
    for (const auto& ridge : RIDGES) {
        // Peaks form where the wave crosses zero, and abs() makes them sharp. On the first ridge a
        // wave of 0 puts the crest at 1290 - 190 = 1100, a wave of .5 at 1242.5.
        auto crest = [&](float x) {
            const float wave = _noise.at(x * ridge.pace, ridge.start);
            return ridge.base - ridge.height * (1 - std::abs(wave) * 1.5f);
        };
        const float below = p.y - crest(p.x);
        // The ridges are listed from near to far, and the first that reaches up to this pixel
        // hides the rest. One pixel above the crest still counts, for the soft edge against the
        // sky.
        if (below < -1) continue;
        const float depth = clamp01(below / (ridge.height * 1.25f));
        Tone tone = Tone::mix(ridge.crest, ridge.foot, smooth(0, 1, depth));
        // Light from the left, and the dry brush on the slopes.
        const float slope = (crest(p.x + 9) - crest(p.x - 9)) / 18;
        const float folds = _noise.at((p.x + below * slope * .9f) * .35f, p.y * .07f + ridge.start);
        // y grows downwards, so a crest that falls to the right has a positive slope and turns
        // darker. Depth takes light and folds away towards the misty foot.
        tone = tone * (1 + (std::clamp(-slope, -1.f, 1.f) * .1f + folds * .13f) * (1 - depth) + p.fine * .012f);
        return Tone::mix(sky, tone, clamp01(below + 1));
    }
    return sky;
}

void CityGround::cover(const Area& area, float d, const Pixel& p, Tone& tone) const {
    // paintGround() gathers areas by these same distances, so both must change together.
    if (d > (area.kind == WATER ? 80 : 40)) return;
    const bool natural = area.kind == ROAD || area.kind == EARTH || area.kind == LOT;
    const float edge = natural ? d + p.rough * 9 + p.fine * 2 : d;

    switch (area.kind) {
        case WATER: {
            // Noise shakes the bank away from the line of the plan. Above 0 is land: sand begins
            // at 34, water at 3, and its tone is deepest from -120 on.
            const float shore = p.water + p.rough * 12 + _noise.at(p.x * .05f, p.y * .07f) * 34;
            tone.blend({206, 194, 154}, smooth(34, 10, shore) * .9f);  // sand
            if (shore > 3) return;
            Tone water = Tone::mix({150, 180, 172}, {88, 128, 138}, smooth(0, 120, -shore));
            const float calm = _noise.at(p.x * .031f, p.y * .047f);
            const float wave = _noise.at(p.x * .15f + calm * 25, p.y * .6f + p.x * .04f);
            const float wind = _noise.at(p.x * .037f + 40, p.y * .083f);
            water.blend({214, 230, 224}, smooth(.09f, 0, std::abs(wave)) * smooth(-.02f, .55f, wind) * .34f);
            water = water * (1 + calm * .07f);
            water.blend({226, 232, 218}, smooth(5, 1.5f, std::abs(shore + 5)) * .55f);  // foam
            tone.blend(water, smooth(3, -1, shore));
            return;
        }
        case CANAL: {
            tone = tone * (1 - .16f * smooth(18, 6, d));
            if (d > 8) return;
            tone.blend(Tone{204, 194, 168} * (1 + p.fine * .05f), smooth(8, 6.8f, d));
            Tone water = Tone::mix({116, 150, 150}, {92, 130, 138}, smooth(0, 16, -d));
            water.blend({206, 224, 218}, smooth(.42f, .7f, _noise.at(p.x * .33f, p.y * 1.5f + p.x * .1f)) * .3f);
            tone.blend(water * (1 - .3f * smooth(-7, 0, d)), smooth(.8f, -.6f, d));
            return;
        }
        case ROAD: {
            tone = tone * (1 - .1f * smooth(16, 2, edge));
            const float worn = smooth(4, -7, edge);
            Tone dust = Tone{211, 195, 156} * (1 + p.rough * .04f + p.fine * .035f);
            // d + half.x is the distance from the middle of the road, so a rut runs on either side
            // of it at .42 of the half width: 12.6 from the middle if the road is 60 wide.
            const float ruts = std::abs(std::abs(d + area.half.x) - area.half.x * .42f);
            dust.blend({184, 165, 124}, smooth(6, 1, ruts + p.rough * 4) * .38f);
            tone.blend(dust, worn);
            return;
        }
        case EARTH: {
            tone.blend(Tone{199, 181, 139} * (1 + p.rough * .06f + p.fine * .04f), smooth(8, -14, edge) * .94f);
            return;
        }
        case COURT: {
            if (d > 0) return;
            const float garden = smooth(-.2f, .3f, _noise.at(p.x * .12f, p.y * .24f) + p.rough * .3f);
            Tone floor = Tone::mix({199, 185, 143}, {152, 163, 103}, .3f + .7f * garden);
            // Replaces the tone instead of blending with it, so a court must come in the plan
            // ahead of what lies on it.
            tone = floor * (1 + p.rough * .04f + p.fine * .04f);
            tone = tone * (1 - .14f * smooth(-60, -10, d));
            return;
        }
        case LOT: {
            tone = tone * (1 - .08f * smooth(12, 0, edge));
            Tone soil = Tone{190, 169, 122} * (1 + p.rough * .07f + p.fine * .05f);
            soil.blend({150, 156, 98}, smooth(.05f, .5f, _noise.at(p.x * .3f, p.y * .6f)) * .6f);
            soil.blend({222, 208, 168}, smooth(4, 1.5f, std::abs(edge + 7)) * .6f);
            tone.blend(soil, smooth(3, -3, edge));
            return;
        }
        case STONE:
        case PLAZA:
        case YARD: {
            // Paved areas share one border, the distance to the nearest of them, so no kerb or
            // shadow runs across where two streets meet.
            const float border = area.paved() ? p.paved : d;
            if (border > 0) tone = tone * (1 - .17f * smooth(9, 0, border));
            if (d > 1) return;
            const bool plaza = area.kind == PLAZA;
            const float w = plaza ? 44 : area.kind == YARD ? 30 : 24, h = plaza ? 44 : 15;
            // Odd rows shift by half a stone, except on a plaza, whose slabs form a plain grid.
            const float v = p.ground.y / h, u = p.ground.x / w + (floorInt(v) & 1 && !plaza ? .5f : 0);
            const int i = floorInt(u), j = floorInt(v);
            const float fu = (u - static_cast<float>(i)) * w, fv = (v - static_cast<float>(j)) * h;
            const float joint = std::min({fu, w - fu, fv, h - fv});
            Tone stone = plaza ? Tone{216, 205, 178} : area.kind == YARD ? Tone{199, 187, 156} : Tone{208, 196, 165};
            stone = stone * (.97f + .07f * chance(i, j) + p.rough * .025f + p.fine * .025f);
            stone = stone * (1 - .15f * smooth(1.6f, .4f, joint));
            stone.blend({232, 222, 196}, smooth(7, 6, -border) * .75f);  // kerb
            stone = stone * (1 - .18f * smooth(1.2f, .2f, std::abs(border + 7)));
            tone.blend(stone, smooth(.7f, -.7f, d));
            return;
        }
        case RICE:
        case WHEAT:
        case GREENS:
        case SOIL: {
            tone.blend({178, 164, 116}, smooth(10, 2, d) * .8f);
            if (d > 1) return;
            const float pace = area.kind == WHEAT ? 9.f : 13.f, across = p.ground.y + p.rough * 2.5f;
            // 1 on the line between two rows and 0 halfway: with a pace of 13, 13 gives 1 and 19.5
            // gives 0.
            const float row = std::abs(across / pace - static_cast<float>(floorInt(across / pace)) - .5f) * 2;
            Tone crop{};
            if (area.kind == RICE) {
                crop = Tone::mix({138, 168, 152}, {112, 146, 92}, smooth(.3f, .62f, row + p.fine * .2f));
            } else if (area.kind == WHEAT) {
                crop = Tone::mix({190, 154, 84}, {226, 194, 110}, smooth(.2f, .8f, row + p.fine * .3f));
            } else if (area.kind == GREENS) {
                crop = Tone::mix({146, 118, 78}, {122, 154, 84}, smooth(.3f, .6f, row + p.fine * .3f));
            } else {
                crop = Tone::mix({134, 106, 72}, {172, 142, 98}, smooth(.15f, .85f, row));
            }
            crop = crop * (1 + p.rough * .08f + p.fine * .05f - .2f * smooth(-7, -2, d));
            tone.blend(crop, smooth(.8f, -.8f, d));
            return;
        }
        case WALL:
            tone = tone * (1 - .3f * smooth(26, 0, d));
    }
}

void CityGround::stamp(nx::Image& image, int left, int top, const Thing& thing) const {
    const Stamp& stamp = _stamps[thing.stamp];
    const int x = thing.x + stamp.left - left, y = thing.y + stamp.top - top;
    // Clips the picture to the block. An x of -20 means that its first 20 columns lie to the left
    // and are skipped.
    const int firstX = std::max(0, -x), lastX = std::min(stamp.image.width, image.width - x);
    const int firstY = std::max(0, -y), lastY = std::min(stamp.image.height, image.height - y);
    if (firstX >= lastX) return;  // beside the block
    for (int row = firstY; row < lastY; ++row) {
        const std::uint8_t* from = &stamp.image.rgba[static_cast<std::size_t>(row * stamp.image.width + firstX) * 4];
        std::uint8_t* to = &image.rgba[static_cast<std::size_t>((y + row) * image.width + x + firstX) * 4];
        for (int column = firstX; column < lastX; ++column, from += 4, to += 4) {
            if (from[3] == 0) continue;
            // The picture's colours are taken as multiplied by their alpha already, so they are
            // weighted by opacity alone. Alpha 128 at full opacity leaves 65025 - 32640 = 32385 as
            // the rest, and about half of the ground shows through.
            const int solid = thing.opacity, rest = 255 * 255 - from[3] * solid;
            for (int c = 0; c < 3; ++c)
                to[c] = static_cast<std::uint8_t>((from[c] * solid * 255 + to[c] * rest) / (255 * 255));
        }
    }
}

void CityGround::paintGround(nx::Image& image, int left, int top, int step) const {
    // A cell gathers the areas near it once, so that its pixels need not measure the whole plan.
    constexpr int CELL = 32;                                                  // pixels of the image
    const float size = static_cast<float>(CELL * step), reach = size * .78f;  // along the ground, to a cell's corners
    const int width = image.width, height = image.height;
    std::vector<const Area*> near;
    std::vector<float> distances;
    for (int y0 = 0; y0 < height; y0 += CELL) {
        for (int x0 = 0; x0 < width; x0 += CELL) {
            near.clear();
            bool open = true;  // some meadow is to be seen
            const float x1 = static_cast<float>(left + x0 * step), y1 = static_cast<float>(top + y0 * step);
            for (const Area& area : _areas) {
                const nx::Rect& b = area.bounds;
                if (b.x > x1 + size || b.x + b.width < x1 || b.y > y1 + size || b.y + b.height < y1) continue;
                const float d = area.distance(toGround(x1 + size / 2, y1 + size / 2));
                const bool natural = area.kind <= EARTH || area.kind == LOT || area.kind == WALL;
                // The whole cell lies within an area that hides what is below, at step 1 when its
                // middle is some 26 inside. Areas gathered before and the meadow are then dropped.
                // The kinds called natural here do not count, as they let the ground below show.
                if (d < -reach - 1 && !natural) near.clear(), open = false;
                if (d < reach + (area.kind == WATER ? 80 : 40)) near.push_back(&area);
            }
            distances.resize(near.size());
            for (int y = y0; y < std::min(y0 + CELL, height); ++y) {
                std::uint8_t* to = &image.rgba[static_cast<std::size_t>(y * width + x0) * 4];
                Tone grass{};
                for (int x = x0; x < std::min(x0 + CELL, width); ++x, to += 4) {
                    const int px = left + x * step, py = top + y * step;
                    Pixel p{static_cast<float>(px), static_cast<float>(py), {}, 0, 0, 1e9f, 1e9f};
                    p.ground = toGround(p.x, p.y);
                    p.rough = _noise.at(p.x * .7f, p.y * 1.3f);
                    p.fine = static_cast<float>(hash(px, py) & 255) / 127.5f - 1;
                    for (std::size_t i = 0; i < near.size(); ++i) {
                        distances[i] = near[i]->distance(p.ground);
                        if (near[i]->kind == WATER) p.water = std::min(p.water, distances[i]);
                        if (near[i]->paved()) p.paved = std::min(p.paved, distances[i]);
                    }
                    // The meadow's waves are long, so at full size one value serves four pixels.
                    // Cells begin at multiples of 32, so a row starts with a fresh one.
                    if (open && (step > 1 || (x & 3) == 0)) grass = meadow(p);
                    Tone tone = grass * (1 + p.rough * .05f + p.fine * .045f);
                    // Tests 40 beyond the foot, because the grain moves the limit up and down.
                    if (py < MOUNTAIN_FOOT + 40) {
                        const float meadows = smooth(MOUNTAIN_FOOT - 260, MOUNTAIN_FOOT, p.y + p.rough * 30);
                        if (meadows < 1) tone = Tone::mix(mountains(p), tone, meadows);
                    }
                    bool wet = false;  // all waters are one
                    for (std::size_t i = 0; i < near.size(); ++i) {
                        // The first water paints for the others by the shared distance. Painted
                        // one by one, they would show banks where they overlap.
                        if (near[i]->kind == WATER && std::exchange(wet, true)) continue;
                        cover(*near[i], near[i]->kind == WATER ? p.water : distances[i], p, tone);
                    }
                    // Light may push a channel beyond 255, and casting a float that does not fit
                    // the byte is undefined.
                    to[0] = static_cast<std::uint8_t>(std::clamp(tone.r, 0.f, 255.f));
                    to[1] = static_cast<std::uint8_t>(std::clamp(tone.g, 0.f, 255.f));
                    to[2] = static_cast<std::uint8_t>(std::clamp(tone.b, 0.f, 255.f));
                    to[3] = 255;
                }
            }
        }
    }
}

nx::Image CityGround::paintCoarse(int left, int top, int side, int step) const {
    nx::Image image(side, side);
    // A pixel stands for a square of `step` and is sampled at its middle: with a step of 8 the
    // first lies at left + 4. No things are drawn at this size.
    paintGround(image, left + step / 2, top + step / 2, step);
    return image;
}

nx::Image CityGround::paint(int left, int top, int width, int height) const {
    nx::Image image(width, height);
    paintGround(image, left, top, 1);
    constexpr int TALLEST = 220;
    // A thing whose foot is outside the block can still stick into it, so the search starts 220
    // higher. It relies on the order by y that the constructor leaves.
    auto thing =
        std::lower_bound(_things.begin(), _things.end(), top - TALLEST, [](const Thing& t, int y) { return t.y < y; });
    for (; thing != _things.end() && thing->y < top + height + TALLEST; ++thing)
        if (thing->x > left - TALLEST && thing->x < left + width + TALLEST) stamp(image, left, top, *thing);
    return image;
}

}  // namespace corvanth
