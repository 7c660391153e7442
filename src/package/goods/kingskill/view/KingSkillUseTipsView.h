// The monarch's skills, with what is left of their effects and cooldowns.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct TalentRow;

class KingSkillUseTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingSkillUseTips.ui";
    void active(int page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showSkill(Cell cell, const TalentRow* skill);
    void showChosen();
    void onPageTap(int page);

    int _page = 1, _talent = 0;
};

}  // namespace corvanth
