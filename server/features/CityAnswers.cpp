// Answers what a player asks of his city. What belongs to features that the server has not got is refused openly.
#include "config/BuildDefine.h"
#include "protocol/MainCityProtocol.h"
#include "server/GameServer.h"
#include "server/features/Answers.h"
#include "server/features/City.h"
#include "server/features/Commands.h"

namespace corvanth {
namespace {

// Does what was asked, or tells why not.
template <class M, class Work>
bool tryFor(Player& player, const M&, Work work) {
    // Only a Refusal is turned into an answer; other exceptions pass through. The message is
    // needed just for its type, whose ID tells the client which request the error belongs to.
    try {
        work(player.state<City>());
        return true;
    } catch (const Refusal& refusal) {
        refuse(player, M::ID, refusal.text, refusal.params);
        return false;
    }
}

// Six orders share this message, and which fields count depends on the order: build_type for
// Build, move_id for Move. A refused order gets two answers, the error with its reason and then
// the FAILURE below.
void onCSBuildOperation(Player& player, const CS_BUILD_OPERATION& msg) {
    const bool isDone = tryFor(player, msg, [&](City& city) {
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
            default:
                // Thrown inside tryFor, so an unknown operation is answered like any other refused
                // one.
                throw Refusal{TEXT_NOT_OPEN};
        }
    });
    player.send(SC_BUILD_OPERATION{isDone ? SUCCESS : FAILURE, msg.operation_type, msg.id});
}

void onCSGetBuildAward(Player& player, const CS_GET_BUILD_AWARD& msg) {
    // On success City::collect has already sent this answer itself, so it is sent here only for a
    // failure.
    if (!tryFor(player, msg, [&](City& city) { city.collect(msg.build_id); }))
        player.send(SC_GET_BUILD_AWARD{msg.build_id, FAILURE});
}

void onCSQueueSpeedItem(Player& player, const CS_QUEUE_SPEED_ITEM& msg) {
    // No answer of its own on success: the plot update that City sends shows the shorter or
    // finished work.
    tryFor(player, msg, [&](City& city) { city.speedUpByItem(msg.build_id, msg.tid, msg.num); });
}

void onCSQueueSpeedCoin(Player& player, const CS_QUEUE_SPEED_COIN& msg) {
    // The building type is used only if the plot is empty.
    tryFor(player, msg, [&](City& city) { city.speedUpByCoin(msg.build_id, msg.build_type); });
}

void onCSQueueSpeedFree(Player& player, const CS_QUEUE_SPEED_FREE& msg) {
    tryFor(player, msg, [&](City& city) { city.finishFree(msg.build_id); });
}

void onCSUnlockQueueCoin(Player& player, const CS_UNLOCK_QUEUE_COIN& msg) {
    tryFor(player, msg, [](City& city) { city.rentBuilderForCoins(); });
}

void onCSProduceIncreaseItem(Player& player, const CS_PRODUCE_INCREASE_ITEM& msg) {
    tryFor(player, msg, [&](City& city) { city.boost(msg.landId, msg.tid); });
}

void onCSOneKeyAdd(Player& player, const CS_ONE_KEY_ADD& msg) {
    const bool isDone = tryFor(player, msg, [&](City& city) { city.boostAll(msg.type, msg.item_id); });
    player.send(SC_ONE_KEY_ADD{isDone ? SUCCESS : FAILURE, msg.type});
}

void onCSProduceAddInfo(Player& player, const CS_PRODUCE_ADD_INFO& msg) {
    // Just reads, so there is nothing to refuse; a type without boosted buildings gives 0.
    player.send(SC_PRODUCE_ADD_INFO{.type = msg.type, .item_add = player.state<City>().boostOf(msg.type)});
}

// Nobody holds a post yet.
void onCSAppointInfo(Player& player, const CS_APPOINT_INFO&) { player.send(SC_APPOINT_INFO{}); }

template <class... M>
void refuseAll(GameServer& server) {
    (server.on([](Player& player, const M&) { refuse(player, M::ID, TEXT_NOT_OPEN); }), ...);
}

}  // namespace

void addCity(GameServer& server) {
    // Later messages carry changed plots only, so the client gets the whole city on entering.
    server.world().onEnter([](Player& player) { player.state<City>().tellAll(); });
    // The example's first word is the command's name, by which Commands::run finds it. The stream
    // passed in has moved past that word and starts at the level.
    server.world().state<Commands>().add("city 10", "建满城池（等级）", [](Player& player, std::istream& words) {
        constexpr int HIGHEST = 30;
        int level = 0;
        // A missing, unreadable or out-of-range level, such as 0 or 31, gets the question back and
        // leaves the city as it is.
        if (!(words >> level) || level < 1 || level > HIGHEST) return std::string("城池升到几级？");
        player.state<City>().grow(level);
        return std::string("城池已建满");
    });
    server.on(onCSBuildOperation);
    server.on(onCSGetBuildAward);
    server.on(onCSQueueSpeedItem);
    server.on(onCSQueueSpeedCoin);
    server.on(onCSQueueSpeedFree);
    server.on(onCSUnlockQueueCoin);
    server.on(onCSProduceIncreaseItem);
    server.on(onCSOneKeyAdd);
    server.on(onCSProduceAddInfo);
    server.on(onCSAppointInfo);
    refuseAll<CS_PRODUCE_INCREASE_COIN, CS_ARMY_RECRUIT, CS_ARMY_PROMOTE, CS_ARMY_DISMISSAL, CS_ARMY_PROMOTE_PANEL,
              CS_COIN_RECRUIT, CS_COIN_PROMOTE, CS_WALL_DEFENSE, CS_CURE_WOUND, CS_RESEARCH_SCIENCE, CS_COIN_SCIENCE,
              CS_SCIENCE_TIME, CS_CITY_WALL_INFO, CS_RECOVER_CITY_DEFENCE, CS_STOP_BY_COIN, CS_CLICK_DRILL_GROUND,
              CS_APPOINT_HERO, CS_CANCEL_APPOINT_HERO, CS_ONE_KEY_APPOINT>(server);
}

}  // namespace corvanth
