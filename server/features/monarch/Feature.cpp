// What a player asks about himself and others: experience, energy, names, profiles, the black list.
#include <algorithm>

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/KingRows.h"
#include "config/rows/TextRows.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/account/Names.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "server/features/monarch/BlackList.h"
#include "server/features/monarch/Energy.h"
#include "server/features/monarch/Experience.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

constexpr int ENERGY_BOUGHT = 50, SERVER_NUMBER = 1;
constexpr int EXP_OF_BUILDING = 6;  // times its level, squared
constexpr int EXP_A_MONSTER_LEVEL = 20;

// The price rises with each purchase of a day.
struct EnergyShop {
    // Bought in a row, the prices run 50, 75, 100 and so on; after ten purchases the price reaches
    // 300, and std::min holds it there.
    static constexpr int FIRST_PRICE = 50, STEP = 25, HIGHEST_PRICE = 300;  // coins
    int price = FIRST_PRICE;
    void raise() { price = std::min(price + STEP, HIGHEST_PRICE); }
    SAVED(price)
};

// The product is formed in 64 bits, because a big stack of items could overflow an int, and only
// then goes through fitted.
void gainEnergy(Player& player, const ItemRow& item, int num) {
    const std::int64_t points = std::int64_t{item.effect_param.at(0)} * num;
    player.state<Energy>().gain(fitted(points));
}

void gainExp(Player& player, const ItemRow& item, int num) {
    // An award of experience goes with others, so it never refuses.
    const int highest = content(player.world).getConfig<KingLevelRow>().count();
    // A row whose type is 0 passes even at the highest level. Any other is turned away there
    // before a point is added.
    refuseUnless(!item.type || player.state<King>().get(KING_LEVEL) < highest, Texts::HIGHEST_LEVEL);
    gainKingExp(player, std::int64_t{item.effect_param.at(0)} * num);
}

// The client leaves a figure blank that it has never heard of, so those that start at nought are named too.
void onPlayerCreated(const Deed::PlayerCreated& deed) {
    // Each figure is first named with nought, and the real starting values are set over it
    // afterwards, so the loop has to stay ahead of the last two calls. Adding nought, unlike
    // setting it, leaves a figure that already has a value as it is.
    King& king = deed.player.state<King>();
    for (const AttributeRow& row : content(deed.player.world).getConfig<AttributeRow>())
        if (row.class_ <= ATTRIBUTE_CLASS_DEFENCE && row.key != KING_MARCH_QUEUE) king.add(row.key, 0);
    king.set(KING_COUNTRY, SERVER_NUMBER);
    setKingLevel(deed.player, 1);
}

// The tables may end at a lower level than his.
void onRestored(const Deed::Restored& deed) {
    const King& king = deed.player.state<King>();
    // The number of rows serves as the highest level, which holds only while the table runs from
    // level 1 without a gap.
    const int highest = content(deed.player.world).getConfig<KingLevelRow>().count();
    if (king.get(KING_LEVEL) <= highest) return;
    // Read before setKingLevel, so that the points given back are those he came with, whatever the
    // change of level does to the figure. With 40 rows, a player of level 45 is put at 40 and then
    // gains his old points anew.
    const std::int64_t exp = king.get(KING_EXP);
    setKingLevel(deed.player, highest);
    gainKingExp(deed.player, exp);
}

// Only a victory over a monster or an elite counts: one of level 12 brings 20 * 12 = 240 points, a
// lost fight none.
void onFought(const Deed::Fought& deed) {
    const bool isMonster = deed.foe == Deed::Foe::Monster || deed.foe == Deed::Foe::Elite;
    if (isMonster && deed.hasWon) gainKingExp(deed.player, EXP_A_MONSTER_LEVEL * deed.foeLevel);
}

std::string giveLevel(Player& player, std::istream& words) {
    int level = 0;
    // A word that is no number, a level below his own and a level without a row all end in the
    // same question. His present level is accepted, so the command can raise or repeat but not
    // lower.
    if (!(words >> level) || level < player.state<King>().get(KING_LEVEL) ||
        !content(player.world).getConfig<KingLevelRow>().find(level))
        return "升到多少级？";
    setKingLevel(player, level);
    return "君主等级已提升";
}

void onCSBuyManualPanel(Player& player, const CS_BUY_MANUAL_PANEL&) {
    // This is what the next purchase will cost, not what the last one did.
    player.send(SC_BUY_MANUAL_PANEL{player.state<EnergyShop>().price});
}

