/*
 * The base box stores its message, fills the widgets from it, and ends both buttons in answer(),
 * which closes the box and then calls back. The derived boxes prepare a message, leave the rest to
 * the base active() and add their own step before or after it.
 */
#include "package/tips/view/QuestionViews.h"

#include <utility>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/Timer.h"
#include "core/utils/TimeUtil.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float AFTER_CLOSING = 0.1f;
constexpr int TEXT_HIRE = 4341, TEXT_QUEUE = 4527;

std::string orText(std::string text, int id) { return text.empty() ? std::string(lang(id)) : std::move(text); }

}  // namespace

void TipsMessageView::bindAllEvents() {
    BaseView::bindAllEvents();
    // Goes through the virtual onOk(), so a derived box can add a step without binding the button
    // again.
    bindClick("btn_ok", [this] { onOk(); });
    bindClick("btn_cancel", [this] { answer(_message.cancelCallBack); });
}

void TipsMessageView::active(TipsMessage message) {
    _message = std::move(message);
    // Watches the owner: when the one who asked is gone, the box closes without any callback.
    setTimer(0, [this] {
        if (_message.owner.isGone()) closeUI();
    });
    setMustAnswer(_message.mustAnswer);
    setText("rlab1_message", _message.msg);
    setText("btn_ok/lab_btnName", orText(_message.okLabel, Texts::OK));
    setText("btn_cancel/lab_btnName", orText(_message.cancelLabel, Texts::CANCEL));
    setVisible("btn_cancel", _message.isShowCancel);
    setTextOrHide("rlab_custom", _message.okCustomParam);
    setWidgetEnabled("btn_ok", _message.okBtnGray);
}

void TipsMessageView::answer(std::function<void()> callBack) {
    closeUI();
    if (callBack)
        Game->Timer.delayCallback(AFTER_CLOSING, [owner = _message.owner, callBack] {
            if (!owner.isGone()) callBack();
        });
}

void TipsMessageView::doPropClose() {
    answer(_message.isDoPropClose ? _message.cancelCallBack : std::function<void()>());
}

void TipsRemindMessageView::active(RemindMessage question) {
    _key = std::move(question.key);
    // Makes doPropClose() pass an empty function to answer(), so that way of closing does not run
    // the cancel callback.
    question.message.isDoPropClose = false;
    get<nx::Checkbox>("cb_select").setSelected(question.defaultCheck);
    TipsMessageView::active(std::move(question.message));
}

void TipsRemindMessageView::onOk() {
    // The tick counts only together with OK; cancelling remembers nothing.
    if (get<nx::Checkbox>("cb_select").isSelected()) ctrl<TipsController>().rememberAnswer(_key);
    TipsMessageView::onOk();
}

void TipsBuildQueueView::active(BuildQueueQuestion question) {
    TipsMessageView::active(
        {.okCallBack = question.okCallBack, .okLabel = lang(TEXT_HIRE), .okCustomParam = question.okCustomParam});
    const auto text = [question](std::int64_t left) {
        return lang(TEXT_QUEUE, TimeUtil::getBuildRemainTime(left), question.buildName, question.buildNeedTime);
    };
    // Has to follow the base active(), which writes the message's own text into this same label.
    countdown("rlab1_message", question.freeAt, {.text = text});
}

}  // namespace corvanth
