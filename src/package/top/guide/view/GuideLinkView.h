// The finger that only hints: it goes with its tap, or by itself.
#pragma once

#include "package/top/guide/view/FingerView.h"

namespace corvanth {

class GuideLinkView : public FingerView {
public:
    void active(const Finger& finger);

protected:
    void onUpdate(float seconds) override;
    void onTap() override;

private:
    float _closesAt = 0;
};

}  // namespace corvanth
