// A hasty player on a slow line: answers are 1.2 s late, and he taps each button that spends twice, and then each
// question and purchase box that comes of it. Where nothing seems to happen he taps once more. Meanwhile other news of
// his purse and bag comes in. He must pay and gain what he would with single taps.
#include <gmock/gmock.h>

#include <sstream>

#include "config/defines/ArmyDefine.h"
#include "config/defines/BuildDefine.h"
#include "package/common/items/PropsController.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/common/preferences/MiniProgramController.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/vip/VipController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/collection/CollectionController.h"
#include "protocol/Catalogue.h"
#include "protocol/EquipProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/Guilds.h"
#include "server/features/guild/Membership.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/war/WantedList.h"
#include "tests/game/marches/PlayedMarches.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/server/wild/Holdings.h"

namespace corvanth {
namespace {

// Two taps take 2 x 0.45 = 0.9 s and the look at the screen another 0.2 s, so a third tap falls at
// 1.1 s, still before the first answer at 1.2 s. Change one of these numbers and the others have
// to keep that order, or the extra tap of tapQuickly() meets an answered request.
constexpr float TAPS_APART = 0.45f, ANSWER_LATE = 1.2f, READING = 0.2f, READING_BOX = 0.5f;
constexpr int DAY = 86400;
// press() gives this instead of its account when the tap that closes the covering page takes the
// button away too. Only the covered run of HastyTaps accepts it. As the account of a single tap it
// would fail, since it lacks "refused 0".
constexpr const char* RING_IS_GONE = "the ring around the building closes with any tap";

// A player with a whole game of his own, made as a local object as often as a test needs a fresh
// one. The steps give back *this, so a way through the screens reads as one chain. It ends in at()
// or ring(), which give the button without tapping it. Then press(), drum(), answer() or
// pressUnseen() does the tapping that is measured.
class Hasty : public PlayedMarches {
public:
    using Name = std::string_view;

    // Each player starts with the same full purse. Runs are compared with each other, so a
    // difference at the end can only come from the taps.
    Hasty() { command("money 1 5000000; money 2 5000000; money 5 100000; money 6 100000"); }
    // Google Test leaves this method pure, so without a body no Hasty could be made by hand. Such
    // an object is not run by the framework either, which calls SetUp() only for its own tests;
    // whatever a player needs must happen in the constructor.
    void TestBody() override {}

    // ---- The way to a button, in unhurried steps
    Hasty& command(const char* commands) {
        // Splits at semicolons and skips the blanks after them: "city 5; item 120102 10" gives two
        // commands. An empty string gives none, and what remains is the rest().
        std::istringstream all(commands);
        for (std::string one; std::getline(all >> std::ws, one, ';');) gm(one);
        return rest();
    }
    Hasty& rest() {  // and closes what has popped up
        // The pause comes first because only windows that are already open can be closed; whatever
        // the commands bring up needs this second to appear. The shorter one afterwards lets the
        // closing end before the next tap.
        run(1);
        Game->UI.closeAllDialogOpenUI();
        run(0.3f);
        return *this;
    }
    Hasty& wait(float seconds = 0.5f) { return run(seconds), *this; }
    Hasty& plot(int land) { return tapBuilding(land), *this; }
    Hasty& building(int type) { return plot(landOf(type)); }
    Hasty& building(int type, int option) { return tapBuilding(landOf(type), option), wait(); }
    // The wait after each tap gives the next screen time to open. The following step looks its
    // widget up at once and would not find it otherwise.
    Hasty& go(Name screen, Name button) { return tap(screen, button), wait(); }
    Hasty& goText(Name screen, Name caption) { return tapText(screen, caption), wait(); }
    // The row is given either by its place, such as 0, or by a text in it, such as a hero's name;
    // row() has to accept both.
    Hasty& goRow(Name screen, Name list, auto which) { return tap(row(screen, list, which)), wait(); }
    Hasty& goRow(Name screen, Name list, auto which, Name button) {
        return tap(row(screen, list, which), button), wait();
    }
    Hasty& write(Name screen, Name box, Name words) { return type(screen, box, words), wait(); }
    // Looks the widget up at the moment of the call, so it belongs at the end of a chain, when the
    // screen is already open. It gives a pointer because that is what Button::find hands on.
    nx::Widget* at(Name screen, Name button) { return &widget(screen, button); }
    nx::Widget* at(Name screen, Name list, auto which, Name button) {
        return &widget(row(screen, list, which), button);
    }
    // The tap on the building opens the ring of options around it, and the wanted one is only
    // fetched. Compare building(type, option), which also chooses it.
    nx::Widget* ring(int type, int option) {
        building(type);
        return const_cast<nx::Widget*>(static_cast<MainCityUIView&>(screen("MainCityUIView")).getBtn(option));
    }

