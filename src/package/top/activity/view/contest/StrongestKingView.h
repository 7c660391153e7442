// The contest for the strongest monarch: its notice, or the running stage with its three targets.
#pragma once

#include "package/top/activity/view/ActivityTopMasterView.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

class StrongestKingView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongestKing.ui";

    void active(const ActivityPage& page);

    static int percentOf(int points, int need);  // a beginning counts as 1

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    std::string getTopImg() const override;
    bool showsTimes() const override { return !isNotice(); }

private:
    bool isNotice() const;
    void onInfo(const SC_MONARCH_INFO& info);
    void refresh();
    void showNotice();
    void showStages();
    void showTarget(Cell column, std::size_t index) const;

    SC_MONARCH_INFO _info{};
    bool _isTold = false;  // which stage it is
    int _position = 1;     // of the stage in the contest
};

}  // namespace corvanth
