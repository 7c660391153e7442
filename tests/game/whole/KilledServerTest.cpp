// The local server killed in the middle of random play. All that a killed process leaves is what it had written.
#include <filesystem>
#include <iostream>

#include "protocol/Catalogue.h"
#include "protocol/KingProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/server/Guest.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;

struct SaveFolder {
    TemporaryFolder saves;
    const fs::path file = fs::path(saves.path()) / "world", leftBehind = fs::path(saves.path()) / "left";
};

struct KilledServer : SaveFolder, RandomPlayer {
    using Sound = std::vector<std::pair<PacketID, std::string>>;

    KilledServer() : RandomPlayer(file) {}

    // All that every player and lord hears on entering and on asking whatever needs no argument, now and some hours
    // later. It changes the world, but two that are the same in the same way.
    Sound listenToTheWorld() {
        World& world = server.world();
        Sound sound;
        for (const auto& [id, player] : world.players()) player->dropLine();
        for (int round = 0; round < 2; ++round) {
            for (const auto& [id, player] : world.players()) {
                Guest guest(*player);
                if (!player->isLord()) askEverything(*player);
                sound.insert(sound.end(), guest.messages.begin(), guest.messages.end());
            }
            server.advance(3 * Calendar::HOUR);
        }
        return sound;
    }
    void askEverything(Player& player) {
        player.ask(CS_GET_WORLD_MAP_INFO_BY_POS{cityOf(player).tile.x, cityOf(player).tile.y});
        for (const ProtocolModule* module : protocolModules())
            for (const MessageInfo& request : module->messages)
                if (request.schema->fields.empty() && player.world.answers(request.id)) player.ask(request.id, {});
    }

    void expectSameSound(const Sound& before, const Sound& after) {
        const auto [was, is] = std::ranges::mismatch(before, after);
        const auto text = [](const Sound& sound, auto at) {
            return at == sound.end() ? "nothing" : findMessage(at->first)->toText(at->second);
        };
        EXPECT_EQ(text(before, was), text(after, is)) << latestMoves();
    }

    void killAndRestart() {
        ServerSettings settings = server.settings();
        settings.port = server.port();
        settings.startTime = server.world().clock.now();
        settings.log = [this](std::string_view text) { addError("server: " + std::string(text)); };

        own().ask(CS_REQUEST_KING_ATTR{});  // or it could not know how long he has stayed
        const std::uintmax_t saved = fs::file_size(file);
        own().dropLine();  // the first step of listening, and the one that the kill cuts off
        const std::uintmax_t written = fs::file_size(file) - saved;
        fs::copy_file(file, leftBehind);
        fs::resize_file(leftBehind, saved + (written > 0 && random.chance(7000) ? random.below(written) : 0));
        const Sound before = listenToTheWorld();

        note("the server is killed");
        std::destroy_at(&server);
        fs::rename(leftBehind, file);
        fs::copy_file(file, leftBehind);
        start(settings);
        expectSameSound(before, listenToTheWorld());

        std::destroy_at(&server);  // the play goes on in a world that nobody has listened to
        fs::rename(leftBehind, file);
        start(settings);
    }
    void start(const ServerSettings& settings) { addFeatures(*std::construct_at(&server, settings)); }
};

TEST_F(KilledServer, ComesBackWithTheSameWorld) {
    constexpr Standing STANDINGS[] = {Standing::LoneLord, Standing::Leader, Standing::Member};
    beginAs(STANDINGS[chanceSeed() % 3]);
    const int kills = chanceSteps(3);
    for (int kill = 0; kill < kills && !HasFailure(); ++kill) {
        playOn(random.between(1, 100));
        if (!own().isOnline()) logIn();
        killAndRestart();
        until([&] { return isOpen("LoginView") || own().isOnline(); });
        reportErrors();
    }
    std::cout << kills << " kills, " << fs::file_size(file) << " bytes saved\n";
}

}  // namespace
}  // namespace corvanth
