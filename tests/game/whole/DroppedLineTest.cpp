// After a dropped line the game shows what it would after a fresh login, whatever has happened meanwhile.
#include <algorithm>
#include <cctype>
#include <iostream>
#include <sstream>

#include "config/defines/BuildDefine.h"
#include "core/events/GuildEvents.h"
#include "core/events/HeroEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/HeroController.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/people/chat/model/ChatModel.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/wars/war/model/WarModel.h"
#include "protocol/Catalogue.h"
#include "protocol/KingProtocol.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/game/whole/RandomPlayer.h"
#include "tests/server/wild/LikelyRequests.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// The taps that lead to a page: widgets by name, or a building by its type. A hero opens by his number, as a tap might
// make a new one.
struct Page {
    std::string taps;
    int building = 0;
    bool onMap = false;
    int hero = 0;

    bool isMain() const { return taps.empty() && !building && !hero; }
};

constexpr int FIRST_HERO = 5001;
constexpr int MAIN_SCREENS = 2;  // of city and map: they come first
const Page PAGES[] = {
    {""},
    {"", 0, true},
    {"btn_collection", 0, true},
    {"btnBag"},
    {"btnHero"},
    {"", 0, false, FIRST_HERO},
    {"btnHero btn_skill"},
    {"btnEmail wt_msg/wt_item1"},
    {"btnEmail wt_msg/wt_item2"},
    {"btnEmail wt_msg/wt_item3"},
    {"btnEmail wt_msg/wt_item4"},
    {"btnEmail wt_report/wt_item1"},
    {"btnEmail wt_report/wt_item2"},
    {"btnEmail wt_report/wt_item3"},
    {"btnEmail"},  // after the pages that mark mail as read
    {"wt_chat"},
    {"btn_task"},
    {"btn_daily"},
    {"btn_overview"},
    {"btn_addGold"},
    {"活动"},
    {"福利"},
    {"btn_vip"},
    {"btn_vip VipView/btn_shop"},
    {"btn_head"},
    {"btn_head btn_detail"},
    {"btn_head btn_equip"},
    {"btn_head btn_equip btn_bag"},
    {"btn_head btn_skill"},
    {"scon_talentState"},
    {"btnUnion btn_guildNumber"},
    {"btnUnion btn_guildNumber btn_authority"},
    {"btnUnion btn_guildNumber btn_guildInc"},
    {"btnUnion btn_rank"},
    {"btnUnion btn_guildMsg"},
    {"btnUnion btn_help"},
    {"btnUnion btn_war"},
    {"btnUnion btn_war btn_record"},
    {"btnUnion btn_counterattack"},
    {"btnUnion btn_manor"},
    {"btnUnion btn_doante"},
    {"btnUnion btn_doante GuildScienceView/btn_science"},
    {"btnUnion btn_precious"},
    {"btnUnion GuildView/btn_shop"},
    {"btnUnion btn_guildSetting"},
    {"btnUnion"},
    {"委任", BUILD_TYPE::Academy},
    {"buildOpt19", BUILD_TYPE::WelfareHouse},
    {"城池增益", BUILD_TYPE::King},
    {"城池外观", BUILD_TYPE::King},
    {"研究 btn_tree1", BUILD_TYPE::Academy},
    {"buildOpt1", BUILD_TYPE::Farm},
    {"buildOpt2", BUILD_TYPE::Farm},
    {"buildOpt2", BUILD_TYPE::King},
    {"buildOpt30", BUILD_TYPE::WaterWheel},
    {"buildOpt30 ProductionDetailsView/btn_icon", BUILD_TYPE::WaterWheel},
    {"", BUILD_TYPE::Rank},
    {"训练", BUILD_TYPE::FootArmy},
    {"治疗", BUILD_TYPE::Hospital},
    {"招募武将", BUILD_TYPE::Recruit},
    {"军情", BUILD_TYPE::BeaconTower},
    {"援军", BUILD_TYPE::Embassy},
    {"部队详情", BUILD_TYPE::WarFlag},
    {"buildOpt24", BUILD_TYPE::Wall},
    {"buildOpt23", BUILD_TYPE::Wall},
    {"", BUILD_TYPE::Trader},
};

// While they are open they keep a choice, an order, an age or what a search has found, with a drop or without. The
// prompt to found an alliance comes once while the game runs.
constexpr std::string_view STILL_SCREENS[] = {
    "ActivityManyDayMissionView", "ArmyView",       "BeaconTroopView", "GuildCreateTipsVliew", "GuildListView",
    "HeroSkillStoreView",         "SoldierAidView", "VipView",         "WarRecordView"};
