/*
 * Lists the skills of a page with their running times and offers one button for the chosen skill.
 * active picks the first skill, then refresh redraws the page tabs, the list and the chosen skill
 * from the model. Taps on a skill, data updates and ended countdowns all lead back to refresh,
 * with _page and _talent as the only state kept here.
 */
#include "package/goods/kingskill/view/KingSkillUseTipsView.h"

#include "config/Texts.h"
#include "core/events/KingEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/kingskill/view/TalentWidgets.h"
#include "package/goods/vip/VipController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_IN_EFFECT = 15083;
// Passed to sc_button as its state, so the order has to match the layout.
enum Button { ACTIVATE, LOOK, USE };

}  // namespace

void KingSkillUseTipsView::bindAllEvents() {
    bindClick("btn_close", &KingSkillUseTipsView::closeUI);
    bindClick("btn_activate", [this] { ctrl<KingSkillController>().activicePageSkill(_page); });
    bindClick("btn_look", [this] {
        ctrl<KingSkillController>().openKingSkillView(_page, _talent);
        closeUI();
    });
    bindClick("btn_use", [this] {
        // Read before closeUI, so the request does not depend on the view's state once it is
        // closed.
        const int skill = getKingTalentBaseCfgVo(_talent).skill_id;
        closeUI();
        ctrl<KingSkillController>().reqUserKingSkill(skill);
    });
}

void KingSkillUseTipsView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateKingSkillData, &KingSkillUseTipsView::refresh);
}

void KingSkillUseTipsView::active(int page) {
    _page = page;
    // Learned skills come first, so this picks a learned one if there is any. A page without
    // skills makes at() throw.
    _talent = talentPage(_page).getKingSkills().at(0)->key;
    refresh();
    get<nx::ListView>("lv_skills").jumpToTop();
}

void KingSkillUseTipsView::refresh() {
    showTalentPages(*this, _page, [this](int page) { onPageTap(page); });
    showList("lv_skills", talentPage(_page).getKingSkills(), &KingSkillUseTipsView::showSkill);
    showChosen();
}

void KingSkillUseTipsView::showSkill(Cell cell, const TalentRow* skill) {
    showTalent(cell, *skill, talentPage(_page).getActivateSkillCurLevel(skill->key) == 0);
    cell.setVisible("img_select", skill->key == _talent);
    cell.bindClick([this, skill] {
        _talent = skill->key;
        // The whole list is redrawn, because the mark also has to leave the skill chosen before.
        refresh();
    });

    const std::int64_t effectEnd = model<KingSkillModel>().getKingSkillDurationTime(skill->key);
    // A running effect takes precedence, and the cooldown is shown only when there is none: an
    // effect end of 0 falls through to the cooldown's end, and 0 for both hides the time.
    const std::int64_t end = effectEnd ? effectEnd : model<KingSkillModel>().getKingSkillCDTimeByID(skill->key);
    cell.setVisible("wt_time", end > 0);
    // A cell may still be counting for what it showed before, so its countdown has to be stopped
    // here.
    if (!end) return cell.stopCountdowns();
    cell.setText("lab_state", lang(effectEnd ? TEXT_IN_EFFECT : Texts::COOLING_DOWN),
                 effectEnd ? ColorUtil::GREEN : ColorUtil::ORANGE);
    // The refresh waits for the next frame, so the cells are not redrawn from within the callback
    // of a countdown that belongs to one of them.
    cell.countdown("lab_time", end,
                   {.text = TimeUtil::getHMSByTime, .onEnd = [this] { nextFrame([this] { refresh(); }); }});
}

void KingSkillUseTipsView::showChosen() {
    const KingSkillVo& page = talentPage(_page);
    const TalentRow& skill = getKingTalentBaseCfgVo(_talent);
    setText("rlab_des", ColorUtil::getColorTxt(Markup(lang(skill.name) + ": "), "#f8f993") +
                            ColorUtil::getNormalGrayTxt(lang(skill.name1)));
    // The level is tested before the page: an unlearned skill leads to the talent view even if the
    // page is in use, and a learned one asks for its page to be activated first.
    setState("sc_button", page.getActivateSkillCurLevel(_talent) == 0 ? LOOK
                          : page.getPageSkillIsActivate()             ? USE
                                                                      : ACTIVATE);
    setWidgetEnabled("btn_use", model<KingSkillModel>().getKingSkillCDTimeByID(_talent) == 0);
}

void KingSkillUseTipsView::onPageTap(int page) {
    // Goes through active, not refresh, because the chosen skill has to be picked anew for the
    // other page.
    if (!talentPage(page).getKingSkillIsLocking()) return active(page);
    confirm(explainLock(page, [this] {
        ctrl<VipController>().openVipView();
        closeUI();
    }));
}

}  // namespace corvanth
