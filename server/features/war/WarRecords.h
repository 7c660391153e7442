// The latest battles of an alliance's members with other players: guild.state<WarRecords>().
#pragma once

#include <deque>
#include <limits>
#include <vector>

#include "protocol/GuildProtocol.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

class WarRecords {
public:
    static constexpr std::size_t PAGE = 20, MOST = 200;
    static constexpr int NEWEST = std::numeric_limits<int>::max();

    // One that went like the last, and soon after it, only counts that up.
    void add(Player& member, Player& enemy, bool hasAttacked, bool hasWon);
    std::vector<pt_guild_war_record_data> pageBefore(int id) const;  // the latest first

private:
    struct Kind {
        Id64 member, enemy;
        bool hasAttacked = false, hasWon = false;
        bool operator==(const Kind&) const = default;
    };

    std::deque<pt_guild_war_record_data> _records;  // the latest first
    Kind _lastKind;
    int _lastId = 0;
    SAVED(_records, _lastKind, _lastId)
};

}  // namespace corvanth
