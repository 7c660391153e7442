// Members, rights and settings, with a second client who sees the changes.
#include <gmock/gmock.h>

#include "config/defines/AttributeDefine.h"
#include "package/people/chat/model/ChatModel.h"
#include "package/people/guild/GuildController.h"
#include "protocol/ChatProtocol.h"
#include "tests/game/guild/PlayedGuild.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using testing::HasSubstr, testing::Not;

// Alliance pages are driven by taps on named widgets, and the outcome is read in three places: the
// page itself, the client's models, and the messages a second player has received. A test starts
// either by founding an alliance or by settling the lords and entering one of theirs. Changes made
// directly on the server's guild reach the client only once settle() has run, so that call stands
// between such a change and the check. Work done inside dropLine() happens while the client is cut
// off, which shows whether it catches up from what it is told on its return.
constexpr const char *SETTINGS = "GuildStetingManagerView", *RIGHTS = "GuildAccessView";

struct GuildMembers : PlayedGuild {
    // The member must already be visible in the list: where his class is folded, callers tap its
    // heading first. The button decides which menu opens, and the entry is then found by its
    // words.
    void operate(std::string_view member, std::string_view button, std::string_view entry) {
        tapText(MEMBERS, member);
        tap(MENU, button);
        look("GuildMenu");
        tapText(MENU, entry);
    }
    // Reads the client's model rather than the server's guild, so a right count also proves that
    // the update arrived.
    int totalOf(int memberClass) { return model<GuildModel>().getGuildMemberClassVo(memberClass)->totalNum; }
    // Takes the first entry of the newest list update the other client received. It stands for the
    // member just changed as long as that change was the last one sent and he is listed first;
    // at(0) throws on an empty update.
    static int classHeard(OtherPlayer& other) {
        return other.messages().last<SC_UPDATE_MEMBER_LIST>().update_list.at(0).class_;
    }
};

TEST_F(GuildMembers, WhoCameToAnotherAllianceWhileTheLineWasDownFindsNothingOfTheOldOne) {
    settleLords();
    enter(guildNamed("江东子弟"));
    const auto talk = [] { return model<ChatModel>().getMsgList(ChatDefine::Union).size(); };
    for (const char* words : {"守江", "练水军"}) player().ask(CS_CHAT_SEND{ChatDefine::Union, words});
    settle();
    // Counted after settle(), so both lines just spoken are already in the old alliance's talk.
    const std::size_t before = talk();
    // Leaving and joining both happen while the line is down, so the client sees neither step and
    // has to drop the old talk on its own when it returns.
    dropLine([&] {
        guild().release(player());
        guildNamed("许都霸府").admit(player());
    });
    settle();
    // Fewer rather than none: the new alliance may have talk of its own, but the old lines must
    // not be added to it.
    EXPECT_LT(talk(), before);
    EXPECT_THAT(question(), HasSubstr("许都霸府"));
    EXPECT_EQ(text(HALL, "lab_guildName"), "许都霸府");
}

