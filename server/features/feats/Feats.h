// What a player has done, in the terms of the tables (TaskDefine::FEAT), ever and today. Tasks, events and the contest
// all read it. Nothing is ever taken back, so a task that comes late finds its work done.
#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "config/defines/TaskDefine.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

namespace Deed {
// A feat has grown.
struct Counted {
    Player& player;
    int feat;
    std::int64_t amount = 0;  // of the subject 0; a height has none
    int grade = 0;            // what points go by: the level of the soldiers or the monster, or else the subject
};
}  // namespace Deed

class Feats {
public:
    enum Span { EVER, TODAY };

    explicit Feats(Player& player) : _player(player) {}

    std::int64_t get(Span span, int feat, int subject = 0) const;
    int cityLevel() const;

    void add(int feat, std::int64_t amount = 1, int subject = 0, int level = 0);  // also to the subject 0
    void addApart(int feat, std::int64_t amount, int subject);                    // to that subject alone
    void reach(int feat, std::int64_t height, int subject = 0);                   // the highest counts
    void newDay() { _counts[TODAY].clear(); }

private:
    void tally(int feat, std::int64_t amount, int subject);

    Player& _player;
    std::map<std::pair<int, int>, std::int64_t> _counts[2];  // by span, feat and subject
    SAVED(_counts)
};

}  // namespace corvanth
