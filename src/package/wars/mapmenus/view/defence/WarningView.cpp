/*
 * Pulses the mask over the screen and puts a glow on its left and right edges. What active()
 * starts, deactive() has to end: the actions on the mask and one effect on each edge.
 */
#include "package/wars/mapmenus/view/defence/WarningView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/utils/UIUtil.h"
#include "platform/scene/Ornament.h"

namespace corvanth {
namespace {

constexpr float PULSE_SECONDS = 1, FAINTEST = 0.25f, EDGE_SCALE = 4, EDGE_OPACITY = 125;

void addGlow(nx::Widget& edge, float offset, bool isMirrored) {
    nx::Widget* glow =
        Game->UIUtil.addEffectRo(&edge, Effects::ENEMY_AT_THE_GATES, {.offsetX = offset, .scale = EDGE_SCALE});
    glow->setOpacity(EDGE_OPACITY);
    glow->setFlipX(isMirrored);
}

}  // namespace

void WarningView::active() {
    nx::Widget& mask = get("img_mask");
    // Begins from full alpha, even if an earlier pulse was stopped halfway.
    mask.setAlpha(1);
    mask.runAction(nx::Ornament(nx::Sequence(nx::AlphaTo(PULSE_SECONDS, FAINTEST), nx::FadeIn(PULSE_SECONDS))));
    addGlow(get("wt_left"), 80, false);
    addGlow(get("wt_right"), -50, true);
}

void WarningView::deactive() {
    get("img_mask").stopAllActions();
    // Removed by the same effect id that addGlow() used, as no pointer is kept.
    for (const char* edge : {"wt_left", "wt_right"}) Game->UIUtil.removeEffect(find(edge), Effects::ENEMY_AT_THE_GATES);
}

}  // namespace corvanth
