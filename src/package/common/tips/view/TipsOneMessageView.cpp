/*
 * Shows queued messages one at a time. active adds to the queue, showFirst shows its front and
 * starts a timer, and onShown drops that front and goes on, or closes the view when nothing is
 * left.
 */
#include "package/common/tips/view/TipsOneMessageView.h"

#include <algorithm>

#include "core/events/SessionEvents.h"
#include "package/common/tips/view/SlideIn.h"

namespace corvanth {
namespace {

constexpr float MESSAGE_TIME = 2;

}  // namespace

void TipsOneMessageView::active(const std::string& message) {
    fireGlobalEvent(Event::TIPS_SHOWN, message);
    // A text that shows or waits already is not queued again, though its event has been fired.
    if (std::ranges::count(_waiting, message)) return;
    _waiting.push_back(message);
    // With more than one in the queue a timer is running already, and onShown will reach the new
    // message.
    if (_waiting.size() == 1) showFirst();
}

void TipsOneMessageView::showFirst() {
    setText("rlab_message", _waiting.front());
    slideInToast(get("wt_content"));
    after(MESSAGE_TIME, [this] { onShown(); });
}

void TipsOneMessageView::onShown() {
    _waiting.pop_front();
    if (_waiting.empty()) return closeUI();
    showFirst();
}

}  // namespace corvanth
