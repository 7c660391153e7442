// The monarch's equipment, from the first piece to inheriting and scrapping.
#include "package/common/global/model/KingData.h"
#include "package/common/items/PropsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "protocol/EquipProtocol.h"
#include "protocol/GuildProtocol.h"
#include "server/features/equipment/Armoury.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

constexpr std::string_view GEAR = "KingEquipView", BAG = "KingEquipBagView", PIECE = "KingEquipPutInView",
                           CHANGE = "KingEquipChangeView", FILTER = "KingEquipFilterView",
                           HEIR = "KingEquipInheritView";
constexpr int GREEN_SWORD = 130101, BLUE_SWORD = 130103, PURPLE_SWORD = 130105, GREEN_ARMOUR = 130201,
              BLUE_ARMOUR = 130203;

struct KingEquipTest : PlayedGame {
    KingEquipTest() {
        enterGame();
        // Level 12 opens the slots used here but not the fifth, which asks for 16. The step back
        // closes the page that the new level brings up.
        gm("level 12");
        back();
    }

    static const KingEquipModel& gear() { return model<KingEquipModel>(); }
    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    void give(int item, int num) {
        gm("item " + std::to_string(item) + " " + std::to_string(num));
        run(3);  // until it has flown into the bag
    }
    // Returns the id of the new piece by taking the highest key on the server. This holds as long
    // as later pieces get higher ids, and only for items that are equipment.
    int gain(int item) {
        give(item, 1);
        return player().state<Armoury>().all().rbegin()->first;
    }
    // Asks the server directly instead of going through the pages, for tests that need a worn
    // piece only as their starting point. It settles so that the client knows of it too.
    int wear(int item) {
        const int id = gain(item);
        player().ask(CS_EQUIP_OPERATION{WEAR, id});
        settle();
        return id;
    }
    // Starts from the main screen, so pages that cover the panel must be closed before.
    void openGear() {
        tap("MainUITopleftView", "btn_head");
        tap("KingInfoView", "btn_equip");
    }
    void openBag() {
        openGear();
        tap(GEAR, "btn_bag");
    }
};

TEST_F(KingEquipTest, WornPiecesAndTheirSuitRaiseBonusesAndPower) {
    gain(BLUE_SWORD);
    gain(GREEN_ARMOUR);
    EXPECT_TRUE(ctrl<KingEquipController>().checkKingEquipIsShowRed());
    openGear();
    EXPECT_EQ(rowCount(GEAR, "lv_sums"), 0);
    EXPECT_TRUE(shows(GEAR, "wt_equip1/img_canput"));
    EXPECT_EQ(text(GEAR, "wt_equip5"), "君主\n16级解锁");

    // Each round goes the whole way from the slot to the spare and its page. The page closes by
    // itself, and the slot's button then offers to take the piece off.
    for (const auto slot : {"wt_equip1", "wt_equip2"}) {
        tap(GEAR, slot);
        look("equip-spares");
        tap(row(GEAR, "lv_spares", 0));
        tap(PIECE, "btn_putin");
        EXPECT_FALSE(isOpen(PIECE));
        EXPECT_EQ(text(GEAR, "btn_left"), "卸下");
    }
    look("equip-detail");
    // Both pieces are worn and no spare is left, so nothing calls for attention.
    EXPECT_FALSE(ctrl<KingEquipController>().checkKingEquipIsShowRed());
    EXPECT_EQ(kingData().getAttrValue(KING_FIGHT_EQUIP),
              gear().getEquipWear(WEAPON)->fight + gear().getEquipWear(ARMOR)->fight);
    // The expected bonuses are the suit's share plus the sums over the worn pieces. The 200 here
    // is the 2.00% that the suit's row shows further down.
    std::map<int, int> expected{{KING_HP_ADD, 200}};  // the suit of the weaker piece
    for (const EquipAttr& sum : gear().getEquipAllAttr()) expected[sum.key] += sum.value;
    // Makes sure that the pieces really bring something, so the comparison below does not merely
    // match zeros.
    EXPECT_GE(expected[KING_ATTACK_ADD], 150);
    for (const int key : {KING_HP_ADD, KING_ATTACK_ADD, KING_DEFEND_ADD})
        EXPECT_EQ(kingData().getAttrValue(key), expected[key]);

    tap(GEAR, "wt_middle");
    look("equip-summary");
    tapText(GEAR, "套装属性");
    EXPECT_EQ(text(row(GEAR, "lv_suit", 0)), "2件套属性 士兵生命+2.00%");
    EXPECT_EQ(text(row(GEAR, "lv_suit", 1)), "4件套属性 穿戴4件装备后激活");
    // A piece that arrives while the suit is being looked at must not throw the player back to
    // another tab.
    gain(GREEN_SWORD);
    EXPECT_TRUE(shows(GEAR, "lv_suit"));

    for (const auto slot : {"wt_equip1", "wt_equip2"}) {
        tap(GEAR, slot);
        tap(GEAR, "btn_left");
    }
    // The armour's slot was tapped last, so its list has just the one armour, although two swords
    // lie in the bag as well.
    EXPECT_EQ(rowCount(GEAR, "lv_spares"), 1);
    for (const int key : {KING_HP_ADD, KING_ATTACK_ADD, KING_FIGHT_EQUIP}) EXPECT_EQ(kingData().getAttrValue(key), 0);
}

