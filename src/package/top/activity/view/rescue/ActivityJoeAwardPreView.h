// What a box of a rescue event holds.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ActivityJoeAwardPreView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityJoeAwardPreview.ui";

    void active(int activity, int box);
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    void showAwards();

    int _activityId = 0, _box = 0;
};

}  // namespace corvanth