// Only the session knows what is new, where he has been and which channel he has read last.
constexpr std::string_view SESSION_MARKS[] = {"img_newTag_pictxt", "img_last", "btn_tab1", "btn_tab2"};

constexpr int MOST_ROWS = 12;  // of a list; one that grows as it scrolls has more after a longer session

using Lines = std::vector<std::string>;

std::string nameOf(const Page& page) {
    return (page.hero       ? "hero "
            : page.onMap    ? "map "
            : page.building ? "building " + std::to_string(page.building) + " "
                            : "city ") +
           page.taps;
}

bool isTab(const nx::Widget* cell) { return cell && (cell->find("btn_up") || cell->find("btn_off")); }

// Words and pictures.
void read(nx::Widget& widget, const std::string& above, Lines& lines) {
    if (std::ranges::count(SESSION_MARKS, widget.getName())) return;
    const std::string path = above + "/" + widget.getName();
    if (path.ends_with("wt_vip/img_bg")) return;  // it makes way for its light now and then
    if (const auto* label = dynamic_cast<const nx::Label*>(&widget); label && !label->getText().empty())
        lines.push_back(path + " " + withoutMarkup(label->getText()));
    if (const auto* picture = dynamic_cast<const nx::Picturebox*>(&widget); picture && !picture->getImage().empty())
        lines.push_back(path + " " + picture->getImage());
    auto* list = dynamic_cast<nx::ListView*>(&widget);
    if (!list) {
        for (nx::Widget* child : shownChildren(widget)) read(*child, path, lines);
        return;
    }
    const int count = list->getItemCount();
    const bool fromTheEnd = pathOf(widget).starts_with("ChatView");
    const float offset = list->getOffset();
    for (int i = 0; i < std::min(count, MOST_ROWS); ++i) {
        const int index = fromTheEnd ? count - 1 - i : i;
        if (!list->getItem(index)) list->jumpToItem(index);
        if (nx::Widget* cell = list->getItem(index)) read(*cell, path + std::to_string(i), lines);
    }
    list->setOffset(offset);
}

nx::ListView* findTabBar(const nx::Widget& in) {
    for (nx::Widget* child : shownChildren(in)) {
        auto* list = dynamic_cast<nx::ListView*>(child);
        for (int i = 0; list && i < std::min(list->getItemCount(), MOST_ROWS); ++i)
            if (isTab(list->getItem(i))) return list;
        if (nx::ListView* deeper = list ? nullptr : findTabBar(*child)) return deeper;
    }
    return nullptr;
}

void readScene(Lines& lines) {
    for (const auto& [land, plot] : model<BuildModel>().getCityBuildDic()) {
        std::ostringstream line;
        line << "plot " << land << " type " << plot->getBuildType() << " level " << plot->getBuildLev() << " state "
             << plot->getBuildState() << " left " << std::max<std::int64_t>(plot->getRemainderTime(), 0) << " ripe "
             << plot->getCanGet() << " asks " << plot->getCanAskHelp() << " helps " << plot->getCanHelpAll();
        lines.push_back(line.str());
    }
    if (!ctrl<SceneController>().isInWorld()) return;
    const SceneModel& map = model<SceneModel>();
    for (const auto& [id, object] : map.getObjList())
        if (WorldGeometry::getDistance(object->getPosition(), map.getSelfPos()) < 10)
            lines.push_back("object " + std::to_string(id) + " level " + std::to_string(object->getLv()) + " " +
                            object->getGuildName() + object->getPlayerName() + (object->isAlliance() ? " allied" : ""));
    for (const auto& [id, march] : map.getMarchList())
        lines.push_back("march " + id.text() + " left " + std::to_string(march->getResidueTime()));
}

struct DroppedLine : RandomPlayer {
    DroppedLine() {
        constexpr Standing STANDINGS[] = {Standing::LoneLord, Standing::Member, Standing::Leader};
        beginAs(STANDINGS[chanceSeed() % 3]);
        lostAnswers = 5000;
        changesAccount = false;
        for (const ProtocolModule* module : protocolModules())
            for (const MessageInfo& message : module->messages)
                if (server.world().answers(message.id)) _requests.push_back(&message);
    }

