// Celebrates a new VIP level. It stays until its show is over.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class VipUpgradeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/vip_upgrade.ui";
    void active();
};

}  // namespace corvanth
