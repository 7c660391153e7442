// Where officers buy the shop's stock with the alliance's funds.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildShopStockView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShopStock.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showRank();
    void showFunds();
    void showGoods();
};

}  // namespace corvanth
