// Invites a newcomer to found an alliance. Every way out of it leads to the list of alliances, unless he joins one.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildCreateTipsVliew : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildCreateTips.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void doPropClose() override;
};

}  // namespace corvanth
