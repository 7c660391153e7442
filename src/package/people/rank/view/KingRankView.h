// The hall of rankings: the player's own places, each leading to its list.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct SC_RANK_PANEL;

class KingRankView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingRank.ui";
    void active();
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showPlaces(const SC_RANK_PANEL& panel);
};

}  // namespace corvanth
