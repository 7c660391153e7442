// The screens of alliance buildings.
#include "core/FeatureRegistry.h"
#include "package/wars/guildbuildlook/GuildBuildLookController.h"
#include "package/wars/guildbuildlook/view/GuildBuildCannonLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildFortressFunView.h"
#include "package/wars/guildbuildlook/view/GuildBuildFortressLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildResLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildStorehouseLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildTowerLookView.h"
#include "package/wars/guildbuildlook/view/GuildWarehouseStorageView.h"
#include "package/wars/guildbuildlook/view/LookOtherGuildBuildFuncView.h"

namespace corvanth {

// Registers the controller under id 33 and the screens in two groups: those for looking at a
// building or its storage as PANEL, the two function screens as DIALOG. A screen for a further
// kind of building needs an entry here and also a test in openGuildBuildLookView, which picks the
// screen.
void guildbuildlookFeature(FeatureRegistry& game) {
    game.controller<GuildBuildLookController>({.id = 33});
    game.screens<GuildBuildFortressLookView, GuildBuildResLookView, GuildBuildCannonLookView, GuildBuildTowerLookView,
                 GuildBuildStorehouseLookView, GuildWarehouseStorageView>(PANEL);
    game.screens<GuildBuildFortressFunView, LookOtherGuildBuildFuncView>(DIALOG);
}

}  // namespace corvanth
