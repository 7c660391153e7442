/*
 * Asks a question and, shortly after the box has closed, runs the callback that belongs to the
 * answer. The ok button, the cancel button and a close by other means all end in closeAndCall. The
 * message that active stores supplies the texts, the callbacks and the owner on whose behalf the
 * question is asked.
 */
#include "package/common/tips/view/TipsMessageView.h"

#include <utility>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/net/Network.h"
#include "core/net/Sight.h"
#include "platform/Engine.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {
namespace {

constexpr float AFTER_CLOSING = 0.1f, UNREAD = 0.3f;

std::string orText(std::string text, int id) { return text.empty() ? std::string(lang(id)) : std::move(text); }

}  // namespace

void checkTap() {
    if (nx::Engine::get().widgets().clicked()) Game->Network.checkMayPay("a question");
}

void TipsMessageView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_ok", [this] {
        // Taps in the first 0.3 seconds are dropped; active starts this wait anew for each
        // question.
        if (!_isDeaf) onOk();
    });
    bindClick("btn_cancel", [this] { closeAndCall(_message.cancelCallBack); });
}

void TipsMessageView::active(TipsMessage message) {
    _message = std::move(message);
    _isDeaf = true;
    after(UNREAD, [this] { _isDeaf = false; });
    setTimer(0, [this] {
        // A question whose owner has gone closes by itself, and neither callback runs.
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

void TipsMessageView::onOk() {
    if (_message.okCallBack) checkSight("an answer");
    closeAndCall(_message.okCallBack);
}

void TipsMessageView::closeAndCall(std::function<void()> callBack) {
    // The delayed call holds its own copies of the owner and the callback, so it does not depend
    // on what this box holds by then.
    if (callBack)
        Game->Timer.delayCallback(AFTER_CLOSING, [owner = _message.owner, callBack = std::move(callBack)] {
            // The owner may also go in the short time between the answer and this call.
            if (!owner.isGone()) callBack();
        });
    closeUI();
}

// Without isDoPropClose the box closes and nobody is called; with it, such a close counts as a
// cancel.
void TipsMessageView::doPropClose() { closeAndCall(_message.isDoPropClose ? _message.cancelCallBack : nullptr); }

}  // namespace corvanth
