// What both fingers share: a hand that follows its aim, over a screen that catches every other touch. Their time stands
// still while the server owes an answer, as it may change what there is to point at.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/guide/Finger.h"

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
    float getAge() const { return _age; }

private:
    enum class Phase { Waiting, Due, Tapped };

    void follow();
    void playFinger();

    Finger _finger;
    float _age = 0, _showsAt = 0;
    Phase _phase = Phase::Tapped;
};

}  // namespace corvanth
