// The menu along the bottom edge: the way between city and world, the player's features, and the latest chat line.
#pragma once

#include <cstdint>

#include "core/mvc/BaseView.h"
#include "package/top/mainUI/view/PanelSlide.h"

namespace corvanth {

class MainUIBottomView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_bottom.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void changeScene(int sceneType);
    void onChangeScenClick();
    void onChatNewMsg();
    void updateSceneBtnState();
    void onMainUIMoveOut(bool out) { _slide.slide(out); }
    void onUpdateMainUIBagBtnRed();
    void onUpdateMainUIHeroBtnRed();
    void onUpdateMainGuildBtnRed();
    void onUpdateMainUIMailBtnRed();

    std::int64_t _offChangeTime = 0;  // server time of the last way taken between the scenes
    PanelSlide _slide;
};

}  // namespace corvanth