    // ---- Longer ways
    Hasty& levelUpPalace() {
        return building(BUILD_TYPE::King, BUILD_OPT_TYPE::LevelUp).go("BuildLevUpView", "btn_levup");
    }
    // Reads the time from the client's own record of the palace, so levelUpPalace() must come
    // first and be answered. The five seconds are a margin beyond that time.
    Hasty& untilFree() {
        const CityBuildBaseVo& palace = *model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::King);
        return pass(static_cast<double>(palace.getSpeedupLevupNeedTime() + 5)), *this;
    }
    Hasty& promotion() {
        // Pages to the left until there is no arrow left, so that the promotion always begins at
        // the first page, whichever one the view opens with.
        building(BUILD_TYPE::FootArmy, BUILD_OPT_TYPE::Train);
        while (shows("ArmyView", "btn_left")) go("ArmyView", "btn_left");
        return go("ArmyView", "btn_promote");
    }
    // The widget's name is built from the number: 40001 is looked for as "science40001".
    Hasty& science(int id) {
        building(BUILD_TYPE::Academy, BUILD_OPT_TYPE::Search).go("ScienceView", "btn_tree4");
        return go("ScienceInfoView", "science" + std::to_string(id));
    }
    // Goes through the controller and not through the bag's screen. The client must know the item
    // by now, because its entry is looked up in the client's bag by item number.
    Hasty& use(int item) {
        ctrl<BagController>().useBagItem(model<BagModel>().getBagItemNumByTID(item).item);
        return wait();
    }
    // Changes the server's player directly, as several of the next methods do. settle() must
    // follow each such change, before a screen is opened that shows the new state.
    Hasty& tire() {
        corvanth::pay(player(), {.energy = 80});
        settle();
        return *this;
    }
    Hasty& keepOne(std::initializer_list<int> items) {
        Bag& bag = player().state<Bag>();
        // Takes all but one: of 4 packs it takes 3. Each item has to be in the bag, since a count
        // of 0 would ask for -1 to be taken.
        for (const int item : items) bag.take(item, bag.count(item) - 1);
        return settle(), *this;
    }
    // Pays exactly what he has, so that no coins remain and the next purchase in coins has to be
    // made up in gold.
    Hasty& spendCoins() {
        corvanth::pay(player(), inCoins(kingData().coin));
        return settle(), *this;
    }
    Hasty& settleLords() { return server.world().state<Lords>().settle(), *this; }
    Hasty& bookmark(int places = 1) {
        // The places differ in x, 10, 11, 12 and so on, so that each request makes a bookmark of
        // its own. The collection is opened only after all have been asked for.
        for (int x = 10; places > 0; --places) ctrl<MiniProgramController>().reqAddFavorite(1, x++, 40, "粮仓");
        ctrl<CollectionController>().openCollection();
        return wait();
    }
    Hasty& offerGift() { return gm("hidegift 1"), wait(); }
    Hasty& shop(Name tab) { return go("MainUIMoneyBarView", "btn_addGold").goText("ShopView", tab); }
    Hasty& vip() { return rest(), ctrl<VipController>().openVipView(), *this; }
    Hasty& hero(Name name, Name tab) {
        return go("MainUIBottomView", "btnHero").goRow("HeroView", "lv_heroes", name).goText("HeroInfoView", tab);
    }
    Hasty& monarch(Name button) { return go("MainUITopleftView", "btn_head").go("KingInfoView", button); }
    Hasty& learn(std::initializer_list<int> talents) {
        for (const int talent : talents) player().ask(CS_PLAYER_TALENT_UPGRADE{1, talent, 2});
        return settle(), *this;
    }
    Hasty& wearSword() {
        constexpr int SWORD = 130103, WEAR = 1;
        gm("item " + std::to_string(SWORD) + " 1");
        // Wearing needs the key of this one piece and not its item number. The last key in the
        // armoury is taken for the sword just given, so nothing else may be added between these
        // two lines.
        player().ask(CS_EQUIP_OPERATION{WEAR, player().state<Armoury>().all().rbegin()->first});
        return rest();
    }
    Hasty& forge() {
        return wearSword().monarch("btn_equip").go("KingEquipView", "wt_equip1").goText("KingEquipView", "装备升级");
    }
    Hasty& welfare(Name page) {
        return rest().goText("MainUIToprightView", "福利").goRow("WelfareView", "pgv_tab", page);
    }
    // Founds the guild on the server, with funds, and then follows the client from the message of
    // success into the guild's screen. The button must be one of that screen. Ways that need no
    // more than the membership pass "btn_guildNumber" and go elsewhere from there.
    Hasty& alliance(Name button) {
        Guild& guild = server.world().state<Guilds>().found(player(), {.name = "燕云十八骑"});
        guild.addFunds(1'000'000);
        settle();
        go("GuildCreateSuccessView", "btn_ok");
        pass(DAY);  // some things are only for members of long standing
        return go("GuildView", button).wait();
    }
    Hasty& donation() { return alliance("btn_doante").goRow("GuildScienceView", "lv1", "联盟屯田", "lab_name"); }
    Hasty& again(int times, Name screen, Name button) {
        while (times-- > 0) go(screen, button);
        return *this;
    }
    Hasty& band() {
        enterWorld();
        tapTile(plant(SceneDefine::Search_Type::MONSTER));
        return go("MonsterInfoView", "btn_attack");
    }
    Hasty& menuOf(Name lordName, MenuOperation operation) {
        const TilePos tile = cityOf(lord(lordName)).tile;
        enterWorld();
        tapTile(tile);
        return choose(operation), wait();
    }
    Hasty& placeCity() {
        enterWorld();
        tapTile(freeLand());
        choose(MOVE);
        return wait(1);
    }
    // The map has to be open before the item is used, because the summons is then placed on it;
    // moving to free land comes last, so that the spot under the marker can be built on.
    Hasty& placeSummons(int item) {
        player().state<King>().set(KING_MONSTER_MAX_LV, 5);
        enterWorld();
        use(item);
        gotoTile(freeLand());
        return wait();
    }
    // The wanted list belongs to the player's guild, so alliance() comes first; without a guild
    // there would be no list to note the attack in. The attack is only noted, not fought. The
    // screens are then opened afresh, so that they show the new entry.
    Hasty& bounty(Name outlaw) {
        alliance("btn_guildNumber");
        server.world().state<Guilds>().find(kingData().guildId)->state<WantedList>().noteAttack(lord(outlaw), player());
        settle();
        return rest()
            .go("MainUIBottomView", "btnUnion")
            .go("GuildView", "btn_counterattack")
            .goRow("WantedView", "pgv_wantedList", outlaw);
    }
    Hasty& earnPoints(int points) {
        player().state<Membership>().addPoints(points);
        return settle(), *this;
    }
    Hasty& menuOfMarch() {
        tapPath(ownMarch().getId());
        choose(GO_TROOP);
        return choose(RECAll), wait();
    }

