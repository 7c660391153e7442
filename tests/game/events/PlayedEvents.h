// A played game with a player's verbs for the events and welfare windows.
#pragma once

#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/top/activity/ActivityController.h"
#include "server/Deeds.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {

// The verbs go through the widgets that a player would tap, while held() and red() read the
// client's models, so a test can compare what is shown with what is known.
struct PlayedEvents : PlayedMarches {
    static constexpr const char *BUTTONS = "MainUIToprightView", *EVENTS = "ActivityViewMaster",
                                *WELFARE = "WelfareView";
    static constexpr int DAY = 86400, TICKET = 144001, SILK = 144002;

    PlayedEvents() {
        gm("city 3");
        gm("level 20");  // so that no level-up screen comes between
        run(1);
        Game->UI.closeAllDialogOpenUI();
    }

    void openEvent(std::string_view name) { open(EVENTS, "活动", name); }
    void openWelfare(std::string_view name) { open(WELFARE, "福利", name); }
    // A window that is already open just has another tab tapped, so a test can go from page to
    // page. Otherwise the other dialogs are closed first, so that none lies over the main-screen
    // button.
    void open(std::string_view window, std::string_view button, std::string_view name) {
        if (!isOpen(window)) {
            Game->UI.closeAllDialogOpenUI();
            tapText(BUTTONS, button);
        }
        tap(row(window, "pgv_tab", name));
        awaitPage();
    }
    void awaitPage() {
        run(0.15f);
        settle();
    }

    static int held(int tid) { return model<BagModel>().getBagItemNumByTID(tid).num; }
    static int red(int activity) { return model<ActivityModel>().getRedNumById(activity); }
    // With the next day beginning at 86400 and the clock at 86000 this passes 401 seconds, one
    // beyond the change of date.
    void nextDay() { pass(player().world.calendar.nextDay() - player().world.clock.now() + 1); }

    // As the fights of the world tell of it.
    void kill(Player& killer, int monsters, int level = 1) {
        // The deeds are announced without a march or a battle, so tasks can count them while no
        // army is touched.
        for (int i = 0; i < monsters; ++i)
            killer.world.announce(Deed::Fought{killer, Deed::Foe::Monster, level, true, true});
        settle();
    }
};

}  // namespace corvanth
