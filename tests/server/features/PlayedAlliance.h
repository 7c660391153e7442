// The world with the player at the head of an alliance, an ally in it, and a foe at the head of another.
#pragma once

#include "protocol/GuildProtocol.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/Mailbox.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {

struct PlayedAlliance : PlayedRealm {
    explicit PlayedAlliance(bool hasLords = false) : PlayedRealm(hasLords) {
        arm(ally);
        arm(foe);
        guild.admit(ally.player);
    }

    // Of his alliance mail, the latest first.
    static std::vector<Mail> mails(Guest& guest, int tid) {
        std::vector<Mail> found;
        for (const auto& [id, letter] : guest.player.state<Mailbox>().letters(EmailDefine::MSG_UNION))
            if (std::get<Mail>(letter.content).tid == tid) found.push_back(std::get<Mail>(letter.content));
        return found;
    }
    void passMidnight() { server.advance(world.calendar.nextDay() - world.clock.now()); }

    Guest ally{world, "盟友"}, foe{world, "敌手"};
    Guild& guild = world.state<Guilds>().found(player, {.name = "燕云十八骑", .title = "燕云盟"});
    Guild& foes = world.state<Guilds>().found(foe.player, {.name = "黑山军"});
};

}  // namespace corvanth
