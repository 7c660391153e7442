/*
 * Runs each member's treasures from offer to award. A dug offer moves to the digger's own list and
 * awaits help for a day; a helper then gets a copy under the same id, both copies open together,
 * and each side collects its own. Only the copy's state decides what may happen to it, so clock
 * errands that come too late find nothing to do. After each step the clients concerned get the
 * difference between the records last told and those described now, and the next telling is booked
 * on the clock.
 */
#include "server/features/guildtreasure/Treasures.h"

#include <algorithm>

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/GuildManorRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/chat/Chat.h"
#include "server/features/city/City.h"
#include "server/features/guild/Guild.h"

namespace corvanth {
namespace {

using namespace GuildPreciousDefine;

// Three offers at a time, renewed after eight hours; a free dig is followed by a pause of half an
// hour.
constexpr int OFFERS = 3, RENEWAL_SECONDS = 8 * Calendar::HOUR, FREE_DIG_PAUSE = Calendar::HOUR / 2;
constexpr int VANISH_SECONDS = Calendar::DAY, APPEAL_PAUSE = 60, STOREHOUSE_LEVELS_A_LEVEL = 10;
enum Text {
    NO_DIGS = 27149,
    TOO_NEW = 27154,
    CITY_TOO_SMALL = 27155,
    // The texts after this one count up from it: NO_HELPS is 513022 and APPEAL 513025.
    TREASURE_GONE = 513021,
    NO_HELPS,
    ALREADY_HELPING,
    JUST_APPEALED,
    APPEAL  // {0}: the treasure
};

// One counter for the whole world, kept with it. Ids must not repeat between players, because
// help() finds the owner by the id alone and both copies of a treasure share it.
struct TreasureIds {
    int last = 0;
    SAVED(last)
};

// Gives null both for an unknown id and for a treasure in another state; the callers treat the two
// alike.
Treasures::Treasure* findIn(Treasures::List& list, int id, int state) {
    const auto found = list.find(id);
    return found != list.end() && found->second.state == state ? &found->second : nullptr;
}

Treasures::Treasure& treasureAsked(Treasures::List& list, int id, int state) {
    refuseUnless(findIn(list, id, state), TREASURE_GONE);
    return list.at(id);
}

bool holds(const Treasures::List& list, int state) {
    return std::ranges::any_of(list, [state](const auto& entry) { return entry.second.state == state; });
}

// A treasure has a single `end`, whose meaning depends on its state. It goes into the one field
// that fits, and the other times stay 0. The helper's name is shown only in the owner's own group.
pt_guild_precious_data recordOf(int group, int id, const Treasures::Treasure& treasure, Player& opener) {
    return {.type = group,
            .id = id,
            .quality = treasure.quality,
            .precious_id = treasure.row,
            .build_lv = treasure.level,
            .end_time = treasure.state == OPENING ? treasure.end : 0,
            .state = treasure.state,
            .help_end_time = treasure.state == HELPING ? treasure.end : 0,
            .vanish_time = treasure.state == AWAITS_HELP ? treasure.end : 0,
            .opener_name = opener.name,
            .opener_head = opener.state<King>().get(KING_HEAD),
            .helper_name = group == SELF_PRECIOUS && treasure.partner ? treasure.partner->name : ""};
}

// Serialised so that tellChanges can compare two records whole. The record is wrapped in a message
// because that is what Player::bytesOf is given.
std::string bytesOf(const pt_guild_precious_data& record) {
    return Player::bytesOf(SC_UPDATE_PRECIOUS_LIST{.add_list = {record}});
}

}  // namespace

void Treasures::tidyAfterLoading() {
    const auto row = [](const auto& entry) { return entry.second.row; };
    for (List* list : {&_offers, &_own, &_helped}) dropUnknown<TreasureRow>(_player.world, *list, row);
}

// What he may do

int Treasures::seasonedAt(const Guild& guild) const {
    // The player must be a member of this guild, as the result of find is used unchecked.
    return guild.find(_player.id)->enterTime + systemParam(_player.world, Params::TREASURE_MEMBER_SECONDS);
}

bool Treasures::isSeasoned() const {
    const Guild* guild = guildOf(_player);
    return guild && _player.state<King>().get(KING_MAINCITY_LEVEL) >= CITY_LVL_LIMIT &&
           _player.world.clock.seconds() >= seasonedAt(*guild);
}

Guild& Treasures::checkSeasoned() const {
    Guild& guild = guildAsked(_player);
    refuseUnless(_player.state<King>().get(KING_MAINCITY_LEVEL) >= CITY_LVL_LIMIT, CITY_TOO_SMALL);
    // Membership and city level have passed by now, so a failure here can only mean that he joined
    // too recently.
    refuseUnless(isSeasoned(), TOO_NEW);
    return guild;
}

// Three separate conditions: digs left today, the pause after the last free dig over, and long
// enough in the alliance.
bool Treasures::canDigFree() const { return _digs > 0 && _player.world.clock.seconds() >= _freeDigAt && isSeasoned(); }

bool Treasures::canHelp() const { return _helps > 0 && !holds(_helped, HELPING) && isSeasoned(); }

// The offers

const Treasures::List& Treasures::offers() {
    const int now = _player.world.clock.seconds();
    if (now < _renewalAt) return _offers;
    // Counts from now, not from the missed time, so a long absence leads to one new draw and not
    // to several.
    _renewalAt = now + RENEWAL_SECONDS;
    drawOffers();
    _player.send(SC_REFRESH_PRECIOUS_LIST{_refreshes, _renewalAt});
    return _offers;
}

void Treasures::drawOffers() {
    World& world = _player.world;
    const ConfigManager& tables = content(world);
    // Each ten levels of the building add one: at level 25 it is 1 + 25 / 10 = 3. Below, the level
    // is capped by the number of entries in the row's lv.
    const int level = 1 + _player.state<City>().highest(BUILD_TYPE::WelfareHouse) / STOREHOUSE_LEVELS_A_LEVEL;
    _offers.clear();
    for (int i = 0; i < OFFERS; ++i) {
        const TreasureRow& row = world.random.pick(tables.getConfig<TreasureRow>());
        const int quality = world.random.pick(tables.getConfig<TreasureQualityRow>(), &TreasureQualityRow::weight).key;
        _offers[++world.state<TreasureIds>().last] = {row.key, quality, std::min<int>(level, std::ssize(row.lv))};
    }
}

void Treasures::refresh() {
    checkSeasoned();
    refuseUnless(_digs > 0, NO_DIGS);
    // The price depends on the refreshes made before this one, and the first FREE_COUNT of a day
    // are free.
    if (_refreshes >= FREE_COUNT) pay(_player, inCoins(getRefreshPrice(content(_player.world), _refreshes)));
    ++_refreshes;
    // Zero makes offers() draw at once and start a new period of eight hours.
    _renewalAt = 0;
    offers();
    tellChanges();
}

// From digging to the award

void Treasures::dig(int id) {
    World& world = _player.world;
    checkSeasoned();
    refuseUnless(_digs > 0, NO_DIGS);
    // Copied, because the offer is erased below. Stored offers keep the state FREE_TO_DIG even
    // when the dig must be paid; PAID_TO_DIG is set only in the record sent to the client.
    Treasure treasure = treasureAsked(_offers, id, FREE_TO_DIG);
    // Only a free dig starts the pause; a paid one leaves it alone. Both use up one of the day's
    // digs.
    if (canDigFree())
        _freeDigAt = world.clock.seconds() + FREE_DIG_PAUSE;
    else
        pay(_player, inCoins(systemParam(world, Params::TREASURE_OPEN_PRICE)));
    --_digs;
    _offers.erase(id);
    treasure.state = AWAITS_HELP;
    treasure.end = world.clock.seconds() + VANISH_SECONDS;
    _own[id] = treasure;
    // This entry is not cancelled when somebody helps; vanish() checks the state instead.
    world.clock.at(treasure.end, errand<&Treasures::vanish>(_player, id));
    _player.send(SC_OPEN_PRECIOUS{int{DIGS}, int{SUCCESS}, _digs, _freeDigAt});
    tellAlliance();
    world.announce(Deed::DugTreasure{_player, id});
}

void Treasures::vanish(int id) {
    // Anything that is no longer waiting has found a helper, or has been collected, and must stay.
    if (!findIn(_own, id, AWAITS_HELP)) return;
    _own.erase(id);
    tellAlliance();
}

// Can be repeated while the treasure waits, with APPEAL_PAUSE between two calls: after one at
// second 500 the next passes at 560. The announcement is what lets the lords answer.
void Treasures::appeal(int id) {
    World& world = _player.world;
    Guild& guild = guildAsked(_player);
    Treasure& treasure = treasureAsked(_own, id, AWAITS_HELP);
    refuseUnless(world.clock.seconds() >= treasure.appealedAt + APPEAL_PAUSE, JUST_APPEALED);
    treasure.appealedAt = world.clock.seconds();
    world.state<Chat>().post(_player, ChatDefine::Union,
                             {.type = ChatDefine::UNION_TREASURE,
                              .tid = APPEAL,
                              .params = {std::to_string(treasure.row), std::to_string(treasure.quality)}});
    world.announce(Deed::TreasureAppealed{_player, guild, id});
}

void Treasures::help(int id) {
    World& world = _player.world;
    const auto& members = checkSeasoned().members();
    refuseUnless(_helps > 0, NO_HELPS);
    refuseUnless(!holds(_helped, HELPING), ALREADY_HELPING);
    // The request names only the treasure, so its owner is searched among the members. Because of
    // this a treasure of someone outside the alliance counts as gone.
    const auto opener = std::ranges::find_if(members, [id](const auto& member) {
        return member.second.player.template state<Treasures>()._own.contains(id);
    });
    refuseUnless(opener != members.end() && opener->first != _player.id, TREASURE_GONE);
    // Refuses if another member was quicker, as the state is then no longer AWAITS_HELP. The
    // changes start after this last check.
    Treasure& his = treasureAsked(opener->second.player.state<Treasures>()._own, id, AWAITS_HELP);

    --_helps;
    // The owner's copy is OPENING and the helper's HELPING, with the same end, and each points to
    // the other player as partner. open() relies on this pairing.
    his.state = OPENING;
    his.end = world.clock.seconds() + content(world).getConfig<TreasureQualityRow>(his.quality).open_time;
    his.partner = &_player;
    _helped[id] = {his.row, his.quality, his.level, HELPING, his.end, &opener->second.player};
    world.clock.at(his.end, errand<&Treasures::open>(_player, id));
    _player.send(SC_OPEN_PRECIOUS{int{HELPS}, int{SUCCESS}, _helps, _freeDigAt});
    tellAlliance();
}

void Treasures::speedUp(int id) {
    const int left = treasureAsked(_helped, id, HELPING).end - _player.world.clock.seconds();
    pay(_player, inCoins(getSpeedUpPrice(content(_player.world), left)));
    // Opens right away. The entry booked by help() still comes due, but finds the treasure no
    // longer HELPING.
    open(id);
}

void Treasures::open(int id) {
    Treasure* treasure = findIn(_helped, id, HELPING);
    if (!treasure) return;
    Treasures& opener = treasure->partner->state<Treasures>();
    // The owner's copy must still be there, or at() would throw. It is, since vanish() spares a
    // treasure in OPENING and collect() takes only one in OPENED.
    treasure->state = opener._own.at(id).state = OPENED;
    // Telling these two is enough, as other members see a treasure only while it awaits help.
    tellChanges();
    opener.tellChanges();
}

void Treasures::collect(int id) {
    // An id cannot be in both lists, because nobody can help with his own treasure. The flag also
    // tells awards() which share is due.
    const bool hasHelped = _helped.contains(id);
    List& list = hasHelped ? _helped : _own;
    // Copied, as the entry is erased before the award is worked out. The partner's copy stays
    // until he collects it himself.
    const Treasure treasure = treasureAsked(list, id, OPENED);
    const ConfigManager& tables = content(_player.world);
    const auto& quality = tables.getConfig<TreasureQualityRow>(treasure.quality);
    list.erase(id);
    award(_player, tables.getConfig<TreasureRow>(treasure.row).awards(treasure.level, quality, hasHelped),
          SOURCE_ITEM_GUILD_PRECIOUS);
    tellChanges();
}

// Sets the counts anew, so unused digs and helps do not add up. Offers, treasures and the pause
// for free digs carry on.
void Treasures::beginDay() {
    _digs = DAILY_DIGS;
    _helps = DAILY_HELPS;
    _refreshes = 0;
    tellAll();
}

// What his client hears

Treasures::Records Treasures::describe() {
    // Needs a guild, which both callers check first. Calling offers() here may draw new ones, so
    // describing a player can change his state and send him a message.
    Records all;
    const bool isFree = _player.world.clock.seconds() >= _freeDigAt;
    const auto note = [&](int group, int id, const Treasure& treasure, Player& opener) -> auto& {
        return all[{group, id}] = recordOf(group, id, treasure, opener);
    };
    for (const auto& [id, offer] : offers())
        note(PRECIOUS_LIST, id, offer, _player).state = int{isFree ? FREE_TO_DIG : PAID_TO_DIG};
    for (const auto& [id, treasure] : _own) note(SELF_PRECIOUS, id, treasure, _player);
    for (const auto& [id, treasure] : _helped) note(HELP_PRECIOUS, id, treasure, *treasure.partner);
    // The allies' waiting treasures share a group with those he is helping. Their keys do not
    // clash, because a treasure being helped is no longer AWAITS_HELP with its owner.
    for (const auto& [ally, member] : guildOf(_player)->members())
        for (const auto& [id, treasure] : member.player.state<Treasures>()._own)
            if (ally != _player.id && treasure.state == AWAITS_HELP)
                note(HELP_PRECIOUS, id, treasure, member.player).state = int{CAN_BE_HELPED};
    return all;
}

void Treasures::tellAll() {
    if (!_player.isOnline() || !guildOf(_player)) return;
    // Becomes the base against which tellChanges() compares later.
    _told = describe();
    SC_GUILD_PRECIOUS_INFO info{_renewalAt, _digs, _freeDigAt, _helps, _refreshes, {}};
    for (const auto& [key, record] : _told) info.precious_list.push_back(record);
    _player.send(info);
    markStorehouse();
    awaitNews();
}

// Sends only what differs from the last telling. When a member starts to help, the treasure is an
// update for him and for its owner, but a deletion for the others, who no longer see it as
// waiting.
void Treasures::tellChanges() {
    if (!_player.isOnline()) return;
    // Without an alliance there is nothing to describe, but the sign on the building may have to
    // go.
    if (!guildOf(_player)) return markStorehouse();
    const Records before = std::exchange(_told, describe());
    SC_UPDATE_PRECIOUS_LIST change;
    for (const auto& [key, record] : before)
        if (!_told.contains(key)) change.delete_list.push_back(record);
    for (const auto& [key, record] : _told) {
        if (!before.contains(key))
            change.add_list.push_back(record);
        else if (bytesOf(before.at(key)) != bytesOf(record))
            change.update_list.push_back(record);
    }
    if (change.add_list.size() + change.update_list.size() + change.delete_list.size() > 0) _player.send(change);
    markStorehouse();
    awaitNews();
}

// Reaches the player himself too, as he is one of the members.
void Treasures::tellAlliance() {
    if (const Guild* guild = guildOf(_player))
        for (const auto& [id, member] : guild->members()) member.player.state<Treasures>().tellChanges();
}

// His city's storehouse wears a sign while there is a treasure to collect, or to dig up for nothing.
void Treasures::markStorehouse() {
    // Reads _offers directly, so setting the sign never causes a new draw.
    const bool hasAward = holds(_own, OPENED) || holds(_helped, OPENED);
    _player.state<City>().setAwaited(BUILD_TYPE::WelfareHouse,
                                     guildOf(_player) && (hasAward || (canDigFree() && !_offers.empty())));
}

// Offers change by themselves; that costs nothing while he is away.
void Treasures::awaitNews() {
    // Keeps one entry, for the earliest change that comes by itself: with the renewal in eight
    // hours and the free dig in 30 minutes, it is the latter. Times already past are skipped, or
    // the entry would come due at once again and again. Must follow describe(), which moves
    // _renewalAt into the future.
    WorldClock& clock = _player.world.clock;
    clock.cancel(_news);
    int next = _renewalAt;
    for (const int time : {_freeDigAt, seasonedAt(*guildOf(_player))})
        if (time > clock.seconds()) next = std::min(next, time);
    _news = clock.at(next, errand<&Treasures::tellChanges>(_player));
}

KEPT(Player, Treasures)

KEPT(World, TreasureIds)

}  // namespace corvanth
