// Base of the contest's rankings and rank rewards, which are one dialog with two faces: two tabs, and the own ranks
// below the list. Their layouts name ui/strongestRanks.ui as master.
#pragma once

#include <optional>
#include <vector>

#include "core/mvc/BaseView.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class StrongestRanksBase : public BaseView {
protected:
    enum Tab { STAGES, CONTEST };

    void bindAllEvents() override;
    void begin(int position);
    virtual void onTab(Tab tab) = 0;

    void showOwnStageRanks(const std::vector<int32>& ranks, int least = 1);  // a rank below it is none
    void showOwnContestRank(const std::optional<pt_monarch_rank_info>& own);

    int _position = 1;  // of the running stage
    Tab _tab = STAGES;

private:
    void chooseTab(int tab);
};

}  // namespace corvanth
