/*
 * Checks how goods enter and leave a player's hands: prices, awards and the requests that use
 * items. Each test awards what it needs, acts through pay() or a request, and then compares the
 * bag, the king's money or the feats with what they should be. The common rule is that a refusal
 * takes nothing, while a success takes exactly what was asked.
 */
#include "server/features/bag/Trade.h"

#include <gmock/gmock.h>

#include "config/defines/HeroDefine.h"
#include "config/defines/ItemDefine.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/TreasureMapProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/feats/Feats.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

// WOOD and COIN are items that stand for money: as a price or an award they count towards the
// king's amounts, whereas JADE lies in the bag.
constexpr int WOOD = 100101, COIN = 100501, JADE = 142301;

using TradeServer = PlayedWorld;

TEST_F(TradeServer, EveryItemThatTheBagSendsIsTaken) {
    me.command("city 20");
    for (const ItemRow& item : content(world).getConfig<ItemRow>()) {
        // The range test relies on the four INCREASE effects having consecutive values. These
        // items need something to act on, which a plain use request does not name.
        const bool needsATarget = (item.effect >= ITEM_USE_EFFECT_TYPE::INCREASE_WOOD &&
                                   item.effect <= ITEM_USE_EFFECT_TYPE::INCREASE_IRON) ||
                                  (item.type == ITEM_TYPE::OTHN && (item.subtype == ITEM_SUB_TYPE::CALL_BOSS ||
                                                                    item.subtype == ITEM_SUB_TYPE::MOVE_HOUSE));
        if (item.is_direct_use != 0 || needsATarget) continue;
        award(player, {{item.key, 1}}, 0);
        // Items that stand for money do not reach the bag, so there is nothing to use.
        if (my<Bag>().count(item.key) > 0) EXPECT_EQ(me.ask(CS_USC_BY_TID{item.key, 1}), 0) << item.key;
    }
}

