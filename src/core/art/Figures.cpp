/*
 * Reads descriptions of buildings, groups and single things from JSON, then measures and paints
 * them by number. The constructor fills _figures through Reader; the painting methods only read
 * it. sizeOf turns the reach around the origin into a full size, paint makes an image of that size
 * with the origin in its middle, and draw chooses the painter by shape. reachOf branches over the
 * same shapes as draw, so whatever a painter adds must be counted there too, or the image cuts it
 * off.
 */
#include "core/art/Figures.h"

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>
#include <stdexcept>

#include "core/art/Scenery.h"
#include "platform/widget/LayoutFile.h"

namespace corvanth {
namespace {

constexpr float SHADOW_REACH = 62;  // of a tall hall, to the right
// Used by both reachOf and paintBuilding, so the measured size follows the wings that are drawn.
constexpr float WING = .46f;        // of the hall's width

Hall::Wall wallNamed(std::string_view name) {
    if (name == "lacquer") return Hall::Wall::LACQUER;
    if (name == "plaster") return Hall::Wall::PLASTER;
    if (name == "wood") return Hall::Wall::WOOD;
    if (name == "stone") return Hall::Wall::STONE;
    throw std::invalid_argument("no such wall: " + std::string(name));
}

// A width of 0 is read as "no such prop". Groups ask this first and take other names for motions;
// draw asks the other way round for a figure's own shape.
bool isProp(std::string_view name) { return propReach(name).width > 0; }

// Radii of 1.62 and .78 lie within the 2 and 1 times ground that reachOf and reachOfGroup set
// aside.
void drawEarth(Isometric& pen, float half) {
    pen.d.soft(nx::Path::ellipse({0, 0}, half * 1.62f, half * .78f), half * .14f, {172, 146, 98, 215});
    pen.d.soft(nx::Path::ellipse({-half * .1f, 0}, half * 1.15f, half * .52f), half * .2f, {202, 180, 130, 190});
}

}  // namespace

struct Figures::Reader {
    std::unordered_map<int, Figure>& figures;

    void read(int id, const boost::json::object& row) {
        Figure figure;
        // The figure named by like must have been read already, otherwise at throws. All of it is
        // copied, earlier growth included, and the row's own parts then replace single values.
        if (const auto* like = row.if_contains("like")) figure = figures.at(like->to_number<int>());
        Hall& hall = figure.hall;
        const int before = hall.grade;
        for (const auto& [name, value] : row) {
            if (name == "like") continue;
            if (name == "shape")
                figure.shape = value.as_string();
            else if (name == "w")
                hall.w = value.to_number<float>();
            else if (name == "d")
                hall.d = value.to_number<float>();
            else if (name == "h")
                hall.h = value.to_number<float>();
            else if (name == "storeys")
                hall.storeys = value.to_number<int>();
            else if (name == "grade")
                hall.grade = value.to_number<int>();
            else if (name == "roof")
                hall.roof = nx::hexColor(value.as_string());
            else if (name == "wall")
                hall.wall = wallNamed(value.as_string());
            else if (name == "x")
                figure.at.x = value.to_number<float>();
            else if (name == "y")
                figure.at.y = value.to_number<float>();
            else if (name == "tower")
                figure.tower = value.to_number<float>();
            else if (name == "rampart")
                figure.rampart = value.to_number<float>();
            else if (name == "yard")
                figure.yard = value.to_number<float>();
            else if (name == "ground")
                figure.ground = value.to_number<float>();
            else if (name == "scale")
                figure.scale = value.to_number<float>();
            else if (name == "color")
                figure.look.color = nx::hexColor(value.as_string());
            else if (name == "sign")
                figure.look.sign = value.as_string();
            else if (name == "things")
                figure.things = things(value.as_string());
            else
                throw std::invalid_argument("no such part of a figure: " + std::string(name));
        }
        // This has to wait for the whole row, since grade may stand anywhere in it. A row of grade
        // 3 that is like one of grade 1 grows by 2 grades; a row that gives its own h is taken as
        // written.
        if (row.contains("like") && !row.contains("h") && hall.grade > before) grow(figure, hall.grade - before);
        figures.insert_or_assign(id, std::move(figure));
    }

    // A building of a higher level stands taller; it gains a wing, then a storey, then another wing.
    static void grow(Figure& figure, int grades) {
        Hall& hall = figure.hall;
        hall.h *= 1 + .09f * static_cast<float>(grades);
        hall.roof = nx::mix(hall.roof, nx::shade(hall.roof, .12f), .5f * static_cast<float>(grades));
        // A tower gains height instead of wings. Its things are raised by the same factor, so a
        // lantern hung halfway up stays halfway up.
        if (figure.tower > 0) {
            const float taller = 1 + .1f * static_cast<float>(grades);
            figure.tower *= taller;
            for (Thing& thing : figure.things) thing.at.z *= taller;
        } else {
            // Whole division: grades 2 and 3 give one wing, 4 gives two. The number is set from
            // the grade, not added to the copied one.
            figure.wings = hall.grade / 2;
            if (hall.grade >= 3 && hall.storeys < 3) ++hall.storeys;
        }
    }

