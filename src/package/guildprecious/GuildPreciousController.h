// The alliance's treasure hall, as far as the overview needs it.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/guildprecious/model/GuildPreciousModel.h"

namespace corvanth {

class GuildPreciousController : public ControllerOf<GuildPreciousModel> {
protected:
    void registerSocketHandler() override { listen(&GuildPreciousController::onSCInfo); }

private:
    void onSCInfo(const SC_GUILD_PRECIOUS_INFO& msg) { getModel().parseServerData(msg); }
};

}  // namespace corvanth
