/*
 * Raises the monarch's level from the experience he gains, or sets it outright. Both ways store
 * level, experience and power through reach before the new level is announced.
 */
#include "server/features/monarch/Experience.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "config/rows/KingRows.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"

namespace corvanth {
namespace {

void reach(Player& player, const KingLevelRow& level, std::int64_t exp) {
    King& king = player.state<King>();
    king.set(KING_MAX_EXP, level.exp);
    // The cap matters at the highest level, where further experience no longer buys a level.
    king.set(KING_EXP, std::min<std::int64_t>(exp, level.exp));
    king.set(KING_LEVEL, level.key);
    king.setPower(KING_KING, level.fight);
}

}  // namespace

void gainKingExp(Player& player, std::int64_t exp) {
    if (exp <= 0) return;
    const auto& levels = content(player.world).getConfig<KingLevelRow>();
    const King& king = player.state<King>();
    const int before = static_cast<int>(king.get(KING_LEVEL));
    int level = before;
    std::int64_t held = king.get(KING_EXP) + exp;
    // If levels 1 and 2 need 100 and 200, a gain of 350 from nothing leads to level 3 with 50
    // left.
    for (; level < levels.count() && held >= levels.require(level).exp; ++level) held -= levels.require(level).exp;

    player.send(SC_KING_ADD_ATTR{{{KING_ADD_EXP, std::min<std::int64_t>(exp, Bag::MOST)}}});
    reach(player, levels.require(level), held);
    // Each level passed gives its own gift and announcement, even when one gain skips several.
    for (int reached = before + 1; reached <= level; ++reached) {
        awardGift(player, levels.require(reached).gift_id, SOURCE_ITEM_MONARCH_UP);
        player.world.announce(Deed::KingLevelled{player, reached});
    }
}

void setKingLevel(Player& player, int level) {
    // Must be read before reach overwrites the level.
    const bool rises = level > player.state<King>().get(KING_LEVEL);
    reach(player, content(player.world).getConfig<KingLevelRow>(level), 0);
    if (rises) player.world.announce(Deed::KingLevelled{player, level});
}

}  // namespace corvanth