// Each step starts from the class the one before left behind: 6 on joining, 4 after the change, 2
// with the office, 3 after the dismissal. On screen the ranks count one lower, so 五阶 holds
// MEMBER_CLASS_6 and 二阶 holds MEMBER_CLASS_3.
TEST_F(GuildMembers, TheMasterAcceptsPromotesAppointsDismissesAndExpels) {
    found();
    // With open recruiting off, the newcomer stays an applicant. That is why the hall still counts
    // one member below and there is something to accept.
    player().ask(CS_SETTING_GUILD_OPENRECRUIT{0});
    OtherPlayer& other = addMember("赵二");
    EXPECT_EQ(text(HALL, "btn_guildNumber"), "成员 1");
    tap(HALL, "btn_guildNumber");
    operate("赵二", "btn_apply", "同意申请");
    EXPECT_EQ(other.messages().last<SC_SELF_GUILD_DATA>().guild_data.guild_name, "燕云十八骑");
    EXPECT_EQ(model<GuildModel>().getGuildNewMemberNum(), 0);

    tapText(MEMBERS, "五阶");
    operate("赵二", "btn_manager", "调整阶级");
    // The third box gives MEMBER_CLASS_4, by the same shift of one between the screen and the
    // constants.
    tap("GuildChangeClassView", "wt_check3");
    tap("GuildChangeClassView", "btn_ok");
    EXPECT_EQ(classHeard(other), MEMBER_CLASS_4);
    // Both ends of the move are checked, since the old class must lose him as well as the new one
    // gain him.
    EXPECT_EQ(std::pair(totalOf(MEMBER_CLASS_4), totalOf(MEMBER_CLASS_6)), std::pair(1, 0));

    // He applies for the office first, and the master then picks him by name in the appointment
    // page.
    other.say(CS_POSITION_APPLY{OFFICIAL_1});
    tap(MEMBERS, "btn_appoint");
    tapText("GuildAppointView", "赵二");
    confirm();
    EXPECT_FALSE(isOpen("GuildAppointView"));
    EXPECT_EQ(classHeard(other), MEMBER_CLASS_2);
    operate("赵二", "btn_manager", "撤销任命");
    confirm();
    // Losing the office leaves him in class 3; he does not fall back to the class 4 he had before
    // it.
    EXPECT_EQ(classHeard(other), MEMBER_CLASS_3);

    tapText(MEMBERS, "二阶");
    operate("赵二", "btn_manager", "逐出联盟");
    tap("GuildDeteleMemberView", "btn_guildQuit");
    EXPECT_EQ(lastToast(), "已将其逐出联盟");
    // The toast is only the client's word, so the server is asked too.
    EXPECT_EQ(guildOf(other.player()), nullptr);
}

// A master cannot simply leave: the first attempt must be refused, and only after the handover can
// the new master expel him. His open alliance pages must then close by themselves.
TEST_F(GuildMembers, TheMasterMustHandOverAndIsThenExpelledLikeAnybody) {
    found();
    OtherPlayer& other = addMember("赵二");
    manage("退出联盟");
    EXPECT_EQ(lastToast(), "请先转让盟主，再退出联盟");
    tap(HALL, "btn_guildNumber");
    tapText(MEMBERS, "五阶");
    operate("赵二", "btn_manager", "转让盟主");
    confirm();
    EXPECT_EQ(text(MEMBERS, "wt_top/lab_name"), "赵二");
    other.say(CS_MEMBER_DELETE{player().id});
    EXPECT_FALSE(isOpen(MEMBERS) || isOpen(HALL));
}

TEST_F(GuildMembers, AnAbsentMasterIsReplacedAndAPresentOneGivesAnOffice) {
    settleLords();
    gm("money 5 2000");
    // He enters at class 4 rather than as a plain member, and applies for an office from there.
    enter(guildNamed("许都霸府"), MEMBER_CLASS_4);
    tap(HALL, "btn_guildNumber");
    look("GuildMembers");
    tap(MEMBERS, "btn_apply");
    EXPECT_TRUE(shows(MEMBERS, "img_haveApply"));
    pass(6);
    EXPECT_TRUE(model<GuildModel>().getSelfIsGuildOfficialPosition());
    tap(MEMBERS, "btn_guildInc");
    EXPECT_EQ(rowCount("GuildMemberAdditionView", "lv1"), 4);
    EXPECT_EQ(text("GuildMemberAdditionView", "wt_pos4/wt_effects"), "建造速度 5.00% 出征上限 2000");
    // The attribute counts hundredths of a percent: the office's 5.00% is 500. The other 400 also
    // comes with membership, as the value drops to 0 once he quits.
    EXPECT_EQ(kingData().getAttrValue(KING_BUILD_SPEED), 400 + 500);

    player().ask(CS_GUILD_QUIT{});
    settle();
    EXPECT_EQ(kingData().getAttrValue(KING_BUILD_SPEED), 0);
    enter(guildNamed("西凉铁骑"));
    tap(HALL, "btn_guildNumber");
    operate("董卓", "btn_manager", "取代盟主");
    confirm();
    EXPECT_TRUE(model<GuildModel>().getSelfIsGuildMasert());
}