    // ---- The hasty finger. Gives what has come of it.
    std::string press(const nx::Widget& button, int taps, bool isCovered = false) {
        // The way to the button must be over before the measuring begins. Only then come the
        // counter, the record of his holdings and the emptied message list, and last the slow
        // line, so that nothing from the way is counted and no step of it is delayed.
        wait(1);
        countRequests();
        const Holdings before(player());
        messages.clear();
        slowLine(ANSWER_LATE - 0.1f, 0.1f);

        constexpr int MOST_BOXES = 4;
        // In a covered run each target, the button and later every box, first gets the blind taps.
        // The real tap follows only if those have left the target as it was, for otherwise the
        // player would have done the step already.
        const auto tapNext = [&](const nx::Widget& next) {
            if (!isCovered || tapUnseen(next)) tapQuickly(next, taps);
        };
        // Keeps the widget alive even if a tap removes it from the screen, so that its parent can
        // still be asked for in the next check.
        const auto kept = button.shared_from_this();
        tapNext(button);
        if (!_sent && !kept->getParent() && !nextAnswer()) return RING_IS_GONE;
        // The limit ends the loop even if a box should open again after each answer. With no box
        // open a turn lets no time pass, so the remaining turns are idle.
        for (int boxes = 0; boxes < MOST_BOXES; ++boxes) {
            if (!nextAnswer()) continue;
            run(READING_BOX);
            tapNext(*nextAnswer());
        }
        // Longer than the 1.2 s of delay, so that the answer to the last tap has arrived before
        // refusals and holdings are read.
        run(2);
        settle();
        // One line of text, such as "sent 1, refused 0; " and the change of his holdings, so that
        // two runs can be compared as a whole and a failure shows both.
        return "sent " + std::to_string(_sent) + ", refused " + std::to_string(messages.count<SC_SYS_ERROR>()) + "; " +
               Holdings(player()).since(before).text();
    }
    // As fast as a finger goes, with answers that come at once. Gives what was sent.
    int drum(const nx::Widget& button, int taps, float pace = 0.2f) {
        countRequests();
        // The place is worked out once, before the first tap. All later taps fall there whatever
        // has moved or opened in the meantime, which is what the tests about a changed button rely
        // on.
        for (const nx::Vec2 at = middleOf(button); taps > 0; --taps) {
            engine->tap(at);
            run(pace);
        }
        // countTold() adds requests that must be of kind FREE, because any other kind is in _sent
        // already and would count twice. It counts from the start of the messages, so the way to
        // the button must not send any of them.
        return _sent + countTold();
    }
    std::string lastWord() { return lastToast(); }
    bool isAsked() { return nextAnswer(); }
    // At the pace of somebody who knows the questions. Gives what was sent.
    int answer(const nx::Widget& button, int questions, float pace) {
        countRequests();
        engine->tap(middleOf(button));
        // Each question's button is looked up anew, and the loop ends early when no box is open.
        // The line is not slowed here, so one second is enough for the first question.
        for (run(1); questions > 0 && nextAnswer(); --questions) {
            engine->tap(middleOf(*nextAnswer()));
            run(pace);
        }
        return _sent;
    }

    // Gives how often he has told or undone something that he cannot take back: by taps that nobody could mean, and by
    // one more.
    std::pair<int, int> pressUnseen(const nx::Widget& button) {
        wait(1);
        tapUnseen(button);
        // Taken before the meant tap, while the second number is the total after it. The pair (0,
        // 1) therefore says that the blind taps did nothing and the one real tap did its work.
        const int unseen = countTold();
        engine->tap(middleOf(button));
        settle();
        return {unseen, countTold()};
    }

private:
    // _sent counts every request that is not FREE, _paid only those that take something from him.
    // Neither is ever set back to zero.
    int _sent = 0, _paid = 0;

