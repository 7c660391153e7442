// What the ring offers for each thing on the map, and what its plate says.
#include "package/wars/mapmenus/PopupController.h"
#include "protocol/KingProtocol.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/marches/NamedPlace.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Most tests place a record at the spot and compare the list of operations, order included. The
// others open the menu, feed it server messages with hear() and read its text, so that they can
// check what is shown both before and after an answer.
struct MapMenus : NamedPlace {
    MapMenus() { gm("city 10"); }
};

// The lists depend on who holds the place: nobody, the player, an ally or a rival. The cities are
// checked once before joining an alliance, because the rally needs one.
TEST_F(MapMenus, CitiesFieldsAndStrongholdsOfferWhatFitsTheirLord) {
    EXPECT_EQ(offered(city(spot)), (Operations{PLAYER_INFO, INVESTIGAT, ATK})) << "no rally without an alliance";
    joinAllianceOf("曹操");
    const Id64 ally = lord("曹操").id;

    EXPECT_EQ(offered(city(spot, me())), (Operations{PLAYER_INFO, DRESS, SIGN, SET_HERO, BUFF}));
    EXPECT_EQ(offered(city(spot, ally)), (Operations{PLAYER_INFO, ARMY_AID}));
    EXPECT_EQ(offered(city(spot)), (Operations{PLAYER_INFO, INVESTIGAT, ATK, ATK_GROUP}));
    // The same rival city with just its level lowered, so the missing rally is due to the level
    // alone.
    pt_map_player_main_info hamlet = city(spot);
    hamlet.level = 4;
    EXPECT_EQ(offered(hamlet), (Operations{PLAYER_INFO, INVESTIGAT, ATK}));

    EXPECT_EQ(offered(field(spot)), (Operations{DESCRIPTION, OCCUPY}));
    EXPECT_EQ(offered(gatheredBy(me())), (Operations{DESCRIPTION, RETREAT}));
    EXPECT_EQ(offered(gatheredBy(ally)), (Operations{DESCRIPTION, PLAYER_INFO}));
    EXPECT_EQ(offered(gatheredBy(RIVAL)), (Operations{DESCRIPTION, PLAYER_INFO, INVESTIGAT, ATK}));

    // Both strongholds lack a lord; the second argument makes the difference, and the one given 0
    // has defenders that can be looked at.
    EXPECT_EQ(offered(stronghold({}, 0)), (Operations{DEFENDER_TROOP, OCCUPY_AWARD, ATK}));
    EXPECT_EQ(offered(stronghold({})), (Operations{OCCUPY_AWARD, ATK}));
    EXPECT_EQ(offered(stronghold(me())), (Operations{RETREAT, DEFENDER_TROOP, OCCUPY_AWARD}));
    EXPECT_EQ(offered(stronghold(ally)), (Operations{PLAYER_INFO, OCCUPY_AWARD}));
    EXPECT_EQ(offered(stronghold(RIVAL)), (Operations{PLAYER_INFO, INVESTIGAT, OCCUPY_AWARD, ATK}));

    // Once the rival is on the wanted list, the two ways to attack him give place to the two ways
    // to strike back. The ally named in the member list gains an entry of his own.
    hear(SC_FIGHT_BACK_LIST{.wanted_list = {{.player_id = RIVAL, .lvl = 1, .member_list = {ally}}}});
    EXPECT_EQ(offered(city(spot)), (Operations{PLAYER_INFO, INVESTIGAT, BEAT_BACK, BEAT_BACK_WITH_OTHER}));
    EXPECT_EQ(offered(city(spot, ally)), (Operations{PLAYER_INFO, ARMY_AID, BEAT_BACK_FOR_OTHER}));
}