TEST_F(KingEquipTest, AnEmptySlotLeadsToTheMonstersOfTheWorld) {
    constexpr std::string_view PANEL = "MainUITopleftView";
    openGear();
    tap(GEAR, "wt_equip1");
    look("equip-none");
    tap(GEAR, "btn_go");
    // The way leads out into the world, which takes a while, so the test waits for the page
    // instead of a fixed time.
    until([&] { return isOpen("SearchView"); });
    EXPECT_FALSE(isOpen("KingInfoView"));

    back();
    run(1);
    EXPECT_FALSE(shows(PANEL, "btn_shop"));
    look("king-world");
    // Folded away and brought back, so that the map's button can be reached again.
    tap(PANEL, "btn_hide");
    tap(PANEL, "btn_show");
    tap(PANEL, "btn_worldMap");
    EXPECT_TRUE(isOpen("MapView"));
}

TEST_F(KingEquipTest, APieceRisesToItsLimitAndBreaksThrough) {
    // The step just below BLUE_SWORD: breaking through turns 130102 into 130103.
    const int id = wear(GREEN_SWORD + 1);
    openGear();
    tap(GEAR, "wt_equip1");
    tapText(GEAR, "装备升级");
    tap(GEAR, "btn_right");
    EXPECT_EQ(lastToast(), "精炼石不足");

    // Exactly what the nine steps from level 1 to 10 cost together, so none may be left
    // afterwards.
    give(UPGRADE_ITEM_ID, 160);
    EXPECT_EQ(text(GEAR, "wt_attrRise"), "士兵攻击 1.00% 1.12%");
    look("equip-upgrade");
    for (int level = 1; level < 10; ++level) tap(GEAR, "btn_right");
    EXPECT_EQ(owned(UPGRADE_ITEM_ID), 0);
    // At the limit the same button no longer upgrades but breaks through.
    EXPECT_EQ(text(GEAR, "btn_right"), "突破");
    EXPECT_EQ(text(GEAR, "wt_countRise"), "随机属性 1 2");

    give(143702, 4);
    look("equip-break");
    tap(GEAR, "btn_right");
    EXPECT_EQ(question(), "突破将消耗4个蓝色突破石。确定突破吗？");
    look("equip-break-question");
    confirm();
    run(4);
    look("KingEquipBreakView");
    EXPECT_EQ(text("KingEquipBreakView", "rlab_title"), "恭喜您！突破至蓝色一星");
    EXPECT_EQ(text("KingEquipBreakView", "wt_limit"), "等级上限 10 15");
    EXPECT_TRUE(shows("KingEquipBreakView", "wt_tip"));
    tap("KingEquipBreakView", "btn_ok");

    // After the connection is lost, the piece must still have its old id with the new kind. Its
    // level stays at 10 although the limit has gone up to 15.
    dropLine();
    EXPECT_EQ(gear().getEquipVo(id)->tid, BLUE_SWORD);
    EXPECT_EQ(gear().getEquipVo(id)->level, 10);
    tap(GEAR, "btn_left");
    EXPECT_EQ(text(CHANGE, "wt_left/lab_name"), "百炼剑");
}

