/*
 * Runs the page where heroes and skills are drawn. Changes of server data and tickets arrive as
 * events and refresh the panels, while clicks on the draw buttons go out through draw. A skill
 * award comes back here: onSkillAward opens the award view at once or has playDraw lead up to it
 * with a timed animation of the ring. resetDraw is the counterpart of playDraw and runs both on
 * opening and after the animation.
 */
#include "package/goods/recruit/view/RecruitView.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/recruit/view/RecruitAwardView.h"
#include "package/goods/recruit/widgets/RecruitWidgets.h"
#include "platform/scene/Ornament.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

constexpr int DRAWS[] = {RECRUIT_TYPE::Normal, RECRUIT_TYPE::Hight, RECRUIT_TYPE::Skill};
constexpr std::pair<std::string_view, int> DRAW_BUTTONS[] = {{"btn_free", RECRUIT_EXTRACT_TYPE::Free},
                                                             {"btn_one", RECRUIT_EXTRACT_TYPE::One},
                                                             {"btn_ten", RECRUIT_EXTRACT_TYPE::Ten}};

constexpr struct {
    int effect;
    std::string_view on;
    float x, y;
} PANEL_EFFECTS[] = {{Effects::INN_RED_EMBERS, "wt_normal/img_bg", 10, 0},
                     {Effects::INN_BLUE_EMBERS, "wt_high/img_bg", -70, -50},
                     {Effects::INN_SHINE, "wt_high/wt_effect", 0, -140},
                     {Effects::INN_EMBERS, "wt_normal/img_bg", 34, -6},
                     {Effects::INN_GOLD_EMBERS, "wt_high/img_bg", -63, -6}};

}  // namespace

Cell RecruitView::panelOf(int type) const {
    // A type other than Normal or Hight gets the skill page.
    return cell(type == RECRUIT_TYPE::Normal ? "wt_normal" : type == RECRUIT_TYPE::Hight ? "wt_high" : "wt_skillPage");
}

void RecruitView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_heroPreview", [] { ctrl<RecruitController>().openRecruitAwardPreviewView(); });
    bindClick("btn_skillPreview", [] { ctrl<RecruitController>().openRecruitSkillPreview(); });
    for (const int type : DRAWS)
        for (const auto& [button, extractType] : DRAW_BUTTONS) {
            showDrawButton(panelOf(type).cell(button), type, extractType);
            panelOf(type).bindClick(button, [type, how = extractType] { draw(type, how); });
        }
    setVisible("wt_normal/btn_one/lab_cost", false);
}

void RecruitView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &RecruitView::showAllTickets);
    addGlobalEventHandler(Event::RECRUIT_DATA_UPDATE, &RecruitView::showFreeDraws);
    addGlobalEventHandler(Event::RECRUIT_SKILL_AWARD, &RecruitView::onSkillAward);
}

void RecruitView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("recruit_title_pictxt.png");
    _ring.create(*this, "bleed_ring");
}

void RecruitView::active(int tab) {
    resetDraw();
    // Any tab number but HERO_TAB opens the skill tab.
    showTabs({"tab1", "tab2"}, tab != RecruitController::HERO_TAB, [this](int index) { selectTab(index == 1); });
    showFreeDraws();
    showAllTickets();
    setChecked("cb_skip", model<RecruitModel>().getIsSkipAni());
    offerToGuide(*this, "wt_high/btn_one", [this] {
        ctrl<RecruitController>().recruitHero(RECRUIT_TYPE::Hight, RECRUIT_EXTRACT_TYPE::One);
        closeUI();
    });
}

void RecruitView::deactive() {
    // The model keeps the choice between openings; active puts it back into the box.
    model<RecruitModel>().setIsSkipAni(isChecked("cb_skip"));
    // A page closed in mid-draw may not reach resetDraw, so the flag is cleared here as well.
    model<RecruitModel>().setSkillStartAni(false);
}

void RecruitView::selectTab(bool isSkillTab) {
    setState("sc_page", isSkillTab);
    setPanelBg(PathUtil::getJpgPath(isSkillTab ? "recruit_skill_bg" : "recruit_hero_bg1"));
    // onUpdate does nothing but move the ring, which belongs to the skill tab, so the hero tab
    // goes without it.
    enableUpdate(isSkillTab);
    if (isSkillTab)
        after(0.3f, [this] { decorateSkillTab(); });
    else
        after(0.35f, [this] { decorateHeroTab(); });
}

void RecruitView::showFreeDraws() {
    showFreeDraw(RECRUIT_TYPE::Normal, "wt_tab1");
    showFreeDraw(RECRUIT_TYPE::Skill, "wt_tab2");
}

