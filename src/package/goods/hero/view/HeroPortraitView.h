// Base of the two detail screens: one hero at full size, and arrows and swipes that lead to the next.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class HeroPortraitView : public FullScreenViewMaster {
protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

    void browseFrom(int hero, std::vector<int> heroes);
    virtual void onHeroChanged() = 0;
    int heroID() const { return _heroID; }

private:
    void browse(int steps);
    void present(int hero);
    void showHeader();

    std::vector<int> _heroes;
    int _heroID = 0, _place = 0;
    bool _hasSwiped = false;  // with this touch
};

}  // namespace corvanth
