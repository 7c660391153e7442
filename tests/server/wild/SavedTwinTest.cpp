// A world that is saved and loaded again and again, beside its twin that never stops. CORVANTH_KEEP_WORLD=FILE keeps a
// copy of it, for SavedWorldsTest.
#include <gtest/gtest.h>

#include <optional>

#include "protocol/Catalogue.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/server/wild/LikelyRequests.h"
#include "tests/server/wild/RichWorld.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// Plays one random course of requests, waits and restarts in two worlds of the same seed. Each act
// goes through inBoth, and compare then checks that the players were told the same. Choices come
// from _random, which belongs to neither world, so making them does not use up a world's own luck.
class Twins {
public:
    explicit Twins(std::uint64_t seed) : _seed(seed), _random(seed), _twin(seed), _saved(std::in_place, seed, file()) {
        for (const ProtocolModule* module : protocolModules())
            for (const MessageInfo& request : module->messages)
                if (_twin.world.answers(request.id) && request.id != CS_GM_COMMAND::ID) _kinds.push_back(request.id);
    }

    // The first comparison also empties the message lists that entering has filled. Step 0 counts
    // as a multiple, so 1500 steps replenish 8 times, at 0, 200 and so on to 1400.
    void play(int steps) {
        compare("on entering");
        for (int step = 0; step < steps && !testing::Test::HasFailure(); ++step) {
            ask();
            if (step % 4 == 0) passTime();
            if (step % 200 == 0) inBoth([](RichWorld& each) { each.replenish(); }, "new things");
            if (_random.chance(150)) stopAndGoOn();
        }
        if (const char* name = std::getenv("CORVANTH_KEEP_WORLD")) {
            // Stopping once more brings the file up to date before it is copied. A later episode
            // overwrites the copy of an earlier one.
            stopAndGoOn();
            std::filesystem::copy_file(file(), name, std::filesystem::copy_options::overwrite_existing);
        }
    }

private:
    std::string file() const { return _folder.path() + "world"; }

    void ask() {
        const int who = static_cast<int>(_random.below(RichWorld::PLAYERS));
        // The request is fitted to the twin's player alone and sent unchanged to both, which works
        // as long as the two worlds agree.
        const auto request = likelyRequest(_random.pick(_kinds), _twin.guests[who].player, _random);
        if (!request) return;
        const std::string text = findMessage(request->id)->toText(request->payload);
        inBoth([&](RichWorld& each) { each.guests[who].player.ask(request->id, request->payload); }, text);
    }

    void passTime() {
        const int seconds = _random.chance(300) ? _random.between(1, 2 * Calendar::DAY) : _random.between(1, 300);
        inBoth([seconds](RichWorld& each) { each.server.advance(seconds); }, std::to_string(seconds) + " seconds");
    }

    void stopAndGoOn() {
        inBoth(
            [](RichWorld& each) {
                for (Guest& guest : each.guests) guest.leave();
            },
            "leaving");
        // The old server has to be gone before the new one reads its file.
        _saved.reset();
        _saved.emplace(_seed, file());
        // Only the twin's guests are told to enter, since the RichWorld constructor has just made
        // new guests for the loaded players.
        for (Guest& guest : _twin.guests) guest.enter();
        compare("coming back");
    }

    // The act runs twice, so it must not draw from _random itself; the callers draw first and
    // capture the result.
    void inBoth(const std::function<void(RichWorld&)>& act, const std::string& what) {
        act(_twin);
        act(*_saved);
        compare(what);
    }

    void compare(const std::string& what) {
        for (int who = 0; who < RichWorld::PLAYERS; ++who) {
            // Taking the lists leaves them empty, so each comparison covers only what was heard
            // since the last one.
            const auto heard = std::exchange(_saved->guests[who].messages, {});
            const auto inTwin = std::exchange(_twin.guests[who].messages, {});
            if (heard == inTwin) continue;
            // If one list is merely shorter, its iterator stands at the end: A, B against A, B, C
            // gives "no more" in place of C.
            const auto [here, there] = std::ranges::mismatch(heard, inTwin);
            const auto text = [](const auto& list, auto at) {
                return at == list.end() ? "no more" : findMessage(at->first)->toText(at->second);
            };
            ADD_FAILURE() << "after " << what << " player " << who << " hears in the saved world\n"
                          << text(heard, here) << "\nin place of\n"
                          << text(inTwin, there);
        }
    }

    // Members are built in this order, and file() needs the folder when _saved is built.
    // Destruction runs backwards, so the folder also outlasts the saved world.
    const TemporaryFolder _folder;
    const std::uint64_t _seed;
    Random _random;
    RichWorld _twin;
    std::optional<RichWorld> _saved;
    std::vector<PacketID> _kinds;
};

TEST(SavedTwin, SoundsLikeTheOneThatNeverStopped) {
    // Each episode has its own seed: with a chanceSeed() of 7 they are 7000, 7001 and so on.
    for (int episode = 0; episode < chanceSteps(2) && !HasFailure(); ++episode)
        Twins(chanceSeed() * 1000 + episode).play(1500);
}

}  // namespace
}  // namespace corvanth
