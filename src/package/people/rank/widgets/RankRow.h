// Fills the kit's <RankRow>, which every ranking of the game is made of.
//
//     showRankRow(cell, {.place = 3, .name = taggedName(tag, guild, name), .value = "1,200", .player = id});
#pragma once

#include <string>

#include "core/mvc/Cell.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct RankEntry {
    int place = 0;                // 0: not ranked
    std::string name, note = {};  // plain texts; the note stands below the name
    std::string value;
    Id64 player = {}, guild = {};  // whom a tap shows, if anybody
    int flag = 0;                  // of an alliance, in place of the head
    std::string badge = {};        // a picture before the note
};

void showRankRow(Cell row, const RankEntry& entry);
// The row below the list, with the number of its place and a label that says whose it is.
constexpr int TEXT_MY_ROW = 27138;
void showOwnRankRow(Cell row, RankEntry entry, int label = TEXT_MY_ROW);

// An alliance without a tag lends the beginning of its name.
std::string taggedName(const std::string& tag, const std::string& guildName, const std::string& name);

}  // namespace corvanth
