// The played game, with the ways into an alliance and to its members.
#pragma once

#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/Widgets.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {

// Enters the game on construction and gives tests short ways to found or join an alliance, to
// bring in other members and to reach its screens. Founding and admission act directly on the
// server's state, then settle and close the message that follows, so the client has caught up when
// they return.
class PlayedGuild : public PlayedGame {
protected:
    static constexpr const char *HALL = "GuildView", *MEMBERS = "GuildMemberListView",
                                *MENU = "GuildMemberOperationView";

    PlayedGuild() { enterGame(); }

    // Only for a player who is in an alliance, as the result of guildOf is followed unchecked.
    Guild& guild() { return *guildOf(player()); }
    void settleLords() { server.world().state<Lords>().settle(); }
    Guild& guildNamed(const std::string& name) {
        for (Guild* guild : server.world().state<Guilds>().all())
            if (guild->name() == name) return *guild;
        // Stops the test with the name instead of handing out a null reference.
        throw std::runtime_error("no alliance " + name);
    }

    // These leave the hall open.
    void found() {
        server.world().state<Guilds>().found(player(), {.name = "燕云十八骑"});
        settle();
        tap("GuildCreateSuccessView", "btn_ok");
    }
    void enter(Guild& guild, int memberClass = GuildDefine::MEMBER_CLASS_6) {
        guild.admit(player(), memberClass);
        settle();
        confirm();
    }
    OtherPlayer& addMember(const std::string& name) {
        OtherPlayer& other = join(name);
        // Applies to the player's alliance, so found or enter must come first.
        other.say(CS_GUILD_APPLY{guild().id});
        return other;
    }

    void manage(std::string_view entry) {
        tap(HALL, "btn_guildSetting");
        tapText("GuildManagerView", entry);
    }
    void write(std::string_view in, std::string_view box, std::string_view words) {
        type(in, box, words);
        // Typing alone leaves the box in editing; this ends it, as leaving the box would.
        widget<nx::EditBox>(in, box).endEditing();
    }
};

}  // namespace corvanth
