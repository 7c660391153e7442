// What a player asks about himself and others: energy for coins, names, the black list.
#include <algorithm>

#include "config/ItemDefine.h"
#include "config/Params.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/account/Names.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/king/King.h"
#include "server/features/monarch/BlackList.h"

namespace corvanth {
namespace {

constexpr int ENERGY_BOUGHT = 50;

struct EnergyShop {
    static constexpr int FIRST_PRICE = 50, STEP = 25, HIGHEST_PRICE = 300;  // coins
    int price = FIRST_PRICE;
    void raise() { price = std::min(price + STEP, HIGHEST_PRICE); }
};

// Everybody gets one now and then, up to what recovers by itself.
void recoverEnergy(World& world) {
    const ConfigManager& tables = content(world);
    world.clock.after(static_cast<int>(tables.getSystemParam(Params::ENERGY_SECONDS)), [&world, &tables] {
        for (const auto& [id, player] : world.players()) {
            King& king = player->state<King>();
            if (king.get(KING_ENERGY) < tables.getSystemParam(Params::MAX_ENERGY)) king.add(KING_ENERGY, 1);
        }
        recoverEnergy(world);
    });
}

void gainEnergy(Player& player, const ItemRow& item, int num) {
    constexpr int TEXT_ENERGY_FULL = 20012;
    King& king = player.state<King>();
    const std::int64_t cap = content(player.world).getSystemParam(Params::ENERGY_CAP), energy = king.get(KING_ENERGY);
    refuseUnless(energy < cap, TEXT_ENERGY_FULL);
    king.set(KING_ENERGY, std::min(cap, energy + std::int64_t{item.effect_param.at(0)} * num));
}

void onCSBuyManualPanel(Player& player, const CS_BUY_MANUAL_PANEL&) {
    player.send(SC_BUY_MANUAL_PANEL{player.state<EnergyShop>().price});
}

void onCSBuyManual(Player& player, const CS_BUY_MANUAL&) {
    King& king = player.state<King>();
    EnergyShop& shop = player.state<EnergyShop>();
    const int cap = content(player.world).getSystemParam(Params::ENERGY_CAP);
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

void onCSCheckName(Player& player, const CS_CHECK_NAME& msg) {
    const bool isFree = findNameFault(player.world, msg.name) == NameFault::NONE;
    player.send(SC_CHECK_NAME{msg.name, isFree ? SUCCESS : FAILURE});
}

enum RenameResult { RENAMED = 0, TOO_LONG = 1, CHARACTERS = 3, TAKEN = 4, TOO_SHORT = 5, NO_ITEM = 6 };

RenameResult rename(Player& player, const CS_CHANGE_NAME& msg) {
    constexpr int CHANGES_FLAG = 1;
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
    if (!player.state<Bag>().take(content(player.world).getSystemParam(Params::RENAME_ITEM), 1)) return NO_ITEM;
    player.name = msg.name;
    if (msg.is_flag == CHANGES_FLAG) player.state<King>().setFlagName(msg.name);
    player.world.announce(Deed::Renamed{player});
    return RENAMED;
}

void onCSChangeName(Player& player, const CS_CHANGE_NAME& msg) {
    player.send(SC_CHANGE_NAME{msg.name, rename(player, msg)});
}

void onCSGetPlayerKingInfo(Player& player, const CS_GET_PLAYER_KING_INFO& msg) {
    Player* other = player.world.findPlayer(msg.player_id);
    if (!other) return;
    const King& king = other->state<King>();
    player.send(SC_GET_PLAYER_KING_INFO{.player_id = other->id,
                                        .name = other->name,
                                        .fight = king.get(KING_FIGHT),
                                        .king_lvl = king.get(KING_LEVEL),
                                        .city_lvl = king.get(KING_MAINCITY_LEVEL),
                                        .head_id = king.get(KING_HEAD),
                                        .image_id = king.get(KING_AVATER),
                                        .sex = king.get(KING_AVATER) >= DEFAULT_AVATR_ID_WOMAN ? SEX_WOMAN : SEX_MAN});
}

}  // namespace

void monarchFeature(GameServer& server) {
    server.world().state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::STRENGTH, gainEnergy);
    server.on(onCSBuyManualPanel);
    server.on(onCSBuyManual);
    server.on(onCSGetPlayerBlackList);
    server.on(onCSChangePlayerBlackList);
    server.on(onCSCheckName);
    server.on(onCSChangeName);
    server.on(onCSGetPlayerKingInfo);
    recoverEnergy(server.world());
}

}  // namespace corvanth
