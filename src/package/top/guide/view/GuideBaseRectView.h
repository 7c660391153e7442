// Darkens everything but one widget, and says what that is for.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuideBaseRectView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guideBaseRect.ui";

    void active(const nx::Widget* widget, const std::string& textDesc, std::function<void()> callback);

protected:
    void bindAllEvents() override;
    void onUpdate(float seconds) override;

private:
    void place(Name name, nx::Rect box);
    void placeText(nx::Rect hole);
    void onTap();

    std::weak_ptr<const nx::Node> _widget;
    std::function<void()> _callback;
};

}  // namespace corvanth
