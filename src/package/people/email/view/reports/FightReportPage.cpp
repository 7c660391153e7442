/*
 * Draws a battle report with the own side on the left and the enemy on the right, for the reader's
 * own reports and for shared ones. Both screens only prepare the report and its place and then
 * call showReport. That arranges the data as FightSides, shows title and banner, and goes on to
 * heads, losses, spoils, heroes, bonuses and troops unless the mail is the one for a repelled
 * attack. Pictures for attacker and defender follow the role of a side, not its position.
 */
#include "package/people/email/view/reports/FightReportPage.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/people/email/EmailController.h"
#include "package/people/email/model/FightSides.h"
#include "package/people/email/model/MapLink.h"
#include "package/people/email/view/reports/ReportWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using namespace EmailDefine;
using Outcome = pt_fight_result_data;

constexpr int TEXT_TOOK_PART = 16071, TEXT_DEAD = 16072, TEXT_WOUNDED = 16073, TEXT_ALIVE = 16074,
              TEXT_TRAPS_LOST = 16075, TEXT_DEAD_TO_WOUNDED = 16076, TEXT_WOUNDED_TO_ALIVE = 16077;
constexpr int TEXT_SITE = 514022, TEXT_AT = 514023, TEXT_MORE_BONUSES = 514025;
constexpr int TEXT_MONSTER_REWARD = 10112, TEXT_POWER = 16070, TEXT_GAINED = 16078, TEXT_LOST = 16079;
constexpr std::ptrdiff_t BONUSES_SHOWN = 10;
constexpr float TURN_UNFOLDED = -90, TURN_FOLDED = 180;

// Pairs a label with a member of the result, so one row can read the same figure from both sides.
// The colour applies to both numbers.
struct LossRow {
    int label;
    int32 Outcome::*figure;
    nx::ColourValue color = ColorUtil::YELLOW;
};
// The rows appear in this order. A further figure needs only a line here, as showLosses walks the
// whole table.
constexpr LossRow LOSS_ROWS[] = {
    {TEXT_TOOK_PART, &Outcome::army_num},
    {TEXT_DEAD, &Outcome::dead_num, ColorUtil::RED},
    {TEXT_WOUNDED, &Outcome::wound_num},
    {TEXT_ALIVE, &Outcome::live_num},
    {TEXT_TRAPS_LOST, &Outcome::trap_dec},
    {TEXT_DEAD_TO_WOUNDED, &Outcome::dead_to_wound},
    {TEXT_WOUNDED_TO_ALIVE, &Outcome::wound_to_live},
};

// Makes the figure a loss whichever sign it comes with: 500 and -500 both give -500, and 0 stays
// 0.
int powerChange(const Outcome& result) { return result.fight > 0 ? -result.fight : +result.fight; }

// A side without the bonus gets a dash, while a bonus of 0 is still printed as a percentage. A
// value of 1234 reads +12.34%.
void showBonus(Cell row, const FightSides::Bonus& bonus) {
    const auto text = [](std::optional<int> value) { return value ? "+" + percentText(*value) : "——"; };
    row.setText("lab_label", kingData().getAttrName(bonus.attribute));
    row.setText("lab_own", text(bonus.own));
    row.setText("lab_enemy", text(bonus.enemy));
}

// A soldier id missing from the config leaves only the name empty; the counts are shown all the
// same.
void showTroopRow(Cell row, const pt_fight_army_data& troop) {
    const SoldierRow* soldier = Game->Config.getConfig<SoldierRow>().find(troop.id);
    row.setText("lab_soldier",
                soldier ? std::to_string(soldier->lv) + lang(Texts::LEVEL_SUFFIX) + lang(soldier->name) : "");
    row.setText("lab_num", troop.num.value());
    row.setText("lab_kill", troop.kill_num.value());
    row.setText("lab_wound", troop.wound_num.value());
    row.setText("lab_dead", troop.dead_num.value());
    row.setText("lab_saved", troop.dead_to_wound.value());
}

