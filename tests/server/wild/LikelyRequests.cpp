/*
 * Makes a believable request for a given packet ID, now and then with one number bent out of
 * shape. The add functions fill a table of makers, one for each kind of message; a maker fills its
 * message from Choices, and sometimesSpoiled may alter it before turning it into bytes. The table
 * holds no player, world or chance of its own: these arrive with the Choices of each call, so one
 * table serves all players. A new message needs a maker in one of the add functions, and a new add
 * function must be listed in likelyRequest.
 */
#include "tests/server/wild/LikelyRequests.h"

#include <boost/pfr.hpp>

#include "config/defines/ActivityDefine.h"
#include "config/defines/EmailDefine.h"
#include "config/defines/GuildManorDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/defines/KingDefine.h"
#include "config/defines/ShopDefine.h"
#include "config/rows/ActivityRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/GuideRows.h"
#include "config/rows/GuildManorRows.h"
#include "config/rows/GuildRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/ScienceRows.h"
#include "config/rows/ShopRows.h"
#include "config/rows/TaskRows.h"
#include "config/rows/TreasureMapRows.h"
#include "config/rows/WorldRows.h"
#include "protocol/ActivityProtocol.h"
#include "protocol/ChatProtocol.h"
#include "protocol/EquipProtocol.h"
#include "protocol/GuildProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MailProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "protocol/RankProtocol.h"
#include "protocol/TaskProtocol.h"
#include "protocol/TreasureMapProtocol.h"
#include "protocol/VipProtocol.h"
#include "protocol/WorldProtocol.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildHelp.h"
#include "server/features/hero/SkillBank.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/MapObject.h"
#include "server/features/territory/Territory.h"
#include "tests/server/wild/Choices.h"

namespace corvanth {
namespace {

// Spoiling

using Spoilers = std::vector<std::function<void(Random&)>>;

// Draws a replacement near the limits of the field's own integer type. An example of wrapping:
// with the divisor 5 it is 858993460, and five times that is 4294967300, which leaves 4 in 32
// bits.
template <class Wire>
Wire spoiled(std::int64_t value, Random& random) {
    constexpr std::int64_t MOST = std::numeric_limits<Wire>::max();
    // Times a small price, these come to nearly nothing in 32 bits.
    const std::int64_t wrapping = (std::int64_t{1} << 32) / random.between(3, random.chance(5000) ? 5 : 100) + 1;
    // wrapping stands here twice to be picked more often. MOST / 2 + 1 is the smallest number
    // whose double no longer fits.
    const std::int64_t spoils[] = {value + 1, value - 1, -value,       0,        -1,      2 * value, 10'000, 1 << 20,
                                   MOST,      -MOST - 1, MOST / 2 + 1, wrapping, wrapping};
    // The sums are done in 64 bits and cut to the field's size here, so in a narrower field one
    // more than the greatest value becomes the lowest.
    return static_cast<Wire>(random.pick(spoils));
}

// Walks through a message and notes one way of spoiling for each number found. The notes refer to
// the fields themselves, so the message must stay where it is until one has run. The order of the
// cases matters: wrapped numbers and Id64 are caught before the aggregates, which would be taken
// apart. What remains must be a container; strings are left as they are.
template <class T>
void findNumbers(T& value, Spoilers& spoilers) {
    if constexpr (requires { typename T::Wire; }) {
        spoilers.push_back([&value](Random& random) { value = spoiled<typename T::Wire>(value.value(), random); });
    } else if constexpr (std::is_same_v<T, Id64>) {
        spoilers.push_back([&value](Random& random) { value.value = spoiled<std::int64_t>(value.value, random); });
    } else if constexpr (std::is_aggregate_v<T>) {
        boost::pfr::for_each_field(value, [&](auto& field) { findNumbers(field, spoilers); });
    } else if constexpr (!std::is_same_v<T, std::string>) {
        for (auto& entry : value) findNumbers(entry, spoilers);
        // Names the first entry twice, to see whether a list with a duplicate is counted twice.
        // Growing the list may move its entries, which the other notes refer to, so no second note
        // may run after this one.
        if (!value.empty()) spoilers.push_back([&value](Random&) { value.push_back(value.front()); });
    }
}

// Works on its own copy of the message, and runs one spoiler at most.
template <class M>
Request sometimesSpoiled(M message, Random& random) {
    Spoilers spoilers;
    if constexpr (requires { message.num; })
        if (random.chance(5000)) findNumbers(message.num, spoilers);  // counts are where the money is
    // Still empty if there is no num or the draw went against it; then the whole message is open
    // to spoiling.
    if (spoilers.empty()) findNumbers(message, spoilers);
    if (!spoilers.empty() && random.chance(4000)) random.pick(spoilers)(random);
    Request request{M::ID, Player::bytesOf(message)};
    // Read after the spoiling, so pieces agrees with the number that is sent.
    if constexpr (requires { message.num; }) request.pieces = message.num;
    if constexpr (std::is_same_v<M, CS_SPLIT_SKILL_ONE>)
        if (message.type != 0) request.pieces = 0;  // it splits all of a type
    return request;
}

struct Makers {
    template <class Make>
    void add(Make make) {
        using M = std::invoke_result_t<Make, Choices&>;
        // The key comes from the type that the maker returns. Adding a second maker for the same
        // message would replace the first.
        byId[M::ID] = [make](Choices& c) { return sometimesSpoiled(make(c), c.random); };
    }

