// Screens by the tables of a later version, which may have moved, added or dropped anything.
#include <boost/algorithm/string/replace.hpp>

#include "package/land/city/view/CitySceneView.h"
#include "package/land/city/view/DrillGround.h"
#include "package/land/scene/SceneController.h"
#include "platform/io/Files.h"
#include "protocol/EquipProtocol.h"
#include "server/features/equipment/Armoury.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

struct LaterTablesTest : PlayedGame {
    // Replaces each occurrence in the shipped table and writes the result under package/. The text
    // must match to the space, for one that is not found changes nothing and raises no error. Call
    // it before enter(), so that the game starts with the changed table.
    void change(const std::string& table, const std::string& from, const std::string& to) {
        std::string rows = engine->files().read("config/" + table + ".json").value();
        boost::replace_all(rows, from, to);
        engine->files().write("package/config/" + table + ".json", rows);
    }
    // Ends with a tap on the lord's head, so the tests go on from KingInfoView; the one about the
    // drill ground goes back first.
    void enter() {
        enterGame();
        gm("level 12");
        back();
        tap("MainUITopleftView", "btn_head");
    }
};

TEST_F(LaterTablesTest, TalentsStandInAnyRow) {
    change("player_talent_config", "\"layer\": 1,", "");
    change("player_talent_config", "\"layer\": 3,", "\"layer\": 2,");  // more in one row than before, and a gap
    enter();
    tap("KingInfoView", "btn_skill");
    tapText("KingSkillView", "疾行");
    EXPECT_TRUE(isOpen("KingDefenceView"));
}

TEST_F(LaterTablesTest, ASuitHasFewerSizes) {
    constexpr int SWORD = 130101, WEAR = 1;
    change("equip_suit_config", "\"num\": 6,", "\"num\": 5,");
    enter();
    gm("item " + std::to_string(SWORD) + " 2");
    run(3);
    // Puts on the first piece by a direct request to the server. The command above must have been
    // carried out by now, since an empty armoury has no first entry to read.
    player().ask(CS_EQUIP_OPERATION{WEAR, player().state<Armoury>().all().begin()->first});
    settle();
    tap("KingInfoView", "btn_equip");
    tap("KingEquipView", "wt_equip1");
    tap("KingEquipView", "btn_right");
    EXPECT_EQ(text("KingEquipChangeView", "wt_left/rlab_suit"), "2件：士兵生命+2.00%\n4件：士兵攻击+2.00%");
}

TEST_F(LaterTablesTest, TheDrillGroundHoldsFewerFigures) {
    const std::string figure = R"({"id": 31003, "x": 1200, "y": 1150})";
    std::string figures = figure;
    // One figure is there already, so i runs from 1 to 11 and each list holds twelve.
    for (int i = 1; i < 12; ++i) figures += ", " + figure;
    std::string rows;
    // Each kind of army gets the same list under its number as key; only the first entry goes
    // without a leading comma.
    for (int type : {BUILD_TYPE::FootArmy, BUILD_TYPE::Cavalry, BUILD_TYPE::Archer, BUILD_TYPE::Chariot})
        rows += (rows.empty() ? "\"" : ", \"") + std::to_string(type) + "\": [" + figures + "]";
    engine->files().write("package/config/maincity_army_square.json", "{" + rows + "}");
    enter();
    back();
    gm("army 1001 5000");
    back();
    // All figures share this one position, so the click must hit whichever of them is drawn.
    EXPECT_TRUE(ctrl<SceneController>().getMainCityScene()->getDrillGround().clickArmyTest({1200, 1150}));
}

}  // namespace
}  // namespace corvanth
