// The player's records, and more energy for him.
#include "core/FeatureRegistry.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/view/TipsGetPowrByCoinView.h"

namespace corvanth {

void globalFeature(FeatureRegistry& game) {
    game.controller<GlobalController>({.id = 7, .protocol = {"KingProtocol"}});
    game.screens<TipsGetPowrByCoinView>(DIALOG);
}

}  // namespace corvanth
