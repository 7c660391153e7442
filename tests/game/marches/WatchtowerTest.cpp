// The watchtower's screens and the allies in the city, with what the server may or may not reveal.
#include "package/wars/mapmenus/PopupController.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Checks the watchtower, its detail views and the list of allied troops by feeding the client
// server messages and reading the screens. The fixture's builders make the marches: coming() for
// those on their way, aid() for those already in the city, and troop() for the men in them. Fields
// that a test leaves out play a part too, since the screens must say that something is unknown.
// Times start at now(), so pass() moves the countdowns.
constexpr const char *TOWER = "BeaconTroopView", *DETAIL = "BeaconDetailView", *AID = "SoldierAidView";

struct WatchtowerScreens : PlayedMarches {
    WatchtowerScreens() { gm("city 10"); }

    void openTower() { tapBuilding(landOf(BUILD_TYPE::BeaconTower), BUILD_OPT_TYPE::WarDetailInfo); }
    // Names no guild, soldier number or home city. A test that wants the tower to know more fills
    // those in afterwards.
    static pt_military_info coming(int id, int type, int seconds) {
        return {.march_id = {id},
                .march_type = type,
                .player_name = "袁绍",
                .target_x = 30,
                .target_y = 40,
                .start_time = now(),
                .end_time = now() + seconds,
                .target_build_type = 1};
    }
    // The riders' 0 stands for a number that the tower does not reveal; the detail view shows it
    // as unknown, not as nobody.
    static pt_troop_data troop(int wounded = 0) {
        return {.hero_list = {{.id = 5001, .lvl = 20, .step = 6, .type = 1}, {.id = 4001, .type = 2}},
                .army_list = {{SHIELDS, 300, wounded}, {RIDERS, 0}}};
    }
    static pt_march_info aid(int id, const std::string& name) {
        pt_march_info info = march(id, FRIEND, {10, 10}, home(), id);
        info.owner_name = name, info.march_type = MARCH_TYPE::SOLDIER_AID, info.state = MARCH_STATE::ARRIVE;
        info.target_owner_id = me(), info.troops_list = {troop(50)};
        return info;
    }
};

TEST_F(WatchtowerScreens, AnEmptyPageDoesNotStopTheOthersCountdown) {
    openTower();
    EXPECT_EQ(text(TOWER, "lv_attack"), "四境安宁，没有敌军来犯");
    back();

    // Help is coming but no attack, so one page is empty while the other has to count down: 100
    // seconds less 10 are 00:01:30.
    hear(SC_MILITARY_INFO_UPDATE{coming(1, MARCH_TYPE::SOLDIER_AID, 100)});
    openTower();
    pass(10);
    EXPECT_EQ(text(row(TOWER, "lv_help", 0), "lab_time"), "00:01:30");
    tap(row(TOWER, "lv_help", 0), "btn_look");
    EXPECT_EQ(text(DETAIL, "lab_arrival"), "将在00:01:30后援助你的城池");
    EXPECT_THAT(text(DETAIL, "wt_troops"), HasSubstr("11级"));
    EXPECT_EQ(text(DETAIL, "lab_noHome"), "未知");
    look("BeaconDetailView-unseen");
    tap(DETAIL, "btn_ok");
    EXPECT_EQ(messages.last<CS_REPATRIATE_HELP_MARCH>().march_id, Id64{1});
    EXPECT_FALSE(isOpen(DETAIL));
}

