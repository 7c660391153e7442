// Lays pictures side by side in one file, to be looked at: FOLDER/NAME.png, with the folder in CORVANTH_SAVE_FRAMES.
// Without one it keeps nothing.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>
#include <vector>

#include "platform/gfx/Drawing.h"

// The pictures are kept until save, because the height of the sheet is known only after the last
// row.
class ContactSheet {
public:
    ContactSheet(std::string name, int width, nx::Color ground)
        : _name(std::move(name)), _width(width), _ground(ground) {}

    static const char* folder() { return std::getenv("CORVANTH_SAVE_FRAMES"); }

    void add(const nx::Image& image) {
        if (!folder()) return;
        // On a sheet 900 wide, pictures of 88 start at 12, 112 and so on up to 812; the ninth
        // would need 912 and opens a new row.
        if (_x + image.width + GAP > _width) newRow();
        _spots.push_back({image, _x, _y});
        _x += image.width + GAP;
        _row = std::max(_row, image.height);
    }
    void newRow() {
        _y += _row + GAP;
        _x = GAP;
        _row = 0;
    }
    void save() {
        if (!folder()) return;
        // Closes the last row, after which _y is the full height.
        newRow();
        nx::Image sheet(_width, _y);
        for (std::size_t i = 0; i < sheet.rgba.size(); i += 4) std::copy_n(&_ground.r, 4, &sheet.rgba[i]);
        for (Spot& spot : _spots) {
            // The blend below adds the colour without scaling it by alpha, so the picture must
            // have it multiplied in beforehand.
            nx::prepareForCard(spot.image);
            // A picture wider than the sheet is cut off at the right edge; without that limit it
            // would run into the next line of pixels.
            for (int y = 0; y < spot.image.height; ++y)
                for (int x = 0; x < std::min(spot.image.width, _width - spot.x); ++x) {
                    const std::uint8_t* from =
                        &spot.image.rgba[(static_cast<std::size_t>(y) * spot.image.width + x) * 4];
                    std::uint8_t* to = &sheet.rgba[(static_cast<std::size_t>(spot.y + y) * _width + spot.x + x) * 4];
                    // Colour 100 with alpha 128 over a ground of 43 gives 100 + 21 = 121. The
                    // ground's own alpha stays.
                    for (int c = 0; c < 3; ++c)
                        to[c] = static_cast<std::uint8_t>(from[c] + to[c] * (255 - from[3]) / 255);
                }
        }
        nx::writePng(sheet, folder() + std::string("/") + _name + ".png");
    }

private:
    static constexpr int GAP = 12;
    struct Spot {
        nx::Image image;
        int x, y;
    };
    std::string _name;
    int _width, _x = GAP, _y = GAP, _row = 0;
    nx::Color _ground;
    std::vector<Spot> _spots;
};
