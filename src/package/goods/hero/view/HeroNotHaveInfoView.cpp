/*
 * Shows the fragments held against the number needed, the main skill and the attributes of the
 * hero being browsed. The base calls onHeroChanged for each hero it presents, and the same method
 * redraws the page when hero or bag data changes. The button handlers ask for the hero's id when
 * clicked, so they follow the browsing.
 */
#include "package/goods/hero/view/HeroNotHaveInfoView.h"

#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_FRAGMENTS = 14756;
// The fixed full length of the three bars: an attribute of 250 fills a quarter.
constexpr HeroAttributes FULL_BARS{1000, 1000, 1000};

}  // namespace

void HeroNotHaveInfoView::bindAllEvents() {
    HeroPortraitView::bindAllEvents();
    bindClick("btn_source", [this] {
        ctrl<TipsController>().openItemSourceTips(model<HeroModel>().getHero(heroID()).getFragmentID());
    });
    bindClick("btn_max", [this] { ctrl<HeroController>().openHeroPropertyMaxView(heroID()); });
    bindClick("btn_strategy", [this] { ctrl<HeroController>().openHeroStrategyView(heroID()); });
}

void HeroNotHaveInfoView::addAllGlobalEventHandler() {
    HeroPortraitView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroNotHaveInfoView::onHeroChanged);
    // Fragments are counted again when the bag changes, so the text and progress bar keep up while
    // the screen is open.
    addGlobalEventHandler(Event::bagUpdate, &HeroNotHaveInfoView::onHeroChanged);
}

void HeroNotHaveInfoView::onHeroChanged() {
    const HeroVo& hero = model<HeroModel>().getHero(heroID());
    const int held = model<HeroModel>().getFragmentNum(heroID());
    PropItem::create(get("wt_fragment"), createBaseItemVo(hero.getFragmentID()), {.isShowTips = false});
    setText("rlab_fragments", lang(TEXT_FRAGMENTS, hero.getName(), held, hero.getFragment()));
    setProgress("pb_fragments", held, hero.getFragment());

    const int skill = hero.getMainSkillID();
    showSkillIcon(cell("wt_skill"), skill);
    setText("lab_skill", skillName(skill));
    bindSkillTip(get("wt_skill"),
                 {skill, describeSkillBriefly(skill, HeroModel::getHeroSkillEffectValue(skill, 1)), true});
    showAttributeBars(*this, "wt_attrs", hero.getAttributes(), FULL_BARS);
}

}  // namespace corvanth