    int countTold() {
        return static_cast<int>(messages.count<CS_GUILD_APPLY>() + messages.count<CS_DELETE_FAVORITE>() +
                                messages.count<CS_SHARE_FAVORITE>());
    }
    // Puts a counter in front of the former observer, which still hears each packet. A second call
    // on the same player would add another counter to the same _sent, and each request would count
    // twice. So one player is good for one press(), drum() or answer().
    void countRequests() {
        game->Network.observer = [this, former = game->Network.observer](PacketID id, std::string_view payload) {
            const MessageInfo* message = findMessage(id);
            // Packets from the server and those with an unknown number count as FREE, so neither
            // changes a sum. The kind depends on the contents too, so one message may pay in one
            // case and not in another.
            const bool isRequest = message && !message->fromServer();
            const RequestKind kind = isRequest ? message->kindOf(payload) : RequestKind::FREE;
            _sent += kind != RequestKind::FREE;
            const bool takes = kind == RequestKind::PAYS || kind == RequestKind::REPEATS;
            // This request is never counted as paid, whatever its kind. A blind tap may therefore
            // send it without failing the check in tapUnseen().
            _paid += takes && id != CS_QUEUE_SPEED_FREE::ID;
            former(id, payload);
        };
    }
    // Through a page that covers it, and on before anybody can have seen that this has closed. Gives whether it is
    // still to be tapped: it may have opened a box, or taken a gift.
    bool tapUnseen(const nx::Widget& button) {
        constexpr float UNSEEN = 0.3f, SEEN = 0.45f;
        const nx::Vec2 at = middleOf(button);
        const auto kept = button.shared_from_this();
        // Remembered in order to tell two cases apart: a question already open must survive the
        // blind taps, while one that they bring up is allowed, since it has cost nothing yet.
        const nx::Widget* question = nextAnswer();
        nx::WidgetManager& widgets = engine->widgets();
        const auto cover =
            std::static_pointer_cast<nx::UI>(widgets.createChild(widgets.getRootWidget(), "cover", "UI"));
        // As large as the screen and above everything else, so that it catches the first tap
        // wherever the button lies.
        cover->adapScreenSize();
        cover->setOrder(UI_ORDER_MAX);
        cover->Clicked.connect([](nx::Widget& page) { page.removeFromParent(); });
        const int before = _sent, paid = _paid;
        // The first tap hits the cover and removes it. The next two fall 0.3 s and 0.6 s later on
        // whatever lies below, too soon to be meant. After the last pause of 0.45 s the following
        // tap counts as a considered one.
        for (const float pause : {UNSEEN, UNSEEN, SEEN}) {
            engine->tap(at);
            run(pause);
        }
        EXPECT_EQ(_paid, paid) << "paid by a tap that nobody could mean";
        EXPECT_TRUE(!question || question == nextAnswer()) << "answered by a tap that nobody could mean";
        // True only if nothing was sent, the same question or none is open, and the button is
        // still on the screen. Otherwise press() goes straight on to the boxes.
        return _sent == before && nextAnswer() == question && kept->getParent();
    }
    void tapQuickly(const nx::Widget& button, int taps) {
        const nx::Vec2 at = middleOf(button);
        const auto kept = button.shared_from_this();
        for (int i = 0; i < taps; ++i) tapAmongNews(at);
        run(READING);
        // The last in this list is the one on top. He taps a third time only if that is still the
        // same button and no box has opened, as somebody does who thinks that his taps were
        // missed. A single tap never gets this addition, so it remains the measure for the others.
        const auto hearers = engine->widgets().widgetsAt(at);
        if (taps > 1 && !nextAnswer() && !hearers.empty() && hearers.back() == kept.get()) tapAmongNews(at);
    }
    void tapAmongNews(nx::Vec2 at) {
        engine->tap(at);
        // Both messages are empty and change nothing, but they are of the kinds that bring news of
        // purse and bag. A button that took just any of them for its own answer would open again
        // too early, and the next tap would spend twice.
        player().send(SC_KING_UPDATE_64_ATTR{});
        player().send(SC_PACKAGE_UPDATE{});
        run(TAPS_APART);
    }
    const nx::Widget* nextAnswer() {
        // The boxes that press() and answer() know how to confirm, each with its button. A new
        // kind of box has to be entered here; otherwise nobody answers it and the request behind
        // it is never sent.
        static constexpr std::pair<Name, Name> BOXES[] = {
            {"TipsMessageView", "btn_ok"},        {"TipsRemindMessageView", "btn_ok"},
            {"ShopBuyTipsView", "btn_buy"},       {"BagBatchUseItemTips", "btn_use"},
            {"BatchExChangeView", "btn_use"},     {"GuildShopBuyView", "btn_change"},
            {"HeroUseSoldierBookView", "btn_ok"}, {"HeroSkillSplitView", "btn_ok"},
            {"TipsUseAllItemView", "btn_ok"}};
        // Only a box that lies on top counts. One that is covered by another has to wait for its
        // turn, which gives the order in which questions are answered.
        for (const auto& [box, button] : BOXES)
            if (Game->UI.isTopingUI(box)) return &widget(box, button);
        return nullptr;
    }
};

// One case: the commands prepare the player, then find leads him to the button. find is a plain
// function pointer, so its lambdas cannot capture anything. The name becomes part of the test's
// name, and some tests also look a case up by it.
struct Button {
    const char* name;
    const char* commands;
    nx::Widget* (*find)(Hasty&);
};

// Not a Hasty itself, because each case needs three fresh players and not one.
class HastyTaps : public testing::TestWithParam<Button> {};

TEST_P(HastyTaps, DoWhatSingleOnesDo) {
    const auto play = [](int taps, bool isCovered = false) {
        Hasty player;
        return player.press(*GetParam().find(player.command(GetParam().commands)), taps, isCovered);
    };
    // The single tap is the measure and is itself checked first: it must send something and not be
    // refused. Otherwise a button that does nothing would pass, as two such runs are equal as
    // well.
    const std::string once = play(1);
    EXPECT_THAT(once, HasSubstr(", refused 0; "));
    EXPECT_THAT(once, testing::Not(testing::StartsWith("sent 0,")));
    // The whole text must agree, gains included. Whatever chance decides therefore has to fall the
    // same way for each fresh player.
    EXPECT_EQ(play(2), once);
    EXPECT_THAT(play(1, true), testing::AnyOf(once, RING_IS_GONE)) << "first by a tap through a page above it";
}

using namespace BUILD_TYPE;
using namespace BUILD_OPT_TYPE;
constexpr int PALACE = BUILD_TYPE::King, FIELD = 26, DRILL = 40001, TWO_ARMIES = 40007;
constexpr const char *LEVEL = "BuildLevUpView", *ARMY = "ArmyView", *SCIENCE = "ScienceUplevel",
                     *OFFERS = "ShowSellGoodsVeiw", *DRAWS = "RecruitView", *TREASURES = "GuildPreciousView";

// The same button may stand here more than once with other commands, since these decide what the
// tap does: LevelUpAtOnce and LevelUpForNothing both press "btn_levupNow", at city 4 and at city
// 2.
const Button CITY[] = {
    {"Build", "", [](Hasty& g) { return g.plot(FIELD).go("BuildCreateView", "btn_create").at(LEVEL, "btn_levup"); }},
    {"LevelUp", "city 4", [](Hasty& g) { return g.building(PALACE, LevelUp).at(LEVEL, "btn_levup"); }},
    {"LevelUpAtOnce", "city 4", [](Hasty& g) { return g.building(PALACE, LevelUp).at(LEVEL, "btn_levupNow"); }},
    {"LevelUpForNothing", "city 2", [](Hasty& g) { return g.building(PALACE, LevelUp).at(LEVEL, "btn_levupNow"); }},
    {"FinishForCoins", "city 5", [](Hasty& g) { return g.levelUpPalace().ring(PALACE, CoinSpeedUp); }},
    {"FinishOnSpeedUpScreen", "city 5",
     [](Hasty& g) { return g.levelUpPalace().building(PALACE, ItemSpeedUp).at("BuildSpeedupView", "btn_coinspeed"); }},
    {"SpeedUpByItems", "city 5; item 120102 10",
     [](Hasty& g) { return g.levelUpPalace().building(PALACE, ItemSpeedUp).at("BuildSpeedupView", "btn_useitem"); }},
    {"FinishForNothing", "city 5",
     [](Hasty& g) { return g.levelUpPalace().untilFree().at("MainUIBuildtoolView", "wt_build1"); }},
    {"RentBuilder", "city 5", [](Hasty& g) { return g.at("MainUIBuildtoolView", "wt_build2"); }},
    {"BoostByItem", "city 10", [](Hasty& g) { return g.ring(Farm, ResItemIncrease); }},
    {"BoostForCoins", "city 10", [](Hasty& g) { return g.ring(Gem, ResCoinIncrease); }},
    {"BoostAllFarms", "city 10",
     [](Hasty& g) {
         return g.building(WaterWheel, ProduceDetail).at("ProductionDetailsView", "wt_resources", "农田", "btn_boost");
     }},
    {"Train", "city 10", [](Hasty& g) { return g.building(FootArmy, BUILD_OPT_TYPE::Train).at(ARMY, "btn_train"); }},
    {"TrainForCoins", "city 10",
     [](Hasty& g) { return g.building(FootArmy, BUILD_OPT_TYPE::Train).at(ARMY, "btn_coin"); }},
    {"Promote", "city 10; army 1001 40", [](Hasty& g) { return g.promotion().at("ArmyUpgradeView", "btn_train"); }},
    {"PromoteForCoins", "city 10; army 1001 40",
     [](Hasty& g) { return g.promotion().at("ArmyUpgradeView", "btn_coin"); }},
    {"Dismiss", "city 10; army 1001 40",
     [](Hasty& g) {
         ctrl<ArmyController>().openDismissalView(Hasty::SHIELDS, DELTYPE::Army);
         return g.go("ArmyDelDialogView", "btn_max").at("ArmyDelDialogView", "btn_ok");
     }},
    {"Treat", "city 10; army 1001 400; wound 50",
     [](Hasty& g) { return g.building(Hospital, Cure).at("TreatView", "btn_treat"); }},
    {"TreatForCoins", "city 10; army 1001 400; wound 50",
     [](Hasty& g) { return g.building(Hospital, Cure).at("TreatView", "btn_coinTreat"); }},
    {"Research", "city 7", [](Hasty& g) { return g.science(DRILL).at(SCIENCE, "btn_research"); }},
    {"ResearchForNothing", "city 7", [](Hasty& g) { return g.science(DRILL).at(SCIENCE, "btn_atOnce"); }},
    {"ResearchForCoins", "city 7; science 6", [](Hasty& g) { return g.science(TWO_ARMIES).at(SCIENCE, "btn_atOnce"); }},
    {"FinishResearch", "city 7; science 6",
     [](Hasty& g) {
         // Once the research is running, a tap on the same science opens the speed-up screen and
         // no longer the one with "btn_research". Hence the second visit to "science40007".
         return g.science(TWO_ARMIES)
             .go(SCIENCE, "btn_research")
             .go("ScienceInfoView", "science40007")
             .at("ScienceSpeedup", "btn_atOnce");
     }},
    {"PutOutTheFire", "fire 1000", [](Hasty& g) { return g.building(Wall).at("WallDefenseView", "btn_outFire"); }},
};

const Button GOODS[] = {
    {"UsePacks", "",
     [](Hasty& g) {
         return g.go("MainUIBottomView", "btnBag").goRow("BagView", "lv_items", "木材").at("BagView", "btn_use");
     }},
    {"UseAllPacks", "",
     [](Hasty& g) {
         ctrl<StoreHouseController>().openStoreHouseView(MoneyType::Wood);
         return g.at("StoreHouseContentView", "btn_useAll");
     }},
    {"ChooseGift", "item 140604 3",
     [](Hasty& g) {
         return g.use(140604).goRow("AwardBoxChooseView", "lv_list", 0).at("AwardBoxChooseView", "btn_get");
     }},
    {"TreasureMap", "item 150101 2", [](Hasty& g) { return g.use(150101).at("TreasureMapTaskView", "btn_open"); }},
    {"TreasureBox", "item 150204 2", [](Hasty& g) { return g.use(150204).at("LubanBoxAwardView", "btn_choose"); }},
    {"GoldIntoCoins", "",
     [](Hasty& g) { return g.go("MainUIMoneyBarView", "btn_addCopper").at("ExchangeCoinView", "btn_exchange"); }},
    {"UseEnergy", "item 141202 5",
     [](Hasty& g) {
         g.tire();
         ctrl<TipsController>().openGetEnergyView();
         return g.at("TipsGetPowrByItemView", "lv_list", 0, "btn_use");
     }},
    {"BuyEnergy", "",
     [](Hasty& g) {
         g.tire();
         Game->UI.openUI("TipsGetPowrByCoinView");
         return g.wait().at("TipsGetPowrByCoinView", "btn_ok");
     }},
    {"UseBuff", "",
     [](Hasty& g) {
         return g.building(PALACE, CityBuff).goRow("BuffView", "pgv1", 0).at("BuffView", "lv_content", 0, "btn_use");
     }},
    {"BuyBuff", "",
     [](Hasty& g) {
         return g.building(PALACE, CityBuff).goRow("BuffView", "pgv1", 0).at("BuffView", "lv_content", 1, "btn_buy");
     }},
    {"BuyGoods", "",
     [](Hasty& g) { return g.shop("道具").goText(OFFERS, "其他").at(OFFERS, "lv_goods", "招贤令", "btn_buy"); }},
    {"SuperGift", "",
     [](Hasty& g) {
         return g.shop("超值礼包").goText("ShopSuperGiftView", "招贤礼包").at("ShopSuperGiftView", "btn_buy");
     }},
    {"DailyDeal", "", [](Hasty& g) { return g.shop("每日特惠").at("ShopDailyDealView", "btn_award"); }},
    {"HiddenGift", "",
     [](Hasty& g) {
         g.offerGift();
         return g.wait().at("HideGiftView", "btn_buy");
     }},
    {"BuyFromMerchant", "", [](Hasty& g) { return g.building(Trader).at("ShopMerchantView", "pgv1", 0, "btn_buy"); }},
    {"RefreshMerchantForNothing", "",
     [](Hasty& g) { return g.building(Trader).at("ShopMerchantView", "btn_freeRefresh"); }},
    {"BuyVipGift", "pay 2", [](Hasty& g) { return g.vip().at("VipView", "wt_ownGift/btn_buy"); }},
    {"TakeVipGift", "pay 2", [](Hasty& g) { return g.vip().at("VipView", "wt_dayGift/btn_buy"); }},
    {"BuyInVipShop", "vip 60",
     [](Hasty& g) { return g.rest().building(NobleShop).at("VipShopView", "lv_classes", 0, "btn_buy"); }},
};

const Button PEOPLE[] = {
    {"TenDrawsWithTenTickets", "item 142001 7",
     [](Hasty& g) { return g.building(Recruit).at(DRAWS, "wt_normal/btn_ten"); }},
    {"TenDrawsForCoins", "", [](Hasty& g) { return g.building(Recruit).at(DRAWS, "wt_normal/btn_ten"); }},
    {"FreeDraw", "", [](Hasty& g) { return g.building(Recruit).at(DRAWS, "wt_normal/btn_free"); }},
    {"SkillDraws", "item 142003 10",
     [](Hasty& g) { return g.building(Recruit).goText(DRAWS, "研习战法").at(DRAWS, "wt_skillPage/btn_ten"); }},
    {"Compound", "item 141821 25",
     [](Hasty& g) { return g.go("MainUIBottomView", "btnHero").at("HeroView", "lv_heroes", "周仓", "lab_name"); }},
    {"UpStar", "hero 3001 1; item 141821 60",
     [](Hasty& g) { return g.hero("周仓", "升星").at("HeroUpStarView", "btn_upStar"); }},
    {"ExchangeSouls", "hero 3001 1; item 143103 60",
     [](Hasty& g) {
         return g.hero("周仓", "升星")
             .go("HeroUpStarView", "btn_exchange")
             .go("HeroSoulExchangeView", "cb1")
             .at("HeroSoulExchangeView", "btn_exchange");
     }},
    {"AllLevels", "hero 3001 1; item 140801 300",
     [](Hasty& g) { return g.hero("周仓", "升级").at("HeroUpLevelVeiw", "btn_allLvl"); }},
    {"StudySkill", "hero 5001 20; skill 1002 2",
     [](Hasty& g) {
         return g.hero("关羽", "技能").go("HeroSkillContentView", "btn_study").at("HeroSkillStoreView", "btn_study");
     }},
    {"SplitSkills", "hero 5001 20; skill 1003 3",
     [](Hasty& g) {
         return g.hero("关羽", "技能")
             .go("HeroSkillContentView", "btn_skillStore")
             .at("HeroSkillStoreView", "btn_decompose");
     }},
    {"BuyTalentPage", "level 12",
     [](Hasty& g) {
         return g.monarch("btn_skill").goText("KingSkillView", "天赋二").at("KingSkillView", "btn_activate");
     }},
    {"ResetTalents", "level 12",
     [](Hasty& g) { return g.learn({1001}).monarch("btn_skill").at("KingSkillView", "btn_reset"); }},
    {"UseMonarchsSkill", "city 5; level 10",
     [](Hasty& g) {
         return g.learn({2001, 2002, 2003, 2004})
             .go("MainUIBottomRightCityView", "scon_talentState")
             .at("KingSkillUseTipsView", "btn_use");
     }},
    {"UpgradeEquipment", "level 12; item 143601 500",
     [](Hasty& g) { return g.forge().at("KingEquipView", "btn_right"); }},
    {"Rename", "",
     [](Hasty& g) {
         g.monarch("btn_kingset").go("KingInfoView", "btn3").write("KingRenameView", "hedit_name", "卧龙先生");
         return g.at("KingRenameView", "btn_money");
     }},
    {"GrowthFund", "city 3; pay 4",
     [](Hasty& g) { return g.rest().welfare("成长基金").at("ActivityGrowthFundView", "g_btn_buy"); }},
    {"RefreshPassTasks", "city 3",
     [](Hasty& g) {
         return g.welfare("名将之路").go("ActivityHeroRiseView", "sc_tab2").at("ActivityHeroRiseView", "btn_refresh");
     }},
    {"BuyPassLevel", "city 3; pay 23",
     [](Hasty& g) {
         return g.welfare("名将之路")
             .go("ActivityHeroRiseView", "btn_unlock")
             .at("ActivityHeroRisePointView", "btn_buy");
     }},
    {"PassLottery", "city 3; item 144001 5",
     [](Hasty& g) {
         return g.welfare("名将之路").go("ActivityHeroRiseView", "sc_tab3").at("ActivityHeroRiseView", "btn_draw");
     }},
    {"ExchangeSilk", "city 3; item 144002 25",
     [](Hasty& g) {
         ctrl<PropsController>().openSkipLink(LinkDefine::KING_GIFT);
         return g.wait().at("KingPresentView", "pgv1", 0, "btn_exchange");
     }},
};

const Button ALLIANCE[] = {
    {"Found", "city 5",
     [](Hasty& g) {
         g.go("MainUIBottomView", "btnUnion")
             .go("GuildCreateTipsVliew", "btn_createGuild")
             .write("GuildCreateView", "hedit_guildNameInput", "虎贲军");
         return g.at("GuildCreateView", "btn_createGuild");
     }},
    {"DonateCoins", "", [](Hasty& g) { return g.donation().at("GuildDonateView", "btn_coin"); }},
    {"Refill", "",
     [](Hasty& g) { return g.donation().again(20, "GuildDonateView", "btn_res").at("GuildDonateView", "btn_res"); }},
    {"ResearchForAll", "city 8",
     [](Hasty& g) {
         // The guild's science can only be set when there is a guild, so this command stands here
         // and not in the commands field, which runs before find. command() closes all screens at
         // its end, so the way starts again from the bottom bar.
         return g.alliance("btn_guildNumber")
             .command("guildscience 103 3 100000")
             .go("MainUIBottomView", "btnUnion")
             .go("GuildView", "btn_doante")
             .at("GuildScienceView", "lv1", "众志成城", "btn_study");
     }},
    {"SendNotice", "",
     [](Hasty& g) {
         g.alliance("btn_guildNumber");
         ctrl<GuildController>().openGuildInvitationView();
         return g.wait().at("GuildInvitationView", "btn_sendNotice");
     }},
    {"Restock", "",
     [](Hasty& g) {
         return g.alliance("btn_shop")
             .goRow("GuildShopView", "pgv1", 0, "btn_change")
             .go("GuildShopBuyView", "btn_stock")
             .at("GuildShopStockView", "pgv1", 0, "btn_stock");
     }},
    {"BuyFromStock", "",
     [](Hasty& g) {
         // The shelf must be filled before he can buy from it. The points pay for this, three
         // pieces are stocked, and the shop is then left and opened again for the purchase that is
         // measured.
         return g.alliance("btn_shop")
             .earnPoints(5000)
             .goRow("GuildShopView", "pgv1", 0, "btn_change")
             .go("GuildShopBuyView", "btn_stock")
             .goRow("GuildShopStockView", "pgv1", 0, "btn_stock")
             .write("GuildShopBuyView", "hedit_inputTxt", "3")
             .go("GuildShopBuyView", "btn_change")
             .rest()
             .go("MainUIBottomView", "btnUnion")
             .go("GuildView", "btn_shop")
             .at("GuildShopView", "pgv1", 0, "btn_change");
     }},
    {"RaiseBounty", "city 10", [](Hasty& g) { return g.bounty("孔融").at("WantedDetailView", "btn_addReward"); }},
    {"DigForNothing", "city 10",
     [](Hasty& g) { return g.alliance("btn_precious").at(TREASURES, "pgv1", 0, "btn_free"); }},
    {"DigForCoins", "city 10",
     [](Hasty& g) {
         // The free dig is used up on the way, after which the row offers the button that costs
         // money.
         return g.alliance("btn_precious")
             .goRow(TREASURES, "pgv1", 0, "btn_free")
             .wait(1)
             .at(TREASURES, "pgv1", 0, "btn_needMoney");
     }},
    {"LastFreeTreasures", "city 10",
     [](Hasty& g) {
         // Two refreshes are spent on the way, so the measured one is the third and last free one.
         // The Refresh case of CalmTaps shows the same limit: of 4 taps 3 are sent and the fourth
         // asks.
         return g.alliance("btn_precious").again(2, TREASURES, "btn_refresh").at(TREASURES, "btn_refresh");
     }},
};

const Button WORLD[] = {
    {"March", "city 10; army 1001 400", [](Hasty& g) { return g.band().at(SETUP, "btn_start"); }},
    {"SpeedUpMarch", "city 10; army 1001 400",
     [](Hasty& g) {
         return g.band()
             .go(SETUP, "btn_start")
             .goRow(QUEUE, "lv_lineList", 0, "wt_btnNode")
             .at("TroopSpeedUpView", "wt_items", 1, "btn_buy");
     }},
    {"RecallMarch", "city 10; army 1001 400",
     [](Hasty& g) {
         return g.band().go(SETUP, "btn_start").menuOfMarch().at("UseMarchItemView", "wt_items", 0, "btn_buy");
     }},
    {"MoveCity", "city 10", [](Hasty& g) { return g.placeCity().at("MoveBuildView", "btn_ok"); }},
    {"Summon", "city 10; item 143901 2",
     [](Hasty& g) {
         return g.alliance("btn_guildNumber").rest().placeSummons(143901).at("MoveBuildView", "btn_place");
     }},
    {"Spy", "city 10", [](Hasty& g) { return g.menuOf("孔融", INVESTIGAT).at("FightSpyView", "btn_ok"); }},
};

// What is meant to be tapped again and again does not wait for its answers.
const Button REPEATING[] = {
    {"Book", "hero 3001 1; item 140801 300",
     [](Hasty& g) { return g.hero("周仓", "升级").at("HeroUpLevelVeiw", "btn_item"); }},
    {"Talent", "level 12",
     [](Hasty& g) {
         return g.monarch("btn_skill").goText("KingSkillView", "疾行").at("KingDefenceView", "btn_study");
     }},
    {"Donation", "", [](Hasty& g) { return g.donation().at("GuildDonateView", "btn_res"); }},
    {"MarchItem", "city 10; army 1001 400; item 120401 5", [](Hasty& g) {
         return g.band()
             .go(SETUP, "btn_start")
             .goRow(QUEUE, "lv_lineList", 0, "wt_btnNode")
             .at("TroopSpeedUpView", "wt_items", 0, "btn_use");
     }}};

TEST(QuickTaps, AllCount) {
    for (const Button& button : REPEATING) {
        Hasty player;
        // Two quick taps and the third that tapQuickly() adds, as no box opens and the button
        // stays on top: all three go out before the first answer arrives.
        EXPECT_THAT(player.press(*button.find(player.command(button.commands)), 2),
                    testing::StartsWith("sent 3, refused 0;"))
            << button.name;
    }
}

TEST(QuickTaps, OnAFastLineAllCountAtAnyPace) {
    const auto upgrade = [](Hasty& g) { return g.forge().at("KingEquipView", "btn_right"); };
    const auto collect = [](Hasty& g) {
        return g.go("MainUIBottomRightCityView", "btn_daily")
            .goText("TaskView", "主线任务")
            .at("TaskMainView", "wt_recommend/btn_receive");
    };
    // Ten taps at 0.2 s take two seconds, and each must send its request. The same upgrade stands
    // among PEOPLE, where a second tap has to do nothing; the difference is that here the answer
    // to each tap is back before the next one.
    const std::pair<Button, int> buttons[] = {
        {{"Upgrade", "level 12; item 143601 500", upgrade}, 10},
        {{"Donate", "", [](Hasty& g) { return g.donation().at("GuildDonateView", "btn_res"); }}, 10},
        {{"Collect", "city 10", collect}, 4}};
    for (const auto& [button, taps] : buttons) {
        Hasty player;
        EXPECT_EQ(player.drum(*button.find(player.command(button.commands)), taps), taps) << button.name;
    }
}

// Who pays in gold because his coins are used up answers two questions, whose buttons lie nearly in one place.
TEST(QuickTaps, AnswerOneQuestionAfterAnother) {
    for (const float pace : {0.5f, 0.7f, 0.9f}) {
        Hasty player;
        nx::Widget* draw = player.spendCoins().building(Recruit).at(DRAWS, "wt_normal/btn_ten");
        // Two boxes are answered, but only one request may leave. None would mean that the second
        // answer was taken for a stray tap of the first.
        EXPECT_EQ(player.answer(*draw, 2, pace), 1) << pace;
    }
}

// At the pace of somebody who looks, also where the button asks for money by now, or the next row has moved up.
TEST(CalmTaps, AllCount) {
    // How many taps, how many of them must send something, and whether a question stands open at
    // the end. In the Break case 14 of 15 upgrades go out and the fifteenth tap opens a question
    // instead.
    const struct {
        int taps, sent;
        bool isAsked;
        Button button;
    } everyday[] = {
        {4,
         3,
         true,
         {"Refresh", "city 10", [](Hasty& g) { return g.alliance("btn_precious").at(TREASURES, "btn_refresh"); }}},
        {2,
         1,
         true,
         {"Dig", "city 10", [](Hasty& g) { return g.alliance("btn_precious").at(TREASURES, "pgv1", 0, "btn_free"); }}},
        {15,
         14,
         true,
         {"Break", "level 12; item 143601 5000; item 143702 50",
          [](Hasty& g) { return g.forge().at("KingEquipView", "btn_right"); }}},
        {3,
         3,
         false,
         {"Packs", "item 110101 1; item 110102 1; item 110103 1",
          [](Hasty& g) {
              // A fresh player's bag is not empty, so the stacks are cut down to one piece each.
              // Every tap then uses up its row and the next one moves up under the finger: three
              // taps, three kinds.
              g.keepOne({110101, 110102, 110103});
              ctrl<StoreHouseController>().openStoreHouseView(MoneyType::Wood);
              return g.at("StoreHouseContentView", "lv_items", 0, "btn_use");
          }}},
        {4, 4, false, {"Bookmarks", "", [](Hasty& g) {
                           return g.bookmark(4).at("CollectionView", "pgv1", 0, "btn_delete");
                       }}}};
    for (const auto& [taps, sent, isAsked, button] : everyday) {
        Hasty player;
        EXPECT_EQ(player.drum(*button.find(player.command(button.commands)), taps, 0.8f), sent) << button.name;
        EXPECT_EQ(player.isAsked(), isAsked) << button.name << ": " << player.lastWord();
    }
}

// The box that it opens has its own button a little beside that place.
TEST(QuickTaps, CalmOnesOnTheSpeedUpOfAMarchBuyNothingMore) {
    Hasty player;
    // Takes the way from the table WORLD, so the case there must keep this name.
    const auto button = std::ranges::find(WORLD, std::string_view("SpeedUpMarch"), &Button::name);
    const nx::Widget& buy = *button->find(player.command(button->commands));
    // The first tap opens the box and the other five miss its button, so nothing is sent even at
    // this slow pace. The message checked below tells him that he has not hit the button.
    EXPECT_EQ(player.drum(buy, 6, 1.2f), 0);
    EXPECT_EQ(player.lastWord(), "没有点中按钮，请再点一次");
}

// A free refresh costs tokens the next time, and where the last of an item is used up lies a larger one.
TEST(QuickTaps, PayForNothingThatHasTakenTheButtonsPlace) {
    const Button buttons[] = {*std::ranges::find(ALLIANCE, std::string_view("LastFreeTreasures"), &Button::name),
                              {"Merchant", "item 141901 1000",
                               [](Hasty& g) { return g.building(Trader).at("ShopMerchantView", "btn_freeRefresh"); }},
                              {"Energy", "item 141202 1; item 141203 1",
                               [](Hasty& g) {
                                   g.keepOne({141201}).tire();
                                   ctrl<TipsController>().openGetEnergyView();
                                   return g.at("TipsGetPowrByItemView", "lv_list", 0, "btn_use");
                               }},
                              {"Packs", "item 110101 1; item 110103 1", [](Hasty& g) {
                                   g.keepOne({110101, 110102});
                                   ctrl<StoreHouseController>().openStoreHouseView(MoneyType::Wood);
                                   return g.at("StoreHouseContentView", "lv_items", 0, "btn_use");
                               }}};
    // Six taps, each at most 0.45 s after the last, must count as one, because from the second on
    // they hit what has taken the button's place. At 0.8 s the Packs case of CalmTaps expects
    // every tap to count. The limit that the game draws has to lie between these two.
    for (const Button& button : buttons)
        for (const float pace : {0.2f, 0.35f, 0.45f}) {
            Hasty player;
            EXPECT_EQ(player.drum(*button.find(player.command(button.commands)), 6, pace), 1)
                << button.name << " each " << pace << " seconds";
        }
}

TEST(QuickTaps, TellAndUndoNothingUnseen) {
    const Button buttons[] = {
        {"Apply", "",
         [](Hasty& g) {
             return g.settleLords()
                 .go("MainUIBottomView", "btnUnion")
                 .go("GuildCreateTipsVliew", "btn_close")
                 .at("GuildListView", "pgv1", 0, "btn_application");
         }},
        {"Share", "", [](Hasty& g) { return g.bookmark().at("CollectionView", "pgv1", 0, "btn_share"); }},
        {"Delete", "", [](Hasty& g) { return g.bookmark().at("CollectionView", "pgv1", 0, "btn_delete"); }}};
    for (const Button& button : buttons) {
        Hasty player;
        // find gets the player directly, so commands written into this table would not be run;
        // they are empty for all three cases.
        EXPECT_EQ(player.pressUnseen(*button.find(player)), std::pair(0, 1)) << button.name;
    }
}

// Google Test allows only letters, digits and underscores in such names and wants them unique
// within one suite. Each table is a suite of its own, so a name may recur in another table.
std::string nameOf(const testing::TestParamInfo<Button>& button) { return button.param.name; }
INSTANTIATE_TEST_SUITE_P(City, HastyTaps, testing::ValuesIn(CITY), nameOf);
INSTANTIATE_TEST_SUITE_P(Goods, HastyTaps, testing::ValuesIn(GOODS), nameOf);
INSTANTIATE_TEST_SUITE_P(People, HastyTaps, testing::ValuesIn(PEOPLE), nameOf);
INSTANTIATE_TEST_SUITE_P(Alliance, HastyTaps, testing::ValuesIn(ALLIANCE), nameOf);
// REPEATING is left out of these suites on purpose of its rule: there two taps must do more than
// one, and QuickTaps.AllCount checks that.
INSTANTIATE_TEST_SUITE_P(World, HastyTaps, testing::ValuesIn(WORLD), nameOf);

}  // namespace
}  // namespace corvanth
