// The blocking finger. After its tap it stays, unseen, so that nothing else is touched before the next one shows.
#pragma once

#include "package/top/guide/view/FingerView.h"

namespace corvanth {

class GuideView : public FingerView {
public:
    void active(const Finger& finger);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void onUpdate(float seconds) override;

private:
    void onTouch();
    void onLogClick();

    float _idleTime = 0;
    int _clickNum = 0;
};

}  // namespace corvanth
