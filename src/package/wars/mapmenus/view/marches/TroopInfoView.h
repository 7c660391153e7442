// The troops of one march, as they are when it opens: one, or one for each lord of a rally.
#pragma once

#include <span>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TroopVo;

class TroopInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/troop_info.ui";

    void active(std::span<const TroopVo> troops);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
