/*
 * Feeds made-up rows and reports to the mail code and compares what it answers, mostly without
 * tapping through screens. The fixture builds battle rows and merges them into the model as an
 * update from the server would, so a test can choose id, time, kind and place freely. The tests
 * cover how rows are merged and counted, how texts are filled, what a spy report reveals at each
 * level, how bonuses are ordered and when a banner appears.
 */
#include "config/ConfigManager.h"
#include "config/rows/ArmyRows.h"
#include "package/common/gamesetting/model/GameSettingModel.h"
#include "package/common/global/model/KingData.h"
#include "package/people/email/model/FightSides.h"
#include "package/people/email/model/SpyRow.h"
#include "package/wars/war/model/BattleBanner.h"
#include "tests/game/mail/PlayedMail.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

struct MailRules : PlayedMail {
    static pt_battle_report_data report(int id, int time, int tid = MAIL::CITY_ATTACK_WON, int place = CITY) {
        pt_battle_report_data row{};
        row.id = id;
        row.send_time = time;
        row.tid = tid;
        // The kind follows from the tid: values up to SPIED_FORT are spy reports, greater ones are
        // fights.
        row.subtype = tid <= MAIL::SPIED_FORT ? SPY_REPORT : FIGHT_REPORT;
        row.map_type = place;
        return row;
    }
    static EmailModel::Ids merge(std::vector<pt_battle_report_data> rows, int kind = REPORT_BATTLE) {
        // Each merge claims 2 unread of 9 in all, however few rows it brings, so the counts must
        // come from these numbers and not from the rows. The result holds the ids that the model
        // reports as new.
        return model<EmailModel>().updateMailList(kind, 2, 9, rows);
    }
};

TEST_F(MailRules, RowsAreMergedNewestFirstAndCountedDownWhenDeleted) {
    EmailModel& mails = model<EmailModel>();
    EXPECT_EQ(merge({report(1, 200), report(2, 100)}), (EmailModel::Ids{1, 2}));
    pt_battle_report_data read = report(1, 200);
    read.report_state = 1;
    // Row 1 is known already and comes back as read, so it is updated without being reported
    // again.
    EXPECT_EQ(merge({read, report(3, 100)}), EmailModel::Ids{3});
    // For this kind the model names no new ids, even though the row is new to it.
    EXPECT_TRUE(merge({report(4, 300)}, REPORT_ACTIVITY).empty());

    std::vector<int> order;
    for (const BattleReportListVo& row : mails.getBattleReports()) order.push_back(row.id);
    // Rows 2 and 3 have the same time of 100, and the greater id goes first.
    EXPECT_EQ(order, (std::vector{1, 3, 2}));
    // Two unread battle reports, two of the activity kind and the welcome mail that a new lord
    // finds.
    EXPECT_EQ(mailbox().isMainUIReddot().count, 2 + 2 + 1);

    // Id 77 was never loaded but still counts as deleted: 9 - 3 = 6. Of the others, row 1 was read
    // and row 2 unread, so the unread count falls by one, from 2 to 1.
    mails.delMail(REPORT_BATTLE, std::vector{1, 2, 77});
    EXPECT_EQ(mails.getCounts(REPORT_BATTLE).allNum, 6);
    EXPECT_EQ(mailbox().getUnreadNum(REPORT_BATTLE), 1);
}

