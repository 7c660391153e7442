/*
 * Slides in a banner with the result of a battle and, for a fight with a monster, plays a victory
 * or defeat scene over the map. active() fills the widgets and starts two separate timers, one for
 * the end of the banner's stay and one for the verdict. The banner has a large and a small form,
 * and opening or closing a dialog may swap them midway. deactive() stops the animations and gives
 * the music its volume back.
 */
#include "package/wars/war/view/BattleResultView.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/defines/WorldDefine.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/war/WarController.h"
#include "platform/Engine.h"
#include "platform/scene/Actions.h"
#include "platform/scene/FrameAnimationDataCache.h"

namespace corvanth {
namespace {

using namespace nx;

constexpr float SLIDE_TIME = 0.3f, STAY_TIME = 3, VERDICT_STAY = 6, WIN_TEXT_DELAY = 0.6f;
constexpr float QUIET_MUSIC = 0.3f;
constexpr float MARGIN = 6, NOTICES_HEIGHT = 58, COORDINATES_HEIGHT = 70;
constexpr int MOST_URGENT = 0;

// The widgets that run actions in this view. deactive() stops these, so a part that is newly
// animated belongs here too.
constexpr std::string_view MOVING_PARTS[] = {"wt_bottom", "wt_aside", "img_lose", "img_winText",
                                             "img_r1",    "img_r2",   "img_r3"};

}  // namespace

// Noted once, before any animation: playLoss moves the widget and needs a fixed place to start
// from.
void BattleResultView::initUI() { _loseHome = get("img_lose").getPosition(); }

void BattleResultView::active(const BattleBanner& banner) {
    // Asked for ahead of time and held, as the effect itself comes on WIN_TEXT_DELAY after a
    // victory begins.
    _winEffect = Engine::get().pictures().get(frameName(effectPath(Effects::VICTORY), 1), MOST_URGENT);
    // Clears what an earlier showing may have left visible.
    for (Name hidden : {"img_lose", "img_winText", "wt_center"}) setVisible(hidden, false);
    Game->Audio.play(Sounds::NOTICE);

    for (Name text : {"rlab_text", "rlab_short"}) setText(text, banner.text);
    setImage("img_bg", banner.picture);
    // Both forms get the text and the click, since either may be on show before the stay ends.
    // Kind and id are copied because the banner is a reference that the handler may outlive.
    for (Name bar : {"wt_bottom", "wt_aside"})
        bindClick(bar, [this, kind = banner.kind, id = banner.id] {
            // Hidden before the report opens, so that a slideIn caused by the new screen finds
            // _hasBar false and does not bring the bar back.
            hideBar();
            ctrl<WarController>().openBannerReport(kind, id);
        });

    // Without the bar the timers still run, so a monster fight keeps its verdict.
    _hasBar = banner.showsBar;
    _isAside = Game->UI.isDialogOpen();
    slideIn();
    addGlobalEventHandler(Event::UI_OPEN, &BattleResultView::onScreensChanged);
    addGlobalEventHandler(Event::UI_CLOSE, &BattleResultView::onScreensChanged);
    // 0.3 for the slide and 3 for the stay: the bar's time is up after 3.3 seconds.
    after(SLIDE_TIME + STAY_TIME, [this, fight = banner.monsterTile] { onStayEnded(fight); });
    if (banner.monsterTile)
        after(SceneDefine::BATTLE_ANIMATION_TIME, [this, isWin = banner.isWin] { playVerdict(isWin); });
}

void BattleResultView::deactive() {
    for (Name part : MOVING_PARTS) get(part).stopAllActions();
    for (int effect : {Effects::VICTORY, Effects::FLASH}) Game->UIUtil.removeEffect(&get("wt_winText"), effect);
    // The volume is set only if playVerdict lowered it. The exchange empties the memory, so an old
    // value is not restored a second time.
    if (_musicVolume) Game->Audio.setMusicVolume(*std::exchange(_musicVolume, std::nullopt));
}

// Below the monarch, and clear of the builders, of a chosen tile, of the marches and of all buttons. Over a page or a
// dialog a small one takes the room that the title band has beside the title.
void BattleResultView::slideIn() {
    setVisible("wt_bottom", _hasBar && !_isAside);
    setVisible("wt_aside", _hasBar && _isAside);
    Widget& bar = get(_isAside ? "wt_aside" : "wt_bottom");
    const ScreenAdapter& screen = Game->ScreenAdapter;
    const bool isInCity = ctrl<SceneController>().isInCity();
    const float below = isInCity ? screen.buildersHeight + NOTICES_HEIGHT : COORDINATES_HEIGHT;
    // y is measured downwards and negated on use. The small bar is centred in the title band: a
    // band of 80 and a bar of 60 put it 10 below the money bar. The large one goes under the main
    // top bar, lower in the city by the builders and notices, on the map by the coordinates.
    const float y = screen.moneyBarHeight +
                    (_isAside ? (screen.fullScreenTopHeight - bar.getHeight()) / 2 : screen.mainuiTopHeight + below);
    // A slide may still be running when a dialog swaps the forms, and two moves would pull at the
    // same widget.
    bar.stopAllActions();
    // Starts with its left edge at the right border of the screen, then moves left to the margin.
    bar.setPosition(Vec2{root().getWidth(), -y});
    bar.runAction(MoveTo(SLIDE_TIME, {MARGIN, -y}));
}

void BattleResultView::hideBar() {
    _hasBar = false;
    for (Name bar : {"wt_bottom", "wt_aside"}) setVisible(bar, false);
}

void BattleResultView::onStayEnded(std::optional<TilePos> fight) {
    const SceneController& scene = ctrl<SceneController>();
    // The view stays open only for a fight whose tile can be seen on the map now. The test for a
    // missing tile comes first, as the last one reads it.
    if (!fight || scene.isInCity() || !scene.checkTilePosInScreen(*fight)) return closeUI();
    hideBar();
    // Counted from the end of the stay, so such a view closes after about 9.3 seconds.
    after(VERDICT_STAY, [this] { closeUI(); });
}

// The verdict belongs to the map, and must not lie over a page or a dialog.
void BattleResultView::playVerdict(bool isWin) {
    // Leaves before the music is touched, so there is nothing to restore later.
    if (Game->UI.isDialogOpen()) return;
    _musicVolume = Game->Audio.getMusicVolume();
    // A volume of 0.8 drops to 0.24 until deactive().
    Game->Audio.setMusicVolume(*_musicVolume * QUIET_MUSIC);
    setVisible("wt_center", true);
    setVisible("img_r3", isWin);
    isWin ? playWin() : playLoss();
}

void BattleResultView::onScreensChanged() {
    if (std::exchange(_isAside, Game->UI.isDialogOpen()) != _isAside) slideIn();
    // A verdict hidden this way does not return when the dialog closes, since playVerdict alone
    // shows it.
    if (_isAside) setVisible("wt_center", false);
}

// The right wing is mirrored, so that minus leads outwards on both.
void BattleResultView::playOnWings(int effect, float left, float right) {
    get("wt_right").setScale(-1, 1);
    for (const auto& [wing, x] : {std::pair{"wt_left", left}, {"wt_right", right}})
        Game->UIUtil.addEffectRo(&get(wing), effect,
                                 {.offsetX = x, .offsetY = 0, .playOnce = true, .removeAtEnd = true});
}

// Victory and defeat share these widgets, and each leaves them turned or faded. Without the reset
// a later scene would start from there, for instance at the 90 degrees of a defeat.
Widget& BattleResultView::decoration(Name name, std::string_view picture) {
    setImage(name, picture);
    Widget& widget = get(name);
    widget.setAlpha(0);
    widget.setScale(1);
    widget.setRotation(0);
    return widget;
}

void BattleResultView::playWin() {
    Game->Audio.play(Sounds::VICTORY);
    playOnWings(Effects::VICTORY_WING, -64.5f, -64);
    // Grows past full size while fading in, then settles at 1. For img_r1 that is 0.15 up to 1.2
    // and 0.12 back; with the second's wait and the fade it lasts 1.42 seconds.
    const auto swell = [](float scale, float back) {
        return Sequence(Spawn(FadeIn(0.15f), ScaleTo(0.15f, scale)), ScaleTo(back, 1));
    };
    decoration("img_r1", "winr1.png").runAction(Sequence(swell(1.2f, 0.12f), DelayTime(1), FadeOut(0.15f)));
    decoration("img_r2", "winr2.png").runAction(Sequence(swell(1.1f, 0.15f), DelayTime(1), FadeOut(0.15f)));
    // Turns once in a second and begins to fade halfway through, so it vanishes as the turn ends.
    decoration("img_r3", "winr3.png")
        .runAction(Sequence(swell(1.1f, 0.15f), Spawn(RotateTo(1, -360), Sequence(DelayTime(0.5f), FadeOut(0.5f)))));

    // By then the three pieces have finished swelling, the longest taking 0.3 seconds.
    after(WIN_TEXT_DELAY, [this] { playWinText(); });
}

// The sparks leave the word behind.
void BattleResultView::playWinText() {
    const auto showWord = opening().guard([&word = get("img_winText")] {
        word.setVisible(true);
        // The fade of an earlier showing left the word at 0, so it must be made opaque again.
        word.setAlpha(1);
        word.runAction(FadeOut(1));
    });
    Widget* block = &get("wt_winText");
    // The word is handed over as the end callback, so it appears when this effect is done and then
    // fades within a second.
    Game->UIUtil.addEffectRo(block, Effects::VICTORY,
                             {.offsetX = 0, .offsetY = 72, .playOnce = true, .removeAtEnd = true, .ended = showWord});
    Game->UIUtil.addEffectRo(block, Effects::FLASH,
                             {.offsetX = 0, .offsetY = -20, .playOnce = true, .removeAtEnd = true});
}

void BattleResultView::playLoss() {
    Game->Audio.play(Sounds::DEFEAT);
    playOnWings(Effects::DEFEAT_WING, -16.5f, -15);

    Widget& lose = get("img_lose");
    lose.setAlpha(1);
    // Starts 50 above its home, set from the noted place so that repeated defeats do not shift it.
    lose.setPosition(Vec2{_loseHome.x, _loseHome.y + 50});
    after(0.2f, [&lose] {
        lose.setVisible(true);
        // Drops from 50 above home to 5, bounces up to 10 and settles at 5, then waits and fades:
        // 2.9 seconds in all.
        lose.runAction(
            Sequence(MoveBy(0.5f, {0, -45}), MoveBy(0.3f, {0, 5}), MoveBy(0.3f, {0, -5}), DelayTime(0.8f), FadeOut(1)));
    });
    decoration("img_r1", "lostr1.png")
        .runAction(Sequence(Spawn(FadeIn(0.5f), RotateTo(0.5f, 90)), DelayTime(1), FadeOut(0.5f)));
    decoration("img_r2", "battlelost2.png").runAction(Sequence(FadeIn(0.5f), Spawn(RotateTo(1, 90), FadeOut(1))));
}

}  // namespace corvanth
