// One run of one event, for one player. Each panel that keeps something has a class of its own.
#pragma once

#include <vector>

#include "config/defines/ActivityDefine.h"
#include "config/rows/ActivityRows.h"
#include "protocol/ActivityProtocol.h"
#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/feats/Feats.h"

namespace corvanth {

class World;
namespace Deed {
struct MonsterLooted;
struct Recharged;
}  // namespace Deed

class Activity {
public:
    Activity(Player& player, const ActivityRow& row);
    virtual ~Activity() = default;

    const ActivityRow& row() const { return _row; }
    virtual pt_yunying_info describe() const;  // its line in the list
    virtual bool isListed() const { return true; }
    virtual bool isDueAnew() const;
    virtual Awards unclaimed() const { return {}; }  // earned and not taken: it is mailed when the run ends

    virtual void tell() const {}  // what its page shows
    virtual void claim(int entry);

    virtual void onCounted(const Deed::Counted&) {}
    virtual void onLooted(const Deed::MonsterLooted&) const {}
    virtual void onRecharged(const Deed::Recharged&) {}
    virtual void onNewDay() {}

    virtual void save(SaveWriter& out) const;
    virtual void load(SaveReader& in);

protected:
    virtual int redCount() const { return 0; }

    Player& _player;
    const ActivityRow& _row;
    int _firstDay;
    SAVED(_firstDay)
};

// Runs follow each other from the day on which the world opened.
int firstDayOfRun(World& world, const ActivityRow& row);
void mailAwards(Player& player, const ActivityRow& row, const Awards& awards);

}  // namespace corvanth
