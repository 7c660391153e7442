// The slots of super gifts: drawn anew every hour, and each purchase brings a larger gift of the kind. Twice a day the
// first one is free.
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Player;
struct SuperGiftKind;
struct SuperGiftRow;
struct SuperGiftTier;
struct pt_super_gift_item;

class SuperGifts {
public:
    explicit SuperGifts(Player& player) : _player(player) {}

    void buy(int slot, int gift);
    void tellAll();  // and again when they change, as long as he plays

private:
    struct Slot {
        const SuperGiftRow* row = nullptr;
        int kind = 0, tier = 0;  // their places in the row and in the kind
        bool isSoldOut = false;
    };

    static const SuperGiftKind& kindOf(const Slot& slot);
    static const SuperGiftTier& tierOf(const Slot& slot);

    void keepUpToDate();
    void tellWhilePlayed();
    int latestFreeHour() const;
    bool isFree(int slot) const;
    pt_super_gift_item describe(int id) const;

    Player& _player;
    std::map<int, Slot> _slots;
    int _end = 0, _freeTakenAt = 0;
    WorldClock::Entry _next;
    SAVED(_slots, _end, _freeTakenAt, _next)
};

}  // namespace corvanth
