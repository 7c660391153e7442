// A ranking of players or of alliances, one measure a tab.
#pragma once

#include <vector>

#include "config/defines/RankDefine.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct RankEntry;
struct RankList;

class KingRankListView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingRankList.ui";
    void active(RankDefine::TYPE kind, int tab);  // from 1
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    int requestType() const;
    void selectTab(int tab);
    void onRankList(const RankList& ranking);
    void show(std::vector<RankEntry> entries);

    RankDefine::TYPE _rankType = RankDefine::King;
    int _selectTab = 0;  // from 0
};

}  // namespace corvanth
