// An alliance's names, labels and terms of joining.
#include "config/Params.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/WorldRows.h"
#include "config/rules/BuildingTables.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/Words.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildRules.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using Settings = Guild::Settings;

// `edit` may refuse.
void change(Player& player, int access, const std::function<void(Settings&)>& edit) {
    // The edit works on a copy that is handed back whole. If it refuses, guild.change is not
    // reached and the guild keeps its former settings.
    Guild& guild = guildAsked(player, access);
    Settings settings = guild.settings();
    edit(settings);
    guild.change(std::move(settings));
}

// The price is asked only after the name has proved to be new and acceptable, so neither of those
// refusals costs coins. The name enters the copied settings after the payment.
void onCSSettingGuildName(Player& player, const CS_SETTING_GUILD_NAME& msg) {
    change(player, ACCESS_CHANGE_GUILD_NAME, [&](Settings& settings) {
        refuseUnless(msg.name != settings.name, GUILD_TEXT::SAME_NAME);
        checkGuildName(player.world, msg.name);
        pay(player, inCoins(systemParam(player.world, Params::GUILD_RENAME_PRICE)));
        settings.name = msg.name;
    });
}

void onCSSettingGuildTitle(Player& player, const CS_SETTING_GUILD_TITLE& msg) {
    change(player, ACCESS_CHANGE_GUILD_IGNORE, [&](Settings& settings) {
        checkName(msg.title, LONGEST_TITLE);
        settings.title = msg.title;
    });
}

// Only the length is checked here, and a text of exactly LONGEST_DECLARATION passes; titles and
// class names go through checkName instead.
void onCSSettingGuildDeclaration(Player& player, const CS_SETTING_GUILD_DECLARATION& msg) {
    change(player, ACCESS_CHANGE_GUILD_DECLARATION, [&](Settings& settings) {
        refuseUnless(lengthOf(msg.declaration) <= LONGEST_DECLARATION);
        settings.declaration = msg.declaration;
    });
}

// The labels are replaced as a whole by what labelsAsked makes of the message, not added to the
// former ones.
void onCSSettingLabel(Player& player, const CS_SETTING_LABEL& msg) {
    change(player, ACCESS_GUILD_LABEL_SETTING,
           [&](Settings& settings) { settings.labels = labelsAsked(player.world, msg.label); });
}

void onCSSettingGuildOpenRecruit(Player& player, const CS_SETTING_GUILD_OPENRECRUIT& msg) {
    // Any value other than 1 closes the free entry.
    change(player, ACCESS_CHANGE_GUILD_OPEN_RECRUIT, [&](Settings& settings) { settings.isOpen = msg.autoJoin == 1; });
}

// Both limits are set together, under the same right as the open recruiting itself. Zero is
// accepted for either.
void onCSSettingGuildOpenRecruitLimit(Player& player, const CS_SETTING_GUILD_OPENRECRUIT_LIMIT& msg) {
    change(player, ACCESS_CHANGE_GUILD_OPEN_RECRUIT, [&](Settings& settings) {
        // The level limit may reach the highest level the tables have for the King building, but
        // not pass it, as no city could then meet it. The power limit has no upper bound.
        const int highest = arranged<BuildingTables>(player.world).getMaxLevel(BUILD_TYPE::King);
        refuseUnless(msg.city_lvl_limit >= 0 && msg.city_lvl_limit <= highest && msg.fight_limit >= 0);
        settings.levelLimit = msg.city_lvl_limit;
        settings.powerLimit = msg.fight_limit;
    });
}

void onCSSettingGuildClassName(Player& player, const CS_SETTING_GUILD_CLASS_NAME& msg) {
    Guild& guild = guildAsked(player, ACCESS_CHANGE_GUILD_CLASS_NAME);
    for (const pt_guild_class& named : msg.class_list) {
        // The highest class is left out of the range, so its name cannot be changed by this
        // request.
        refuseUnless(named.class_ >= MEMBER_CLASS_2 && named.class_ <= MEMBER_CLASS_6);
        checkName(named.name, LONGEST_NAME);
    }
    // A second pass, so that one bad entry refuses the whole message before any class has been
    // renamed. If a class is listed twice, the later name is applied last.
    for (const pt_guild_class& named : msg.class_list) guild.nameClass(named.class_, named.name);
    guild.tellClasses();
}

// The row must be of the fortress kind and the guild must meet its terms at this moment; nothing
// is remembered from an earlier call.
bool hasFortress(const Guild& guild, const GuildBuildRow& row) {
    return row.subtype == GUILD_MANOR_BUILD_SUB_TYPE::FORTRESS && guild.meets(row);
}

// Goes through the whole building table each time, so a fortress appears in the list as soon as
// the guild meets its row.
SC_GUILD_FORTRESS_LIST fortresses(const Guild& guild) {
    SC_GUILD_FORTRESS_LIST list;
    for (const GuildBuildRow& row : content(guild.world).getConfig<GuildBuildRow>())
        if (hasFortress(guild, row)) list.fortress_list.push_back({row.key, guild.fortressName(row.key)});
    return list;
}

// Open to each member, while renaming needs ACCESS_CHANGE_GUILD_FORTRESS.
void onCSGuildFortressList(Player& player, const CS_GUILD_FORTRESS_LIST&) {
    player.send(fortresses(guildAsked(player)));
}

void onCSSettingGuildFortressName(Player& player, const CS_SETTING_GUILD_FORTRESS_NAME& msg) {
    Guild& guild = guildAsked(player, ACCESS_CHANGE_GUILD_FORTRESS);
    for (const pt_guild_fortress_data& named : msg.fortress_list) {
        // A row of another kind, or a fortress the guild does not have, refuses the whole message
        // before the first name is set.
        refuseUnless(hasFortress(guild, rowAsked<GuildBuildRow>(player.world, named.type)));
        checkName(named.value, LONGEST_NAME);
    }
    for (const pt_guild_fortress_data& named : msg.fortress_list) guild.nameFortress(named.type, named.value);
    // The sender gets the full list, not just the names he changed, and the deed is announced once
    // however many there were.
    player.send(fortresses(guild));
    player.world.announce(Deed::FortressesRenamed{guild});
}

}  // namespace

// No failure message is registered with these handlers, unlike those for the ranks.
void answerSettings(GameServer& server) {
    server.on(onCSSettingGuildName);
    server.on(onCSSettingGuildTitle);
    server.on(onCSSettingGuildDeclaration);
    server.on(onCSSettingLabel);
    server.on(onCSSettingGuildOpenRecruit);
    server.on(onCSSettingGuildOpenRecruitLimit);
    server.on(onCSSettingGuildClassName);
    server.on(onCSGuildFortressList);
    server.on(onCSSettingGuildFortressName);
}

}  // namespace corvanth