TEST_F(WatchtowerScreens, ARallyShowsItsMembersAndOutlastsItsTimeWhileAScoutArrives) {
    pt_military_info rally = coming(1, MARCH_TYPE::TEAM_CREATE, 30);
    rally.guild_name = "河北", rally.soldier_num = 900, rally.city_lvl = 22, rally.city_x = 50, rally.city_y = 60;
    rally.troops_list = {troop()};
    // The tag in the name must come out as plain text, as the check of the members expects, and
    // must not be taken for markup.
    rally.team_member_list = {{.player_name = "<b>颜良", .city_lvl = 17, .army_list = {{CARTS, 600}}}};
    rally.science_list = {{KING_SHIELD_ATTACK, 1250}};
    rally.skill_list = {{2, 3}};
    hear(SC_MILITARY_LIST{{rally, coming(2, MARCH_TYPE::SPY, 20)}});
    openTower();
    look("BeaconTroopView-attacked");

    tap(row(TOWER, "lv_attack", "未知"), "btn_look");
    EXPECT_EQ(text("BeaconSpyDetailView", "lab_arrival"), "将在00:00:20后侦察你的城池");
    // One second more than the scout needs: his view closes by itself, while the rally has 9 of
    // its 30 seconds left.
    pass(21);
    EXPECT_FALSE(isOpen("BeaconSpyDetailView"));

    tap(row(TOWER, "lv_attack", "[河北]"), "btn_look");
    EXPECT_THAT(text(DETAIL, "wt_troops"), HasSubstr("数量未知"));
    // Science values are hundredths of a percent, so 1250 reads as 12.50%.
    EXPECT_THAT(text(DETAIL, "wt_sciences"), HasSubstr("+12.50%"));
    EXPECT_THAT(text(DETAIL, "wt_skills"), HasSubstr("政治 ×3"));
    EXPECT_THAT(text(DETAIL, "wt_members"), HasSubstr("集结成员1  600 [河北]<b>颜良"));
    // The rally's time is long over by now, yet its detail stays open and can still lead to the
    // attacker's home.
    pass(60);
    look("BeaconDetailView-rally");
    tap(DETAIL, "rlab_home");
    until([&] { return scene().getCurrentCenterDisplayerPos() == TilePos{50, 60}; });
    EXPECT_FALSE(isOpen(TOWER));
}

TEST_F(WatchtowerScreens, AnAlliesDetailStaysOnItsRowWhenAnotherLeaves) {
    ctrl<PopupController>().openSoldierAidView();
    EXPECT_EQ(text(AID, "lv_troops"), "城中没有盟友的援军");
    hear(SC_UPDATE_PLAYER_HELP_MARCH{aid(1, "刘备")});
    hear(SC_UPDATE_PLAYER_HELP_MARCH{aid(2, "孙权")});
    // Two troops of 300 with 50 wounded each make 700 in the total, whereas a row's own number
    // counts the 300 who are fit.
    EXPECT_THAT(text(AID, "rlab_total"), HasSubstr("700/")) << "with the wounded";
    EXPECT_EQ(text(row(AID, "lv_troops", 0), "lab_aid"), "援军：300");

    tap(row(AID, "lv_troops", 0), "wt_line");
    // Opening the second row closes the first, so only one detail is open at a time.
    tap(row(AID, "lv_troops", 1), "wt_line");
    EXPECT_FALSE(shows(row(AID, "lv_troops", 0), "wt_detail"));
    look("SoldierAidView-open");
    // The first ally leaves and the other moves up a row. The button must then send home march 2,
    // the one whose detail was open, and not go by the row's old place.
    hear(SC_REMOVE_PLAYER_HELP_MARCH{{Id64{1}}});
    tap(row(AID, "lv_troops", "孙权"), "btn_repatriate");
    EXPECT_EQ(messages.last<CS_REPATRIATE_HELP_MARCH>().march_id, Id64{2});
}

TEST_F(WatchtowerScreens, ACityWithoutRoomSaysWhy) {
    // 5000 of 5000 means that the city is full; 0 of 0 means that it can take no aid at all. The
    // two need different reasons, though both leave no room.
    for (const auto& [stationed, most, reason] : {std::tuple{5000, 5000, "援军已满"}, {0, 0, "大使馆"}}) {
        hear(SC_GET_MAP_HELP_INFO{.id = idOf({10, 10}), .num = stationed, .max_num = most});
        tap("MilitaryAidInfoView", "btn_ok");
        EXPECT_THAT(lastToast(), HasSubstr(reason));
    }
    EXPECT_FALSE(isOpen(SETUP));
}

}  // namespace
}  // namespace corvanth
