// What the server has done while nobody could hear its answer shows on the page that is open, as if it were opened
// anew.
#include "package/goods/hero/HeroController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/people/guild/GuildController.h"
#include "protocol/EquipProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/war/WantedList.h"
#include "tests/game/war/PlayedWar.h"

namespace corvanth {
namespace {

// Checks that open pages catch up after the line to the server was lost. The first test walks
// through PAGES: it opens a page, lets the server take a request while the line is down, and
// compares the text then shown with that of the page opened afresh. The second scrolls two lists
// to their end and expects the refresh after a lost line to leave them there.
constexpr int HERO = 5001, FRAGMENTS = 141801, SWORD = 130102, STONES = KingEquipDefine::UPGRADE_ITEM_ID, SKILL = 1003;

struct LostAnswers : PlayedWar {
    // One case of the first test: open brings up the view named by screen, and meanwhile changes
    // on the server something that this view shows. Both are plain function pointers, so their
    // lambdas cannot capture and get the fixture as an argument.
    struct Page {
        std::string_view screen;
        void (*open)(LostAnswers&);
        void (*meanwhile)(LostAnswers&);
    };
    static const std::vector<Page> PAGES;

    // Asks the server's player directly instead of going through the client. A refused request
    // would change nothing for the page to show, so refusal fails the test.
    template <class M>
    void serverTakes(const M& request) {
        EXPECT_TRUE(player().ask(request));
    }
    // The key of the first piece in the armoury, which the equip requests take instead of the item
    // number SWORD. The armoury must not be empty, so the test grants a sword first.
    int sword() { return player().state<Armoury>().all().begin()->first; }
    // Closes whatever is open first, so the text comes from a newly built page. It serves both for
    // the text before the change and for the one to compare with afterwards.
    std::string open(const Page& page) {
        Game->UI.closeAllDialogOpenUI();
        run(0.5f);
        page.open(*this);
        run(1);
        return text(screen(page.screen).getUI());
    }
};

// The entries run in this order in one world that is not reset between them, so each finds what
// the earlier ones did. That is why the two science commands carry different numbers: the same one
// again might leave the text unchanged.
const std::vector<LostAnswers::Page> LostAnswers::PAGES{
    {"HeroUpStarView",
     [](LostAnswers& g) {
         ctrl<HeroController>().openHeroInfoView(HERO, {HERO});
         g.tapText("HeroInfoView", "升星");
     },
     [](LostAnswers& g) { g.serverTakes(CS_HERO_UP_STAR{HERO}); }},
    {"HeroInfoView", [](LostAnswers&) { ctrl<HeroController>().openHeroInfoView(HERO, {HERO}); },
     [](LostAnswers& g) { g.serverTakes(CS_GM_COMMAND{"hero 5001 30"}); }},
    {"HeroSkillStoreView", [](LostAnswers&) { ctrl<HeroController>().openHeroSkillStoreView({}); },
     [](LostAnswers& g) {
         g.serverTakes(CS_SPLIT_SKILL_ONE{0, SKILL, 1});
     }},
    {"KingEquipView",
     [](LostAnswers& g) {
         ctrl<KingEquipController>().openKingEquipView();
         g.tap("KingEquipView", "wt_equip1");
         g.tapText("KingEquipView", "装备升级");
     },
     [](LostAnswers& g) {
         g.serverTakes(CS_EQUIP_OPERATION{KingEquipDefine::UPGRADE, g.sword()});
     }},
    {"KingEquipBagView", [](LostAnswers&) { ctrl<KingEquipController>().openKingEquipBagView(); },
     [](LostAnswers& g) { g.serverTakes(CS_GM_COMMAND{"item " + std::to_string(SWORD) + " 1"}); }},
    {"ArmyDelDialogView", [](LostAnswers&) { ctrl<ArmyController>().openDismissalView(SHIELDS, 1); },
     [](LostAnswers& g) {
         g.serverTakes(CS_ARMY_DISMISSAL{SHIELDS, 100, 1});
     }},
    {"WantedDetailView",
     [](LostAnswers& g) {
         g.openFromHall("btn_counterattack");
         g.tap(g.row("WantedView", "pgv_wantedList", "孟德"));
     },
     [](LostAnswers& g) { g.serverTakes(CS_FIGHT_BACK_ADD_REWARD{g.foe.player().id}); }},
    {"ProductionDetailInfoView",
     [](LostAnswers&) { ctrl<BuildController>().openProductionDetailInfoView(BUILD_TYPE::Farm); },
     [](LostAnswers& g) { g.serverTakes(CS_GM_COMMAND{"city 12"}); }},
    {"BuildLevUpView",
     [](LostAnswers&) {
         ctrl<BuildController>().openLevupView(model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Farm));
     },
     [](LostAnswers& g) { g.serverTakes(CS_GM_COMMAND{"science 1"}); }},
    {"BuildDetailView",
     [](LostAnswers&) {
         ctrl<BuildController>().openDetailView(*model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Farm));
     },
     [](LostAnswers& g) { g.serverTakes(CS_GM_COMMAND{"science 5"}); }},
    {"GuildAccessView", [](LostAnswers&) { ctrl<GuildController>().openGuildAccessView(); },
     [](LostAnswers& g) { g.guild.makeMaster(g.ally.player()); }}};

