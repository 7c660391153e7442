// The rules by which the march setup can choose its soldiers.
#pragma once

#include "config/defines/ArmyDefine.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

class TroopSelectTypeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/selectTroopType.ui";

    void active(int current = SELECT_SOLDIER_TYPE::LEVEL);
};

}  // namespace corvanth
