// Worlds that earlier versions of the game have saved. Every later one loads them, and nobody in them loses a thing:
// what is lost is logged, and fails the test.
#include <gtest/gtest.h>

#include "protocol/ItemProtocol.h"
#include "server/features/army/Army.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/hero/Heroes.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/server/PlayedWorld.h"
#include "tests/server/wild/RichWorld.h"

namespace corvanth {
namespace {

struct Belongings {
    std::string name;
    int palace;
    std::int64_t soldiers;
    std::size_t stacks, heroes;
    bool operator==(const Belongings&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Belongings& his) {
    return out << "{\"" << his.name << "\", " << his.palace << ", " << his.soldiers << ", " << his.stacks << ", "
               << his.heroes << "}";
}

Belongings belongingsOf(Player& player) {
    const Army& army = player.state<Army>();
    return {player.name, player.state<City>().level(), countOf(army.defenders()) + countOf(army.away()),
            player.state<Bag>().items().size(), player.state<Heroes>().all().size()};
}

TEST(SavedWorlds, OfEachVersionAreLoadedWhole) {
    const struct {
        std::string file;
        std::vector<Belongings> players;
    } saves[] = {{"version-2",
                  {{"盟主", 20, 20273, 284, 8},
                   {"名号4", 20, 0, 283, 8},
                   {"名号30", 21, 20901, 283, 2},
                   {"名号46", 1, 0, 21, 0}}}};
    for (const auto& [file, players] : saves) {
        SCOPED_TRACE(file);
        const TemporaryFolder folder;
        std::filesystem::copy_file("tests/server/saves/" + file, folder.path() + "world");
        RichWorld rich(1, folder.path() + "world");
        std::vector<Belongings> found;
        for (const Guest& guest : rich.guests) found.push_back(belongingsOf(guest.player));
        EXPECT_EQ(found, players);
        rich.server.advance(3 * Calendar::DAY);  // all that was waiting falls due
        rich.replenish();
    }
}

// An older game would have dropped it without a word.
TEST(SavedWorlds, SinceVersion3KeepTheGiftThatWaitsForWhoIsAway) {
    const TemporaryFolder folder;
    std::filesystem::copy_file("tests/server/saves/version-3", folder.path() + "world");
    GameServer server({.startTime = PlayedWorld::START,
                       .log = [](std::string_view text) { ADD_FAILURE() << text; },
                       .saveFile = folder.path() + "world"});
    addFeatures(server);
    const Guest guest(server.world().playerAsked({100001}));
    EXPECT_EQ(guest.last<SC_HIDE_GIFT_INFO>().hide_gift_list.size(), 1u);
}

}  // namespace
}  // namespace corvanth
