// Who holds the posts of a player's buildings, and what that adds to his bonuses. The client hears of every change.
#pragma once

#include <array>
#include <map>

#include "config/defines/HeroDefine.h"
#include "protocol/ProtocolType.h"
#include "server/Saved.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {

struct AppointRow;

class Posts {
public:
    explicit Posts(Player& player) : _player(player) {}

    // By building type; posts count from 1.
    void appoint(int type, int post, int hero);  // from whichever post he holds
    void dismiss(int type, int post);
    void fill(int type);  // the empty posts with the best who hold none; type 0: of every building

    void count();        // into the player's bonuses
    void closeLocked();  // after a demolition
    std::vector<pt_appoint_data> describe() const;
    void tidyAfterLoading();

private:
    using Seats = std::array<int, HeroDefine::POSTS>;
    using Holders = std::map<int, Seats>;

    const AppointRow& rowOf(int type) const;
    bool isOpen(int type, int post) const;
    bool isBusy(int type) const;
    void checkPost(int type, int post) const;
    Bonuses::List effects(int type, const Seats& seats) const;
    pt_attr_change changeOf(int type, const Seats& before) const;
    void apply(Holders holders);

    Player& _player;
    Holders _holders;
    SAVED(_holders)
};

}  // namespace corvanth
