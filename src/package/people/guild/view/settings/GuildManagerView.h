// The hall's further doors, as far as the player's rights reach.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildManagerView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildManager.ui";
    void active();

private:
    void showEntries();
};

}  // namespace corvanth
