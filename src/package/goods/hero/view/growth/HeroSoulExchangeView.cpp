/*
 * Lets the player choose how many souls to exchange for fragments of one hero. active sets up the
 * icons, the picker and the two boxes that fill in the amount missing for the next step or star.
 * Picker changes and boxes both end in showCount, which keeps the numbers and ticks in agreement.
 * A bag update that alters the number of souls sets everything up again around the player's
 * choice.
 */
#include "package/goods/hero/view/growth/HeroSoulExchangeView.h"

#include "core/events/BagEvents.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

constexpr int TEXT_FOR_STEP = 14747, TEXT_FOR_STAR = 14748, TEXT_ENOUGH = 14750, TEXT_TOO_FEW = 14753;

}  // namespace

void HeroSoulExchangeView::bindAllEvents() {
    bindClick("btn_close", &HeroSoulExchangeView::closeUI);
    bindClick("btn_exchange", &HeroSoulExchangeView::exchange);
    // A count changed in the picker clears both ticks, since it need no longer match either box.
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { showCount(); });
}

void HeroSoulExchangeView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &HeroSoulExchangeView::onBagUpdate);
}

void HeroSoulExchangeView::onBagUpdate() {
    const int soul = HeroDefine::soulOf(model<HeroModel>().getHero(_heroID).getQuality());
    auto& picker = get<nx::CountPicker>("wt_count");
    // Read before active, which sets the picker up afresh and would lose the choice.
    const int chosen = picker.getCount();
    // Other items in the bag change too; with the same number of souls the choice and its tick
    // stay untouched.
    if (inBag(soul) == picker.getMost()) return;
    active(_heroID);
    picker.setCount(chosen);
    showCount();
}

void HeroSoulExchangeView::active(int hero) {
    _heroID = hero;
    const HeroModel& heroes = model<HeroModel>();
    const HeroVo& record = heroes.getHero(hero);
    const int soul = HeroDefine::soulOf(record.getQuality());
    PropItem::create(get("wt_soul"), createBaseItemVo(soul));
    PropItem::create(get("wt_fragment"), createBaseItemVo(record.getFragmentID()));
    get<nx::CountPicker>("wt_count").show(1, 1, inBag(soul));
    showCount();

    const int held = heroes.getFragmentNum(hero);
    // Fragments already held are taken off: with 30 needed and 12 held, 18 are missing. Zero or
    // less means there are enough.
    const int forStep = heroes.getHeroUpStarChipNum(hero) - held;
    const int forStar =
        heroes.getNextUpStarNeedItemNum(record.getQuality(), record.getStar(), record.getStarLevel()) - held;
    setVisible("wt_step", forStep > 0);
    setText("lab_step", lang(TEXT_FOR_STEP, forStep));
    setVisible("cb2", forStar > 0);
    setText("lab_star", forStar > 0 ? lang(TEXT_FOR_STAR, forStar) : lang(TEXT_ENOUGH));
    // Bound here and not in bindAllEvents because the handlers carry the missing amounts, which
    // must be renewed whenever active runs.
    bindClick("cb1", [this, forStep] { fillUp("cb1", forStep); });
    bindClick("cb2", [this, forStar] { fillUp("cb2", forStar); });
}

void HeroSoulExchangeView::fillUp(Name box, int missing) {
    auto& picker = get<nx::CountPicker>("wt_count");
    // Too few souls to cover the gap: the tick is taken back and the chosen count stays as it was.
    if (picker.getMost() < missing) {
        setChecked(box, false);
        return showTips(lang(TEXT_TOO_FEW));
    }
    // Taking a tick away leaves the count alone.
    if (!isChecked(box)) return;
    picker.setCount(missing);
    // Comes after setCount, so that the tick stands even if the picker's change handler has just
    // cleared it.
    showCount(box);
}

void HeroSoulExchangeView::showCount(Name tickedBox) {
    const auto& picker = get<nx::CountPicker>("wt_count");
    setText("lab_given", outOf(picker.getCount(), picker.getMost()));
    setText("lab_gained", picker.getCount());
    // At most one box is ticked; with no name given, both are cleared.
    for (const Name box : {"cb1", "cb2"}) setChecked(box, box == tickedBox);
}

void HeroSoulExchangeView::exchange() {
    const HeroVo& hero = model<HeroModel>().getHero(_heroID);
    ctrl<BagController>().reqExchange(hero.getExchangeIndex(), get<nx::CountPicker>("wt_count").getCount(),
                                      {hero.getFragmentID()});
    // Closes without waiting for the outcome of the request.
    closeUI();
}

}  // namespace corvanth
