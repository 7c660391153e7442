// Using items, opening packs and exchanging; and the effects of the items that hold money or other items.
#include <algorithm>

#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/bag/MoneyItems.h"
#include "server/features/bag/Trade.h"
#include "server/features/commands/Commands.h"

namespace corvanth {
namespace {

constexpr int ITEM_EXCHANGE = 1, SOUL_EXCHANGE = 2;
// Also keeps the products small: an int times 10,000 stays far inside 64 bits.
constexpr int MOST_AT_ONCE = 10'000;  // packs or exchanges

void gainMoney(Player& player, const ItemRow& item, int num) {
    // Needs an item that moneyOf recognises, since an empty optional throws here, before any money
    // has moved.
    const MoneyType type = moneyOf(item).value();
    // One item is worth its first parameter, so 5 items with a parameter of 1,000 bring 5,000.
    // Widening first keeps the product from overflowing an int.
    const std::int64_t sum = std::int64_t{item.effect_param.at(0)} * num;
    if (item.effect == ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE)
        player.state<King>().gainSafe(type, sum);
    else
        player.state<King>().gain(type, sum);
}

const GiftRow& giftOf(Player& player, const ItemRow& item) {
    return content(player.world).getConfig<GiftRow>(item.effect_param.at(0));
}

void openGift(Player& player, const ItemRow& item, int num) {
    // useItem takes the packs only after this effect returns, so whatever can refuse must come
    // before the award.
    refuseUnless(num <= MOST_AT_ONCE);
    const GiftRow& gift = giftOf(player, item);
    SC_OPEN_GIFT opened{item.key, {}};
    for (const AwardLine& line : gift.fix_award)
        opened.item_list.push_back(
            {.tid = line.tid.id, .num = std::int64_t{line.num} * num, .source = SOURCE_ITEM_GIFT});
    // Numbers are checked while nothing has been given yet. A refusal after the award would leave
    // the player with both the contents and the pack.
    refuseUnless(std::ranges::all_of(opened.item_list, [](const pt_item& gained) { return gained.num.fits(); }));
    // The client lists what a pack of resources held by the message below, and needs no second show.
    award(player, gift.fix_award, item.type == ITEM_TYPE::RESOURCE ? 0 : SOURCE_ITEM_GIFT, num);
    player.send(opened);
}

int itemInStack(Player& player, int id) {
    const int item = player.state<Bag>().kindOf(id);
    // kindOf answers 0 for an unknown id, which makes 0 unusable as an item number.
    refuseUnless(item, REFUSED::NO_ITEMS);
    return item;
}

// The id only serves to find the kind. The items used are then counted and taken from the ordinary
// stack of that kind.
void onCSUscById(Player& player, const CS_USC_BY_ID& msg) { useItem(player, itemInStack(player, msg.id), msg.num); }

void onCSUscByTid(Player& player, const CS_USC_BY_TID& msg) { useItem(player, msg.tid, msg.num); }

void onCSUscAll(Player& player, const CS_USC_ALL& msg) {
    const auto items = player.state<Bag>().items();  // using one changes the bag
    for (const pt_item& held : items) {
        const ItemRow& item = content(player.world).getConfig<ItemRow>(held.tid);
        // A source_type of 0 asks for every subtype.
        const bool isAsked = msg.source_type == 0 || msg.source_type == item.subtype;
        // Unfit stacks are passed over here, because a refusal out of useItem would end the loop
        // with the earlier stacks already used up.
        if (item.type == ITEM_TYPE::RESOURCE && item.effect == ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE && isAsked &&
            item.lv_limit <= player.state<King>().get(KING_MAINCITY_LEVEL))
            useItem(player, held.tid, held.num);
    }
}

void onCSOptionalGift(Player& player, const CS_OPTIONAL_GIFT& msg) {
    const ItemRow& item = rowAsked<ItemRow>(player.world, itemInStack(player, msg.id));
    refuseUnless(item.effect == ITEM_USE_EFFECT_TYPE::CHOOSE_AWARD_PACKAGE && msg.num > 0 && msg.num <= MOST_AT_ONCE);
    const auto& choices = giftOf(player, item).choice_list;
    const auto choice = std::ranges::find_if(choices, [&](const AwardLine& line) { return line.tid == msg.tid; });
    // The choice must be known before the packs are taken below. useUp refuses by itself when
    // there are too few, so the award comes only after full payment.
    refuseUnless(choice != choices.end());
    useUp(player, {{item.key, msg.num}});
    award(player, {*choice}, SOURCE_ITEM_GIFT, msg.num);
}

void onCSExchange(Player& player, const CS_EXCHANGE& msg) {
    const ExchangeRow& row = rowAsked<ExchangeRow>(player.world, msg.id);
    // Only the upper bound is tested, as times refuses a count below 1.
    refuseUnless((row.exchange_type == ITEM_EXCHANGE || row.exchange_type == SOUL_EXCHANGE) && msg.num <= MOST_AT_ONCE);
    // The detour through Price is for its checked multiplication: 3 exchanges that need 20 of an
    // item take 60, and a product too large for the line is refused.
    useUp(player, Price{.items = row.need_item}.times(msg.num).items);
    award(player, row.target_item, SOURE_ITEM_EXCHANGE, msg.num);
    player.send(SC_EXCHANGE{SUCCESS});
}

void onCSGoldExchangeCoin(Player& player, const CS_GOLD_EXCHANGE_COIN& msg) {
    // One gold buys one coin. A count of 0 or less is refused by times, and the coins are added
    // only once the gold is paid.
    pay(player, inGold(1).times(msg.num));
    player.state<King>().gain(MoneyType::Coin, msg.num);
    player.send(SC_GOLD_EXCHANGE_COIN{SUCCESS});
}

std::string giveItem(Player& player, std::istream& words) {
    int item = 0, num = 0;
    // The tests run from left to right, so the table is searched only when both numbers were read
    // and the amount is positive.
    if (!(words >> item >> num) || num <= 0 || !content(player.world).getConfig<ItemRow>().find(item))
        return "哪种道具，多少？";
    // Goes through award like other gains, so an item that stands for money raises the balance and
    // does not appear in the bag.
    award(player, {{item, num}}, SOURCE_ITEM_GM);
    return "道具已增加";
}

}  // namespace

void bagFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Bag, [](Player& player) { player.state<Bag>().tellAll(); });
    world.state<Commands>().add("item 120301 10", "增加道具（编号、数量）", giveItem);

    using namespace ITEM_USE_EFFECT_TYPE;
    // Adding an effect twice throws, so no other feature can register these four as well.
    for (const int effect : {GOLD, MONEY, RESOURCE, SAFE_RESOURCE}) world.state<ItemEffects>().add(effect, gainMoney);
    world.state<ItemEffects>().add(AWARD_PACKAGE, openGift);

    server.on(onCSUscById);
    server.on(onCSUscByTid);
    server.on(onCSUscAll);
    server.on(onCSOptionalGift);
    // The handler answers only when it succeeds, so the FAILURE message is given here as its
    // counterpart.
    server.on(onCSExchange, SC_EXCHANGE{FAILURE});
    server.on(onCSGoldExchangeCoin, SC_GOLD_EXCHANGE_COIN{FAILURE});
}

}  // namespace corvanth
