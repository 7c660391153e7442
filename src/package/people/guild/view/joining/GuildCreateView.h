// Founds an alliance: name, declaration and labels.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildCreateView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildCreate.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showPrice();
    void found();

    std::vector<int> _labels;
};

}  // namespace corvanth
