// Who stands in a stronghold: its own defenders with the award for beating them, or the player's troop.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class StrongHoldVo;

class StrongTroopInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongTroopInfo.ui";

    void active(const StrongHoldVo* stronghold);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
