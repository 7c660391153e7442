// How many to buy or to restock. For what is sold out it offers the restock, or a call to those who may.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/people/guildshop/GuildShopController.h"

namespace corvanth {

class GuildShopBuyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShopBuy.ui";
    void active(const GuildShopVo& goods, GUILD_MONEY_TYPE money, GuildShopController::Chosen callBack);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    int getCount() const;
    void showTotal();
    void answer(int amount);
    void tell();

    int _goodsId = 0, _price = 0;
    GUILD_MONEY_TYPE _moneyType = GUILD_MONEY_TYPE::SCORE;
    GuildShopController::Chosen _callBack;
};

}  // namespace corvanth
