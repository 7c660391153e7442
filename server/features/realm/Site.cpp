#include "server/features/realm/Site.h"

#include "server/features/king/Allegiance.h"

namespace corvanth {

Id64 Site::ownerId() const { return owner ? owner->id : Id64{}; }

void Site::setOwner(Player* player) {
    owner = player;
    if (!player) return;
    const Allegiance& side = player->state<Allegiance>();
    guild = side.guild;
    guildTag = side.tag;
    name = player->name;
}

bool Site::isFriendOf(Player& player) const {
    return owner == &player || (guild && guild == player.state<Allegiance>().guild);
}

}  // namespace corvanth