// The state is kept in the click handler alone: each call binds a new one that holds the opposite
// value. The cell is captured by copy, so the handler doesn't depend on the caller's variable.
void unfoldGroup(Cell group, bool isUnfolded) {
    group.setVisible("lv_parties", isUnfolded);
    group.get("img_fold").setRotation(isUnfolded ? TURN_UNFOLDED : TURN_FOLDED);
    group.bindClick("btn_show", [group, isUnfolded] { unfoldGroup(group, !isUnfolded); });
}

// The side's leader and his allies.
void showTroopGroup(Cell group, const pt_fight_side_data& side, bool isAttacker) {
    const std::string_view bar = isAttacker ? "email_spy_barbg1.png" : "email_spy_barbg2.png";
    group.setImage("img_bar", bar);
    group.setImage("img_downbg", isAttacker ? "email_report_redbg.png" : "email_report_bluebg.png");
    group.setText("lab_leader", side.name);

    // The leader becomes the first party, in the same form as his helpers, so one callback can
    // draw them all. With two helpers there are three parties, and only index 0 goes without the
    // ally bar because the group's own bar names him.
    std::vector<pt_fight_help_data> parties{{side.name, side.hero_list, side.army_list}};
    parties.insert(parties.end(), side.help_list.begin(), side.help_list.end());
    group.showList("lv_parties", parties, [bar](Cell party, const pt_fight_help_data& force, int index) {
        party.setVisible("img_allybar", index > 0);
        party.setImage("img_allybar", bar);
        party.setText("lab_ally", force.name);
        showReportHeroes(party.cell("wt_heroes"), force.hero_list);
        party.showList("lv_troops", force.army_list, showTroopRow);
    });
    // Each group starts unfolded. The call is needed for the button too, since it binds the first
    // click.
    unfoldGroup(group, true);
}

}  // namespace

// The place only supplies the map name in the title. It is passed separately because the two
// screens get it from different fields.
void FightReportPage::showReport(const FightReportShareVo& report, int place) {
    const MailRow& mail = Game->Config.getConfig<MailRow>(report.tid);
    const FightSides fight(report);
    setText("lab_title", EmailController::getLang(mail.content_title, {EmailController::toMapName(place)}));
    showMapLinks(*this, "rlab_site", lang(TEXT_SITE, MapLink::to({report.x, report.y})));
    setText("lab_time", TimeUtil::getTimeDescToMail(report.send_time));
    setText("rlab_content", mail.content);
    showBanner(fight);

    // For this mail only title, site, time, text and banner are shown. The return leaves the
    // widgets in the hidden details unfilled.
    const bool isTold = report.tid != MAIL::ATTACK_REPELLED;
    setVisible("wt_details", isTold);
    if (!isTold) return;
    showHeads(fight);
    showLosses(fight);
    showSpoils(fight);
    showReportHeroes(cell("wt_ownHeroes"), fight.own.hero_list);
    showReportHeroes(cell("wt_enemyHeroes"), fight.enemy.hero_list);
    showBonuses(fight);
    // One side attacks and the other defends, so the enemy's flag is the negation of the own one.
    showTroopGroup(cell("wt_ownTroops"), fight.own, fight.isAttacker);
    showTroopGroup(cell("wt_enemyTroops"), fight.enemy, !fight.isAttacker);
}

void FightReportPage::showBanner(const FightSides& fight) {
    setImage("item_banner", fight.hasWon ? "jpg/email/fight_report_win.jpg" : "jpg/email/fight_report_lose.jpg");
    setImage("img_result", fight.hasWon ? "email_bg_sub_win.png" : "email_bg_sub_lose.png");
    // Without heroes the number is 0, which makes the picture icons/hero/bust_0.png. The check
    // must come first because front() on an empty list is undefined.
    const int hero = fight.own.hero_list.empty() ? 0 : +fight.own.hero_list.front().id;
    setImage("img_bust", "icons/hero/bust_" + std::to_string(hero) + ".png");
}

// The background is mirrored left to right when the own side defends, since that side stays on the
// left in either role.
void FightReportPage::showHeads(const FightSides& fight) {
    get("img_bannerbg").setScale(fight.isAttacker ? 1 : -1, 1);
    showHead(cell("wt_own"), fight.own, fight.isAttacker);
    showHead(cell("wt_enemy"), fight.enemy, !fight.isAttacker);
}

