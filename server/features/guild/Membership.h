// What a player has as a member. It goes with him from one alliance to the next.
//
//     player.state<Membership>().payPoints(price);
#pragma once

#include <cstdint>

#include "config/defines/GuildDefine.h"
#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Player;

class Membership {
public:
    explicit Membership(Player& player) : _player(player) {}

    std::int64_t points() const { return _points; }
    void addPoints(std::int64_t amount);
    void checkPoints(std::int64_t amount) const;  // both refuse when they do not suffice
    void payPoints(std::int64_t amount);

    int donations() const { return _donations; }  // of resources, that he may still make
    int nextDonationAt() const { return _nextDonationAt; }
    void useDonation();
    void refillDonations();
    int coinDonations() const { return _coinDonations; }  // today
    void setCoinDonations(int count);

    int leftAt = 0;  // when he last went offline; a lord counts as online unless he has one
    bool isPresent() const;

private:
    void awaitDonation();
    void regainDonation();
    void tell() const;

    Player& _player;
    std::int64_t _points = 0;
    int _donations = GuildDefine::MOST_DONATIONS, _nextDonationAt = 0, _coinDonations = 0;
    WorldClock::Entry _nextDonation;
    SAVED(leftAt, _points, _donations, _nextDonationAt, _coinDonations, _nextDonation)
};

bool isActiveLord(Player& member);

}  // namespace corvanth
