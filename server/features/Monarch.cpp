// What a player asks about himself: energy for coins, his black list, the skins of his city.
#include <algorithm>
#include <set>

#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/King.h"

namespace corvanth {
namespace {

constexpr int SUCCESS = 1, FAILURE = 2;
constexpr int PARAM_ENERGY_CAP = 26, ENERGY_BOUGHT = 50;

struct EnergyShop {
    static constexpr int FIRST_PRICE = 50, STEP = 25, HIGHEST_PRICE = 300;  // coins
    int price = FIRST_PRICE;
    void raise() { price = std::min(price + STEP, HIGHEST_PRICE); }
};

// Everybody gets one now and then, up to what recovers by itself.
void recoverEnergy(World& world) {
    constexpr int PARAM_SECONDS = 29, PARAM_MOST = 30;
    const ConfigManager& tables = content(world);
    world.clock.after(static_cast<int>(tables.getSystemParam(PARAM_SECONDS)), [&world, &tables] {
        for (const auto& [id, player] : world.players()) {
            King& king = player->state<King>();
            if (king.get(KING_ENERGY) < tables.getSystemParam(PARAM_MOST)) king.add(KING_ENERGY, 1);
        }
        recoverEnergy(world);
    });
}

struct BlackList {
    std::set<Id64> players;
};

void onCSRequestKingAttr(Player& player, const CS_REQUEST_KING_ATTR&) { player.state<King>().tellAll(); }

void onCSBuyManualPanel(Player& player, const CS_BUY_MANUAL_PANEL&) {
    player.send(SC_BUY_MANUAL_PANEL{player.state<EnergyShop>().price});
}

void onCSBuyManual(Player& player, const CS_BUY_MANUAL&) {
    King& king = player.state<King>();
    EnergyShop& shop = player.state<EnergyShop>();
    const int cap = content(player.world).getSystemParam(PARAM_ENERGY_CAP);
    const bool isDone = king.get(KING_ENERGY) + ENERGY_BOUGHT <= cap && king.pay({{MoneyType::Coin, shop.price}});
    if (isDone) {
        king.add(KING_ENERGY, ENERGY_BOUGHT);
        shop.raise();
    }
    player.send(SC_BUY_MANUAL{isDone ? SUCCESS : FAILURE});
    player.send(SC_BUY_MANUAL_PANEL{shop.price});
}

void onCSGetPlayerBlackList(Player& player, const CS_GET_PLAYER_BLACK_LIST&) {
    const auto& players = player.state<BlackList>().players;
    player.send(SC_GET_PLAYER_BLACK_LIST{{players.begin(), players.end()}});
}

void onCSChangePlayerBlackList(Player& player, const CS_CHANGE_PLAYER_BLACK_LIST& msg) {
    constexpr int ADD = 1;
    auto& players = player.state<BlackList>().players;
    const bool isKnown = player.world.findPlayer(msg.player_id) && msg.player_id != player.id;
    if (isKnown && msg.type == ADD) players.insert(msg.player_id);
    if (isKnown && msg.type != ADD) players.erase(msg.player_id);
    player.send(SC_CHANGE_PLAYER_BLACK_LIST{isKnown ? SUCCESS : FAILURE, msg.type, msg.player_id});
}

// Nobody has skins yet.
void onCSGetCityDress(Player& player, const CS_GET_CITY_DRESS&) { player.send(SC_GET_CITY_DRESS{}); }

}  // namespace

void addMonarch(GameServer& server) {
    server.on(onCSRequestKingAttr);
    server.on(onCSBuyManualPanel);
    server.on(onCSBuyManual);
    server.on(onCSGetPlayerBlackList);
    server.on(onCSChangePlayerBlackList);
    server.on(onCSGetCityDress);
    recoverEnergy(server.world());
}

}  // namespace corvanth
