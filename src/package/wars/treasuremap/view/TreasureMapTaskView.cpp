/*
 * Shows one treasure map from the bag, with the button that starts it or, once it is open, with
 * its task and two running clocks. Opening clears the model, asks the server for the map and
 * draws; each reply updates the model, whose event runs refresh, and that rebuilds the whole
 * screen. While the map is open, a timer moves the gathering time and the time left, and the
 * screen closes when no time is left.
 */
#include "package/wars/treasuremap/view/TreasureMapTaskView.h"

#include <algorithm>

#include "config/rows/TreasureMapRows.h"
#include "core/events/TaskEvents.h"
#include "core/utils/Common.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/goods/bag/BagController.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/treasuremap/TreasureMapController.h"

namespace corvanth {
namespace {

using namespace TreasureMapDefine;

constexpr int TEXT_KILL = 17518, TEXT_GATHER = 17506, TEXT_GATHERED = 17510, TEXT_GATHERED_ENOUGH = 17520;
constexpr float BOB_HEIGHT = 10;
enum Face { START, TASK };
enum Marker { PASSED, CURRENT, NEXT };

// The divisor is a double, so fractions survive: 90 seconds are passed on as 1.5 minutes.
std::string minutesOf(int seconds) { return Common::toChangeNumberFloat(seconds / 60.); }

}  // namespace

void TreasureMapTaskView::bindAllEvents() {
    TreasureItemView::bindAllEvents();
    bindClick("btn_open", [this] { ctrl<TreasureMapController>().reqTreasureMapOpen(itemId()); });
    bindClick("btn_go", &TreasureMapTaskView::onGo);
    bindClick("rlab_task", &TreasureMapTaskView::onGo);
}

void TreasureMapTaskView::addAllGlobalEventHandler() {
    TreasureItemView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateTreasureMapInfo, &TreasureMapTaskView::refresh);
}

void TreasureMapTaskView::active(const ItemVo& map) {
    model<TreasureMapModel>().initData();  // news of another map may have come while no screen was open
    // Comes before catchUp, which sends the item id that is stored here.
    showItem(map, BOB_HEIGHT);
    catchUp();
    refresh();
}

void TreasureMapTaskView::catchUp() { ctrl<TreasureMapController>().reqTreasureMapLook(itemId()); }

void TreasureMapTaskView::deactive() {
    TreasureItemView::deactive();
    // This also forgets that a message has come, so the first one after it cannot count as a
    // start.
    model<TreasureMapModel>().initData();
}

void TreasureMapTaskView::refresh() {
    const TreasureMapModel& map = model<TreasureMapModel>();
    // showTask sets a new timer on every refresh, so the old one must go first or the ticks would
    // pile up.
    clearAllTimer();
    setState("sc_face", map.getTreasureMapIsOpen() ? TASK : START);
    setVisible("img_lastFloor", map.getTaskFloor() == MAX_TASK_LAYER);
    showFloors();
    if (map.getTreasureMapIsOpen()) showTask();
}

void TreasureMapTaskView::showFloors() {
    // Floor 2 with a higher maximum gives three markers: 1 passed, 2 current, 3 next. At the
    // maximum there is no next marker and img_end shows instead. Floor 0, before the server has
    // answered, gives a single marker in the NEXT state.
    const int floor = std::min(model<TreasureMapModel>().getTaskFloor(), MAX_TASK_LAYER);
    showCells("wt_floors", std::min(floor + 1, MAX_TASK_LAYER), [floor](Cell marker, int index) {
        const int number = index + 1;
        marker.setState("sc_marker", number < floor ? PASSED : number == floor ? CURRENT : NEXT);
        marker.setText("lab_passed", number);
        marker.setText("lab_current", number);
        marker.setVisible("img_way", number > 1);
    });
    setVisible("img_end", floor == MAX_TASK_LAYER);
}

void TreasureMapTaskView::showTask() {
    const TreasureMapModel& map = model<TreasureMapModel>();
    const int type = map.getTaskType(), x = map.getPosX(), y = map.getPosY();
    // A type that is neither of the two leaves the text empty.
    setText("rlab_task", type == KILL_MONSTER ? lang(TEXT_KILL, x, y)
                         : type == GATHER     ? lang(TEXT_GATHER, x, y, minutesOf(map.getNeedCollectTime()))
                                              : Markup());
    setVisible("lab_gathered", type == GATHER && map.getTaskState() == 1);
    // The model's gathered time holds as of the last message, so the count starts anew here,
    // before the first tick reads it.
    _toldAt = gameData().getServerTime();
    const auto tick = [this] {
        // Goes first, because showTimeLeft may close the screen.
        showTimeGathered();
        showTimeLeft();
    };
    setTimer(1, tick);
    tick();
}

// A missing item counts as no time left and closes the screen. An item with no expiry yet shows
// the full duration, so the bar stays full until the bag brings the expiry. With expiry 1000,
// server time 940 and duration 120, 60 are left and the bar stands at 60 of 120.
void TreasureMapTaskView::showTimeLeft() {
    const int duration = model<TreasureMapModel>().getTaskDuration();
    const ItemRef item = model<BagModel>().getBagItemVoById(itemId());
    const bool hasEnd = item && item->expiredTime > 0;  // which may come after the news of the start
    const std::int64_t left = !item    ? 0
                              : hasEnd ? std::max<std::int64_t>(item->expiredTime - gameData().getServerTime(), 0)
                                       : duration;
    setText("lab_endTime", TimeUtil::getHMSByTime(left));
    setProgress("pb_time", static_cast<double>(left), duration);
    if (left == 0) closeUI();
}

void TreasureMapTaskView::showTimeGathered() {
    const TreasureMapModel& map = model<TreasureMapModel>();
    // With 50 seconds gathered at the last message and 30 passed since, this gives 80. If 100 are
    // needed, the clock runs on for 20 more and then gives way to the text for enough.
    const std::int64_t seconds = map.getFinishedCollectTime() + gameData().getServerTime() - _toldAt;
    setText("lab_gathered", seconds < map.getNeedCollectTime() ? lang(TEXT_GATHERED, TimeUtil::getHMSByTime(seconds))
                                                               : lang(TEXT_GATHERED_ENOUGH));
}

void TreasureMapTaskView::onGo() {
    const TreasureMapModel& map = model<TreasureMapModel>();
    // The position must be read before closeUI, since closing resets the model that map refers to.
    ctrl<SceneController>().gotoTilePoint({map.getPosX(), map.getPosY()}, true);
    ctrl<BagController>().closeBagView();
    closeUI();
}

}  // namespace corvanth
