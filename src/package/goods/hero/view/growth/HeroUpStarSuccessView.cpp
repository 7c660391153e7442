/*
 * Celebrates a star that has already been added: the record holds the new star, and star - 1
 * stands for the old one throughout. active hands the rows to the base class, shows the old stars,
 * and then lets timers bring in the new star and the rows.
 */
#include "package/goods/hero/view/growth/HeroUpStarSuccessView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIEffect.h"
#include "core/utils/UIUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_FROM_TO = 14739, TEXT_SKILL_CAP = 14745;
constexpr float STAR_COMES = 0.5f, STAR_LANDS = 1.2f;

void burst(nx::Widget& widget, int effect) {
    Game->UIEffect.addEffectRo(&widget, effect, {.playOnce = true, .removeAtEnd = true});
}

}  // namespace

void HeroUpStarSuccessView::active(int hero) {
    const HeroModel& heroes = model<HeroModel>();
    const HeroVo& record = heroes.getHero(hero);
    const int quality = record.getQuality(), star = record.getStar(), step = record.getStarLevel();
    present(record, "hero_upStarTitle", Effects::STAR_TITLE,
            {{lang(Texts::LEVEL_LIMIT), heroes.getUpStarLevelLimit(quality, star - 1, step),
              heroes.getUpStarLevelLimit(quality, star, step)},
             {lang(TEXT_SKILL_CAP), heroes.getUpStarSkillLimit(quality, star - 1, step),
              heroes.getUpStarSkillLimit(quality, star, step)}});
    setText("lab_rank", lang(TEXT_FROM_TO, Game->UIUtil.chineseToNumber(star - 1), Game->UIUtil.chineseToNumber(star)));
    bindClick("btn_flaunt", [] { showTips(lang(Texts::FEATURE_NOT_OPEN)); });
    setStars("wt_stars", star - 1);
    setVisible("img_newStar", false);

    Game->UIUtil.playNodePSOAction(&get("wt_content"), 0.5f, {.alpha = 1}, {.alpha = 0.1f});
    burst(get("wt_starRow"), Effects::STARS);
    after(STAR_COMES, [this] { burst(get("wt_newStar"), Effects::STAR_COMES); });
    // The new star becomes visible as its landing effect plays at 1.2 seconds. Six rows follow
    // from there, power, three attributes and two limits, so the last row and the button appear at
    // about 2.2 seconds.
    after(STAR_LANDS, [this] {
        setVisible("img_newStar", true);
        burst(get("wt_newStar"), Effects::STAR_LANDS);
        revealRows(0.2f, {150, 100, 65, 15, -25, -65, -105});
    });
}

}  // namespace corvanth
