// What a march or a move may cost beside its price: the shield, a defender, a stronghold. Each road to the loss asks
// about it, and every other road asks nothing.
#include "config/defines/KingDefine.h"
#include "package/goods/bag/BagController.h"
#include "package/wars/mapmenus/model/MarchPlan.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/features/hero/Heroes.h"
#include "tests/game/marches/NamedPlace.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Each test lists roads to a loss and hands them to check(), which takes them one after another on
// the same tile and compares the question that comes up. Messages from the server are played in
// with hear(), so states such as a full march queue or a troop on a stronghold need no real
// journey.
struct Losses : NamedPlace {
    static constexpr int GUAN_YU = 5001, ZHAO_YUN = 5006, SHIELD = 1001, RANDOM_MOVE = 140901;
    static constexpr std::string_view NOTHING = "", ENDS_SHIELD = "免战失效", LEAVES_WALL = "守城",
                                      LEAVES_STRONGHOLD = "撤离", LEAVES_RALLY = "退出集结", TO_CITY = "回城";
    // The name marks a failure in the trace, the question is a fragment of the expected text, and
    // take performs the steps up to the point where a question may appear.
    struct Road {
        std::string_view name, question;
        std::function<void()> take;
    };

    Losses() {
        for (const char* command : {"city 10", "army 1001 400"}) gm(command);
        Game->UI.closeAllDialogOpenUI();
    }

    // Roads share the tile and the player, so every round starts by removing the object left at
    // the spot and ends by declining and closing all views. Declining matters: a confirmed
    // question would cost the shield or move the troop, and the following roads would then be
    // tested without anything to lose.
    void check(const std::vector<Road>& roads) {
        for (const Road& road : roads) {
            SCOPED_TRACE(road.name);
            store().removeOneInfoById(idOf(spot));
            road.take();
            // No question needs its own comparison, because HasSubstr of an empty fragment matches
            // any text and would let an unwanted question pass.
            if (road.question.empty())
                EXPECT_EQ(question(), "");
            else
                EXPECT_THAT(question(), HasSubstr(road.question));
            if (!question().empty()) decline();
            Game->UI.closeAllDialogOpenUI();
            run(0.5f);
        }
    }
    template <class Info>
    std::function<void()> choosing(MenuOperation operation, Info info) {
        // The info is captured by copy, as the closure runs long after the temporary in the table
        // of roads is gone.
        return [=, this] { open(info), choose(operation); };
    }
    // Builds another player's rally march towards the given kind of target and passes it straight
    // to the check for joining, without going through any view. The target type is what differs
    // between the two roads that use it.
    std::function<void()> joining(int target) {
        return [=, this] {
            pt_march_info leader = march(7, FRIEND, spot, {120, 120}, 600);
            leader.target_build_type = target;
            const auto rally = std::make_shared<MarchVo>();
            rally->initVo(leader);
            scene().marchTroopCheckState(*rally);
        };
    }
    // An own troop that has arrived and stays where it is. Without a rally the team id stays
    // empty; the type and subtype decide whether it counts as holding a stronghold, gathering or
    // waiting in a rally.
    static pt_march_info staying(int type, int subType, Id64 rally = {}) {
        pt_march_info info = march(8, me(), home(), near(5, 5), 3600);
        info.state = MARCH_STATE::ARRIVE, info.team_id = rally;
        info.target_build_type = type, info.target_build_sub_type = subType;
        return info;
    }
};

