// The second rescue event: the same page with another story.
#pragma once

#include "package/activity/view/rescue/ActivityJoeView.h"
#include "package/hero/widgets/HeroWidgets.h"

namespace corvanth {

class ActivityLittleJoeView : public ActivityJoeView {
protected:
    void initUI() override {
        ActivityJoeView::initUI();
        setTexts(*this, {{"sc_tab1", 60279}, {"rlab_desc", 60302}});
        setImage("img_title", "activity_title_19.png");
    }
};

}  // namespace corvanth
