// The door to the alliance's treasure hall. Its requests and replies go through GuildController.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/people/guildprecious/model/GuildPreciousModel.h"

namespace corvanth {

class GuildPreciousController : public ControllerOf<GuildPreciousModel> {
public:
    // An award that waits goes before the tab asked for.
    void openGuildPreciousView(int tabIndex = GuildPreciousDefine::PRECIOUS_LIST) const;
    void openFromCity() const { openGuildPreciousView(getModel().getSceneGuildPreciousTabIndex()); }
};

}  // namespace corvanth
