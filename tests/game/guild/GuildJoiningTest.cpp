// Finding, founding, joining and leaving an alliance, by taps.
#include "core/events/PlayerEvents.h"
#include "package/people/guild/GuildController.h"
#include "tests/game/guild/PlayedGuild.h"
#include "tests/game/scene/PlayedWorldMap.h"

namespace corvanth {
namespace {

constexpr const char *LIST = "GuildListView", *INFO = "GuildInfoView", *CREATE = "GuildCreateView";

struct GuildJoining : PlayedGuild {
    // The first tap on the button in a running game brings the invitation to found an alliance,
    // which has to be closed to get at the list.
    void openList() {
        tap("MainUIBottomView", "btnUnion");
        tap("GuildCreateTipsVliew", "btn_close");
    }
};

TEST_F(GuildJoining, ANewcomerSearchesReadsAppliesIsAcceptedAndLeaves) {
    settleLords();
    openList();
    ASSERT_EQ(rowCount(LIST, "pgv1"), 6);
    EXPECT_EQ(text(row(LIST, "pgv1", 0), "rlab_name"), "[蜀汉盟]桃园结义");
    EXPECT_TRUE(shows(row(LIST, "pgv1", 0), "img_recommendTag"));
    EXPECT_EQ(text(row(LIST, "pgv1", 5), "rlab_name"), "[河北盟]四世三公");
    EXPECT_FALSE(shows(row(LIST, "pgv1", 5), "btn_application"));
    type(LIST, "hedit_input", "桃");
    dropLine();
    // The new connection asks for the list again. It must use the last search that was made, not
    // the letters that stand unsent in the field.
    EXPECT_EQ(messages.last<CS_GUILD_LIST>().name, "") << "he has not searched for it yet";
    type(LIST, "hedit_input", "");

    tap(LIST, "btn_addLabel");
    // Four labels are tapped where three are allowed: the fourth brings the message, and the first
    // three stay chosen. No alliance carries these three together, so the list is empty.
    for (const char* label : {"休闲", "发展", "交友", "国战"}) tapText("GuildSelectLabelView", label);
    EXPECT_EQ(lastToast(), "最多只能选择3个标签");
    tap("GuildSelectLabelView", "btn_saveLabel");
    EXPECT_TRUE(shows(LIST, "wt_nil"));
    look("GuildListView-empty");
    tap(LIST, "btn_resetLabel");
    tapText("GuildSelectLabelView", "交友");
    tap("GuildSelectLabelView", "btn_saveLabel");
    ASSERT_EQ(rowCount(LIST, "pgv1"), 1);
    // The first row of an unfiltered list is recommended, while a search result bears no such
    // mark.
    EXPECT_FALSE(shows(row(LIST, "pgv1", 0), "img_recommendTag"));

    tap(row(LIST, "pgv1", 0), "img_guildFlag");
    tap(INFO, "btn_guildMember");
    EXPECT_EQ(text("GuildOtherMemberListView", "wt_top/lab_name"), "孙权");
    back();
    tap(row(LIST, "pgv1", 0), "img_guildFlag");
    tap(INFO, "btn_application");
    EXPECT_TRUE(shows(INFO, "lab_applied"));
    // This alliance does not take him at once. The acceptance comes within these ten seconds and
    // asks him before the hall opens.
    pass(10);
    EXPECT_NE(question().find("江东子弟"), std::string::npos);
    confirm();
    EXPECT_FALSE(isOpen(LIST) || isOpen(INFO));
    EXPECT_EQ(text(HALL, "rlab_member"), "成员：5/50");
    look(HALL);
    tap(HALL, "wt1");
    look("GuildNews");
    EXPECT_GT(rowCount(HALL, "pgv_notice"), 4);
    tap(HALL, "wt_hide");

    manage("退出联盟");
    tap("GuildQuitView", "wt_check4/cb1");
    write("GuildQuitView", "Editbox_input", "后会有期");
    // Characters are counted and not bytes: these four take twelve bytes in UTF-8.
    EXPECT_EQ(text("GuildQuitView", "rlab2"), "4/120");
    tap("GuildQuitView", "btn_guildQuit");
    EXPECT_EQ(int{messages.last<CS_GUILD_QUIT>().reason_list.at(0)}, 25108);
    EXPECT_FALSE(isOpen(HALL));
    EXPECT_EQ(model<GuildModel>().getGuildMemberNum(), 0);
    tap("MainUIBottomView", "btnUnion");
    // The invitation to found an alliance was already shown in this run, so the button now leads
    // straight to the list.
    EXPECT_TRUE(isOpen(LIST));
}

TEST_F(GuildJoining, LimitsOpenWithTheCityAndAFullAllianceTakesNobody) {
    settleLords();
    openList();
    EXPECT_FALSE(shows(row(LIST, "pgv1", "荆襄九郡"), "btn_application"));
    // The raw text is read, since the two limits stand in one label with a line break as markup.
    EXPECT_EQ(widget<nx::Label>(row(LIST, "pgv1", "荆襄九郡"), "rlab1").getText(), "王城3级<br/>战力0");
    gm("city 4");
    tap(row(LIST, "pgv1", "荆襄九郡"), "btn_application");
    EXPECT_EQ(lastToast(), "该联盟已满员");
    // The client refuses by itself: the message appears though no application has gone out.
    EXPECT_EQ(messages.count<CS_GUILD_APPLY>(), 0u);
}

TEST_F(GuildJoining, ChosenLabelsLeaveTheRowsUntilTheAnswerAndNobodyJoinsWhatComesUnderHisFinger) {
    settleLords();
    openList();
    slowLine(1);
    tap(LIST, "btn_addLabel");
    tapText("GuildSelectLabelView", "休闲");
    tap("GuildSelectLabelView", "btn_saveLabel");
    // The answer is a second away, so the six former rows must still stand there.
    EXPECT_EQ(rowCount(LIST, "pgv1"), 6);
    // The finger goes down on one row, and the new rows arrive while it is held. When it is
    // lifted, another alliance may lie under it, and that one must get no application.
    hold(widget(row(LIST, "pgv1", "桃园结义"), "btn_addGuild"), 0.1f, [this] { settle(); });
    EXPECT_EQ(rowCount(LIST, "pgv1"), 3);
    EXPECT_TRUE(shows(row(LIST, "pgv1", 0), "btn_addGuild"));
    EXPECT_EQ(messages.count<CS_GUILD_APPLY>(), 0u);
    tap(LIST, "btn_search");
    // Unlike a change of labels, a search by the button empties the list at once and does not wait
    // for the answer.
    EXPECT_EQ(rowCount(LIST, "pgv1"), 0);
}

TEST_F(GuildJoining, TheInvitationToFoundOneComesOnceWhileTheGameRuns) {
    openList();
    leaveGame();
    // Another player enters in the same running game. He goes straight to the list, so the memory
    // of the invitation belongs to the run and not to the player.
    enterGame("another");
    tap("MainUIBottomView", "btnUnion");
    EXPECT_TRUE(isOpen(LIST));
}

TEST_F(GuildJoining, AtTheFifthLevelAnOpenAllianceIsSuggested) {
    settleLords();
    gm("city 5");
    EXPECT_EQ(text("GuildAddTipsView", "lab_guildName"), "[蜀汉盟]桃园结义");
    tap("GuildAddTipsView", "btn_addGuild");
    // The view ignores taps right after it opens. Half a second later the same tap joins the
    // alliance.
    EXPECT_TRUE(isOpen("GuildAddTipsView")) << "by a tap that was on its way when it opened";
    run(0.5f);
    tap("GuildAddTipsView", "btn_addGuild");
    EXPECT_FALSE(isOpen("GuildAddTipsView"));
    EXPECT_EQ(kingData().guild.guildName, "桃园结义");
}

TEST_F(GuildJoining, ADroppedLineSuggestsNoAllianceAnew) {
    settleLords();
    gm("city 5");
    run(0.5f);
    // The suggestion is closed unanswered, and the new connection must not take the level he has
    // already reached for a new one.
    back();
    dropLine();
    settle();
    EXPECT_FALSE(isOpen("GuildAddTipsView"));
    // The alliance is founded while the line is down, so the client learns of it with the new
    // connection. It has to open the hall and not suggest another alliance.
    dropLine([&] { server.world().state<Guilds>().found(player(), {.name = "燕云十八骑"}); });
    settle();
    EXPECT_FALSE(isOpen("GuildAddTipsView"));
    EXPECT_TRUE(isOpen(HALL));
}

TEST_F(GuildJoining, WhoHasJoinedIsNoLongerInvitedToFoundOne) {
    settleLords();
    tap("MainUIBottomView", "btnUnion");
    ASSERT_TRUE(isOpen("GuildCreateTipsVliew"));
    // He is taken in from the server's side while the invitation is open, so the view must close
    // without a tap of his.
    enter(guildNamed("桃园结义"));
    EXPECT_TRUE(isOpen(HALL));
    EXPECT_FALSE(isOpen("GuildCreateTipsVliew"));
}

// He was past the fifth level when he came, so that only his return from the world map can bring the suggestion.
struct GuildSuggestion : PlayedWorldMap {
    static constexpr const char* SUGGESTION = "GuildAddTipsView";

