#include "package/common/tips/view/TipsRemindMessageView.h"

#include <utility>

#include "config/Lang.h"
#include "package/common/tips/TipsController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NOT_AGAIN_TODAY = 12032;

}  // namespace

void TipsRemindMessageView::active(RemindMessage question) {
    _key = std::move(question.key);
    question.message.isDoPropClose = false;
    setText("lab2", lang(TEXT_NOT_AGAIN_TODAY));
    setChecked("cb_select", question.defaultCheck);
    TipsMessageView::active(std::move(question.message));
}

void TipsRemindMessageView::onOk() {
    if (isChecked("cb_select")) ctrl<TipsController>().rememberAnswer(_key);
    TipsMessageView::onOk();
}

}  // namespace corvanth
