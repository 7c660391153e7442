// The column of event buttons, which folds to one, and the button of the first recharge.
#pragma once

#include <memory>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TweenHeight;

class MainUIToprightView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_topright.ui";

    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showContent();
    void showButtons();
    void fitColumn(int buttons);
    void fold(bool isFolded);
    void turnArrow();

    bool _activityShow = true;
    std::shared_ptr<TweenHeight> _clipTween;  // the background follows its height
};

}  // namespace corvanth
