// The alliance's shop: officers buy stock with its funds, members buy that with their points.
#include <map>

#include "config/defines/ItemDefine.h"
#include "config/rows/GuildManorRows.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/chat/Chat.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Membership.h"

namespace corvanth {
namespace {

using GuildDefine::ACCESS_GUILD_SHOP_SUPPLY;

// RECORDS_KEPT holds for purchases and restocks separately, and MOST_STOCK for each kind of goods.
constexpr int RECORDS_KEPT = 50, MOST_STOCK = 99'999;
constexpr int ASKING_PAUSE = 60, LORDS_RESTOCK = 3, SECONDS_TO_RESTOCK = 5;
// The texts number themselves from SOLD_OUT on: SHELF_FULL is 513032, JUST_ASKED 513033 and
// STOCK_WANTED 513034. One put in between would shift those after it.
enum Text { SOLD_OUT = 513031, SHELF_FULL, JUST_ASKED, STOCK_WANTED /* {0}: the goods */ };

using Records = std::vector<pt_guild_shop_record_data>;  // the latest first

// Goods without an entry count as 0, which means no stock in one map and never asked for in the
// other.
struct Shelves {
    std::map<int, int> stock, askedAt;  // by goods
    Records purchases, restocks;
    SAVED(stock, askedAt, purchases, restocks)
};

// Reading the stock with [] adds a zero entry for goods that were never on the shelf, which is why
// the guild is not const here.
pt_guild_shop_item describe(Guild& guild, const GuildGoodsRow& goods) {
    return {goods.key,        guild.state<Shelves>().stock[goods.key], goods.key, int{goods.tid}, goods.price,
            goods.union_price};
}

// The sign of `by` chooses the record list, and the record holds the amount without it. Callers
// check beforehand that the stock stays between 0 and MOST_STOCK.
void changeStock(Guild& guild, const GuildGoodsRow& goods, int by, Player& member) {
    Shelves& shelves = guild.state<Shelves>();
    Records& records = by > 0 ? shelves.restocks : shelves.purchases;
    shelves.stock[goods.key] += by;
    records.insert(records.begin(), {goods.key, member.name, std::abs(by), guild.world.clock.seconds()});
    // Each call adds one record, so dropping one is enough to keep the limit.
    if (records.size() > RECORDS_KEPT) records.pop_back();
    guild.sendAll(SC_UPDATE_SHOP_INFO{{describe(guild, goods)}});
}

void onCSGuildShopBuy(Player& player, const CS_GUILD_SHOP_BUY& msg) {
    Guild& guild = guildAsked(player);
    const GuildGoodsRow& goods = rowAsked<GuildGoodsRow>(player.world, msg.id);
    // A negative number would turn the purchase into a restock, as changeStock gets -msg.num.
    refuseUnless(msg.num > 0);
    refuseUnless(msg.num <= guild.state<Shelves>().stock[goods.key], SOLD_OUT);
    // Multiplied in 64 bits: 99,999 pieces at 50,000 points make 4,999,950,000, more than an int
    // holds. Too few points refuse here, before the stock changes.
    player.state<Membership>().payPoints(std::int64_t{goods.price} * msg.num);
    changeStock(guild, goods, -msg.num, player);
    award(player, {{goods.tid, msg.num}}, SOURCE_ITEM_GUILD_SHOP);
    player.world.announce(Deed::Bought{player, SOURCE_ITEM_GUILD_SHOP, goods.tid, msg.num});
}

void onCSShopReplenish(Player& player, const CS_SHOP_REPLENISH& msg) {
    Guild& guild = guildAsked(player, ACCESS_GUILD_SHOP_SUPPLY);
    const GuildGoodsRow& goods = rowAsked<GuildGoodsRow>(player.world, msg.id);
    refuseUnless(msg.num > 0);
    // Compares with the room left instead of adding to the stock, so a huge number cannot
    // overflow. With 99,990 on the shelf, 9 more still fit.
    refuseUnless(msg.num <= MOST_STOCK - guild.state<Shelves>().stock[goods.key], SHELF_FULL);
    guild.payFunds(std::int64_t{goods.union_price} * msg.num);
    changeStock(guild, goods, msg.num, player);
}

// A player who leads the alliance spends its funds himself.
void letALordRestock(Guild& guild, int id) {
    const GuildGoodsRow& goods = rowAsked<GuildGoodsRow>(guild.world, id);
    if (guild.members().empty() || !guild.master().isLord()) return;
    // As many as the funds allow, up to three: funds of 250 at a price of 100 give 2. The max
    // keeps a price of 0 from dividing by zero. With too little for one piece num is 0, which the
    // request refuses.
    const auto num = std::min<std::int64_t>(LORDS_RESTOCK, guild.funds() / std::max(goods.union_price, 1));
    // Lords are asked in turn until one request succeeds, since a lord may lack the right to
    // restock.
    for (const auto& [id, member] : guild.members())
        if (isActiveLord(member.player) && member.player.ask(CS_SHOP_REPLENISH{goods.key, num})) return;
}

void onCSTellGuildMember(Player& player, const CS_TELL_GUILD_MEMBER& msg) {
    World& world = player.world;
    Guild& guild = guildAsked(player);
    const GuildGoodsRow& goods = rowAsked<GuildGoodsRow>(world, msg.id);
    Shelves& shelves = guild.state<Shelves>();
    if (shelves.stock[goods.key] > 0) return;  // somebody was quicker
    // The pause is counted for each kind of goods and shared by all members: after a call at
    // second 1000 the next passes at 1060.
    refuseUnless(world.clock.seconds() >= shelves.askedAt[goods.key] + ASKING_PAUSE, JUST_ASKED);
    shelves.askedAt[goods.key] = world.clock.seconds();
    const std::string name = content(world).text(content(world).getConfig<ItemRow>(goods.tid).name1);
    world.state<Chat>().post(player, ChatDefine::Union, {.tid = STOCK_WANTED, .params = {name}});
    // The goods go along by key, and the row is looked up again when the errand runs.
    world.clock.after(SECONDS_TO_RESTOCK, errand<letALordRestock>(guild, goods.key));
}

void onCSRecordInfo(Player& player, const CS_RECORD_INFO&) {
    const Shelves& shelves = guildAsked(player).state<Shelves>();
    player.send(SC_RECORD_INFO{shelves.purchases, shelves.restocks});
}

// Sends every kind of goods, also those out of stock; later changes reach the members one by one
// through changeStock.
void tellGoods(const Deed::GuildTold& deed) {
    SC_GUILD_SHOP_INFO info;
    for (const GuildGoodsRow& goods : content(deed.guild.world).getConfig<GuildGoodsRow>())
        info.item_list.push_back(describe(deed.guild, goods));
    deed.player.send(info);
}

// An alliance founded by a lord starts with the stock from the table, without payment. It passes
// through changeStock, so it shows up as restocks in the founder's name.
void stockLordsShop(const Deed::GuildFounded& deed) {
    if (!deed.player.isLord()) return;
    for (const GuildGoodsRow& goods : content(deed.guild.world).getConfig<GuildGoodsRow>())
        if (goods.stock > 0) changeStock(deed.guild, goods, goods.stock, deed.player);
}

}  // namespace

// The GuildTold listener gives a player the whole shop, and the requests build on that.
void guildshopFeature(GameServer& server) {
    server.world().listen(tellGoods);
    server.world().listen(stockLordsShop);
    server.on(onCSGuildShopBuy);
    server.on(onCSShopReplenish);
    server.on(onCSTellGuildMember);
    server.on(onCSRecordInfo);
}

KEPT(Guild, Shelves)

}  // namespace corvanth