TEST_F(MapMenus, AllianceBuildingsOfferWhatFitsTheirKindAndState) {
    joinAllianceOf("曹操");
    const std::pair<pt_map_guild_build_info, Operations> cases[] = {
        {building(FORTRESS, State::FINISHED, OTHER_GUILD), {INVESTIGAT, ATK, ATK_GROUP, GUILD_CHECK}},
        {building(MINE, State::FINISHED, OTHER_GUILD), {GUILD_FUN_CHECK}},
        {building(FORTRESS, State::BUILDING), {GUILD_FUN_CHECK, GUILD_CHECK, GUILD_BUILD}},
        {building(FORTRESS, State::DESTROYED), {ATK, ATK_GROUP, GUILD_FUN_CHECK, GUILD_CHECK}},
        {building(FORTRESS, State::DAMAGED), {GUILD_FUN_CHECK, GUILD_CHECK, REPAIR}},
        {building(CANNON, State::FINISHED), {GUILD_CHECK, GUILD_DEFEND, GUILD_FIRE}},
        {building(MINE, State::COLLECTING), {GUILD_CHECK, MenuOperation::COLLECT}},
        {building(STOREHOUSE, State::STORAGE), {GUILD_CHECK, GUILD_STORAGE_RES, GUILD_GETBACK_RES}}};
    for (const auto& [info, operations] : cases)
        EXPECT_EQ(offered(info), operations) << info.tid.value() << " in state " << int(info.build_state);

    enterWorld();
    gotoTile(spot);
    // The tile must be cleared first, as the building takes the same spot.
    store().removeOneInfoById(idOf(spot));
    open(building(FORTRESS, State::DESTROYED));
    run(1.5f);  // it has landed
    // The shown value starts at 5 and falls with time. Four seconds later it has to have stopped
    // at 0.
    hear(SC_GET_GUILD_BUILD_INFO{FORTRESS, {{1, 5}, {23, 20000}}});
    EXPECT_THAT(text(menu(), "rlab_guildBuildValue"), HasSubstr("5"));
    look("GuildBuildMenuView");
    run(4);
    EXPECT_THAT(text(menu(), "rlab_guildBuildValue"), testing::EndsWith("0")) << "it crumbles, but not below nothing";
}

TEST_F(MapMenus, OnlyOwnMarchesTakeOrders) {
    // Hides the fixture's function of the same name: marches have no place record, so the menu
    // list is asked for directly. The march id is fixed at 5, which is why a team id of 5 below
    // means the player's own rally, to be dissolved and not recalled.
    const auto offered = [&](Id64 owner, int type, int state, Id64 team = {}) {
        pt_march_info info = march(5, owner, spot, {110, 110}, 60);
        info.march_type = type, info.state = state, info.team_id = team;
        const auto record = std::make_shared<MarchVo>();
        record->initVo(info);
        return getMenuList(*record);
    };
    EXPECT_EQ(offered(me(), MARCH_TYPE::MONSTER, MARCH_STATE::START), (Operations{ARMY_DETAILED, RECAll, ADD_SPEED}));
    EXPECT_EQ(offered(me(), MARCH_TYPE::TEAM_WAR, MARCH_STATE::START, Id64{5}),
              (Operations{ARMY_DETAILED, DISSOLVE_TEAM, ADD_SPEED}));
    EXPECT_EQ(offered(me(), MARCH_TYPE::SPY, MARCH_STATE::START), (Operations{RECAll, ADD_SPEED}));
    EXPECT_EQ(offered(me(), MARCH_TYPE::MONSTER, MARCH_STATE::BACK), (Operations{ARMY_DETAILED, ADD_SPEED}));
    EXPECT_EQ(offered(RIVAL, MARCH_TYPE::MONSTER, MARCH_STATE::START), Operations{});
}

// The power needed is met exactly at 18,000,000: one less leaves the button disabled. The second
// half attacks the same city in the usual way, which must send a city march and bring back the
// warning that the duel did without.
TEST_F(MapMenus, ADuelNeedsAMightyLordAndIsForgottenAfterwards) {
    gm("army 1001 100");
    hear(SC_UPDATE_KING_SKILL_CD{{{.skill_id = 60006, .duration = now() + 600}}});
    open(city(spot));
    hear(SC_GET_MAIN_CITY_INFO{.id = idOf(spot), .power = 17'999'999});
    EXPECT_FALSE(menuButton(MenuOperation::DUEL).getEnabled());
    hear(SC_GET_MAIN_CITY_INFO{.id = idOf(spot), .power = 18'000'000});
    choose(MenuOperation::DUEL);
    tap(SETUP, "btn_start");
    EXPECT_EQ(messages.last<CS_WORLD_MARCH>().type, MARCH_TYPE::DUEL);

    open(city(spot));
    hear(SC_GET_MAIN_CITY_INFO{.id = idOf(spot), .power = 18'000'000});
    choose(ATK);
    EXPECT_THAT(question(), HasSubstr("战力远胜于你"));
    confirm();
    tap(SETUP, "btn_start");
    EXPECT_EQ(messages.last<CS_WORLD_MARCH>().type, MARCH_TYPE::CITY);
}

