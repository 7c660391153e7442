// The game under a server that says anything, while its player does anything.
#include <iostream>

#include "package/common/global/model/KingData.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/features/king/King.h"
#include "tests/game/whole/Mangler.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

struct AnyMessage {
    static inline PacketID ID;
    std::string bytes;
};
void encode(const AnyMessage& message, std::string& out) { out = message.bytes; }

struct WildServer : RandomPlayer {
    static constexpr std::size_t RECENT = 8, KEPT_OF_A_KIND = 8;

    // What the server says by itself is the stuff to make wild messages of.
    void onHeard(const Message& message) override {
        const bool isOfTheLine = message.id == SC_CHECK_VERSION::ID || message.id == SC_SYS_PING::ID ||
                                 std::ranges::count(ConnectProtocol.messages, message.id, &MessageInfo::id);
        if (isWild || isOfTheLine) return;
        keep(recent, message, RECENT);
        keep(heard[message.id], message, KEPT_OF_A_KIND);
    }
    static void keep(std::deque<Message>& kept, const Message& message, std::size_t most) {
        kept.push_back(message);
        if (kept.size() > most) kept.pop_front();
    }

    // What he has heard lately is what the open screen shows.
    Message makeWildMessage(WildMessages& wild) {
        const std::int64_t lot = random.below(100);
        if (lot < 25) {
            const WildMessages::Message message = wild.next();
            return {message.kind.id, message.payload};
        }
        const Message& sound = lot < 60 ? random.pick(recent) : random.pick(random.pick(heard).second);
        return {sound.id, mangle(*findMessage(sound.id)->schema, sound.payload, random)};
    }

    void say(const Message& message) {
        if (!own().isOnline()) return;
        note(findMessage(message.id)->toText(message.payload));  // which throws unless it is well-formed
        AnyMessage::ID = message.id;
        own().send(AnyMessage{message.payload});
        ++said;
        kinds.insert(message.id);
    }

    std::deque<Message> recent;
    std::map<PacketID, std::deque<Message>> heard;
    std::set<PacketID> kinds;
    int said = 0;
    bool isWild = false;
};

// Errors are in order here, each reported at its boundary. The game only has to live through them.
TEST_F(WildServer, NeitherCrashesNorHangsTheGame) {
    constexpr int STEPS_A_SESSION = 50, MESSAGES_A_STEP = 4;
    beginAs(chanceSeed() % 2 ? Standing::Leader : Standing::Member);
    WildMessages wild(true, {1001, 5001, 3001, 40001, 110101, 120301, 205, 335, 900001, own().id.value, 1'800'000'100});
    const int sessions = chanceSteps(6);
    for (int session = 0; session < sessions; ++session) {
        for (int i = 0; i < STEPS_A_SESSION; ++i) {
            step();
            isWild = true;
            for (int k = 0; k < MESSAGES_A_STEP; ++k) say(makeWildMessage(wild));
            settle();
            isWild = false;
            errors.clear();
        }
        leaveGame();
        errors.clear();
        logIn();
        EXPECT_EQ(kingData().coin, own().state<King>().amount(MoneyType::Coin));
        reportErrors();  // nothing wild outlasts the login screen
    }
    std::cout << said << " messages of " << kinds.size() << " kinds\n";
    reportScreens();
}

}  // namespace
}  // namespace corvanth
