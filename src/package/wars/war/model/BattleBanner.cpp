/*
 * Turns a stored mail into the banner that announces it, or into nothing if it merits none. The
 * row is looked up by kind and id and goes to the builder for its kind; each builder starts from
 * plainBanner and then adds its text and exceptions. Battle reports and activity mails can be
 * turned down, while a monster report that is found gets its banner. The player's settings do not
 * decide whether there is a banner, only whether showsBar is set.
 */
#include "package/wars/war/model/BattleBanner.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "package/common/gamesetting/model/GameSettingModel.h"
#include "package/people/email/model/EmailModel.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int TEXT_HUNTED = 10303, TEXT_ATTACKED_CITY = 10304, TEXT_ATTACKED = 10307, TEXT_SPIED = 10311,
              TEXT_WAS_ATTACKED = 10312, TEXT_HIT_BOSS = 10338;

bool isOn(int setting) { return model<GameSettingModel>().isOn(setting); }

// Works for any row with id, send_time and isWin. The picture and showsBar are defaults that
// ofReport may replace.
BattleBanner plainBanner(int kind, const auto& row) {
    BattleBanner banner;
    banner.kind = kind;
    banner.id = row.id;
    banner.time = row.send_time;
    banner.isWin = row.isWin();
    banner.picture = banner.isWin ? "battlewinbg2.png" : "battlefailedbg2.png";
    banner.showsBar = isOn(SET::FIGHT_REPORT_TIPS1);
    return banner;
}

Markup describe(const BattleReportListVo& row) {
    // Any other map type counts as a city here, and an attack on a city has a text without a
    // place.
    const int place = isResourceTile(row.map_type)     ? Texts::BATTLE_AT_FIELD
                      : row.map_type == STRONG_HOLD    ? Texts::STRONGHOLD
                      : row.map_type == GUILD_FORTRESS ? Texts::GUILD_FORTRESS
                                                       : Texts::BATTLE_AT_CITY;
    // Spying is tested first, so a spy report never gets an attack text.
    if (row.isSpyType()) return lang(TEXT_SPIED, row.target_name, lang(place));
    if (!row.isAttack()) return lang(TEXT_WAS_ATTACKED, row.getActorName(), lang(place));
    return place == Texts::BATTLE_AT_CITY ? lang(TEXT_ATTACKED_CITY, row.target_name)
                                          : lang(TEXT_ATTACKED, row.target_name, lang(place));
}

std::optional<BattleBanner> ofReport(const BattleReportListVo& row) {
    const bool isAtKnownPlace =
        isResourceTile(row.map_type) || isOneOf(row.map_type, {STRONG_HOLD, GUILD_FORTRESS, CITY});
    // The win-or-loss test governs the whole choice. A report with an outcome is raised for spying
    // or for a known place; one without is raised only if its tid is a banner activity template.
    const bool isRaised =
        row.isWin() || row.isLost() ? row.isSpyType() || isAtKnownPlace : isBannerActivityTemplate(row.tid);
    if (!isRaised) return std::nullopt;

    BattleBanner banner = plainBanner(REPORT_BATTLE, row);
    banner.text = describe(row);
    if (row.isSpyType()) banner.picture = row.isWin() ? "spysuccess.png" : "spyfailed.png";
    // An ordinary report follows TIPS3 at a city and TIPS1 elsewhere. A spy report follows TIPS2,
    // or TIPS3 as well at a city. So a spy report from a stronghold with only TIPS1 on has no bar.
    banner.showsBar = (row.isSpyType() && isOn(SET::FIGHT_REPORT_TIPS2)) ||
                      (row.map_type == CITY ? isOn(SET::FIGHT_REPORT_TIPS3) : banner.showsBar && !row.isSpyType());
    return banner;
}

BattleBanner ofMonster(const MonsterReportVo& row) {
    BattleBanner banner = plainBanner(REPORT_WILD, row);
    banner.text = lang(TEXT_HUNTED, row.getMonsterLevel(), row.getName());
    banner.monsterTile = row.getPosition();
    return banner;
}

std::optional<BattleBanner> ofBossMail(const MsgListVo& row) {
    if (!isBannerActivityTemplate(row.tid)) return std::nullopt;
    // The mail's first parameter names the boss. If it cannot be parsed, the default id is used,
    // and if no monster matches, the banner still appears with an empty name.
    const Id64 boss = Id64::parse(row.param.empty() ? "" : row.param.front().param).value_or(Id64{});
    const MonsterRow* monster = Game->Config.getConfig<MonsterRow>().find(static_cast<int>(boss.value));
    BattleBanner banner = plainBanner(MSG_ACTIVITY, row);
    banner.text = lang(TEXT_HIT_BOSS, monster ? lang(monster->name) : Markup());
    return banner;
}

}  // namespace

// The kind is checked before each search, so at most one lookup runs. An unknown kind or a missing
// row gives nullopt.
std::optional<BattleBanner> BattleBanner::of(int kind, int id) {
    const EmailModel& mails = model<EmailModel>();
    if (const auto* row = kind == REPORT_BATTLE ? mails.findBattleReport(id) : nullptr) return ofReport(*row);
    if (const auto* row = kind == REPORT_WILD ? mails.findMonsterReport(id) : nullptr) return ofMonster(*row);
    if (const auto* row = kind == MSG_ACTIVITY ? mails.findMailRow(kind, id) : nullptr) return ofBossMail(*row);
    return std::nullopt;
}

}  // namespace corvanth
