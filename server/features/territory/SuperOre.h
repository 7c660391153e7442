// An alliance's mine. All members gather there at once, safe from attack, until it is bare.
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/features/king/King.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

class SuperOre : public GuildBuilding {
public:
    void saveKind(SaveWriter& out) const override;

    SuperOre(World& world, TilePos tile, Guild& guild, const GuildBuildRow& row);

    void onMarchLeaves(March& march) override;
    void onGatheringChanged() override { replan(); }

private:
    struct Gatherer {
        double gathered = 0, speed = 0, load = 0;
    };

    int state() const override;
    std::int64_t listedValue() const override;
    std::vector<pt_attr> values(Player& viewer) const override;
    void employ(const std::vector<March*>& troops) override;
    void account() override;
    void onShiftEnds();

    double gainOf(const Gatherer& gatherer) const;  // since the last account
    double left() const;
    double joinedSpeed() const;

    const MoneyType _resource;
    double _amount, _accountedAt = 0;
    std::map<Id64, Gatherer> _gatherers;  // by march
    SAVED_KIND(GuildBuilding, _amount, _accountedAt, _gatherers)
};

}  // namespace corvanth
