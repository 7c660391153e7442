// The larger pages, for whoever asks what they cost while nobody touches them.
#pragma once

#include <functional>
#include <vector>

#include "core/events/WorldEvents.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "package/land/building/BuildController.h"
#include "package/land/science/ScienceController.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/people/chat/ChatController.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/people/rank/RankController.h"
#include "package/top/activity/ActivityController.h"

namespace corvanth {

// Joins a page's name, the call that opens it and the share of the window that may change while it
// rests, so that a measurement can go through all pages in one loop. Entries without a number of
// their own get the 0.5 percent of the default, and those where more keeps moving carry a higher
// limit. Most open through a controller, the overview through a global event, so a running game is
// needed when open is called, but not when the list is built.
struct RestingPage {
    const char* name;
    std::function<void()> open;
    double moves = 0.5;  // percent of the window at most, on average of all frames
};

// Built at the first call and then shared by everyone who includes the header. The functions
// capture nothing and look up their controller when called, so the list can serve one game after
// another.
inline const std::vector<RestingPage>& restingPages() {
    // In percent, like moves: in a window of 720 by 1280, which is 921,600 pixels, 8 allows 73,728
    // of them to change per frame on average.
    constexpr double CITY = 8;  // walkers, flags and smoke, also around a dialog
    // The entry for the city opens nothing and takes the screen as it stands, so other pages have
    // to be closed before it is measured.
    static const std::vector<RestingPage> pages{
        {"city", [] {}, CITY},
        {"bag", [] { ctrl<BagController>().openBagView(); }},
        {"coins", [] { ctrl<BagController>().openExchangeCoinView(); }, CITY},
        {"boosts", [] { ctrl<BuffController>().openBuffView(); }},
        {"shop", [] { ctrl<ShopController>().openShopTabView(ShopTab::Recharge); }},
        {"merchant", [] { ctrl<ShopController>().openShopMerchantView(); }},
        {"events", [] { ctrl<ActivityController>().openActivityView(); }},
        {"chat", [] { ctrl<ChatController>().openEnter(); }},
        {"mail", [] { ctrl<EmailController>().openEmailView(); }},
        {"alliances", [] { ctrl<GuildController>().openGuildListView(); }},
        {"heroes", [] { ctrl<HeroController>().openHeroView(); }},
        {"recruiting", [] { ctrl<RecruitController>().openRecruitHeroView(); }, 14},
        {"monarch", [] { ctrl<KingInfoController>().openUI(); }, 7},
        {"equipment", [] { ctrl<KingEquipController>().openKingEquipView(); }, 9},
        {"talents", [] { ctrl<KingSkillController>().openKingSkillView(); }},
        {"honours", [] { ctrl<VipController>().openVipView(); }},
        {"rankings", [] { ctrl<RankController>().openKingRankView(); }},
        {"academy", [] { ctrl<ScienceController>().openScienceView(); }, 19},
        {"storehouse", [] { ctrl<StoreHouseController>().openStoreHouseView(); }},
        {"production", [] { ctrl<BuildController>().openProductionDetailsView(); }},
        {"skins", [] { ctrl<BuildController>().openMainCityDressView(); }},
        {"settings", [] { ctrl<GameSettingController>().openSetting(); }, CITY},
        {"overview", [] { fireGlobalEvent(Event::OpenOverviewView); }, CITY},
    };
    return pages;
}

}  // namespace corvanth
