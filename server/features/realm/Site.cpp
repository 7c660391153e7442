/*
 * Copies a player's name and alliance into a site, knows friends by owner or guild, and finds the
 * type by which reports name the place.
 */
#include "server/features/realm/Site.h"

#include "config/defines/EmailDefine.h"
#include "server/features/king/Allegiance.h"

namespace corvanth {

Id64 Site::ownerId() const { return owner ? owner->id : Id64{}; }

void Site::setOwner(Player* player) {
    owner = player;
    // With no player the guild and names set before stay, so a guild can hold a site without an
    // owner.
    if (!player) return;
    const Allegiance& side = player->state<Allegiance>();
    guild = side.guild;
    guildTag = side.tag;
    name = player->name;
}

bool Site::isFriendOf(Player& player) const {
    // A player without a guild would match a site without one if an empty guild were not ruled out
    // first.
    return owner == &player || (guild && guild == player.state<Allegiance>().guild);
}

int mapTypeOf(const Site& site) {
    using namespace SceneDefine;
    if (site.isCity()) return EmailDefine::CITY;
    if (site.isField()) return site.subType;
    if (site.type == World_SCENE_OBJ_TYPE::MONSTER_TYPE) return EmailDefine::STRONG_HOLD;
    switch (site.subType) {
        case GUILD_BUILD_SUB_TYPE::WOOD:
            return EmailDefine::GUILD_WOOD;
        case GUILD_BUILD_SUB_TYPE::FOOD:
            return EmailDefine::GUILD_FOOD;
        case GUILD_BUILD_SUB_TYPE::STONE:
            return EmailDefine::GUILD_STONE;
        case GUILD_BUILD_SUB_TYPE::IRON:
            return EmailDefine::GUILD_IRON;
        default:
            return EmailDefine::GUILD_FORTRESS;
    }
}

}  // namespace corvanth
