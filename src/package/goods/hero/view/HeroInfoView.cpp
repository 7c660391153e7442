/*
 * Shows one page at a time below the portrait, chosen by tabs. choosePage closes the open page,
 * opens the next one as a child through the tab table and redraws the tabs. When the player
 * browses to another hero, the open page is given the new id and stays open. The open page is
 * found among the children, while the number of its tab is kept apart in _chosen.
 */
#include "package/goods/hero/view/HeroInfoView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/UIUtil.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/view/HeroPropertyContentView.h"
#include "package/goods/hero/view/growth/HeroUpLevelVeiw.h"
#include "package/goods/hero/view/growth/HeroUpStarView.h"
#include "package/goods/hero/view/skills/HeroSkillContentView.h"

namespace corvanth {
namespace {

constexpr int TEXT_PROPERTIES = 504612, TEXT_STARS = 504613, TEXT_SKILLS = 504614, TEXT_EQUIPMENT = 8005;

template <class Page>
void openPage(BaseView& parent, int hero) {
    Game->UI.openUI<Page>(&parent, hero);
}

struct HeroTab {
    int label;
    void (*open)(BaseView& parent, int hero) = nullptr;
    bool (HeroModel::*isRed)(int hero) const = nullptr;
};
// The order must follow HERO_INDEX, since a place of 1 reads entry 0. The last entry has no page
// to open, and choosePage turns its place away.
constexpr HeroTab HERO_INFO_TAB_LIST[] = {
    {TEXT_PROPERTIES, openPage<HeroPropertyContentView>},
    {Texts::LEVEL_UP, openPage<HeroUpLevelVeiw>},
    {TEXT_STARS, openPage<HeroUpStarView>, &HeroModel::getIsShowUpStarRed},
    {TEXT_SKILLS, openPage<HeroSkillContentView>, &HeroModel::getIsShowHeroSkillStudyRed},
    {TEXT_EQUIPMENT},
};

}  // namespace

void HeroInfoView::addAllGlobalEventHandler() {
    HeroPortraitView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateHeroRed, &HeroInfoView::showTabs);
}

void HeroInfoView::active(int hero, std::vector<int> heroes) {
    bindClick("btn_share", [this] { ctrl<HeroController>().onSCHeroDisplay(heroID()); });
    // This comes before the page is chosen, because it sets the hero id that the page is opened
    // with.
    browseFrom(hero, std::move(heroes));
    choosePage(PROPER);
}

void HeroInfoView::deactive() {
    if (HeroPageView* open = page()) open->closeUI();
    // Without this reset the next opening would find PROPER still chosen, and choosePage would
    // return without opening a page.
    _chosen = 0;
}

HeroPageView* HeroInfoView::page() const {
    const auto open = std::ranges::find_if(getChildrenList(), &BaseView::isShow);
    // The cast holds only while every child of this view is a HeroPageView.
    return open == getChildrenList().end() ? nullptr : static_cast<HeroPageView*>(*open);
}

void HeroInfoView::choosePage(int place) {
    if (place == _chosen || place < PROPER || place >= EQUIP) return;
    if (HeroPageView* open = page()) open->closeUI();
    _chosen = place;
    HERO_INFO_TAB_LIST[place - 1].open(*this, heroID());
    showTabs();
}

void HeroInfoView::onHeroChanged() {
    if (HeroPageView* open = page()) open->changeHero(heroID());
    showTabs();
}

void HeroInfoView::showTabs() {
    showList("pgv_tab", HERO_INFO_TAB_LIST, [this](Cell tab, const HeroTab& row, int index) {
        const int place = index + 1;
        tab.setText("sc_tab", lang(row.label));
        // The state is inverted: 0 marks the chosen tab and 1 the others.
        tab.setState("sc_tab", place != _chosen);
        Game->UIUtil.setExclamatoryVisible(&tab.root(), row.isRed && (model<HeroModel>().*row.isRed)(heroID()));
        tab.bindClick("btn_up",
                      [this, place] { place == EQUIP ? showTips(lang(Texts::FEATURE_NOT_OPEN)) : choosePage(place); });
    });
}

}  // namespace corvanth