void onCSBuyManual(Player& player, const CS_BUY_MANUAL&) {
    King& king = player.state<King>();
    EnergyShop& shop = player.state<EnergyShop>();
    const int cap = systemParam(player.world, Params::ENERGY_CAP);
    // The cap is tested first, and && keeps pay from running when it fails, so no coins go for
    // energy that would not fit. With a cap of 200, a player with 150 may still buy, one with 151
    // may not.
    const bool isDone = king.get(KING_ENERGY) + ENERGY_BOUGHT <= cap && king.pay({{MoneyType::Coin, shop.price}});
    if (isDone) {
        player.state<Energy>().gain(ENERGY_BOUGHT);
        // Raised only after the payment, which has to be made at the old price.
        shop.raise();
    }
    player.send(SC_BUY_MANUAL{isDone ? SUCCESS : FAILURE});
    // Sent after a failure too. As shop is a reference, the client sees the raised price after a
    // purchase and the unchanged one otherwise.
    player.send(SC_BUY_MANUAL_PANEL{shop.price});
}

void resetEnergyPrice(const Deed::NewDay& deed) {
    // The exchange puts a fresh shop in place and hands back the old one in a single step. Whoever
    // bought nothing since the last reset still has the first price and gets no message.
    if (std::exchange(deed.player.state<EnergyShop>(), {}).price != EnergyShop::FIRST_PRICE)
        deed.player.send(SC_BUY_MANUAL_PANEL{EnergyShop::FIRST_PRICE});
}

void onCSGetPlayerBlackList(Player& player, const CS_GET_PLAYER_BLACK_LIST&) {
    const auto& players = player.state<BlackList>().players;
    // The message takes its own copy of the ids, built from the whole range; an empty list is sent
    // as such.
    player.send(SC_GET_PLAYER_BLACK_LIST{{players.begin(), players.end()}});
}

void onCSChangePlayerBlackList(Player& player, const CS_CHANGE_PLAYER_BLACK_LIST& msg) {
    constexpr int ADD = 1;
    auto& players = player.state<BlackList>().players;
    // The id has to belong to a player of this world, and nobody can list himself. Otherwise the
    // list stays untouched and the answer is FAILURE.
    const bool isKnown = player.world.findPlayer(msg.player_id) && msg.player_id != player.id;
    if (isKnown && msg.type == ADD) players.insert(msg.player_id);
    // Every type other than ADD removes. Adding somebody twice or removing somebody who is not
    // listed changes nothing, and the answer is still SUCCESS.
    if (isKnown && msg.type != ADD) players.erase(msg.player_id);
    player.send(SC_CHANGE_PLAYER_BLACK_LIST{isKnown ? SUCCESS : FAILURE, msg.type, msg.player_id});
}

// This only looks and reserves nothing. Another player may take the name before the change is
// ordered, which is why rename runs findNameFault again.
void onCSCheckName(Player& player, const CS_CHECK_NAME& msg) {
    const bool isFree = findNameFault(player.world, msg.name) == NameFault::NONE;
    player.send(SC_CHECK_NAME{msg.name, isFree ? SUCCESS : FAILURE});
}

// These numbers go to the client as they are in SC_CHANGE_NAME, so they must not be renumbered to
// close the gaps.
enum RenameResult { RENAMED = 0, TOO_LONG = 1, CHARACTERS = 3, TAKEN = 4, TOO_SHORT = 5, NO_COINS = 8 };

// Every reason to refuse is tested before anything is spent or changed, so a result other than
// RENAMED leaves the player with his old name and his goods.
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
    const int item = systemParam(player.world, Params::RENAME_ITEM);
    // Asked ahead of spendItem, so that a player who is short of money gets NO_COINS as his
    // answer. The money is what itemsOrCoins names for one rename item.
    if (player.state<King>().lacks(itemsOrCoins(player, {{item, 1}}).money)) return NO_COINS;
    spendItem(player, item, true);
    player.name = msg.name;
    if (msg.is_flag == CHANGES_FLAG) player.state<King>().setFlagName(msg.name);
    // Announced last, so that listeners find the new name already on the player. The deed carries
    // no old name.
    player.world.announce(Deed::Renamed{player});
    return RENAMED;
}

void onCSChangeName(Player& player, const CS_CHANGE_NAME& msg) {
    // The wanted name is echoed even when it was refused; the result tells the two cases apart.
    player.send(SC_CHANGE_NAME{msg.name, rename(player, msg)});
}