TEST_F(TradeServer, APriceIsPaidWhollyOrNotAtAll) {
    award(player, {{JADE, 3}}, 0);
    const Money wood{{MoneyType::Wood, 10}};
    // Several prices pair a part he can pay with one he cannot. Entries of a kind are added up
    // before the check: 2 + 2 jade against the 3 he has, and 10 + 59,991 = 60,001 wood. Gold fills
    // in for missing coins: 550 coins already take 50 gold, and the remainder does not cover
    // another 51.
    const std::pair<Price, int> cases[] = {
        {{wood, {{JADE, 2}, {JADE, 2}}}, REFUSED::NO_ITEMS},
        {{wood, {{JADE, -1}}}, REFUSED::BAD_REQUEST},
        {{wood, {{WOOD, 59'991}}}, 4277},
        {{wood, {{JADE, 1}}, 9999}, REFUSED::NO_ENERGY},
        {{{{MoneyType::Coin, 601}}, {{JADE, 1}}}, REFUSED::NO_COINS},
        {{{{MoneyType::Coin, 550}, {MoneyType::Gold, 51}}}, REFUSED::NO_COINS},
        {{{{MoneyType::Coin, -5}}}, REFUSED::BAD_REQUEST},
    };
    // Drops the messages of the award, so that whatever is found after the loop comes from a
    // refused payment.
    me.messages.clear();
    for (const auto& [price, reason] : cases) try {
            pay(player, price);
            // Reached only if pay() returned without throwing.
            ADD_FAILURE() << "not refused with " << reason;
        } catch (const Refusal& refusal) {
            EXPECT_EQ(refusal.text, reason);
        }
    // No message means that no change was reported to the player, not even for the part he could
    // afford.
    EXPECT_TRUE(me.messages.empty());
    // 3 jade times 1,000,000,000 is more than a 32-bit int can hold, and has to be refused instead
    // of wrapping round.
    EXPECT_THROW((Price{wood, {{JADE, 3}}}.times(1'000'000'000)), Refusal);

    Money spent;
    world.listen([&](const Deed::Spent& deed) { spent[deed.type] += deed.amount; });
    // The COIN item joins the coins of the price. He has 500, so the other 50 are paid in gold,
    // and the deeds report both kinds separately.
    pay(player, {wood, {{JADE, 3}, {COIN, 550}}});
    EXPECT_EQ(spent, (Money{{MoneyType::Wood, 10}, {MoneyType::Coin, 500}, {MoneyType::Gold, 50}}));
    EXPECT_EQ(my<Bag>().count(JADE), 0);
}

TEST_F(TradeServer, AwardedMoneyStaysOutOfTheBag) {
    const auto coins = my<King>().amount(MoneyType::Coin);
    // The last argument multiplies the award: 7 coins become 14 and 1 jade becomes 2.
    award(player, {{COIN, 7}, {JADE, 1}}, 0, 2);
    EXPECT_EQ(my<King>().amount(MoneyType::Coin) - coins, 14);
    EXPECT_EQ(my<Bag>().count(COIN), 0);
    EXPECT_EQ(my<Bag>().count(JADE), 2);
}

TEST_F(TradeServer, AnItemIsSpentOnlyWhenItsEffectIsDone) {
    award(player, {{JADE, 5}}, 0);
    // No effect is registered for JADE yet, so using it is refused and all 5 remain.
    EXPECT_EQ(me.ask(CS_USC_BY_TID{.tid = JADE, .num = 1}), REFUSED::NOT_OPEN);
    int done = 0;
    world.state<ItemEffects>().addForItem(JADE, [&](Player&, const ItemRow&, int num) {
        // Refuses before it counts, so a refused use leaves no trace in done.
        refuseUnless(num < 3, REFUSED::LIMIT_REACHED);
        done += num;
    });
    // The order matters, as the last case spends. 6 exceeds the 5 he has; 3 he has, but the effect
    // itself refuses, and the items must stay. Only the 2 are used, which leaves 3.
    const std::pair<int, int> cases[] = {
        {-1, REFUSED::BAD_REQUEST}, {6, REFUSED::NO_ITEMS}, {3, REFUSED::LIMIT_REACHED}, {2, 0}};
    for (const auto& [num, reason] : cases) EXPECT_EQ(me.ask(CS_USC_BY_TID{.tid = JADE, .num = num}), reason);
    EXPECT_EQ(done, 2);
    EXPECT_EQ(my<Bag>().count(JADE), 3);
}

// Items without an effect of their own do their work on other pages.
TEST_F(TradeServer, EveryWayOfUsingAnItemCounts) {
    constexpr int PACK = 140604, BOOK = 140801, SCROLL = 140501, TICKET = 142001, SKILL_TICKET = 142003, NAME = 141501,
                  MAP = 150101, BOX = 150201, GREEN_STONE = 143701, GUAN_YU = 5001, SKILL = 1012;
    const ConfigManager& tables = content(world);
    // Taken from the pack's own gift row, so the choice stays valid when the tables change.
    const int choice =
        tables.getConfig<GiftRow>(tables.getConfig<ItemRow>(PACK).effect_param.at(0)).choice_list.front().tid;
    const auto& exchanges = tables.getConfig<ExchangeRow>();
    const ExchangeRow& melting =
        *std::ranges::find_if(exchanges, [](const ExchangeRow& row) { return row.need_item.at(0).tid == GREEN_STONE; });
    // Some requests name a stack by its id instead of the kind of item. The stack must be in the
    // bag, so the cases look it up when they run, after the award.
    const auto stackOf = [this](int tid) {
        return std::ranges::find(my<Bag>().items(), tid, [](const pt_item& item) { return int{item.tid}; })->id;
    };
    for (const char* line : {"hero 5001 20", "skill 1012 1"}) me.command(line);
    // The book needs the hero and the scroll needs a skill he has learned, so both are prepared
    // before the cases.
    ASSERT_EQ(me.ask(CS_STUDY_SKILL{GUAN_YU, 2, SKILL}), 0);

    using namespace RecruitDefine;
    using namespace HeroDefine;
    // num is how many items a use takes, and also how many it should count for; the ten draws take
    // 10 tickets.
    const struct {
        int item;
        std::function<int()> use;
        int num = 1;
    } cases[] = {
        {PACK,
         [&] {
             return me.ask(CS_OPTIONAL_GIFT{stackOf(PACK), choice, 1});
         }},
        {BOOK,
         [&] {
             return me.ask(CS_HERO_UP_LEVEL{GUAN_YU, BOOK, ONE_ITEM});
         }},
        {SCROLL,
         [&] {
             return me.ask(CS_UP_SKILL_LEVEL{GUAN_YU, SKILL, SCROLL, ONE_ITEM});
         }},
        {TICKET,
         [&] {
             return me.ask(CS_RECRUIT_HERO{RECRUIT_TYPE::Normal, RECRUIT_EXTRACT_TYPE::Ten, 0});
         },
         10},
        {SKILL_TICKET,
         [&] {
             return me.ask(CS_RECRUIT_SKILL{RECRUIT_EXTRACT_TYPE::One, 0});
         }},
        {NAME,
         [&] {
             return me.ask(CS_CHANGE_NAME{"新名字", 0, 0});
         }},
        {MAP, [&] { return me.ask(CS_TREASURE_MAP_OPEN{stackOf(MAP)}); }},
        {BOX,
         [&] {
             return me.ask(CS_LUBAN_BOX_CHOOSE{stackOf(BOX), 2});
         }},
        {GREEN_STONE,
         [&] {
             return me.ask(CS_EXCHANGE{melting.key, 1, {}});
         },
         melting.need_item.at(0).num},
    };
    for (const auto& [item, use, num] : cases) {
        award(player, {{item, num}}, 0);
        const std::int64_t before = my<Feats>().get(Feats::EVER, TaskDefine::FEAT::ITEMS_USED);
        EXPECT_EQ(use(), 0) << item;
        // The feat keeps adding up over the cases, hence the difference. It counts items and not
        // requests.
        EXPECT_EQ(my<Feats>().get(Feats::EVER, TaskDefine::FEAT::ITEMS_USED) - before, num) << item;
    }
}

}  // namespace
}  // namespace corvanth
