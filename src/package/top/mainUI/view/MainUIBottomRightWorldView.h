// The buttons at the bottom right of the world map: those of both scenes, the search and the bookmarks.
#pragma once

#include "package/top/mainUI/view/MainUIBottomRightView.h"
#include "package/top/mainUI/view/PanelSlide.h"

namespace corvanth {

class MainUIBottomRightWorldView : public MainUIBottomRightView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_bottomright_world.ui";

    MainUIBottomRightWorldView() : MainUIBottomRightView("btn_beAttacked") {}
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onMainUIMoveOut(bool out) { _slide.slide(out); }

    PanelSlide _slide;
};

}  // namespace corvanth
