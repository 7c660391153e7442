/*
 * Shows a single talent of a page and sends the requests to raise it. active stores which page and
 * talent are meant, and refresh reads both again from the model and the tables, so the same path
 * serves the opening and later data updates. A level gained only plays an effect here; the new
 * numbers come with the data event.
 */
#include "package/goods/kingskill/view/KingDefenceView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/UIUtil.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/kingskill/view/TalentWidgets.h"

namespace corvanth {
namespace {

using namespace KingSkillDefine;

// The values go straight to sc_look as its state, so their order has to match the states in the
// layout.
enum Look { CLOSED, OPEN, HIGHEST };

std::string effectAt(const TalentRow& talent, int level) {
    if (talent.isPercent) return std::to_string(talent.display * level);
    return Common::toText(talent.display * level / 10000.0) + "%";
}

}  // namespace

void KingDefenceView::bindAllEvents() {
    bindClick("btn_close", &KingDefenceView::closeUI);
    // Page and talent are read at the tap, so the binding made once stays right after active has
    // chosen another talent.
    bindClick("btn_study", [this] { ctrl<KingSkillController>().reqPlayerSkillUpgrade(_page, _talent, ONE_LEVEL); });
    bindClick("btn_studyAll",
              [this] { ctrl<KingSkillController>().reqPlayerSkillUpgrade(_page, _talent, ALL_LEVELS); });
}

void KingDefenceView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateKingSkillData, &KingDefenceView::refresh);
    addGlobalEventHandler(Event::UpdateUpLvlSkillSuccess, &KingDefenceView::onLevelUp);
}

void KingDefenceView::active(int page, int talent) {
    _page = page;
    _talent = talent;
    refresh();
}

// The effect removes itself only when it has played to its end, so closing the view earlier has to
// take it off the icon.
void KingDefenceView::deactive() { Game->UIUtil.removeEffect(&get("wt_talent/img_icon"), Effects::SKILL_LEARNED); }

void KingDefenceView::refresh() {
    const KingSkillVo& page = talentPage(_page);
    const TalentRow& talent = getKingTalentBaseCfgVo(_talent);
    setText("lab_title", lang(talent.name));
    setText("lab_des", lang(talent.name1));
    showTalent(cell("wt_talent"), talent, false);
    showTalentLevel(cell("wt_talent"), page, talent, "/");

    // Closed is tested first: a talent whose conditions are not met shows as closed whatever its
    // level.
    const Look look = !page.getPreposeSkillSatisfy(talent) ? CLOSED : page.isAtHighest(talent) ? HIGHEST : OPEN;
    setState("sc_look", look);
    if (look == OPEN) return showNextLevel(talent);
    // Reached for both closed and highest talents; the conditions are drawn gray whether or not
    // they are met.
    showList("lv_limits", talent.limit_list,
             [](Cell c, const TalentLimit& limit) { showTalent(c, getKingTalentBaseCfgVo(limit.talent_id), true); });
}

void KingDefenceView::showNextLevel(const TalentRow& talent) {
    const KingSkillVo& page = talentPage(_page);
    const int level = page.getActivateSkillCurLevel(_talent);
    setVisible("wt_rise", !talent.isSkill());
    setText("lab_now", level);
    setText("lab_next", level + 1);
    // The effect is proportional to the level, so one more level adds effectAt(talent, 1) wherever
    // it starts: with a display of 50, going from level 3 to 4 takes the product from 150 to 200.
    setText("rlab_effect", ColorUtil::getWhiteTxt(effectAt(talent, level)) + " " +
                               ColorUtil::getColorTxt("+" + effectAt(talent, 1), "#f8f993"));
    setProgress("pb_level", level, talent.level);
    for (const auto button : {"btn_study", "btn_studyAll"}) setWidgetEnabled(button, page.getSkillPoint() > 0);
}

void KingDefenceView::onLevelUp() {
    Game->UIUtil.addEffectRo(&get("wt_talent/img_icon"), Effects::SKILL_LEARNED,
                             {.playOnce = true, .removeAtEnd = true});
}

}  // namespace corvanth
