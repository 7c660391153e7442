/*
 * Shows who holds a stronghold, with what power, and how long until the next tribute. Every line
 * is hidden until the server answers for this grid; the answer is written into the shared
 * stronghold object, from which the holder's lines and the progress are drawn. Only for a
 * stronghold held by a player does a timer then carry the figures on locally, until the next
 * answer replaces them.
 */
#include "package/wars/mapmenus/view/menus/StrongHoldMenuView.h"

#include "config/Texts.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/StrongHoldVo.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {
namespace {

using ColorUtil::getBlueTxt, ColorUtil::getYellowTxt;

constexpr int TEXT_NOBODY = 10103, TEXT_TRIBUTES_LEFT = 10107, TEXT_POWER = 10109, TEXT_RETREAT = 10123,
              TEXT_PAUSED = 10131;

// Only the caption is coloured; the number keeps the colour of the label.
std::string figure(int caption, std::int64_t value) { return getYellowTxt(lang(caption)) + std::to_string(value); }

}  // namespace

void StrongHoldMenuView::addAllGlobalEventHandler() {
    BaseSceneMenuView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateGridInfo, &StrongHoldMenuView::onGridInfo);
}

void StrongHoldMenuView::refreshView() {
    // Until this is true again the tribute figures may be old, so the question about a retreat
    // leaves them out.
    _isTold = false;
    for (const Name line : {"rlab_strongName", "rlab_strongPower", "rlab_tributes", "wt_countdown"})
        setVisible(line, false);
    ctrl<SceneController>().reqGetGridInfoById(object<StrongHoldVo>().getId());
}

void StrongHoldMenuView::onGridInfo(const GridInfo& info) {
    auto& stronghold = object<StrongHoldVo>();
    // Answers about other grids reach this handler too and must not touch this stronghold.
    if (info.id != stronghold.getId()) return;
    _isTold = true;
    stronghold.setTributeTimes(info.count);
    stronghold.setRemainTime(info.remain_time);
    stronghold.setAlreadyGetTime(info.already_count);
    showHolder();

    // Each answer starts a new countdown, so the former one has to go, or two ticks a second would
    // run the time down twice as fast.
    clearAllTimer();
    setVisible("wt_countdown", !stronghold.isNpcOn());
    setGray("pb_tribute", stronghold.isEmpty());
    showProgress();
    // Has to come after showProgress, which writes the remaining time into the same label.
    if (stronghold.isEmpty()) setText("lab_time", lang(TEXT_PAUSED));
    // With nobody or an NPC on it, the figures stand still until another answer comes.
    if (!stronghold.isPlayerOn()) return;
    setTimer(1, [this] { countDown(); });
    countDown();
}

// Picks one of four cases, in this order: held by an NPC, empty, held by the player with a march
// found there, held by some player. Lines that a case leaves empty are hidden, so nothing remains
// from an earlier holder.
void StrongHoldMenuView::showHolder() {
    const auto& stronghold = object<StrongHoldVo>();
    const MarchVo* own = model<SceneModel>().getSelfMarchInfoByTargetId(stronghold.getId());
    std::string name, power, tributes;
    if (stronghold.isNpcOn()) {
        name = getBlueTxt(stronghold.getName() + "(" + lang(Texts::DEFENDING) + ")");
        power = figure(TEXT_POWER, stronghold.getFight());
        tributes = figure(TEXT_TRIBUTES_LEFT, stronghold.getTributeTimes());
    } else if (stronghold.isEmpty()) {
        power = lang(TEXT_NOBODY);
    } else if (stronghold.isSelf() && own) {
        name = getBlueTxt(own->getName());
        power = figure(TEXT_POWER, own->getMarchPower());
    } else {
        // The player's own stronghold lands here as well when no march is found for it. The name
        // of an ally is escaped, since the line reads markup and a player's name could contain it.
        const std::string holder = stronghold.getPlayerName();
        power = stronghold.isAlliance() ? escapeMarkup(holder) : ColorUtil::getNormalGrayTxt(holder);
    }
    setTextOrHide("rlab_strongName", name);
    setTextOrHide("rlab_strongPower", power);
    setTextOrHide("rlab_tributes", tributes);
}

void StrongHoldMenuView::showProgress() {
    const auto& stronghold = object<StrongHoldVo>();
    const int interval = stronghold.getOnceTributeTime();
    setText("lab_tributes", stronghold.getTributeTimes());
    setText("lab_time", TimeUtil::getHMSByTime2(stronghold.getRemainTime()));
    // The bar fills as the wait runs out: with an interval of 600 and 150 remaining, it stands at
    // 450 of 600.
    setProgress("pb_tribute", interval - stronghold.getRemainTime(), interval);
}

// One tick is one second. When the time runs out, a tribute moves from those left to those
// received and a new interval begins: with 3 left and 4 received, it becomes 2 and 5. If none was
// left by then, the menu closes.
void StrongHoldMenuView::countDown() {
    auto& stronghold = object<StrongHoldVo>();
    stronghold.setRemainTime(stronghold.getRemainTime() - 1);
    if (stronghold.getRemainTime() <= 0) {
        if (stronghold.getTributeTimes() <= 0) return closeWithEffect();
        stronghold.setTributeTimes(stronghold.getTributeTimes() - 1);
        stronghold.setAlreadyGetTime(stronghold.getAlreadyGetTime() + 1);
        stronghold.setRemainTime(stronghold.getOnceTributeTime());
    }
    showProgress();
}

// The question outlives the menu, which closes for it.
void StrongHoldMenuView::askToRetreat() const {
    const auto& stronghold = object<StrongHoldVo>();
    const MarchVo* march = model<SceneModel>().getSelfMarchInfoByTargetId2(stronghold.getId());
    // Without a march of the player's here there is nothing to call back.
    if (!march) return;
    if (!_isTold) return ctrl<SceneController>().askToRetreat(march->getId());
    // The callback holds a copy of the march's id and nothing of the menu, so it still works after
    // the menu is gone.
    openTipsMessage(
        {.msg = lang(TEXT_RETREAT, stronghold.getAlreadyGetTime(), TimeUtil::getHMSByTime2(stronghold.getRemainTime())),
         .okCallBack = [id = march->getId()] { ctrl<SceneController>().reqMarchRetreat(id); }});
}

void StrongHoldMenuView::openEffectEnd() {
    // The guide gets a way to look the button up, not the button itself.
    offerToGuide(*this, {.find = [this] { return getButton(SceneMenuOpera::SCENE_OPER_TYPE::ATK); }});
}

void StrongHoldMenuView::onClickMenu(MenuOperation operation) {
    using namespace SceneMenuOpera::SCENE_OPER_TYPE;
    auto& stronghold = object<StrongHoldVo>();
    switch (operation) {
        case PLAYER_INFO:
            return fireGlobalEvent(Event::OPEN_OTHER_INFO, stronghold.getPlayerId());
        case RETREAT:
            return askToRetreat();
        case DEFENDER_TROOP:
            return ctrl<PopupController>().openStrongHoldTroopInfoView(stronghold);
        case INVESTIGAT:
            return ctrl<SceneController>().checkSpyBreakSefe(stronghold);
        case OCCUPY_AWARD:
            return ctrl<PopupController>().openStrongAwardInfoView(stronghold);
        case ATK:
            return ctrl<SceneController>().marchTroopCheckState(stronghold);
        default:
            return;
    }
}

}  // namespace corvanth
