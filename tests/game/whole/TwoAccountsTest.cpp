// One account after the other on one device.
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/building/BuildController.h"
#include "package/top/login/LoginController.h"
#include "protocol/MainCityProtocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr EventName<> MODEL_CHANGE{"MODEL_CHANGE"};
constexpr int FIELD = 26, START_ITEM = 120301;

struct TwoAccountsTest : PlayedGame {
    void onModelChange() { ++changes; }
    int changes = 0;
};

TEST_F(TwoAccountsTest, TheSecondSeesNothingOfTheFirst) {
    enterGame("first");
    // The reference is used under both accounts, so logging out has to empty this model in place,
    // not replace it.
    BuildModel& city = model<BuildModel>();
    const Id64 first = kingData().kingId;
    city.addEventListener(MODEL_CHANGE, &TwoAccountsTest::onModelChange, this);
    ASSERT_GT(model<BagModel>().getBagItemNumByTID(START_ITEM).num, 0);
    sendMsg(CS_BUILD_OPERATION{FIELD, BUILD_OPERATION::Build, BUILD_TYPE::Farm, 0});
    // Without this wait the field might not be building yet, and the same check for the second
    // account would prove little.
    until([&] { return city.getBuildVo(FIELD)->isLevup(); });
    // Leaves a move half done, so that the null check under the second account has something to
    // catch.
    ctrl<BuildController>().startMoveBuildOpt(FIELD);

    ctrl<LoginController>().doBackLogin();
    run(0.1f);
    EXPECT_TRUE(city.getCityBuildDic().empty());
    EXPECT_TRUE(city.getBuilderQueue().empty());
    EXPECT_EQ(model<BagModel>().getBagItemNumByTID(START_ITEM).num, 0);
    EXPECT_FALSE(kingData().kingId);
    EXPECT_EQ(model<LoginModel>().session, "");
    EXPECT_EQ(model<LoginModel>().getLastLoginAccountName(), "first");  // the device's

    enterGame("second");
    EXPECT_NE(kingData().kingId, first);
    EXPECT_FALSE(city.getBuildVo(FIELD)->isLevup());
    EXPECT_EQ(city.getMoveBuildVoOpt(), nullptr);
    // A total of 1 tells two things: the listener added under the first account is still attached,
    // once, and nothing else has sent this event since.
    city.dispatchEvent(MODEL_CHANGE);
    EXPECT_EQ(changes, 1);
}

}  // namespace
}  // namespace corvanth
