#include "server/features/realm/MapObject.h"

#include "server/World.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/Realm.h"

namespace corvanth {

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

void MapObject::setAlarm(double time, std::function<void()> work) {
    stopAlarm();
    if (_isOnMap) _alarm = world.clock.at(time, [kept = shared_from_this(), work = std::move(work)] { work(); });
}

void MapObject::stopAlarm() { world.clock.cancel(std::exchange(_alarm, {})); }

void MapObject::vanish() { world.state<Realm>().remove(*this); }

}  // namespace corvanth
