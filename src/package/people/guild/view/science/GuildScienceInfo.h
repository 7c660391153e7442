// A science that takes no donations just now: ready for research, under research, or at its top.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildScienceInfo : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildScienceInfo.ui";
    void active(int id);

private:
    void show();

    int _id = 0;
};

}  // namespace corvanth
