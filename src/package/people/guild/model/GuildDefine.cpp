/*
 * Turns the numbers of classes, positions, rights, treasure qualities and buildings into texts,
 * colours and icon names, and reads prices and time limits from the system parameters. Titles and
 * colours mostly come from fixed arrays read through nearest, the rest from the configuration,
 * which must be loaded before these calls. Nothing is cached here.
 */
#include "package/people/guild/model/GuildDefine.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/rows/GuildRows.h"
#include "core/GameMode.h"

namespace corvanth::GuildDefine {
namespace {

constexpr int TEXT_SECOND_CLASS = 25043, TEXT_THIRD_CLASS = 25044, TEXT_FOURTH_CLASS = 25045, TEXT_FIFTH_CLASS = 25046,
              TEXT_PLACE_FORTRESS = 25254, TEXT_PLACE_ORE = 25255, TEXT_PLACE_CANNON = 25256, TEXT_PLACE_TOWER = 25257,
              TEXT_PLACE_STOREHOUSE = 25258;
// The order is the class number: 1 is the leader and 6 the fifth class below him.
constexpr int MEMBER_CLASS_LANG[] = {Texts::LEADER,    Texts::FIRST_GUILD_CLASS, TEXT_SECOND_CLASS,
                                     TEXT_THIRD_CLASS, TEXT_FOURTH_CLASS,        TEXT_FIFTH_CLASS};
// Subtypes 2 to 5 share the ore text, which is repeated so that the subtype can serve directly as
// the index: 6 is the cannon, 8 the storehouse.
constexpr int GUILD_MANOR_CAN_PLACE_LANG[] = {TEXT_PLACE_FORTRESS, TEXT_PLACE_ORE,       TEXT_PLACE_ORE,
                                              TEXT_PLACE_ORE,      TEXT_PLACE_ORE,       TEXT_PLACE_CANNON,
                                              TEXT_PLACE_TOWER,    TEXT_PLACE_STOREHOUSE};
constexpr std::string_view MEMBER_POSITION_TEXT_COLOR[] = {"#ed2f2d", "#f2c05f", "#b67aec",
                                                           "#84b0df", "#5dd55a", "#ffffff"};
// Runs opposite to the position colours: quality 5 has the colour of position 1.
constexpr std::string_view GUILD_PRECIOUS_TEXT_COLOR[] = {"#5dd55a", "#84b0df", "#b67aec", "#f2c05f", "#ed2f2d"};

// These numbers count from 1 and come from the server.
template <class T, std::size_t N>
T nearest(const T (&list)[N], int number) {
    // A number outside the list takes the nearest end instead of reading past the array: with six
    // entries, 0 gives the first and 9 the sixth.
    return list[std::clamp<int>(number, 1, N) - 1];
}

int param(int id) { return Game->Config.getSystemParam(id); }
// Null for a right without a row, which callers have to test.
const GuildAccessBaseRow* findAccess(int access) { return Game->Config.getConfig<GuildAccessBaseRow>().find(access); }

}  // namespace

Markup getClassTitle(int memberClass) {
    // Applicants are handled first, as nearest would give them the title of a real class.
    return memberClass == MEMBER_CLASS_NEW ? Markup() : lang(nearest(MEMBER_CLASS_LANG, memberClass));
}

Markup getGuildMemberClass(int memberClass) {
    // Class 3 reads row 2, and column 1 holds the text id. Nothing is clamped here, so the class
    // needs a row of its own.
    return lang(Game->Config.getSystemParam(Params::GUILD_CLASSES)[static_cast<std::size_t>(memberClass - 1)][1]);
}

Markup getPositionTitle(int position) { return lang(getPositionText(position)); }
std::string_view getPositionColor(int position) { return nearest(MEMBER_POSITION_TEXT_COLOR, position); }
std::string_view getPreciousColor(int quality) { return nearest(GUILD_PRECIOUS_TEXT_COLOR, quality); }
Markup getPlacingText(int subtype) { return lang(nearest(GUILD_MANOR_CAN_PLACE_LANG, subtype)); }

Markup getAccessName(int access) { return findAccess(access) ? lang(findAccess(access)->access_name) : Markup(); }

std::string getAccessIcon(int access) {
    const GuildAccessBaseRow* row = findAccess(access);
    return row ? "guildMemberOperationIcon" + std::to_string(row->icon) + ".png" : "";
}

int getGuildCreateNeedMoney() { return param(Params::GUILD_CREATE_PRICE); }
int getNoticeInvitationNeedMoney() { return param(Params::GUILD_INVITATION_PRICE); }
int getReplaceGuildMasterNeedMoney() { return param(Params::REPLACE_LEADER_PRICE); }
int getSettingGuildNameNeedMoney() { return param(Params::GUILD_RENAME_PRICE); }
int getGuildMasterOffLine1() { return param(Params::REPLACE_LEADER_SECONDS_LOW_CLASS); }
int getGuildMasterOffLine2() { return param(Params::REPLACE_LEADER_SECONDS_HIGH_CLASS); }
int getGuildMemberHelpTimeLimit() { return param(Params::HELP_OFFLINE_SECONDS); }
int getGuildRecommendCityLvlLimit() { return param(Params::GUILD_RECOMMEND_LEVEL); }

}  // namespace corvanth::GuildDefine
