// The items that drive a march on, at one tap, beside its line of the main screen.
#pragma once

#include "package/wars/mapmenus/view/marches/MarchSpeedUp.h"

namespace corvanth {

class FastSpeedUpView : public MarchSpeedUp {
public:
    static constexpr std::string_view UI_FILENAME = "ui/fastSpeedUp.ui";

    void active(MarchVo* march, nx::Vec2 pos);  // the middle of that line, in window pixels

protected:
    void addAllGlobalEventHandler() override;

private:
    void onQueueChange();
    void showItems(const std::vector<ItemOffer>& items) override;
    void placeBeside(float height);

    std::ptrdiff_t _place = 0;  // of that line, from below
};

}  // namespace corvanth
