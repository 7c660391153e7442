// The welfare offers that cost real money, bought by taps on a phone whose platform pays every order.
#include <gmock/gmock.h>

#include "package/common/global/model/KingData.h"
#include "tests/game/login/PhoneGame.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

constexpr const char *CARDS = "ActivityWeekView", *PASS = "ActivityHeroRiseView",
                     *FIRST_PAY = "ActivityOpenServerRechargeView";

// Starts a game on the phone, raises the city to level 3 and opens the welfare window, so that
// each test begins in front of its tabs. A test then chooses a page with openPage(), taps a buy
// button and waits in untilPaid() until the paid goods show in the game's data or on the page. The
// setting for the web server is made before startGame(), and dialogs that opened meanwhile are
// closed before the window is tapped open.
struct PaidOffers : PhoneGame {
    PaidOffers() {
        game->Settings.IsWebServer = true;
        startGame();
        untilServerShows();
        start();
        gm("city 3");
        run(1);
        game->UI.closeAllDialogOpenUI();
        tapText("MainUIToprightView", "福利");
    }

    void openPage(std::string_view name) {
        tap(row("WelfareView", "pgv_tab", name));
        run(0.15f);
        settle();
    }
    // The goods come some time after the tap, so the caller names what tells of their arrival. The
    // VIP window may open on top a moment later; it gets a second to appear and is closed, or it
    // would lie over the next taps.
    void untilPaid(const std::function<bool()>& arrived) {
        until(arrived);
        run(1);
        game->UI.closeUI("VipUpgradeView");
    }
};

TEST_F(PaidOffers, ACardBringsItsGoldAndCountsAsTheFirstRecharge) {
    const auto gold = kingData().gold;
    openPage("周卡月卡");
    tap(row(CARDS, "pgv1", "周卡"), "btn_buy");
    untilPaid([&] { return kingData().gold != gold; });
    EXPECT_EQ(kingData().gold, gold + 120);
    EXPECT_TRUE(shows(row(CARDS, "pgv1", "周卡"), "btn_receive"));
    EXPECT_THAT(text(row(CARDS, "pgv1", "月卡")), HasSubstr("￥30"));

    openPage("首充");
    // The card bought on the other page counts as the first payment here, with no purchase of its
    // own.
    EXPECT_TRUE(shows(FIRST_PAY, "btn_receive"));
}

TEST_F(PaidOffers, ThePassOpensItsPremiumTrack) {
    openPage("名将之路");
    // Looks the row up anew at each call, so it stays right when the list is rebuilt after the
    // payment.
    const auto isLocked = [&] { return shows(row(PASS, "lv_levels", 0), "img_lock"); };
    // If the track were open already, the wait below would end at once and prove nothing.
    ASSERT_TRUE(isLocked());
    tap(PASS, "btn_unlock");
    tap("ActivityHeroRiseUnlockView", "btn_buy");
    untilPaid([&] { return !isLocked(); });
    // Once the track is open the same button leads to the purchase of levels and no longer to the
    // unlocking.
    tap(PASS, "btn_unlock");
    constexpr const char* LEVELS = "ActivityHeroRisePointView";
    EXPECT_EQ(text(LEVELS, "lab_note"), "");
    // The note about what comes after level 30 is empty at first and appears with the slider at
    // its far end.
    slide(widget(LEVELS, "wt_levels/sl_num"), 1);
    EXPECT_EQ(text(LEVELS, "lab_note"), "30级之后，每升3级再得一份");
    look("pass-levels");
}

}  // namespace
}  // namespace corvanth
