// A new hero steps forward.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

class RecruitHeroSuccView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/recruitHeroSuccView.ui";

    void active(int hero, std::function<void()> closed = {});
    void deactive() override;

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    void stepForward();
    void showTitle();

    // Runs once when the view is deactivated and is empty if the caller gave none; active replaces
    // it, so an unspent one is dropped without running.
    std::function<void()> _closed;
};

}  // namespace corvanth
