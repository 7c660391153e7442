// The shops check every price, limit and claim themselves; buffs give their bonuses while they last.
#include "server/features/shop/Shop.h"

#include <set>

#include "config/defines/ShopDefine.h"
#include "protocol/ItemProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "protocol/VipProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/buff/Buffs.h"
#include "server/features/city/City.h"
#include "server/features/city/CityRules.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

struct ShopServer : PlayedWorld {
    int goodsFor(int item) { return findCoinGoods(world, item)->key; }
    // Money kinds and item ids are keys of the same map, so they must not share numbers: an item's
    // count would take the money's place.
    auto belongings() {
        std::map<int, std::int64_t> all;
        for (const MoneyTypeInfo& money : MONEY_TYPES)
            all[static_cast<int>(money.type)] = my<King>().amount(money.type);
        for (const pt_item& item : my<Bag>().items()) all[item.tid] = item.num;
        return all;
    }
    // A refusal is proven by its code and by what he owns before and after. The snapshot is taken
    // first, so a request that charges him and then refuses fails here too.
    template <class M>
    void expectRefused(const M& request, int text) {
        const auto before = belongings();
        EXPECT_EQ(me.ask(request), text) << "message " << static_cast<int>(M::ID);
        EXPECT_EQ(belongings(), before);
    }
};

TEST_F(ShopServer, RefusalsCostNothing) {
    using namespace REFUSED;
    const int token = goodsFor(142001);
    expectRefused(CS_SHOP_BUY{2, token, 1}, BAD_REQUEST);
    expectRefused(CS_SHOP_BUY{1, token, -1}, BAD_REQUEST);
    expectRefused(CS_SHOP_BUY{1, 0, 1}, BAD_REQUEST);
    // A new player has 500 coins and thirteen of these cost more, so the answer must speak of
    // coins.
    expectRefused(CS_SHOP_BUY{1, token, 13}, NO_COINS);
    expectRefused(CS_SHOP_BUY{1, 4, 6}, LIMIT_REACHED);
    expectRefused(CS_SHOP_BUY{1, goodsFor(110303), 1}, OPENS_WITH_CITY_LEVEL);
    expectRefused(CS_SHOP_BUY_AND_USE{1, goodsFor(142201), 1}, NOT_OPEN);
    expectRefused(CS_MERCHANT_BUY{13}, BAD_REQUEST);
    expectRefused(CS_HIDE_GIFT_BUY{1}, 503001);
    expectRefused(CS_VIP_GIFT_BUY{0, 2}, NOT_YET_EARNED);
    expectRefused(CS_VIP_GIFT_BUY{0, 1}, BAD_REQUEST);
    expectRefused(CS_VIP_GIFT_BUY{1, 1}, 19011);
    expectRefused(CS_VIP_SHOP_BUY{1, 1}, 19011);
    expectRefused(CS_GAME_SETTING{{9, 1}}, BAD_REQUEST);
    expectRefused(CS_GAME_SETTING{{3, 101}}, BAD_REQUEST);
    // Without this the VIP shop answers 19011, as above. With it the next two requests get as far
    // as the check of the amount.
    me.command("vip 60");
    expectRefused(CS_VIP_SHOP_BUY{1, 21}, LIMIT_REACHED);
    expectRefused(CS_VIP_SHOP_BUY{1, -5}, BAD_REQUEST);
}

TEST_F(ShopServer, NeitherShipNorMerchantIsHurriedOrSentAway) {
    // Coins in plenty, so that the refusal cannot come from being poor.
    me.command("money 5 100000");
    for (const int type : {BUILD_TYPE::Dock, BUILD_TYPE::Trader}) {
        const int land = my<City>().landOf(type);
        // Some work must be running on the land, or NO_WORK would prove nothing about these two.
        ASSERT_TRUE(my<City>().jobAt(land));
        expectRefused(CS_QUEUE_SPEED_COIN{land, type}, CITY_TEXT::NO_WORK);
        expectRefused(CS_BUILD_OPERATION{land, BUILD_OPERATION::Cancel}, CITY_TEXT::NO_WORK);
    }
}

TEST_F(ShopServer, NothingIsClaimedTwice) {
    me.command("vip 60");
    me.command("money 6 5000");
    me.command("hidegift 1");
    me.ask(CS_SUPER_GIFT_INFO{});
    const pt_super_gift_item gift = me.last<SC_SUPER_GIFT_INFO>().super_gift_list.at(0);
    // Leaving and entering again between the two requests shows that a claim is remembered beyond
    // the visit in which it was made.
    const auto once = [this](const auto& request, int refusal) {
        EXPECT_EQ(me.ask(request), 0);
        me.leave();
        me.enter();
        expectRefused(request, refusal);
    };
    once(CS_DAILY_DEAL_GET{}, REFUSED::ALREADY_CLAIMED);
    once(CS_VIP_GIFT_BUY{1, 2}, REFUSED::ALREADY_CLAIMED);
    once(CS_VIP_GIFT_BUY{1, 1}, REFUSED::LIMIT_REACHED);
    once(CS_SUPER_GIFT_BUY{gift.id, gift.award}, 503001);
    once(CS_HIDE_GIFT_BUY{1}, 503001);
    once(CS_MERCHANT_BUY{9}, 503001);
    me.command("pay 11");
    // Taken after the first payment, so that whatever the second one gave would show up as a
    // difference.
    const auto before = belongings();
    me.command("pay 11");
    EXPECT_EQ(belongings(), before);
}