TEST_F(Losses, WhateverGoesAgainstPlayersAsksAboutTheShield) {
    joinAllianceOf("曹操");
    gm("buff " + std::to_string(SHIELD));
    // Some roads below choose the duel, so its skill is told first, with an end 600 seconds from
    // now.
    hear(SC_UPDATE_KING_SKILL_CD{{{.skill_id = KingSkillDefine::DUEL, .duration = now() + 600}}});
    const Id64 ally = lord("曹操").id;
    // For a rally the question is due after the launch view is agreed to, one step later than for
    // a plain attack, hence the extra tap before check() looks.
    const auto rallying = [this](auto info) {
        return [=, this] { open(info), choose(ATK_GROUP), tap("TeamLaunchView", "btn_ok"); };
    };
    check({{"a city", ENDS_SHIELD, choosing(ATK, city(spot))},
           {"a city, by a rally", ENDS_SHIELD, rallying(city(spot))},
           {"a city, by a rally after a refused duel", ENDS_SHIELD,
            [&] {
                open(city(spot));
                hear(SC_GET_MAIN_CITY_INFO{.id = idOf(spot), .power = 18'000'000});
                std::vector<pt_march_info> out;
                // Fills the queue to its limit with ids counted from 1, so a queue of two gets
                // marches 1 and 2. With no place left the duel is refused and the setup page stays
                // shut.
                while (std::ssize(out) < kingData().marchQueue)
                    out.push_back(march(static_cast<int>(out.size()) + 1, me(), home(), near(5, 5), 600));
                hear(SC_GET_PLAYER_MARCH_INFO{out});
                choose(MenuOperation::DUEL);
                EXPECT_FALSE(isOpen(SETUP));
                back();
                // An empty list frees the queue again. The rally that follows must ask about the
                // shield: if the refused duel were still remembered, it would pass as a duel,
                // which asks nothing.
                hear(SC_GET_PLAYER_MARCH_INFO{});
                rallying(city(spot))();
            }},
           {"a duel", NOTHING,
            [&] {
                open(city(spot));
                hear(SC_GET_MAIN_CITY_INFO{.id = idOf(spot), .power = 18'000'000});
                choose(MenuOperation::DUEL);
                // The road goes as far as the start button, so neither the menu nor the start may
                // ask about the shield.
                tap(SETUP, "btn_start");
            }},
           {"a city, scouted", ENDS_SHIELD, choosing(INVESTIGAT, city(spot))},
           {"a gatherer", ENDS_SHIELD, choosing(ATK, gatheredBy(RIVAL))},
           {"a free field", NOTHING, choosing(OCCUPY, field(spot))},
           {"a held stronghold", ENDS_SHIELD, choosing(ATK, stronghold(RIVAL))},
           {"a guarded stronghold", NOTHING, choosing(ATK, stronghold({}, 0))},
           {"a fortress", ENDS_SHIELD, choosing(ATK, building(FORTRESS, State::FINISHED, OTHER_GUILD))},
           {"a fortress, by a rally", ENDS_SHIELD, rallying(building(FORTRESS, State::FINISHED, OTHER_GUILD))},
           {"his own fortress that foes hold", ENDS_SHIELD, choosing(ATK, building(FORTRESS, State::DESTROYED))},
           {"his own mine", NOTHING, choosing(MenuOperation::COLLECT, building(MINE, State::FINISHED))},
           {"a rally against a city", ENDS_SHIELD, joining(World_SCENE_OBJ_TYPE::PLAYER_CITY)},
           {"a rally against an elite", NOTHING, joining(World_SCENE_OBJ_TYPE::MONSTER_TYPE)},
           {"a foe who comes to the field before the start", ENDS_SHIELD,
            [&] {
                // The field is free when it is chosen, so nothing is asked then. The rival's
                // record replaces it while the setup page is open, and the question has to come
                // from a second look at the moment of starting.
                choosing(OCCUPY, field(spot))();
                put(gatheredBy(RIVAL));
                tap(SETUP, "btn_start");
            }},
           {"an ally who does so", NOTHING, [&] {
                choosing(OCCUPY, field(spot))();
                put(gatheredBy(ally));
                tap(SETUP, "btn_start");
            }}});
}

// The counterpart of the road with the foe on the field: with no shield to lose, the same change
// must let the march go at once, with one order sent and the page closed.
TEST_F(Losses, AFoeWhoHasTakenTheFieldMeanwhileIsNoQuestionWithoutAShield) {
    choosing(OCCUPY, field(spot))();
    put(gatheredBy(RIVAL));
    tap(SETUP, "btn_start");
    EXPECT_EQ(question(), "");
    EXPECT_EQ(messages.count<CS_WORLD_MARCH>(), 1u);
    EXPECT_FALSE(isOpen(SETUP));
}

// The question is confirmed before the setup page opens, and the start button must honour that
// answer. Both the attack and the rally are tried, since they reach the setup page by different
// ways.
TEST_F(Losses, WhoHasAgreedIsNotAskedAgain) {
    joinAllianceOf("曹操");
    gm("buff " + std::to_string(SHIELD));
    std::size_t sent = 0;
    for (const MenuOperation operation : {ATK, ATK_GROUP}) {
        open(city(spot));
        choose(operation);
        if (operation == ATK_GROUP) tap("TeamLaunchView", "btn_ok");
        confirm();
        tap(SETUP, "btn_start");
        EXPECT_EQ(question(), "");
        // The count grows before it is compared, so one order is expected after the attack and two
        // after the rally.
        EXPECT_EQ(messages.count<CS_WORLD_MARCH>(), ++sent);
    }
}

