/*
 * Shows a plain list of targets, pays them when claimed and sends each one that moves. Fund is the
 * same list behind a purchase: its targets are locked until the player has the VIP level and pays
 * gold. Both share _targets, so claims and counting work alike for them.
 */
#include "server/features/events/TargetList.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {
namespace {

constexpr int TEXT_ALREADY_BOUGHT = 518900;

}  // namespace

TargetList::TargetList(Player& player, const ActivityRow& row)
    : Activity(player, row), _targets(targetsOf(player, row.key)) {}

void TargetList::tell() const {
    SC_ACTIVITY_YUNYING_PROGRESS_INFO info{_row.key, _row.type};
    for (const Target& target : _targets) info.list.push_back(target.describe());
    _player.send(info);
}

void TargetList::claim(int entry) {
    Target& target = targetAsked(_targets, entry);
    target.claim(_player, SOURCE_ITEM_ACTIVITY);
    // Sent after the claim, so that it carries the claimed state.
    tellChange(target);
}

void TargetList::onCounted(const Deed::Counted& deed) {
    for (Target& target : _targets)
        if (target.count(deed)) tellChange(target);
}

void TargetList::tellChange(const Target& target) const {
    _player.send(SC_ACTIVITY_YUNYING_PROGRESS_UPDATE{_row.key, _row.type, {target.describe()}});
}

Fund::Fund(Player& player, const ActivityRow& row) : TargetList(player, row) {
    // Locked targets go on counting, so what is done before the purchase is not lost.
    for (Target& target : _targets) target.setLocked(true);
}

void Fund::tell() const {
    const int vip = systemParam(_player.world, Params::FUND_VIP_LEVEL);
    const int price = systemParam(_player.world, Params::FUND_PRICE);
    _player.send(SC_GROWTH_FUND_BUY_STATE{_row.key, _isBought, vip, price});
    TargetList::tell();
}

void Fund::buy() {
    const int vip = systemParam(_player.world, Params::FUND_VIP_LEVEL);
    const int price = systemParam(_player.world, Params::FUND_PRICE);
    refuseUnless(!_isBought, TEXT_ALREADY_BOUGHT);
    // The VIP level is checked before any gold is taken.
    refuseUnless(_player.state<King>().get(KING_VIP_LEVEL) >= vip, Texts::VIP_TOO_LOW);
    pay(_player, inGold(price));
    _isBought = true;
    // Targets already full become claimable at this point, so the whole list is sent again below.
    for (Target& target : _targets) target.setLocked(false);
    tell();
}

KEPT_KIND(TargetList)
KEPT_KIND(Fund)

}  // namespace corvanth
