/*
 * Keeps a member's points and donation counts, and has his guild, if any, tell him when they
 * change. Resource donations come back one at a time: one clock entry runs while the count is
 * below MOST_DONATIONS, and _nextDonationAt is 0 when none runs. A payment is checked before it is
 * taken, so a refused one changes nothing.
 */
#include "server/features/guild/Membership.h"

#include "config/Params.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildRules.h"

namespace corvanth {

using GuildDefine::MOST_DONATIONS;

void Membership::addPoints(std::int64_t amount) {
    _points += amount;
    tell();
}

// A negative amount is refused too, since payPoints would turn it into a gain.
void Membership::checkPoints(std::int64_t amount) const {
    refuseUnless(amount >= 0 && amount <= _points, GUILD_TEXT::NO_POINTS);
}

void Membership::payPoints(std::int64_t amount) {
    checkPoints(amount);
    addPoints(-amount);
}

void Membership::useDonation() {
    // The wait starts on leaving the full count; below that an entry is already running.
    if (_donations-- == MOST_DONATIONS) awaitDonation();
    tell();
}

void Membership::awaitDonation() {
    World& world = _player.world;
    _nextDonationAt = world.clock.seconds() + systemParam(world, Params::DONATION_SECONDS);
    _nextDonation = world.clock.at(_nextDonationAt, errand<&Membership::regainDonation>(_player));
}

void Membership::regainDonation() {
    _nextDonationAt = 0;
    if (++_donations < MOST_DONATIONS) awaitDonation();
    tell();
}

void Membership::refillDonations() {
    _donations = MOST_DONATIONS;
    _nextDonationAt = 0;
    // A regain still due would lift the count above MOST_DONATIONS.
    _player.world.clock.cancel(_nextDonation);
    tell();
}

void Membership::setCoinDonations(int count) {
    if (std::exchange(_coinDonations, count) != count) tell();
}

bool Membership::isPresent() const { return _player.isLord() ? !leftAt : _player.isOnline(); }

void Membership::tell() const {
    if (const Guild* guild = guildOf(_player)) guild->tellSummary(_player);
}

bool isActiveLord(Player& member) { return member.isLord() && member.state<Membership>().isPresent(); }

KEPT(Player, Membership)

}  // namespace corvanth
