/*
 * Reuses the message box for its buttons and fills in the text from a countdown to the end of the
 * builder's contract.
 */
#include "package/common/tips/view/TipsBuildQueueView.h"

#include "config/Lang.h"
#include "core/utils/TimeUtil.h"

namespace corvanth {
namespace {

constexpr int TEXT_HIRE = 4341, TEXT_QUEUE = 4527;

}  // namespace

void TipsBuildQueueView::active(BuildQueueQuestion question) {
    TipsMessageView::active(
        {.okCallBack = question.okCallBack, .okLabel = lang(TEXT_HIRE), .okCustomParam = question.okCustomParam});
    // Holds a copy of the question, because the text is built again from the time left after
    // active has returned.
    const auto text = [question](std::int64_t left) {
        return lang(TEXT_QUEUE, TimeUtil::getBuildRemainTime(left), question.buildName, question.buildNeedTime);
    };
    countdown("rlab1_message", question.freeAt, {.text = text});
}

}  // namespace corvanth