TEST_F(MapMenus, NobodyIsWarnedOfALordWhosePowerIsNotToldYet) {
    gm("army 1001 100");
    const TilePos foe = cityOf(lord("曹操")).tile;
    enterWorld();
    gotoTile(foe);
    // With this delay the city's details are still on their way when the attack is chosen. An
    // unknown power must not be taken for a great one, nor keep the setup page from opening.
    slowLine(0.4f);
    tapTile(foe);
    choose(ATK);
    settle();
    EXPECT_EQ(question(), "");
    EXPECT_TRUE(isOpen(SETUP));
}

TEST_F(MapMenus, AMenuGoesWithItsObjectAndWithTheLastTribute) {
    open(field(spot));
    EXPECT_TRUE(there().isSelect());
    store().removeOneInfoById(idOf(spot));
    EXPECT_FALSE(isOpen("ResMenuView"));

    open(stronghold(RIVAL));
    // No tribute is left to come, so the menu has to close by itself as the remaining time runs
    // down, and the tile must lose its selection with it.
    hear(SC_GET_STRONG_HOLD_INFO_BY_ID{.id = idOf(spot), .owner_id = RIVAL, .count = 0, .remain_time = 4});
    EXPECT_EQ(text(menu(), "rlab_strongPower"), "<b>袁绍");
    run(3);
    EXPECT_EQ(menu(), "");
    EXPECT_FALSE(there().isSelect());
}

TEST_F(MapMenus, APageOfHisOwnSaysNothingThatTheServerHasNotToldYet) {
    constexpr const char* FIELD = "CollectInfoView";
    // One standing troop serves both halves of the test: the field's page and the stronghold's
    // retreat question.
    pt_march_info there = march(1, me(), home(), spot, 3600);
    there.state = MARCH_STATE::ARRIVE, there.target_build_sub_type = MONSTER_TYPE::STRONGHOLD;
    there.troops_list = {{.player_id = me(), .army_list = {{SHIELDS, 100}}}};
    hear(SC_GET_PLAYER_MARCH_INFO{{there}});
    open(gatheredBy(me()));
    tap(menuButton(DESCRIPTION), "lab_btnText");
    // Before the answer the figures stay empty, so that no invented zero is shown.
    for (const char* figure : {"lab_gathered", "lab_left", "lab_bonusRate"}) EXPECT_EQ(text(FIELD, figure), "");
    hear(SC_GET_COLLECT_INFO_BY_ID{
        .id = idOf(spot), .owner_id = me(), .resNum = 1000, .speed = 2'000'000, .start_time = now() - 100});
    // Gathered and left must add up to the 1000 that the field holds. The speed counts in
    // millionths per second: 2,000,000 is 2 a second, so 100 seconds give 200, and the margin of 6
    // allows 3 seconds of delay.
    EXPECT_EQ(std::stoi(text(FIELD, "lab_gathered")) + std::stoi(text(FIELD, "lab_left")), 1000);
    EXPECT_NEAR(std::stoi(text(FIELD, "lab_gathered")), 200, 6);
    back();

    store().removeOneInfoById(idOf(spot));
    open(stronghold(me()));
    choose(RETREAT);
    // Without the stronghold's details the question speaks of the way home and names no count of
    // tributes.
    EXPECT_THAT(question(), HasSubstr("回城"));
    decline();
    open(stronghold(me()));
    // With the details known, the same question must name the two tributes already received.
    hear(SC_GET_STRONG_HOLD_INFO_BY_ID{
        .id = idOf(spot), .owner_id = me(), .count = 3, .remain_time = 600, .already_count = 2});
    choose(RETREAT);
    EXPECT_THAT(question(), HasSubstr("已获得2次贡品"));
}

TEST_F(MapMenus, AFieldThatIsGatheredKeepsWhatIsKnownUntilItIsToldAnew) {
    open(gatheredBy(RIVAL));
    hear(SC_GET_COLLECT_INFO_BY_ID{
        .id = idOf(spot), .owner_id = RIVAL, .resNum = 1000, .speed = 2'000'000, .start_time = now() - 100});
    // Opens the menu again with no new answer from the server. The amount told earlier must still
    // be there, not a blank until the next answer.
    ctrl<PopupController>().openMenu(there(), {0, 0});
    EXPECT_TRUE(shows(menu(), "refreshNode"));
    EXPECT_EQ(text(menu(), "lab_refrshNum"), "1000");
}

TEST_F(MapMenus, IronWaitsForItsCityLevel) {
    // The fixture's city has level 10 and iron asks for 15, so a hint comes instead of a menu.
    open(field(spot, RESOURCE_TYPE::IRON));
    EXPECT_EQ(lastToast(), "王城达到15级后解锁");
    EXPECT_EQ(menu(), "");
}

}  // namespace
}  // namespace corvanth
