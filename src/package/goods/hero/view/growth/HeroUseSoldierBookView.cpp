/*
 * Asks the controller which items would be spent, lists the answer, and runs the caller's callback
 * only if the player agrees. active() stores the ids and calls catchUp(), which sends the request;
 * the answer arrives as an event in onItems(). A bag update sends the same request again, so the
 * list follows the bag while the view is open.
 */
#include "package/goods/hero/view/growth/HeroUseSoldierBookView.h"

#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/hero/HeroController.h"

namespace corvanth {
namespace {

enum List { COUNTING, COUNTED };

}  // namespace

void HeroUseSoldierBookView::bindAllEvents() {
    bindClick("btn_ok", &HeroUseSoldierBookView::onClickedOkBtn);
    bindClick("btn_cancel", &HeroUseSoldierBookView::closeUI);
    bindClick("btn_close", &HeroUseSoldierBookView::closeUI);
}

void HeroUseSoldierBookView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroUpLevelUseItem, &HeroUseSoldierBookView::onItems);
    addGlobalEventHandler(Event::bagUpdate, &HeroUseSoldierBookView::catchUp);
}

void HeroUseSoldierBookView::active(int hero, int skill, std::function<void()> callBack) {
    _heroID = hero;
    _skillID = skill;
    // The ids and the callback are stored before catchUp(), which reads the ids for its request.
    _callBack = std::move(callBack);
    catchUp();
}

// The former list goes at once: the bag may have changed, and the new one takes its time.
void HeroUseSoldierBookView::catchUp() {
    setState("sc_list", COUNTING);
    // A skill id of 0 means that the hero's own level is to be raised; onItems() chooses its text
    // by the same test.
    ctrl<HeroController>().reqUseItemList(_heroID, _skillID ? HeroDefine::USE_FOR_SKILL : HeroDefine::USE_FOR_HERO,
                                          _skillID);
}

void HeroUseSoldierBookView::onItems(const HeroLevelItems& answer) {
    constexpr int TEXT_FOR_SKILL = 14758, TEXT_FOR_HERO = 14760;
    const Markup name = model<HeroModel>().getHero(_heroID).getName();
    setText("rlab_des", lang(_skillID ? TEXT_FOR_SKILL : TEXT_FOR_HERO, name, answer.level));
    setState("sc_list", COUNTED);
    showList("wt_items", answer.itemList, [](Cell cell, const ItemGain& spent) {
        const ItemVo item = createBaseItemVo(spent.tid);
        PropItem::create(cell.get("wt_icon"), item, {.isShowPackageNum = false});
        cell.setText("lab_item", item.getName());
        cell.setText("lab_num", "x" + std::to_string(spent.num));
    });
}

void HeroUseSoldierBookView::onClickedOkBtn() {
    // An empty std::function would throw when called, hence the test. Cancel and close skip the
    // callback, so nothing is spent through them.
    if (_callBack) _callBack();
    closeUI();
}

}  // namespace corvanth