void onCSGetPlayerKingInfo(Player& player, const CS_GET_PLAYER_KING_INFO& msg) {
    Player& other = player.world.playerAsked(msg.player_id);
    const King& king = other.state<King>();
    const Allegiance& side = other.state<Allegiance>();
    const auto figure = [&king](int attribute) { return fitted(king.get(attribute)); };
    // The sex is not kept anywhere here but derived from the image: ids from
    // DEFAULT_AVATR_ID_WOMAN upwards count as a woman, lower ones as a man.
    player.send(SC_GET_PLAYER_KING_INFO{.player_id = other.id,
                                        .name = other.name,
                                        .fight = figure(KING_FIGHT),
                                        .king_lvl = king.get(KING_LEVEL),
                                        .city_lvl = king.get(KING_MAINCITY_LEVEL),
                                        .head_id = king.get(KING_HEAD),
                                        .image_id = king.get(KING_AVATER),
                                        .sex = king.get(KING_AVATER) >= DEFAULT_AVATR_ID_WOMAN ? SEX_WOMAN : SEX_MAN,
                                        .guild_id = side.guild,
                                        .guild_name = side.name,
                                        .guild_name_other = side.tag,
                                        .server_id = SERVER_NUMBER,
                                        .win_count = figure(KING_WIN),
                                        .lose_count = figure(KING_FAIL),
                                        .atk_win_count = figure(KING_ATTACK_WIN),
                                        .atk_lose_count = figure(KING_ATTACK_FAIL),
                                        .def_win_count = figure(KING_DEFEND_WIN),
                                        .win_rate = figure(KING_WIN_RATE),
                                        .spy_count = figure(KING_SPY),
                                        .kill_num = figure(KING_KILL),
                                        .loss_num = figure(KING_ARMY_DAMAGE),
                                        .cure_num = figure(KING_ARMY_CURE)});
}

void onCSUpdateCitySign(Player& player, const CS_UPDATE_CITY_SIGN& msg) {
    constexpr int LONGEST = 10;  // characters
    refuseUnless(player.state<King>().get(KING_VIP_LEVEL) >= 1, REFUSED::NO_RIGHT);
    // Exactly ten characters still pass, and so does an empty sign. Both checks stand before the
    // assignment, so a refused request leaves the old sign up.
    refuseUnless(lengthOf(msg.sign_name) <= LONGEST);
    player.state<Home>().sign = msg.sign_name;
    // Has to follow the assignment, or the city would be refreshed with the old sign.
    cityOf(player).refresh();
}

void addExperience(World& world) {
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::KING_EXP, gainExp);
    world.listen(onPlayerCreated);
    world.listen(onRestored);
    // The level counts twice: a building that reaches level 10 brings 6 * 10 * 10 = 600 points.
    world.listen([](const Deed::Built& deed) { gainKingExp(deed.player, EXP_OF_BUILDING * deed.level * deed.level); });
    world.listen(onFought);
    world.state<Commands>().add("level 20", "提升君主等级", giveLevel);
    // Multiplied before it is divided, as 4 / 3 alone would be 1 in whole numbers. A lord whose
    // city has level 10 becomes level 13.
    world.state<Lords>().onSetUp(
        Settling::City, [](Player& player, const Lord& lord) { setKingLevel(player, lord.cityLevel * 4 / 3); });
}

void addEnergy(World& world) {
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::STRENGTH, gainEnergy);
    world.listen(resetEnergyPrice);
    world.listen([](const Deed::EnergyTraded& deed) { deed.player.state<Energy>().watch(); });
    // Of all the bonuses that may change, only the one on KING_MANUAL_RECOVER makes the energy be
    // watched anew.
    world.listen([](const Deed::BonusChanged& deed) {
        if (deed.attribute == KING_MANUAL_RECOVER) deed.player.state<Energy>().watch();
    });
}

}  // namespace

void monarchFeature(GameServer& server) {
    addExperience(server.world());
    addEnergy(server.world());
    server.on(onCSBuyManualPanel);
    server.on(onCSBuyManual);
    server.on(onCSGetPlayerBlackList);
    server.on(onCSChangePlayerBlackList);
    server.on(onCSCheckName);
    server.on(onCSChangeName);
    server.on(onCSGetPlayerKingInfo);
    server.on(onCSUpdateCitySign);
}

KEPT(Player, EnergyShop)
KEPT(Player, BlackList)

}  // namespace corvanth