    GuildSuggestion() {
        enterGame();
        server.world().state<Lords>().settle();
        gm("city 6");
        leaveGame();
        enterGame();
        enterWorld();
        enterCity();
    }
};

TEST_F(GuildSuggestion, ComesTwoMinutesAfterTheFirstReturnToTheCity) {
    // The two checks enclose the 120 seconds: at 115 nothing may be open, and at 121 the
    // suggestion must have come.
    run(115);
    EXPECT_FALSE(isOpen(SUGGESTION));
    run(6);
    settle();
    EXPECT_EQ(text(SUGGESTION, "lab_guildName"), "[蜀汉盟]桃园结义");
}

TEST_F(GuildSuggestion, IsGivenUpWhenHeLeavesTheCityMeanwhile) {
    // Leaving cancels the running wait, and the second return starts no new one: 121 seconds after
    // it the view is still closed.
    enterWorld();
    enterCity();
    run(121);
    settle();
    EXPECT_FALSE(isOpen(SUGGESTION));
}

TEST_F(GuildJoining, AProfileInvitesTheLoneAndLeadsToTheAllianceOfOthers) {
    constexpr const char *PROFILE = "OtherKingInfoView", *DETAILS = "OtherKingDetailView";
    // Other dialogs are closed first, so that the taps after it meet the profile that the event
    // opens.
    const auto visit = [this](const Player& other) {
        Game->UI.closeAllDialogOpenUI();
        fireGlobalEvent(Event::OPEN_OTHER_INFO, other.id);
        settle();
    };
    settleLords();
    found();
    // Two players without an alliance are needed, because one is invited from the profile and the
    // other from its details.
    Player &first = join("子敬").player(), &second = join("公瑾").player();

    visit(first);
    tap(PROFILE, "btn_checkGuild");
    confirm();
    visit(second);
    tap(PROFILE, "btn_detail");
    tap(DETAILS, "btn_checkGuild");
    EXPECT_TRUE(guild().invited.contains(first.id));
    EXPECT_TRUE(guild().invited.contains(second.id));

    visit(guildNamed("江东子弟").master());
    tap(PROFILE, "btn_checkGuild");
    EXPECT_EQ(text(INFO, "lab_master"), "孙权");
    EXPECT_FALSE(shows(INFO, "sc1"));
    back();
    tap(PROFILE, "btn_detail");
    tap(DETAILS, "btn_checkGuild");
    EXPECT_EQ(text(INFO, "lab_master"), "孙权");
}

TEST_F(GuildJoining, AFounderNamesHisAllianceAndDisbandsIt) {
    tap("MainUIBottomView", "btnUnion");
    tap("GuildCreateTipsVliew", "btn_createGuild");
    // Blanks at the ends do not count, which leaves two letters, too few for a name.
    write(CREATE, "hedit_guildNameInput", " ab ");
    EXPECT_FALSE(widget(CREATE, "btn_createGuild").getEnabled());
    // The blanks and the star are dropped, so the hall shows three characters.
    write(CREATE, "hedit_guildNameInput", " 虎★贲军 ");
    write(CREATE, "Editbox_guildNoticeInput", "<b>来战</b>");
    tapText(CREATE, "国战");
    const std::int64_t coins = kingData().coin;
    tap(CREATE, "btn_createGuild");
    tap("GuildCreateSuccessView", "btn_ok");
    EXPECT_EQ(text(HALL, "lab_guildName"), "虎贲军");
    EXPECT_EQ(text(HALL, "wt_guildLabel"), "国战");
    EXPECT_EQ(kingData().coin, coins - 500);

    manage("联盟信息");
    // The raw text of the label is compared, because the tags of the player must arrive escaped
    // and appear as typed instead of making the text bold.
    EXPECT_EQ(widget<nx::Label>(INFO, "rlab_notice").getText(), escapeMarkup("<b>来战</b>"));
    back();
    manage("解散联盟");
    confirm();
    EXPECT_TRUE(server.world().state<Guilds>().all().empty());
    EXPECT_FALSE(isOpen(HALL));
}

TEST_F(GuildJoining, EachAnswerMarksItsOwnInvitationAndLordsCome) {
    constexpr const char* INVITE = "GuildInvitationView";
    settleLords();
    found();
    manage("邀请入盟");
    const auto idOf = [&](std::size_t lord) { return server.world().state<Lords>().all().at(lord)->id; };
    // Two requests leave one after the other, without waiting, and the first is refused. If
    // answers were matched by order or by the last tap, the wrong row would be marked.
    ctrl<GuildController>().reqMemberInvite(idOf(0));  // has an alliance: refused
    ctrl<GuildController>().reqMemberInvite(idOf(25));
    tap(row(INVITE, "pgv1", "张鲁"), "btn_application");
    EXPECT_FALSE(shows(row(INVITE, "pgv1", "公孙瓒"), "btn_application"));
    EXPECT_FALSE(shows(row(INVITE, "pgv1", "张鲁"), "btn_application"));
    EXPECT_TRUE(shows(row(INVITE, "pgv1", "陶谦"), "btn_application"));
    back();
    manage("邀请入盟");
    // Opening the view again must keep the mark of an invitation that was already sent.
    EXPECT_FALSE(shows(row(INVITE, "pgv1", "张鲁"), "btn_application"));
    pass(6);
    tap(INVITE, "btn_sendNotice");
    confirm();
    pass(6);
    // The founder and the two invited lords make three; one more has come after the public notice.
    EXPECT_EQ(model<GuildModel>().getGuildMemberNum(), 4);

    // The lord joined and is released again, which makes his invitation void, so his row must
    // offer the button anew.
    guild().release(*server.world().findPlayer(idOf(25)));
    settle();
    back();
    manage("邀请入盟");
    EXPECT_TRUE(shows(row(INVITE, "pgv1", "公孙瓒"), "btn_application")) << "he came and left again";
    // The release happens while the line is down, so no message tells of it and the client must
    // find out when it connects again. The first star reads the iterator, the second the pointer
    // to the lord.
    dropLine([&] { guild().release(**std::ranges::find(server.world().state<Lords>().all(), "张鲁", &Player::name)); });
    EXPECT_TRUE(shows(row(INVITE, "pgv1", "张鲁"), "btn_application")) << "so did he, while the line was down";
}

TEST_F(GuildJoining, AfterADroppedLineNothingIsLostOrDoubled) {
    found();
    addMember("乙");
    player().ask(CS_SEND_GUILD_ALL_MSG{"在吗"});
    settle();
    dropLine();
    const GuildModel& own = model<GuildModel>();
    // The new connection sends the same lists again. They must replace the former ones: if they
    // were added, there would be four members, four news entries and two messages.
    EXPECT_EQ(own.getGuildMemberNum(), 2);
    EXPECT_EQ(own.getDynamicList().size(), 2u);
    EXPECT_EQ(own.getMsgList().size(), 1u);
    EXPECT_TRUE(own.getSelfIsGuildMasert());
}

}  // namespace
}  // namespace corvanth