TEST_F(GuildMembers, OpenPagesFollowTheRightsThatHeWasGivenWhileTheLineWasDown) {
    OtherPlayer& master = join("赵二");
    enter(server.world().state<Guilds>().found(master.player(), {.name = "燕云十八骑"}));
    // The master's order is carried out while the player's line is down, so the page left open has
    // to redraw itself from what the client learns on its return.
    const auto missNewClass = [&](int memberClass) {
        dropLine([&] { master.player().ask(CS_MEMBER_CLASS{player().id, memberClass}); });
    };
    gm("guildscience 103 3 100000");
    tap(HALL, "btn_guildSetting");
    EXPECT_THAT(text(screen("GuildManagerView").getUI()), Not(HasSubstr("邀请")));
    missNewClass(MEMBER_CLASS_3);
    EXPECT_THAT(text(screen("GuildManagerView").getUI()), HasSubstr("邀请"));
    back();
    tap(HALL, "btn_doante");
    EXPECT_TRUE(shows(row("GuildScienceView", "lv1", "众志成城"), "btn_study"));
    missNewClass(MEMBER_CLASS_6);
    // The row is looked up again instead of being kept from before, because the page may have
    // rebuilt it after the reconnection.
    EXPECT_FALSE(shows(row("GuildScienceView", "lv1", "众志成城"), "btn_study"));
}

TEST_F(GuildMembers, AMasterOfManyChoosesAmongThem) {
    settleLords();
    enter(guildNamed("许都霸府"));
    guild().makeMaster(player());
    settle();
    tap(HALL, "btn_guildSetting");
    look("GuildManagerView-master");
    back();
    tap(HALL, "btn_guildNumber");
    tap(MEMBERS, "btn_appoint");
    look("GuildAppointView");
    const auto edge = [this](int line) { return onScreen(widget(row("GuildAppointView", "pgv1", line), "wt_member")); };
    const nx::Rect second = edge(3), first = edge(2);
    // The upper line has the larger y, so this difference is the gap between the two entries. It
    // must keep the proportion 42 to 204 at whatever size the screen draws them: an entry 102 high
    // needs a gap of 21, give or take one.
    EXPECT_NEAR(first.y - second.y - second.height, 42 * second.height / 204, 1);
    tapText("GuildAppointView", "徐晃");
    confirm();
    EXPECT_THAT(text(row(MEMBERS, "pgv1", 1)), HasSubstr("徐晃"));
}

TEST_F(GuildMembers, TheGuidePointsAtTheStrongestOfficialWhereverHeStands) {
    found();
    // The strongest is neither the first nor the last to be appointed, so picking by order alone
    // would find the wrong man. Power is set before he joins, and he must be a member before he
    // can hold an office.
    for (const auto& [name, power, office] :
         {std::tuple{"赵二", 100, OFFICIAL_1}, {"钱三", 99'000'000, OFFICIAL_3}, {"孙四", 200, OFFICIAL_4}}) {
        Player& member = join(name).player();
        member.state<King>().setPower(KING_FIGHT_ARMY, power);
        guild().admit(member);
        guild().appoint(member, office);
    }
    settle();
    ctrl<GuildController>().openGuildMemberListView(true);
    run(0.5f);
    EXPECT_EQ(text(*ctrl<GuildController>().getGuideGuildMemberItemUI(), "lab_name"), "钱三");
}

TEST_F(GuildMembers, PendingTicksSurviveARedrawAndOnlySwitchedPairsAreSent) {
    found();
    OtherPlayer& other = addMember("赵二");
    tap(HALL, "btn_guildNumber");
    tap(MEMBERS, "btn_authority");
    EXPECT_EQ(text(row(RIGHTS, "pgv1", 0), "lab_name"), "修改阶级称谓");
    tap(RIGHTS, "btn_changeAccess");
    // Finds the box afresh on each call, by the right's name, since a redraw may put another
    // widget in its place.
    const auto box = [&](const char* right, const char* name) -> nx::Checkbox& {
        return widget<nx::Checkbox>(row(RIGHTS, "pgv1", right), name);
    };
    tap(box("全员留言", "wt6/cb1"));
    tap(box("查看在线状态", "wt5/cb1"));
    EXPECT_FALSE(box("全员留言", "wt4/cb1").isTouchEnabled());
    // Called for its effect on the list, not for its result: going to the first row makes the list
    // draw again, and the unsaved tick must still be there.
    row(RIGHTS, "pgv1", 0);
    EXPECT_TRUE(box("全员留言", "wt6/cb1").isSelected());
    look("GuildRightsEdited");
    // A second tap puts this box back as it was. Two boxes were touched but one differs, hence the
    // single entry in the message below.
    tap(box("查看在线状态", "wt5/cb1"));
    tap(RIGHTS, "btn_saveAccess");
    EXPECT_EQ(messages.last<CS_SETTING_GUILD_ACCESS>().access_list.size(), 1u);
    EXPECT_TRUE(box("全员留言", "wt6/cb1").isSelected());
    EXPECT_EQ(other.ask<SC_UPDATE_GUILD_ALL_MSG>(CS_SEND_GUILD_ALL_MSG{"谢盟主"}).msg.content, "谢盟主");
}

