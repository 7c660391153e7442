/*
 * Shows the gain for 1.2 seconds, lets it rise and fade for 0.7, and closes itself after 1.9.
 */
#include "package/goods/vip/view/VipExpChangeView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "platform/scene/Actions.h"

namespace corvanth {

void VipExpChangeView::active(int exp) {
    constexpr float REST = 1.2f, RISE_TIME = 0.7f, RISE = 150;
    setText("lab_exp", lang(Texts::PLUS) + std::to_string(exp));
    nx::Widget& panel = get("wt_content");
    // Ends earlier movement first, so that it cannot disturb the starting position set below.
    panel.stopAllActions();
    panel.setY(0);
    panel.setAlpha(1);
    panel.runAction(
        nx::Sequence(nx::DelayTime(REST), nx::Spawn(nx::MoveBy(RISE_TIME, {0, RISE}), nx::AlphaTo(RISE_TIME, 0))));
    after(REST + RISE_TIME, [this] { closeUI(); });
}

}  // namespace corvanth
