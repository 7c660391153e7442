// What a player has done, by the measures that rank an alliance's members, on its pages and in its daily mail. Most
// follow from deeds; a feature whose measure has none adds to it:
//
//     player.state<Tallies>().add(RankDefine::REWARD, coins);
#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "config/defines/RankDefine.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

class Tallies {
public:
    using Measure = RankDefine::GUILD_RANK_REQ_TYPE;

    explicit Tallies(Player& player);

    std::int64_t get(Measure measure) const;  // time online in minutes
    void add(Measure measure, std::int64_t amount) { _values[measure] += amount; }
    void set(Measure measure, std::int64_t value) { _values[measure] = value; }

    void setOnline(bool isOnline);
    void newDay();

private:
    double secondsOnline() const;

    Player& _player;
    std::map<Measure, std::int64_t> _values;
    int _firstDay;
    std::optional<double> _onlineSince;
    double _onlineBefore = 0, _onlineAtMidnight = 0;  // seconds
    SAVED(_values, _firstDay, _onlineSince, _onlineBefore, _onlineAtMidnight)
};

}  // namespace corvanth