    // "rack 90 40, lantern@2 60 90 1.2 8": what, where, how large, how high up; after @ from which grade on.
    static std::vector<Thing> things(std::string_view text) {
        std::vector<Thing> found;
        int numbers = 0;
        for (std::string_view word : nx::layout::words(text)) {
            const bool number = word[0] == '-' || word[0] == '.' || (word[0] >= '0' && word[0] <= '9');
            if (!number) {
                std::string name(word);
                int grade = 1;
                if (const std::size_t at = name.find('@'); at != std::string::npos) {
                    // The grade is a single digit: "lantern@2" becomes "lantern" from grade 2 on.
                    // With nothing after the @, at throws.
                    grade = name.at(at + 1) - '0';
                    name.erase(at, 2);
                }
                found.push_back({std::move(name), {}, 1, grade});
                numbers = 0;
                continue;
            }
            // Refuses a number before the first name and a fifth number after one.
            if (found.empty() || numbers > 3) nx::layout::wrong("the name of a thing");
            Thing& thing = found.back();
            const float value = nx::layout::number(word);
            (numbers == 0 ? thing.at.x : numbers == 1 ? thing.at.y : numbers == 2 ? thing.scale : thing.at.z) = value;
            ++numbers;
        }
        return found;
    }
};

Figures::Figures(std::string_view file, std::string_view json) {
    Reader reader{_figures};
    boost::json::error_code error;
    const boost::json::value root = boost::json::parse(json, error);
    // With an error code, parse reports bad text by a null value instead of throwing, so this one
    // check catches both broken JSON and a root of another kind.
    if (!root.is_object()) throw std::runtime_error(std::string(file) + ": no JSON object, " + error.message());
    for (const auto& [id, row] : root.get_object()) {
        try {
            reader.read(std::stoi(id), row.as_object());
        } catch (const std::exception& error) {
            throw std::runtime_error(std::string(file) + ", figure " + std::string(id) + ": " + error.what());
        }
    }
}

nx::Size Figures::reachOfGroup(const Figure& f) const {
    nx::Size reach{f.ground * 2, f.ground};
    for (const Thing& thing : f.things) {
        const nx::Vec2 at = Isometric::at(thing.at);
        const auto [wide, tall] = isProp(thing.name) ? propReach(thing.name) : motionReach(thing.name);
        reach.width = std::max(reach.width, std::abs(at.x) + wide * thing.scale);
        // Reach is counted from the origin to one side, and the larger of up and down wins because
        // the image is symmetric. y grows downward: a thing 50 tall standing at y = -30 reaches 80
        // up.
        reach.height = std::max({reach.height, tall * thing.scale - at.y, at.y + wide / 2 * thing.scale});
    }
    return {reach.width * f.scale, reach.height * f.scale};
}

nx::Size Figures::reachOf(const Figure& f) const {
    if (f.shape == "group") return reachOfGroup(f);
    if (f.shape != "hall") {
        if (f.shape == "thicket") return {f.hall.w / 2 + 40, f.hall.w / 4 + 110};
        nx::Size reach = motionReach(f.shape);
        if (reach.width == 0) reach = propReach(f.shape);
        return {reach.width * f.scale, reach.height * f.scale};
    }
    const Hall& hall = f.hall;
    const float wings = f.wings > 0 ? std::max(hall.w, hall.d) * WING : 0;
    // Ground x leads right and down, ground y left and down: a hall at {20, -10} is moved 30
    // sideways and 5 down.
    const float side = (hall.w + hall.d) / 2 + 2 * hall.reach() + wings, x = std::abs(f.at.x - f.at.y),
                y = (f.at.x + f.at.y) / 2;
    nx::Size reach{side + x + SHADOW_REACH, std::max(f.tower + hall.totalHeight() + hall.w * .24f + 8 - y,
                                                     side / 2 + std::abs(y) + 24)};  // the ridge's end stands higher
    for (const Thing& thing : f.things) {
        // The same test as in paintBuilding, so things of later grades do not enlarge the image.
        if (thing.grade > hall.grade) continue;
        const nx::Vec2 at = Isometric::at(thing.at);
        const auto [wide, tall] = propReach(thing.name);
        reach.width = std::max(reach.width, std::abs(at.x) + wide * thing.scale);
        reach.height = std::max({reach.height, tall * thing.scale - at.y, at.y + 42 * thing.scale});
    }
    reach = {std::max(reach.width, f.ground * 2), std::max(reach.height, f.ground)};
    if (f.yard > 0) reach = {std::max(reach.width, f.yard * 2 + 12), std::max(reach.height, f.yard + 12)};
    if (f.rampart > 0) reach = {std::max(reach.width, f.rampart * 2 + 62), std::max(reach.height, f.rampart + 92)};
    return {reach.width * f.scale, reach.height * f.scale};
}

std::optional<nx::Size> Figures::sizeOf(int id) const {
    auto found = _figures.find(id);
    if (found == _figures.end()) return {};
    const nx::Size reach = reachOf(found->second);
    // Each half is rounded up before doubling, so the size is whole and even and the origin falls
    // on a whole number: 100.2 becomes 202.
    return nx::Size{2 * std::ceil(reach.width), 2 * std::ceil(reach.height)};
}

// The id must be one for which sizeOf has an answer.
nx::Image Figures::paint(int id, const Moment& now, float density) const {
    const nx::Size size = *sizeOf(id);
    nx::Drawing drawing(size, density, {size.width / 2, size.height / 2});
    draw(drawing, id, now);
    return drawing.take();
}

void Figures::draw(nx::Drawing& drawing, int id, const Moment& now) const {
    const Figure& figure = _figures.at(id);
    const nx::Drawing::Placed scaled(drawing, {0, 0}, {figure.scale, figure.scale});
    Isometric pen(drawing);
    if (figure.shape == "hall") {
        paintBuilding(pen, figure);
    } else if (figure.shape == "group") {
        paintGroup(pen, figure, now);
    } else if (figure.shape == "thicket") {
        drawThicket(pen, figure.hall.w);
    } else if (motionReach(figure.shape).width > 0) {
        drawMotion(pen, figure.shape, now, figure.look);
    } else {
        drawProp(pen, figure.shape);
    }
}

// Each of those who move keeps a time of his own.
void Figures::paintGroup(Isometric& pen, const Figure& f, const Moment& now) const {
    constexpr float OUT_OF_STEP = .37f;
    if (f.ground > 0) drawEarth(pen, f.ground);
    std::vector<Thing> things = f.things;
    // From far to near, as a larger x + y lies lower on the page; equal depths keep the order of
    // the file.
    std::ranges::stable_sort(things, {}, [](const Thing& thing) { return thing.at.x + thing.at.y; });
    Moment own = now;
    for (const Thing& thing : things) {
        const nx::Drawing::Placed placed(pen.d, Isometric::at(thing.at), {thing.scale, thing.scale});
        // The offset adds up and wraps at 1: from .5 the things get .87, .24, .61. Props take a
        // step as well, so moving one in depth can change the time of others.
        own.time = std::fmod(own.time + OUT_OF_STEP, 1.f);
        if (isProp(thing.name))
            drawProp(pen, thing.name);
        else
            drawMotion(pen, thing.name, own, f.look);
    }
}

void Figures::paintBuilding(Isometric& pen, const Figure& f) const {
    if (f.ground > 0) drawEarth(pen, f.ground);
    if (f.yard > 0) drawYard(pen, f.yard);
    if (f.rampart > 0) drawRampart(pen, f.rampart, false);
    std::vector<const Thing*> things;
    for (const Thing& thing : f.things)
        if (thing.grade <= f.hall.grade) things.push_back(&thing);
    auto depth = [](const Spot& at) { return at.x + at.y; };
    std::stable_sort(things.begin(), things.end(),
                     [&](const Thing* a, const Thing* b) { return depth(a->at) < depth(b->at); });
    auto draw = [&pen](const Thing& thing) {
        const nx::Drawing::Placed placed(pen.d, Isometric::at(thing.at), {thing.scale, thing.scale});
        drawProp(pen, thing.name);
    };
    // The things are sorted, so this one place splits them: those before it are painted behind the
    // hall, those at its depth or nearer after it.
    const auto front =
        std::find_if(things.begin(), things.end(), [&](const Thing* thing) { return depth(thing->at) >= depth(f.at); });
    std::for_each(things.begin(), front, [&](const Thing* thing) { draw(*thing); });
    for (int i = 0; i < f.wings; ++i) {
        Hall wing = f.hall;
        wing.storeys = 1;
        wing.h *= .8f;
        // The first wing stands to the left, the next behind on the right. For a hall of 100 by 60
        // the left one is 46 by 39.6 and its centre lies 73 away, so the walls just touch.
        const bool left = i == 0;
        (left ? wing.w : wing.d) *= WING;
        (left ? wing.d : wing.w) *= .66f;
        const float beside = left ? (f.hall.w + wing.w) / 2 : (f.hall.d + wing.d) / 2;
        drawHall(pen, wing, left ? Spot{f.at.x - beside, f.at.y} : Spot{f.at.x, f.at.y - beside});
    }
    if (f.tower > 0)
        drawTower(pen, f.hall, f.at, f.tower);
    else
        drawHall(pen, f.hall, f.at);
    std::for_each(front, things.end(), [&](const Thing* thing) { draw(*thing); });
    // The front of the rampart comes last, for it covers the hall and everything in the yard.
    if (f.rampart > 0) drawRampart(pen, f.rampart, true);
}

}  // namespace corvanth
