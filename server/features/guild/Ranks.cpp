// Classes, offices, rights and the mastership.
#include "config/Params.h"
#include "config/rows/GuildRows.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Membership.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using namespace GUILD_TEXT;

// Compares the player objects themselves, so a right given to a class cannot stand in for being
// the master.
Guild& guildOfMaster(Player& player) {
    Guild& guild = guildAsked(player);
    refuseUnless(&guild.master() == &player, REFUSED::NO_RIGHT);
    return guild;
}

// Refuses a position that is no office, and one that already has a holder.
void checkVacant(const Guild& guild, int position) {
    refuseUnless(isOffice(position));
    refuseUnless(!guild.holderOf(position), OFFICE_HELD);
}

// For an official this ends his appointment, which is a right of its own.
void onCSMemberClass(Player& player, const CS_MEMBER_CLASS& msg) {
    Guild& guild = guildAsked(player);
    const Guild::Member& target = guild.memberAsked(msg.player_id);
    const int own = guild.find(player.id)->memberClass;
    // The class the target has now decides which right is needed, not the class he is to get.
    const int access = target.memberClass == MEMBER_CLASS_2 ? ACCESS_GUILD_CANCEL_APPOINT : ACCESS_CHANGE_GUILD_CLASS;
    refuseUnless(guild.allows(player, access) && reaches(access, own, target.memberClass), REFUSED::NO_RIGHT);
    // MEMBER_CLASS_2 cannot be given here, although a member can be moved down from it.
    refuseUnless(msg.class_ >= MEMBER_CLASS_3 && msg.class_ <= MEMBER_CLASS_6);
    // A smaller number is a higher class. The new one must lie below the sender's own, so a member
    // of MEMBER_CLASS_4 can give MEMBER_CLASS_5 but not MEMBER_CLASS_4.
    refuseUnless(msg.class_ > own, CLASS_TOO_HIGH);
    guild.setClass(target.player, msg.class_);
    player.send(SC_MEMBER_CLASS{SUCCESS});
}

void onCSMemberPosition(Player& player, const CS_MEMBER_POSITION& msg) {
    Guild& guild = guildOfMaster(player);
    const Guild::Member& target = guild.memberAsked(msg.player_id);
    checkVacant(guild, msg.position);
    // A target who already holds a position other than FARMER is refused, so an appointment never
    // replaces another.
    refuseUnless(target.position == FARMER);
    guild.appoint(target.player, msg.position);
    player.send(SC_MEMBER_POSITION{SUCCESS});
}

// Needs membership but no special right. The position must be a vacant office and the sender a
// FARMER, the same terms that the master's own appointment has to meet.
void onCSPositionApply(Player& player, const CS_POSITION_APPLY& msg) {
    Guild& guild = guildAsked(player);
    checkVacant(guild, msg.position);
    refuseUnless(guild.find(player.id)->position == FARMER);
    guild.addSeeker(player, msg.position);
    player.send(SC_POSITION_APPLY{SUCCESS});
}

void onCSMasterMakeOver(Player& player, const CS_MASTER_MAKE_OVER& msg) {
    Guild& guild = guildOfMaster(player);
    // Handing the mastership to oneself is refused before the target is looked up.
    refuseUnless(msg.player_id != player.id);
    guild.makeMaster(guild.memberAsked(msg.player_id).player);
    player.send(SC_MASTER_MAKE_OVER{SUCCESS});
}

void onCSMasterReplace(Player& player, const CS_MASTER_REPLACE&) {
    Guild& guild = guildAsked(player, ACCESS_REPLACE_MASTER);
    const ConfigManager& tables = content(player.world);
    // How long the master must have been away depends on the class of the member who wants to
    // replace him, not on the master's.
    const int wait = tables.getSystemParam(isHighClass(guild.find(player.id)->memberClass)
                                               ? Params::REPLACE_LEADER_SECONDS_HIGH_CLASS
                                               : Params::REPLACE_LEADER_SECONDS_LOW_CLASS);
    const Membership& master = guild.master().state<Membership>();
    // Being offline is not enough, the absence must also have lasted: with leftAt at 1000 and a
    // wait of 600, the request passes from second 1600 on. It comes before the payment, so a
    // refusal here costs nothing.
    refuseUnless(!master.isPresent() && player.world.clock.seconds() - master.leftAt >= wait, MASTER_NOT_ABSENT);
    pay(player, inCoins(tables.getSystemParam(Params::REPLACE_LEADER_PRICE)));
    guild.makeMaster(player);
    player.send(SC_MASTER_REPLACE{SUCCESS});
}

void onCSSettingGuildAccess(Player& player, const CS_SETTING_GUILD_ACCESS& msg) {
    Guild& guild = guildOfMaster(player);
    // A set, so that a pair named twice in the message is switched once.
    std::set<std::pair<int, int>> switched;
    for (const pt_guild_access_change_data& change : msg.access_list) {
        const int access = change.access_id;
        refuseUnless(rowAsked<GuildAccessBaseRow>(player.world, access).change);
        for (const int memberClass : change.class_) {
            // A right that the class has by its own GuildAccessRow cannot be switched.
            refuseUnless(!std::ranges::count(rowAsked<GuildAccessRow>(player.world, memberClass).access, access));
            switched.insert({memberClass, access});
        }
    }
    // Nothing is switched until every entry has passed, so a refused message leaves the rights as
    // they were. The members are then told once for the whole batch.
    for (const auto& [memberClass, access] : switched) guild.switchRight(memberClass, access);
    guild.tellRights();
    player.send(SC_SETTING_GUILD_ACCESS{SUCCESS});
}

}  // namespace

// The handlers send SUCCESS themselves as their last step; the FAILURE form of each answer is
// registered beside them.
void answerRanks(GameServer& server) {
    server.on(onCSMemberClass, SC_MEMBER_CLASS{FAILURE});
    server.on(onCSMemberPosition, SC_MEMBER_POSITION{FAILURE});
    server.on(onCSPositionApply, SC_POSITION_APPLY{FAILURE});
    server.on(onCSMasterMakeOver, SC_MASTER_MAKE_OVER{FAILURE});
    server.on(onCSMasterReplace, SC_MASTER_REPLACE{FAILURE});
    server.on(onCSSettingGuildAccess, SC_SETTING_GUILD_ACCESS{FAILURE});
}

}  // namespace corvanth
