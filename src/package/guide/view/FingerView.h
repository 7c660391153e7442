// What both fingers share: a hand that follows its aim, over a screen that catches every other touch.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/guide/Finger.h"

namespace corvanth {

class FingerView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guideView.ui";

    void deactive() override;

protected:
    void bindAllEvents() override;
    void onUpdate(float seconds) override;

    void show(const Finger& finger, float usualDelay);
    virtual void onTap();
    bool isEmpty() const { return !_finger.aim; }
    bool isWaiting() const { return _phase == Phase::Waiting; }
    bool isPointing() const { return get("wt_container").isVisible(); }

private:
    enum class Phase { Waiting, Due, Tapped };

    void follow();
    void playFinger();

    Finger _finger;
    Phase _phase = Phase::Tapped;
};

}  // namespace corvanth
