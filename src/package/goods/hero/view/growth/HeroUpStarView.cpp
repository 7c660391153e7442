/*
 * Draws the star page of the hero that heroID() names: either the text for a finished hero, or his
 * stars, pips, fragment count and exchange panel. A click sends a request, opens another view or
 * shows a tip, and leaves the page itself as it is. What changes the page is an event: a bag
 * update that touches a relevant item runs refresh() again, while a star or step event for this
 * hero opens the matching success view.
 */
#include "package/goods/hero/view/growth/HeroUpStarView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int TEXT_RANK = 14741, TEXT_HELD = 14742, TEXT_FINISHED = 14755;

}  // namespace

void HeroUpStarView::bindAllEvents() {
    bindClick("btn_upStar", [this] { ctrl<HeroController>().reqHeroUpStar(heroID()); });
    bindClick("btn_source", [this] { ctrl<TipsController>().openItemSourceTips(hero().getFragmentID()); });
    bindClick("btn_exchange", &HeroUpStarView::onExchange);
    bindClick("wt_soul", &HeroUpStarView::onExchange);
    bindClick("btn_flaunt", [] { showTips(lang(Texts::FEATURE_NOT_OPEN)); });
}

void HeroUpStarView::addAllGlobalEventHandler() {
    HeroPageView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateUpStarSuccess, &HeroUpStarView::onStar);
    addGlobalEventHandler(Event::UpdateUpStepSuccess, &HeroUpStarView::onStep);
    addGlobalEventHandler(Event::bagUpdate, &HeroUpStarView::onBagUpdate);
}

void HeroUpStarView::refresh() {
    // The bool picks the state, 1 at the last star and 0 before it. At the last star the method
    // ends here, so no cost is looked up for a further star.
    setState("sc_state", hero().isMaxStar());
    if (hero().isMaxStar()) return setText("rlab_finished", lang(TEXT_FINISHED, hero().getName(), hero().getStar()));
    setStars("wt_stars", hero().getStar());
    // The index counts from 0, so a star level of 2 lights the pips 0 and 1.
    showCells("wt_pips", STEPS_PER_STAR,
              [this](Cell pip, int index) { pip.setVisible("img_lit", index < hero().getStarLevel()); });
    setText("lab_rank", lang(TEXT_RANK, Game->UIUtil.chineseToNumber(hero().getStar()), hero().getStarLevel()));
    showNeed();
    showExchange();
}

void HeroUpStarView::showNeed() {
    const HeroModel& heroes = model<HeroModel>();
    const int held = heroes.getFragmentNum(heroID()), needed = heroes.getHeroUpStarChipNum(heroID());
    // Holding exactly the needed number is enough: 30 of 30 turns the text green and enables the
    // button, 29 of 30 does neither.
    const bool isEnough = held >= needed;
    PropItem::create(get("wt_fragment"), createBaseItemVo(hero().getFragmentID()));
    setText("lab_need", lang(TEXT_HELD, held, needed), isEnough ? ColorUtil::GREEN : ColorUtil::RED);
    setWidgetEnabled("btn_upStar", isEnough);
    // The effect comes off on each pass before it may go on again, so it cannot stay on the button
    // once the fragments no longer suffice.
    Game->UIUtil.removeEffect(&get("btn_upStar"), Effects::STAR_IS_READY);
    if (isEnough) Game->UIUtil.addEffectRo(&get("btn_upStar"), Effects::STAR_IS_READY);
}

int HeroUpStarView::souls() const { return inBag(soulOf(hero().getQuality())); }

void HeroUpStarView::showExchange() {
    // An exchange index of 0 hides the panel; its contents are filled in either way.
    setVisible("wt_exchange", hero().getExchangeIndex() != 0);
    PropItem::create(get("wt_soul"), createBaseItemVo(soulOf(hero().getQuality())), {.isShowTips = false})
        .removeColorBg();
    setText("lab_souls", " " + std::to_string(souls()), souls() > 0 ? ColorUtil::WHITE : ColorUtil::RED);
}

void HeroUpStarView::onExchange() {
    // The button and the soul icon both lead here, so this one check covers both.
    if (souls() <= 0) return showTips(lang(Texts::TOO_FEW_ITEMS));
    ctrl<HeroController>().openHeroSoulExchangeView(heroID());
}

void HeroUpStarView::onStar(int id) {
    if (id == heroID()) ctrl<HeroController>().openHeroUpStarSuccessView(id);
}

void HeroUpStarView::onStep(int id) {
    if (id == heroID()) ctrl<HeroController>().openHeroUpStepSuccessView(id);
}

void HeroUpStarView::onBagUpdate(const BagUpdate& update) {
    // An exchange item of another quality than this hero's counts too, which costs at most a
    // needless refresh.
    const bool matters = std::ranges::any_of(update.updateList, [this](const auto& entry) {
        return entry.second.tid == hero().getFragmentID() ||
               std::ranges::count(COLOR_EXCHANGE_ITEM_ID, entry.second.tid);
    });
    if (matters) refresh();
}

}  // namespace corvanth
