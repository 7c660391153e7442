// What a player has done, by the measures that rank an alliance's members. Most follow from deeds; a feature whose
// measure has none adds to it:
//
//     player.state<Tallies>().add(RankDefine::REWARD, coins);
#pragma once

#include <cstdint>
#include <map>

#include "config/defines/RankDefine.h"

namespace corvanth {

class Tallies {
public:
    using Measure = RankDefine::GUILD_RANK_REQ_TYPE;

    std::int64_t get(Measure measure) const { return _values.contains(measure) ? _values.at(measure) : 0; }
    void add(Measure measure, std::int64_t amount) { _values[measure] += amount; }
    void set(Measure measure, std::int64_t value) { _values[measure] = value; }

private:
    std::map<Measure, std::int64_t> _values;
};

}  // namespace corvanth
