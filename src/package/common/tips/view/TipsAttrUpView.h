// A strip with the attributes that have just risen.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class TipsAttrUpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsAttrAdd.ui";
    void active(const std::vector<pt_attr>& gains);
};

}  // namespace corvanth