TEST_F(KingEquipTest, ACandidateIsComparedLockedAndWorn) {
    wear(GREEN_SWORD);
    // The best piece is gained before the blue one, so its id has to be kept here.
    const int better = gain(PURPLE_SWORD);
    gain(BLUE_SWORD);
    openGear();
    EXPECT_TRUE(shows(GEAR, "wt_equip1/img_replace"));
    tap(GEAR, "wt_equip1");
    tap(GEAR, "btn_right");
    // Nothing is chosen yet, so the tap brings only a toast.
    tap(CHANGE, "btn_change");
    EXPECT_EQ(lastToast(), "请先选择一件装备");

    tap(CHANGE, "btn_sort");
    tapText(FILTER, "未锁定");
    tap(FILTER, "btn_ok");
    tap(row(CHANGE, "lv_pieces", "七星剑"));
    tap(CHANGE, "wt_right/btn_lock");
    // The filter asks for unlocked pieces, yet the one locked just now stays in the list. It would
    // otherwise vanish under the player's hand.
    EXPECT_EQ(rowCount(CHANGE, "lv_pieces"), 2);
    look("equip-change");
    // The lock is reported only after the scrapping has been confirmed, so two questions follow
    // each other, and the second needs an answer too.
    tap(CHANGE, "btn_dipose");
    confirm();
    EXPECT_EQ(question(), "装备已锁定，请先解锁");
    confirm();

    // A lock keeps a piece from being scrapped, not from being worn.
    tap(CHANGE, "btn_change");
    EXPECT_EQ(gear().getEquipWear(WEAPON)->id, better);
    EXPECT_EQ(text(GEAR, "wt_detail/lab_name"), "七星剑");
}

TEST_F(KingEquipTest, TheLastAttributeInheritedTakesItsPieceWithIt) {
    const int target = wear(PURPLE_SWORD);
    int source = 0;
    // Attributes are random, and the source must bring one that the target lacks. A sword that
    // does not fit is scrapped and another gained. The first round has nothing to scrap, hence the
    // 0.
    do {
        if (source) player().ask(CS_EQUIP_OPERATION{DECOMPOSE, source});
        source = gain(GREEN_SWORD);
    } while (gear().getEquipVo(target)->findRandAttr(gear().getEquipVo(source)->randAttr.at(0).key));
    // A copy, because the source and its attributes are gone by the time this is compared.
    const EquipAttr given = gear().getEquipVo(source)->randAttr.at(0);
    openGear();
    tap(GEAR, "wt_equip1");
    tapText(GEAR, "装备升级");
    tap(GEAR, "btn_left");
    tap(row(CHANGE, "lv_pieces", 0));
    tap(CHANGE, "btn_change");

    tap(row(HEIR, "wt_right/lv_choices", 0));
    tap(HEIR, "btn_decompose");
    // The jade is checked before the choices, so this toast comes even though the left side is
    // still open.
    EXPECT_EQ(lastToast(), "传承玉不足");
    // Which jade is needed depends on the colour of the attribute, not on the piece.
    give(inheritItemOf(given.color), INHERIT_COST);
    tap(HEIR, "btn_decompose");
    EXPECT_EQ(lastToast(), "请在左右两边各选择一条属性");
    tap(row(HEIR, "wt_left/lv_choices", 1));
    look("equip-inherit");
    tap(HEIR, "btn_decompose");
    // The source has a single random attribute, so giving it away will cost the piece, and the
    // question has to say so.
    EXPECT_THAT(question(), testing::HasSubstr("最后一条随机属性"));
    look("equip-inherit-question");
    confirm();

    // The attribute takes the place that was chosen on the left, index 1, with its value
    // unchanged.
    EXPECT_EQ(gear().getEquipVo(target)->randAttr.at(1).key, given.key);
    EXPECT_EQ(gear().getEquipVo(target)->randAttr.at(1).value, given.value);
    EXPECT_EQ(gear().getEquipVo(source), nullptr);
    EXPECT_FALSE(isOpen(HEIR));
    EXPECT_EQ(question(), "来源装备已没有随机属性，已自动分解");
}

