// The links that lead through the city and out of it.
#include "core/FeatureRegistry.h"
#include "package/common/items/PropsController.h"

namespace corvanth {
namespace {

const PropsController& props() { return ctrl<PropsController>(); }

}  // namespace

void itemsFeature(FeatureRegistry& game) {
    game.controller<PropsController>({.id = 11});

    using namespace LinkDefine;
    game.link(BUILD_CLICK_TIP, [](const LinkParam& type) { props().buildClickMenue(type.number()); });
    game.link(BUILD_LEVUP_CLICK_TIP, [](const LinkParam& type) { props().buildLevupLink(type.number()); });
    game.link(BUILD_LEVUP_MORE, [](const LinkParam& goal) {
        props().buildLevupMoreLink(goal.number(0), goal.number(1), goal.number(2));
    });
    game.link(CITY_BUILD_JUMP, [](const LinkParam& land) { props().jumpToLand(land.number()); });
    game.link(CITY_RES_GET, [](const LinkParam&) { props().getCityRes(); });
    game.link(OUT_SEARCH, [](const LinkParam&) { props().outcitySearch(); });
    game.link(OUT_CITY, [](const LinkParam&) { props().leaveCity(); });
    game.link(CHANGE_SCENE_CLICK_TIP, [](const LinkParam&) { props().showWorld(); });
    game.link(WEAK_LORD, [](const LinkParam&) { props().showWeakLord(); });
}

}  // namespace corvanth
