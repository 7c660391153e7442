// The finger that only hints: it goes with its tap, or by itself.
#pragma once

#include "package/guide/view/FingerView.h"

namespace corvanth {

class GuideLinkView : public FingerView {
public:
    void active(const Finger& finger);

protected:
    void onTap() override;
};

}  // namespace corvanth