TEST_F(MailRules, TextsAreFilledAndPlayersWordsEscaped) {
    using Mailbox = EmailController;
    // An alliance, a name with markup in it and one more word. With 1 as the last argument, the
    // first two melt into a single "[魏]&lt;b&gt;" for {0} and the third word becomes {1}; with 3,
    // each fills the place of its own number.
    const std::vector<pt_language_params> params{{"魏"}, {"<b>"}, {"x"}};
    SpyReportShareVo spied;
    spied.tid = MAIL::SPIED_CITY;
    // Types 1001 and 1003 are one type with 30 + 30 = 60 men and outweigh the 50 of 1101, while
    // the 999 of 1401 are traps.
    spied.army_list = {{1401, 999}, {1101, 50}, {1001, 30}, {1003, 30}};
    const std::pair<std::string, std::string> cases[] = {
        {Mailbox::getLang("{0}和{1}", {7}), "7和{1}"},
        {Mailbox::toMapName({}), ""},
        {Mailbox::toMapName(RES_COIN), "资源点"},
        {Mailbox::toMapName(0), "未定义地图类型:0"},
        {Mailbox::getNameFormt("<b>", "", GuildDefine::FARMER), "&lt;b&gt;"},
        {Mailbox::getNameFormt("孟德", "魏", GuildDefine::MASERT), "[魏][盟主]孟德"},
        {Mailbox::getDescByLangParams("{0}/{1}", params, 1), "[魏]&lt;b&gt;/x"},
        {Mailbox::getDescByLangParams("{0}/{2}", params, 3), "魏/x"},
        {Mailbox::getDes_SpySubtitle(MAIL::SPIED_CITY, "甲", "乙", CITY), "侦察了乙的城池"},
        {Mailbox::getDes_SpySubtitle(MAIL::ATTACK_WON, "甲", "乙", STRONG_HOLD), "你攻打了乙的据点"},
        {Mailbox::getDes_SpySubtitle(MAIL::DEFENCE_LOST, "甲", "乙", RES_WOOD), "甲攻打了我方的资源点"}};
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);

    // Two types, so one name: that of the first of the larger type. Traps do not count.
    const auto& soldiers = Game->Config.getConfig<SoldierRow>();
    ASSERT_EQ(soldiers.require(1001).type, soldiers.require(1003).type);
    EXPECT_TRUE(holds(Mailbox::getDes_SpyContentTitle(spied), ">" + lang(soldiers.require(1001).name) + "<"));

    // None of these may be followed: the values are empty, too short, not a number where one is
    // needed, or begin with 2 where a place begins with 1.
    for (std::string_view value : {"", "1", "1|120", "1|120|x", "2|120|45"})
        Mailbox::handleEmailTouchEvent(value, [value] { ADD_FAILURE() << "followed " << value; });
}

TEST_F(MailRules, ASpyReportTellsMoreWithEachLevel) {
    SpyReportShareVo report;
    report.tid = MAIL::SPIED_CITY;
    report.map_type = CITY;
    report.name = "孟德";
    report.city_defense = 5;
    report.max_city_defense = 9;
    report.army_list = {{1401, 7}, {1001, 100}};
    report.help_list = {{"元让", 3, {}, {{1001, 20}}}};
    // Keeps a reference to the report, so the change of map_type further down takes effect in the
    // last call.
    const auto told = [&report](int level) {
        report.beacon_lv = level;
        std::string lines;
        for (const SpyRow& row : getSpyRows(report))
            if (row.kind == SpyRow::Kind::Heading || row.kind == SpyRow::Kind::SubLine ||
                row.kind == SpyRow::Kind::ListTitle)
                lines += row.text + " ";
        return lines;
    };
    EXPECT_EQ(told(0), "城防值??? 守军??? 援军总数??? ");
    // The first garrison figure is the sum of 100 own soldiers and 20 of the helper, and the two
    // parts follow it. The 7 traps are in neither.
    EXPECT_EQ(told(8), "可掠夺资源 城防值(≈5/9) 守军(≈120) 守军(≈100) 援军总数(≈20) 援军总数(≈20) 陷阱总数(≈7) ");
    // At this level the totals are exact, but the numbers within the helper's own army are still
    // estimates.
    EXPECT_EQ(told(20),
              "可掠夺资源 城防值(5/9) 守军(120) 守军(100) 援军总数(20) 士兵(100) 援军总数(≈20) 士兵(≈20) "
              "陷阱总数(7) ");
    report.map_type = RES_COIN;
    // A resource field has no walls, traps or stores to tell of, so those lines are gone; the
    // highest level adds the military science.
    EXPECT_EQ(told(28), "守军(120) 守军(100) 援军总数(20) 士兵(100) 援军总数(20) 士兵(20) 军事科技 ");
}

