/*
 * Shows the heroes on four pages, each with its own sort order and two id lists. rebuild takes the
 * lists from the model, sorts them and refills the pages; hero updates and a changed sort order
 * come back to it. The count and the sort buttons always describe the page in _page. A tap on a
 * card goes through openHero, which asks the model again what the hero's standing is and picks the
 * screen or request to suit.
 */
#include "package/goods/hero/view/HeroView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/mvc/ShowEffect.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int TEXT_AWAY = 504616, TEXT_OWNED = 504617;
constexpr std::string_view SORT_BUTTONS[] = {"btn1", "btn2", "btn3", "btn4"};

// Takes the heroes by value, so sorting works on a copy and leaves the caller's list in its order.
std::vector<int> sortedIds(HeroModel::Heroes heroes, HeroSort sort) {
    HeroModel::sortHeroListByType(heroes, sort);
    std::vector<int> ids;
    for (const HeroVo& hero : heroes) ids.push_back(hero.getID());
    return ids;
}

// Filters by ownership and keeps the order, so the sorting done in rebuild carries over to the
// screens opened from here.
std::vector<int> idsWhere(std::vector<int> ids, bool isOwned) {
    std::erase_if(ids, [&](int id) { return model<HeroModel>().hasHero(id) != isOwned; });
    return ids;
}

void showGrowthMark(Cell card, int hero) {
    const bool canAdvance = model<HeroModel>().getIsCanUpStep(hero);
    // Advancing takes precedence: when both are possible, only the mark for advancing shows. The
    // two showEffect calls below both run each time, so at most one of them is passed true.
    const bool canLearn = !canAdvance && model<HeroModel>().getIsShowHeroSkillStudyRed(hero);
    card.setVisible("img_step", canAdvance || canLearn);
    card.setState("img_step", canLearn);
    showEffect(card.get("img_step"), Effects::HERO_CAN_ADVANCE, canAdvance);
    showEffect(card.get("img_step"), Effects::HERO_CAN_LEARN, canLearn);
}

}  // namespace

void HeroView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_skill", [] { ctrl<HeroController>().openHeroSkillStoreView({}); });
    bindClick("btn_order", [this] {
        // Marks the order in force before the panel comes up.
        showSort();
        showPropPanel(get("sorttips"), {.maskColor = {0, 0, 0, 0.4f}});
    });
    for (int i = 0; i < std::ssize(SORT_BUTTONS); ++i)
        bindClick(SORT_BUTTONS[i], [this, sort = HeroSort(i + 1)] {
            // The order is stored for the current page alone, and choosing the one already in
            // force costs no rebuild.
            if (std::exchange(_pages[_page].sort, sort) != sort) rebuild();
        });
}

void HeroView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroView::rebuild);
    addGlobalEventHandler(Event::UpdateHeroRed, &HeroView::rebuild);
    addGlobalEventHandler(Event::UpdateStoreSkillNewTag, &HeroView::showSkillTag);
}

void HeroView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_hero1_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("herolist_bg"));
    for (int type = TYPE::CONTROL; type <= TYPE::INTELLIGENT; ++type)
        setText("tab" + std::to_string(type + 1), heroTypeName(type));
}

void HeroView::active() {
    // Assigning fresh pages puts each sort order back to quality and empties the lists, so rebuild
    // has to follow before anything reads them.
    _pages = {};
    rebuild();
    get<nx::PageView>("pgv_heroes").jumpToPage(0);
    const auto onPage = [this](int page) {
        // Acts only on a real change of page; the count and the sort marks then follow the new
        // one.
        if (std::exchange(_page, page) == page) return;
        showCount();
        showSort();
    };
    showPagedTabs("pgv_heroes", {"tab1", "tab2", "tab3", "tab4"}, {.onPage = onPage});
    showSkillTag();
    offerFirstHero();
}

// Renews all four pages, not just the visible one. The lists must be complete before showCells,
// because fillPage reads them.
void HeroView::rebuild() {
    const HeroModel& heroes = model<HeroModel>();
    for (int type = 0; type < std::ssize(_pages); ++type) {
        Page& page = _pages[type];
        page.has = sortedIds(heroes.getHasHeroListByType(type), page.sort);
        page.no = sortedIds(heroes.getNoHeroListByType(type), page.sort);
    }
    showCells("pgv_heroes", static_cast<int>(_pages.size()), [this](Cell page, int index) { fillPage(page, index); });
    showCount();
    showSort();
}

