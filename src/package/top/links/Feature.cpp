// The links that lead through the city and out of it.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/top/links/SceneLinks.h"

namespace corvanth {

// Ties each link type to a function of SceneLinks; the lambdas only unpack the link's numbers.
void linksFeature(FeatureRegistry& game) {
    using namespace LinkDefine;
    game.link(BUILD_CLICK_TIP, [](const LinkParam& type) { buildClickMenue(type.number()); });
    // Gives no land id, so the building is looked up by its type.
    game.link(BUILD_LEVUP_CLICK_TIP, [](const LinkParam& type) { buildLevupLink(type.number()); });
    // The numbers are, in this order, the building type, how many are wanted and the level to
    // reach.
    game.link(BUILD_LEVUP_MORE,
              [](const LinkParam& goal) { buildLevupMoreLink(goal.number(0), goal.number(1), goal.number(2)); });
    // The number here is a land id, not a building type.
    game.link(CITY_BUILD_JUMP, [](const LinkParam& land) { jumpToLand(land.number()); });
    game.link(CITY_RES_GET, [](const LinkParam&) { getCityRes(); });
    game.link(OUT_SEARCH, [](const LinkParam&) { outcitySearch(); });
    game.link(OUT_CITY, [](const LinkParam&) { leaveCity(); });
    game.link(CHANGE_SCENE_CLICK_TIP, [](const LinkParam&) { showWorld(); });
}

}  // namespace corvanth