TEST_F(ShopServer, AGiftThatHeHasReachedWhileAwayWaitsForHim) {
    const auto reachLevel = [this](int level) { world.announce(Deed::Built{player, 1, BUILD_TYPE::King, level}); };
    me.leave();
    reachLevel(6);
    server.advance(Calendar::DAY);
    me.enter();
    const SC_UPDATE_HIDE_GIFT news = me.last<SC_UPDATE_HIDE_GIFT>();
    ASSERT_EQ(news.add_list.size(), 1u);
    // The two hours run from his return. Counted from the deed, a day earlier, the gift would have
    // been over for 22 hours.
    EXPECT_EQ(news.add_list.at(0).end_time, world.clock.seconds() + 2 * Calendar::HOUR);
    me.enter();
    // He hears of the gift as news just once; entering again shows it in the list of gifts
    // instead.
    EXPECT_TRUE(me.heard<SC_UPDATE_HIDE_GIFT>().empty());
    EXPECT_EQ(me.last<SC_HIDE_GIFT_INFO>().hide_gift_list.size(), 1u);
}

TEST_F(ShopServer, TheMerchantHasTenRefreshesAVisitAndComesAgain) {
    me.command("money 5 1000");
    for (int i = 0; i < 10; ++i) ASSERT_EQ(me.ask(CS_MERCHANT_REFRESH{}), 0);
    // 500 coins at the start and 1000 from the command make 1500, and the ten refreshes cost 700
    // together.
    EXPECT_EQ(my<King>().amount(MoneyType::Coin), 1500 - 700);
    expectRefused(CS_MERCHANT_REFRESH{}, REFUSED::LIMIT_REACHED);
    server.advance(2 * Calendar::HOUR);
    expectRefused(CS_MERCHANT_BUY{1}, 503002);

    server.advance(3 * Calendar::DAY);
    std::set<int> visits;
    // The set keeps one entry for each left_time, which tells the visits apart however many panels
    // were sent.
    for (const SC_MERCHANT_PANEL& panel : me.heard<SC_MERCHANT_PANEL>()) visits.insert(panel.left_time);
    EXPECT_GE(visits.size(), 2u);
    EXPECT_EQ(me.last<SC_MERCHANT_PANEL>().refresh_time, 0);

    // The list has two prices, so asking with 9, past its end, must give the last one, 40.
    const Param shortList({7, Param({Param(20), Param(40)}), 1});
    EXPECT_EQ(ShopDefine::getMerchantRefreshData(shortList, 9, 10).num, 40);
    EXPECT_EQ(ShopDefine::getMerchantRefreshData(shortList, 1, 1).num, 0);
}

TEST_F(ShopServer, ABuffGivesItsBonusInPlaceOfItsFamilysUntilItEnds) {
    me.command("money 5 1000");
    me.ask(CS_SHOP_BUY_AND_USE{1, goodsFor(121601), 1});
    server.advance(3 * Calendar::HOUR);
    me.ask(CS_SHOP_BUY_AND_USE{1, goodsFor(121602), 1});
    server.advance(3 * Calendar::HOUR);
    // This is hour 6, three hours after the second buff began. An hour later the bonus is gone,
    // and neither buff may be left in the list.
    EXPECT_EQ(my<King>().get(KING_ATTACK_ADD), 2000);
    server.advance(Calendar::HOUR);
    EXPECT_EQ(my<King>().get(KING_ATTACK_ADD), 0);
    EXPECT_TRUE(my<Buffs>().all().empty());
}

TEST_F(ShopServer, MissingItemsOfWorkDoneAtOnceCostTheShopsPrice) {
    me.command("item 142201 1");
    const Work work{.price = {.items = {{142201, 3}}}};
    my<City>().buyWork(my<City>().landOf(BUILD_TYPE::King), work);
    // He owns one of the three items, so two are bought at 60 coins each and 500 - 120 = 380
    // remain. The one he had is used up as well.
    EXPECT_EQ(my<King>().amount(MoneyType::Coin), 500 - 2 * 60);
    EXPECT_EQ(my<Bag>().count(142201), 0);
}

}  // namespace
}  // namespace corvanth
