// What the ranks of a stage, and of the whole contest, win.
#pragma once

#include "package/top/activity/view/contest/StrongestRanksBase.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

class StrongestRankAwardView : public StrongestRanksBase {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongestRankAward.ui";

    void active(int position);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void onTab(Tab tab) override;

private:
    void onOwnRanks(const SC_MY_MONARCH_RANK& own);
};

}  // namespace corvanth