TEST_F(LostAnswers, AnOpenPageShowsWhatHasBeenTaken) {
    gm("level 12");
    for (const int item : {FRAGMENTS, STONES}) gm("item " + std::to_string(item) + " 500");
    gm("item " + std::to_string(SWORD) + " 1");
    gm("skill " + std::to_string(SKILL) + " 3");
    // The sword is worn before the pages are walked through, as the KingEquipView entry opens an
    // equipment slot and upgrades this very piece.
    player().ask(CS_EQUIP_OPERATION{KingEquipDefine::WEAR, sword()});
    guild.state<WantedList>().noteAttack(foe.player(), ally.player());
    settle();
    run(3);
    dropLine();  // a new player's first is a whole login

    for (const Page& page : PAGES) {
        SCOPED_TRACE(page.screen);
        const std::string before = open(page);
        dropLine([&] { page.meanwhile(*this); });
        settle();
        run(3);  // numbers have counted up
        // Catching up must not close the page, and without it there is no text to read below.
        ASSERT_TRUE(isOpen(page.screen));
        const std::string shown = text(screen(page.screen).getUI());
        // Guards the next check: had the request changed nothing visible, a page that never
        // refreshed would pass as well.
        EXPECT_NE(shown, before);
        // The shown text had to be read before this, because open closes the page and builds it
        // again.
        EXPECT_EQ(shown, open(page));
    }
}

TEST_F(LostAnswers, ALongListStaysWhereItWas) {
    gm("guildscience 101 10 0");
    dropLine();
    for (const auto& [screen, list] : {std::pair{"StoreHouseContentView", "lv_items"}, {"GuildScienceView", "lv1"}}) {
        Game->UI.closeAllDialogOpenUI();
        ctrl<StoreHouseController>().openStoreHouseView(MoneyType::Wood);
        // In the second round the guild page opens over the storehouse, and the list is then
        // looked up on the guild page.
        if (std::string_view(screen) == "GuildScienceView") ctrl<GuildController>().openGuildScienceView();
        run(1);
        // The reference is kept across the lost line, so the offset compared at the end is that of
        // the same widget.
        auto& shown = widget<nx::ListView>(screen, list);
        shown.jumpToBottom();
        const float offset = shown.getOffset();
        // At offset 0 the last check could not tell a list that kept its place from one put back
        // to the start.
        ASSERT_NE(offset, 0) << screen;
        dropLine();
        settle();
        EXPECT_EQ(shown.getOffset(), offset) << screen;
    }
}

}  // namespace
}  // namespace corvanth
