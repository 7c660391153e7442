// An alliance's arrow tower. It shoots at whoever attacks a garrison in its territory, and its guards shoot along.
#pragma once

#include "server/Saved.h"
#include "server/features/march/March.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

class ArrowTower : public GuildBuilding {
public:
    void saveKind(SaveWriter& out) const override;

    using GuildBuilding::GuildBuilding;

    int attack() const {
        constexpr int ALONE = 2000, OF_A_GUARD = 10;  // a tenth of what he would do in the garrison itself
        std::int64_t guards = 0;
        for (const March* troop : garrison()) guards += countOf(troop->troop.soldiers);
        return ALONE + OF_A_GUARD * static_cast<int>(guards);
    }

private:
    int state() const override {
        return isBuilt() ? SceneDefine::GUILD_BUILD_STATE::DEFENDING : GuildBuilding::state();
    }
    std::vector<pt_attr> values(Player&) const override {
        using namespace BUILD_INFO_TYPE;
        return {{TOWER_VALUE, value()}, {TOWER_MOST, row.total_value}, {TOWER_ATTACK, attack()}};
    }
    SAVED_KIND(GuildBuilding)
};

}  // namespace corvanth
