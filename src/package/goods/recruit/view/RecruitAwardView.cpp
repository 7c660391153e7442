/*
 * Shows the results of a draw: active takes a copy, sorts and trims it, plays the opening, and
 * leaves timers to reveal the prizes one after another. A further draw comes back to the same
 * view, as RECRUIT_AWARD_UPDATE leads to active again, so each run has to undo what the last one
 * left behind. The stored award tells the later steps the kind of draw and whether it brought a
 * single prize. A separate timer changes the buttons when a free draw comes due.
 */
#include "package/goods/recruit/view/RecruitAwardView.h"

#include <tuple>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIEffect.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/recruit/widgets/RecruitWidgets.h"
#include "platform/scene/Actions.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

constexpr int TEXT_HEROES_TOP = 50213, TEXT_HEROES_BOTTOM = 50212, TEXT_SKILLS_TOP = 20220, TEXT_SKILLS_BOTTOM = 50223;
constexpr std::size_t MOST_SHOWN = 10;
constexpr float FIRST_REVEAL = 0.3f, EACH_REVEAL = 0.26f;

// Puts higher ids first. In a skill draw, items with equal ids are ranked further, skill fragments
// before other items and then higher tids first: with id 0 for both, fragment 30 comes before
// plain item 50. The sort is stable, so results with equal keys keep the order they came in.
void sortResults(RecruitAward& award) {
    std::ranges::stable_sort(award.dataList, std::ranges::greater(), [&](const RecruitAward::Result& result) {
        if (!award.isSkillDraw() || result.tid <= 0) return std::tuple(result.id, false, 0);
        return std::tuple(result.id, skillOfFragment(Game->Config.getConfig<ItemRow>(result.tid)) != nullptr,
                          result.tid);
    });
}

// From the middle of the area: rows of four, four and two.
nx::Vec2 placeOf(int index, float areaWidth, float cellHeight) {
    constexpr int COLUMNS = 4;
    // The last row holds two, so it starts one column in: index 8 gets row 2, column 1 and lands
    // at -0.125 of the width, index 9 at +0.125.
    const int row = index / COLUMNS, column = index % COLUMNS + (row == 2);
    return {(column - 1.5f) * areaWidth / COLUMNS, (1 - row) * 1.2f * cellHeight};
}

}  // namespace

void RecruitAwardView::bindAllEvents() {
    bindClick("btn_ok", [this] { onClickedOkBtn(); });
    bindClick("btn_free", [this] { drawAgain(RECRUIT_EXTRACT_TYPE::Free); });
    bindClick("btn_again", [this] { drawAgain(isSingle() ? RECRUIT_EXTRACT_TYPE::One : RECRUIT_EXTRACT_TYPE::Ten); });
}

void RecruitAwardView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::RECRUIT_DATA_UPDATE, &RecruitAwardView::awaitFreeDraw);
    addGlobalEventHandler(Event::bagUpdate, &RecruitAwardView::showTicketNum);
    addGlobalEventHandler(Event::RECRUIT_AWARD_UPDATE, &RecruitAwardView::active);
}

void RecruitAwardView::initUI() {
    setImage("img_bg", PathUtil::getJpgPath("recruit_hero_bg2"));
    setImage("img_light", PathUtil::getPngPath("recruit/recruit_awardLight"));
}

void RecruitAwardView::active(const RecruitAward& award) {
    // Reveals of the draw before may still be pending: for ten prizes the last is due at 0.3 + 9 *
    // 0.26 = 2.64 seconds, while drawing again is allowed after 1.5. Left running, they would
    // index the new, perhaps shorter list.
    clearAllTimer();
    _award = award;
    sortResults(_award);
    // placeOf lays out ten places. Cutting after the sort drops the lowest-ranked results.
    if (_award.dataList.size() > MOST_SHOWN) _award.dataList.resize(MOST_SHOWN);
    setText("lab_top", lang(award.isSkillDraw() ? TEXT_SKILLS_TOP : TEXT_HEROES_TOP));
    setText("lab_bottom", lang(award.isSkillDraw() ? TEXT_SKILLS_BOTTOM : TEXT_HEROES_BOTTOM));
    showDrawButton(cell("btn_again"), award.recruit,
                   isSingle() ? RECRUIT_EXTRACT_TYPE::One : RECRUIT_EXTRACT_TYPE::Ten);
    showDrawButton(cell("btn_free"), award.recruit, RECRUIT_EXTRACT_TYPE::Free);
    showTicketNum();
    awaitFreeDraw();
    playOpening();
    after(FIRST_REVEAL, [this] { revealAll(); });
    // Stays false for 0.5 or 1.5 seconds, in which drawAgain only shows a tip.
    _mayDrawAgain = false;
    after(isSingle() ? 0.5f : 1.5f, [this] { _mayDrawAgain = true; });
    offerToGuide(*this, "btn_ok");
}

