// What a pack holds.
#pragma once

#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsGiftpackView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsGiftpackView.ui";
    void active(const std::string& title, int item);
};

}  // namespace corvanth
