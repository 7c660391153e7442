/*
 * Holds the state of one alliance and tells its clients what changes in it. Coming and going run
 * through admit and release, and changes of class or office through rank. All three alter _members
 * before markAllegiance copies the result into the player's Allegiance, and they announce their
 * main deed after that, so listeners see the new state. guildOf goes by that copy, so it has to be
 * renewed whenever membership, rank, name, title or flag changes. Changes of power are gathered in
 * _untold and sent together a little later.
 */
#include "server/features/guild/Guild.h"

#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "config/rows/GuildRows.h"
#include "config/rows/WorldRows.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

// The delay that tellSoon gives the clock, between the first change noted and the joint message.
constexpr int SOON = 1;

}  // namespace

// Looks the alliance up by the id in his Allegiance, which markAllegiance resets when he leaves.
Guild* guildOf(Player& player) { return player.world.state<Guilds>().find(player.state<Allegiance>().guild); }

// An access of 0 asks for membership alone. Membership is checked first, so the right is never
// looked up through a null pointer and the reference returned is valid.
Guild& guildAsked(Player& player, int access) {
    Guild* guild = guildOf(player);
    refuseUnless(guild, Texts::JOIN_A_GUILD_FIRST);
    refuseUnless(!access || guild->allows(player, access), REFUSED::NO_RIGHT);
    return *guild;
}

Guild::Guild(World& world, Id64 id, Settings settings) : world(world), id(id), _settings(std::move(settings)) {
    const ConfigManager& tables = content(world);
    // Each alliance starts with its own copy of the configured rights, so switchRight changes them
    // for this one alone.
    for (const GuildAccessRow& row : tables.getConfig<GuildAccessRow>())
        _rights[row.key] = {row.access.begin(), row.access.end()};
    _classNames = {{MEMBER_CLASS_MASERT, tables.text(getPositionText(MASERT))}, {MEMBER_CLASS_NEW, ""}};
    // Text ids run in step with the classes: class 2 takes FIRST_GUILD_CLASS, class 3 the id after
    // it, and so on up to class 6.
    for (int memberClass = MEMBER_CLASS_2; memberClass <= MEMBER_CLASS_6; ++memberClass)
        _classNames[memberClass] = tables.text(Texts::FIRST_GUILD_CLASS + memberClass - MEMBER_CLASS_2);
}

// What it is

std::string Guild::tag() const { return _settings.title.empty() ? startOf(name(), GUILD_TAG_LENGTH) : _settings.title; }

// Every change renews the summaries, but only a new name, title or flag touches the members'
// Allegiance, as the other settings are not copied there.
void Guild::change(Settings settings) {
    const Settings old = std::exchange(_settings, std::move(settings));
    tellSummaries();
    if (old.name == name() && old.title == _settings.title && old.flag == _settings.flag) return;
    // Two passes, so that a listener to the first deed already finds the new name and flag on
    // every member.
    for (const auto& [id, member] : _members) markAllegiance(member.player);
    for (const auto& [id, member] : _members) world.announce(Deed::AllegianceChanged{member.player});
}

// Gives null for applicants too, as they are not in _members.
const Guild::Member* Guild::find(Id64 player) const {
    const auto found = _members.find(player);
    return found == _members.end() ? nullptr : &found->second;
}

const Guild::Member& Guild::memberAsked(Id64 player) const {
    refuseUnless(find(player), GUILD_TEXT::NO_MEMBER);
    return *find(player);
}

// Gives the first holder in order of player id, or null when the office is vacant. master() uses
// the result unchecked, so an alliance with members must keep one in the position MASERT.
const Guild::Member* Guild::holderOf(int position) const {
    for (const auto& [id, member] : _members)
        if (member.position == position) return &member;
    return nullptr;
}

bool Guild::hasPlayers() const {
    return std::ranges::any_of(_members, [](const auto& member) { return !member.second.player.isLord(); });
}

// Added up afresh at every call and nowhere stored, so it follows each member's KING_FIGHT without
// any upkeep.
std::int64_t Guild::power() const {
    std::int64_t sum = 0;
    for (const auto& [id, member] : _members) sum += member.player.state<King>().get(KING_FIGHT);
    return sum;
}

// False for anybody who is not a member, whatever the access.
bool Guild::allows(const Player& player, int access) const {
    const Member* member = find(player.id);
    return member && classHolds(member->memberClass, access);
}

