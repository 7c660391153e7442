// An alliance's arrow tower. It shoots at whoever attacks a garrison in its territory.
#pragma once

#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

class ArrowTower : public GuildBuilding {
public:
    static constexpr int ATTACK = 2000;

    using GuildBuilding::GuildBuilding;

private:
    int state() const override {
        return isBuilt() ? SceneDefine::GUILD_BUILD_STATE::DEFENDING : GuildBuilding::state();
    }
    std::vector<pt_attr> values(Player&) const override {
        using namespace BUILD_INFO_TYPE;
        return {{TOWER_VALUE, value()}, {TOWER_MOST, row.total_value}, {TOWER_ATTACK, ATTACK}};
    }
};

}  // namespace corvanth
