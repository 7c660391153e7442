// The skills that fragments have just completed.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct NewSkills;

class HeroAwardSkillView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroAwardSkill.ui";

    void active(const NewSkills& skills);

protected:
    void bindAllEvents() override { bindClick("btn_ok", &HeroAwardSkillView::closeUI); }
};

}  // namespace corvanth
