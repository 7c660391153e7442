// Offers to hire the second builder, who would leave before the work ends.
#pragma once

#include "package/common/tips/TipsController.h"
#include "package/common/tips/view/TipsMessageView.h"

namespace corvanth {

class TipsBuildQueueView : public TipsMessageView {
public:
    void active(BuildQueueQuestion question);
};

}  // namespace corvanth
