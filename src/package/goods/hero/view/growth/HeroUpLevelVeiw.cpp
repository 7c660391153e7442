/*
 * Shows the hero's level and experience and lets him gain more through the strip of books. The
 * strip's taps become level-up requests for a single item, while the one key first opens a screen
 * that is handed the full request as a callback. Bag updates redraw just the strip, and a
 * successful level-up adds sound and effect.
 */
#include "package/goods/hero/view/growth/HeroUpLevelVeiw.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
void HeroUpLevelVeiw::bindAllEvents() {
    bindClick("btn_allLvl", [this] { onClickedAllLevelBtn(); });
}

void HeroUpLevelVeiw::addAllGlobalEventHandler() {
    // The base class registers handlers of its own, which would be lost without this call.
    HeroPageView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateHeroUpLevelSuccess, &HeroUpLevelVeiw::onLevelUp);
    addGlobalEventHandler(Event::bagUpdate, &HeroUpLevelVeiw::onBagUpdate);
}

void HeroUpLevelVeiw::initUI() {
    _books.setUse(
        {.items = &model<HeroModel>().getHeroBookItemList(),
         .oneKey = "btn_allLvl",
         .state = [this] { return model<HeroModel>().getUpLevelState(heroID()); },
         .spend = [this](int tid) { ctrl<HeroController>().reqHeroUpLevel(heroID(), tid, HeroDefine::ONE_ITEM); }});
}

void HeroUpLevelVeiw::refresh() {
    setText("lab_level", hero().getLv());
    // At the top level there is no next amount to count towards, so the bar is simply filled with
    // 1 of 1.
    if (model<HeroModel>().getUpLevelState(heroID()) == UpLevelState::MAX_LEVEL) {
        setText("lab_progress", lang(Texts::SKILL_AT_TOP));
        setProgress("pb_exp", 1, 1);
    } else {
        setText("lab_progress", outOf(hero().getExp(), hero().getMaxExp()));
        setProgress("pb_exp", hero().getExp(), hero().getMaxExp());
    }
    _books.show(*this);
}

void HeroUpLevelVeiw::onClickedAllLevelBtn() const {
    // The id is copied when the screen opens, so the request goes to that hero even if this page
    // has moved on by then.
    ctrl<HeroController>().openUseHeroSoldierBookView(
        heroID(), 0, [id = heroID()] { ctrl<HeroController>().reqHeroUpLevel(id, 0, HeroDefine::ONE_KEY); });
}

void HeroUpLevelVeiw::onBagUpdate(const BagUpdate& update) {
    if (_books.isTouchedBy(update)) _books.show(*this);
}

void HeroUpLevelVeiw::onLevelUp() {
    Game->Audio.play(Sounds::LEVEL_UP);
    Game->UIEffect.addEffectRo(&get("wt7"), Effects::HERO_LEVEL_UP,
                               {.offsetX = 0, .offsetY = 550, .playOnce = true, .removeAtEnd = true, .scale = 2});
}

}  // namespace corvanth
