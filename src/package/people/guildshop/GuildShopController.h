// The door to the alliance's shop. Its requests and replies go through GuildController.
#pragma once

#include <functional>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/people/guildshop/model/GuildShopModel.h"

namespace corvanth {

enum class RECORD_TAB_INDEX { BUY, STOCK };

class GuildShopController : public ControllerOf<GuildShopModel> {
public:
    using Chosen = std::function<void(int amount)>;

    void backLogin() override { _answerTimer.stop(); }

    void openGuildShopView() const;
    void openGuildShopHelpView() const;
    void closeGuildShopHelpView() const;
    void openGuildShopStockView() const;
    void openGuildShopRecordView(RECORD_TAB_INDEX tab) const;
    // An amount of 0 says that the player wants to restock what is sold out.
    void openGuildShopBuyView(const GuildShopVo& goods, GUILD_MONEY_TYPE money, Chosen callBack) const;
    void answerWhenClosed(Chosen callBack, int amount);  // so that what it opens comes after the dialog has gone

private:
    OwnedTimer _answerTimer;
};

}  // namespace corvanth
