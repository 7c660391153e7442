/*
 * Feeds attribute lists into the player's data, through the server or directly, and checks the
 * stored values, the events they raise and the text made from them. The fixture enters the game
 * before it subscribes, and its handlers merely record what they are told. Tests change something,
 * let time pass where news is delayed, and then read the records. Those that count entries empty
 * the record first, since the login may have left some.
 */
#include "package/common/global/model/KingData.h"

#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "protocol/KingProtocol.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

struct KingDataTest : PlayedGame {
    KingDataTest() {
        enterGame();
        addGlobalEventHandler(Event::UPDATE_WOOD, &KingDataTest::onWood);
        addGlobalEventHandler(Event::GuildJoinSuccess, &KingDataTest::onJoin);
        addGlobalEventHandler(Event::GuildQuitSuccess, &KingDataTest::onQuit);
        addGlobalEventHandler(Event::PlayerDataUpdateCached, &KingDataTest::onBatch);
    }
    // Ends the subscriptions while the records still exist, as the handlers write into them.
    ~KingDataTest() override { stopListening(); }

    void onWood(const ResourceChange& change) { wood.push_back(change); }
    void onJoin() { guildNews += "joined;"; }
    // Reads the name during the event, so it must not be cleared before the event is raised.
    void onQuit() { guildNews += "quit " + kingData().guild.guildName + ";"; }
    void onBatch(const PlayerDataChange& change) { batches.push_back(change.keys); }

    King& king() { return player().state<King>(); }

    std::vector<ResourceChange> wood;
    std::vector<AttrChanges> batches;
    std::string guildNews;
};

TEST_F(KingDataTest, HoldsWhatTheServerSaysAndForgetsItAtTheLogin) {
    EXPECT_TRUE(kingData().isInitFromServerFinish());
    EXPECT_EQ(kingData().kingId, player().id);
    EXPECT_EQ(kingData().kingName, player().name);
    EXPECT_EQ(kingData().level, 1);
    for (const MoneyTypeInfo& money : MONEY_TYPES)
        EXPECT_EQ(kingData().getMoneyByType(money.type), king().amount(money.type)) << static_cast<int>(money.type);

    constexpr std::int64_t HUGE_SUM = 5'000'000'000;  // needs the wide list
    king().gain(MoneyType::Coin, HUGE_SUM);
    // The sum has to travel from the server first. The strict comparison counts on some coins
    // being held before the gain.
    until([] { return kingData().coin > HUGE_SUM; });

    game->doBackLogin();
    EXPECT_FALSE(kingData().isInitFromServerFinish());
    EXPECT_FALSE(kingData().kingId);
    EXPECT_EQ(kingData().getAttrValue(KING_COIN), 0);
}

TEST_F(KingDataTest, SafeAndOpenResourcesAddUp) {
    wood.clear();
    // Each part raises its own event with the new total. The second starts where the first ended
    // and reaches 100 + 7 = 107.
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_SAFE_WOOD, 100}, {KING_UNSAFE_WOOD, 7}});
    ASSERT_EQ(wood.size(), 2u);
    EXPECT_EQ(wood[1].lastValue, wood[0].curValue);
    EXPECT_EQ(wood[1].curValue, 107);
    EXPECT_EQ(kingData().getSafeMoneyNum(MoneyType::Wood), 100);
    EXPECT_EQ(kingData().getUnSafeMoneyNum(MoneyType::Wood), 7);
}

TEST_F(KingDataTest, JoiningAndLeavingAnAllianceIsNews) {
    kingData().guild.guildName = "燕云";
    // The first 5 is a joining and the second is no news. The 6 is a joining without a quitting
    // before it, and 0 means having left.
    for (const std::int64_t guild : {5, 5, 6, 0})  // from 5 to 6 while the line was down
        kingData().updateDataByKey(std::vector<pt_int64_attr>{{KING_GUILD_ID, Id64{guild}}});
    EXPECT_EQ(guildNews, "joined;joined;quit 燕云;");
    EXPECT_EQ(kingData().guild.guildName, "");
}

TEST_F(KingDataTest, ChangesAreToldTogetherTwiceASecond) {
    // Lets changes still pending from the login go out, so that they don't mix with the batch
    // below.
    run(1);
    batches.clear();
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_EXP, 5}, {KING_EXP, 9}, {KING_ADD_EXP, 4}});
    run(2);
    ASSERT_EQ(batches.size(), 1u);
    // KING_EXP changes twice in one batch, and the last change stands: from 5 to 9, not from the
    // value before the list.
    EXPECT_EQ(batches[0].at(KING_EXP).oldValue->number, 5);
    EXPECT_EQ(batches[0].at(KING_EXP).value.number, 9);
    EXPECT_EQ(batches[0].at(KING_ADD_EXP).oldValue->number, 0);
}

TEST_F(KingDataTest, AttributesAreShownWithSignAndPercent) {
    // Rates are held in hundredths of a percent, so 1550 gives 15.5, and a trailing zero is
    // dropped. The two leading spaces come with the key's row, and an unknown key gets the bare
    // number.
    EXPECT_EQ(kingData().fixAttrValueStr(KING_WIN_RATE, 1550), "  15.5%");
    EXPECT_EQ(kingData().fixAttrValueStr(KING_WIN_RATE, 1500), "  15%");
    EXPECT_EQ(kingData().fixAttrValueStr(KING_LEVEL, 12), "  12");
    EXPECT_EQ(kingData().fixAttrValueStr(9999, 12), "12");  // no row
}

}  // namespace
}  // namespace corvanth
