// Answers the orders that a player gives his marches, and what he asks about them.
#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/AllianceNews.h"
#include "server/features/march/MarchNews.h"
#include "server/features/march/Marches.h"
#include "server/features/march/Orders.h"
#include "server/features/march/Rallies.h"
#include "server/features/march/Watchtower.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int MARCH_STARTED = 0;
enum TroopDetail { FOR_GATHERING = 1, FOR_MONSTER };

Marches& marchesOf(Player& player) { return player.world.state<Marches>(); }

// For orders that belong to the owner alone. Owners are compared by address, so it must be the
// same Player object.
March& ownMarch(Player& player, Id64 id) {
    March& march = marchesOf(player).marchAsked(id);
    refuseUnless(&march.owner() == &player, REFUSED::NO_RIGHT);
    return march;
}

// Aid counts while it is on its way to the host or stays with him; once it turns home he has no
// more say over it.
bool isAidFor(const March& march, const Player& host) {
    return march.type == MARCH_TYPE::SOLDIER_AID && march.site.owner == &host && !march.isGoingHome();
}

// The client names the goods, so the item behind them is checked for the type that the order calls
// for. Otherwise any item in the shop could pay for it.
const ItemRow& itemSold(Player& player, int goods, int type, int subType) {
    const ItemRow& item = content(player.world).getConfig<ItemRow>(goodsAsked(player.world, goods).tid);
    refuseUnless(item.type == type && item.subtype == subType);
    return item;
}

// Orders. A refusal comes as its text alone, since the replies say nothing but "full" or "done".

void onCSWorldMarch(Player& player, const CS_WORLD_MARCH& msg) {
    orderMarch(player, msg);
    player.send(SC_WORLD_MARCH{MARCH_STARTED});
}

void onCSWorldMarchQuicken(Player& player, const CS_WORLD_MARCH_QUICKEN& msg) {
    March& march = marchesOf(player).marchAsked(msg.march_id);
    const bool isAllysRally = march.team && areAllied(player, march.owner());
    // Three may speed up a march: its owner, an ally if it belongs to a rally, and the host for
    // whom it brings aid.
    refuseUnless(&march.owner() == &player || isAllysRally || isAidFor(march, player), REFUSED::NO_RIGHT);
    // Being on the move is not enough: the arrival must still lie ahead, or there would be no time
    // left to shorten.
    refuseUnless(march.isMoving() && march.end > player.world.clock.seconds(), REALM_TEXT::MARCH_MOVED_ON);
    const ItemRow& item = itemSold(player, msg.shop_id, ITEM_TYPE::PLUS, ITEM_SUB_TYPE::MARCH_SPEED);
    // The item is spent after the checks on the march and the goods, so a refusal by one of those
    // costs nothing. The client's type decides whether a missing item may be bought on the spot.
    spendItem(player, item.key, msg.type == BUY_MISSING_ITEM);
    marchesOf(player).hasten(march, item.effect_param.at(0));
    tellRallyTime(march);
    player.send(SC_WORLD_MARCH_QUICKEN{item.key});
}

void onCSWorldMarchRecall(Player& player, const CS_WORLD_MARCH_RECALL& msg) {
    March& march = ownMarch(player, msg.march_id);
    refuseUnless(march.isOutbound(), REALM_TEXT::MARCH_MOVED_ON);
    const ItemRow& item = itemSold(player, msg.shop_id, ITEM_TYPE::OTHN,
                                   march.leadsRally() ? ITEM_SUB_TYPE::DISS_TEAM : ITEM_SUB_TYPE::WITHDRAW_TROOPS);
    spendItem(player, item.key, msg.type == BUY_MISSING_ITEM);
    marchesOf(player).turnAway(march, REALM_TEXT::RALLY_OVER, &player);
    player.send(SC_WORLD_MARCH_RECALL{item.key});
}

