// Above the bottom menu in the city: the chapter or the recommended task, and the notice of a chapter to come.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class MainUIBottomleftView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_bottomleft.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refreshTaskTip();
    void refreshNextStroyTip();
    int showChapter();  // both give how much can be claimed
    int showRecommendedTask();
    void refreshCanGetEff(bool canGet);
    void onNarrowBtnClickHandler();

    bool _noticeShow = true;
};

}  // namespace corvanth