void RecruitAwardView::playOpening() {
    const UIEffect& effects = Game->UIEffect;
    // Zero cells clear away the prizes of an earlier draw; the halo below goes too, as only a
    // single prize gets one.
    showCells("wt_prizes", 0, {});
    setVisible("img_light", false);
    effects.removeEffect(&get("wt_center"), Effects::HALO);
    if (_award.isSkillDraw() && !isSingle())
        effects.addEffectRo(&get("wt_center"), Effects::DRAWN_SKILLS,
                            {.offsetX = 10, .offsetY = -2, .playOnce = true, .removeAtEnd = true});
    for (const int effect : {Effects::TITLE, Effects::FLASH, Effects::DRAWN_TITLE}) {
        // The drawn title keeps playing; the other two run once and remove themselves.
        const bool once = effect != Effects::DRAWN_TITLE;
        effects.addEffectRo(&get("wt_title"), effect,
                            {.offsetX = 0, .offsetY = -60, .playOnce = once, .removeAtEnd = once});
    }
    nx::Widget& bottom = get("wt_bottom");
    // A fade from an earlier run must not go on. revealAll makes the bar visible at 0.3 seconds,
    // still at alpha 0, before this fade begins at 0.4.
    bottom.stopAllActions();
    bottom.setVisible(false);
    bottom.setAlpha(0);
    bottom.runAction(nx::Sequence(nx::DelayTime(0.4f), nx::AlphaTo(0.3f, 1)));
}

void RecruitAwardView::revealAll() {
    setVisible("wt_bottom", true);
    Game->UIEffect.addEffectRo(&get("wt_center"), Effects::AIR);
    showCells("wt_prizes", static_cast<int>(_award.dataList.size()), [this](Cell place, int index) {
        // Hidden until its own turn comes; fill makes it visible again.
        place.setVisible("wt_prize", false);
        after(EACH_REVEAL * index, [=, this] { reveal(place, index); });
    });
    if (!isSingle()) return;
    Game->UIEffect.addEffectRo(&get("wt_center"), Effects::HALO, {.offsetX = -2, .offsetY = 82});
    setVisible("img_light", true);
    get("img_light").setAlpha(1);
    get("img_light").runAction(nx::AlphaTo(0.7f, 0));
}

void RecruitAwardView::reveal(Cell place, int index) {
    nx::Widget& prize = place.get("wt_prize");
    place.root().setPosition(isSingle() ? nx::Vec2{0, 60}
                                        : placeOf(index, get("wt_prizes").getWidth(), prize.getHeight()));
    fill(place, _award.dataList[index]);
    Game->Audio.play(Sounds::REVEAL);
    const auto sparkle = [place] {
        Game->UIEffect.addEffectRo(&place.root(), Effects::PRIZE,
                                   {.playOnce = true, .removeAtEnd = true, .scale = 1.5f});
    };
    prize.setAlpha(0);
    prize.runAction(nx::Sequence(nx::Spawn(nx::ScaleTo(0.09f, 1.6f), nx::AlphaTo(0.08f, 1)), nx::CallFunc(sparkle),
                                 nx::ScaleTo(0.07f, 1)));
}

void RecruitAwardView::fill(Cell prize, const RecruitAward::Result& result) const {
    // A result with neither a tid nor an id leaves its place empty. Where both are set, the tid
    // wins.
    prize.setVisible("wt_prize", result.tid > 0 || result.id > 0);
    if (result.tid > 0)
        showItemPrize(prize, result.tid, result.num, false);
    else if (result.id > 0)
        (_award.isSkillDraw() ? showSkillPrize : showHeroPrize)(prize, result.id);
}

void RecruitAwardView::showTicketNum() { showTickets(*this, _award.recruit); }

void RecruitAwardView::awaitFreeDraw() {
    // Runs on every RECRUIT_DATA_UPDATE too, so the old timer goes first and at most one is left
    // waiting.
    killTimer(std::exchange(_freeTimer, 0));
    setState("sc_again", 0);
    const RecruitVo* draws = model<RecruitModel>().getRecruitVoByType(_award.recruit);
    if (!draws || (_award.isSkillDraw() && !isSingle()) || !draws->getHaveRemainTime() || draws->getIsCanRecruit())
        return;
    // One second more than the time left, so that the free draw is due by the server clock when
    // the buttons change.
    _freeTimer = after(static_cast<float>(draws->getFreeRemainTime() + 1), [this] { setState("sc_again", 1); });
}

void RecruitAwardView::drawAgain(int extractType) const {
    if (!_mayDrawAgain) return showTips(lang(Texts::TOO_FAST));
    draw(_award.recruit, extractType);
}

void RecruitAwardView::onClickedOkBtn() const { ctrl<RecruitController>().closeRecruitAwardView(_award.isSkillDraw()); }

}  // namespace corvanth
