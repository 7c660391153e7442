// Fills the kit's <ProgressRow>: a target of a task or an event, how far the player is, what it gives, and its button.
//
//     showProgressRow(cell, {.title = lang(row.name), .count = 3, .target = 5, .awards = toItemGains(row.item),
//                            .onClaim = [id] { claim(id); }, .onGo = [id] { go(id); }});
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/mvc/Cell.h"
#include "package/common/items/widgets/Rewards.h"

namespace corvanth {

struct ProgressEntry {
    enum State { OPEN, CLAIMABLE, CLAIMED };

    std::string title;  // markup, as is the note
    std::int64_t count = 0, target = 0;
    bool isSecret = false;  // question marks in place of the numbers
    State state = OPEN;
    std::vector<ItemGain> awards = {};
    void (*showAward)(Cell, const ItemGain&) = showReward;
    std::string icon = {}, note = {};
    std::function<void()> onClaim = {};
    std::function<void()> onGo = {};  // without it an open entry shows the claim button in grey
};

void showProgressRow(Cell row, const ProgressEntry& entry);

}  // namespace corvanth
