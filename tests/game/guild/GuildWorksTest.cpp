// What members do together: help, donations, research and the board.
#include "package/land/building/BuildController.h"
#include "platform/device/Device.h"
#include "platform/widget/ListView.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/features/city/City.h"
#include "tests/game/guild/PlayedGuild.h"

namespace corvanth {
namespace {

// Plays the cooperation of an alliance from both sides: the player taps through the screens, while
// further members speak to the same server by messages. The tests then compare what the screens
// and the client's models show with the state the server holds for each player. Every test starts
// from a freshly founded alliance with its hall open, and waits with settle, run or pass until an
// effect can be seen.
constexpr const char *HELP = "GuildHelpView", *SCIENCES = "GuildScienceView", *DONATE = "GuildDonateView";
constexpr const char* BOARD = "GuildMsgView";

struct GuildWorks : PlayedGuild {
    GuildWorks() { found(); }

    // Gives the plot.
    int upgradePalace(Player& owner) {
        City& city = owner.state<City>();
        city.grow(8);
        // Far more than the upgrade costs, so that only the rules of building can refuse it.
        for (const MoneyType type : {MoneyType::Wood, MoneyType::Food}) owner.state<King>().gain(type, 10'000'000);
        const int land = city.landOf(BUILD_TYPE::King);
        EXPECT_TRUE(owner.ask(CS_BUILD_OPERATION{land, BUILD_OPERATION::LevelUp}));
        settle();
        return land;
    }
    // Needs a running job on the plot: the pointer from jobAt is followed unchecked. Once an
    // upgrade has finished, this must not be called for it.
    static int endOf(Player& owner, int land) { return owner.state<City>().jobAt(land)->end; }
};

TEST_F(GuildWorks, HelpShortensAnUpgradeBothWays) {
    OtherPlayer& other = addMember("赵二");
    back();
    const int land = upgradePalace(player()), end = endOf(player(), land);
    ctrl<BuildController>().clickOneBuildHeadIcon(*model<BuildModel>().getBuildVo(land));
    settle();
    EXPECT_EQ(lastToast(), "已向盟友求助");
    EXPECT_EQ(int{other.messages().last<SC_HELP_SAMPLE_INFO>().num}, 1);
    other.say(CS_HELP_ALL{});
    const int saved = end - endOf(player(), land);
    EXPECT_GT(saved, 0);
    // The same member helps a second time. The end stays at end - saved, since one member's help
    // counts once for a job.
    other.say(CS_HELP_ALL{});
    EXPECT_EQ(endOf(player(), land), end - saved);

    // The plot returned here is dropped and land is used for both cities, which relies on the
    // palace standing on the same plot for everybody.
    upgradePalace(other.player());
    other.say(CS_ASK_HELP{HELP_TYPE::Levup, land});
    EXPECT_EQ(text("MainUIBottomView", "btnUnion"), "联盟 21");
    tap("MainUIBottomView", "btnUnion");
    tap(HALL, "btn_help");
    ASSERT_EQ(rowCount(HELP, "pgv1"), 2);
    // The player's own request is listed too, but he cannot help himself. Row 1 is the other
    // member's.
    EXPECT_FALSE(shows(row(HELP, "pgv1", 0), "btn_help"));
    EXPECT_EQ(text(row(HELP, "pgv1", 1), "rlab_des"), "帮我把王城建到9级");
    tap(row(HELP, "pgv1", 1), "btn_help");
    // Compared with the player's own figures. This holds because both palaces start from the same
    // level and no pass lies between the two upgrades.
    EXPECT_EQ(endOf(other.player(), land), end - saved);
    EXPECT_EQ(rowCount(HELP, "pgv1"), 1);
    // Only the player's own request is left, and there is nobody else for the button to help.
    EXPECT_FALSE(widget(HELP, "btn_helpAll").getEnabled());

    OtherPlayer& third = addMember("钱三");
    upgradePalace(third.player());
    third.say(CS_ASK_HELP{HELP_TYPE::Levup, land});
    tap(HELP, "btn_helpAll");
    EXPECT_EQ(endOf(third.player(), land), end - saved);
    // Earned by the two helps he gave, one from a row and one with the button for all.
    EXPECT_EQ(kingData().guild.guildIntegral, 20);
    // Goes to the end the upgrade had before any help. The shortened job is over by then, so his
    // own request leaves the list as well.
    pass(end - SERVER_TIME);
    EXPECT_TRUE(shows(HELP, "wt_nil"));
    back();  // the monarch has risen with his palace
    look("GuildHelpView-empty");
}

TEST_F(GuildWorks, TheMainScreenOffersToHelpAllWhileSomebodyAsks) {
    constexpr const char* CORNER = "MainUIBottomRightCityView";
    OtherPlayer& other = addMember("赵二");
    back();
    EXPECT_FALSE(shows(CORNER, "btn_unionHelp"));
    const int land = upgradePalace(other.player()), end = endOf(other.player(), land);
    other.say(CS_ASK_HELP{HELP_TYPE::Levup, land});
    tap(CORNER, "btn_unionHelp");
    // One tap on the corner button gives the help without opening the list, and the button goes
    // away with the last open request.
    EXPECT_LT(endOf(other.player(), land), end);
    EXPECT_FALSE(shows(CORNER, "btn_unionHelp"));
}

TEST_F(GuildWorks, RunningWorkMayAskOnlyWhileThePlayerIsAMember) {
    const int land = upgradePalace(player());
    // Asks while still in the first alliance. The final check thus also shows that a request made
    // there does not stop the same job from being offered for help in the next one.
    player().ask(CS_ASK_HELP{HELP_TYPE::Levup, land});
    player().ask(CS_GUILD_QUIT{});
    settle();
    EXPECT_FALSE(model<BuildModel>().getBuildVo(land)->getCanAskHelp());
    found();
    EXPECT_TRUE(model<BuildModel>().getBuildVo(land)->getCanAskHelp());
}

TEST_F(GuildWorks, StarsFillOneAfterTheOtherEachWithItsResource) {
    struct Case {
        int level, exp;
        // A star begun but not full counts as a half: 10000 fills the first star with 8000 and
        // leaves 2000 of the second's 8000, which shows as 1.5.
        float shown;
        int inStar, ofStar;
        MoneyType resource;
    };
    // The stars of level 0 take 8000, 8000 and 24000, so 16000 shows two full stars and 40000 all
    // three. When all are full, the progress reads 0 and the size of the last star stays. The
    // resource changes with the star being filled: food, wood, then food again.
    for (const Case& c : {Case{0, 0, 0, 0, 8000, MoneyType::Food}, Case{0, 10000, 1.5f, 2000, 8000, MoneyType::Wood},
                          Case{0, 16000, 2, 0, 24000, MoneyType::Food}, Case{0, 40000, 3, 0, 24000, MoneyType::Food},
                          Case{10, 0, 3, 0, 48000, MoneyType::Food}}) {
        gm("guildscience 101 " + std::to_string(c.level) + " " + std::to_string(c.exp));
        const GuildScienceVo& science = *model<GuildModel>().getGuildScienceVoById(101);
        EXPECT_EQ(
            std::tuple(science.getStar(), science.getStarExp().exp, science.getStarExp().next, science.getResType()),
            std::tuple(c.shown, c.inStar, c.ofStar, c.resource))
            << c.exp;
    }
}

TEST_F(GuildWorks, DonationsRunDryComeBackAndAreRefilled) {
    tap(HALL, "btn_doante");
    tap(row(SCIENCES, "lv1", "联盟屯田"), "lab_name");
    // Uses up all twenty donations, one for each tap.
    for (int times = 0; times < 20; ++times) tap(DONATE, "btn_res");
    EXPECT_EQ(text(DONATE, "lab_left"), "0/20");
    // Each unit of alliance money earned goes with 8 points of progress in the science.
    EXPECT_EQ(kingData().guild.guildMoney * 8, model<GuildModel>().getGuildScienceVoById(101)->getExp());
    // One donation comes back in 1200 seconds.
    pass(1200);
    EXPECT_EQ(text(DONATE, "lab_left"), "1/20");
    look("GuildDonated");
    tap(DONATE, "btn_res");
    // Noted once the returned donation is spent, so that the difference below holds only the
    // refill and the donation in coins.
    const std::int64_t coins = kingData().coin;
    tap(DONATE, "btn_res");
    confirm();
    EXPECT_EQ(text(DONATE, "lab_left"), "20/20");
    EXPECT_EQ(text(DONATE, "rlab_recover"), "");
    tap(DONATE, "btn_coin");
    // The refill takes 50 and the first donation in coins 2. The next one is already priced at 4.
    EXPECT_EQ(kingData().coin, coins - 50 - 2);
    EXPECT_EQ(text(DONATE, "btn_coin/lab_price"), "4");
    tap(DONATE, "btn_tip");
}

TEST_F(GuildWorks, AFullScienceIsResearchedFeltByAllAndOpensTheNextRank) {
    OtherPlayer& other = addMember("赵二");
    // Left just short of full, so that a single donation by the other member completes it while
    // the player has its donation screen open.
    gm("guildscience 103 3 99500");
    gm("guildscience 104 0 40000");
    tap(HALL, "btn_doante");
    tap(row(SCIENCES, "lv1", "解锁"), "lab_title");
    tap(row(SCIENCES, "lv1", "联合操练"), "lab_name");
    EXPECT_EQ(lastToast(), "该科技尚未解锁，请先提升其他科技");

    tap(row(SCIENCES, "lv1", "众志成城"), "lab_name");
    other.say(CS_SCIENCE_DONATE{103, GuildDefine::GUILD_SCIENCE_DONATE_TYPE::Res});
    // The donation screen gives way to the science's own screen, from which research can start.
    EXPECT_FALSE(isOpen(DONATE));
    tap("GuildScienceInfo", "btn_study");
    // This science is full too, so the running research is the only thing that refuses it.
    tap(row(SCIENCES, "lv1", "集思广益"), "btn_study");
    EXPECT_EQ(lastToast(), "已有科技正在研究");
    pass(3600);
    EXPECT_EQ(text(row(SCIENCES, "lv1", "众志成城"), "lab_time"), "10:36:00");
    look("GuildResearch");
    // The 10:36:00 still shown is 36000 + 2160 = 38160 seconds, exactly what is needed to finish.
    pass(38160);
    EXPECT_EQ(kingData().getAttrValue(KING_BUILD_SPEED), 400);
    // Read from the server for the other member, as the gain belongs to everyone in the alliance.
    EXPECT_EQ(other.player().state<King>().get(KING_BUILD_SPEED), 400);
    tap(row(SCIENCES, "lv1", "联合操练"), "lab_name");
    EXPECT_TRUE(isOpen(DONATE));
}

TEST_F(GuildWorks, TheBoardTakesPostsAndCopiesThemAsShown) {
    OtherPlayer& other = addMember("赵二");
    guild().setClass(other.player(), GuildDefine::MEMBER_CLASS_4);
    // The sign < could be taken for markup in rich text. The copy at the end must give it back as
    // it was written.
    other.say(CS_SEND_GUILD_ALL_MSG{"兵力<3万的先别来"});
    tap(HALL, "btn_guildMsg");
    tap(BOARD, "btn_tab2");
    run(0.3f);
    nx::Widget& page = *widget<nx::PageView>(BOARD, "pgv1").getItem(1);
    type(widget(page, "hedit_input"), "  ");
    tap(page, "btn_send");
    EXPECT_EQ(lastToast(), "不能发送空白消息");
    type(widget(page, "hedit_input"), "今晚集结");
    tap(page, "btn_send");
    EXPECT_EQ(other.messages().last<SC_UPDATE_GUILD_ALL_MSG>().msg.content, "今晚集结");
    auto& list = widget<nx::ListView>(page, "item_lv");
    // A time heading and two posts, which makes item 1 the other member's post.
    ASSERT_EQ(list.getItemCount(), 3);
    hold(widget(*list.getItem(1), "img_msg"), 0.6f);
    look("GuildBoard");
    tap(page, "btn1");
    EXPECT_EQ(Game->Device.clipboard(), "兵力<3万的先别来");

    auto& pages = widget<nx::PageView>(BOARD, "pgv1");
    // A drag of 60 is too short to turn the page, so it springs back to the second page at one
    // page width. A drag of 200 reaches the first page at offset 0.
    for (const auto& [swipe, offset] : {std::pair{60.f, pages.getWidth()}, {200.f, 0.f}}) {
        drag(pages, {swipe, 0}, 1);
        run(0.5f);
        EXPECT_NEAR(pages.getOffset(), offset, 1) << swipe;
    }

    // The player founded the alliance, so leadership passes on before he is put into a class that
    // may not post to all.
    guild().makeMaster(other.player());
    guild().setClass(player(), GuildDefine::MEMBER_CLASS_6);
    back();
    tap(HALL, "btn_guildMsg");
    tap(BOARD, "btn_tab2");
    EXPECT_EQ(lastToast(), "你的阶级没有全员留言的权限");
}

TEST_F(GuildWorks, ADroppedLineTakesNoPostFromTheBoardAndShowsWhatTheHallOffersNow) {
    OtherPlayer& other = addMember("赵二");
    guild().setClass(other.player(), GuildDefine::MEMBER_CLASS_4);
    dropLine();
    tap(HALL, "btn_guildMsg");
    tap(BOARD, "btn_tab2");
    run(0.3f);
    auto& pages = widget<nx::PageView>(BOARD, "pgv1");
    type(widget(*pages.getItem(1), "hedit_input"), "今晚集");
    // A post arrives and the city grows while the line is down. Coming back must bring in both
    // without turning the page or wiping the half-written text.
    dropLine([&] {
        other.player().ask(CS_SEND_GUILD_ALL_MSG{"兵力不足"});
        player().ask(CS_GM_COMMAND{"city 6"});
    });
    settle();
    EXPECT_EQ(pages.getCurrentPage(), 1);
    EXPECT_EQ(widget<nx::EditBox>(*pages.getItem(1), "hedit_input").getText(), "今晚集");
    EXPECT_EQ(widget<nx::ListView>(*pages.getItem(1), "item_lv").getItemCount(), 2) << "a time and a post";
    EXPECT_THAT(text(HALL, "rlab_refreshTime"), testing::Not(testing::HasSubstr("6级")));
}

}  // namespace
}  // namespace corvanth
