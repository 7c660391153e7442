// The suit bonuses of what is worn.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class KingEquipSuitTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_suittips.ui";
    void active();
};

}  // namespace corvanth
