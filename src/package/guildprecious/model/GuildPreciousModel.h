// The alliance's treasure hall, as far as the overview needs it.
#pragma once

#include <algorithm>

#include "core/mvc/BaseModel.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class GuildPreciousModel : public BaseModel {
public:
    // Replaces the whole answer at once, so the getters below speak of the same message.
    void parseServerData(const SC_GUILD_PRECIOUS_INFO& info) { _info = info; }

    int getRefreshEndTime() const { return _info.refresh_end_time; }
    int getOpenCount() const { return _info.open_count; }
    int getHelpCount() const { return _info.help_count; }
    // True if at least one treasure has type 1 and state 1 or 2. Type 1 in state 3 does not count,
    // nor does type 2 in state 1, and an empty list gives false.
    bool getIsCanTapPrecious() const {
        return std::ranges::any_of(_info.precious_list, [](const pt_guild_precious_data& treasure) {
            return treasure.type == TO_OPEN && treasure.state >= 1 && treasure.state <= LAST_OPENABLE_STATE;
        });
    }

private:
    static constexpr int TO_OPEN = 1, LAST_OPENABLE_STATE = 2;

    SC_GUILD_PRECIOUS_INFO _info;
};

}  // namespace corvanth
