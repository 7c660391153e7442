#include "package/top/guide/view/GuideLinkView.h"

#include "package/top/guide/GuideController.h"

namespace corvanth {

void GuideLinkView::active(const Finger& finger) {
    constexpr float SHOW_DELAY = 0.4f;
    setVisible("btn_log", false);
    _closesAt = finger.autoCloseTime;
    show(finger, SHOW_DELAY);
}

// An entry that the player does not follow is over, or it would hold everything back for good.
void GuideLinkView::onUpdate(float seconds) {
    FingerView::onUpdate(seconds);
    if (getAge() >= _closesAt) guide().giveUp();
}

void GuideLinkView::onTap() {
    FingerView::onTap();
    closeUI();
}

}  // namespace corvanth
