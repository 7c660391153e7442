/*
 * Raises an alliance's sciences level by level and turns the levels into bonuses for its members.
 * Donations add experience until the current level is full; research then books an entry on the
 * world clock, which calls set() with the next level and no experience. One science at a time can
 * be under research, and set() ends that research when it touches the same science. Each change by
 * set() is sent to the members and their bonuses are counted again, while the listeners at the end
 * do the same counting when a member joins, leaves, returns or changes position.
 */
#include "server/features/guild/GuildSciences.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/rows/TextRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/commands/Commands.h"
#include "server/features/guild/Answers.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {

using namespace GuildDefine;

GuildSciences::GuildSciences(Guild& guild) : _guild(guild), _tables(arranged<GuildScienceTables>(guild.world)) {
    // operator[] creates each science at level 0 with no experience. The other methods use
    // _sciences.at(id), so an id of the ranks without an entry would make them throw.
    for (const auto& [rank, ids] : _tables.ranks())
        for (const int id : ids) _sciences[id];
}

// Fits saved sciences to tables that may have changed since. A level without a row is lowered
// until there is one: a saved level 7 becomes 5 if the rows end at 5.
void GuildSciences::tidyAfterLoading() {
    for (auto& [id, science] : _sciences)
        while (science.level > 0 && !_tables.find(id, science.level)) --science.level;
    // What has no row even now is unknown to the tables and goes, since rowOf() would fail on it.
    // After that, ids that are new in the tables are added at level 0.
    std::erase_if(_sciences, [this](const auto& entry) { return !_tables.find(entry.first, entry.second.level); });
    for (const auto& [rank, ids] : _tables.ranks())
        for (const int id : ids) _sciences[id];
    // Research goes on only if its science is still there and the level it leads to has a row;
    // otherwise the errand would ask set() for a level that it refuses. contains() comes first
    // because at() throws for an unknown id.
    if (!_sciences.contains(_researched) || !_tables.find(_researched, _sciences.at(_researched).level + 1)) {
        _guild.world.clock.cancel(_due);
        _researched = _researchEnd = 0;
    }
}

int GuildSciences::totalLevel() const {
    int total = 0;
    for (const auto& [id, science] : _sciences) total += science.level;
    return total;
}

bool GuildSciences::isFull(int id) const { return _sciences.at(id).exp >= getFullExp(rowOf(id)); }

// Leaves out the science under research, those at their highest level and those that need a
// greater total level than the alliance has. The map runs by id and the sort is stable, so equal
// levels stay in id order: levels 2, 1, 1 for ids 101, 102, 103 give 102, 103, 101.
std::vector<int> GuildSciences::open() const {
    std::vector<int> open;
    for (const auto& [id, science] : _sciences)
        if (id != _researched && science.level < rowOf(id).max_lv && rowOf(id).point <= totalLevel())
            open.push_back(id);
    std::ranges::stable_sort(open, {}, [this](int id) { return _sciences.at(id).level; });
    return open;
}

std::vector<int> GuildSciences::recommended() const {
    constexpr std::size_t MOST = 2;
    std::vector<int> needy = open();
    // Full sciences go before the list is cut to two, or they would take places from those that
    // still need donations. The min() keeps resize() from filling a shorter list up with zeros.
    std::erase_if(needy, [this](int id) { return isFull(id); });
    needy.resize(std::min(needy.size(), MOST));
    return needy;
}

// The id is checked first because rowOf() throws for an unknown one. The science under research
// passes here: donate() turns it away as full, and research() because one is running.
const GuildScienceRow& GuildSciences::openRowAsked(int id) const {
    refuseUnless(_sciences.contains(id));
    const GuildScienceRow& row = rowOf(id);
    refuseUnless(totalLevel() >= row.point, GUILD_TEXT::SCIENCE_LOCKED);
    refuseUnless(row.level < row.max_lv, Texts::HIGHEST_LEVEL);
    return row;
}

void GuildSciences::payDonation(Player& player, const GuildScienceRow& row, int type) const {
    Membership& own = player.state<Membership>();
    if (type == GUILD_SCIENCE_DONATE_TYPE::Coin) {
        // The price depends on the coin donations already made: after three, the price for 3 is
        // paid and the count becomes 4. Deed::NewDay sets the count back to 0.
        pay(player, inCoins(getCoinDonationPrice(own.coinDonations())));
        return own.setCoinDonations(own.coinDonations() + 1);
    }
    refuseUnless(type == GUILD_SCIENCE_DONATE_TYPE::Res);
    refuseUnless(own.donations() > 0, Texts::NO_TIMES_LEFT);
    // Which resource is due depends on the experience so far, so payment has to come before
    // donate() raises it.
    pay(player, {.money = {{getDonatedResource(row, _sciences.at(row.id).exp), row.donate}}});
    own.useDonation();
}

