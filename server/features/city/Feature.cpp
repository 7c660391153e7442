// Answers what a player asks of his city, and lets the lords look after theirs.
#include "config/rows/ItemRows.h"
#include "config/rows/VipRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/city/City.h"
#include "server/features/city/CityRules.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/Bonuses.h"
#include "server/features/lords/Lords.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

// Connects the city to the rest of the server. Client messages are turned into calls on the
// player's City, which throws a Refusal when a wish cannot be met, so a SUCCESS sent after such a
// call is reached only if it went through. cityFeature registers these handlers, some with a
// function that builds the FAILURE answer, and also ties the city to deeds, an item effect, a
// command and the lords. The lords act through the same kinds of message as a client.
City& cityOf(Player& player) { return player.state<City>(); }

void operate(City& city, const CS_BUILD_OPERATION& msg) {
    switch (msg.operation_type) {
        case BUILD_OPERATION::Build:
            return city.build(msg.id, msg.build_type);
        case BUILD_OPERATION::LevelUp:
            return city.levelUp(msg.id);
        case BUILD_OPERATION::Unlock:
            return city.unlock(msg.id);
        case BUILD_OPERATION::Move:
            return city.move(msg.id, msg.move_id);
        case BUILD_OPERATION::Remove:
            return city.remove(msg.id);
        case BUILD_OPERATION::Cancel:
            return city.cancel(msg.id);
        // An operation that is not listed is refused, so onCSBuildOperation does not answer it
        // with SUCCESS.
        default:
            throw Refusal{REFUSED::BAD_REQUEST};
    }
}

void onCSBuildOperation(Player& player, const CS_BUILD_OPERATION& msg) {
    operate(cityOf(player), msg);
    player.send(SC_BUILD_OPERATION{SUCCESS, msg.operation_type, msg.id});
}

void onCSGetBuildAward(Player& player, const CS_GET_BUILD_AWARD& msg) { cityOf(player).collect(msg.build_id); }

void onCSQueueSpeedItem(Player& player, const CS_QUEUE_SPEED_ITEM& msg) {
    cityOf(player).speedUpByItem(msg.build_id, msg.tid, msg.num);
}

void onCSQueueSpeedCoin(Player& player, const CS_QUEUE_SPEED_COIN& msg) {
    cityOf(player).speedUpByCoin(msg.build_id, msg.build_type);
}

void onCSQueueSpeedFree(Player& player, const CS_QUEUE_SPEED_FREE& msg) { cityOf(player).finishFree(msg.build_id); }

void onCSUnlockQueueCoin(Player& player, const CS_UNLOCK_QUEUE_COIN&) { cityOf(player).rentBuilderForCoins(); }

void onCSProduceIncreaseItem(Player& player, const CS_PRODUCE_INCREASE_ITEM& msg) {
    // The item asked for is also the price, one piece of it; boost checks that it suits the
    // building before it takes payment.
    cityOf(player).boost(msg.landId, msg.tid, {.items = {{int{msg.tid}, 1}}});
}

void onCSProduceIncreaseCoin(Player& player, const CS_PRODUCE_INCREASE_COIN& msg) {
    // Item and price both come from the shop's goods; the message only says which goods and which
    // land.
    const ShopGoodsRow& goods = goodsAsked(player.world, msg.shop_id);
    cityOf(player).boost(msg.landId, goods.tid, priceOf(goods));
}

// Coins stand in for the items that he lacks.
void onCSOneKeyAdd(Player& player, const CS_ONE_KEY_ADD& msg) {
    const auto* kind = BuildDefine::findResBuild(msg.type);
    // The item follows from the building type, so the one in the message merely has to agree.
    refuseUnless(kind && kind->increaseItem == msg.item_id);
    // Listed before paying, so that the number of items paid for equals the number of boosts
    // given.
    const std::vector<int> lands = cityOf(player).unboosted(msg.type);
    refuseUnless(!lands.empty(), CITY_TEXT::CONDITIONS_UNMET);
    pay(player, itemsOrCoins(player, {{kind->increaseItem, static_cast<int>(lands.size())}}));
    // All items were paid for in one go above, hence the empty price. Three farms without a boost
    // cost three items, or coins for those he lacks.
    for (const int land : lands) cityOf(player).boost(land, kind->increaseItem, {});
    player.send(SC_ONE_KEY_ADD{SUCCESS, msg.type});
}

void onCSProduceAddInfo(Player& player, const CS_PRODUCE_ADD_INFO& msg) {
    const auto* kind = BuildDefine::findResBuild(msg.type);
    refuseUnless(kind);
    const Bonuses& bonuses = player.state<Bonuses>();
    const int attribute = outputAttribute(kind->money), base = cityOf(player).baseOutput(msg.type);
    // Starts as the whole bonus; addedBy takes off each source that is shown by itself, so what
    // remains belongs to the others.
    std::int64_t rest = bonuses.get(attribute);
    const auto addedBy = [&](BonusSource source) {
        rest -= bonuses.from(source, attribute);
        return base * bonuses.from(source, attribute) / Bonuses::WHOLE;
    };
    // The fields are evaluated in the order written, so other_add has to stay last. With a bonus
    // of 50, of which the four named sources give 10, 20, 5 and 5, it is worked out from the
    // remaining 10. Boosts by item are not part of this bonus, as each plot keeps its own.
    player.send(SC_PRODUCE_ADD_INFO{.type = msg.type,
                                    .vip_add = addedBy(BonusSource::Vip),
                                    .science_add = addedBy(BonusSource::Science),
                                    .hero_add = addedBy(BonusSource::HeroPosts),
                                    .item_add = cityOf(player).boostOf(msg.type),
                                    .guild_manor_add = addedBy(BonusSource::Territory),
                                    .other_add = base * rest / Bonuses::WHOLE});
}

