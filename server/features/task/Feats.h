// What a player has done, as tasks count it: by goal and subject (config/defines/TaskDefine.h), ever and today. Nothing
// is ever taken back, so a task that comes late finds its work done.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <utility>

#include "config/defines/TaskDefine.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class Player;
class World;

class Feats {
public:
    enum Span { EVER, TODAY };

    explicit Feats(Player& player) : _player(player) {}

    std::int64_t get(Span span, int goal, int subject = 0) const;
    int cityLevel() const;
    // A task of any table that is not claimed yet. Its count stops at the target.
    pt_task_data describe(Span span, const auto& row, int target) const {
        using namespace TaskDefine::TASK_STATE;
        const auto count = std::min<std::int64_t>(get(span, row.event, row.subject), target);
        return {row.key, count < target ? UnDo : FinishNoGet, count};
    }

    void add(int goal, std::int64_t count = 1, int subject = 0);  // also to subject 0
    void addApart(int goal, std::int64_t count, int subject);     // to that subject alone
    void reach(int goal, std::int64_t height, int subject = 0);   // the highest counts
    void newDay() { _counts[TODAY].clear(); }

private:
    void tally(int goal, std::int64_t count, int subject);
    void announce();

    Player& _player;
    std::map<std::pair<int, int>, std::int64_t> _counts[2];
};

// Turns the world's deeds into feats.
void countFeats(World& world);

namespace Deed {
struct FeatsGrew {
    Player& player;
};
}  // namespace Deed

}  // namespace corvanth
