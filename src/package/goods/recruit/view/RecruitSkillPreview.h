// What the skill draw can bring.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class RecruitSkillPreview : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/recruitSkillPreview.ui";

    void active();

protected:
    void bindAllEvents() override { bindClick("btn_close", &RecruitSkillPreview::closeUI); }
};

}  // namespace corvanth
