// How many copies of a skill to break down into scrolls.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroSkillSplitView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSkillSplit.ui";

    void active(int skill, std::function<void(int count)> callback);

protected:
    void bindAllEvents() override;

private:
    void showCount();

    int _skillID = 0;
};

}  // namespace corvanth