// Everything that can refuse stands before the first change to the science. The row belongs to the
// tables and the level stays the same here, so the reference holds for the whole method.
void GuildSciences::donate(Player& player, int id, int type) {
    const GuildScienceRow& row = openRowAsked(id);
    refuseUnless(!isFull(id), GUILD_TEXT::NO_NEED_TO_DONATE);
    payDonation(player, row, type);
    const Param& luck = systemParam(player.world, Params::DONATION_LUCK);
    // pair[1] is the weight in the draw and pair[0] the factor that is drawn.
    const int crit = player.world.random.pick(luck, [](const Param& pair) -> int { return pair[1]; })[0];
    int& exp = _sciences.at(id).exp;
    // Experience stops at the full amount, but funds and points don't: with 800 of 1000, a
    // schedule of 100 and a factor of 5, experience ends at 1000 while the contribution still
    // counts five times.
    exp = std::min(exp + row.schedule * crit, getFullExp(row));
    player.send(SC_SCIENCE_DONATE{SUCCESS, crit, id});
    _guild.addFunds(row.contribution * crit);
    player.state<Membership>().addPoints(row.contribution * crit);  // tells him of the funds too
    _guild.sendAll(SC_UPDATE_SCIENCE_DONATE{{describe(id)}});
    if (isFull(id))  // another one is recommended now
        for (const auto& [member, entry] : _guild.members()) tellAll(entry.player);
    player.world.announce(Deed::Donated{player, 1});
}

void GuildSciences::research(Player& player, int id) {
    const GuildScienceRow& row = openRowAsked(id);
    refuseUnless(!_researched, GUILD_TEXT::RESEARCH_RUNS);
    refuseUnless(isFull(id), GUILD_TEXT::NOT_READY_FOR_RESEARCH);
    _researched = id;
    _researchEnd = _guild.world.clock.seconds() + row.time;
    // The target level is fixed when research starts. If set() changes this science in the
    // meantime, it cancels the entry, so the errand can't overwrite the newer level later.
    _due = _guild.world.clock.at(_researchEnd, errand<&GuildSciences::set>(_guild, id, row.level + 1, 0));
    const std::vector<int> ids = recommended();
    _guild.sendAll(SC_RESEARCH_GUILD_SCIENCE{SUCCESS, id, _researchEnd, {ids.begin(), ids.end()}});
    _guild.state<GuildNews>().add(NEWS_TYPE::RESEARCH, {player.name, std::to_string(id)});
}

// Called by the clock when research ends, by the developers' command and when a lord's alliance is
// founded. A level without a row and negative experience are refused; too much experience is cut
// to what the level holds.
void GuildSciences::set(int id, int level, int exp) {
    const GuildScienceRow* row = _tables.find(id, level);
    refuseUnless(row && exp >= 0);
    _sciences.at(id) = {level, std::min(exp, getFullExp(*row))};
    // Research is cleared before the members are told, since tellAll() sends _researched and
    // _researchEnd along.
    if (id == _researched) {
        _guild.world.clock.cancel(_due);
        _researched = _researchEnd = 0;
    }
    for (const auto& [player, member] : _guild.members()) {
        tellAll(member.player);
        giveBonuses(member.player);
    }
}

// Builds the whole list anew and sets it under a single source, so it can be called after any
// change without adding up. The member must belong to this alliance, as the result of find() is
// used unchecked.
void GuildSciences::giveBonuses(Player& member) const {
    Bonuses::List bonuses;
    const auto add = [&](const std::vector<GuildEffect>& effects) {
        // Effects of the same type add up: 5 from one science and 3 from another give 8. Zero
        // values are skipped, so they leave no entry behind.
        for (const GuildEffect& effect : effects)
            if (effect.value) bonuses[effect.type] += effect.value;
    };
    for (const auto& [id, science] : _sciences) add(rowOf(id).effect_id);
    // The bonus of his position counts once the levels in the first rank add up to the office's
    // condition: levels 4, 4 and 3 make 11, enough for a condition of 10 but not of 12.
    int firstLevels = 0;
    for (const int id : _tables.ranks().begin()->second) firstLevels += _sciences.at(id).level;
    const auto* office = content(member.world).getConfig<GuildRankAttrRow>().find(_guild.find(member.id)->position);
    if (office && firstLevels >= office->condition) add(office->effect);
    member.state<Bonuses>().set(BonusSource::GuildScience, std::move(bonuses));
}