// All conditions must hold, and a building without any is open. Type 1 compares the number of
// members, other types the power: type 1 with value 20 fails at 19 members and passes at 20.
bool Guild::meets(const GuildBuildRow& building) const {
    constexpr int MEMBERS = 1;
    return std::ranges::all_of(building.pre_building, [this](const GuildBuildCondition& condition) {
        return (condition.type == MEMBERS ? std::ssize(_members) : power()) >= condition.value;
    });
}

void Guild::addFunds(std::int64_t amount) {
    _funds = fitted(_funds + amount);
    sendAll(SC_UPDATE_GUILD_ASSET{_funds});
}

// Negative amounts are refused because payFunds negates what it gets: paying -5 would add 5. An
// amount equal to the funds passes.
void Guild::checkFunds(std::int64_t amount) const {
    refuseUnless(amount >= 0 && amount <= _funds, GUILD_TEXT::NO_FUNDS);
}

// With funds of 100, paying 30 calls addFunds(-30), and all members hear the new total of 70.
void Guild::payFunds(std::int64_t amount) {
    checkFunds(amount);
    addFunds(-amount);
}

void Guild::switchRight(int memberClass, int access) {
    std::set<int>& rights = _rights.at(memberClass);
    // erase returns 0 when the class lacked the right, and only then is it added, so a second call
    // undoes the first. Nobody is told here; that takes tellRights.
    if (!rights.erase(access)) rights.insert(access);
}

std::string Guild::fortressName(int building) const {
    // A name given by nameFortress wins. Otherwise the configured text is joined with the row's
    // number, so the text "Fort" and an oder of 2 give "Fort2".
    if (_fortressNames.contains(building)) return _fortressNames.at(building);
    const GuildBuildRow& row = content(world).getConfig<GuildBuildRow>(building);
    return content(world).text(row.name) + std::to_string(row.oder);
}

// Coming, rising and going

void Guild::admit(Player& player, int memberClass) {
    // Ends his applications and invitations everywhere, this alliance included. It comes before
    // the add_list below, so that members here get the removal of the applicant first and the new
    // member after it.
    for (Guild* guild : world.state<Guilds>().all()) {
        guild->removeApplicant(player.id);
        guild->invited.erase(player.id);
    }
    const bool isFounder = memberClass == MEMBER_CLASS_MASERT;
    // Added while he is still outside _members, so this message does not go to him; he gets the
    // entry with the whole news in tellAll. A founder leaves no such entry.
    if (!isFounder) state<GuildNews>().add(NEWS_TYPE::JOINED, {player.name});
    _members.emplace(player.id, Member{player, memberClass, isFounder ? MASERT : FARMER, world.clock.seconds()});
    // Runs after the emplace, so describeMember finds his class and position. The others also need
    // a new summary, since his power now counts.
    for (const auto& [id, member] : _members) {
        if (id == player.id) continue;
        member.player.send(SC_UPDATE_MEMBER_LIST{.add_list = {describeMember(player)}});
        tellSummary(member.player);
    }
    markAllegiance(player);
    tellAll(player);
    state<GuildNews>().tellBoard(player);
    player.state<King>().set(KING_GUILD_ID, id.value);  // last: his client opens the hall at once
    world.announce(Deed::AllegianceChanged{player});
    world.announce(Deed::JoinedGuild{player, id.value});
}

void Guild::release(Player& player) {
    // Erased first: the messages below then go only to those who remain, the power no longer
    // includes his, and markAllegiance finds no member and clears his Allegiance.
    _members.erase(player.id);
    forgetSeeker(player.id);
    sendAll(SC_UPDATE_MEMBER_LIST{.delete_list = {player.id}});
    tellSummaries();
    markAllegiance(player);
    player.state<King>().set(KING_GUILD_QUIT_TIME, world.clock.seconds());
    player.state<King>().set(KING_GUILD_ID, 0);
    world.announce(Deed::AllegianceChanged{player});
    world.announce(Deed::LeftGuild{player, id.value});
    // Comes after LeftGuild, so listeners to that deed run before those that deal with the end of
    // the alliance.
    if (_members.empty()) world.announce(Deed::GuildDisbanded{*this});
}

void Guild::markAllegiance(Player& player) const {
    Allegiance& allegiance = player.state<Allegiance>();
    const Member* member = find(player.id);
    // Cleared first, so nothing of a former alliance stays behind when he is no longer a member.
    // The name set below then follows from whichever state results.
    allegiance = {};
    if (member) allegiance = {id, name(), tag(), _settings.flag, member->position, member->memberClass};
    player.state<King>().setText(KING_GUILD_NAME, allegiance.name);
}

