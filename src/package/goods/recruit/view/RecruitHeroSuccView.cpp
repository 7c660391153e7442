/*
 * Presents one hero in steps: active fills in the texts and starts the arrival effect, stepForward
 * brings in the picture on the next frame, and showTitle follows 0.32 seconds later. Picture and
 * title start hidden, and each is shown by its own step. When the view is deactivated, the
 * callback given to active runs, so the caller can go on from there.
 */
#include "package/goods/recruit/view/RecruitHeroSuccView.h"

#include "config/Effects.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/scene/Actions.h"

namespace corvanth {
void RecruitHeroSuccView::bindAllEvents() {
    bindClick("btn_ok", &RecruitHeroSuccView::closeUI);
    bindClick("btn_share", &RecruitHeroSuccView::closeUI);
}

void RecruitHeroSuccView::initUI() {
    setImage("img_bg", PathUtil::getJpgPath("recruit_hero_bg"));
    setImage("img_mask", PathUtil::getPngPath("recruit/recruitHero_mask"));
}

void RecruitHeroSuccView::active(int hero, std::function<void()> closed) {
    _closed = std::move(closed);
    const HeroVo& record = model<HeroModel>().getHero(hero);
    setText("lab_name", record.getName(), heroColor(record.getQuality()));
    // The state counts from 0, with CONTROL as the first type.
    setState("img_type", record.getType() - HeroDefine::TYPE::CONTROL);
    setText("lab_skill", lang(record.getCfg().short_skill));
    setText("lab_features", lang(record.getCfg().short_features));
    setImage("img_hero", record.getHead());
    setVisible("img_hero", false);
    setVisible("img_title", false);
    Game->UIEffect.addEffectRo(&get("wt_heroEffect"), Effects::HERO_ARRIVES,
                               {.playOnce = true, .removeAtEnd = true, .scale = 2});
    Game->Audio.playHeroSound(hero);
    nextFrame([this] { stepForward(); });
    offerToGuide(*this, "btn_ok");
}

void RecruitHeroSuccView::deactive() {
    // Emptied before the call, so the callback runs once, and one that opens this view again can
    // store a new callback without losing it.
    if (const auto closed = std::exchange(_closed, {})) closed();
}

void RecruitHeroSuccView::stepForward() {
    nx::Widget &mask = get("img_mask"), &hero = get("img_hero");
    for (const int effect : {Effects::EMBERS, Effects::HERO_EMBERS})
        Game->UIEffect.addEffectRo(&mask, effect, {.offsetX = 0, .offsetY = mask.getHeight(), .scale = 2});
    // An action left over from an earlier hero would work against the scaling below.
    hero.stopAllActions();
    hero.setVisible(true);
    hero.setScale(0.3f);
    hero.runAction(nx::Sequence(nx::ScaleTo(0.18f, 1.25f), nx::ScaleTo(0.04f, 1)));
    // The picture settles after 0.18 + 0.04 = 0.22 seconds, so the title comes a tenth of a second
    // later, and the breathing it starts finds the scale at 1.
    after(0.32f, [this] { showTitle(); });
}

void RecruitHeroSuccView::showTitle() {
    nx::Widget& title = get("img_title");
    title.setVisible(true);
    title.setAlpha(0);
    title.runAction(nx::AlphaTo(0.8f, 1));
    Game->UIEffect.addEffectRo(&get("wt_top"), Effects::HERO_TITLE,
                               {.offsetX = 0, .offsetY = -10.6f, .playOnce = true, .removeAtEnd = true, .scale = 2});
    Game->UIEffect.addEffectRo(&get("wt_top"), Effects::FLASH,
                               {.offsetX = 0, .offsetY = 0, .playOnce = true, .removeAtEnd = true, .scale = 2});
    breathe(get("img_hero"), 1.008f, 1.2f, 0.05f, 1.2f);
}

}  // namespace corvanth
