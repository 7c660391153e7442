/*
 * Shows the whole skills and the fragments of one hero type per tab, with details of the selected
 * entry. The opening decides the mode: with a heroId a skill can be taught to that hero, without
 * one the page is for browsing. A tab change sets _type and clears the selection, buildPage()
 * fills the grid, and select() then updates the marks and the detail. Splitting only sends a
 * request, and the page is rebuilt when the skill bank or fragment event arrives.
 */
#include "package/goods/hero/view/skills/HeroSkillStoreView.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/RecruitController.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using HeroDefine::TYPE::CONTROL;

namespace {

constexpr int TEXT_BROWSE = 14708, TEXT_LEARN = 14765, TEXT_SPLIT_ALL_SURE = 14769, TEXT_FIRST_PAGE = 14783;
constexpr std::string_view TABS[] = {"tab1", "tab2", "tab3"};

// A fragment goes by its item's name, a whole skill by the skill's; a fragment of 0 marks a whole
// skill throughout.
Markup nameOf(int skill, int fragment) {
    return fragment ? lang(Game->Config.getConfig<ItemRow>(fragment).name1) : skillName(skill);
}

// Fragments show the number held against the number needed, whole skills just the size of their
// stack, or 0 without one.
std::string countOf(int skill, int fragment) {
    if (fragment)
        return outOf(model<BagModel>().getSkillChipNumByTID(fragment), Game->Config.getConfig<HeroSkillRow>(skill).num);
    const HeroSkillVo* stack = model<HeroModel>().getSkillBankVoBySkillID(skill);
    return std::to_string(stack ? stack->getHeroSkillNum() : 0);
}

}  // namespace

void HeroSkillStoreView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_decompose", &HeroSkillStoreView::split);
    bindClick("btn_study", &HeroSkillStoreView::study);
    // Here the type alone is sent, for all skills of the tab; split() sends 0 as the type and
    // names one skill and a count.
    bindClick("btn_allDecompose", [this] {
        confirmOnceADay("HeroSkillStoreView", lang(TEXT_SPLIT_ALL_SURE),
                        [this] { ctrl<HeroController>().reqSplitSkillOne(_type); });
    });
    for (const Name draw : {"btn_studySkill1", "btn_studySkill2"})
        bindClick(draw, [this] {
            closeUI();
            ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB);
        });
}

void HeroSkillStoreView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateSkillBankInfo, &HeroSkillStoreView::buildPage);
    addGlobalEventHandler(Event::UpdateSkillChipPackage, &HeroSkillStoreView::onFragments);
    addGlobalEventHandler(Event::UpdateStoreSkillNewTag, &HeroSkillStoreView::showTabTags);
}

void HeroSkillStoreView::initUI() {
    FullScreenViewMaster::initUI();
    // The tabs stand for consecutive hero types starting at CONTROL, so the order of TABS must
    // match that of the types.
    for (int tab = 0; tab < std::ssize(TABS); ++tab) cell(TABS[tab]).setText("sc_tab", heroTypeName(CONTROL + tab));
}

void HeroSkillStoreView::active(const SkillStoreOpening& opening) {
    _opening = opening;
    setText("lab_title", lang(isLearning() ? TEXT_LEARN : TEXT_BROWSE));
    // State 0 is for learning, state 1 for browsing.
    setState("sc_btnState", !isLearning());
    // A tabIndex is a hero type, not a position: CONTROL + 1 becomes tab 1, which is "tab2", and
    // the callback turns it back into the type CONTROL + 1 and the page text 14784.
    showTabs({"tab1/sc_tab", "tab2/sc_tab", "tab3/sc_tab"}, opening.tabIndex - CONTROL, [this](int tab) {
        _type = CONTROL + tab;
        setText("lab_page", lang(TEXT_FIRST_PAGE + tab));
        // An entry of the former tab means nothing on this one; cleared, it lets buildPage() pick
        // the first entry.
        _selected = {};
        buildPage();
    });
}

// Leaving the store clears the new tags of all skills, also of those the player did not select.
void HeroSkillStoreView::deactive() { model<HeroModel>().removeAllSkillIsNewTag(); }

