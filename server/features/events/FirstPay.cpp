/*
 * Adds up what the player pays and gives out gifts one at a time, in the order of their keys. Each
 * recharge raises _fen and sends the current gift; a claim raises _taken, which brings up the
 * next. Claims do not lower _fen, so one large payment can earn several gifts in turn.
 */
#include "server/features/events/FirstPay.h"

#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

using namespace ActivityDefine;

// _taken is also the key of the last gift taken, so the keys must run 1, 2, 3 without gaps: with
// _taken at 1 this looks for row 2. Null means that none is left.
const FirstPayRow* FirstPay::nextGift() const {
    return content(_player.world).getConfig<FirstPayRow>().find(_taken + 1);
}

bool FirstPay::isEarned() const { return nextGift() && _fen >= nextGift()->yuan * FEN_A_YUAN; }

void FirstPay::tellGift(const FirstPayRow& gift, CLAIM_STATE state) const {
    _player.send(SC_OPEN_SERVER_RECHARGE{.id = gift.key,
                                         .ui_type = gift.key,
                                         .cost = gift.worth,
                                         .gift_name = gift.name.id,
                                         .state = state,
                                         .amount = gift.yuan,
                                         .award_list = toItems(gift.awards)});
}

void FirstPay::tell() const {
    if (const FirstPayRow* gift = nextGift()) tellGift(*gift, isEarned() ? CLAIMABLE : OPEN);
}

void FirstPay::claim(int entry) {
    const FirstPayRow& gift = rowAsked<FirstPayRow>(_player.world, entry);
    refuseUnless(entry > _taken, REFUSED::ALREADY_CLAIMED);
    refuseUnless(&gift == nextGift() && isEarned(), REFUSED::NOT_YET_EARNED);
    ++_taken;
    award(_player, gift.awards, SOURCE_OPEN_SERVER_RECHARGE);
    if (nextGift()) return tell();
    // With no next gift tell() would send nothing, so the last one is sent from here as claimed.
    tellGift(gift, CLAIMED);
    _player.state<King>().set(KING_IS_FIRST_PAY, 0);
}

void FirstPay::onRecharged(const Deed::Recharged& deed) {
    _fen += deed.fen;
    tell();
}

KEPT_KIND(FirstPay)

}  // namespace corvanth
