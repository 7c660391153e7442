// The alliance's treasure hall and shop, played by taps.
#include <gmock/gmock.h>

#include "package/goods/bag/model/BagModel.h"
#include "package/people/chat/model/vo/ChatVo.h"
#include "package/people/guildprecious/model/GuildPreciousModel.h"
#include "protocol/GuildProtocol.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Membership.h"
#include "tests/game/guild/PlayedGuild.h"

namespace corvanth {
namespace {

using namespace GuildPreciousDefine;
using testing::HasSubstr;

// The treasure hall and the shop are played from the alliance hall, with time, coins and points
// supplied by test commands or on the server. Treasures run through digging, an ally's help,
// waiting and collecting; the shop runs through buying, asking for stock and restocking. Prices,
// counts and goods are checked in the client, and where a request must be refused the server is
// asked directly.
constexpr const char *DIG = "GuildPreciousView", *SHOP = "GuildShopView", *BUY = "GuildShopBuyView",
                     *STOCK = "GuildShopStockView", *RECORDS = "GuildShopRecordView";
// In seconds: 24 times 3600. A new member has to wait this long before his first dig.
constexpr int DAY = 86'400;

struct GuildTreasureAndShop : PlayedGuild {
    void growCity() {
        gm("city 10");
        Game->UI.closeAllDialogOpenUI();
    }
    // Acts on the first offer. A question is confirmed only if one comes up, so the helper serves
    // free and paid digs alike; the short run lets the page finish before the server's answer is
    // awaited.
    void dig(std::string_view button) {
        tap(row(DIG, "pgv1", 0), button);
        if (!question().empty()) confirm();
        run(0.8f);
        settle();
    }
    void answer(std::string_view button) {
        tap(BUY, button);
        run(0.15f);
        settle();
    }
    // Counts in the client's bag, so gained goods show up once the server's update has arrived.
    static int owned(int item) { return model<BagModel>().getBagItemNumByTID(item).num; }
    static GuildPreciousModel& hall() { return model<GuildPreciousModel>(); }
};

TEST_F(GuildTreasureAndShop, ATreasureIsDugHelpedByALordAndCollected) {
    growCity();
    settleLords();
    enter(guildNamed("桃园结义"));
    tap(HALL, "btn_precious");
    EXPECT_THAT(text(DIG, "lab_defaultText"), HasSubstr("24小时"));
    EXPECT_THAT(text(DIG, "rlab1"), HasSubstr("5次，本次免费"));
    back();
    pass(DAY);
    tap(HALL, "btn_precious");
    EXPECT_THAT(text(DIG, "rlab1"), HasSubstr("本次免费"));
    look("treasure-offers");
    dig("btn_free");
    const std::int64_t coins = kingData().coin;
    dig("btn_needMoney");
    EXPECT_EQ(kingData().coin, coins - 20);
    // One free and one paid dig leave three of the five.
    EXPECT_THAT(text(DIG, "rlab1"), HasSubstr("3次"));

    tapText(DIG, "我的宝藏");
    tap(row(DIG, "pgv1", 0), "btn_appeal");
    pass(10);
    EXPECT_THAT(text(row(DIG, "pgv1", 0)), HasSubstr("帮助者"));
    look("treasure-own");
    // Waits out the whole opening time, so the treasure is ready when the hall is opened again.
    pass(hall().getGuildPreciousList(SELF_PRECIOUS).at(0).getPreciousOpenTime());
    back();
    dropLine();
    // After the reconnection the hall may or may not be open still, and either is accepted.
    if (!isOpen(HALL)) tap("MainUIBottomView", "btn_guild");
    tap(HALL, "btn_precious");
    // Kept as a copy, because its id is needed once the treasure has been collected.
    const GuildPreciousVo treasure = hall().getGuildPreciousList(SELF_PRECIOUS).at(0);
    const AwardLine prize = treasure.getPreciousAwardList().at(0);
    const int had = owned(prize.tid);
    tap(row(DIG, "pgv1", 0), "btn_receiveAward");
    EXPECT_EQ(owned(prize.tid), had + prize.num);
    // A second collection of the same treasure must be refused.
    EXPECT_FALSE(player().ask(CS_GET_PRECIOUS{treasure.id}));
}

TEST_F(GuildTreasureAndShop, AnAllyIsHelpedAndTheFourthRefreshCosts) {
    growCity();
    found();
    OtherPlayer& ally = addMember("盟友");
    ally.gm("city 10");
    pass(DAY);
    const int id = ally.messages().last<SC_UPDATE_PRECIOUS_LIST>().add_list.at(0).id;
    ally.say(CS_OPEN_PRECIOUS{id});
    // The digger cannot be his own helper.
    EXPECT_FALSE(ally.player().ask(CS_HELP_OPEN_PRECIOUS{id}));
    tap(HALL, "btn_precious");
    const std::int64_t coins = kingData().coin;
    for (int times = 0; times < 3; ++times) tap(DIG, "btn_refresh");
    run(1);  // it is another button now
    tap(DIG, "btn_refresh");
    confirm();
    // Three refreshes are free, so the whole 60 coins were paid for the fourth.
    EXPECT_EQ(kingData().coin, coins - 60);

    tapText(DIG, "帮助列表");
    run(0.7f);
    look("treasure-help");
    tap(row(DIG, "pgv1", 0), "btn_help");
    gm("money 5 1000");
    tap(row(DIG, "pgv1", 0), "btn_helpSpeedUp");
    confirm();
    tap(row(DIG, "pgv1", 0), "btn_receiveAward");
    EXPECT_TRUE(shows(DIG, "btn_open"));
    // The helper has taken his award by now, yet the digger's own is still there to collect.
    EXPECT_TRUE(ally.player().ask(CS_GET_PRECIOUS{id}));

    const ChatVo appeal({.type = int{ChatDefine::UNION_TREASURE}, .tid = 513025, .params = {{"2"}, {"3"}}});
    EXPECT_THAT(appeal.content, HasSubstr("<font color='#b67aec'>鲁班遗箱</font>"));
}

TEST_F(GuildTreasureAndShop, PricesAreRedOnlyWhileTheirCoinsLack) {
    const auto expectFollowingCoins = [&](const char* page, std::string_view price) {
        const auto isRed = [&] {
            return widget<nx::Label>(page, price).getText().find("#d52621") != std::string::npos;
        };
        // Spends the last coin, so the price cannot be met and must turn red; the coins given next
        // must turn it back while the page stays open.
        pay(player(), inCoins(kingData().coin));
        settle();
        EXPECT_TRUE(isRed()) << page;
        gm("money 5 1000");
        EXPECT_FALSE(isRed()) << page;
    };
    growCity();
    found();
    pass(DAY);
    tap(HALL, "btn_precious");
    // Uses up the free dig, so that the button with the price is shown.
    dig("btn_free");
    expectFollowingCoins(DIG, "btn_needMoney/rlab_price");
    back();
    manage("联盟设置");
    tap("GuildStetingManagerView", "wt_item4");
    expectFollowingCoins("GuildStetingManagerView", "wt_revise4/btn_save/rlab_price");
}

TEST_F(GuildTreasureAndShop, TheOverviewCountsHisDigsAndHelps) {
    constexpr const char* OVERVIEW = "OverviewView";
    found();
    back();
    // Opens the page only when it is closed and lets a second pass, so later calls see the open
    // page follow the model.
    const auto chores = [&] {
        if (!isOpen(OVERVIEW)) tap("MainUIMidRightView", "btn_overview");
        pass(1);
        return text(row(OVERVIEW, "wt_blocks", 5));
    };
    EXPECT_THAT(chores(), HasSubstr("联盟寻宝 剩余5次 前往"));
    EXPECT_THAT(chores(), HasSubstr("寻宝互助 剩余10次 前往"));
    look("OverviewView-newMember");
    // Writes into the client's model directly. The digs read as used up here and as done after
    // resetData(), though both show none left.
    hall().updateOpenPrecious(DIGS, 0, 0);
    hall().updateOpenPrecious(HELPS, 0, 0);
    EXPECT_THAT(chores(), HasSubstr("联盟寻宝 剩余0次 次数已用完"));
    EXPECT_THAT(chores(), HasSubstr("寻宝互助 剩余0次 已完成"));
    hall().resetData();
    EXPECT_THAT(chores(), HasSubstr("联盟寻宝 剩余0次 已完成"));
}

TEST_F(GuildTreasureAndShop, AMemberBuysAndAsksForStock) {
    constexpr int SPEED_UP = 120502;
    settleLords();
    enter(guildNamed("桃园结义"));
    tap(HALL, "btn_shop");
    tap(row(SHOP, "pgv1", 0), "btn_change");
    EXPECT_EQ(lastToast(), "个人积分不足");
    player().state<Membership>().addPoints(250);
    settle();
    const int had = owned(SPEED_UP);
    tap(row(SHOP, "pgv1", 0), "btn_change");
    write(BUY, "hedit_inputTxt", "9");
    answer("btn_change");
    // 250 points pay for two at 100 each, so the nine asked for are cut to two and 50 remain.
    EXPECT_EQ(owned(SPEED_UP), had + 2);
    EXPECT_EQ(text(SHOP, "lab_score"), "50");

    tap(row(SHOP, "pgv1", "更名帖"), "btn_change");
    look("shop-sold-out");
    answer("btn_tell");
    pass(10);
    EXPECT_THAT(text(row(SHOP, "pgv1", "更名帖")), HasSubstr("库存：3"));
    // An ordinary member may ask for stock, but restocking it himself is refused.
    EXPECT_FALSE(player().ask(CS_SHOP_REPLENISH{1, 1}));
    tap(SHOP, "btn_record");
    EXPECT_THAT(text(row(RECORDS, "pgv1", 0)), HasSubstr("通用加速x2"));
    back();
    tap(SHOP, "btn_help");
}

TEST_F(GuildTreasureAndShop, OnASlowLineNoRecordIsMissedBeforeTheAnswer) {
    found();
    tap(HALL, "btn_shop");
    slowLine(1);
    tap(SHOP, "btn_record");
    tap(RECORDS, "wt_tab2");
    // An empty text while the answer is under way: the words for no records may appear only once
    // the server has said so.
    EXPECT_EQ(text(RECORDS, "pgv1"), "");
    settle();
    EXPECT_EQ(text(RECORDS, "pgv1"), "暂无记录");
}

TEST_F(GuildTreasureAndShop, TheHighestNobleIsSoldNoMoreOfHisTokens) {
    found();
    gm("vip 600000");
    run(2);
    tap("VipUpgradeView", "wt_all");
    tap(HALL, "btn_shop");
    tap(row(SHOP, "pgv1", "贵族令"), "btn_change");
    EXPECT_TRUE(shows(BUY, "btn_stock")) << "others may need them";
    back();

    // Built from the last shop list and sent to this client alone, so only its view shows three of
    // each. With goods in stock, the highest rank becomes the reason for refusing.
    SC_UPDATE_SHOP_INFO stocked{messages.last<SC_GUILD_SHOP_INFO>().item_list};
    for (pt_guild_shop_item& goods : stocked.item_list) goods.num = 3;
    player().send(stocked);
    settle();
    tap(row(SHOP, "pgv1", "贵族令"), "btn_change");
    EXPECT_EQ(question(), "已达到最高贵族等级");
    EXPECT_FALSE(isOpen(BUY));
}

TEST_F(GuildTreasureAndShop, TheMasterRestocksWithinTheFunds) {
    found();
    guild().addFunds(250);
    settle();
    tap(HALL, "btn_shop");
    tap(row(SHOP, "pgv1", 0), "btn_change");
    look("shop-sold-out-master");
    answer("btn_stock");
    tap(row(STOCK, "pgv1", 0), "btn_stock");
    write(BUY, "hedit_inputTxt", "99");
    answer("btn_change");
    // 250 of funds cover three at 80 each, so 99 is cut to three and 10 remain, too little for
    // another.
    EXPECT_EQ(text(STOCK, "lab_score"), "10");
    EXPECT_EQ(text(row(STOCK, "pgv1", 0), "rlab_stockNum"), "库存：3");
    tap(row(STOCK, "pgv1", 0), "btn_stock");
    EXPECT_EQ(lastToast(), "联盟资金不足");
}

}  // namespace
}  // namespace corvanth
