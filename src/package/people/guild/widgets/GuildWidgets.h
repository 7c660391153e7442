// What several of the alliance's screens show and read.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/mvc/Cell.h"

namespace corvanth {

class GuildScienceVo;
struct GuildMemberVo;

void showPricedCaption(Cell in, Cell::Name button, int coins, int text);  // of a MoneyButton

void fitToBanner(Cell page, Cell::Name panel);  // that lies over it: the banner grows with the window's width

// These fill the kit's elements.
void showGuildLabels(Cell in, const std::vector<int>& labels);
// Taps change `chosen`, which must last as long as the screen.
void showLabelPicker(Cell in, std::vector<int>& chosen);
void showMemberHead(Cell in, const GuildMemberVo& member);  // with his name
void showMember(Cell card, const GuildMemberVo& member, std::string_view status);
void showFold(Cell title, bool isOpen);
void showScienceIcon(Cell in, const GuildScienceVo& science);
void showScienceStars(Cell in, const GuildScienceVo& science, bool pointsAtNext = false);
void showScienceHeader(Cell dialog, const GuildScienceVo& science);

// A list of titles that unfold: each row names its template. The list stays where it is scrolled to.
struct ListRow {
    std::string kind;
    std::function<void(Cell)> fill;
};
void showRows(Cell in, Cell::Name list, const std::vector<ListRow>& rows);
// So many members to a row, whose template repeats its first child.
void addMemberRows(std::vector<ListRow>& rows, std::string kind, const std::vector<GuildMemberVo>& members,
                   std::size_t columns, std::function<void(Cell, const GuildMemberVo&)> fill);

// What the player has typed
std::string filtered(std::string_view text);
bool hasForbiddenWords(std::string_view text);
std::string typedName(Cell in, Cell::Name box);  // trimmed
bool isLongEnough(std::string_view name);
// Trims an alliance's name or short title in its box and drops the signs; true when enough is left.
bool tidyName(Cell in, Cell::Name box);
bool isFitToSend(const std::string& name);  // else the player is told why not

}  // namespace corvanth
