// The numbers of the two scenes: sizes and layers. Those of the world map, which the server shares, come with them.
#pragma once

#include <array>

#include "config/defines/WorldDefine.h"

namespace corvanth {

namespace SceneDefine {

inline constexpr int CITY_SCENE_TYPE = 0, WORLD_SCENE_TYPE = 1;

// The city's picture, in its own pixels; (0, 0) is the lower left corner. How far it zooms stands in GameScene.h.
inline constexpr int CITY_WIDTH = 6144, CITY_HEIGHT = 5820;
inline constexpr int CITY_BLOCK_WIDTH = 512, CITY_BLOCK_HEIGHT = 512;
inline constexpr int CITY_ARMYSQUARE_NUM = 8;

enum MapLayer {
    CITY_MAP_LAYER_FAR1 = 1,
    CITY_MAP_LAYER_FAR2,
    CITY_MAP_LAYER_FAR3,
    CITY_MAP_LAYER_MAP,
    CITY_MAP_LAYER_SURFACE1,
    CITY_MAP_LAYER_SURFACE2
};
struct CityMapLayer {
    MapLayer layer;
    int zOrder, resId;
};
inline constexpr std::array<CityMapLayer, 4> CITY_MAP_LAYER{{{CITY_MAP_LAYER_FAR1, 10, 50},
                                                             {CITY_MAP_LAYER_MAP, 101, 101},
                                                             {CITY_MAP_LAYER_SURFACE1, 103, 102},
                                                             {CITY_MAP_LAYER_SURFACE2, 102, 103}}};

// What lies over what in a scene, and within its layers of buildings and of labels
namespace SceneZOrders {
enum Order {
    Map = 0,
    BackEffect = 100,
    SceneRenderObjects = 200,
    FrontEffect = 300,
    SkyLayer = 400,
    SeneUILayer = 500
};
}
namespace CITY_BUILD_ZORDER {
enum Order { Back = 100, Body = 200, Front = 300, UI = 400 };
}
namespace MoveEffectType {
enum Type { GoBackRepeat = 0, GoOver = 1, GoStop = 2 };
}

}  // namespace SceneDefine
}  // namespace corvanth
