// A fortress or a cannon. Foes who beat its garrison stay and wear it down, until it falls or is taken back.
#pragma once

#include "server/Saved.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

class Fortification : public GuildBuilding {
public:
    void saveKind(SaveWriter& out) const override;

    using GuildBuilding::GuildBuilding;

    bool isFoeOf(Player& player) const override { return !isFriendly(player); }
    bool isHeldByFoes() const override { return holder(); }
    bool wantsWorkers() const override { return value() < row.total_value && !isHeldByFoes(); }
    void checkMarch(const March& march) const override;
    void receive(March& march) override;
    bool mayStay(const March& march) const override;
    std::vector<Player*> watchers() const override;

private:
    int state() const override;
    std::vector<pt_attr> values(Player& viewer) const override;
    void employ(const std::vector<March*>& troops) override;
    void onValueRunsOut() override;

    Player* holder() const;                 // the first of the foes in it
    bool isFriendly(Player& player) const;  // to whoever has it now
    bool isWonBy(March& attacker);
    void occupy(March& march);
    void writeToMembers(int mail, Player& foe) const;
    SAVED_KIND(GuildBuilding)
};

}  // namespace corvanth
