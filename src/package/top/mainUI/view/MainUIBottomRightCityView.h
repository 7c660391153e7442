// The buttons at the bottom right of the city: those of both scenes, the alliance's help and the daily tasks.
#pragma once

#include "package/top/mainUI/view/MainUIBottomRightView.h"

namespace corvanth {

class MainUIBottomRightCityView : public MainUIBottomRightView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_bottomright_city.ui";

    MainUIBottomRightCityView() : MainUIBottomRightView("btn_cityState") {}
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refreshGuildHelpBtn();
    void refreshTaskCanGetNum();
};

}  // namespace corvanth
