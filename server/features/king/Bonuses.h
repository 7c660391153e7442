// The one sum of a player's bonuses. Each feature says what it gives, wholly, whenever that changes; the sums are
// attributes of the king, so the client hears of them.
//
//     player.state<Bonuses>().set(BonusSource::Science, {{KING_BUILD_SPEED, 500}, {KING_ATTACK_ADD, 200}});
//     const int seconds = player.state<Bonuses>().hasten(row.time, KING_SCIENCE_SPEED);
#pragma once

#include <cstdint>
#include <map>

#include "config/defines/AttributeDefine.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

enum class BonusSource {
    Buildings,
    CityDress,
    Guide,
    Science,
    HeroPosts,
    HeroSkills,
    Talents,
    Equipment,
    Vip,
    Buffs,
    Events,
    GuildScience,
    Territory
};

class Bonuses {
public:
    using List = std::map<int, std::int64_t>;      // by KingAttribute
    static constexpr std::int64_t WHOLE = 10'000;  // rates count in hundredths of a percent

    explicit Bonuses(Player& player) : _player(player) {}

    void set(BonusSource source, List list);  // in place of all that the source gave before

    std::int64_t get(int attribute) const;  // with what the king has by himself
    std::int64_t from(BonusSource source, int attribute) const;

    // An amount under a rate: more of it, less of it, or a time at a higher speed.
    std::int64_t raise(std::int64_t amount, int attribute) const;
    std::int64_t reduce(std::int64_t cost, int attribute) const;
    int hasten(std::int64_t seconds, int attribute) const { return hastened(seconds, get(attribute)); }
    static int hastened(std::int64_t seconds, std::int64_t rate);

private:
    Player& _player;
    std::map<BonusSource, List> _lists;
    SAVED(_lists)
};

}  // namespace corvanth
