// How the rules look by which a march chooses its soldiers.
#pragma once

#include <array>
#include <string_view>

#include "config/defines/ArmyDefine.h"

namespace corvanth::PopupDefine {

struct RuleLook {
    int rule;
    std::string_view norImg, selImg;
    int text;
};

inline constexpr std::array<RuleLook, 4> SELECT_SOLDIER_TYPE_INFO{
    {{SELECT_SOLDIER_TYPE::LEVEL, "norselecttype1.png", "selecttype1.png", 10071},
     {SELECT_SOLDIER_TYPE::WEIGHT, "norselecttype4.png", "selecttype4.png", 10072},
     {SELECT_SOLDIER_TYPE::SPEED, "norselecttype2.png", "selecttype2.png", 10073},
     {SELECT_SOLDIER_TYPE::MATCH, "norselecttype3.png", "selecttype3.png", 10074}}};

constexpr const RuleLook& getRuleLook(int rule) {
    return SELECT_SOLDIER_TYPE_INFO.at(rule - SELECT_SOLDIER_TYPE::LEVEL);
}

}  // namespace corvanth::PopupDefine
