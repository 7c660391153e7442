// Which pieces a list shows. An empty set restricts nothing.
#pragma once

#include <set>

#include "package/goods/kingequip/model/vo/KingEquipVo.h"

namespace corvanth {

struct EquipFilter {
    // One set holds two independent questions, worn and locked, each with its own pair of values.
    enum State { NOT_WORN = 1, WORN, NOT_LOCKED, LOCKED };
    std::set<int> pos, color, state;

    bool passes(const KingEquipVo& piece) const {
        const auto allows = [](const std::set<int>& chosen, int value) {
            return chosen.empty() || chosen.contains(value);
        };
        // Choosing both sides of a pair restricts as little as choosing neither. {NOT_WORN} hides
        // worn pieces, {NOT_WORN, WORN} hides none, and {NOT_WORN, LOCKED} leaves the pieces that
        // are locked and not worn.
        const auto agrees = [this](State no, State yes, bool is) {
            return state.contains(no) == state.contains(yes) || state.contains(is ? yes : no);
        };
        return allows(pos, piece.getType()) && allows(color, piece.getColor()) &&
               agrees(NOT_WORN, WORN, piece.isWear) && agrees(NOT_LOCKED, LOCKED, piece.isLock);
    }
};

}  // namespace corvanth
