// The door to the screens of alliance buildings on the map. Their requests and replies go through GuildController.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/wars/guildbuildlook/model/GuildBuildLookModel.h"

namespace corvanth {

class AllianceBaseVo;

class GuildBuildLookController : public ControllerOf<GuildBuildLookModel> {
public:
    void reqGuildBuildGet(const AllianceBaseVo& building) const;
    void onSCGuildBuildTroops(const SC_GUILD_BUILD_TROOPS& detail) const { getModel().initGuildBuildInfo(detail); }

    void openGuildBuildLookView(AllianceBaseVo& building) const;
    void openGuildBuildFortressFunView(const AllianceBaseVo& building) const;
    void openGuildWarehouseStorageView(const AllianceBaseVo& storehouse, Warehouse::Errand openType) const;
};

}  // namespace corvanth
