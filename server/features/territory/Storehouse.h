// An alliance's storehouse. Carts bring a member's resources, which nobody can rob there, and fetch them again.
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/features/king/King.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

// Weighted, in whichever storehouse.
struct StoredToday {
    std::int64_t amount = 0;
};

class Storehouse : public GuildBuilding {
public:
    void saveKind(SaveWriter& out) const override;

    using GuildBuilding::GuildBuilding;

    void checkMarch(const March& march) const override;
    void onMarchSetsOut(March& march) override;
    void receive(March& march) override;
    void onPulledDown() override;

    SC_REQUEST_STORE_PANEL describePanel(Player& member) const;
    Money goodsOf(const Player& member) const;
    void store(Player& member, const Money& goods);
    void giveBack(Player& member);  // at once, all that he has here

private:
    struct Deposit {
        Money goods;
        int since = 0;
    };

    int state() const override;
    std::int64_t listedValue() const override;
    std::vector<pt_attr> values(Player& viewer) const override;
    std::vector<pt_guild_store_data> stores() const override;
    void employ(const std::vector<March*>& troops) override { sendHome(troops); }

    std::int64_t weightOnTheWay(const Player& member) const;
    void checkStoring(Player& member, const Money& goods) const;
    Money takeOut(Player& member, Money goods);

    std::map<Id64, Deposit> _deposits;  // none is empty
    SAVED_KIND(GuildBuilding, _deposits)
};

}  // namespace corvanth
