// The alliance's treasure hall and its shop.
#include "config/Params.h"
#include "config/rows/GuildManorRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/features/city/City.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Membership.h"
#include "server/features/guildtreasure/Treasures.h"
#include "tests/server/features/PlayedAlliance.h"

namespace corvanth {
namespace {

using namespace GuildPreciousDefine;

constexpr int NO_DIGS = 27149, TOO_NEW = 27154, TREASURE_GONE = 513021, ALREADY_HELPING = 513023;
constexpr int SOLD_OUT = 513031, SHELF_FULL = 513032;

struct GuildTreasureServer : PlayedAlliance {
    // Waits until the members have belonged to the alliance long enough for its treasures, then
    // crosses midnight so that each test starts on a fresh day of digging.
    GuildTreasureServer() {
        server.advance(systemParam(world, Params::TREASURE_MEMBER_SECONDS));
        passMidnight();
        for (Guest* guest : {&me, &ally}) guest->command("money 5 100000");
    }

    // Needs at least one offer, since it reads the first entry without looking; a test that digs
    // often must refresh the list when it runs empty.
    int offer() { return my<Treasures>().offers().begin()->first; }
    int dig() {
        const int id = offer();
        EXPECT_EQ(me.ask(CS_OPEN_PRECIOUS{id}), 0);
        return id;
    }
};

TEST_F(GuildTreasureServer, ATreasureOpensByOneAllysHelpAndPaysEachOfThemOnce) {
    // Once dug, the treasure is no longer an offer, its owner can't help himself, and a player
    // from another alliance can't help either. All three get the same answer as for a treasure
    // that doesn't exist.
    const int id = dig();
    EXPECT_EQ(me.ask(CS_OPEN_PRECIOUS{id}), TREASURE_GONE);
    EXPECT_EQ(me.ask(CS_HELP_OPEN_PRECIOUS{id}), TREASURE_GONE);
    EXPECT_EQ(foe.ask(CS_HELP_OPEN_PRECIOUS{id}), TREASURE_GONE);
    ASSERT_EQ(ally.ask(CS_HELP_OPEN_PRECIOUS{id}), 0);
    // The argument digs a second treasure first, so the ally is refused for being busy and not for
    // lack of something to help with.
    EXPECT_EQ(ally.ask(CS_HELP_OPEN_PRECIOUS{dig()}), ALREADY_HELPING);
    EXPECT_EQ(me.ask(CS_GET_PRECIOUS{id}), TREASURE_GONE);

    // This is a copy, because the loop still reads its row, level and quality after the owner has
    // claimed the treasure and it is gone for him.
    const Treasures::Treasure treasure = my<Treasures>().own().at(id);
    server.advance(treasure.end - world.clock.now());
    ASSERT_EQ(ally.ask(CS_GUILD_QUIT{}), 0);  // what he has earned goes with him
    for (Guest* guest : {&me, &ally}) {
        const auto& quality = content(world).getConfig<TreasureQualityRow>(treasure.quality);
        // The last argument chooses the helper's prize instead of the owner's, so each of the two
        // is compared with his own award.
        const AwardLine prize =
            content(world).getConfig<TreasureRow>(treasure.row).awards(treasure.level, quality, guest == &ally).at(0);
        const int before = guest->player.state<Bag>().count(prize.tid);
        EXPECT_EQ(guest->ask(CS_GET_PRECIOUS{id}), 0);
        EXPECT_EQ(guest->ask(CS_GET_PRECIOUS{id}), TREASURE_GONE);
        EXPECT_EQ(guest->player.state<Bag>().count(prize.tid), before + prize.num);
    }
}

TEST_F(GuildTreasureServer, CoinsOpenItAtOnceAndNotASecondTime) {
    const int id = dig();
    ally.ask(CS_HELP_OPEN_PRECIOUS{id});
    // The end is noted before the speed-up, as both the price and the later check need the
    // original time. No time passes between the request and the comparison, so the price worked
    // out here covers the same remaining seconds as the one charged.
    const int end = my<Treasures>().own().at(id).end;
    const std::int64_t coins = owned(ally, MoneyType::Coin);
    // Only the helper may pay to finish it; the owner is refused.
    EXPECT_EQ(me.ask(CS_HELP_SPEED_UP{id}), TREASURE_GONE);
    EXPECT_EQ(ally.ask(CS_HELP_SPEED_UP{id}), 0);
    EXPECT_EQ(ally.ask(CS_HELP_SPEED_UP{id}), TREASURE_GONE);
    EXPECT_EQ(owned(ally, MoneyType::Coin), coins - getSpeedUpPrice(content(world), end - world.clock.seconds()));

    EXPECT_EQ(me.ask(CS_GET_PRECIOUS{id}), 0);
    // Reaching the time at which it would have opened by itself must not make it claimable again.
    server.advance(end - world.clock.now());
    EXPECT_EQ(me.ask(CS_GET_PRECIOUS{id}), TREASURE_GONE);
}

TEST_F(GuildTreasureServer, DigsAreCountedByTheDayAndWhatNobodyHelpsWithVanishes) {
    const std::int64_t coins = owned(me, MoneyType::Coin);
    for (int digs = 0; digs < 5; ++digs) {
        if (my<Treasures>().offers().empty()) me.ask(CS_REFRESH_PRECIOUS_LIST{});
        dig();
    }
    // Five digs cost four times the price because the first of the day is free. The sixth is
    // refused for want of digs, not of coins.
    EXPECT_EQ(owned(me, MoneyType::Coin), coins - 4 * systemParam(world, Params::TREASURE_OPEN_PRICE));
    EXPECT_EQ(me.ask(CS_OPEN_PRECIOUS{offer()}), NO_DIGS);

    passMidnight();
    EXPECT_TRUE(my<Treasures>().own().empty());
    const int id = dig();
    // Leaving and being admitted again starts the waiting time anew, however long he had belonged
    // before.
    ally.ask(CS_GUILD_QUIT{});
    guild.admit(ally.player);
    EXPECT_EQ(ally.ask(CS_HELP_OPEN_PRECIOUS{id}), TOO_NEW);
}

struct StorehouseSign : PlayedAlliance {
    // Goes through the building messages the guest has heard, and the last one that names his
    // storehouse decides. If none does, the sign counts as down.
    static bool isUp(Guest& guest) {
        const int storehouse = guest.player.state<City>().landOf(BUILD_TYPE::WelfareHouse);
        bool isUp = false;
        for (const SC_BUILD_DATA& data : guest.heard<SC_BUILD_DATA>())
            for (const pt_build_info& building : data.build_list)
                if (building.id == storehouse) isUp = building.is_get == 1;
        return isUp;
    }
    const int wait = systemParam(world, Params::TREASURE_MEMBER_SECONDS);
};

TEST_F(StorehouseSign, ComesWithTheFirstDayOfDiggingAndStaysWhileTheHouseIsImproved) {
    server.advance(3600);
    ASSERT_EQ(foe.ask(CS_GUILD_QUIT{}), 0);
    guild.admit(foe.player);
    // One second short of the waiting time the sign is still down, and the next second raises it,
    // so the limit itself already counts.
    server.advance(wait - 1);
    EXPECT_FALSE(isUp(foe));
    server.advance(1);
    EXPECT_TRUE(isUp(foe));

    City& city = foe.player.state<City>();
    for (const char* money : {"1", "2", "3", "4", "5"}) foe.command("money " + std::string(money) + " 90000000");
    city.speedUpByCoin(city.landOf(BUILD_TYPE::King), BUILD_TYPE::King);
    ASSERT_EQ(foe.ask(CS_BUILD_OPERATION{city.landOf(BUILD_TYPE::WelfareHouse), BUILD_OPERATION::LevelUp}), 0);
    // The improvement sends the building's data again, and that message must still carry the sign.
    EXPECT_TRUE(isUp(foe));
    ASSERT_EQ(foe.ask(CS_OPEN_PRECIOUS{foe.player.state<Treasures>().offers().begin()->first}), 0);
    EXPECT_FALSE(isUp(foe)) << "the next one costs coins";
}

TEST_F(StorehouseSign, ComesWhenThePalaceIsLargeEnough) {
    Guest late(world, "后生");
    guild.admit(late.player);
    late.command("city 5");
    // The waiting time is over here, but the palace is too small. Growing it from 5 to 6 raises
    // the sign at once, without any more time passing.
    server.advance(wait);
    EXPECT_FALSE(isUp(late));
    late.command("city 6");
    EXPECT_TRUE(isUp(late));
}

// Nobody plays, so the lords take no turns.
TEST_F(GuildTreasureServer, ALordHelpsWithATreasureThatHasWaitedForFourHours) {
    Player& lord = world.createLord("公孙度");
    lord.state<City>().grow(20);
    guild.admit(lord);
    // The lord is a new member too, and can't help before he has waited as long as anybody else.
    server.advance(systemParam(world, Params::TREASURE_MEMBER_SECONDS));
    const int first = dig(), second = dig();
    for (Guest* guest : {&me, &ally, &foe}) guest->leave();
    server.advance(4 * Calendar::HOUR - 1);
    EXPECT_EQ(my<Treasures>().own().at(first).state, AWAITS_HELP);
    // A helper takes one treasure at a time, so the second may have to wait for the first; a whole
    // day leaves room for both. It also crosses a midnight, when treasures without a helper
    // vanish, hence the check that each is still there.
    server.advance(Calendar::DAY);
    for (const int id : {first, second}) {
        ASSERT_TRUE(my<Treasures>().own().contains(id));
        EXPECT_EQ(my<Treasures>().own().at(id).state, OPENED);
    }
}

using GuildShopServer = PlayedAlliance;

TEST_F(GuildShopServer, FundsBuyTheStockAndPointsBuyNoMoreThanThat) {
    const GuildGoodsRow& goods = content(world).getConfig<GuildGoodsRow>(1);
    Membership& own = ally.player.state<Membership>();
    // Funds for three and points for two make the alliance's stock and the buyer's purse run out
    // at different numbers.
    guild.addFunds(3 * goods.union_price);
    own.addPoints(2 * goods.price);
    const int held = ally.player.state<Bag>().count(goods.tid);

    EXPECT_EQ(ally.ask(CS_GUILD_SHOP_BUY{goods.key, 1}), SOLD_OUT);
    EXPECT_EQ(ally.ask(CS_SHOP_REPLENISH{goods.key, 1}), REFUSED::NO_RIGHT);
    // The refusals come first and must leave the funds whole, or the last restock of 3 would fail.
    // The largest int has to stop at the shelf's limit, before a price multiplied by it could
    // overflow.
    const std::pair<int, int> restocks[] = {
        {-1, REFUSED::BAD_REQUEST}, {INT32_MAX, SHELF_FULL}, {4, GUILD_TEXT::NO_FUNDS}, {3, 0}};
    for (const auto& [num, refusal] : restocks) EXPECT_EQ(me.ask(CS_SHOP_REPLENISH{goods.key, num}), refusal) << num;
    EXPECT_EQ(guild.funds(), 0);

    EXPECT_EQ(foe.ask(CS_GUILD_SHOP_BUY{goods.key, 1}), SOLD_OUT);  // his own shelves are empty
    // With three in stock, 4 are too many for the shelf and 3 too many for his points, so 2 go
    // through. One is left then, and asking for 2 again reports the stock although his points are
    // gone as well: the stock is checked first.
    const std::pair<int, int> purchases[] = {
        {-1, REFUSED::BAD_REQUEST}, {4, SOLD_OUT}, {3, GUILD_TEXT::NO_POINTS}, {2, 0}, {2, SOLD_OUT}};
    for (const auto& [num, refusal] : purchases) EXPECT_EQ(ally.ask(CS_GUILD_SHOP_BUY{goods.key, num}), refusal) << num;
    EXPECT_EQ(own.points(), 0);
    EXPECT_EQ(ally.player.state<Bag>().count(goods.tid), held + 2);

    me.ask(CS_RECORD_INFO{});
    const auto [bought, restocked] = me.last<SC_RECORD_INFO>();
    // Only what succeeded is recorded, one entry to a request: the purchase of 2 is a single line.
    EXPECT_EQ(bought.size(), 1u);
    EXPECT_EQ(restocked.size(), 1u);
}

}  // namespace
}  // namespace corvanth
