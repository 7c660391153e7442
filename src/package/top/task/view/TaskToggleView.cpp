/*
 * Plays a chapter's title card as a fixed sequence of timed fades, scalings and moves. active sets
 * the pictures, starts the entrance, and schedules both the closing fade and finish from the same
 * length of time. finish closes the view and then runs the caller's callback.
 */
#include "package/top/task/view/TaskToggleView.h"

#include <utility>

#include "config/Sounds.h"
#include "config/rows/TaskRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/PathUtil.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float SHOWN = 4.6f, SHOWN_WITH_WORDS = 6.6f, FADE_OUT = 3;

std::string layer(std::string_view name, int number) {
    return PathUtil::getTaskTogglePngPath(std::string(name) + std::to_string(number));
}

}  // namespace

void TaskToggleView::active(const InsetRow& card, std::function<void()> closeCallBack) {
    _closeCallBack = std::move(closeCallBack);
    setMustAnswer(true);
    showPictures(card);
    Game->Audio.play(Sounds::OPEN_CHAPTER);
    playEntrance();
    // The words are fully visible at 4 + 2 = 6 seconds, so a card with words stays until 6.6 and
    // ends at 9.6. Without them it fades from 4.6 and ends at 7.6.
    const float shown = card.words.empty() ? SHOWN : SHOWN_WITH_WORDS;
    // The mask turns opaque over the last 3 seconds, and finish runs as it completes.
    fadeIn("img_mask", shown, FADE_OUT);
    after(shown + FADE_OUT, [this] { finish(); });
}

void TaskToggleView::showPictures(const InsetRow& card) {
    setImage("img_bg", PathUtil::getTaskToggleJpgPath("taskToggle_" + std::to_string(card.background)));
    setImage("img_pedestal", layer("taskToggle_bottom_", card.pedestal));
    setImage("img_titleName", layer("taskToggle_titleName_", card.title_name));
    setImage("img_title", "tasktoggle_title_" + std::to_string(card.title) + "_pictxt.png");
    setVisible("img_words", !card.words.empty());
    if (!card.words.empty()) setImage("img_words", layer("taskToggle_word_", card.words.front()));
}

void TaskToggleView::playEntrance() {
    shrink(fadeIn("img_pedestal", 0, 4), 1.2f, 0, 4);
    driftIn("img_leftCloud", {-300, -100}, {0, 0}, 3.2f);
    driftIn("img_rightCloud", {1020, -100}, {720, 0}, 3);
    fadeIn("img_title", 2.7f, 1.5f);
    shrink(fadeIn("img_titleName", 3.1f, 2.3f), 1.2f, 3.1f, 1);
    // On a card without words showPictures has hidden this picture, so the fade goes unseen.
    fadeIn("img_words", 4, 2);
}

// Makes the picture transparent at once and brings it to full alpha after the wait. Call it before
// other actions on the same picture, as shrink and driftIn do, because stopAllActions would cancel
// those already running.
nx::Widget& TaskToggleView::fadeIn(Name name, float wait, float seconds) {
    nx::Widget& picture = get(name);
    picture.stopAllActions();
    picture.setAlpha(0);
    picture.runAction(nx::Sequence(nx::DelayTime(wait), nx::AlphaTo(seconds, 1)));
    return picture;
}

void TaskToggleView::shrink(nx::Widget& picture, float from, float wait, float seconds) {
    // Set before the wait, so the picture doesn't jump in size when the scaling starts.
    picture.setScale(from);
    picture.runAction(nx::Sequence(nx::DelayTime(wait), nx::ScaleTo(seconds, 1)));
}

void TaskToggleView::driftIn(Name cloud, nx::Vec2 from, nx::Vec2 to, float seconds) {
    nx::Widget& picture = fadeIn(cloud, 0, seconds);
    shrink(picture, 1.5f, 0, seconds);
    picture.setPosition(from);
    picture.runAction(nx::MoveTo(seconds, to));
}

void TaskToggleView::finish() {
    // The callback is moved out first, because the view's members may not outlast closeUI. It runs
    // last, so the caller can open something else once the card is closed.
    const std::function<void()> closed = std::exchange(_closeCallBack, {});
    closeUI();
    if (closed) closed();
}

}  // namespace corvanth
