/*
 * Keeps the list of heroes to browse and the place in it, and draws the header that the detail
 * screens share. browseFrom sets the list; from then on arrows and swipes go through browse to
 * present, which stores the id, plays the hero's sound, draws the header and lets the derived
 * screen fill in the rest.
 */
#include "package/goods/hero/view/HeroPortraitView.h"

#include <cmath>

#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
namespace {

constexpr float SWIPE = 50;

}  // namespace

void HeroPortraitView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_left", [this] { browse(-1); });
    bindClick("btn_right", [this] { browse(1); });
    bindEvent("wt_picture", &nx::Widget::TouchBegan, [this] { _hasSwiped = false; });
    bindEvent("wt_picture", &nx::Widget::TouchMoved, [this](const nx::TouchEvent& touch) {
        // The distance is tested first, so small movements do not use up the one swipe allowed per
        // touch. A move of 60 to the right goes to the previous hero.
        if (std::abs(touch.moved.x) > SWIPE && !std::exchange(_hasSwiped, true)) browse(touch.moved.x > 0 ? -1 : 1);
    });
}

void HeroPortraitView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateHeroInfo, &HeroPortraitView::showHeader);
}

void HeroPortraitView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_hero2_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("heroinfo_bg"));
    Game->UIEffect.addEffectRo(&get("img_hero"), Effects::EMBERS, {.scale = 2});
    breathe(get("img_hero"), 1.01f, 1.2f, 0.1f, 1);
}

void HeroPortraitView::browseFrom(int hero, std::vector<int> heroes) {
    _heroes = std::move(heroes);
    const auto found = std::ranges::find(_heroes, hero);
    // A hero outside the list is still presented, and browsing then counts from place 0.
    _place = found == _heroes.end() ? 0 : static_cast<int>(found - _heroes.begin());
    present(hero);
}

void HeroPortraitView::browse(int steps) {
    const int count = static_cast<int>(_heroes.size());
    if (count == 0) return;
    // Adding the count keeps a step back from going negative: with 5 heroes, place 0 and -1 give
    // 4, and place 4 and 1 give 0.
    _place = (_place + steps + count) % count;
    present(_heroes[_place]);
}

void HeroPortraitView::present(int hero) {
    _heroID = hero;
    Game->Audio.playHeroSound(hero);
    showHeader();
    onHeroChanged();
}

void HeroPortraitView::showHeader() {
    const HeroVo& hero = model<HeroModel>().getHero(_heroID);
    setImage("img_colorBg", heroBackground(hero.getQuality()));
    setImage("img_hero", hero.getHead());
    setImage("img_name", hero.getHeroPictureName());
    // The image states count from 0, starting with CONTROL.
    setState("img_type", hero.getType() - HeroDefine::TYPE::CONTROL);
    setStars("star", hero.getStar());
    setText("lab_fight", hero.getFight());
    setText("lab_heroLevel", hero.getLv());
    setVisible("wt_heroLevel", hero.getLv() > 0);
}

}  // namespace corvanth
