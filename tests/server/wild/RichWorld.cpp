/*
 * Builds the seeded world that the wild tests play in, and keeps its players supplied. The
 * constructor starts the server, then either takes up the players of a loaded save or makes four
 * guests, enriches three of them, settles their alliances and lets a day pass. It ends with
 * replenish, which tests call again while they play, so money and ordinary items are brought to a
 * set level rather than added. Chances and picks are drawn from the world's own random source, so
 * their number and order are part of what a seed yields.
 */
#include "tests/server/wild/RichWorld.h"

#include <gtest/gtest.h>

#include "config/defines/ItemDefine.h"
#include "config/defines/KingDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/ShopRows.h"
#include "config/rows/WorldRows.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MailProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/territory/Territory.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

constexpr int FORTRESS = 1001;

void run(Guest& guest, std::initializer_list<const char*> commands) {
    for (const char* command : commands) guest.command(command);
}

}  // namespace

// The comma operator adds the features before server.world() is called. The server itself is ready
// by then because it is declared before world.
RichWorld::RichWorld(std::uint64_t seed, const std::string& saveFile)
    : server({.startTime = PlayedWorld::START,
              .log = [](std::string_view text) { ADD_FAILURE() << text; },
              .hasLords = true,
              .seed = seed,
              .saveFile = saveFile}),
      world((addFeatures(server), server.world())) {
    // The players of a loaded save become guests in the order of world.players(), which has to
    // agree with Who. None of the setup below is then repeated for them.
    for (const auto& [id, player] : world.players())
        if (!player->isLord()) guests.emplace_back(*player);
    if (!guests.empty()) return;
    for (const char* name : {"盟主", "盟友", "巨富", "新人"}) guests.emplace_back(world, name);
    for (Guest& guest : guests) guest.ask(CS_REQUEST_CHAT_ROOM{world.state<Lords>().all().back()->id});
    // The newcomer is left out, and replenish gives him no supplies either.
    for (const Who who : {MASTER, MEMBER, TYCOON}) establish(guests[who]);
    foundAlliances();
    server.advance(Calendar::DAY);  // some things are only for members of long standing
    replenish();
}

void RichWorld::establish(Guest& guest) {
    run(guest, {"city 20", "level 50", "science 8", "hero 5001 20", "hero 3001 5", "vip 20000", "mail 3"});
    guest.player.state<King>().add(KING_MARCH_QUEUE, 2);

    for (const int talent : world.random.pick(content(world).getConfig<TalentPageRow>(1).index).skill)
        guest.ask(CS_PLAYER_TALENT_UPGRADE{1, talent, KingSkillDefine::ALL_LEVELS});
}

// The master takes over the largest alliance of the lords, with all its buildings.
void RichWorld::foundAlliances() {
    Guild& great = *guildOf(*world.state<Lords>().all().front());
    great.admit(guests[MASTER].player);
    great.makeMaster(guests[MASTER].player);
    great.admit(guests[MEMBER].player, GuildDefine::MEMBER_CLASS_3);

    Player& tycoon = guests[TYCOON].player;
    Guild& small = world.state<Guilds>().found(tycoon, {.name = "富甲天下", .isOpen = false});
    small.addFunds(std::numeric_limits<int>::max());
    const GuildBuildRow& fortress = content(world).getConfig<GuildBuildRow>(FORTRESS);
    // The search starts at the tycoon's city and goes one tile at a time along x. If x is 40
    // there, and 40 and 41 have no room, the fortress stands at 42.
    TilePos tile = cityOf(tycoon).tile;
    while (!small.state<Territory>().hasRoom(fortress, tile)) ++tile.x;
    small.state<Territory>().place(fortress, tile).finish();
}

void RichWorld::replenish() {
    supply(guests[MASTER], 20, 5'000'000);
    supply(guests[MEMBER], 2, 300'000);
    // The sum is beyond the 2'147'483'647 of a 32-bit int, so supply must go on taking money as
    // std::int64_t.
    supply(guests[TYCOON], 3'000'000, 4'000'000'000);
    run(guests[MASTER], {"attack 300", "aid 200"});
    run(guests[MEMBER], {"fire 500", "spy", "rally 500"});
    guests[NEWCOMER].ask(CS_GUILD_APPLY{world.state<Guilds>().all().back()->id});
}

void RichWorld::supply(Guest& guest, int items, std::int64_t money) {
    Player& player = guest.player;
    Awards missing;
    for (const ItemRow& item : content(world).getConfig<ItemRow>()) {
        const bool comesApart = item.type == ITEM_TYPE::EQUIPE || item.subtype == ITEM_SUB_TYPE::SKILL_FRAGMENT;
        // These come in twos whatever the bag holds. Since comesApart is tested first, other items
        // draw no chance; swapping the two would shift the later draws of the same seed.
        if (comesApart && world.random.chance(1500)) missing.push_back({item.key, 2});
        // Only the difference is asked for: with 20 wanted and 7 in the bag it is 13, with 25 in
        // the bag it is -5. Rows of type 0 are passed over.
        if (item.type && !comesApart) missing.push_back({item.key, items - player.state<Bag>().count(item.key)});
    }
    award(player, missing, SOURCE_ITEM_GM);

    King& king = player.state<King>();
    for (const MoneyTypeInfo& kind : MONEY_TYPES) king.gain(kind.type, money - king.amount(kind.type));
    king.set(KING_ENERGY, 100);
    // Unlike money, points are added in full at each call: 50'000 for the master's 5'000'000.
    player.state<Membership>().addPoints(money / 100);

    run(guest, {"army 1001 2000", "army 1101 500", "wound 100", "merchant", "mail 1"});
    for (const HeroSkillRow& skill : content(world).getConfig<HeroSkillRow>())
        if (world.random.chance(2000)) {
            guest.command("skill " + std::to_string(skill.key));
            // The command above provides the skill before hero 5001, whom establish asked for, is
            // to study it.
            guest.ask(CS_STUDY_SKILL{5001, world.random.between(2, 3), skill.key});
        }
    guest.command("pay " + std::to_string(world.random.pick(content(world).getConfig<PayGoodsRow>()).key));
    guest.command("hidegift " + std::to_string(world.random.pick(content(world).getConfig<LimitGiftRow>()).key));
    for (int hunts = 0; hunts < 3; ++hunts) world.announce(Deed::Fought{player, Deed::Foe::Monster, 10, true, true});
}

}  // namespace corvanth
