// The bubble that describes what the finger holds.
#pragma once

#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsItemDesView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/itemDesTips.ui";
    void active(const std::string& title, const std::string& msg, nx::Vec2 pos, nx::Vec2 offset);
};

}  // namespace corvanth
