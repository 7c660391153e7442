// Chooses up to three labels, for a search or for the own alliance.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildSelectLabelView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildSelectLabel.ui";
    void active(std::vector<int> chosen, std::function<void(std::vector<int>)> callBack);

private:
    std::vector<int> _chosen;
};

}  // namespace corvanth
