// A played game in which the player has a grown city, an army and an alliance with one other player.
#pragma once

#include "server/features/army/Hospital.h"
#include "server/features/guild/Guilds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {

// Puts three lords on one server, with the player and 云长 in one guild and 孟德 outside it, and gives
// the war tests the steps they share. Orders from send go straight to the server in a lord's name,
// await and awaitAllHome move the time on to where troops arrive, and openFromHall and openRally
// reach the pages by taps. The tests read both sides, so what a page shows can be held against the
// server's state.
inline constexpr const char *HALL = "GuildView", *WARS = "WarView", *RALLY = "TeamTroopInfoView";

struct PlayedWar : PlayedMarches {
    PlayedWar() {
        for (const char* command : {"city 10", "army 1001 3000", "hero 5001 20", "money 5 100000"}) gm(command);
        for (const char* command : {"city 10", "army 1001 2000"}) ally.gm(command);
        for (const char* command : {"city 10", "army 1101 600", "money 1 2000000"}) foe.gm(command);
        guild.admit(ally.player());
        settle();
        Game->UI.closeAllDialogOpenUI();
    }

    Guild& found(Player& master, std::string title) {
        return server.world().state<Guilds>().found(
            master, {.name = title + "国", .title = title, .flag = 1001, .mostMembers = 30});
    }
    // The last march of his.
    March& send(Player& lord, int type, Player& target, pt_army_data soldiers, Id64 value = {}) {
        // The soldiers become the single entry of the army list, and value carries the rally's id
        // when a lord joins one.
        const CS_WORLD_MARCH order{.id = cityOf(target).id(), .type = type, .army_list = {soldiers}, .value = value};
        if (!lord.ask(order)) throw std::runtime_error(lord.name + " may not march");
        settle();
        return *marches.of(lord).back();
    }
    void await(const March& march) { pass(march.end - server.world().clock.now()); }
    void awaitAllHome() {
        // An arrival may only begin the way home, so his marches are asked for again until none is
        // left.
        for (Player* lord : {&player(), &ally.player(), &foe.player()})
            while (!marches.of(*lord).empty()) await(*marches.of(*lord).front());
        run(3.4f);  // the banner goes
    }
    void untilLoaded() {
        until([&] { return !isOpen("LoadingView"); });
    }
    void openFromHall(std::string_view button) {
        Game->UI.closeAllDialogOpenUI();
        tap("MainUIBottomView", "btnUnion");
        tap(HALL, button);
    }
    void openRally() {
        openFromHall("btn_war");
        tap(row(WARS, "lv_wars", 0));
        run(0.3f);
    }

    // These members are initialised in this order and before the constructor's body, which already
    // admits the ally to the guild.
    OtherPlayer &ally = join("云长"), &foe = join("孟德");
    Guild& guild = found(player(), "蜀");
    Marches& marches = server.world().state<Marches>();
};

}  // namespace corvanth