    nx::WidgetRef find(const std::string& name) {
        for (const nx::WidgetRef& one : reachableWidgets()) {
            const std::string path = pathOf(*one);
            const std::size_t slash = name.find('/');
            const bool isNamed = one->getName() == name.substr(slash + 1) &&
                                 (slash == name.npos || path.find(name.substr(0, slash + 1)) != path.npos);
            if (isNamed || std::ranges::count(shownTexts(*one), name)) return one;
        }
        return nullptr;
    }
    bool tapIfThere(const std::string& name) {
        const nx::WidgetRef target = find(name);
        if (!target) return false;
        tapAt(middleOf(*target));
        run(0.4f);
        return true;
    }

    // False when the page is not offered, as in an alliance's without one.
    bool open(const Page& page) {
        until([this] { return !isOpen("DisconnectView") && !isOpen("LoadingView"); });
        if (isOpen("LoginView")) logIn();
        closePages();
        page.onMap ? enterWorld() : enterCity();
        if (page.onMap) gotoTile(cityOf(own()).tile);
        closePages();
        tapIfThere("btn_show");  // he may have slid the panels out, or folded the buttons at the top right
        if (!find("福利")) tapIfThere("btn_zoomUp");
        if (page.building) chooseBuilding(landOf(page.building));
        if (page.hero) ctrl<HeroController>().openHeroInfoView(page.hero, {page.hero});
        std::istringstream taps(page.taps);
        std::string_view before;
        for (std::string name; taps >> name;) {
            before = topDialog();
            if (!tapIfThere(name)) return false;
        }
        if (!page.taps.empty() && topDialog() == before) return false;
        reached.insert(nameOf(page));
        pageScreen = topDialog();
        if (pageScreen == "GuildPreciousView") tapIfThere("宝藏列表");  // it opens where there is something to take
        return true;
    }
    // A tap would collect what is ripe there.
    void chooseBuilding(int land) {
        ctrl<SceneController>().mainCityFlashToBuildByLandId(land);
        run(0.1f);
        CityBuildBaseVo& building = *model<BuildModel>().getBuildVo(land);
        if (building.getBuildHasMenue())
            ctrl<SceneController>().cityBuildClick(building);
        else
            ctrl<BuildController>().clickOneBuild(building);
        run(0.6f);
    }
    void closePages() {
        do {
            game->UI.closeAllDialogOpenUI();
            ctrl<SceneController>().hideBuildOpt();
        } while (run(0.1f), isOpen("GuideLinkView") || isOpen("TaskToggleView"));
    }

    // News that comes by itself and goes again is none of it.
    Lines readScreens(const Page& page) {
        settle();
        const bool isMainScreen = page.isMain();
        Lines lines;
        const BaseView* top = nullptr;
        for (const ScreenRow& row : UI_LIST()) {
            const BaseView* view = game->UI.getOpenUI(row.name);
            if (!view || view->getParent()) continue;
            if (isMainScreen && row.ctrl->name == "MainUIController" && row.order < UI_ORDER_DIALOG)
                read(view->getUI(), "", lines);
            if (row.name == pageScreen) top = view;
        }
        if (isMainScreen) readScene(lines);
        if (!isMainScreen && top) read(top->getUI(), "", lines);
        leaveOutTalk(lines);
        return lines;
    }
    nx::ListView* tabBar() { return isOpen(pageScreen) ? findTabBar(screen(pageScreen).getUI()) : nullptr; }
    int tabCount() { return tabBar() ? tabBar()->getItemCount() : 1; }
    Lines captionOf(int tab) {
        if (tab >= tabCount() || !tabBar()) return {};
        tabBar()->jumpToItem(tab);
        Lines caption = shownTexts(*tabBar()->getItem(tab));
        std::erase_if(caption, [](const std::string& words) { return std::isdigit(words.front()); });  // a badge counts
        return caption;
    }
    void turnTo(int tab) {
        if (tab == 0 || tab >= tabCount()) return;
        tabBar()->jumpToItem(tab);
        tapAt(middleOf(*tabBar()->getItem(tab)));
        run(0.3f);
    }
    Lines readAllTabs(const Page& page) {
        if (!open(page)) return {"not offered"};
        Lines lines;
        for (int tab = 0; tab < tabCount(); ++tab) {
            turnTo(tab);
            for (const std::string& line : readScreens(page)) lines.push_back("tab " + std::to_string(tab) + line);
        }
        return lines;
    }

