// What items do when a player uses them: money, energy and the contents of packs. What belongs to features that the
// server has not got is refused openly, and the item stays.
#include <algorithm>

#include "config/BuildDefine.h"
#include "config/ItemDefine.h"
#include "config/ItemRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/Answers.h"
#include "server/features/Bag.h"
#include "server/features/City.h"
#include "server/features/CityDresses.h"
#include "server/features/King.h"

namespace corvanth {
namespace {

// The two texts are the reasons sent with a refusal, for full energy and for a dress the player
// already has.
constexpr int TEXT_ENERGY_FULL = 20012, TEXT_DRESS_OWNED = 77112;
constexpr int PARAM_ENERGY_CAP = 26, ITEM_EXCHANGE = 1;
constexpr int MOST = 10'000;  // packs opened at once

// Money that comes as an item goes where it belongs. False for what is none.
bool gainMoney(King& king, const ItemRow& item, std::int64_t num) {
    // A row without parameters is no money, and the test keeps the access to the first parameter
    // valid.
    if (item.effect_param.empty()) return false;
    // The number is 64 bits wide, so the product is too: an item worth 1,000 used 50 times brings
    // 50,000.
    const std::int64_t sum = item.effect_param[0] * num;
    switch (item.effect) {
        case ITEM_USE_EFFECT_TYPE::GOLD:
            king.gain(MoneyType::Gold, sum);
            return true;
        case ITEM_USE_EFFECT_TYPE::MONEY:
            king.gain(MoneyType::Coin, sum);
            return true;
        case ITEM_USE_EFFECT_TYPE::RESOURCE:
        case ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE:
            // The subtype serves below both as a MoneyType and as an offset between attributes, so
            // whatever lies outside wood to iron ore has to go before either is formed.
            if (item.subtype < ITEM_SUB_TYPE::WOOD || item.subtype > ITEM_SUB_TYPE::IRON_ORE) return false;
            // Ordinary resources go through gain(), safe ones straight to the attribute of the
            // storehouse. Wood has offset 0 and lands on KING_SAFE_WOOD itself, so subtypes and
            // safe attributes must keep the same order.
            if (item.effect == ITEM_USE_EFFECT_TYPE::RESOURCE)
                king.gain(static_cast<MoneyType>(item.subtype), sum);
            else
                king.add(KING_SAFE_WOOD + item.subtype - ITEM_SUB_TYPE::WOOD, sum);
            return true;
        default:
            return false;
    }
}

// Gives one line of a gift or an exchange, the given number of times. Money is credited at once,
// while items of type RESOURCE go into the bag even if their effect is money, for the player to
// use later.
void award(Player& player, const AwardLine& line, int times, int source) {
    const ItemRow& item = content(player.world).getConfig<ItemRow>(line.tid);
    const bool isPack = item.type == ITEM_TYPE::RESOURCE;
    // The order matters: gainMoney already credits the king when it returns true, so a pack must
    // be ruled out before it is called.
    if (isPack || !gainMoney(player.state<King>(), item, std::int64_t{line.num} * times))
        player.state<Bag>().gain(line.tid, line.num * times, source);
}

// The first parameter of a pack is the key of its gift row. Null means that the item has no
// parameter or that no such row exists.
const GiftRow* giftOf(Player& player, const ItemRow& item) {
    return item.effect_param.empty() ? nullptr : content(player.world).getConfig<GiftRow>().find(item.effect_param[0]);
}

// Takes nothing from the bag, so the caller must have taken the packs before.
void openGift(Player& player, const ItemRow& item, const GiftRow& gift, int num) {
    SC_OPEN_GIFT opened{item.key, {}};
    for (const AwardLine& line : gift.fix_award) {
        // The client is told the total, while award multiplies by itself: a line of 5 in 3 packs
        // is listed as 15 and handed on as 5 and 3.
        opened.item_list.push_back({.tid = line.tid.id, .num = line.num * num, .source = SOURCE_ITEM_GIFT});
        award(player, line, num, SOURCE_ITEM_GIFT);
    }
    player.send(opened);
}

// Picks what to do by the item's effect and takes the item only on the paths that succeed. The
// argument asked is the request that a refusal refers to.
void use(Player& player, PacketID asked, int tid, int num) {
    const ConfigManager& tables = content(player.world);
    const ItemRow* item = tables.getConfig<ItemRow>().find(tid);
    Bag& bag = player.state<Bag>();
    King& king = player.state<King>();
    // Since the count is checked here, before any branch, the calls of take below can ignore their
    // result. Such requests end without an answer.
    if (!item || num <= 0 || bag.count(tid) < num) return;
    if (item->lv_limit > king.get(KING_MAINCITY_LEVEL)) return refuse(player, asked, TEXT_NOT_OPEN);

    if (item->effect == ITEM_USE_EFFECT_TYPE::STRENGTH) {
        const std::int64_t cap = tables.getSystemParam(PARAM_ENERGY_CAP), energy = king.get(KING_ENERGY);
        if (energy >= cap) return refuse(player, asked, TEXT_ENERGY_FULL);
        bag.take(tid, num);
        // What exceeds the cap is lost: with a cap of 200 and an energy of 180, two items of 30
        // lead to 200, and both are used up.
        return king.set(KING_ENERGY, std::min(cap, energy + std::int64_t{item->effect_param.at(0)} * num));
    }
    // This item is known by its id and not by its effect, so it has to be caught before the
    // branches that look at the effect alone.
    if (tid == BuildDefine::QUEUE_ITEM) {
        bag.take(tid, num);
        return player.state<City>().rentBuilder(std::int64_t{item->effect_param.at(0)} * num);
    }
    if (item->effect == ITEM_USE_EFFECT_TYPE::AWARD_PACKAGE) {
        const GiftRow* gift = giftOf(player, *item);
        // Both tests come before take, so a refused pack stays in the bag. The limit also bounds
        // the int products in openGift and award.
        if (!gift || num > MOST) return refuse(player, asked, TEXT_NOT_OPEN);
        bag.take(tid, num);
        return openGift(player, *item, *gift, num);
    }
    if (item->effect == ITEM_USE_EFFECT_TYPE::CITY_DRESS) {
        // Here the gain comes before the take, as only gain can tell whether the dress is
        // accepted. The second parameter, times the number, goes along with the dress.
        if (!player.state<CityDresses>().gain(item->effect_param.at(0), std::int64_t{item->effect_param.at(1)} * num))
            return refuse(player, asked, TEXT_DRESS_OWNED);
        bag.take(tid, num);
        return;
    }
    // Whatever is left is either money or not supported. When gainMoney returns false it has
    // credited nothing, so a refusal changes nothing.
    if (gainMoney(king, *item, num))
        bag.take(tid, num);
    else
        refuse(player, asked, TEXT_NOT_OPEN);
}

// This request names an entry of the bag and not a kind of item. The kind is looked up first, and
// use() then checks it like one named directly.
void onCSUscById(Player& player, const CS_USC_BY_ID& msg) {
    use(player, CS_USC_BY_ID::ID, player.state<Bag>().kindOf(msg.id), msg.num);
}

void onCSUscByTid(Player& player, const CS_USC_BY_TID& msg) { use(player, CS_USC_BY_TID::ID, msg.tid, msg.num); }

// Uses up whole stacks of safe resources in one request. Ordinary resources and other effects are
// passed over.
void onCSUscAll(Player& player, const CS_USC_ALL& msg) {
    const auto items = player.state<Bag>().items();  // using one changes the bag
    for (const pt_item& held : items) {
        const ItemRow& item = content(player.world).getConfig<ItemRow>(held.tid);
        // A source_type of 0 asks for every subtype, another value for that one alone.
        const bool isAsked = msg.source_type == 0 || msg.source_type == item.subtype;
        // The level is tested here as well as in use(), so that an item above the player's level
        // is skipped and does not cause a refusal in the middle of the list.
        if (item.type == ITEM_TYPE::RESOURCE && item.effect == ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE && isAsked &&
            item.lv_limit <= player.state<King>().get(KING_MAINCITY_LEVEL))
            use(player, CS_USC_ALL::ID, held.tid, held.num);
    }
}

// Opens a pack from which the player picks one line himself. A request that does not fit ends
// without an answer.
void onCSOptionalGift(Player& player, const CS_OPTIONAL_GIFT& msg) {
    const int tid = player.state<Bag>().kindOf(msg.id);
    const ItemRow* item = content(player.world).getConfig<ItemRow>().find(tid);
    const GiftRow* gift = item ? giftOf(player, *item) : nullptr;
    if (!gift || item->effect != ITEM_USE_EFFECT_TYPE::CHOOSE_AWARD_PACKAGE || msg.num > MOST) return;
    // The choice is looked up in the pack's own list, so the client can name a line but not invent
    // one.
    const auto choice =
        std::ranges::find_if(gift->choice_list, [&](const AwardLine& line) { return line.tid == msg.tid; });
    // take stands second, so nothing leaves the bag when the choice is not on the list, and the
    // award follows only if the take succeeded.
    if (choice != gift->choice_list.end() && player.state<Bag>().take(tid, msg.num))
        award(player, *choice, msg.num, SOURCE_ITEM_GIFT);
}

void onCSExchange(Player& player, const CS_EXCHANGE& msg) {
    const ExchangeRow* row = content(player.world).getConfig<ExchangeRow>().find(msg.id);
    Bag& bag = player.state<Bag>();
    // Needs are compared in total: a line of 4 exchanged 5 times asks for 20 in the bag.
    const auto has = [&](const AwardLine& line) { return bag.count(line.tid) >= line.num * msg.num; };
    // The row is tested before it is read and the number before it is multiplied. Nothing is taken
    // until the needed lines have been found sufficient.
    const bool isDone = row && row->exchange_type == ITEM_EXCHANGE && msg.num > 0 && msg.num <= MOST &&
                        std::ranges::all_of(row->need_item, has);
    if (isDone) {
        for (const AwardLine& line : row->need_item) bag.take(line.tid, line.num * msg.num);
        for (const AwardLine& line : row->target_item) award(player, line, msg.num, SOURE_ITEM_EXCHANGE);
    }
    player.send(SC_EXCHANGE{isDone ? SUCCESS : FAILURE});
}

void onCSGoldExchangeCoin(Player& player, const CS_GOLD_EXCHANGE_COIN& msg) {
    King& king = player.state<King>();
    // Gold turns into coins one for one. The sign is tested first, so pay is not asked for a
    // negative price.
    const bool isDone = msg.num > 0 && king.pay({{MoneyType::Gold, msg.num}});
    if (isDone) king.gain(MoneyType::Coin, msg.num);
    player.send(SC_GOLD_EXCHANGE_COIN{isDone ? SUCCESS : FAILURE});
}

}  // namespace

void addItemUse(GameServer& server) {
    server.on(onCSUscById);
    server.on(onCSUscByTid);
    server.on(onCSUscAll);
    server.on(onCSOptionalGift);
    server.on(onCSExchange);
    server.on(onCSGoldExchangeCoin);
}

}  // namespace corvanth
