// What a stronghold pays its holder, and when it does so next.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class StrongHoldVo;

class StrongAwardInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongAward.ui";

    void active(const StrongHoldVo* stronghold);

protected:
    void bindAllEvents() override;

private:
    void countDown();

    int _interval = 0, _remainTime = 0, _tributesLeft = 0;
};

}  // namespace corvanth
