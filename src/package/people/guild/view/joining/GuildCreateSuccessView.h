// Tells the founder that his alliance stands.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildCreateSuccessView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildCreateSuccess.ui";
    void active(std::function<void()> callBack);

protected:
    void doPropClose() override;

private:
    std::function<void()> _callBack;
};

}  // namespace corvanth
