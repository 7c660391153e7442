// The door to the screens of alliance buildings on the map. Their requests go through GuildController.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/wars/guildbuildlook/model/GuildBuildLookModel.h"

namespace corvanth {

class AllianceBaseVo;

class GuildBuildLookController : public ControllerOf<GuildBuildLookModel> {
public:
    void reqGuildBuildGet(const AllianceBaseVo& building) const;

    void openGuildBuildLookView(AllianceBaseVo& building) const;
    void openGuildBuildFortressFunView(const AllianceBaseVo& building) const;
    void openGuildWarehouseStorageView(const AllianceBaseVo& storehouse, Warehouse::Errand openType) const;

protected:
    void registerSocketHandler() override { listen(&GuildBuildLookController::onSCGuildBuildTroops); }

private:
    void onSCGuildBuildTroops(const SC_GUILD_BUILD_TROOPS& detail) { getModel().initGuildBuildInfo(detail); }
};

}  // namespace corvanth
