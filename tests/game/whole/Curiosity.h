// Chooses among the moves that a player has: what he has seldom tried, or the way to a place where such moves wait.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/Random.h"

namespace corvanth {

class Curiosity {
public:
    struct Move {
        std::string kind;     // "BagView/lv_items/btn_use"
        std::string subject;  // what tells it from others of its kind: the row's words
    };

    // A place is known by the kinds of move that it offers. This one is where the last choice has led.
    std::size_t choose(const std::vector<Move>& offered, Random& random);
    void loseTrack() { _last = nullptr; }  // something else has moved him since

private:
    struct Place;
    struct Way {
        int tries = 0;
        const Place* ledTo = nullptr;
    };
    struct Place {
        std::vector<std::pair<const Way*, const int*>> moves;  // with the tries of their subjects
        double promise = 0;
    };

    static double worth(const Way& way, int subjectTries);
    static void assess(Place& place);

    std::map<std::string, Way> _ways;
    std::map<std::string, int> _subjects;
    std::map<std::size_t, Place> _places;
    Way* _last = nullptr;
    int _choices = 0;
};

}  // namespace corvanth
