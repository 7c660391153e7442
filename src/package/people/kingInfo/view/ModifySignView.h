// The few words that stand over the player's city on the world map.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ModifySignView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/modifySign.ui";
    void active();

protected:
    void bindAllEvents() override;

private:
    void onOk();
};

}  // namespace corvanth