void HeroSkillStoreView::buildPage() {
    std::vector<Entry> skills, fragments;
    for (const HeroSkillVo& skill : model<HeroModel>().getSkillBankList(_type, _opening.heroId))
        skills.push_back({skill.getHeroSkillID()});
    for (const ItemRow* item : model<HeroModel>().getSkillChipList(_type, _opening.heroId))
        fragments.push_back({skillOfFragment(*item)->key, item->key});
    const auto fill = [this](Cell cell, Entry entry) { fillEntry(cell, entry); };
    showGridParts(*this, "lv_skills", gridPart(skills, fill), get("wt_heading"), gridPart(fragments, fill));
    setWidgetEnabled("btn_allDecompose", !skills.empty());
    // A selection that is still in the grid survives the rebuild, and the list is not sent back to
    // the top. This matters after splitting a few copies of a stack.
    if (std::ranges::count(skills, _selected) || std::ranges::count(fragments, _selected)) return select(_selected);
    get<nx::ListView>("lv_skills").jumpToTop();
    // Whole skills come before fragments; an empty page selects the empty entry, whose skill is 0.
    select(!skills.empty() ? skills.front() : !fragments.empty() ? fragments.front() : Entry());
}

void HeroSkillStoreView::fillEntry(Cell cell, Entry entry) {
    const HeroModel& heroes = model<HeroModel>();
    const bool isNew = !entry.fragment && heroes.getSkillIsNew(entry.skill), isSelected = entry == _selected;
    showSkillIcon(cell, entry.skill, entry.fragment);
    // A new skill shows the new mark in place of the rare one.
    if (isNew) cell.setVisible("img_rare", false);
    cell.setVisible("img_new", isNew);
    cell.setText("lab_name", nameOf(entry.skill, entry.fragment), isSelected ? ColorUtil::WHITE : ColorUtil::GRAY);
    cell.setText("lab_count", countOf(entry.skill, entry.fragment));
    cell.setState("wt_cell", isSelected);
    cell.setVisible("wt_recommended", isLearning() && heroes.getHero(_opening.heroId).getIsRecomHeroSkill(entry.skill));
    cell.bindClick("wt_cell", [this, entry] { select(entry); });
}

// The order counts: the selection and the new tag change first, then the visible cells and the tab
// marks are drawn from them.
void HeroSkillStoreView::select(Entry entry) {
    _selected = entry;
    // Only whole skills carry a new tag, so selecting a fragment leaves the tags alone.
    if (!entry.fragment) model<HeroModel>().removeSkillIsNewTag(entry.skill);
    get<nx::ListView>("lv_skills").refreshVisible();
    showTabTags();
    if (entry.skill) showDetail();
}

void HeroSkillStoreView::showDetail() {
    const HeroModel& heroes = model<HeroModel>();
    const auto [skill, fragment] = _selected;
    showSkillIcon(cell("wt_detail"), skill, fragment);
    setText("lab_skill", nameOf(skill, fragment));
    // A fragment is described without values, a skill being taught with its level 1 values for
    // that hero, and a browsed skill with its general level 1 values.
    if (fragment)
        setText("rlab_des", describeSkillBriefly(skill, {}));
    else if (isLearning())
        setText("rlab_des", describeSkill(skill, heroes.getSkillAttrIncValue(_opening.heroId, skill, 1)));
    else
        setText("rlab_des", describeSkillBriefly(skill, HeroModel::getHeroSkillEffectValue(skill, 1)));
    setVisible("btn_decompose", !fragment);
    // Teaching needs a whole skill, a hero to teach, and a tab of that hero's own type.
    setWidgetEnabled("btn_study", !fragment && isLearning() && heroes.getHero(_opening.heroId).getType() == _type);
}

void HeroSkillStoreView::showTabTags() {
    for (int tab = 0; tab < std::ssize(TABS); ++tab)
        showNewTag(get(TABS[tab]), model<HeroModel>().isCanNewSkillBySkillType(CONTROL + tab));
}

void HeroSkillStoreView::onFragments(const BagUpdate& update) {
    // A bag update without any skill fragment leaves the page as it is.
    const bool matters = std::ranges::any_of(update.updateList, [](const auto& entry) {
        return skillOfFragment(Game->Config.getConfig<ItemRow>(entry.second.tid)) != nullptr;
    });
    if (matters) buildPage();
}

void HeroSkillStoreView::split() {
    if (!_selected.skill) return;
    // The skill id is copied into the callback, so a later selection does not change what is
    // split.
    ctrl<HeroController>().openHeroSkillSplitView(_selected.skill, [skill = _selected.skill](int count) {
        ctrl<HeroController>().reqSplitSkillOne(0, skill, count);
    });
}

void HeroSkillStoreView::study() {
    // A skill of 0 is the empty page's entry, with nothing to teach.
    if (!_selected.skill) return;
    ctrl<HeroController>().reqStudySkill(_opening.heroId, _opening.skillPosition, _selected.skill);
    closeUI();
}

}  // namespace corvanth