TEST_F(GuildMembers, EverySettingIsSavedAndReachesTheOthers) {
    found();
    gm("money 5 500");
    OtherPlayer& other = addMember("赵二");
    // The settings are read from what the other member was last sent, so a change that stayed in
    // the master's client would not pass.
    const auto heard = [&] { return other.messages().last<SC_SELF_GUILD_DATA>().guild_data; };
    const auto save = [&](const std::string& section, const char* box, const char* words) {
        write(SETTINGS, section + "/" + box, words);
        look("GuildSetting-" + section);
        tap(SETTINGS, section + "/btn_save");
        EXPECT_EQ(lastToast(), "修改成功") << section;
    };
    manage("联盟设置");
    tap(SETTINGS, "wt_item8");
    save("wt_revise1", "hedit_input", "犯我者必诛");
    tap(SETTINGS, "wt_item9");
    tap(SETTINGS, "wt_revise2/btn_switch");
    // Level and power share one save button, so the level is typed first and goes out together
    // with the power.
    write(SETTINGS, "hedit_level", "99");
    save("wt_revise3", "hedit_power", "1500.9");
    tap(SETTINGS, "wt_item4");
    save("wt_revise4", "hedit_input", "白马义从");
    tap(SETTINGS, "wt_item3");
    save("wt_revise5", "hedit_input", "白马盟");
    EXPECT_EQ(std::tuple(heard().declaration, heard().guild_name, heard().title),
              std::tuple("犯我者必诛", "白马义从", "白马盟"));
    // 99 is cut to the highest level of 30, and 1500.9 loses its fraction.
    EXPECT_EQ(std::pair(int{heard().city_lvl_limit}, int{heard().fight_limit}), std::pair(30, 1500));

    tap(SETTINGS, "wt_item1");
    write(SETTINGS, "wt_revise6/wt_row1/hedit_input", "二字");
    // Two characters are too few for a class name, so the button stays off; the three of 大都督 are
    // accepted.
    EXPECT_FALSE(widget(SETTINGS, "wt_revise6/btn_save").getEnabled());
    save("wt_revise6", "wt_row1/hedit_input", "大都督");
    EXPECT_EQ(other.messages().last<SC_CLASS_LIST>().class_list.at(1).name, "大都督");
    tap(SETTINGS, "wt_item35");
    save("wt_revise7", "wt_row1/hedit_input", "易京楼");
    EXPECT_EQ(text(SETTINGS, "wt_revise7/wt_row1/lab_current"), "易京楼");
}

TEST_F(GuildMembers, OthersChangesAreNotTakenForOnesOwnAndUnrelatedOnesKeepTheDraft) {
    found();
    OtherPlayer& other = addMember("赵二");
    // He is raised to class 3 before he writes a declaration of his own below.
    guild().setClass(other.player(), MEMBER_CLASS_3);
    manage("联盟设置");
    tap(SETTINGS, "wt_item8");
    write(SETTINGS, "wt_revise1/hedit_input", "草稿");
    // A newcomer changes the alliance's data but not its declaration, so the words being typed
    // must stay.
    addMember("钱三");
    EXPECT_EQ(widget<nx::EditBox>(SETTINGS, "wt_revise1/hedit_input").getText(), "草稿");
    other.say(CS_SETTING_GUILD_DECLARATION{"我先写了"});
    // The other member's save touches the setting being edited. It must be reported as his, and
    // not as the success message that one's own save brings.
    EXPECT_EQ(lastToast(), "该设置刚被其他成员修改");
}

}  // namespace
}  // namespace corvanth
