/*
 * Shows the player's marches as a list that folds into a small panel. An update of the marches, or
 * activation, runs refreshView, which counts the marches against kingData().marchQueue, writes
 * both panels, chooses which one is open and fills the rows anew; a change in soldier aid alone
 * touches just its own node. Clicks hold a march id and look the march up again through findMarch,
 * since it may have gone by then. The selected id lives from a click on a row to the next
 * refreshView. The fast speed-up popup is closed on folding, on retreat and on deactivation.
 */
#include "package/top/mainUI/view/MainUIBottomMrachQueueView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/gamesetting/model/GameSettingModel.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/mapmenus/widgets/MarchStatus.h"

namespace corvanth {
namespace {

constexpr int TEXT_FREE = 10080, TEXT_BUSY = 10081, TEXT_BOUND_FOR = 10083;
constexpr int FOLDS_FROM = 3;  // marches
constexpr float STAYS_IN_SIGHT = 45;

// The world's marches are asked first and the player's own list is the fallback, so the result is
// null when neither knows the id, and callers must check for that.
MarchVo* findMarch(Id64 id) {
    const auto& world = model<SceneModel>();
    MarchVo* onMap = world.getMarchInfoById(id);
    return onMap ? onMap : world.getSelfMarchInfoById(id);
}

// Three cases, in this order: a march that does not move tells its stay, one going home says so,
// and the rest name their goal, so tile 120, 45 reads "(120:45)".
Markup targetText(const MarchVo& march) {
    if (!isMoving(march)) return getStayText(march);
    if (march.isHomeward()) return lang(MapTexts::RETURNING);
    const TilePos goal = march.getEndTilePos();
    return lang(TEXT_BOUND_FOR, "(" + std::to_string(goal.x) + ":" + std::to_string(goal.y) + ")");
}

void speedUp(Id64 id, const nx::Widget& row) {
    MarchVo* march = findMarch(id);
    if (!march) return;
    if (!model<GameSettingModel>().isOn(SET::FAST_SPEEDUP)) return ctrl<PopupController>().openSpeedUpView(*march);
    // Half the row's height is scaled before it is added to the screen position: a row 80 high at
    // a UIScale of 1.5 gives 60.
    const nx::Vec2 toMiddle{0, row.getHeight() / 2 * Game->ScreenAdapter.UIScale};
    ctrl<PopupController>().openFastSpeedUpView(*march, row.getScreenPosition() + toMiddle);
}

}  // namespace

void MainUIBottomMrachQueueView::bindAllEvents() {
    bindClick("img_showFull", [this] { fold(false); });
    bindClick("img_hideNode", [this] {
        ctrl<PopupController>().closeFastSpeedUpView();
        fold(true);
    });
    bindClick("wt_soldierAidNode", [] { ctrl<PopupController>().openSoldierAidView(); });
}

void MainUIBottomMrachQueueView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &MainUIBottomMrachQueueView::refreshView);
    addGlobalEventHandler(Event::MainUI_OutHide, &MainUIBottomMrachQueueView::onMainUIMoveOut);
    addGlobalEventHandler(Event::Soldier_Aid_Add, &MainUIBottomMrachQueueView::updateAidInfo);
    addGlobalEventHandler(Event::Soldier_Aid_Remove, &MainUIBottomMrachQueueView::updateAidInfo);
}

void MainUIBottomMrachQueueView::initUI() {
    nx::Widget& panel = get("wt_panel");
    const float menuHeight = Game->ScreenAdapter.mainuiBottomHeight;
    panel.setY(menuHeight);
    _slide = PanelSlide(panel, menuHeight - STAYS_IN_SIGHT);
}

void MainUIBottomMrachQueueView::active() {
    _slide.reset();
    refreshView();
}

void MainUIBottomMrachQueueView::deactive() { ctrl<PopupController>().closeFastSpeedUpView(); }