void FightReportPage::showHead(Cell head, const pt_fight_side_data& side, bool isAttacker) {
    head.setImage("img_head", PathUtil::getHeadIcon(1));
    head.setImage("img_role", isAttacker ? "email_fight.png" : "email_defend.png");
    // The team mark stands for helpers, so a side that fought alone has none.
    head.setVisible("img_team", !side.help_list.empty());
    head.setText("rlab_name", EmailController::getNameFormt(side.name, side.guild_name));
    showMapLinks(head, "rlab_pos", lang(TEXT_AT, MapLink::to({side.x, side.y})));
}

void FightReportPage::showLosses(const FightSides& fight) {
    // Copies, which the row callback captures by value, so it holds no reference to fight, a local
    // of showReport.
    const Outcome own = fight.own.army_res, enemy = fight.enemy.army_res;
    const Cell power = cell("wt_power");
    power.setText("lab_label", lang(TEXT_POWER));
    power.setText("lab_own", powerChange(own));
    power.setText("lab_enemy", powerChange(enemy));
    showList("lv_losses", LOSS_ROWS, [own, enemy](Cell row, const LossRow& loss) {
        row.setText("lab_label", lang(loss.label));
        row.setText("lab_own", std::to_string((own.*loss.figure).value()), loss.color);
        row.setText("lab_enemy", std::to_string((enemy.*loss.figure).value()), loss.color);
    });
}

// The same amounts are shown under either heading: gained if the own side won, lost if it didn't.
// The monster reward is a section of its own and disappears when its list is empty.
void FightReportPage::showSpoils(const FightSides& fight) {
    setVisible("wt_resources", fight.isAboutResources());
    setText("wt_resources/lab_section", lang(fight.hasWon ? TEXT_GAINED : TEXT_LOST));
    showReportResources(cell("wt_resources"), fight.report.get_res, Common::getMoneyUnit2);

    const std::vector<AwardLine> reward = fight.getMonsterReward();
    setVisible("wt_reward", !reward.empty());
    setText("wt_reward/lab_section", lang(TEXT_MONSTER_REWARD));
    showRewards(*this, "lv_reward", reward);
}

void FightReportPage::showBonuses(const FightSides& fight) {
    const std::vector<FightSides::Bonus> bonuses = fight.compareBonuses();
    // Both arguments of std::min must have one type, which is why the limit is a signed ptrdiff_t
    // like the result of ssize. Of 13 bonuses 10 go into the first list and 3 into the second; of
    // 4 all go into the first and the button is hidden. Without the minimum, first() would reach
    // past the end of a short list.
    const std::size_t shown = std::min(BONUSES_SHOWN, std::ssize(bonuses));
    showList("lv_bonuses", std::span(bonuses).first(shown), showBonus);
    showList("lv_moreBonuses", std::span(bonuses).subspan(shown), showBonus);
    setVisible("btn_moreattr", bonuses.size() > shown);
    // Starts each report folded, whatever the last one was left at, and gives the button its text
    // and first click.
    unfoldBonuses(false);
}

// Works like unfoldGroup: the handler holds the next state, so no field has to remember it.
void FightReportPage::unfoldBonuses(bool isUnfolded) {
    setVisible("lv_moreBonuses", isUnfolded);
    setText("btn_moreattr", lang(isUnfolded ? Texts::FOLD : TEXT_MORE_BONUSES));
    bindClick("btn_moreattr", [this, isUnfolded] { unfoldBonuses(!isUnfolded); });
}

// The row that followReport returns completes the report and tells the place. Sharing is offered
// on this screen only; the shared one calls showAsShared instead.
void EmailFightCityView::active(const FightReportVo& report) {
    const pt_battle_report_data& row = followReport(report.id);
    offerShare(FIGHT_REPORT);
    showReport(report.withRow(row), row.map_type);
}

void EmailFightCityShareView::active(const FightReportShareVo& report) {
    showAsShared();
    // Translates the report's sub type into the place that showReport expects. A resource maps to
    // ANY_RESOURCE because the sub type doesn't tell which one, and everything else that is not a
    // city counts as a stronghold.
    showReport(report, report.sub_type == AT_CITY ? CITY : report.sub_type == AT_RESOURCE ? ANY_RESOURCE : STRONG_HOLD);
}

}  // namespace corvanth
