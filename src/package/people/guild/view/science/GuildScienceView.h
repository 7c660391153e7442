// The alliance's sciences: those recommended, every open rank, and the first that is locked.
#pragma once

#include <set>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildScienceView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildScience.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showScore();
    void refresh();
    void showTitle(Cell title, int rank);

    std::set<int> _folded;  // ranks
    bool _hasFoldedALockedOne = false;
};

}  // namespace corvanth