void rentBuilder(Player& player, const ItemRow& item, int num) {
    // Several items make one longer rent: 2 of 3600 seconds add 7200. The product is formed in 64
    // bits.
    cityOf(player).rentBuilder(std::int64_t{item.effect_param.at(0)} * num);
}

void onVipLevelled(const Deed::VipLevelled& deed) {
    // Looks only at the level just reached. Hiring again changes nothing, as hireBuilder sets the
    // same values.
    if (content(deed.player.world).getConfig<VipRow>(deed.level).gives(VipDefine::SECOND_BUILDER))
        cityOf(deed.player).hireBuilder();
}

std::string growCity(Player& player, std::istream& words) {
    int level = 0;
    // grow has no lower or upper bound of its own for the level, so the range is kept here. Words
    // that are not a number end here too.
    if (!(words >> level) || level < 1 || level > arranged<BuildingTables>(player.world).getMaxLevel(BUILD_TYPE::King))
        return "城池升到几级？";
    cityOf(player).grow(level);
    return "城池已建满";
}

// He brings in one harvest, and tries to raise one building. The small stay small: newcomers need somebody to beat.
void lordsTurn(Player& player, const Lord& lord) {
    using namespace BUILD_TYPE;
    constexpr int RAISED[] = {BUILD_TYPE::King, Wall, Academy, FootArmy, Archer, Hospital, Conscription, Farm, Wood};
    Random& random = player.world.random;
    // One plot is enough, since harvest empties every building of the same type.
    if (const auto lands = cityOf(player).lands(random.pick(BuildDefine::RES_BUILDTYPE).type); !lands.empty())
        player.ask(CS_GET_BUILD_AWARD{lands.front()});
    const int type = random.pick(RAISED);
    // Limits only the King building, by which the city's level is held down. For a lord of
    // cityLevel 5 the bound is 15 / 2 = 7: at 7 he may still raise it to 8, and from 8 on he
    // stops.
    if (type == BUILD_TYPE::King && cityOf(player).level() > lord.cityLevel * 3 / 2) return;
    if (const auto lands = cityOf(player).lands(type); !lands.empty())
        player.ask(CS_BUILD_OPERATION{lands.front(), BUILD_OPERATION::LevelUp});
}

}  // namespace

// Registers everything the city reacts to; the handlers keep no state of their own and look up the
// City through the player each time.
void cityFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::City, [](Player& player) { cityOf(player).tellAll(); });
    world.listen([](const Deed::PlayerCreated& deed) { cityOf(deed.player).countBuildings(); });
    world.listen([](const Deed::Restored& deed) { cityOf(deed.player).onRestored(); });
    world.listen([](const Deed::BonusChanged& deed) { cityOf(deed.player).onBonusChanged(deed.attribute); });
    world.listen(onVipLevelled);
    // Using this item ends in the same City::rentBuilder as paying coins, but without the check of
    // the city's level.
    world.state<ItemEffects>().addForItem(BuildDefine::QUEUE_ITEM, rentBuilder);
    world.state<Commands>().add("city 10", "建满城池（等级）", growCity);

    Lords& lords = world.state<Lords>();
    // A lord's city is grown in one step when he is set up; after that, lordsTurn raises it
    // building by building.
    lords.onSetUp(Settling::City, [](Player& player, const Lord& lord) { cityOf(player).grow(lord.cityLevel); });
    lords.onTurn(lordsTurn);

    // The second function builds the FAILURE answer from the request, so the client can tell which
    // wish it belongs to.
    server.on(onCSBuildOperation, [](const CS_BUILD_OPERATION& msg) {
        return SC_BUILD_OPERATION{FAILURE, msg.operation_type, msg.id};
    });
    server.on(onCSGetBuildAward, [](const CS_GET_BUILD_AWARD& msg) {
        return SC_GET_BUILD_AWARD{msg.build_id, FAILURE};
    });
    server.on(onCSOneKeyAdd, [](const CS_ONE_KEY_ADD& msg) { return SC_ONE_KEY_ADD{FAILURE, msg.type}; });
    // These are registered without a failure answer of their own.
    server.on(onCSQueueSpeedItem);
    server.on(onCSQueueSpeedCoin);
    server.on(onCSQueueSpeedFree);
    server.on(onCSUnlockQueueCoin);
    server.on(onCSProduceIncreaseItem);
    server.on(onCSProduceIncreaseCoin);
    server.on(onCSProduceAddInfo);
}

}  // namespace corvanth