TEST_F(KingEquipTest, APieceThatIsBeingScrappedIsNeitherLockedNorWorn) {
    gain(GREEN_SWORD);
    openBag();
    tap(row(BAG, "lv_pieces", 0));
    // Delays the answer, so the taps on the other two buttons come while the scrapping is still
    // under way.
    slowLine(1);
    tap(PIECE, "btn_decompose");
    confirm();
    for (const char* button : {"btn_lock", "btn_putin"}) tap(PIECE, button);
    // The scrapping is the one request sent. Once its answer arrives, the page closes without
    // another tap.
    EXPECT_EQ(messages.count<CS_EQUIP_OPERATION>(), 1u);
    run(2);
    EXPECT_FALSE(isOpen(PIECE));
    EXPECT_TRUE(gear().getEquipList().empty());
}

TEST_F(KingEquipTest, TheBagFiltersLocksAndScrapsInBatches) {
    constexpr std::string_view SCRAP = "KingEquipDecomposeTipsView";
    wear(GREEN_SWORD);
    give(GREEN_SWORD, 3);
    // One worn sword, three spare ones and these seven make the 11 pieces counted below.
    for (const int item : {BLUE_ARMOUR, GREEN_ARMOUR, PURPLE_SWORD, 130308, 130407, 130502, 130604}) gain(item);
    openBag();
    EXPECT_EQ(text(BAG, "lab_count"), "全部（11）");
    tap(BAG, "btn_suit");
    tap("KingEquipSuitTipsView", "btn_close");

    tap(BAG, "btn_filter");
    tapText(FILTER, "武器");
    tapText(FILTER, "未穿戴");
    look("equip-filter");
    tap(FILTER, "btn_ok");
    // Three green swords and the purple one. The fourth green sword is worn and so filtered out.
    EXPECT_EQ(rowCount(BAG, "lv_pieces"), 4);
    tap(row(BAG, "lv_pieces", 1));
    tap(PIECE, "btn_lock");
    EXPECT_EQ(text(PIECE, "btn_lock"), "锁定");
    tap(PIECE, "btn_close");

    tap(BAG, "btn_decompose");
    tap(SCRAP, "wt_row2/cb_tick");
    // This row alone does not select anything to scrap, so the button stays off until a colour is
    // ticked.
    EXPECT_FALSE(widget(SCRAP, "btn_decompose").getEnabled());
    tap(SCRAP, "wt_row1/cb_tick");
    tap(SCRAP, "wt_row3/cb_tick");
    tap(SCRAP, "wt_row3_1/cb_tick");
    // The two ticks of the third row exclude each other, and setting the second clears the first.
    EXPECT_FALSE(widget<nx::Checkbox>(SCRAP, "wt_row3/cb_tick").isSelected());
    // Two unlocked green swords and the green armour. The figure counts the whole colour, so it
    // stays at three although the armour is not among those scrapped.
    EXPECT_EQ(text(SCRAP, "wt_row1"), "绿色装备（3件）");
    tap(SCRAP, "btn_decompose");
    confirm();
    EXPECT_EQ(gear().getEquipList().size(), 9u);  // but the worn, the locked and the armour
    // Two swords were scrapped, and each has brought five stones.
    EXPECT_EQ(owned(UPGRADE_ITEM_ID), 10);
    back();  // the list of what it has brought

    tap(BAG, "btn_filter");
    // Clears the filter but leaves its page open, so the choice still has to be confirmed.
    tap(FILTER, "btn_cancel");
    tap(FILTER, "btn_ok");
    // With no piece opened, this button locks the best ones all at once.
    tap(BAG, "btn_lock");
    look("equip-bag");
    for (const int id : gear().getMaxAttrEquipIdList()) EXPECT_TRUE(gear().getEquipVo(id)->isLock);

    tap(row(BAG, "lv_pieces", "钮钟"));
    tap(PIECE, "btn_putin");
    EXPECT_EQ(question(), "君主等级不足，该部位尚未解锁");
}

