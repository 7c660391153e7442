// The alliance's titles, colours and prices. Classes, positions and rights stand in config/defines/GuildDefine.h.
#pragma once

#include <string_view>

#include "config/Lang.h"
#include "config/defines/GuildDefine.h"

namespace corvanth::GuildDefine {

Markup getClassTitle(int memberClass);        // empty for applicants
Markup getGuildMemberClass(int memberClass);  // the class's fixed name
Markup getPositionTitle(int position);
std::string_view getPositionColor(int position);
std::string_view getPreciousColor(int quality);
Markup getAccessName(int access);  // both empty for a right that players never see
std::string getAccessIcon(int access);
Markup getPlacingText(int subtype);

// In coins
int getGuildCreateNeedMoney();
int getNoticeInvitationNeedMoney();
int getReplaceGuildMasterNeedMoney();
int getSettingGuildNameNeedMoney();

// Seconds of absence
int getGuildMasterOffLine1();  // before classes 5 and 6 may replace the master
int getGuildMasterOffLine2();  // before classes 2 to 4 may
int getGuildMemberHelpTimeLimit();

int getGuildRecommendCityLvlLimit();

struct ManorTab {
    int tabIndex, tabIcon;
};
inline constexpr ManorTab GUILD_MANOR_TAB_LIST[] = {{GUILD_MANOR_BUILD_TYPE::FORTRESS, 1001},
                                                    {GUILD_MANOR_BUILD_TYPE::SUPER_ORE, 2001},
                                                    {GUILD_MANOR_BUILD_TYPE::STOREHOUSE, 4001}};

}  // namespace corvanth::GuildDefine