// Unlike a recall this costs no item, because the march is not on its way: it stays at its target
// or waits for a rally.
void onCSWorldMarchRetreat(Player& player, const CS_WORLD_MARCH_RETREAT& msg) {
    March& march = ownMarch(player, msg.march_id);
    refuseUnless(march.isStaying() || march.isWaiting(), REALM_TEXT::MARCH_MOVED_ON);
    marchesOf(player).turnAway(march, REALM_TEXT::RALLY_OVER, &player);
}

// Here the host gives the order, not the owner, so the march is looked up without ownMarch and
// checked as aid for this player.
void onCSRepatriateHelpMarch(Player& player, const CS_REPATRIATE_HELP_MARCH& msg) {
    March& march = marchesOf(player).marchAsked(msg.march_id);
    refuseUnless(isAidFor(march, player), REFUSED::NO_RIGHT);
    marchesOf(player).turnAway(march, REALM_TEXT::SENT_BACK);
}

// Questions

void onCSGetPlayerMarchInfo(Player& player, const CS_GET_PLAYER_MARCH_INFO&) { tellOwnMarches(player); }

void onCSGetSpyInfoById(Player& player, const CS_GET_SPY_INFO_BY_ID& msg) {
    // The march is merely planned to work out its food and travel time. It lives until the end of
    // this function and is not handed to Marches, so asking sends nobody out.
    const March scouts =
        planMarch({.player = &player}, MARCH_TYPE::SPY, player.world.state<Realm>().objectAsked(msg.id));
    player.send(SC_GET_SPY_INFO_BY_ID{scoutingFood(scouts), secondsOf(legsOf(scouts))});
}

void onCSTroopAttr(Player& player, const CS_TROOP_ATTR& msg) {
    const Troop troop = troopAsked(player, msg.hero_id1, msg.hero_id2, msg.army_list);
    // Speed and load are listed for each troop. Monsters add one more speed, gathering adds the
    // four resources, and any other type adds nothing.
    std::vector<int> assisting{KING_MARCH_SPEED, KING_ARMY_LOAD};
    if (msg.type == FOR_MONSTER) assisting.push_back(KING_MONSTER_MARCH_SPEED);
    if (msg.type == FOR_GATHERING)
        assisting.insert(assisting.end(), {KING_GATHER_WOOD, KING_GATHER_FOOD, KING_GATHER_STONE, KING_GATHER_IRON});
    SC_TROOP_ATTR reply;
    for (const int attribute : assisting) reply.assist_list.push_back({attribute, troop.bonus(attribute)});
    // The fight bonuses are those for open ground, so the ones that another ground would bring are
    // not what the player sees here.
    for (const auto& [attribute, value] : troop.fightBonuses(Ground::Open))
        reply.attr_list.push_back({attribute, value});
    player.send(reply);
}

// Shared by the two questions about room for aid, one of which names an object of the map and the
// other a player, whose city is then meant.
void tellAidRoom(Player& player, const MapObject& object) {
    refuseUnless(object.site().isFriendOf(player), REALM_TEXT::ALLIES_ONLY);
    player.send(SC_GET_MAP_HELP_INFO{object.id(), object.aidRoom().taken, object.aidRoom().most});
}

void onCSGetMapHelpInfo(Player& player, const CS_GET_MAP_HELP_INFO& msg) {
    tellAidRoom(player, player.world.state<Realm>().objectAsked(msg.id));
}

void onCSGetGuildMemberHelpInfo(Player& player, const CS_GET_GUILD_MEMBER_HELP_INFO& msg) {
    tellAidRoom(player, cityOf(player.world.playerAsked(msg.player_id)));
}

void onCSGetPlayerHelpMarch(Player& player, const CS_GET_PLAYER_HELP_MARCH& msg) {
    Player& host = player.world.playerAsked(msg.player_id);
    // The host may ask about his own aid, as well as his allies.
    refuseUnless(&host == &player || areAllied(player, host), REALM_TEXT::ALLIES_ONLY);
    tellAidIn(host, player);
}

void onCSGetHelpInfo(Player& player, const CS_GET_HELP_INFO&) {
    player.send(SC_GET_HELP_INFO{player.state<Home>().aidLog});
}

