// The alliance's shop.
#include "config/Texts.h"
#include "core/FeatureRegistry.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/guildshop/view/GuildShopBuyView.h"
#include "package/people/guildshop/view/GuildShopHelpView.h"
#include "package/people/guildshop/view/GuildShopRecordView.h"
#include "package/people/guildshop/view/GuildShopStockView.h"
#include "package/people/guildshop/view/GuildShopView.h"

namespace corvanth {

// Registers the shop's controller, its main screen as a panel and the other four as dialogs, and
// makes the shop reachable by a link.
void guildshopFeature(FeatureRegistry& game) {
    game.controller<GuildShopController>({.id = 40});
    game.screens<GuildShopView>(PANEL);
    game.screens<GuildShopStockView, GuildShopBuyView, GuildShopRecordView, GuildShopHelpView>(DIALOG);
    game.link(LinkDefine::GUILD_SHOP, [](const LinkParam&) {
        // Asked when the link is followed, not when it is registered, since the player may join or
        // leave a guild in between.
        if (!kingData().getHasGuild()) return showTips(lang(Texts::JOIN_A_GUILD_FIRST));
        ctrl<GuildShopController>().openGuildShopView();
    });
}

}  // namespace corvanth
