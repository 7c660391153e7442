// What the lottery of the pass can give.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ActivityHeroRisePreView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityHeroRiseAwardPreview.ui";

    void active(int activity);
};

}  // namespace corvanth