TEST_F(KingEquipTest, APieceThatComesWhileHeIsAskedIsNotScrapped) {
    constexpr std::string_view SCRAP = "KingEquipDecomposeTipsView";
    gain(GREEN_SWORD);
    openBag();
    tap(BAG, "btn_decompose");
    tap(SCRAP, "wt_row1/cb_tick");
    tap(SCRAP, "btn_decompose");
    // A new green piece changes what the tick stands for. The open question is withdrawn, the
    // count rises from 1 to 2, and the tick must be set anew before anything can be scrapped.
    gain(GREEN_ARMOUR);
    EXPECT_EQ(question(), "");
    EXPECT_EQ(text(SCRAP, "wt_row1"), "绿色装备（2件）");
    EXPECT_FALSE(widget(SCRAP, "btn_decompose").getEnabled());
}

TEST_F(KingEquipTest, WhoPutsAPieceOnFromTheBagGoesBackToIt) {
    gain(GREEN_SWORD);
    openBag();
    tap(row(BAG, "lv_pieces", 0));
    tap(PIECE, "btn_putin");
    // Putting the piece on leads to the worn gear, which lies above the bag and does not replace
    // it.
    EXPECT_TRUE(Game->UI.isTopingUI(GEAR));
    back();
    EXPECT_FALSE(isOpen(GEAR));
    EXPECT_TRUE(Game->UI.isTopingUI(BAG));
}

TEST_F(KingEquipTest, MaterialsAreComposedUpToWhatIsHeld) {
    constexpr std::string_view COMPOSE = "KingEquipComposeView";
    give(143701, 9);
    // Only the lowest material is held, so the link for this one opens nothing.
    ctrl<PropsController>().openSkipLink(LinkDefine::EQUIP_COMPOSE_VIEW, createBaseItemVo(143704));
    EXPECT_FALSE(isOpen(COMPOSE));

    tap("MainUIBottomView", "btnBag");
    tap(row("BagView", "lv_items", "绿色突破石"));
    tap("BagView", "btn_use");
    // One more tap than there is material for. Each piece takes four, so nine allow two, and the
    // surplus tap must not go beyond that.
    for (int i = 0; i < 3; ++i) tap(COMPOSE, "btn_add");
    EXPECT_EQ(text(COMPOSE, "lab_count"), "2/2");
    look("equip-compose");
    tap(COMPOSE, "btn_compose");
    // Two pieces used 2 x 4 = 8 of the nine.
    EXPECT_EQ(owned(143701), 1);
    EXPECT_EQ(owned(143702), 2);

    run(3);
    // Switches from the common bag to that of the equipment, which is a page of its own.
    tap("BagView", "btn_change");
    EXPECT_FALSE(isOpen("BagView"));
    EXPECT_EQ(text(BAG, "lab_count"), "全部（0）");
}

TEST_F(KingEquipTest, TheAlliancesBonusesStandBelowThoseOfTheGear) {
    // Sent as a ready message, because a piece gained in the usual way would have random
    // attributes, and the figures below must be known beforehand.
    player().send(SC_UPDATE_PLAYER_EQUIP_LIST{
        .add_equip_list = {
            {1, GREEN_SWORD, 1, 9, 1, 0, {{0, KING_ATTACK_ADD, 50, 0, 2}}, {{1, KING_HELP_ATTACK, 120, 0, 2}}}}});
    settle();
    run(3);
    openGear();
    tap(GEAR, "wt_equip1");
    tap(row(GEAR, "lv_attrs", 1), "btn_tips");
    EXPECT_EQ(question(), "加入联盟后可查看联盟属性。");
    confirm();

    // The 500 becomes 5.00% and the gear's own 120 becomes 1.20%. Each group has its heading, and
    // the alliance's lines carry a mark of their own.
    player().send(SC_REQUEST_GUILD_ATTR{{{KING_HELP_DEFENCE, 500}}});
    settle();
    EXPECT_EQ(
        rowTexts("KingEquipAttrTipsView", "lv_lines"),
        (std::vector<std::string>{"装备提供的联盟属性", "援军攻击 +1.20%", "联盟加成", "援军防御 +5.00%（联盟）"}));
}

}  // namespace
}  // namespace corvanth