TEST_F(Losses, NoDefenderLeavesTheWallUnasked) {
    for (const char* command : {"hero 5001 20", "hero 5006 20"}) gm(command);
    // The heroes are posted directly on the server's state, one at each of two posts, so that any
    // hero who marches below would leave the wall.
    player().state<Heroes>().defend(1, GUAN_YU);
    player().state<Heroes>().defend(2, ZHAO_YUN);
    // A formation led by a posted hero. Its id is 2, and the last road taps it as row 1.
    hear(SC_GET_FORMATION{.id = 2, .hero_list = {GUAN_YU, 0}, .army_list = {{SHIELDS, 20}}});
    const auto setUp = [&] { ctrl<PopupController>().openSelectSoldierView(put(monster(spot))); };
    check({{"by himself", NOTHING,
            [&] {
                setUp();
                tap(SETUP, "btn_start");
                // Opening the page must not propose a posted hero by itself, so the order goes out
                // without a leader rather than with a question.
                EXPECT_EQ(messages.last<CS_WORLD_MARCH>().hero_id1, 0);
            }},
           {"chosen by hand", LEAVES_WALL,
            [&] {
                setUp();
                tap(SETUP, "wt_hero1");
                tapText("HeroChooseView", "关羽");
                tap("HeroChooseView", "btn_ok");
            }},
           {"in a formation", LEAVES_WALL, [&] {
                setUp();
                tap(row(SETUP, "wt_formations", 1));
            }}});
    // All questions were declined, so both posts must still be held on the server.
    EXPECT_EQ(player().state<Heroes>().defenders().size(), 2u);
}

TEST_F(Losses, NoTroopLeavesItsPlaceUnasked) {
    // Wraps a road so that it begins with exactly one known troop. The empty list comes first
    // because the troops share id 8, and the former road's troop would otherwise still be known
    // under it.
    const auto holding = [&](const pt_march_info& info, std::function<void()> take) {
        return [=, this] {
            hear(SC_GET_PLAYER_MARCH_INFO{});
            hear(SC_GET_PLAYER_MARCH_INFO{{info}});
            take();
        };
    };
    // The three troops differ in what leaving costs: a stronghold's tributes, a harvest, and a
    // place in a rally, whose team id 8 is the march's own id.
    const pt_march_info tributes = staying(World_SCENE_OBJ_TYPE::MONSTER_TYPE, MONSTER_TYPE::STRONGHOLD),
                        harvest = staying(World_SCENE_OBJ_TYPE::RES_TYPE, RESOURCE_TYPE::FOOD),
                        rally = staying(World_SCENE_OBJ_TYPE::MONSTER_TYPE, MONSTER_TYPE::ELITE, Id64{8});
    // One piece is enough for both roads that use it, as declining leaves it unspent.
    gm("item " + std::to_string(RANDOM_MOVE) + " 1");
    enterWorld();
    const auto recall = [&] { tap(queueRow(), "wt_btnNode"); };
    // Goes through the placing view: the camera is brought to free land first, and half a second
    // passes before the button is pressed.
    const auto move = [&] {
        const TilePos tile = freeLand();
        gotoTile(tile);
        ctrl<PopupController>().openMoveBuild({Placement::PLAYER_CITY, 2});
        run(0.5f);
        tap("MoveBuildView", "btn_ok");
    };
    // Hands the item straight to the controller, so the question must come from using it and not
    // from the bag's page.
    const auto moveAnywhere = [&] {
        ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(RANDOM_MOVE).item);
    };
    check({{"called back", TO_CITY, holding(tributes, recall)},
           {"called back from a field", TO_CITY, holding(harvest, recall)},
           {"a move", LEAVES_STRONGHOLD, holding(tributes, move)},
           {"a move out of a rally", LEAVES_RALLY, holding(rally, move)},
           {"a move anywhere", LEAVES_STRONGHOLD, holding(tributes, moveAnywhere)},
           {"a move anywhere out of a rally", LEAVES_RALLY, holding(rally, moveAnywhere)}});
    // The counts are unsigned, so a sum of zero proves that none of the three orders was sent.
    EXPECT_EQ(messages.count<CS_WORLD_MARCH_RETREAT>() + messages.count<CS_WORLD_MOVE_MAIN_CITY>() +
                  messages.count<CS_USC_BY_ID>(),
              0u);
}

}  // namespace
}  // namespace corvanth
