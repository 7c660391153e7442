// What another alliance's building is, and the way to that alliance.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class AllianceBaseVo;

class LookOtherGuildBuildFuncView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/lookOtherGuildBuildFunc.ui";
    void active(const AllianceBaseVo& building);

protected:
    void bindAllEvents() override { bindClick("btn_close", &LookOtherGuildBuildFuncView::closeUI); }
};

}  // namespace corvanth