    // The server still has a payment or a claim of his, and the answer goes with the line.
    void payUnheard() {
        const MessageInfo& message = *random.pick(_requests);
        const auto request = likelyRequest(message.id, own(), random);
        if (!request || message.kindOf(request->payload) > RequestKind::CLAIMS) return payUnheard();
        note(message.toText(request->payload));
        own().ask(request->id, request->payload);
    }
    void missMuch() {
        run(0.3f);  // an answer to a question acts a moment later
        outage([this] {
            for (int i = random.between(5, 40); i > 0; --i) {
                const std::int64_t lot = random.below(10);
                lot < 2 ? repeatARequest() : lot < 5 ? payUnheard() : note(letSomethingHappen(own(), random));
                if (random.chance(1500)) skipUnseen(random.between(1, random.chance(500) ? Calendar::DAY : 600));
            }
            skipUnseen(10);  // a new VIP level brings its gift so late
        });
        settle();
        run(3);                                       // numbers have counted up, and gains have flown
        model<HeroModel>().removeAllSkillIsNewTag();  // only the session remembers what is new
        model<BagModel>().clearAllBagItemIsNew();
        run(0.1f);
    }

    // But for what only the session remembers: the heroes at whom he has looked, whether he has read the wanted list,
    // and what he searched alliances for.
    void logInAnew() {
        HeroModel& heroes = model<HeroModel>();
        const std::vector<int> unseen = heroes.isShowHeroRed().unseen;
        const std::vector<int> labels = model<GuildModel>().getSelectLabelList();
        const bool hasNewWanted = model<WarModel>().isShowRedDoc();
        logIn();
        model<GuildModel>().addSelectLabelToList(labels);
        model<WarModel>().setWantedRedDoc(hasNewWanted);
        fireGlobalEvent(Event::UpdateFightBackRed);
        std::vector<int> seen = heroes.isShowHeroRed().unseen;
        std::erase_if(seen, [&unseen](int hero) { return std::ranges::count(unseen, hero) > 0; });
        heroes.addHasShowRedHeroList(seen);
        fireGlobalEvent(Event::UpdateHeroRed);
    }
    // He still holds what was said before he wanted to hear no more of somebody.
    void onHeard(const Message& message) override { _hasBlocked |= message.id == SC_CHANGE_PLAYER_BLACK_LIST::ID; }
    void leaveOutTalk(Lines& lines) const {
        if (!_hasBlocked && kingData().blackList.empty()) return;
        std::erase_if(lines, [](const std::string& line) {
            return line.find("/ChatView/") != line.npos || line.find("/wt_chat/") != line.npos;
        });
    }

    // Where times stand between the messages depends on the first that he holds, and they push others out of sight.
    static void leaveOutShiftedTalk(Lines& afterDrop, Lines& afterLogin) {
        const auto timesIn = [](const Lines& lines) {
            Lines times;
            std::ranges::copy_if(lines, std::back_inserter(times), [](const std::string& line) {
                return line.find("/ChatView/") != line.npos && line.find("/lab_date ") != line.npos;
            });
            return times;
        };
        if (timesIn(afterDrop) == timesIn(afterLogin)) return;
        for (Lines* lines : {&afterDrop, &afterLogin})
            std::erase_if(*lines, [](const std::string& line) { return line.find("/ChatView/") != line.npos; });
    }

    void expectSame(const Page& page, Lines afterDrop, Lines afterLogin) {
        std::ranges::sort(afterDrop);
        std::ranges::sort(afterLogin);
        leaveOutShiftedTalk(afterDrop, afterLogin);
        const auto onlyIn = [](const Lines& these, const Lines& those) {
            Lines only;
            std::ranges::set_difference(these, those, std::back_inserter(only));
            std::string text;
            for (std::size_t i = 0; i < only.size() && i < 6; ++i) text += "\n    " + only[i];
            return text;
        };
        if (afterDrop != afterLogin)
            ADD_FAILURE() << nameOf(page) << " differs\n  after the drop:" << onlyIn(afterDrop, afterLogin)
                          << "\n  after a login:" << onlyIn(afterLogin, afterDrop);
        reportErrors();
    }

    std::set<std::string> reached;
    std::string_view pageScreen;

private:
    std::vector<const MessageInfo*> _requests;
    bool _hasBlocked = false;
};

