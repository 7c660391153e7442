// A list that shows something else than before begins at its start.
#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/vip/VipController.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/ListView.h"
#include "protocol/GuildProtocol.h"
#include "protocol/MailProtocol.h"
#include "server/features/bag/Bag.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

// Checks that a list scrolled to its end is back at its start once it shows other content. The
// fixture fills bag, mail and guild list with enough to scroll, sending the data from the server's
// side. Each case then takes the same path: open the screen, jump to the bottom, choose other
// content and read the offset again.
struct OtherContent : PlayedGame {
    static constexpr int MANY = 30;

    OtherContent() { enterGame(); }

    // Serves as the first list and again as the answer to the chosen label. Both hold the same
    // thirty guilds, so the offset cannot fall to 0 merely because the list became shorter.
    void hearOfGuilds() {
        SC_GUILD_LIST found;
        for (int id = 1; id <= MANY; ++id) found.guild_list.push_back({.id = Id64(id), .name = std::to_string(id)});
        player().send(found);
        settle();
    }
    void getReports() {
        SC_UPDATE_REPORT_BATTLE reports{EmailDefine::REPORT_BATTLE, 0, MANY, {}};
        for (int id = 1; id <= MANY; ++id)
            reports.report_list.push_back(
                {.id = id, .tid = MAIL::CITY_ATTACK_WON, .subtype = EmailDefine::FIGHT_REPORT});
        player().send(reports);
        settle();
    }
    // Gains one of each item in the configuration.
    void fillBag() {
        Awards everything;
        for (const ItemRow& item : Game->Config.getConfig<ItemRow>()) everything.push_back({{item.key}, 1});
        player().state<Bag>().gain(everything, 0);
        settle();
    }
    // The next but one is made from the widgets of this one.
    void turnTwice(std::string_view screen) {
        for (int turn = 0; turn < 2; ++turn) {
            drag(widget(screen, "pgv_page"), {-400, 0});
            // Lets the page come to rest before the next drag takes hold of it.
            run(0.5f);
        }
    }
};

TEST_F(OtherContent, BeginsAtItsStart) {
    gm("level 30");
    gm("vip 50000");
    fillBag();
    for (const char* piece : {"130101", "130201"}) gm(std::string("item ") + piece + " 40");
    getReports();
    // Clears away what the gifts above may have opened, so that the first case starts like the
    // others.
    Game->UI.closeAllDialogOpenUI();

    // When open returns, the list must be on show and filled, and choose must exchange what it
    // holds. For KingEquipView this means a tap on wt_equip1 first and on wt_equip2 later.
    const struct {
        std::string_view screen, list;
        std::function<void()> open, choose;
    } cases[] = {
        {"BagView", "lv_items", [] { ctrl<BagController>().openBagView(); }, [this] { turnTwice("BagView"); }},
        {"VipView", "lv_privileges", [] { ctrl<VipController>().openVipView(); }, [this] { turnTwice("VipView"); }},
        {"KingEquipView", "lv_spares",
         [this] {
             ctrl<KingEquipController>().openKingEquipView();
             tap("KingEquipView", "wt_equip1");
         },
         [this] { tap("KingEquipView", "wt_equip2"); }},
        {"EmailFightListView", "lv1", [] { Game->UI.openUI("EmailFightListView"); },
         [this] {
             tap("EmailFightListView", "btn_type");
             tap("EmailFightListView", "btn1");
         }},
        {"GuildListView", "pgv1",
         [this] {
             ctrl<GuildController>().openGuildListView();
             settle();
             hearOfGuilds();
         },
         [this] {
             tap("GuildListView", "btn_addLabel");
             tapText("GuildSelectLabelView", "交友");
             tap("GuildSelectLabelView", "btn_saveLabel");
             hearOfGuilds();
         }}};
    for (const auto& [screen, list, open, choose] : cases) {
        open();
        settle();
        widget<nx::ListView>(screen, list).jumpToBottom();
        // Makes sure the list was scrolled at all. One that fits its frame would stay at 0, and
        // the check after choose would then prove nothing.
        EXPECT_GT(widget<nx::ListView>(screen, list).getOffset(), 0) << screen;
        choose();
        // The list is looked up again by name, because after a page has turned another widget may
        // be the one on show.
        EXPECT_EQ(widget<nx::ListView>(screen, list).getOffset(), 0) << screen;
        Game->UI.closeAllDialogOpenUI();
    }
}

}  // namespace
}  // namespace corvanth
