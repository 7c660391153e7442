// What no sound server says, and no player must wait for.
#include "config/defines/AttributeDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/land/world/model/SceneModel.h"
#include "protocol/KingProtocol.h"
#include "protocol/WorldProtocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr int MANY = 20'000;

struct BrokenServer : PlayedGame {
    BrokenServer() { enterGame(); }
    template <class M>
    void tell(const M& message) {
        player().send(message);
        settle();
    }
    std::vector<pt_march_info> marches() {
        std::vector<pt_march_info> marches(MANY);
        for (int i = 0; i < MANY; ++i) {
            marches[i].march_id = {i + 1};
            marches[i].owner_id = kingData().kingId;
            marches[i].end_time = static_cast<int>(SERVER_TIME) + 1000;
        }
        return marches;
    }
};

TEST_F(BrokenServer, HoldsUpNothingWithEndlessBonuses) {
    tell(SC_KING_ADD_ATTR{std::vector<pt_attr>(MANY, {KING_FIGHT_ARMY_NUM, 1})});
    run(3);
    EXPECT_FALSE(isOpen("TipsAttrUpView"));
}

TEST_F(BrokenServer, HoldsUpNothingWithEndlessMarches) {
    tell(SC_GET_PLAYER_MARCH_INFO{marches()});
    tell(SC_UPDATE_WORLD_MARCH_INFO{marches()});
    tell(SC_KING_UPDATEATTR_INT{{{KING_MARCH_QUEUE, MANY}}});
    tap("MainUIMidRightView", "btn_overview");
    EXPECT_TRUE(isOpen("OverviewView"));
    EXPECT_LE(model<SceneModel>().getSelfMarchInfo().size(), 100u);
}

}  // namespace
}  // namespace corvanth
