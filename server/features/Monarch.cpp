// What a player asks about himself and others: energy for coins, names, the black list, the skins of his city.
#include <algorithm>
#include <set>

#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/Answers.h"
#include "server/features/Bag.h"
#include "server/features/CityDresses.h"
#include "server/features/King.h"
#include "server/features/Names.h"

namespace corvanth {
namespace {

constexpr int PARAM_ENERGY_CAP = 26, ENERGY_BOUGHT = 50;

// Kept for each player. Every purchase makes the next one dearer by 25: 50, 75, 100 and so on,
// until the eleventh and later ones cost 300.
struct EnergyShop {
    static constexpr int FIRST_PRICE = 50, STEP = 25, HIGHEST_PRICE = 300;  // coins
    int price = FIRST_PRICE;
    void raise() { price = std::min(price + STEP, HIGHEST_PRICE); }
};

// Everybody gets one now and then, up to what recovers by itself.
void recoverEnergy(World& world) {
    constexpr int PARAM_SECONDS = 29, PARAM_MOST = 30;
    const ConfigManager& tables = content(world);
    // The timer fires once, and its callback sets the next one, reading the interval again. It
    // holds references to the world and the tables, so both must outlive it.
    world.clock.after(static_cast<int>(tables.getSystemParam(PARAM_SECONDS)), [&world, &tables] {
        for (const auto& [id, player] : world.players()) {
            King& king = player->state<King>();
            // Energy above this limit, from purchases or items, is left alone and not cut back. If
            // the limit were 100, 99 would become 100 and 100 would stay.
            if (king.get(KING_ENERGY) < tables.getSystemParam(PARAM_MOST)) king.add(KING_ENERGY, 1);
        }
        recoverEnergy(world);
    });
}

// Kept for each player. As a set it ignores a second entry of the same player.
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
    // The 50 must fit whole: with a cap of 200, an energy of 150 passes and 151 does not. The room
    // is tested before pay, so nobody pays for energy he cannot hold.
    const bool isDone = king.get(KING_ENERGY) + ENERGY_BOUGHT <= cap && king.pay({{MoneyType::Coin, shop.price}});
    if (isDone) {
        king.add(KING_ENERGY, ENERGY_BOUGHT);
        // Raised only after payment, so the price shown before is the one that was charged.
        shop.raise();
    }
    player.send(SC_BUY_MANUAL{isDone ? SUCCESS : FAILURE});
    // Goes out after a failure too, with the price unchanged.
    player.send(SC_BUY_MANUAL_PANEL{shop.price});
}

void onCSGetPlayerBlackList(Player& player, const CS_GET_PLAYER_BLACK_LIST&) {
    const auto& players = player.state<BlackList>().players;
    player.send(SC_GET_PLAYER_BLACK_LIST{{players.begin(), players.end()}});
}

void onCSChangePlayerBlackList(Player& player, const CS_CHANGE_PLAYER_BLACK_LIST& msg) {
    constexpr int ADD = 1;
    auto& players = player.state<BlackList>().players;
    // Removing someone also needs a player whom the world can find, and nobody can list himself.
    const bool isKnown = player.world.findPlayer(msg.player_id) && msg.player_id != player.id;
    // Type 1 adds and any other type removes. Adding twice or removing someone who is not listed
    // changes nothing and still counts as success.
    if (isKnown && msg.type == ADD) players.insert(msg.player_id);
    if (isKnown && msg.type != ADD) players.erase(msg.player_id);
    player.send(SC_CHANGE_PLAYER_BLACK_LIST{isKnown ? SUCCESS : FAILURE, msg.type, msg.player_id});
}

// Only judges the name and does not reserve it, so rename checks once more when the change is
// asked for.
void onCSCheckName(Player& player, const CS_CHECK_NAME& msg) {
    const bool isFree = findNameFault(player.world, msg.name) == NameFault::NONE;
    player.send(SC_CHECK_NAME{msg.name, isFree ? SUCCESS : FAILURE});
}

// These numbers go to the client as they are, so existing values must not shift.
enum RenameResult { RENAMED = 0, TOO_LONG = 1, CHARACTERS = 3, TAKEN = 4, TOO_SHORT = 5, NO_ITEM = 6 };

// Checks everything about the name before touching the bag, so a faulty name does not cost the
// item.
RenameResult rename(Player& player, const CS_CHANGE_NAME& msg) {
    constexpr int PARAM_ITEM = 99, CHANGES_FLAG = 1;
    switch (findNameFault(player.world, msg.name)) {
        case NameFault::TOO_SHORT:
            return TOO_SHORT;
        case NameFault::TOO_LONG:
            return TOO_LONG;
        case NameFault::CHARACTERS:
            return CHARACTERS;
        case NameFault::TAKEN:
            return TAKEN;
        case NameFault::NONE:
            break;
    }
    // This is the last step that can fail. Name and flag change only after the item is gone.
    if (!player.state<Bag>().take(content(player.world).getSystemParam(PARAM_ITEM), 1)) return NO_ITEM;
    player.name = msg.name;
    if (msg.is_flag == CHANGES_FLAG) player.state<King>().setFlagName(msg.name);
    return RENAMED;
}

// The reply carries the name that was asked for, even when the player keeps his old one.
void onCSChangeName(Player& player, const CS_CHANGE_NAME& msg) {
    player.send(SC_CHANGE_NAME{msg.name, rename(player, msg)});
}

void onCSGetPlayerKingInfo(Player& player, const CS_GET_PLAYER_KING_INFO& msg) {
    Player* other = player.world.findPlayer(msg.player_id);
    // A player who cannot be found brings no answer at all.
    if (!other) return;
    const King& king = other->state<King>();
    player.send(SC_GET_PLAYER_KING_INFO{.player_id = other->id,
                                        .name = other->name,
                                        .fight = king.get(KING_FIGHT),
                                        .king_lvl = king.get(KING_LEVEL),
                                        .city_lvl = king.get(KING_MAINCITY_LEVEL),
                                        .head_id = king.get(KING_HEAD),
                                        .image_id = king.get(KING_AVATER),
                                        .sex = SEX_MAN});
}

void onCSGetCityDress(Player& player, const CS_GET_CITY_DRESS&) { player.state<CityDresses>().tellAll(); }

void onCSSetCityDress(Player& player, const CS_SET_CITY_DRESS& msg) {
    const bool isWorn = player.state<CityDresses>().wear(msg.dress_id);
    // The reply uses 1 for worn and 0 for refused, together with the dress that was asked for.
    player.send(SC_SET_CITY_DRESS{isWorn ? 1 : 0, msg.dress_id});
}

}  // namespace

void addMonarch(GameServer& server) {
    server.on(onCSRequestKingAttr);
    server.on(onCSBuyManualPanel);
    server.on(onCSBuyManual);
    server.on(onCSGetPlayerBlackList);
    server.on(onCSChangePlayerBlackList);
    server.on(onCSCheckName);
    server.on(onCSChangeName);
    server.on(onCSGetPlayerKingInfo);
    server.on(onCSGetCityDress);
    server.on(onCSSetCityDress);
    // Called once, since the timer renews itself. A second call would start a second chain and
    // double the recovery.
    recoverEnergy(server.world());
}

}  // namespace corvanth