void MainUIBottomMrachQueueView::refreshView() {
    const int busy = static_cast<int>(model<SceneModel>().getSelfMarchInfo().size()), queues = kingData().marchQueue;
    // With 1 march in 3 queues this says 2 are free; with 3 of 3 it is empty, and with 4 of 3 max
    // keeps the number at 0 instead of -1.
    const Markup free = busy == queues ? Markup() : lang(TEXT_FREE, std::max(queues - busy, 0));
    _selectId = {};
    setText("lab_queueText", busy ? lang(TEXT_BUSY, busy) : lang(TEXT_FREE, queues));
    setTextOrHide("lab_freeText", busy ? free : Markup());
    setText("lab_busyLine", lang(TEXT_BUSY, busy));
    setTextOrHide("lab_free", free);
    for (const Name control : {"img_hideNode", "img_showFull"}) setVisible(control, busy >= FOLDS_FROM);
    // Both fold controls are hidden below 3 marches, so this choice then stands until the next
    // refresh: small with none, open with 1 or 2. It also overrides what the player folded before.
    fold(busy == 0);
    showRows();
    updateAidInfo();
}

void MainUIBottomMrachQueueView::fold(bool folded) {
    setVisible("wt_smallPanel", folded);
    setVisible("wt_open", !folded);
}

void MainUIBottomMrachQueueView::updateAidInfo() {
    const std::size_t troops = model<SceneModel>().getSoldierAidList().size();
    setVisible("wt_soldierAidNode", troops > 0);
    setText("lab_soldierNum", "×" + std::to_string(troops));
}

void MainUIBottomMrachQueueView::showRows() {
    showList("lv_lineList", model<SceneModel>().getSelfMarchInfo(),
             [this](Cell row, const std::shared_ptr<MarchVo>& march) { showRow(row, *march); });
}

void MainUIBottomMrachQueueView::showRow(Cell row, const MarchVo& march) {
    row.setVisible("img_selectBg", march.getId() == _selectId);
    row.setImage("img_targetIcon", getMarchIcon(march));
    row.setText("lab_targetType", targetText(march));
    row.bindClick("wt_queueNode", [this, id = march.getId()] { onClickQueue(id); });
    showButton(row, march);

    // Defenders and aid that has arrived are not counted down, so the row gives their tile
    // instead. The bar is emptied first because this path returns before the countdown.
    const bool staysForGood = march.isDefend() || (march.isSoldierAid() && march.isArrive());
    row.setProgress("pb_progressTime", 0, 1);
    if (staysForGood) return row.setText("lab_costTime", MapTexts::tile(march.getEndTilePos()));
    const std::int64_t total = march.getTotalTime();
    row.countdown("lab_costTime", march.getEndTime(), {.bar = total > 0 ? "pb_progressTime" : "", .total = total});
}

void MainUIBottomMrachQueueView::showButton(Cell row, const MarchVo& march) {
    const auto offer = [row](int text, std::function<void()> action) {
        row.setText("lab_btnText", lang(text));
        row.bindClick("wt_btnNode", std::move(action));
    };
    const Id64 id = march.getId();
    if (isMoving(march)) return offer(Texts::HASTEN, [id, row] { speedUp(id, row.root()); });
    if (march.isWaiting())
        return offer(Texts::LOOK, [id, created = march.getCreateTime()] {
            ctrl<SceneController>().reqGetMarchInfo(SceneController::TeamKey::March, id, created);
        });
    offer(Texts::RETREAT, [id] {
        ctrl<SceneController>().askToRetreat(id);
        ctrl<PopupController>().closeFastSpeedUpView();
    });
}

void MainUIBottomMrachQueueView::onClickQueue(Id64 id) {
    const MarchVo* march = findMarch(id);
    if (!march || march->isBattle()) return;
    _selectId = id;
    if (isMoving(*march)) {
        // A follower in a team march is selected through its team's id, any other moving march
        // through its own.
        ctrl<SceneController>().selectTroopById(march->isFollow() && !march->isSingleTroop() ? march->getTeamId() : id);
    } else {
        ctrl<SceneController>().gotoTilePoint(march->getEndTilePos(), march->isSingleTroop());
    }
    // Redraws the rows alone: refreshView would clear the id just set and the highlight with it.
    showRows();
}

}  // namespace corvanth
