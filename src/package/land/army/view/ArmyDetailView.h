// One soldier's figures, skills and counts, with the ways to promote and to dismiss him.
#pragma once

#include <vector>

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class ArmyDetailView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/army_detail.ui";
    void active(int soldier, int source);  // DETAILVIEW_SOURCE

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    int soldierId() const { return _soldiers.at(_index); }
    void refresh();
    void showNumbers();
    void showSkills();
    void showSkillMarks();
    void showPromotion();
    void step(int by);

    void onSwipe(const nx::TouchEvent& touch);
    void onPromote();
    void onArmyUpdate(const std::vector<int>& soldiers);

    std::vector<int> _soldiers;  // that the arrows lead through
    int _index = 0, _source = 0;
    bool _hasSwiped = false;  // with the touch that is down
};

}  // namespace corvanth