void HeroView::fillPage(Cell page, int index) {
    // The page index travels with each card, so that a later tap opens the neighbours from the
    // same page in the same order.
    const auto fill = [this, index](Cell card, int hero) { fillHero(card, index, hero); };
    showGridParts(page, "lv_heroes", gridPart(_pages[index].has, fill), get("wt_separator"),
                  gridPart(_pages[index].no, fill));
}

void HeroView::fillHero(Cell card, int page, int hero) {
    const HeroModel& heroes = model<HeroModel>();
    const HeroVo& record = heroes.getHero(hero);
    const bool isOwned = heroes.hasHero(hero), canCompound = heroes.getIsCanCompound(hero);
    showHeroHead(card, record);
    card.setImage("img_head", "icons/hero/card_" + std::to_string(record.getHeadIcon()) + ".png");
    // A hero ready to be compounded is not darkened, yet he still shows his fragments, because he
    // is not owned.
    card.setVisible("img_dark", !isOwned && !canCompound);
    card.setVisible("wt_canGet", canCompound);
    card.setVisible("wt_fragments", !isOwned);
    card.setProgress("pb_fragments", heroes.getFragmentNum(hero), record.getFragment());
    card.setText("lab_fragments", outOf(heroes.getFragmentNum(hero), record.getFragment()));
    card.setVisible("img_state", !record.isFree());
    card.setState("img_state", record.isDefense());
    card.setText("lab_state", lang(record.isDefense() ? Texts::DEFENDING : TEXT_AWAY));
    // The glow is kept for orange heroes who are owned or can be compounded at once.
    showEffect(card.get("img_quality"), Effects::ORANGE_HERO,
               record.getQuality() == COLOR_TYPE::ORANGE && (isOwned || canCompound));
    showGrowthMark(card, hero);
    card.bindClick("wt_cell", [this, page, hero] { openHero(page, hero); });
}

// An owned hero opens with the page's owned heroes as neighbours, and one who can be compounded
// goes straight to that request. Any other opens among all who are not owned: with A owned and B
// ready in has, and C in no, a tap on C passes B, C.
void HeroView::openHero(int page, int hero) const {
    const HeroController& heroes = ctrl<HeroController>();
    const Page& lists = _pages.at(page);
    if (heroes.getModel().hasHero(hero)) return heroes.openHeroInfoView(hero, idsWhere(lists.has, true));
    if (heroes.getModel().getIsCanCompound(hero)) return heroes.onCompoundHero(hero);
    std::vector<int> others = idsWhere(lists.has, false);
    others.insert(others.end(), lists.no.begin(), lists.no.end());
    heroes.openHeroNotHaveInfoView(hero, others);
}

void HeroView::showCount() {
    const Page& page = _pages[_page];
    // Ready heroes sit in has but do not count as owned: five in has, two of them merely ready,
    // and twenty in no give 3 of 25.
    setText("lab_count",
            lang(TEXT_OWNED, outOf(std::ssize(idsWhere(page.has, true)), std::ssize(page.has) + std::ssize(page.no))));
}

void HeroView::showSort() {
    for (int i = 0; i < std::ssize(SORT_BUTTONS); ++i) {
        const bool isInForce = _pages[_page].sort == HeroSort(i + 1);
        setState(SORT_BUTTONS[i], isInForce);
        // The order button borrows its caption from the chosen sort button, so the two cannot
        // differ.
        if (isInForce) setText("btn_order", cell(SORT_BUTTONS[i]).getText("lab_sort"));
    }
}

void HeroView::showSkillTag() { showNewTag(get("btn_skill"), model<HeroModel>().isCanNewSkill()); }

// Offers the first owned hero on page 0 to the guide, and does nothing when there is none. His
// index in has serves as his place in the list, because fillPage puts that part first.
void HeroView::offerFirstHero() {
    const auto owned = std::ranges::find_if(_pages[0].has, [](int hero) { return model<HeroModel>().hasHero(hero); });
    if (owned == _pages[0].has.end()) return;
    const int place = static_cast<int>(owned - _pages[0].has.begin());
    // Looked up at each call instead of being kept, so the guide gets the present list and not a
    // widget from an earlier fill.
    const auto list = [this] { return get<nx::PageView>("pgv_heroes").getItem(0)->find<nx::ListView>("lv_heroes"); };
    const auto card = [list, place] {
        const nx::Widget* cell = cellOf(list(), place);
        // The card may not exist at the moment of asking, in which case the guide is given null.
        return cell ? cell->find("wt_cell") : nullptr;
    };
    if (offerToGuide(*this, {.name = "wt_cell", .find = card})) list()->jumpToItem(place);
}

}  // namespace corvanth