TEST_F(MailRules, BonusesOnlyTheEnemyHadComeLastAndTheEleventhIsFolded) {
    FightReportShareVo report{};
    report.tid = MAIL::CITY_DEFENCE_WON;
    report.sub_type = AT_CITY;
    report.attack_data.name = "孟德", report.defend_data.name = "玄德";
    // Values are hundredths of a percent: 1234 is shown as 12.34% and 5 as 0.05%. The reader is
    // the defender, so these are the enemy's figures and stand on the right.
    report.attack_data.attr_list = {{KING_STONE_CAR_HP, 5}, {KING_SHIELD_ATTACK, 1234}};
    // Ten bonuses of the own side fill the visible list. The one that only the attacker has
    // becomes the eleventh and goes into the folded part, with a dash in place of an own figure.
    for (int i = 0; i < 10; ++i) report.defend_data.attr_list.push_back({SPY_REPROT_TECH_PRIORITY[i], 100});
    report.defend_data.help_list = {{"元让", {{3005, 10, 0, 1, {}}}, {{1001, 20, 3, 2, 1, 0}}}};
    player().send(report);
    settle();
    slideOver();

    constexpr std::string_view PAGE = "EmailFightCityShareView";
    EXPECT_TRUE(
        text(PAGE, "lv_bonuses").starts_with("+1.00% " + kingData().getAttrName(KING_SHIELD_ATTACK) + " +12.34%"));
    EXPECT_FALSE(shows(PAGE, "lv_moreBonuses"));
    scrollTo(PAGE, 1500);
    tap(PAGE, "btn_moreattr");
    look("mail-allies");
    EXPECT_EQ(text(PAGE, "lv_moreBonuses"), "—— " + kingData().getAttrName(KING_STONE_CAR_HP) + " +0.05%");
    EXPECT_TRUE(holds(text(PAGE, "wt_ownTroops"), "元让"));
}

TEST_F(MailRules, TheBannerFollowsThePlaceAndTheSettings) {
    // NO_BAR is a banner that exists but must not show its bar at the bottom, which differs from
    // having none at all.
    enum Shown { NO_BANNER, NO_BAR, BAR };
    const struct {
        int tid, place, switchedOff;
        Shown shown;
    } cases[] = {{MAIL::ATTACK_WON, GUILD_WOOD, 0, NO_BANNER},
                 {MAIL::CITY_WAS_SPIED, CITY, 0, NO_BANNER},
                 {MAIL::SPIED_PLACE, GUILD_WOOD, 0, BAR},
                 {MAIL::SPIED_PLACE, RES_WOOD, SET::FIGHT_REPORT_TIPS2, NO_BAR},
                 {MAIL::SPIED_CITY, CITY, SET::FIGHT_REPORT_TIPS2, BAR},
                 {MAIL::ATTACK_WON, RES_WOOD, SET::FIGHT_REPORT_TIPS1, NO_BAR},
                 {MAIL::CITY_ATTACK_WON, CITY, SET::FIGHT_REPORT_TIPS1, BAR},
                 {MAIL::CITY_ATTACK_WON, CITY, SET::FIGHT_REPORT_TIPS3, NO_BAR}};
    for (const auto& [tid, place, switchedOff, shown] : cases) {
        // All three settings are written in each round, so nothing is left over from the case
        // before.
        for (int setting : {SET::FIGHT_REPORT_TIPS1, SET::FIGHT_REPORT_TIPS2, SET::FIGHT_REPORT_TIPS3})
            model<GameSettingModel>().setGameSetting(setting, setting == switchedOff ? SET::OFF : SET::ON);
        // The same id is merged again each time and replaces the row, so the banner is made from
        // the current case.
        merge({report(1, 0, tid, place)});
        const auto banner = BattleBanner::of(REPORT_BATTLE, 1);
        EXPECT_EQ(!banner ? NO_BANNER : banner->showsBar ? BAR : NO_BAR, shown) << tid << " at " << place;
    }

    // Dated one second before the login, so it counts as old news, even though it arrives now.
    player().send(SC_UPDATE_REPORT_BATTLE{REPORT_BATTLE, 1, 2, {report(2, SERVER_TIME - 1)}});
    settle();
    EXPECT_FALSE(isOpen("BattleResultView")) << "it happened before this login";
}

}  // namespace
}  // namespace corvanth
