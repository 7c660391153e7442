// The timed buffs.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/buff/view/BuffView.h"

namespace corvanth {

// Registers the controller with its protocol and the buff view, and lets the CityBuff option of a
// building open that view, whichever building it is.
void buffFeature(FeatureRegistry& game) {
    game.controller<BuffController>({.id = 24, .protocol = {"BuffProtocol"}});
    game.screens<BuffView>(PANEL);
    game.buildOption(BUILD_OPT_TYPE::CityBuff, [](CityBuildBaseVo&) { ctrl<BuffController>().openBuffView(); });
}

}  // namespace corvanth
