// What the own monarch's screens share with those of other players.
#pragma once

#include "core/mvc/Cell.h"
#include "package/people/kingInfo/model/KingInfoModel.h"

namespace corvanth {

struct KingPortrait {
    std::string name;
    int head = 0, avatar = 0, level = 0, cityLevel = 0;
    std::int64_t power = 0;
};
void showKingPortrait(Cell page, const KingPortrait& king);  // a KingStage, KingHead and KingLevels
void startTitleLight(Cell page);
void stopTitleLight(Cell page);

struct KingSheet {
    std::string name;
    int head = 0, country = 0, level = 0;
    std::int64_t achievements = 0, kills = 0;
    std::vector<KingAttrLine> lines;
};
void showKingSheet(Cell page, const KingSheet& sheet);  // a KingSheetHead and KingSheet

// The button that shows another player's alliance, or invites him into one's own.
inline constexpr int TEXT_VIEW_GUILD = 56004, TEXT_INVITE = 56005, TEXT_MESSAGE = 56003;
bool mayInviteToGuild();

}  // namespace corvanth
