// What the other lords do to a player and his allies, and how long it takes him to get over it.
//
//     const SiegeDiary diary(me.player);
//     ...
//     std::cout << diary;
#pragma once

#include <cstdint>
#include <iosfwd>
#include <string>
#include <vector>

namespace corvanth {

class Player;

class SiegeDiary {
public:
    struct Siege {
        int day = 0;  // from 1
        std::string lord;
        std::int64_t foes = 0, defenders = 0;
        bool isHeld = false;
        std::int64_t power = 0, lost = 0;  // of his army before the fight, and what it cost him
        std::int64_t loot = 0;
        double fought = 0, recovered = 0;  // when, and when his army was as strong again; 0 until then
    };

    explicit SiegeDiary(Player& player);

    const std::vector<Siege>& sieges() const { return _sieges; }
    std::int64_t held() const;
    int scouts() const { return _scouts; }
    int onAllies() const { return _onAllies; }
    std::int64_t forgottenInADay() const;  // held or not, his army was as strong again by then

private:
    void watchArmy();

    Player& _player;
    std::vector<Siege> _sieges;
    int _scouts = 0, _onAllies = 0;
};

std::ostream& operator<<(std::ostream& out, const SiegeDiary& diary);

}  // namespace corvanth
