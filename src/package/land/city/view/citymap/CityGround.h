// Paints the ground under the city: meadows, fields, water, roads, squares, walls, woods, and the mountains behind
// them.
//
// Its plan is assets/map/city.json, painted from the first row to the last; the plots come from the tables. Places in
// it count along the ground, from the picture's upper left corner: x runs to the lower right, y to the lower left (see
// Isometric.h). A plot at (X, Y) of the tables lies at (X / 2 + 5820 - Y, 5820 - Y - X / 2).
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Types.h"
#include "platform/gfx/Image.h"

namespace nx {
class Drawing;
}

namespace corvanth {

struct CityLandRow;

class CityGround {
public:
    CityGround(std::string_view plan, const std::vector<CityLandRow>& plots);  // throws when it cannot read the plan
    ~CityGround();

    // A part of the city picture, in city pixels from its upper left corner. Any thread.
    nx::Image paint(int x, int y, int width, int height) const;
    // A square of it in `side` by `side` pixels, each `step` city pixels wide, without what stands on the ground.
    nx::Image paintCoarse(int x, int y, int side, int step) const;

private:
    enum Kind : std::uint8_t {
        WATER,
        CANAL,
        ROAD,
        EARTH,
        STONE,
        PLAZA,
        COURT,
        YARD,
        LOT,
        RICE,
        WHEAT,
        GREENS,
        SOIL,
        WALL
    };
    struct Tone;
    struct Pixel;
    // A band along a line, or a box around one point; along the ground.
    struct Area {
        Kind kind;
        std::vector<nx::Vec2> line;
        nx::Vec2 half;
        nx::Rect bounds{};  // in the picture, with its margins

        float distance(nx::Vec2 ground) const;  // below 0 inside
        bool paved() const { return kind == STONE || kind == PLAZA; }
    };
    // A thing painted once, to be put in many places.
    struct Stamp {
        nx::Image image;
        int left, top;
    };
    struct Thing {
        int x, y;
        std::uint16_t stamp;
        std::uint8_t opacity = 255;
    };
    class Noise {
    public:
        Noise();
        float at(float x, float y) const;  // about -1 to 1, without seams
        float rough(int x, int y) const { return _values[(y & 255) * 256 + (x & 255)]; }

    private:
        std::array<float, 256 * 256> _values;
    };

    void addPlots(const std::vector<CityLandRow>& plots);
    void build(const std::string& what, const std::vector<nx::Vec2>& line);
    void buildWall(nx::Vec2 from, nx::Vec2 to);
    void plantWoods();
    void finish(Area area);
    template <class Draw>
    static Stamp painted(float reach, float height, float below, Draw&& draw);
    void makeStamps();
    void put(nx::Vec2 ground, std::uint16_t stamp, float opacity = 1);

    void paintGround(nx::Image& image, int left, int top, int step) const;
    Tone meadow(const Pixel& p) const;
    Tone mountains(const Pixel& p) const;
    void cover(const Area& area, float distance, const Pixel& p, Tone& tone) const;
    void stamp(nx::Image& image, int left, int top, const Thing& thing) const;

    Noise _noise;
    std::vector<Area> _areas;
    std::vector<Stamp> _stamps;
    std::vector<Thing> _things;  // from the back to the front
};

}  // namespace corvanth