void Guild::rank(Player& player, int memberClass, int position) {
    Member& member = _members.at(player.id);
    const int oldClass = std::exchange(member.memberClass, memberClass);
    const int oldPosition = std::exchange(member.position, position);
    // Without this, giving somebody the class and position he already has would send messages and
    // announce a change that did not happen.
    if (oldClass == memberClass && oldPosition == position) return;
    // A filled office ends everybody's applications for it, and the new holder's applications for
    // other offices. A move to FARMER leaves applications as they are.
    if (position != FARMER) forgetSeeker(player.id, position);
    markAllegiance(player);
    tellMember(player);
    world.announce(Deed::GuildRankChanged{player, *this, oldClass, oldPosition});
}

void Guild::setClass(Player& player, int memberClass) { rank(player, memberClass, FARMER); }

void Guild::appoint(Player& player, int position) {
    // Every office places its holder in the second class, whatever class he had before.
    rank(player, MEMBER_CLASS_2, position);
    state<GuildNews>().add(NEWS_TYPE::APPOINTED, {player.name, content(world).text(getPositionText(position))});
}

void Guild::makeMaster(Player& player) {
    // Taken before the ranks change. For a moment two members hold MASERT, and holderOf gives the
    // lower id: with an old master 9 and a new one 4, master() would already return the new one.
    Player& old = master();
    rank(player, MEMBER_CLASS_MASERT, MASERT);  // first, so that listeners always find a master
    setClass(old, MEMBER_CLASS_3);
    state<GuildNews>().add(NEWS_TYPE::NEW_MASTER, {old.name, player.name});
}

void Guild::addApplicant(Player& player) {
    // A repeated application stops here, without a second message or deed.
    if (!_applicants.insert(player.id).second) return;
    sendAll(SC_UPDATE_MEMBER_LIST{.add_list = {describeMember(player)}});
    world.announce(Deed::AppliedToGuild{player, *this});
}

void Guild::removeApplicant(Id64 player) {
    // Sends only if there was an application, which matters because admit calls this on every
    // alliance.
    if (_applicants.erase(player)) sendAll(SC_UPDATE_MEMBER_LIST{.delete_list = {player}});
}

void Guild::addSeeker(Player& player, int position) {
    _seekers[position].insert(player.id);
    for (const auto& [id, member] : _members) tellSeekers(member.player);
    world.announce(Deed::GuildOfficeSought{player, *this, position});
}

void Guild::forgetSeeker(Id64 player, int filledPosition) {
    // Empties the list of the filled office and counts it, then takes the player out of the
    // others. If two sought the office and he also sought another, forgotten is 3; only at 0 is
    // the sending skipped. When somebody leaves, filledPosition is 0.
    std::size_t forgotten = std::exchange(_seekers[filledPosition], {}).size();
    for (auto& [position, seekers] : _seekers) forgotten += seekers.erase(player);
    if (!forgotten) return;
    for (const auto& [id, member] : _members) tellSeekers(member.player);
}

// What clients hear

void Guild::tellAll(Player& member) {
    member.send(SC_CLASS_LIST{describeClasses()});
    tellRights(member);
    tellMembers(member);
    tellSeekers(member);
    tellSummary(member);
    state<GuildNews>().tellNews(member);
    // Last of all, so that what other features send on this deed arrives after the alliance's own
    // state.
    world.announce(Deed::GuildTold{member, *this});
}

// Mixes the alliance's figures with the member's own donations and points. He must be in _members,
// as his enter time is read from there, so this cannot serve applicants.
void Guild::tellSummary(Player& member) const {
    if (!member.isOnline()) return;
    const Membership& own = member.state<Membership>();
    member.send(SC_SELF_GUILD_DATA{{.guild_name = name(),
                                    .fight = fitted(power()),
                                    .label = {_settings.labels.begin(), _settings.labels.end()},
                                    .flag = _settings.flag,
                                    .title = _settings.title,
                                    .max_member = _settings.mostMembers,
                                    .declaration = _settings.declaration,
                                    .autoJoin = _settings.isOpen,
                                    .city_lvl_limit = _settings.levelLimit,
                                    .fight_limit = _settings.powerLimit,
                                    .normal_donate_time = own.donations(),
                                    .coin_donate_time = own.coinDonations(),
                                    .donate_recover_time = own.nextDonationAt(),
                                    .integral = fitted(own.points()),
                                    .enter_time = _members.at(member.id).enterTime,
                                    .guild_integral = _funds}});
}

