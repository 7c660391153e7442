// Anybody's hero as the small hero screen shows him.
#pragma once

#include <optional>
#include <vector>

namespace corvanth {

struct HeroCard {
    struct Skill {
        int position = 0, skill_id = 0, lvl = 0;
    };
    int id = 0, lvl = 0;
    std::optional<int> star;
    std::optional<int> step;  // over all stars; gives the star where that is missing
    int control = 0, politics = 0, brain = 0;
    std::optional<std::vector<Skill>> skill;  // without: his own at level 1
};

}  // namespace corvanth
