// Offers to hire the second builder, who would leave before the work ends.
#pragma once

#include "package/tips/TipsController.h"
#include "package/tips/view/TipsMessageView.h"

namespace corvanth {

class TipsBuildQueueView : public TipsMessageView {
public:
    void active(BuildQueueQuestion question);
};

}  // namespace corvanth
