// How buildings and the city around them are drawn: bodies, the animations beside them, scenery that stands or moves.
#pragma once

#include <array>
#include <optional>

#include "config/Row.h"

namespace corvanth {

// One animation beside a building, relative to its anchor.
struct EffectPlacement {
    EffectID id;
    int x = 0, y = 0;
    double scaleX = 1, scaleY = 1;  // a negative x mirrors
    double rotate = 0;              // degrees, clockwise
    int order = 0;                  // below 0 behind the body
    int isBack = 0, state = 0;
    int dir = 1;
};
BOOST_DESCRIBE_STRUCT(EffectPlacement, (), (id, x, y, scaleX, scaleY, rotate, order, isBack, state, dir))

// A building type's look from a level on. What a higher level leaves out it takes from level 1.
struct BuildFigureRow {
    static constexpr std::string_view TABLE = "build_figure";
    int key = 0;
    BuildingTypeID type;
    int level = 1;
    std::optional<EffectID> BodyEffectId;  // 0 draws no body
    int NamePosX = 0, NamePosY = 150;
    int BarPosY = 0;
    std::array<int, 4> TouchArea{-100, -100, 200, 200};  // x, y, width, height
    int Order = 0;
    std::vector<EffectPlacement> State0EffectList, State2EffectList, State3EffectList, State5EffectList;
};
BOOST_DESCRIBE_STRUCT(BuildFigureRow, (),
                      (type, level, BodyEffectId, NamePosX, NamePosY, BarPosY, TouchArea, Order, State0EffectList,
                       State2EffectList, State3EffectList, State5EffectList))

// Scenery at a fixed place of the city picture.
struct CityEffectRow {
    static constexpr std::string_view TABLE = "maincity_effect";
    int key = 0;
    EffectID id;
    int x = 0, y = 0;
    double scaleX = 1, scaleY = 1;
    double rotate = 0;
    int order = 1;  // above 0 in front of the buildings
    int isBack = 0, state = 0;
    int dir = 4;
};
BOOST_DESCRIBE_STRUCT(CityEffectRow, (), (id, x, y, scaleX, scaleY, rotate, order, isBack, state, dir))

// The same for the fires of a burning city.
struct CityFireRow : CityEffectRow {
    static constexpr std::string_view TABLE = "maincity_catchfire";
};
BOOST_DESCRIBE_STRUCT(CityFireRow, (CityEffectRow), ())

// Scenery that travels along a path: people, carts, birds, clouds.
struct CityMoveEffectRow {
    static constexpr std::string_view TABLE = "maincity_move_effect";
    int key = 0;
    EffectID id;
    int x = 0, y = 0;
    double scaleX = 1, scaleY = 1;
    double rotate = 0;
    int order = 1;
    int isBack = 0;
    int dir = 4;
    int hasDir = 1, needRotate = 0;
    int moveType = 0;  // MoveEffectType
    double interval = 0;
    int num = 1;
    double bornInterval = 1;
    int posRand = 0;
    double moveSpeed = 50;
    int moveSpeedRand = 0;
    int waitEffectId = 0;
    std::vector<std::array<int, 2>> pt_list;
};
BOOST_DESCRIBE_STRUCT(CityMoveEffectRow, (),
                      (id, x, y, scaleX, scaleY, rotate, order, isBack, dir, hasDir, needRotate, moveType, interval,
                       num, bornInterval, posRand, moveSpeed, moveSpeedRand, waitEffectId, pt_list))

// Where the soldiers of a training building stand on the drill ground, in the order in which they line up. The row is
// the building's type.
struct ArmySquareRow {
    static constexpr std::string_view TABLE = "maincity_army_square";
    int key = 0;
    std::vector<EffectPlacement> figures;  // in city pixels
};
BOOST_DESCRIBE_STRUCT(ArmySquareRow, (), (figures))

struct CityOffsetEntry {
    int id = 0;  // an effect, or 1 for the name plate and 2 for the signature
    double scale = 1;
    int x = 0, y = 0;
    double rotate = 0;
    int isBase = 0;
};
BOOST_DESCRIBE_STRUCT(CityOffsetEntry, (), (id, scale, x, y, rotate, isBase))

// A city model on the world map and what hangs on it.
struct PlayerCityOffsetRow {
    static constexpr std::string_view TABLE = "player_city_offset";
    int key = 0;
    EffectID dress;
    int lv = 0;
    int offsetx = 0, offsety = 0;
    double scale = 1;
    std::vector<CityOffsetEntry> effectList;
};
BOOST_DESCRIBE_STRUCT(PlayerCityOffsetRow, (), (dress, lv, offsetx, offsety, scale, effectList))

}  // namespace corvanth
