// How the rules look by which a march chooses its soldiers.
#pragma once

#include <array>
#include <string_view>

#include "config/defines/ArmyDefine.h"

namespace corvanth::PopupDefine {

// A rule's two pictures and the number of its text.
struct RuleLook {
    int rule;
    std::string_view norImg, selImg;
    int text;
};

namespace SelectionTexts {
inline constexpr int BY_LEVEL = 10071, BY_LOAD = 10072, BY_SPEED = 10073, MIXED = 10074;
}
// The rows must follow the numbers of SELECT_SOLDIER_TYPE from LEVEL on without a gap, because
// getRuleLook finds a row by its position.
inline constexpr std::array<RuleLook, 4> SELECT_SOLDIER_TYPE_INFO{
    {{SELECT_SOLDIER_TYPE::LEVEL, "norselecttype1.png", "selecttype1.png", SelectionTexts::BY_LEVEL},
     {SELECT_SOLDIER_TYPE::WEIGHT, "norselecttype4.png", "selecttype4.png", SelectionTexts::BY_LOAD},
     {SELECT_SOLDIER_TYPE::SPEED, "norselecttype2.png", "selecttype2.png", SelectionTexts::BY_SPEED},
     {SELECT_SOLDIER_TYPE::MATCH, "norselecttype3.png", "selecttype3.png", SelectionTexts::MIXED}}};

// LEVEL gives index 0 and the number after it index 1; a number outside the table makes at()
// throw.
constexpr const RuleLook& getRuleLook(int rule) {
    return SELECT_SOLDIER_TYPE_INFO.at(rule - SELECT_SOLDIER_TYPE::LEVEL);
}

}  // namespace corvanth::PopupDefine
