// The rankings of the contest: by stage, and in all.
#pragma once

#include "package/top/activity/view/contest/ContestWidgets.h"
#include "package/top/activity/view/contest/StrongestRanksBase.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

// Each tab has its own request and its own event: STAGES is filled by onStageRanks, CONTEST by
// onRanks. Asking again covers just the chosen tab, and both handlers end in showLines.
class StrongesRankListView : public StrongestRanksBase {
public:
    static constexpr std::string_view UI_FILENAME = "ui/strongesRankList.ui";

    void active(int position);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void onTab(Tab tab) override;

private:
    void onStageRanks(const SC_MONARCH_STAGE_RANK& ranks);
    void onRanks(const SC_MONARCH_RANK& ranks);
    void showLines(std::vector<ContestLine> lines);
};

}  // namespace corvanth
