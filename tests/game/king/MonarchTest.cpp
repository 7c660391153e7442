// What players do with their name and their city's skin, against the local server.
#include <gmock/gmock.h>

#include "config/defines/ItemDefine.h"
#include "core/events/PlayerEvents.h"
#include "package/common/global/GlobalController.h"
#include "package/goods/bag/BagController.h"
#include "package/top/login/LoginController.h"
#include "server/features/bag/Bag.h"
#include "server/features/king/King.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// Renames the monarch and dresses his city through the client's controllers, then waits until the
// server's answers show in kingData and the bag. Answers to a rename or a name check come later as
// events. The handlers store them, and rename and check wait for them, so a test can read each as
// a plain return value.
struct MonarchTest : PlayedGame {
    MonarchTest() {
        enterGame();
        addGlobalEventHandler(Event::KING_RENAME_ERR, &MonarchTest::onRenameResult);
        addGlobalEventHandler(Event::KING_CHECKNAME, &MonarchTest::onCheckName);
    }
    void onRenameResult(const int& result) { renameResult = result; }
    void onCheckName(const NameCheck& check) { nameCheck = check.res; }

    // Adds the item on the server and waits for the client's bag to show it. The wait is for
    // exactly one, so the bag must not hold this item before.
    void gain(int tid) {
        player().state<Bag>().gain(tid, 1, SOURCE_ITEM_GM);
        until([&] { return model<BagModel>().getBagItemNumByTID(tid).num == 1; });
    }
    int rename(const std::string& name) {
        run(0.3f);
        // Must be reset before the request, or the answer to an earlier call would end the wait at
        // once.
        renameResult = -1;
        global().kingRename(name, true, 0);
        until([&] { return renameResult >= 0; });
        return renameResult;
    }
    int check(const std::string& name) {
        nameCheck = -1;
        global().reqCheckName(name);
        until([&] { return nameCheck >= 0; });
        return nameCheck;
    }

    static GlobalController& global() { return ctrl<GlobalController>(); }
    // Answers are 0 or more, so -1 stands for none yet.
    int renameResult = -1, nameCheck = -1;
};

TEST_F(MonarchTest, ANewNameCostsItsItemAndStays) {
    const std::string old = kingData().kingName;
    // With both purses empty, only the item can pay for the rename that succeeds later.
    for (const int money : {KING_COIN, KING_GOLD}) player().state<King>().set(money, 0);
    EXPECT_EQ(rename("云长"), 8);  // without the item, or the coins for it
    EXPECT_EQ(kingData().kingName, old);
    gain(141501);
    EXPECT_EQ(check(old), 2);
    // A refused rename must leave the item alone: there is only one, and the next rename needs it.
    EXPECT_EQ(rename(old), 4);
    EXPECT_EQ(check("云长"), 1);
    EXPECT_EQ(rename("云长"), 0);
    EXPECT_EQ(kingData().kingName, "云长");
    // The flag takes the first character of the new name. The wait covers both it and the item's
    // removal, which need not arrive together with the answer.
    until([&] { return kingData().kingFlagName == "云" && !model<BagModel>().getBagItemNumByTID(141501).num; });

    ctrl<LoginController>().doBackLogin();
    run(0.1f);
    enterGame();
    // After a new login the name and flag have to come from what the server kept.
    EXPECT_EQ(kingData().kingName + kingData().kingFlagName, "云长云");
}

TEST_F(MonarchTest, ACityWearsItsSkinUntilThatExpires) {
    constexpr int SKIN = 1, SKIN_FOR_A_WEEK = 146101, WEEK = 604800;
    global().reqSetCityDress(SKIN);  // not his
    gain(SKIN_FOR_A_WEEK);
    ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(SKIN_FOR_A_WEEK).item);
    until([&] { return kingData().getCityDressVoById(SKIN); });
    // By now the early request has had time to be answered, so 0 shows that it was refused. It
    // also shows that owning a skin does not put it on.
    EXPECT_EQ(kingData().kingCityBodyTid, 0);
    global().reqSetCityDress(SKIN);
    until([&] { return kingData().kingCityBodyTid == SKIN; });
    // One second past the seven days. The city must then lose the look and the monarch the skin
    // itself.
    server.advance(WEEK + 1);
    until([&] { return kingData().kingCityBodyTid == 0 && !kingData().getCityDressVoById(SKIN); });
}

}  // namespace
}  // namespace corvanth
