/*
 * Adds a check box to the question: an ok with the box ticked hands the question's key to
 * TipsController, while a cancel leaves nothing behind.
 */
#include "package/common/tips/view/TipsRemindMessageView.h"

#include <utility>

#include "config/Lang.h"
#include "package/common/tips/TipsController.h"

namespace corvanth {
void TipsRemindMessageView::active(RemindMessage question) {
    _key = std::move(question.key);
    // Closing the box without a button is then no answer, so the cancel callback does not run.
    question.message.isDoPropClose = false;
    setChecked("cb_select", question.defaultCheck);
    TipsMessageView::active(std::move(question.message));
}

void TipsRemindMessageView::onOk() {
    TipsMessageView::onOk();
    if (isChecked("cb_select")) ctrl<TipsController>().rememberAnswer(_key);
}

}  // namespace corvanth
