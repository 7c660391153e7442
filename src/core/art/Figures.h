// The numbered figures of the city and the world, as assets/art/effects.json describes them.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/art/Hall.h"
#include "core/art/Motions.h"
#include "platform/gfx/Image.h"

namespace corvanth {

class Figures {
public:
    Figures(std::string_view file, std::string_view json);  // throws when it cannot be read

    // A figure stands in the middle of its picture.
    std::optional<nx::Size> sizeOf(int id) const;
    nx::Image paint(int id, const Moment& now, float density) const;   // any thread
    void draw(nx::Drawing& drawing, int id, const Moment& now) const;  // on its point (0, 0)

private:
    struct Thing {
        std::string name;
        Spot at;
        float scale = 1;
        int grade = 1;  // from which on it is there
    };
    struct Figure {
        std::string shape;
        Hall hall;
        Spot at;            // of the hall
        int wings = 0;      // lower halls at its far sides
        float tower = 0;    // height of the stone below it
        float rampart = 0;  // half the side of the walls around it
        float yard = 0;     // half the side of the paved ground
        float ground = 0;   // the same of trodden earth
        std::vector<Thing> things;
        float scale = 1;
        MotionLook look;
    };
    struct Reader;
    void paintBuilding(Isometric& pen, const Figure& figure) const;
    void paintGroup(Isometric& pen, const Figure& figure, const Moment& now) const;
    nx::Size reachOfGroup(const Figure& figure) const;
    nx::Size reachOf(const Figure& figure) const;

    std::unordered_map<int, Figure> _figures;
};

}  // namespace corvanth
