// The root of the main screen: what is opened inside it closes with it.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class MainUIView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "";
};

}  // namespace corvanth