pt_guild_science_data GuildSciences::describe(int id) const {
    return {id, _sciences.at(id).level, id == _researched, _sciences.at(id).exp};
}

void GuildSciences::tellAll(Player& member) const {
    if (!member.isOnline()) return;
    const std::vector<int> ids = recommended();
    SC_GUILD_SCIENCE_INFO info{{}, _researched, _researchEnd, {ids.begin(), ids.end()}};
    for (const auto& [id, science] : _sciences) info.science_list.push_back(describe(id));
    member.send(info);
}

namespace {

// Looking and donating ask for no particular access; starting research passes
// ACCESS_GUILD_STUDY_SCIENCE.
GuildSciences& sciencesAsked(Player& player, int access = 0) {
    return guildAsked(player, access).state<GuildSciences>();
}

void onCSGuildScienceInfo(Player& player, const CS_GUILD_SCIENCE_INFO&) { sciencesAsked(player).tellAll(player); }

void onCSScienceDonate(Player& player, const CS_SCIENCE_DONATE& msg) {
    sciencesAsked(player).donate(player, msg.id, msg.type);
}

void onCSResearchGuildScience(Player& player, const CS_RESEARCH_GUILD_SCIENCE& msg) {
    sciencesAsked(player, ACCESS_GUILD_STUDY_SCIENCE).research(player, msg.id);
}

void onCSRecoverDonateFull(Player& player, const CS_RECOVER_DONATE_FULL&) {
    // Called just for its refusal, as the donations are kept with the player and not with the
    // alliance. The next check keeps him from paying for a refill when he already has the most.
    guildAsked(player);
    refuseUnless(player.state<Membership>().donations() < MOST_DONATIONS);
    pay(player, inCoins(DONATION_REFILL_PRICE));
    player.state<Membership>().refillDonations();
    player.send(SC_RECOVER_DONATE_FULL{SUCCESS});
}

void onCSRequestGuildAttr(Player& player, const CS_REQUEST_GUILD_ATTR&) {
    SC_REQUEST_GUILD_ATTR reply;
    for (const AttributeRow& row : content(player.world).getConfig<AttributeRow>())
        if (const auto value = player.state<Bonuses>().from(BonusSource::GuildScience, row.key))
            reply.attr_list.push_back({row.key, value});
    player.send(reply);
}

std::string setScience(Player& player, std::istream& words) {
    int id = 0, level = 0, exp = 0;
    if (!(words >> id >> level)) return "哪项联盟科技，几级？";
    // Experience may be left out: the extraction then fails and exp stays 0.
    words >> exp;
    sciencesAsked(player).set(id, level, exp);
    return "联盟科技已设置";
}

// Without an alliance the list is emptied, which is how a player loses these bonuses when he
// leaves.
void countBonuses(Player& player) {
    if (Guild* guild = guildOf(player)) return guild->state<GuildSciences>().giveBonuses(player);
    player.state<Bonuses>().set(BonusSource::GuildScience, {});
}

}  // namespace

void answerSciences(GameServer& server) {
    World& world = server.world();
    world.listen([](const Deed::GuildTold& deed) { deed.guild.state<GuildSciences>().tellAll(deed.player); });
    world.listen([](const Deed::Restored& deed) { countBonuses(deed.player); });
    world.listen([](const Deed::JoinedGuild& deed) { countBonuses(deed.player); });
    world.listen([](const Deed::LeftGuild& deed) { countBonuses(deed.player); });
    world.listen([](const Deed::GuildRankChanged& deed) { countBonuses(deed.player); });
    world.listen([](const Deed::NewDay& deed) { deed.player.state<Membership>().setCoinDonations(0); });
    world.state<Commands>().add("guildscience 101 2 8000", "设置联盟科技（编号、等级、经验）", setScience);
    server.on(onCSGuildScienceInfo);
    server.on(onCSScienceDonate, SC_SCIENCE_DONATE{.res = FAILURE});
    server.on(onCSResearchGuildScience, SC_RESEARCH_GUILD_SCIENCE{.res = FAILURE});
    server.on(onCSRecoverDonateFull, SC_RECOVER_DONATE_FULL{FAILURE});
    server.on(onCSRequestGuildAttr);
}

KEPT(Guild, GuildSciences)

}  // namespace corvanth