void onCSMilitaryList(Player& player, const CS_MILITARY_LIST&) { player.state<Watchtower>().tellAll(); }

void onCSMilitaryIgnore(Player& player, const CS_MILITARY_IGNORE& msg) {
    player.state<Watchtower>().ignore(msg.march_id);
}

// What others change

// Aid and rallies are between allies.
bool hasLostItsAllies(Marches& marches, const March& march) {
    // The order of the cases matters: the leader is asked first, as he depends on having an
    // alliance at all, while those who joined depend on being allied with him.
    if (march.leadsRally()) return !march.owner().state<Allegiance>().guild;
    // The team is the id of the leading march, which has to stay in Marches as long as others are
    // in its rally.
    if (march.isInRally()) return !areAllied(march.owner(), marches.find(march.team)->owner());
    return march.type == MARCH_TYPE::SOLDIER_AID && !march.isGoingHome() &&
           !areAllied(march.owner(), *march.site.owner);
}

// Goes through the marches of the whole world, since a change of one player's alliance can also
// strand those whom others have sent to him or added to his rally.
void onAllegianceChanged(const Deed::AllegianceChanged& deed) {
    Marches& marches = marchesOf(deed.player);
    // The ids are collected first, because turning a march away may change the very map that the
    // loop runs over.
    std::vector<Id64> stranded;
    for (const auto& [id, march] : marches.all())
        if (hasLostItsAllies(marches, march)) stranded.push_back(id);
    for (const Id64 id : stranded)
        if (March* march = marches.find(id))
            marches.turnAway(*march, march->leadsRally() ? REALM_TEXT::RALLY_OVER : REALM_TEXT::ALLIES_ONLY,
                             &deed.player);
}

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    // A new player starts with the number of marches that the system parameter grants, added to
    // the same attribute that later raises can build on.
    deed.player.state<King>().add(KING_MARCH_QUEUE, systemParam(deed.player.world, Params::FIRST_MARCHES));
}

// The empty list drops the marches that have ended while he was away.
void onEnter(Player& player) {
    player.send(SC_GET_PLAYER_MARCH_INFO{});
    // This has to follow the empty list, which would otherwise wipe out the marches just told.
    tellOwnMarches(player);
    tellAidIn(player, player);
    player.state<Watchtower>().tellAll();
}

}  // namespace

// Connects the feature to the world and the server: first the listeners for deeds, then the
// handlers for the client's messages. It is to be called once for a server, as a second call would
// register everything again.
void marchFeature(GameServer& server) {
    World& world = server.world();
    reportMarches(world);
    watchMarches(world);
    reportToAlliances(world);
    world.onEnter(Entering::Late, onEnter);
    world.listen(onPlayerCreated);
    world.listen(onAllegianceChanged);
    // Changes and removals of map objects are passed on to Marches, so that it can deal with those
    // who have the object as their target.
    world.listen(
        [](const Deed::ObjectChanged& deed) { deed.object.world.state<Marches>().onTargetChanged(deed.object); });
    world.listen(
        [](const Deed::ObjectRemoved& deed) { deed.object.world.state<Marches>().onTargetRemoved(deed.object); });

    // No message is named here: a handler is registered by itself, and the type of its second
    // parameter tells which message it answers.
    server.on(onCSWorldMarch);
    server.on(onCSWorldMarchQuicken);
    server.on(onCSWorldMarchRecall);
    server.on(onCSWorldMarchRetreat);
    server.on(onCSRepatriateHelpMarch);
    server.on(onCSGetPlayerMarchInfo);
    server.on(onCSGetSpyInfoById);
    server.on(onCSTroopAttr);
    server.on(onCSGetMapHelpInfo);
    server.on(onCSGetGuildMemberHelpInfo);
    server.on(onCSGetPlayerHelpMarch);
    server.on(onCSGetHelpInfo);
    server.on(onCSMilitaryList);
    server.on(onCSMilitaryIgnore);
    // The orders and questions about rallies are registered separately, by Rallies.
    answerRallies(server);
}

}  // namespace corvanth
