/*
 * Plays a short run of light over the pips and then shows the step the hero has reached. active()
 * fills in the texts and the pips of the former step, then plans all later pictures at once with
 * after(). settle() is the last of them and sets the final pips.
 */
#include "package/goods/hero/view/growth/HeroUpStepSuccessView.h"

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/managers/UIEffect.h"
#include "core/utils/UIUtil.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

using HeroDefine::STEPS_PER_STAR;

namespace {

constexpr int TEXT_FROM_TO = 14743;
constexpr int TICKS = 10;
constexpr float TICK = 0.1f;

}  // namespace

void HeroUpStepSuccessView::active(int hero) {
    const HeroVo& record = model<HeroModel>().getHero(hero);
    const int before = record.lastStep, step = record.getStarLevel();
    const std::string_view star = Game->UIUtil.chineseToNumber(record.getStar());
    present(record, "hero_upStepTitle", Effects::STEP_TITLE);
    setStars("wt_stars", record.getStar());
    setText("lab_rank", lang(TEXT_FROM_TO, star, before, star, step));
    showPips(before);
    // Ticks 1 to 9 fall at 0.1 to 0.9, and the remainder sends the light back to the first pip
    // when it has passed the last. The callbacks copy before, as the locals are gone when they
    // run.
    for (int tick = 1; tick < TICKS; ++tick) after(TICK * tick, [=, this] { showPips(before, tick % STEPS_PER_STAR); });
    // This falls at 0.1 * 10 = 1, after the last tick, so no tick draws over the settled pips.
    after(TICK * TICKS, [this, step] { settle(step); });
}

// The running pip is half transparent unless it is already lit; the default of -1 matches no
// index, so no pip runs.
void HeroUpStepSuccessView::showPips(int lit, int running) {
    showCells("wt_pips", STEPS_PER_STAR, [=](Cell pip, int index) {
        pip.setVisible("img_lit", index < lit || index == running);
        pip.get("img_lit").setAlpha(index < lit ? 1 : 0.5f);
    });
}

void HeroUpStepSuccessView::settle(int step) {
    showPips(step);
    showCells("wt_pips", STEPS_PER_STAR, [step](Cell pip, int index) {
        if (index < step)
            Game->UIEffect.addEffectRo(&pip.root(), Effects::PIP, {.playOnce = true, .removeAtEnd = true});
    });
    revealRows(0.3f, {230, 180, 120, 65, 10, -40});
}

}  // namespace corvanth
