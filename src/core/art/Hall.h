// The one building that all houses of the game are made of: stone base, timber walls, curved roofs with raised corners.
#pragma once

#include "core/art/Isometric.h"

namespace corvanth {

struct Hall {
    enum class Wall { LACQUER, PLASTER, WOOD, STONE } wall = Wall::LACQUER;
    float w = 100, d = 80;  // of the walls, along x and y
    float h = 40;           // of the lowest storey
    int storeys = 1;
    nx::Color roof{74, 90, 99, 255};
    int grade = 1;   // 1 to 4: how rich it is
    float base = 0;  // height of the stone base; 0 takes what suits

    float baseHeight() const;
    float totalHeight() const;  // with its roof
    float reach() const;        // how far roof and base stand out beyond the walls
};

void drawHall(Isometric& pen, const Hall& hall, Spot at = {});
// The hall on a massive stone tower, with a gate when it is wide.
void drawTower(Isometric& pen, const Hall& hall, Spot at, float height);
// Half of the walls around a small city: the far ones, or the near ones with their gate.
void drawRampart(Isometric& pen, float half, bool near);
void drawWallPiece(Isometric& pen, Spot middle, float length);  // of a city's wall, along x
void drawYard(Isometric& pen, float half);
// A piece of a long city wall around the point: along x when it is wider than deep, else along y.
void drawCityWall(Isometric& pen, float w, float d, float h);

}  // namespace corvanth
