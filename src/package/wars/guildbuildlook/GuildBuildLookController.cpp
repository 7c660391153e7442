/*
 * Picks the screen that fits an alliance building and asks for the building's details. The request
 * leaves through GuildController, but the reply comes back to this controller, whose model files
 * it by template and fires an event with the template's id.
 */
#include "package/wars/guildbuildlook/GuildBuildLookController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/guildbuildlook/view/GuildBuildCannonLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildFortressFunView.h"
#include "package/wars/guildbuildlook/view/GuildBuildFortressLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildResLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildStorehouseLookView.h"
#include "package/wars/guildbuildlook/view/GuildBuildTowerLookView.h"
#include "package/wars/guildbuildlook/view/GuildWarehouseStorageView.h"
#include "package/wars/guildbuildlook/view/LookOtherGuildBuildFuncView.h"

namespace corvanth {

void GuildBuildLookController::reqGuildBuildGet(const AllianceBaseVo& building) const {
    // Must come before the request: it drops details held for another object of the same template,
    // so isTold is false for that template until the new reply is in.
    getModel().lookAt(building.getBuildTID(), building.getId());
    ctrl<GuildController>().reqGuildBuildGet(building.getId());
}

void GuildBuildLookController::openGuildBuildLookView(AllianceBaseVo& building) const {
    // The screens receive shared ownership, so the record stays alive as long as one of them holds
    // it.
    const std::shared_ptr<AllianceBaseVo> record = shareOf(building);
    // These are separate tests and not a chain, so a building that passes none of them opens
    // nothing.
    if (building.isFortress()) Game->UI.openUI<GuildBuildFortressLookView>(nullptr, record);
    if (building.isResBuildType()) Game->UI.openUI<GuildBuildResLookView>(nullptr, record);
    if (building.isCannon()) Game->UI.openUI<GuildBuildCannonLookView>(nullptr, record);
    if (building.isTower()) Game->UI.openUI<GuildBuildTowerLookView>(nullptr, record);
    if (building.isStorehouse()) Game->UI.openUI<GuildBuildStorehouseLookView>(nullptr, record);
}

void GuildBuildLookController::openGuildBuildFortressFunView(const AllianceBaseVo& building) const {
    // The player's own alliance gets a screen that takes no building; for another alliance's, the
    // building is passed along.
    if (building.getIsSelfGuild())
        Game->UI.openUI<GuildBuildFortressFunView>(nullptr);
    else
        Game->UI.openUI<LookOtherGuildBuildFuncView>(nullptr, building);
}

void GuildBuildLookController::openGuildWarehouseStorageView(const AllianceBaseVo& storehouse,
                                                             Warehouse::Errand openType) const {
    // Passes the position and the errand, not the building itself.
    Game->UI.openUI<GuildWarehouseStorageView>(nullptr, storehouse.getPosition(), openType);
}

}  // namespace corvanth
