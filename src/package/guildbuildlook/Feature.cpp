// The screens of alliance buildings.
#include "core/FeatureRegistry.h"
#include "package/guildbuildlook/GuildBuildLookController.h"
#include "package/guildbuildlook/view/GuildBuildCannonLookView.h"
#include "package/guildbuildlook/view/GuildBuildFortressFunView.h"
#include "package/guildbuildlook/view/GuildBuildFortressLookView.h"
#include "package/guildbuildlook/view/GuildBuildResLookView.h"
#include "package/guildbuildlook/view/GuildBuildStorehouseLookView.h"
#include "package/guildbuildlook/view/GuildBuildTowerLookView.h"
#include "package/guildbuildlook/view/GuildWarehouseStorageView.h"
#include "package/guildbuildlook/view/LookOtherGuildBuildFuncView.h"

namespace corvanth {

// Registers one controller for all eight screens of alliance buildings. They are handed over in
// two calls, first the five whose names end in LookView, then the remaining three; a new screen
// needs its include and a place in either list.
void guildbuildlookFeature(FeatureRegistry& game) {
    game.controller<GuildBuildLookController>();
    game.screens<GuildBuildFortressLookView, GuildBuildResLookView, GuildBuildCannonLookView, GuildBuildTowerLookView,
                 GuildBuildStorehouseLookView>();
    // This feature sets up no links, so none of its screens is reached through a LinkDefine entry
    // made here.
    game.screens<GuildBuildFortressFunView, LookOtherGuildBuildFuncView, GuildWarehouseStorageView>();
}

}  // namespace corvanth