    std::map<PacketID, std::function<Request(Choices&)>> byId;
};

// Takes any number of arguments because the commas between the braces of a message would otherwise
// split it. It expects a Makers named all in scope and provides c to the expression.
#define LIKELY(...) all.add([](Choices& c) { return __VA_ARGS__; })

// The city

int buildingFor(Choices& c, int land) { return c.of(content(c.world).getConfig<CityLandRow>(land).select_type); }

// Cancelling needs a land with work going on, the other operations take any land. Without such
// work the land is 0, which has no row to look a building up in, so the building is 0 too.
CS_BUILD_OPERATION buildOperation(Choices& c) {
    const int operation = c.upTo(BUILD_OPERATION::Cancel);
    const int land = operation == BUILD_OPERATION::Cancel ? c.busyLand() : c.land();
    return {land, operation, land ? buildingFor(c, land) : 0, c.land()};
}

// One body for three messages that differ in what they name: the kind of building or a land that
// has it, and the item itself or the shop's goods that sell it. The land is 0 if he has no such
// building.
template <class M>
M boost(Choices& c) {
    const auto& kind = c.random.pick(BuildDefine::RES_BUILDTYPE);
    const int land = c.of(c.player.state<City>().lands(kind.type));
    if constexpr (std::is_same_v<M, CS_ONE_KEY_ADD>) return {kind.type, kind.increaseItem};
    return {land, std::is_same_v<M, CS_PRODUCE_INCREASE_COIN> ? c.goodsOf(kind.increaseItem) : kind.increaseItem};
}

bool isSpeedUp(const ItemRow& item) { return item.type == ITEM_TYPE::SPEED_UP; }

void addCity(Makers& all) {
    all.add(buildOperation);
    all.add(boost<CS_PRODUCE_INCREASE_ITEM>);
    all.add(boost<CS_PRODUCE_INCREASE_COIN>);
    all.add(boost<CS_ONE_KEY_ADD>);
    // Half of the draws ask for finished work that waits to be collected, which a land drawn
    // freely would seldom hit.
    LIKELY(CS_GET_BUILD_AWARD{c.of({c.land(), c.busyLand(true)})});
    LIKELY(CS_QUEUE_SPEED_ITEM{c.busyLand(), c.item(isSpeedUp), c.count()});
    // The building type belongs to a land drawn anew, so it often does not match the land named
    // first. Looking it up is possible as land() does not return 0.
    LIKELY(CS_QUEUE_SPEED_COIN{c.of({c.land(), c.busyLand()}), buildingFor(c, c.land())});
    LIKELY(CS_QUEUE_SPEED_FREE{c.busyLand()});
    LIKELY(CS_PRODUCE_ADD_INFO{c.random.pick(BuildDefine::RES_BUILDTYPE).type});

    LIKELY(CS_ARMY_RECRUIT{c.soldier(), c.count()});
    LIKELY(CS_COIN_RECRUIT{c.soldier(), c.count()});
    LIKELY(CS_ARMY_PROMOTE{c.soldier(), c.count()});
    LIKELY(CS_COIN_PROMOTE{c.soldier(), c.count()});
    LIKELY(CS_ARMY_PROMOTE_PANEL{c.soldier()});
    LIKELY(CS_ARMY_DISMISSAL{c.soldier(), c.count(), c.upTo(2)});
    LIKELY(CS_CURE_WOUND{c.upTo(2), c.someOf(c.player.state<Hospital>().wounded())});

    LIKELY(CS_RESEARCH_SCIENCE{c.row<ScienceRow>().id});
    LIKELY(CS_COIN_SCIENCE{c.row<ScienceRow>().id});
    LIKELY(CS_SCIENCE_TIME{c.row<ScienceRow>().id});
}

// Goods and goals

int usable(Choices& c) {
    return c.item([](const ItemRow& item) { return item.type && item.effect; });
}

// The pack comes from the whole item table, so he may have no stack of it and the first field is
// then 0. The choice is nevertheless one that this pack really offers, as the pack's first
// parameter is the key of its gift.
CS_OPTIONAL_GIFT optionalGift(Choices& c) {
    const ConfigManager& tables = content(c.world);
    const int pack =
        c.item([](const ItemRow& item) { return item.effect == ITEM_USE_EFFECT_TYPE::CHOOSE_AWARD_PACKAGE; });
    const GiftRow& gift = tables.getConfig<GiftRow>(tables.getConfig<ItemRow>(pack).effect_param.at(0));
    return {c.stackOf(pack), c.of(gift.choice_list).tid.id, c.count()};
}

// Picks slot and content together, so that the award belongs to the slot named.
CS_SUPER_GIFT_BUY superGift(Choices& c) {
    const SuperGiftRow& slot = c.row<SuperGiftRow>();
    return {slot.key, c.of(slot.item_list).gift_type.front().award.id};
}

void addTrade(Makers& all) {
    all.add(optionalGift);
    all.add(superGift);
    LIKELY(CS_USC_BY_TID{usable(c), c.count()});
    LIKELY(CS_USC_BY_ID{c.stackOf(usable(c)), c.count()});
    LIKELY(CS_EXCHANGE{c.any<ExchangeRow>(), c.count()});
    LIKELY(CS_GOLD_EXCHANGE_COIN{c.count()});
    LIKELY(CS_SHOP_BUY{ShopDefine::SELL_SHOP, c.any<ShopGoodsRow>(), c.count()});
    LIKELY(CS_SHOP_BUY_AND_USE{ShopDefine::SELL_SHOP, c.any<ShopGoodsRow>(), c.count()});
    LIKELY(CS_MERCHANT_BUY{c.upTo(9)});
    LIKELY(CS_HIDE_GIFT_BUY{c.any<LimitGiftRow>()});
    LIKELY(CS_VIP_SHOP_BUY{c.any<VipShopRow>(), c.count()});
    // Asks for the gift of the VIP level he has now, which is likelier to be granted than one
    // drawn from all levels.
    LIKELY(CS_VIP_GIFT_BUY{c.player.state<King>().get(KING_VIP_LEVEL), c.upTo(2)});

    LIKELY(CS_TREASURE_MAP_LOOK{c.stackOf(c.row<TreasureMapRow>().map)});
    LIKELY(CS_TREASURE_MAP_OPEN{c.stackOf(c.row<TreasureMapRow>().map)});
    LIKELY(CS_LUBAN_BOX_LOOK{c.stackOf(c.row<TreasureMapRow>().box)});
    LIKELY(CS_LUBAN_BOX_CHOOSE{c.stackOf(c.row<TreasureMapRow>().box), c.upTo(2)});
}

// The fields come from one row, so activity, day, page and target fit together; drawn singly they
// would hardly ever match.
template <class M>
M target(Choices& c) {
    const ActivityTargetRow& row = c.row<ActivityTargetRow>();
    if constexpr (std::is_same_v<M, CS_KING_ROAD_AWARD>)
        return {row.activity.id, row.day, row.page, row.key};
    else
        return {row.activity.id, row.key};
}

// Tasks that follow no other, the only ones open to a player who has completed none.
int firstTask(Choices& c) {
    std::vector<int> first;
    for (const MainTaskRow& task : content(c.world).getConfig<MainTaskRow>())
        if (!task.after) first.push_back(task.key);
    return c.of(first);
}

void addGoals(Makers& all) {
    using namespace ActivityDefine;
    LIKELY(CS_SUBMIT_TASK{1, firstTask(c)});
    LIKELY(CS_SUBMIT_STORY_TASK{1000 + c.upTo(5)});
    LIKELY(CS_GUIDE_COMPLETE{c.any<GuideRow>()});

    all.add(target<CS_ACTIVITY_YUNYING_AWARD>);
    all.add(target<CS_KING_ROAD_AWARD>);
    LIKELY(CS_ACTIVITY_YUNYING_THEME_INFO{c.any<ActivityRow>()});
    LIKELY(CS_KING_ROAD_BOX_AWARD{c.any<MissionRow>()});
    LIKELY(CS_RISING_AWARD{c.any<PassRow>()});
    LIKELY(CS_BUY_LEVEL{c.any<PassRow>(), c.upTo(2), c.of({1, POINTS_A_STEP})});
    LIKELY(CS_REFRESH_TASK{c.any<PassRow>()});
    LIKELY(CS_RAFFLE_DRAW{c.any<PassRow>()});
    LIKELY(CS_EXCHANGE_INFO{c.event(ActivityExchangePresent)});
    LIKELY(CS_ACTIVITY_EXCHANGE{c.event(ActivityExchangePresent), c.any<ActivityExchangeRow>(), c.count()});
    LIKELY(CS_EXCHANGE_WARN{c.event(ActivityExchangePresent), c.any<ActivityExchangeRow>(), c.upTo(2)});
    LIKELY(CS_ACTIVATION_CODE_EXCHANGE{c.row<GiftCodeRow>().code});
    LIKELY(CS_RESCUE_GAIN_REWARD{c.any<RescueRow>(), c.upTo(2)});
    LIKELY(CS_RESCUE_GAIN_REWARD_LIST{c.any<RescueRow>()});
    LIKELY(CS_RESCUE_RANK_REWARD{c.any<RescueRow>()});
    LIKELY(CS_RESCUE_PLAYER_RANK{c.any<RescueRow>()});
    LIKELY(CS_RESCUE_GUILD_RANK{c.any<RescueRow>()});
}

// The monarch and his heroes

template <class M>
M aboutSkill(Choices& c) {
    const auto [hero, skill] = c.heroWithSkill();
    if constexpr (std::is_same_v<M, CS_UP_SKILL_LEVEL>)
        return {hero, skill, c.otherItem(ITEM_SUB_TYPE::SKILL_EXP), c.upTo(2)};
    else
        return {hero, skill};
}

// Looks for pieces of the same slot as the target. The target is among them, so it may be named as
// its own source. Without equipment the target is 0, but then the loop has no turns and at() is
// not reached.
CS_EQUIP_ATTR_INHERIT inheritance(Choices& c) {
    const auto& pieces = c.player.state<Armoury>().all();
    const int target = c.equipment();
    std::vector<int> alike;
    for (const auto& [id, piece] : pieces)
        if (piece.slot == pieces.at(target).slot) alike.push_back(id);
    return {target, 1, c.of(alike), 1};
}

void addMonarch(Makers& all) {
    all.add(inheritance);
    LIKELY(CS_PLAYER_TALENT_UPGRADE{c.upTo(2), c.any<TalentRow>(), c.upTo(2)});
    LIKELY(CS_USER_KING_SKILL{c.any<KingSkillRow>()});
    LIKELY(CS_CHANGE_NAME{c.name(), c.upTo(2)});
    LIKELY(CS_SET_CITY_DRESS{c.any<CityDressRow>()});
    LIKELY(CS_EQUIP_OPERATION{c.upTo(6), c.equipment()});
    LIKELY(CS_EQUIP_ONE_KEY_LOCK{{c.equipment()}});
    LIKELY(CS_EQUIP_BATCH_SPLIT{{{c.upTo(5), c.upTo(2)}}, {c.upTo(6), c.upTo(6)}});
}

void addHeroes(Makers& all) {
    all.add(aboutSkill<CS_UP_SKILL_LEVEL>);
    all.add(aboutSkill<CS_FORGET_SKILL>);
    all.add(aboutSkill<CS_FORGET_SKILL_ITEM>);
    // The slots asked for are 2 and 3.
    LIKELY(CS_STUDY_SKILL{c.hero(), 1 + c.upTo(2), c.keyOf(c.player.state<SkillBank>().all())});
    // Three draws in four split a single skill; type 1 is rarer because it takes all at once and
    // would soon empty the bank.
    LIKELY(CS_SPLIT_SKILL_ONE{c.of({0, 0, 0, 1}), c.keyOf(c.player.state<SkillBank>().all()), 1});
    LIKELY(CS_RECRUIT_HERO{c.upTo(2), c.upTo(3)});
    LIKELY(CS_RECRUIT_SKILL{c.upTo(3)});
    LIKELY(CS_COMPOUND_HERO{c.any<HeroRow>()});
    LIKELY(CS_HERO_UP_STAR{c.hero()});
    LIKELY(CS_HERO_UP_LEVEL{c.hero(), c.otherItem(ITEM_SUB_TYPE::MILITARY_EXP), c.upTo(2)});
    LIKELY(CS_USE_ITEM_LIST{c.hero(), 1});
    LIKELY(CS_HERO_DISPLAY{c.hero()});
    LIKELY(CS_WALL_DEFENSE{c.upTo(2), c.hero()});
    LIKELY(CS_APPOINT_HERO{c.row<AppointRow>().type.id, c.upTo(2), c.hero()});
    LIKELY(CS_CANCEL_APPOINT_HERO{c.row<AppointRow>().type.id, c.upTo(2)});
}

// The map

CS_WORLD_MARCH marchTo(Choices& c) {
    using namespace SceneDefine::MARCH_TYPE;
    const Site site = c.place().site();
    CS_WORLD_MARCH order{.id = site.id(), .hero_id1 = c.of({0, c.hero()}), .value = Id64{1}};
    // The kind of place decides which marches make sense there. An order listed twice is drawn
    // more often: CITY comes in two of five draws at a city that is not a friend's.
    if (site.isCity())
        order.type = site.isFriendOf(c.player) ? SOLDIER_AID : c.of({CITY, CITY, SPY, TEAM_CREATE, DUEL});
    else if (site.isField())
        order.type = c.of({COLLECT, COLLECT, SPY});
    else if (site.type == SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE)
        order.type = c.of({MONSTER, MONSTER, STRONGHOLD, TEAM_CREATE});
    else
        order.type = site.isFriendOf(c.player) ? c.of({GUILD_BUILD, STORED_RES, MARCH_TYPE_CASTLE})
                                               : c.of({MARCH_TYPE_CASTLE, TEAM_CREATE, SPY});

    // Joining another player's waiting team replaces the order chosen above, though the place
    // named stays. The team goes into value, which is otherwise 1.
    if (const March* other = c.march(); other && other->isWaiting() && &other->owner() != &c.player) {
        order.type = static_cast<int>(TEAM_JOIN);
        order.value = other->team;
    }
    // These checks come after the joining, so that load, hero and soldiers suit the final order.
    // Spies and deliveries go without hero and soldiers.
    if (order.type == STORED_RES)
        order.extra_param = {{c.upTo(Warehouse::RESOURCES), c.count()}, {Warehouse::ERRAND_PARAM, c.upTo(2)}};
    if (order.type == STORED_RES || order.type == SPY)
        order.hero_id1 = 0;
    else
        order.army_list = c.someOf(c.player.state<Army>().defenders());
    return order;
}

// The three messages want the same tile in different company: the item stands after it when moving
// the city and before it when calling a monster.
template <class M>
M atTile(Choices& c) {
    const auto [x, y] = c.tile();
    if constexpr (std::is_same_v<M, CS_WORLD_MOVE_MAIN_CITY>)
        return {x, y, c.otherItem(ITEM_SUB_TYPE::MOVE_HOUSE), c.upTo(2)};
    else if constexpr (std::is_same_v<M, CS_BUILD_MONSTER>)
        return {c.otherItem(ITEM_SUB_TYPE::CALL_BOSS), x, y};
    else
        return {x, y};
}

// A filter of its own is needed because otherItem looks only among items of the type OTHN, and
// these are of the type PLUS.
bool hastensMarches(const ItemRow& item) {
    return item.type == ITEM_TYPE::PLUS && item.subtype == ITEM_SUB_TYPE::MARCH_SPEED;
}

void addMap(Makers& all) {
    using namespace ITEM_SUB_TYPE;
    all.add(marchTo);
    all.add(atTile<CS_WORLD_MOVE_MAIN_CITY>);
    all.add(atTile<CS_BUILD_MONSTER>);
    all.add(atTile<CS_GET_WORLD_MAP_INFO_BY_POS>);
    LIKELY(CS_WORLD_SEARCH{c.upTo(8), c.upTo(8), c.upTo(3), c.of({0, 1})});
    LIKELY(CS_GET_GRID_INFO_BY_ID{c.place().id()});
    LIKELY(CS_GET_SPY_INFO_BY_ID{c.place().id()});
    LIKELY(CS_GET_MAP_HELP_INFO{c.place().id()});
    LIKELY(CS_GET_GUILD_MEMBER_HELP_INFO{c.ally()});
    LIKELY(CS_GET_PLAYER_HELP_MARCH{c.ally()});
    LIKELY(CS_TROOP_ATTR{c.upTo(2), c.hero(), 0, c.someOf(c.player.state<Army>().defenders())});
    LIKELY(CS_SAVE_FORMATION{c.upTo(2), 1, {c.hero()}, c.someOf(c.player.state<Army>().defenders())});

    // Names the shop's goods for the item and not the item itself; goodsOf gives 0 if the shop
    // does not sell it for coins.
    LIKELY(CS_WORLD_MARCH_QUICKEN{c.marchId(), c.goodsOf(c.item(hastensMarches)), c.upTo(2)});
    LIKELY(CS_WORLD_MARCH_RECALL{c.marchId(), c.goodsOf(c.otherItem(c.of({WITHDRAW_TROOPS, DISS_TEAM}))), c.upTo(2)});
    LIKELY(CS_WORLD_MARCH_RETREAT{c.marchId()});
    LIKELY(CS_REPATRIATE_HELP_MARCH{c.marchId()});
    LIKELY(CS_GUILD_MARCH_RETREAT{c.marchId()});
    LIKELY(CS_MILITARY_IGNORE{c.marchId()});
    LIKELY(CS_GET_GUILD_WAR_INFO_BY_ID{c.marchId()});
    LIKELY(CS_GET_TEAM_MARCH_INFO{c.upTo(2), c.marchId()});
    LIKELY(CS_TEAM_MARCH_REMOVE{c.marchId()});
    LIKELY(CS_TEAM_MARCH_REPATRIATE{c.marchId()});
}

// Among others

CS_GUILD_BUILD_BUILD placeOrDemolish(Choices& c) {
    constexpr int PLACE = 1, DEMOLISH = 2;
    const GuildBuildRow& row = c.row<GuildBuildRow>();
    TilePos tile = c.tile();
    if (Guild* guild = guildOf(c.player)) {
        const Territory& territory = guild->state<Territory>();
        // If this building already stands, the request is to tear it down, and it names the very
        // tile it stands on.
        if (const GuildBuilding* standing = territory.find(row.key))
            return {row.key, standing->tile.x, standing->tile.y, DEMOLISH};
        // Free ground is rare near other places, so up to 20 further tiles are tried. If none has
        // room the last one is sent all the same, and the server has to refuse it. A player
        // without an alliance gets the first tile.
        for (int tries = 0; tries < 20 && !territory.hasRoom(row, tile); ++tries) tile = c.tile();
    }
    return {row.key, tile.x, tile.y, PLACE};
}

// Draws with the ally's eyes, so that the land has work of his and goes with his id. It shares the
// same source of chance. The ally can be the player himself.
CS_HELP_OTHERS helpAnAlly(Choices& c) {
    Choices allys(c.world.playerAsked(c.ally()), c.random);
    return {allys.busyLand(), allys.player.id};
}

template <class M>
M aboutMail(Choices& c) {
    // Draws from all kinds between these two, so it depends on their numbers being the ends of the
    // range.
    const int kind = c.random.between(EmailDefine::MSG_UNION, EmailDefine::REPORT_WILD);
    if constexpr (std::is_same_v<M, CS_LOCK_MAIL>)
        return {kind, c.upTo(2), c.mail(kind)};
    else if constexpr (std::is_same_v<M, CS_REQUEST_MAIL>)
        return {kind, c.mail(kind), c.upTo(2)};
    else
        return {kind, {c.mail(kind), c.mail(kind)}};
}

void addMembership(Makers& all) {
    LIKELY(CS_GUILD_CREATE{c.name(), "", {c.upTo(6)}});
    LIKELY(CS_GUILD_INFO{c.alliance()});
    LIKELY(CS_MEMBER_LIST_INFO{c.alliance()});
    LIKELY(CS_GUILD_APPLY{c.alliance()});
    LIKELY(CS_GUILD_APPLY_DISPOSE{c.upTo(2), c.somebody()});
    LIKELY(CS_MEMBER_INVITE{c.somebody()});
    LIKELY(CS_GUILD_INVITATION_DISPOSE{c.upTo(2), 0, c.alliance()});
    LIKELY(CS_MEMBER_DELETE{c.ally()});
    LIKELY(CS_MEMBER_CLASS{c.ally(), c.upTo(6)});
    LIKELY(CS_MEMBER_POSITION{c.ally(), c.upTo(6)});
    LIKELY(CS_MASTER_MAKE_OVER{c.somebody()});
    LIKELY(CS_SETTING_GUILD_NAME{c.name()});
    LIKELY(CS_SETTING_GUILD_TITLE{"名号" + std::to_string(c.upTo(9))});
    LIKELY(CS_SETTING_GUILD_ACCESS{{{c.any<GuildAccessBaseRow>(), {c.upTo(6)}}}});
    LIKELY(CS_SETTING_GUILD_CLASS_NAME{{{c.upTo(6), c.name()}}});
    LIKELY(CS_SETTING_GUILD_FORTRESS_NAME{{{c.any<GuildBuildRow>(), c.name()}}});
}

void addAlliance(Makers& all) {
    using namespace GuildPreciousDefine;
    all.add(placeOrDemolish);
    LIKELY(CS_GUILD_BUILD_GET{c.place().id()});
    LIKELY(CS_ASK_HELP{1, c.of(landsThatMayAskForHelp(c.player))});
    all.add(helpAnAlly);
    LIKELY(CS_SCIENCE_DONATE{c.row<GuildScienceRow>().id, c.upTo(2)});
    LIKELY(CS_RESEARCH_GUILD_SCIENCE{c.row<GuildScienceRow>().id});
    LIKELY(CS_GUILD_SHOP_BUY{c.any<GuildGoodsRow>(), c.count()});
    LIKELY(CS_SHOP_REPLENISH{c.any<GuildGoodsRow>(), c.count()});
    LIKELY(CS_TELL_GUILD_MEMBER{c.any<GuildGoodsRow>()});

    // Each request gets a treasure in the state it is meant for. The treasure may belong to
    // another member, so whose it is remains for the server to check.
    LIKELY(CS_OPEN_PRECIOUS{c.treasure(FREE_TO_DIG)});
    LIKELY(CS_PRECIOUS_APPEAL{c.treasure(AWAITS_HELP)});
    LIKELY(CS_HELP_OPEN_PRECIOUS{c.treasure(AWAITS_HELP)});
    LIKELY(CS_HELP_SPEED_UP{c.treasure(HELPING)});
    LIKELY(CS_GET_PRECIOUS{c.treasure(OPENED)});

    LIKELY(CS_FIGHT_BACK_INFO{c.somebody()});
    LIKELY(CS_FIGHT_BACK_ADD_REWARD{c.somebody()});
    LIKELY(CS_REQUEST_FIGHT_BACK{c.somebody()});
}

void addLetters(Makers& all) {
    all.add(aboutMail<CS_REQUEST_MAIL>);
    all.add(aboutMail<CS_EXTRACT_MAIL>);
    all.add(aboutMail<CS_LOCK_MAIL>);
    all.add(aboutMail<CS_DELETE_MAIL>);
    LIKELY(CS_REPORT_SHARE{c.upTo(2), c.mail(EmailDefine::REPORT_BATTLE)});
    LIKELY(CS_REQUEST_CHAT_ROOM{c.somebody()});
    LIKELY(CS_MSG_CHAT_SEND{c.upTo(30), c.name()});
    LIKELY(CS_FAVORITE{c.upTo(3), c.upTo(300), c.upTo(300), c.name()});
    LIKELY(CS_GET_PLAYER_KING_INFO{c.somebody()});
    LIKELY(CS_CHANGE_PLAYER_BLACK_LIST{c.upTo(2), c.somebody()});
    LIKELY(CS_PLAYER_RANK_LIST{10 + c.upTo(4)});
    LIKELY(CS_GUILD_RANK_LIST{20 + c.upTo(2)});
    // Puts two digits together: 10 to 50 for the first and 1 to 4 for the second, so 11 to 54.
    LIKELY(CS_GUILD_MEMBER_RANK_LIST{10 * c.upTo(5) + c.upTo(4)});
}

}  // namespace

std::optional<Request> likelyRequest(PacketID id, Player& player, Random& random) {
    // Built at the first call and not changed afterwards. The makers are only stored then; they
    // run when a request is wanted, so no table of the game is read here.
    static const Makers MAKERS = [] {
        Makers all;
        for (const auto add :
             {addCity, addTrade, addGoals, addMonarch, addHeroes, addMap, addMembership, addAlliance, addLetters})
            add(all);
        return all;
    }();
    // An ID without a maker gives an empty result, which tells the caller that there is nothing
    // likely to send.
    if (!MAKERS.byId.contains(id)) return {};
    Choices choices(player, random);
    return MAKERS.byId.at(id)(choices);
}

}  // namespace corvanth
