// What no sound server says, and no player must wait for.
#include <map>

#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/BuildController.h"
#include "package/land/world/model/SceneModel.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/WorldProtocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr int MANY = 20'000;

// The constructor enters the game, so each test starts with a player already inside, sends him
// messages through tell() and then looks at models and screens.
struct BrokenServer : PlayedGame {
    BrokenServer() { enterGame(); }
    template <class M>
    void tell(const M& message) {
        player().send(message);
        // The message has to be worked off before the caller looks, or the expectations would meet
        // the state before it.
        settle();
    }
    std::vector<pt_march_info> marches() {
        std::vector<pt_march_info> marches(MANY);
        for (int i = 0; i < MANY; ++i) {
            // Ids run from 1 to 20000 without a repeat, so no two entries can merge into one
            // march.
            marches[i].march_id = {i + 1};
            marches[i].owner_id = kingData().kingId;
            marches[i].end_time = static_cast<int>(SERVER_TIME) + 1000;
        }
        return marches;
    }
};

TEST_F(BrokenServer, HoldsUpNothingWithEndlessBonuses) {
    tell(SC_KING_ADD_ATTR{std::vector<pt_attr>(MANY, {KING_FIGHT_ARMY_NUM, 1})});
    // However many gains were told, their notice must be gone after these three seconds.
    run(3);
    EXPECT_FALSE(isOpen("TipsAttrUpView"));
}

// With any of them the academy's screens show, and ask the tables.
TEST_F(BrokenServer, TellsOfBuildingsThatTheTablesLack) {
    gm("city 7");
    auto& city = ctrl<BuildController>();
    CityBuildBaseVo& academy = *model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy);
    const int highest = model<BuildModel>().getBuildMaxLev(BUILD_TYPE::Academy);
    // Told level against expected level: -128 and -2 end at 0, 5 stays 5, and 127 comes down to
    // the highest in the tables.
    for (const auto& [told, level] : std::map<int, int>{{-128, 0}, {-2, 0}, {5, 5}, {127, highest}}) {
        tell(SC_BUILD_DATA{BuildModel::UPDATE, {}, {{academy.getLandId(), BUILD_TYPE::Academy, told}}});
        EXPECT_EQ(academy.getBuildLev(), level);
        city.openDetailView(academy);
        tap("BuildDetailView", "simg_moredetail");
        EXPECT_EQ(rowCount("BuildDetailView", "pgv_moredetail"), highest);
        back();
        city.openLevupView(&academy);
        // At the highest level there is no next one to show, so after 127 the view must stay shut.
        EXPECT_EQ(isOpen("BuildLevUpView"), level < highest);
        game->UI.closeAllDialogOpenUI();
    }

    city.openDetailView(academy);
    tap("BuildDetailView", "simg_moredetail");
    tell(SC_BUILD_DATA{BuildModel::UPDATE, {}, {{academy.getLandId(), -100, 5}}});
    EXPECT_FALSE(isOpen("BuildDetailView")) << "its table is that of another building";
}

TEST_F(BrokenServer, HoldsUpNothingWithEndlessMarches) {
    tell(SC_GET_PLAYER_MARCH_INFO{marches()});
    tell(SC_UPDATE_WORLD_MARCH_INFO{marches()});
    tell(SC_KING_UPDATEATTR_INT{{{KING_MARCH_QUEUE, MANY}}});
    tap("MainUIMidRightView", "btn_overview");
    EXPECT_TRUE(isOpen("OverviewView"));
    // Both messages carried the same 20000 ids and the queue was raised to match, yet the model
    // must keep at most 100.
    EXPECT_LE(model<SceneModel>().getSelfMarchInfo().size(), 100u);
}

}  // namespace
}  // namespace corvanth
