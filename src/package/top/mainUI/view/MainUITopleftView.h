// The monarch on the main screen: head, power, level, energy and VIP level, and the buttons beside them.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TweenNumber;
struct FightChange;

class MainUITopleftView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_topleft.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
    void showBadges();
    void showSceneButtons();
    void onOutHide(bool isOut);
    void fitPower(std::int64_t power);
    void onPowerChange(const FightChange& change);
    void endCount();
    void startEffects();
    void flashVip();

    std::shared_ptr<TweenNumber> _tweenNumber;
};

}  // namespace corvanth
