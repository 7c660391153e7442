// What the hero picker is asked for.
//
//     ctrl<HeroController>().openHeroChooseView({.type = CHOOSE_ACT::Defend, .id = now, .excludeList = defenders,
//                                                .callback = [](int hero) { if (hero) ...; }});
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "config/defines/HeroDefine.h"

namespace corvanth {

class HeroVo;

struct HeroChoice {
    HeroDefine::CHOOSE_ACT type = HeroDefine::CHOOSE_ACT::March;
    int id = 0;  // who is in the slot now
    std::vector<int> excludeList;
    std::function<void(int hero)> callback;  // on OK only; 0 when there was nobody to choose
    std::string title;
    // Of a march, as in MarchTarget
    int target_type = 0, target_subtype = 0;
    int soldier = 0;
    // Of a post: the attribute that counts, the name of its effect and the system parameter of its rate
    int att = 0;
    std::string effName;
    int effId = 0;

    struct Candidates {
        std::vector<int> ids;  // the best first
        bool isFirstRecommended = false;
    };
    Candidates candidates() const;

    // What counts of a hero for this choice; the bonuses in percent.
    struct Line {
        std::string label;
        double value = 0;
    };
    struct Lines {
        std::vector<Line> attributes, bonuses;
    };
    Lines linesOf(const HeroVo& hero) const;
};

}  // namespace corvanth