void Guild::tellSummaries() const {
    for (const auto& [id, member] : _members) tellSummary(member.player);
}

void Guild::tellMember(Player& changed) const {
    sendAll(SC_UPDATE_MEMBER_LIST{.update_list = {describeMember(changed)}});
}

void Guild::tellMembers(Player& member) const {
    SC_MEMBER_LIST list;
    for (const auto& [id, other] : _members) list.member_list.push_back(describeMember(other.player));
    // Applicants share the list with the members; clients can tell them apart by the class
    // MEMBER_CLASS_NEW that describeMember gives them.
    for (const Id64 applicant : _applicants) list.member_list.push_back(describeMember(*world.findPlayer(applicant)));
    member.send(list);
}

void Guild::tellSoon(Player& changed) {
    // Only the first change sets the timer, hence the check before the insert. If two players
    // change three times before it runs out, one message with two entries goes out.
    if (_untold.empty()) world.clock.after(SOON, errand<&Guild::tellUntold>(*this));
    _untold.insert(changed.id);
}

void Guild::tellUntold() {
    SC_UPDATE_MEMBER_LIST change;
    // Emptied at once, so that the next change finds the set empty and sets a new timer. Those who
    // have left since their change are passed over.
    for (const Id64 player : std::exchange(_untold, {}))
        if (find(player)) change.update_list.push_back(describeMember(find(player)->player));
    sendAll(change);
    tellSummaries();
}

void Guild::tellClasses() const { sendAll(SC_CLASS_LIST{describeClasses()}); }

void Guild::tellRights() const {
    for (const auto& [id, member] : _members) tellRights(member.player);
}

void Guild::tellRights(Player& member) const {
    SC_GUILD_ACCESS all;
    for (const auto& [memberClass, rights] : _rights)
        all.access_list.push_back({memberClass, {rights.begin(), rights.end()}});
    member.send(all);
}

void Guild::tellSeekers(Player& member) const {
    SC_POSITION_APPLY_LIST list;
    for (const auto& [position, seekers] : _seekers) {
        // Emptied offices stay in the map as empty sets, so they are skipped here.
        if (!seekers.empty()) list.position_list.push_back({position, {seekers.begin(), seekers.end()}});
        if (seekers.contains(member.id)) list.self_list.push_back(position);
    }
    member.send(list);
}

// Needs a master, so it must not be called on an alliance without members. An open alliance shows
// JOIN_AT_ONCE even to a viewer whose application is still noted.
pt_guild_info Guild::describe(const Player& viewer) const {
    const bool hasApplied = _applicants.contains(viewer.id);
    return {.id = id,
            .name = name(),
            .title = _settings.title,
            .flag = _settings.flag,
            .max_member = _settings.mostMembers,
            .member_num = _members.size(),
            .fight = fitted(power()),
            .declaration = _settings.declaration,
            .lvl_limit = _settings.levelLimit,
            .fight_limit = _settings.powerLimit,
            .label = {_settings.labels.begin(), _settings.labels.end()},
            .master_id = master().id,
            .player_name = master().name,
            .head = master().state<King>().get(KING_HEAD),
            .apply_state = _settings.isOpen ? APPLY_STATE::JOIN_AT_ONCE
                           : hasApplied     ? APPLY_STATE::APPLIED
                                            : APPLY_STATE::BY_APPLICATION};
}

pt_guild_member_data Guild::describeMember(Player& player) const {
    const King& king = player.state<King>();
    const Membership& own = player.state<Membership>();
    // Null for an applicant, who is then described as a FARMER of the class MEMBER_CLASS_NEW; the
    // rest comes from his own state.
    const Member* member = find(player.id);
    return {.player_id = player.id,
            .player_name = player.name,
            .fight = fitted(king.get(KING_FIGHT)),
            .vip = king.get(KING_VIP_LEVEL),
            .head = king.get(KING_HEAD),
            .status = own.isPresent(),
            .offline_time = own.leftAt,
            .position = member ? member->position : FARMER,
            .class_ = member ? member->memberClass : MEMBER_CLASS_NEW};
}

std::vector<pt_guild_class> Guild::describeClasses() const {
    std::vector<pt_guild_class> classes;
    for (const auto& [memberClass, name] : _classNames) classes.push_back({memberClass, name});
    return classes;
}

}  // namespace corvanth