TEST_F(DroppedLine, EveryPageOpensAsAfterAFreshLogin) {
    const auto readAll = [this] {
        std::vector<Lines> pages;
        for (const Page& page : std::span(PAGES).subspan(MAIN_SCREENS)) pages.push_back(readAllTabs(page));
        return pages;
    };
    for (int round = 0; round < chanceSteps(1); ++round) {
        readAll();  // so that the game holds something that can go stale
        playOn(round > 0 ? 200 : 30);
        missMuch();
        const std::vector<Lines> afterDrop = readAll();
        logInAnew();
        const std::vector<Lines> afterLogin = readAll();
        for (std::size_t i = 0; i < afterDrop.size(); ++i)
            expectSame(PAGES[MAIN_SCREENS + i], afterDrop[i], afterLogin[i]);
    }
    std::cout << reached.size() << " of " << std::size(PAGES) - MAIN_SCREENS << " pages compared; never:";
    for (const Page& page : std::span(PAGES).subspan(MAIN_SCREENS))
        if (!reached.contains(nameOf(page))) std::cout << " [" << nameOf(page) << "]";
    std::cout << std::endl;
    EXPECT_GT(reached.size(), std::size(PAGES) / 2);
}

// Of a page, but for those inside another list, which come and go with its rows.
void findLists(const nx::Widget& in, std::vector<nx::ListView*>& lists) {
    for (nx::Widget* child : shownChildren(in))
        if (auto* list = dynamic_cast<nx::ListView*>(child))
            lists.push_back(list);
        else
            findLists(*child, lists);
}

TEST_F(DroppedLine, WhatHeReadsStaysInSight) {
    playOn(30);
    int compared = 0;
    for (const Page& page : PAGES) {
        if (page.isMain() || !open(page)) continue;
        std::vector<nx::ListView*> lists;
        findLists(screen(pageScreen).getUI(), lists);
        std::vector<float> places;
        for (nx::ListView* list : lists) {
            list->jumpToBottom();
            places.push_back(list->getOffset());
        }
        dropLine();
        settle();
        if (!isOpen(pageScreen)) continue;
        for (std::size_t i = 0; i < lists.size(); ++i)
            EXPECT_NEAR(lists[i]->getOffset(), places[i], 1) << nameOf(page) << " " << lists[i]->getName();
        compared += static_cast<int>(std::ranges::count_if(places, [](float place) { return place > 0; }));
    }
    EXPECT_GT(compared, 15);
}

// The page that is open is told of what has happened meanwhile, also late and in another order.
struct PageOnDroppedLine : DroppedLine, testing::WithParamInterface<float> {
    PageOnDroppedLine() {
        if (!GetParam()) return;
        slowLine(GetParam() / 2);
        plainServer();
    }
};

TEST_P(PageOnDroppedLine, CatchesUp) {
    int compared = 0;
    for (int round = 0; round < chanceSteps(12); ++round) {
        const Page& page = round % 3 == 0 ? PAGES[round % MAIN_SCREENS] : random.pick(PAGES);
        if (round % 12 == 11) playOn(60), logIn();
        if (!open(page)) continue;
        const TilePos home = cityOf(own()).tile;
        const int day = server.world().calendar.day();
        const int tabs = tabCount(), tab = static_cast<int>(random.below(tabs));
        turnTo(tab);
        const Lines caption = captionOf(tab);
        if (std::ranges::any_of(STILL_SCREENS, [this](std::string_view name) { return isOpen(name); })) continue;
        missMuch();
        if (page.onMap && cityOf(own()).tile != home) continue;                          // the camera stays behind
        if (pageScreen == "TaskView" && server.world().calendar.day() != day) continue;  // its page goes at midnight
        const bool isOnOtherChannel = kingData().getHasGuild() != (model<ChatModel>().curChannel == ChatDefine::Union);
        if (page.isMain() && isOnOtherChannel) continue;  // the chat line keeps what he has read last
        const Lines afterDrop = readScreens(page);
        logInAnew();
        if (afterDrop.empty() || !open(page)) continue;                 // it has closed
        if (tabCount() != tabs || captionOf(tab) != caption) continue;  // an event has begun or ended
        turnTo(tab);
        expectSame(page, afterDrop, readScreens(page));
        ++compared;
    }
    std::cout << compared << " open pages compared\n";
    EXPECT_GT(compared, chanceSteps(4));
}

INSTANTIATE_TEST_SUITE_P(, PageOnDroppedLine, testing::Values(0, 0.6f));

}  // namespace
}  // namespace corvanth
