// What is built of the heroes.
#include "core/FeatureRegistry.h"
#include "package/hero/HeroController.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

void heroFeature(FeatureRegistry& game) {
    game.controller<HeroController>();
    game.link(LinkDefine::HERO_VIEW, [](const LinkParam&) { ctrl<HeroController>().openHeroView(); });
}

}  // namespace corvanth
