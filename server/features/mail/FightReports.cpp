// The reports of a fight, one for each player in it, and those of the hospital.
#include "server/Saving.h"
#include "server/features/king/Allegiance.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/mail/ReportParts.h"
#include "server/features/mail/Writers.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// Tells whether the latest Hospitalized deed already led to a letter. onHospitalized sets it and
// reportCityWounded reads it, so that the defence of a city does not bring two letters about the
// same wounded. This needs the Hospitalized deed to come before the BattleFought deed of the same
// fight.
struct LastAdmission {
    bool isReported = false;
    SAVED(isReported)
};

std::vector<pt_fight_army_data> troopsOf(const Party& party) {
    std::vector<pt_fight_army_data> troops;
    for (const Squad& squad : party.squads)
        troops.push_back({squad.soldier, squad.num, squad.kills, squad.wounded, squad.dead, squad.saved});
    return troops;
}

void name(pt_fight_side_data& record, Player& player) {
    record.id = player.id;
    record.name = player.name;
    record.guild_name = player.state<Allegiance>().tag;
}

// Begins with the name and tile of the site, so that a side without parties still has something to
// show, then lets the first party, the leader, replace them if it is a player's.
pt_fight_side_data describe(World& world, const Side& side, const Site& site) {
    pt_fight_side_data record{};
    record.name = nameOf(world, site);
    record.x = site.tile.x;
    record.y = site.tile.y;
    // Must stay ahead of front(), which is undefined for an empty list.
    if (side.parties.empty()) return record;

    const Party& leader = side.parties.front();
    // For a leader who is a player, name() replaces this id with his own.
    record.id = {leader.monster};
    if (leader.player) {
        name(record, *leader.player);
        record.x = leader.home.x;
        record.y = leader.home.y;
    }
    record.hero_list = leader.heroes;
    record.army_list = troopsOf(leader);
    // These figures cover the whole side, while army_list above holds the leader's squads and
    // help_list those of his allies.
    record.army_res = {.fight = side.powerLost(),
                       .army_num = side.sum(&Squad::num),
                       .dead_num = side.sum(&Squad::dead),
                       .wound_num = side.sum(&Squad::wounded),
                       .live_num = side.survivors(),
                       .trap_dec = side.trapsLost(),
                       .dead_to_wound = side.sum(&Squad::saved),
                       .wound_to_live = side.sum(&Squad::recovered)};

    for (const auto& [attribute, value] : leader.bonuses)
        if (value > 0) record.attr_list.push_back({attribute, value});
    // The leader is told apart by address, which works because the loop takes references into the
    // same list. An ally without a player bears the name of the site.
    for (const Party& ally : side.parties)
        if (&ally != &leader)
            record.help_list.push_back(
                {ally.player ? ally.player->name : nameOf(world, site), ally.heroes, troopsOf(ally)});
    return record;
}

// The id is left empty here; Letter::tellWhole fills it in when the report is sent.
SC_FIGHT_REPORT reportAt(const Site& site) {
    SC_FIGHT_REPORT report{};
    report.sub_type = site.isCity() ? AT_CITY : site.isField() ? AT_RESOURCE : ELSEWHERE;
    report.x = site.tile.x;
    report.y = site.tile.y;
    return report;
}

int templateFor(const Deed::BattleFought& deed, const Player& reader, bool isAttacker) {
    using namespace MAIL;
    // The reader has won when the outcome matches his side: if attackersWon is false, a defender
    // compares false with false and has won.
    const bool hasWon = deed.result.attackersWon == isAttacker;
    if (deed.isSiege() && isAttacker) return hasWon ? CITY_ATTACK_WON : CITY_ATTACK_LOST;
    // The city's owner alone gets the city defence texts. Others who defended it fall through to
    // the plain defence ones.
    if (deed.isSiege() && deed.site.owner == &reader) return hasWon ? CITY_DEFENCE_WON : CITY_DEFENCE_LOST;
    if (isAttacker) return hasWon ? ATTACK_WON : ATTACK_LOST;
    return hasWon ? DEFENCE_WON : DEFENCE_LOST;
}

