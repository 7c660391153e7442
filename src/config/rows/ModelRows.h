// An overview of the soldiers' animations for designers; the scenes name theirs themselves.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct ModelEffectRow {
    static constexpr std::string_view TABLE = "model_effect_data";
    int key = 0;
    int type = 0;  // the building that trains them; 999 for the leader's carriage
    EffectID attack_effect, move_effect, stand_effect;
};
BOOST_DESCRIBE_STRUCT(ModelEffectRow, (), (type, attack_effect, move_effect, stand_effect))

}  // namespace corvanth
