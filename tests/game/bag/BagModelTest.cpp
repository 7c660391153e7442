/*
 * Checks how the bag's model turns package messages into items, counts and a bagUpdate event, and
 * how an item's icon shows what it stands for. The tests hand messages straight to the model
 * instead of sending them through the server. The fixture listens to the event and keeps the
 * latest one in last, so what is expected of last concerns the newest message alone.
 */
#include "package/goods/bag/model/BagModel.h"

#include "config/defines/ItemDefine.h"
#include "core/events/BagEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/TimerManager.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/PropItem.h"
#include "platform/Engine.h"
#include "platform/widget/WidgetManager.h"
#include "protocol/ItemProtocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr int WOOD_PACK = 110101, IRON_PACK = 110401, ENERGY = 141201, UNKNOWN = 99;

// The handler is added after enterGame(), so last does not hold news from entering.
struct BagModelTest : PlayedGame {
    BagModelTest() {
        enterGame();
        bag().doubtItems();
        addGlobalEventHandler(Event::bagUpdate, &BagModelTest::onUpdate);
    }
    // The handler writes into last, so it is removed here, before the members are destroyed.
    ~BagModelTest() override { stopListening(); }
    void onUpdate(const BagUpdate& update) { last = update; }

    BagModel& bag() { return model<BagModel>(); }
    BagUpdate last;
};

TEST_F(BagModelTest, OneUpdateTakesBringsAndChangesItems) {
    bag().initPackageData(
        1, std::vector<pt_item>{{.id = 7, .tid = WOOD_PACK, .num = 5}, {.id = 8, .tid = ENERGY, .num = 5}});
    EXPECT_EQ(bag().getNewItemNum(), 0);
    // Item 7 is both deleted and added: the deletion counts first, so it ends as a new stack of 2.
    // Items 50 and 51 are not held, and changing or deleting them does nothing. That leaves two
    // updates, 7 and 8.
    bag().packageUpdate({.package_type = 1,
                         .add_item_list = {{.id = 3, .tid = UNKNOWN, .num = 1}, {.id = 7, .tid = WOOD_PACK, .num = 2}},
                         .update_item_list = {{.id = 8, .tid = ENERGY, .num = 3}, {.id = 50, .tid = ENERGY, .num = 3}},
                         .delete_item_list = {7, 51}});
    claimError("99");  // logged, and the rest of the message counts
    EXPECT_EQ(last.updateList.size(), 2u);
    EXPECT_FALSE(last.updateList.at(7).isDeleted);
    ASSERT_EQ(last.newAddItemList.size(), 1u);
    EXPECT_EQ(last.newAddItemList.at(7).num, 2);
    EXPECT_EQ(bag().getBagItemNumByTID(ENERGY).num, 3);

    // Each message tells the new total, and what was gained is the difference: from 4 to 9 makes
    // 5.
    for (const int num : {4, 9})
        bag().packageUpdate({.package_type = 1, .update_item_list = {{.id = 8, .tid = ENERGY, .num = num}}});
    EXPECT_EQ(last.newAddItemList.at(8).num, 5);
    EXPECT_EQ(bag().getNewItemNum(), 2);  // kinds
    // Closing the bag is what marks everything in it as seen.
    fireGlobalEvent(Event::UI_CLOSE, {"BagView"});
    EXPECT_EQ(bag().getNewItemNum(), 0);
}

// What is marked by what he holds may have come before it.
TEST_F(BagModelTest, TheFirstPackageIsNewsToo) {
    BagModel().initPackageData(1, std::vector<pt_item>{{.id = 7, .tid = WOOD_PACK, .num = 5}});
    EXPECT_TRUE(last.updateList.contains(7));
    EXPECT_TRUE(last.newAddItemList.empty());
}

TEST_F(BagModelTest, ItemsStandInOrderAndPacksWaitForTheirLevel) {
    bag().initPackageData(1, std::vector<pt_item>{{.id = 1, .tid = IRON_PACK, .num = 1},
                                                  {.id = 2, .tid = WOOD_PACK, .num = 3},
                                                  {.id = 3, .tid = WOOD_PACK, .num = 2}});
    std::vector<int> ids;
    for (const ItemRef& item : bag().getBagItemListByTab(ITEM_TYPE::RESOURCE)) ids.push_back(item->id);
    // They arrived as 1, 2, 3, but the wood packs stand before the iron.
    EXPECT_EQ(ids, (std::vector{3, 2, 1}));
    const auto sums = bag().getUseAllItemGETResNum();
    ASSERT_EQ(sums.size(), 1u);  // iron opens later
    // The two stacks of wood are added up: 3 + 2 packs of 1000.
    EXPECT_EQ(sums[0].num, 5000);
}

TEST_F(BagModelTest, EnergyIsUsedUpToItsCap) {
    ItemVo item = createBaseItemVo(ENERGY, 5);  // 10 each, at most 500
    // From 475 two fit, since a third would make 505. At the cap one may still be used. From 0 the
    // limit is the 5 he holds.
    for (const auto& [energy, most] : {std::pair{475, 2}, {500, 1}, {0, 5}}) {
        kingData().energy = energy;
        EXPECT_EQ(item.getMaxUseNum(), most) << energy;
    }
}

TEST_F(BagModelTest, AHeldItemTellsWhatItIs) {
    nx::Widget& root = engine->widgets().getRootWidget();
    nx::Widget& host = *engine->widgets().createChild(root, "host", "Widget");
    // A high order puts the icon above the screens of the game, so the touches reach it.
    host.setOrder(9999);
    host.setSize({133, 133});
    host.setPosition({300, 600});
    PropItem::create(host, createBaseItemVo(ENERGY, 0));
    EXPECT_FALSE(host.find("itemCountBg")->isVisible());
    PropItem::create(host, createBaseItemVo(WOOD_PACK, 3)).setExpiredTime(3725);
    EXPECT_EQ(host.getChildren().size(), 1u);  // in the place of the first
    EXPECT_EQ(host.find<nx::Label>("lab_itemCount")->getText(), "3");
    // 3725 seconds are 3600 + 2 * 60 + 5.
    EXPECT_EQ(host.find<nx::Label>("lab_time")->getText(), "01:02:05");

    const nx::Vec2 middle = host.toWorld({66, 66});
    const auto isTold = [&] { return game->UI.getIsOpenUI("TipsItemDesView"); };
    // The note needs a held finger: it is not there after 0.2 seconds but is after 0.4, and it
    // goes when the finger is lifted.
    engine->touch(nx::TouchPhase::BEGAN, {{0, middle}});
    run(0.2f);
    EXPECT_FALSE(isTold());
    run(0.2f);
    EXPECT_TRUE(isTold());
    engine->touch(nx::TouchPhase::ENDED, {{0, middle}});
    EXPECT_FALSE(isTold());

    engine->touch(nx::TouchPhase::BEGAN, {{0, middle}});
    engine->touch(nx::TouchPhase::MOVED, {{0, host.toWorld({96, 66})}});  // a list moves
    run(0.5f);
    EXPECT_FALSE(isTold());
    engine->touch(nx::TouchPhase::ENDED, {{0, middle}});
    // The host hangs on the engine's root widget and not on a screen, so the test takes it away
    // itself.
    host.removeSelf();
}

}  // namespace
}  // namespace corvanth
