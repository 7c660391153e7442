// The second rescue event: the same page with another story.
#pragma once

#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/top/activity/view/rescue/ActivityJoeView.h"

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
