/*
 * Plays the show for a new VIP level: the banner unfolds, the panel slides in, the title lands and
 * the tip appears. The view is locked at the start and unlocked by a timer at the end, after which
 * a click anywhere closes it.
 */
#include "package/goods/vip/view/VipUpgradeView.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float PANEL_HIDDEN = 440;
// The show, in seconds from its start
constexpr float STEP = 0.2f, TITLE_AT = 0.6f, TITLE_TIME = 0.1f, TIP_AT = 0.8f, TIP_TIME = 0.5f;

}  // namespace

void VipUpgradeView::active() {
    nx::Widget &banner = get("img_banner"), &panel = get("img_panel"), &title = get("img_title"), &tip = get("lab_tip");
    // Old actions are stopped before the starting poses are set, or they could move the parts away
    // again.
    for (nx::Widget* part : {&banner, &panel, &title, &tip}) part->stopAllActions();
    setMustAnswer(true);
    bindClick("wt_all", [this] {
        if (!mustAnswer()) closeUI();
    });
    setText("lab_level", kingData().getVip());
    Game->Audio.play(Sounds::MONARCH_RISES);
    Game->UIUtil.addEffectRo(&get("wt_all"), Effects::FLASH, {.playOnce = true, .removeAtEnd = true, .scale = 2});

    banner.setScale(0, 1);
    banner.runAction(nx::ScaleTo(STEP, 1, 1));
    panel.setY(PANEL_HIDDEN);
    // Waits for the banner to unfold, then slides for 0.2 seconds and rests at 0.4.
    panel.runAction(nx::Sequence(nx::DelayTime(STEP), nx::MoveTo(STEP, {panel.getX(), 0})));
    title.setAlpha(0);
    title.setScale(1.5f);
    // The fade takes no time: the title appears at 0.6 seconds at one and a half times its size
    // and shrinks into place by 0.7.
    title.runAction(nx::Sequence(nx::DelayTime(TITLE_AT), nx::AlphaTo(0, 1), nx::ScaleTo(TITLE_TIME, 1)));
    tip.setAlpha(0);
    after(TIP_AT, [&title, &tip] {
        Game->Audio.play(Sounds::LEVEL_UP);
        Game->UIUtil.addEffectRo(&title, Effects::STAMP, {.playOnce = true, .removeAtEnd = true});
        tip.runAction(nx::AlphaTo(TIP_TIME, 1));
    });
    // Clicks begin to count at 1.3 seconds, when the tip is fully visible.
    after(TIP_AT + TIP_TIME, [this] { setMustAnswer(false); });
}

}  // namespace corvanth
