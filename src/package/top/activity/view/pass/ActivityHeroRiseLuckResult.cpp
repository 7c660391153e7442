/*
 * Shows the prize of a draw in timed steps and offers another draw. active() resets the view,
 * starts the title and sets two timers: one calls reveal(), the other lifts the lock on
 * drawAgain(). showTickets() runs at the opening and on each bag update, so the count and the
 * button follow the tickets held. deactive() takes down effects that may still be running.
 */
#include "package/top/activity/view/pass/ActivityHeroRiseLuckResult.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/utils/ColorUtil.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/recruit/widgets/RecruitWidgets.h"
#include "package/top/activity/ActivityController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

// In seconds. The buttons start to fade in at 0.4, but a new draw is accepted only from 0.5.
constexpr float REVEAL_DELAY = 0.4f, DRAW_LOCK = 0.5f, FADE = 0.3f;

void fadeIn(nx::Widget& widget) {
    // An earlier fade that is still running would otherwise work against this one.
    widget.stopAllActions();
    widget.setVisible(true);
    widget.setAlpha(0);
    widget.runAction(nx::AlphaTo(FADE, 1));
}

void playOnce(nx::Widget& widget, std::initializer_list<int> effects) {
    for (const int effect : effects)
        Game->UIEffect.addEffectRo(&widget, effect, {.playOnce = true, .removeAtEnd = true});
}

}  // namespace

void ActivityHeroRiseLuckResult::bindAllEvents() {
    bindClick("btn_ok", &ActivityHeroRiseLuckResult::closeUI);
    bindClick("btn_again", &ActivityHeroRiseLuckResult::drawAgain);
}

void ActivityHeroRiseLuckResult::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &ActivityHeroRiseLuckResult::showTickets);
}

void ActivityHeroRiseLuckResult::active(int activity, const pt_item& prize) {
    _activityId = activity;
    _mayDrawAgain = false;
    setVisible("wt_bottom", false);
    setVisible("wt_prize", false);
    showTickets();
    fadeIn(get("wt_title"));
    playOnce(get("wt_title"), {Effects::TITLE, Effects::FLASH});
    nextFrame([this] { Game->UIEffect.addEffectRo(&get("wt_center"), Effects::AIR); });
    // The prize is captured by value, as the reference may no longer be valid when the timer
    // fires.
    after(REVEAL_DELAY, [this, prize] { reveal(prize); });
    after(DRAW_LOCK, [this] { _mayDrawAgain = true; });
}

void ActivityHeroRiseLuckResult::deactive() {
    Game->UIEffect.removeEffect(&get("wt_center"), Effects::HALO);
    for (const int effect : {Effects::TITLE, Effects::FLASH}) Game->UIEffect.removeEffect(&get("wt_title"), effect);
}

void ActivityHeroRiseLuckResult::reveal(const pt_item& prize) {
    // Comes before the check, so the player gets the buttons even when there is no prize to show.
    fadeIn(get("wt_bottom"));
    if (prize.tid <= 0 || toItemGains(std::vector{prize}).empty()) return;
    showItemPrize(cell("wt_prize"), prize.tid, prize.num, true);
    nx::Widget& shown = get("wt_prize");
    fadeIn(shown);
    // Must follow fadeIn(), which stops all actions of the widget. The prize swells and settles in
    // 0.16 seconds, while the fade is still running.
    shown.runAction(nx::Sequence(nx::ScaleTo(0.09f, 1.6f), nx::ScaleTo(0.07f, 1)));
    Game->Audio.play(Sounds::REVEAL);
    playOnce(shown, {Effects::DRAW_RESULT_FLASH, Effects::PRIZE});
    Game->UIEffect.addEffectRo(&get("wt_center"), Effects::HALO);
}

void ActivityHeroRiseLuckResult::showTickets() {
    const ActivityHeroRiseVo* pass = model<ActivityModel>().getHeroRiseVo(_activityId);
    // Without a pass or a ticket item both numbers are 0: the icon is left alone, the count is a
    // red 0 and btn_again is hidden. The second check is also what keeps pass from being used when
    // null.
    const int ticket = pass ? pass->getLuckAwardMaterialTid() : 0;
    const int held = ticket ? pass->getLuckAwardMaterialBagNum() : 0;
    if (ticket) PropItem::create(get("img_material"), createBaseItemVo(ticket));
    setText("lab_material", std::to_string(held), held > 0 ? ColorUtil::WHITE : ColorUtil::RED);
    setVisible("btn_again", held > 0);
}

void ActivityHeroRiseLuckResult::drawAgain() {
    // A click during the lock only shows a tip and sends nothing.
    if (!_mayDrawAgain) return showTips(lang(Texts::TOO_FAST));
    ctrl<ActivityController>().reqLuckAward(_activityId);
}

}  // namespace corvanth
