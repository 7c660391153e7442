// The alliance's shop.
#include "config/Texts.h"
#include "core/FeatureRegistry.h"
#include "package/global/model/KingData.h"
#include "package/guildshop/view/GuildShopBuyView.h"
#include "package/guildshop/view/GuildShopHelpView.h"
#include "package/guildshop/view/GuildShopRecordView.h"
#include "package/guildshop/view/GuildShopStockView.h"
#include "package/guildshop/view/GuildShopView.h"
#include "package/props/model/LinkDefine.h"

namespace corvanth {

// Registers the shop's controller and five screens, and a link that opens the shop only for
// members of an alliance.
void guildshopFeature(FeatureRegistry& game) {
    game.controller<GuildShopController>();
    game.screens<GuildShopView, GuildShopStockView, GuildShopBuyView, GuildShopRecordView, GuildShopHelpView>();
    game.link(LinkDefine::GUILD_SHOP, [](const LinkParam&) {
        // Asked each time the link is followed, so joining an alliance takes effect without
        // registering again. Without one the player sees the tip and the controller is not called.
        if (!kingData().getHasGuild()) return showTips(lang(Texts::JOIN_A_GUILD_FIRST));
        ctrl<GuildShopController>().openGuildShopView();
    });
}

}  // namespace corvanth