void RecruitView::showFreeDraw(int type, Name tab) {
    const Cell panel = panelOf(type);
    const RecruitVo* draws = model<RecruitModel>().getRecruitVoByType(type);
    // Without a record for this type the draw counts as not free, and the label below stays empty.
    const bool isFree = draws && draws->getIsCanRecruit();
    panel.setState("sc_single", isFree);
    Game->UIUtil.setExclamatoryVisible(&panel.get("btn_free"), isFree);
    Game->UIUtil.setExclamatoryVisible(&get(tab), isFree);
    // The countdown is for the one case left over: free draws remain in this period, but the next
    // is not due yet. A draw that is due, or a used-up allowance, shows the number left instead.
    if (!draws || isFree || !draws->getHaveRemainTime())
        return panel.setText("lab_free", draws ? draws->getRemainFreeTimeStr() : Markup());
    // When the time is up the whole check runs again, which turns the button to free.
    panel.countdown("lab_free", draws->getFreeEndTime(),
                    {.text = [](std::int64_t left) { return lang(Texts::FREE_IN, TimeUtil::getBuildRemainTime(left)); },
                     .onEnd = [this] { showFreeDraws(); }});
}

void RecruitView::showAllTickets() {
    for (const int type : DRAWS) showTickets(panelOf(type), type);
}

void RecruitView::decorateHeroTab() {
    // Runs after each selection of the tab; the flag keeps the effects from being added twice.
    if (std::exchange(_isHeroTabDecorated, true)) return;
    for (const auto& [effect, on, x, y] : PANEL_EFFECTS)
        Game->UIEffect.addEffectRo(&get(on), effect, {.offsetX = x, .offsetY = y, .scale = 2});
    for (const Name background : {"wt_normal/img_bg", "wt_high/img_bg"})
        get(background).runAction(nx::Ornament(nx::Sequence(nx::AlphaTo(1, 0.4f), nx::AlphaTo(1, 1))));
    breathe(get("wt_normal/img_hero"), 1.004f, 1.2f, 0.05f, 1.2f);
    get("wt_high/img_hero")
        .runAction(nx::Ornament(nx::Sequence(nx::ScaleTo(1.2f, 1), nx::DelayTime(0.05f), nx::ScaleTo(1.2f, 1.004f))));
}

void RecruitView::decorateSkillTab() {
    if (std::exchange(_isSkillTabDecorated, true)) return;
    Game->UIEffect.addEffectRo(&get("wt_ringEffect"), Effects::FOG, {.offsetX = 0, .offsetY = -180, .scale = 1.3f})
        ->setRotation(90);
}

// The skill draw

void RecruitView::onSkillAward(const RecruitAward& award) {
    // The box itself is read, so ticking it counts from the next award on, though the model hears
    // of it only in deactive.
    if (isChecked("cb_skip"))
        Game->UI.openUI<RecruitAwardView>(nullptr, award);
    else
        playDraw(award);
}

void RecruitView::playDraw(const RecruitAward& award) {
    // In seconds: the ring widens from 0.6 to 0.6 + 2.4 = 3.0 and then collapses, the flash comes
    // at 3.05, the ring vanishes at 3.0 + 0.4 * 0.8 = 3.32, the white fades in from 3.65, and the
    // award opens at 3.0 + 0.8 + 0.2 = 4.0. The collapse must wait for the full widening, because
    // its orbit starts from the widest one.
    constexpr float WIDENS = 0.6f, COLLAPSES = WIDENS + SkillRing::WIDENING;
    const auto play = [this](int effect, EffectOptions options) {
        Game->UIEffect.addEffectRo(&get("wt_ringEffect"), effect, std::move(options));
    };
    setVisible("wt_cover", true);
    Game->Audio.play(Sounds::DRAW_HEROES);
    model<RecruitModel>().setSkillStartAni(true);
    play(Effects::DRAW_KINDLES,
         {.offsetX = -8, .offsetY = 52, .playOnce = true, .removeAtEnd = true, .ended = opening().guard([play] {
              // The whirl takes over when the kindling has ended and is not set to stop by itself;
              // resetDraw removes it.
              play(Effects::DRAW_WHIRL, {.offsetX = -8, .offsetY = 52});
          })});
    after(WIDENS, [this] { _ring.widen(); });
    after(COLLAPSES, [this] { _ring.collapse(); });
    // Without removeAtEnd the flash is not told to clear itself away, so resetDraw takes it off.
    after(COLLAPSES + 0.05f, [play] { play(Effects::DRAW_FLASH, {.offsetX = -8, .offsetY = -94, .playOnce = true}); });
    after(COLLAPSES + 0.4f * SkillRing::COLLAPSING, [this] { _ring.vanish(); });
    after(COLLAPSES + 0.65f, [this] { get("img_white").runAction(nx::AlphaTo(0.2f, 1)); });
    // The award is captured by value, since the event's reference need not last the 4 seconds.
    after(COLLAPSES + SkillRing::COLLAPSING + 0.2f, [this, award] {
        Game->UI.openUI<RecruitAwardView>(nullptr, award);
        // Comes after the award view has been opened, so the page is back at rest when the player
        // returns.
        resetDraw();
    });
}

void RecruitView::resetDraw() {
    model<RecruitModel>().setSkillStartAni(false);
    setVisible("wt_cover", false);
    _ring.reset();
    for (const int effect : {Effects::DRAW_WHIRL, Effects::DRAW_FLASH})
        Game->UIEffect.removeEffect(&get("wt_ringEffect"), effect);
    get("img_white").stopAllActions();
    get("img_white").setAlpha(0);
}

}  // namespace corvanth
