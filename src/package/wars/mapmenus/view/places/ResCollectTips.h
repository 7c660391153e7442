// Explains how a field is gathered, and how it is taken from somebody else.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ResCollectTips : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/resTips.ui";

    void active(int resourceType);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
