// The five skills that circle on the skill draw's page: slowly at rest; in a draw ever wider and faster, then into
// one point.
#pragma once

#include <vector>

#include "core/mvc/Cell.h"

namespace corvanth {

class SkillRing {
public:
    static constexpr float WIDENING = 2.4f, COLLAPSING = 0.8f;  // seconds

    void create(Cell parent, Cell::Name ring);  // which repeats its first child
    void update(float seconds);

    void widen();
    void collapse();
    void vanish();
    void reset();

private:
    enum class Phase { RESTING, WIDE, NARROW, GONE };
    struct Orbit {
        float speed, longAxis, shortAxis;  // turns a second; design units
    };
    Orbit orbit() const;
    void enter(Phase phase);

    std::vector<Cell> _icons;
    Phase _phase = Phase::RESTING;
    float _clock = 0;  // in this phase
    float _turn = 0;   // of the first icon, 0 to 1
};

}  // namespace corvanth
