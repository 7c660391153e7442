/*
 * Shows one soldier out of a list that the arrows and swipes step through. active() sets the list
 * and the place in it, and refresh() redraws everything for the soldier at that place. Updates of
 * the army or of the marches redraw only the parts that depend on them. Promotion and dismissal
 * are handed on from here: the first to the controller as a request, the second to its own dialog.
 */
#include "package/land/army/view/ArmyDetailView.h"

#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/model/Promotion.h"
#include "package/land/army/view/ArmyDelDialogView.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {

void ArmyDetailView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_left", [this] { step(-1); });
    bindClick("btn_right", [this] { step(+1); });
    bindClick("btn_promote", &ArmyDetailView::onPromote);
    bindClick("btn_dismiss", [this] { Game->UI.openUI<ArmyDelDialogView>(nullptr, soldierId(), DELTYPE::Army); });
    // Each new touch may turn one page, so the mark from the last one is cleared here.
    bindEvent("wt_swipe", &nx::Widget::TouchBegan, [this] { _hasSwiped = false; });
    bindEvent("wt_swipe", &nx::Widget::TouchMoved, &ArmyDetailView::onSwipe);
    bindEvent("pgv_skills", &nx::ListView::AutoScrollEnded, &ArmyDetailView::showSkillMarks);
}

void ArmyDetailView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateArmyView, &ArmyDetailView::onArmyUpdate);
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &ArmyDetailView::showNumbers);
}

void ArmyDetailView::active(int soldier, int source) {
    const ArmyController& army = ctrl<ArmyController>();
    const bool canBrowse = source == DETAILVIEW_SOURCE::NORMAL;
    _source = source;
    _soldiers =
        canBrowse ? army.getBuildArmyList(ArmySoldierBaseVo(soldier).getCfg().build_type) : std::vector{soldier};
    // The controller counts from 1 and _index from 0: the third in the building's list has index
    // 2. Outside normal browsing the list holds just this soldier, so the arrows lead nowhere.
    _index = canBrowse ? army.getArmyIndex(soldier).value() - 1 : 0;
    refresh();
}

void ArmyDetailView::refresh() {
    const ArmySoldierBaseVo soldier = ctrl<ArmyController>().getArmyVoById(soldierId());
    setTitle(soldier.getFullName());
    setImage("img_soldier", PathUtil::getArmyFullImg(soldier.getID()));
    setText("lab_power", soldierPowerText(soldier.getCfg()));
    showSoldierBars(cell("wt_bars"), soldier.getCfg());
    showSoldierFigures(cell("wt_figures"), soldier.getCfg());
    showSkills();
    showNumbers();
    showPromotion();
    showPager(cell("wt_pager"), _index, static_cast<int>(_soldiers.size()));
}

void ArmyDetailView::showNumbers() {
    const ArmyController& army = ctrl<ArmyController>();
    const int in = army.getArmyInNum(soldierId()), out = army.getArmyOutNum(soldierId());
    setText("lab_in", in);
    setText("lab_out", out);
    setText("lab_total", in + out);
    // The button depends on the total, so it also shows when all of them are out on marches. It
    // stays hidden when the screen was opened for troops that are out.
    setVisible("btn_dismiss", _source != DETAILVIEW_SOURCE::WARFLAG_OUT && in + out > 0);
}

void ArmyDetailView::showSkills() {
    // The temporary record dies at the end of this line, but the row belongs to the catalogue, so
    // the pointer stays good for the cell callback.
    const SoldierRow* row = &ArmySoldierBaseVo(soldierId()).getCfg();
    const int count = row->skill_name.empty() ? 0 : static_cast<int>(row->skill_name[0].size());
    showCells("pgv_skills", count, [row](Cell c, int index) {
        c.setImage("img_skill", PathUtil::getSkillIcon(row->skill_icon.at(0).at(index)));
        c.setText("lab_skillName", lang(row->skill_name[0][index]));
        c.setText("lab_skillDes", lang(row->skill_des.at(0).at(index)));
    });
    // Go back to the first page before drawing the marks, as they light the page that is current.
    // Otherwise the last soldier's page could stay marked.
    get<nx::PageView>("pgv_skills").jumpToPage(0);
    showSkillMarks();
}

void ArmyDetailView::showSkillMarks() {
    auto* pages = &get<nx::PageView>("pgv_skills");
    showCells("wt_skillMarks", pages->getItemCount(), [pages](Cell c, int page) {
        c.setImage("img_mark", page == pages->getCurrentPage() ? "kit/radio-on" : "kit/radio-off");
        c.bindClick([pages, page] { pages->scrollToPage(page); });
    });
}

void ArmyDetailView::showPromotion() {
    const auto [verdict, tip] = checkPromotion(soldierId());
    // A soldier who is himself still locked gets no button, whatever the verdict on his promotion.
    setVisible("btn_promote", verdict != PromotionCheck::NO_TARGET && isSoldierUnlocked(soldierId()));
    // Grey is for show: onPromote still handles the click and tells the reason.
    setGray("btn_promote", verdict != PromotionCheck::READY);
    setText("lab_tip", tip,
            verdict == PromotionCheck::NO_TARGET       ? ColorUtil::ORANGE
            : verdict == PromotionCheck::TARGET_LOCKED ? ColorUtil::GREEN
                                                       : ColorUtil::RED);
}

void ArmyDetailView::step(int by) {
    // Steps past either end are ignored, so _index stays valid for soldierId(). std::ssize is
    // signed, which keeps the comparison right for negative values too.
    if (_index + by < 0 || _index + by >= std::ssize(_soldiers)) return;
    _index += by;
    refresh();
}

void ArmyDetailView::onSwipe(const nx::TouchEvent& touch) {
    constexpr float FAR_ENOUGH = 50;
    // The exchange runs only once the finger is far enough, so short moves do not use up the
    // touch. A move of 60 steps back one soldier, and a further move to 120 in the same touch does
    // nothing; -60 would step forward.
    if (std::abs(touch.moved.x) > FAR_ENOUGH && !std::exchange(_hasSwiped, true)) step(touch.moved.x > 0 ? -1 : +1);
}

void ArmyDetailView::onPromote() {
    // Checked anew at the click, since the building or the troops may have changed after the
    // button was drawn.
    const PromotionCheck promotion = checkPromotion(soldierId());
    if (promotion.verdict != PromotionCheck::READY) return showTips(promotion.tip);
    ctrl<ArmyController>().reqArmyPromotePanel(soldierId());
}

void ArmyDetailView::onArmyUpdate(const std::vector<int>& soldiers) {
    // The event names the soldiers that changed; when the one on show is not among them, nothing
    // needs redrawing.
    if (std::ranges::count(soldiers, soldierId()) == 0) return;
    showNumbers();
    showPromotion();
}

}  // namespace corvanth
