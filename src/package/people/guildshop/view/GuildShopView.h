// The alliance's shop, where members spend their points.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildShopView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShop.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showRights();
    void showScore();
    void showGoods();
    void onQuit();
};

}  // namespace corvanth
