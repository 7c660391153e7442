/*
 * Supplies what the kinds of map objects share: default answers to marches, the list of visitors,
 * news to onlookers and the single alarm. Alarms and news work only while the object is on the
 * map.
 */
#include "server/features/realm/MapObject.h"

#include "server/Saving.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/Realm.h"

namespace corvanth {

std::int64_t savedName(const MapObject& object) { return object.id(); }
MapObject* findSaved(SaveReader& in, std::int64_t name, const MapObject*) {
    return in.world.state<Realm>().find(static_cast<int>(name));
}

// A kind that does not override this cannot be marched against.
void MapObject::checkMarch(const March&) const { throw Refusal{REFUSED::BAD_REQUEST}; }

void MapObject::receive(March& march) { world.state<Marches>().sendHome(march); }

Findings MapObject::scout() const {
    Findings findings;
    for (const March* march : garrison()) findings.troops.push_back(march->troop);
    return findings;
}

std::vector<Player*> MapObject::watchers() const {
    Player* owner = site().owner;
    return owner ? std::vector{owner} : std::vector<Player*>{};
}

// The set is ordered by id, so "oldest first" relies on ids that rise. The result is a separate
// list, so a caller may send marches home while looping over it.
std::vector<March*> MapObject::visitors() const {
    std::vector<March*> marches;
    for (const Id64 march : _visitors) marches.push_back(world.state<Marches>().find(march));
    return marches;
}

std::vector<March*> MapObject::garrison() const {
    std::vector<March*> marches = visitors();
    std::erase_if(marches, [](const March* march) { return !march->isStaying(); });
    return marches;
}

void MapObject::changed() {
    if (!_isOnMap) return;
    world.state<Realm>().tellChange(*this);
    world.announce(Deed::ObjectChanged{*this});
}

// Replaces the alarm that was set before. Off the map it merely cancels that one.
void MapObject::setAlarm(double time, WorldClock::Work work) {
    stopAlarm();
    if (_isOnMap) _alarm = world.clock.at(time, std::move(work));
}

void MapObject::stopAlarm() { world.clock.cancel(std::exchange(_alarm, {})); }

void MapObject::vanish() { world.state<Realm>().remove(*this); }

}  // namespace corvanth