// Needs a party with a player. Of 1000 troops with 200 wounded and 50 dead, the last figure of
// army_info is 750.
void reportHunt(const Party& hunter, const Site& site, bool hasWon) {
    const std::int64_t troops = hunter.sum(&Squad::num), wounded = hunter.sum(&Squad::wounded);
    pt_monster_report_data report{};
    report.res = hasWon ? MONSTER_BEATEN : MONSTER_PREVAILED;
    report.monster_tid = site.tid;
    report.x = site.tile.x;
    report.y = site.tile.y;
    report.army_info = {hunter.powerLost, troops, wounded, troops - wounded - hunter.sum(&Squad::dead)};
    report.first_item_list = toItems(hunter.firstAward);
    report.item_list = toItems(hunter.award);
    hunter.player->state<Mailbox>().deliver(REPORT_WILD, {std::move(report)});
}

// A single death is enough to choose the text about the full hospital. The leading 0 is the id,
// which is set on sending.
void reportAdmission(Player& player, std::int64_t admitted, std::int64_t died) {
    pt_battle_report_data row{};
    row.tid = died > 0 ? MAIL::HOSPITAL_FULL : MAIL::WOUNDED_ADMITTED;
    row.target_id = player.id;
    row.map_type = CITY;
    deliverReport(player, {row, SC_HOSPITAL_REPORT{0, admitted, died}});
}

// The hospital writes when it runs out of beds, and after the defence of the city; a march's wounded stand in its
// report.
void onHospitalized(const Deed::Hospitalized& deed) {
    // Written at every hospitalization, also without deaths, so that an earlier full hospital does
    // not silence the letter after a later defence.
    deed.player.state<LastAdmission>().isReported = deed.died > 0;
    if (deed.died > 0) reportAdmission(deed.player, deed.admitted, deed.died);
}

// Speaks up for the case onHospitalized passes over: with 300 wounded and no deaths the letter
// comes from here, while with 40 deaths it has already gone out.
void reportCityWounded(const Party& lord) {
    const std::int64_t wounded = lord.sum(&Squad::wounded);
    if (wounded > 0 && !lord.player->state<LastAdmission>().isReported) reportAdmission(*lord.player, wounded, 0);
}

void onBattleFought(const Deed::BattleFought& deed) {
    const Site& site = deed.site;
    const FightResult& result = deed.result;
    // Hunts of these two monster types end here with a report for each hunter and no battle
    // report.
    if (site.isMonster(SceneDefine::MONSTER_TYPE::NORMAL) || site.isMonster(SceneDefine::MONSTER_TYPE::ELITE)) {
        for (const Party& hunter : result.attackers.parties) reportHunt(hunter, site, result.attackersWon);
        return;
    }
    // The city's lord must be the first of the defenders, since both that party and its player are
    // relied on.
    if (site.isCity()) reportCityWounded(result.defenders.parties.front());

    Player& leader = *result.attackers.parties.front().player;
    // Built once and copied into each letter. Only the loot differs between readers, so get_res
    // must be set anew for each of them before the copy is made.
    SC_FIGHT_REPORT report = reportAt(site);
    report.attack_data = describe(leader.world, result.attackers, site);
    report.defend_data = describe(leader.world, result.defenders, site);
    for (const bool isAttacker : {true, false}) {
        for (const Party& party : (isAttacker ? result.attackers : result.defenders).parties) {
            // Parties without a player, such as monsters, have no mailbox.
            if (!party.player) continue;
            const int tid = templateFor(deed, *party.player, isAttacker);
            report.get_res = toResourceRecord(party.loot);
            deliverReport(*party.player, {reportRow(tid, *party.player, leader, site, isAttacker), report});
        }
    }
}

// No sides are at hand here, so the report holds names without armies. The attacker is both reader
// and leader, and the site may have no owner.
void onRepelled(const Deed::Repelled& deed) {
    Player& attacker = deed.attacker;
    SC_FIGHT_REPORT report = reportAt(deed.site);
    name(report.attack_data, attacker);
    if (deed.site.owner) name(report.defend_data, *deed.site.owner);
    deliverReport(attacker, {reportRow(MAIL::ATTACK_REPELLED, attacker, attacker, deed.site, true), report});
}

}  // namespace

void sendFightReports(World& world) {
    world.listen(onBattleFought);
    world.listen(onRepelled);
    world.listen(onHospitalized);
}

KEPT(Player, LastAdmission)

}  // namespace corvanth
