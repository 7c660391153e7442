// How far a march has come, and the items that drive it on.
#pragma once

#include "package/wars/mapmenus/view/marches/MarchSpeedUp.h"

namespace corvanth {

class TroopSpeedUpView : public MarchSpeedUp {
public:
    static constexpr std::string_view UI_FILENAME = "ui/troopSpeedUp.ui";

    void active(MarchVo* march);

protected:
    void addAllGlobalEventHandler() override;

private:
    void showItems(const std::vector<ItemOffer>& items) override;
    void showProgress();
};

}  // namespace corvanth
