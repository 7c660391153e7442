/*
 * Checks a typed gift code against the config and pays its awards once to each player. Wrong
 * guesses are timed for each player, and too many in a short while block further tries. The
 * redeemers are kept by the key of the code, and their number also serves for its limit.
 */
#include "server/features/events/GiftCodes.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "config/rows/ActivityRows.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

constexpr int WRONG_TRIES = 5, WITHIN_SECONDS = 60;

// As people type: in either case, and with stray blanks.
const GiftCodeRow* findCode(World& world, std::string code) {
    // The input becomes capitals without blanks, so a code in the config must be written that way
    // to be found.
    std::erase(code, ' ');
    for (char& letter : code)
        if (letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
    for (const GiftCodeRow& row : content(world).getConfig<GiftCodeRow>())
        if (row.code == code) return &row;
    return nullptr;
}

}  // namespace

CODE_STATE GiftCodes::redeem(Player& player, std::string code) {
    World& world = player.world;
    std::vector<double>& tries = _wrongTries[player.id];
    // Wrong tries at 100, 110, 120, 130 and 140 block even a right code at 150. At 160 the first
    // one drops out and four remain. Blocked tries are not recorded, so they do not prolong the
    // wait.
    std::erase_if(tries, [&](double time) { return time + WITHIN_SECONDS <= world.clock.now(); });
    if (std::ssize(tries) >= WRONG_TRIES) return CODE_TOO_MANY_TRIES;

    const GiftCodeRow* gift = findCode(world, std::move(code));
    if (!gift) {
        tries.push_back(world.clock.now());
        return CODE_WRONG;
    }
    std::set<Id64>& redeemers = _redeemers[gift->key];
    if (redeemers.contains(player.id)) return CODE_USED;
    // Zero days or a zero limit means no such bound.
    if (gift->days && world.calendar.daysOpen() >= gift->days) return CODE_EXPIRED;
    if (gift->limit && std::ssize(redeemers) >= gift->limit) return CODE_USED_UP;
    redeemers.insert(player.id);
    award(player, gift->awards, SOURCE_ACTIVATION_CODE);
    return CODE_REDEEMED;
}

KEPT(World, GiftCodes)

}  // namespace corvanth
