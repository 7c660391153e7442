/*
 * Plays the game by chance, through widgets, map and time, and gathers what goes wrong. beginAs
 * comes first, as it makes the players and finds the landmarks. playOn then repeats step, which
 * follows the guide, explores or disturbs, and checks from time to time that requests are answered
 * and that a way leads back to the main screen. Moves are noted and the last requests kept, so
 * that a failure can tell what led to it. The choices are drawn from one seeded source, so the
 * order of the draws matters.
 */
#include "tests/game/whole/RandomPlayer.h"

#include <algorithm>
#include <iostream>

#include "config/rows/ItemRows.h"
#include "core/net/Network.h"
#include "core/net/Unanswered.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/BagDefine.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "package/top/guide/Finger.h"
#include "package/top/login/model/LoginModel.h"
#include "platform/ProtectedCall.h"
#include "platform/device/Clock.h"
#include "platform/widget/ListView.h"
#include "protocol/Catalogue.h"
#include "protocol/SysProtocol.h"
#include "server/features/guide/Guide.h"
#include "server/features/guild/Guilds.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Realm.h"
#include "server/features/territory/Territory.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// The first also sets how often playOn asks for missing answers: after every tenth step.
constexpr std::size_t MOVES_TOLD = 10, REQUESTS_KEPT = 200;
// A play of 300 steps has to find its way back after 150 and after 300.
constexpr int LEAVE_EVERY = 150;  // steps
constexpr int OTHER_FINGER = 1;
constexpr float BETWEEN_MOVES = 0.25f;

// For developers, some of which write the tables, and for phones; or opened by nothing in the game.
constexpr std::string_view OUT_OF_PLAY[] = {"BagItemDesView",     "BuildView",         "BulletinView",
                                            "EditView",           "ExampleView",       "GMView",
                                            "MainUIBuildPosView", "MainUIMoveEffView", "MainUISceneEffectSetView",
                                            "PhoneCheckView",     "RuntimeLogView",    "TestView",
                                            "TipsWebUtilView"};

bool holds(std::string_view text, std::string_view words) { return text.find(words) != text.npos; }

// Its words and pictures, without numbers that only count.
void describe(const nx::Widget& widget, std::string& out) {
    if (const auto* picture = dynamic_cast<const nx::Picturebox*>(&widget)) out += picture->getImage();
    // Without digits "12/50" becomes "/", so a widget does not seem new whenever a count changes.
    if (const auto* label = dynamic_cast<const nx::Label*>(&widget))
        std::ranges::copy_if(label->getText(), std::back_inserter(out), [](char c) { return c < '0' || c > '9'; });
    for (const nx::Widget* child : shownChildren(widget)) describe(*child, out);
}

// Buttons that are filled by code share their names: the options of a ring or menu, and tabs.
std::string kindOf(const nx::Widget& widget) {
    std::string kind = pathOf(widget);
    constexpr std::array PLACES{"MainCityUIView", "MenuView", "tab/",      "btn_up",  "btn_down",   "GuildManagerView",
                                "OperationView",  "Topright", "EmailView", "btn_off", "GameSetting"};
    const bool goesByCaption = std::ranges::any_of(PLACES, [&](const char* part) { return holds(kind, part); });
    // A list is left out, as its caption would be the text of all its rows. Of the words only
    // bytes below 0 are kept, which in a signed char are those of Chinese characters in UTF-8:
    // "Lv.5 兵营" adds "兵营".
    if (goesByCaption && !dynamic_cast<const nx::ListView*>(&widget))
        for (const std::string& words : shownTexts(widget))
            std::ranges::copy_if(words, std::back_inserter(kind), [](char c) { return c < 0; });
    return kind;
}

// The row that it lies in; outside lists, the widget around it.
const nx::Widget& surroundingsOf(const nx::Widget& widget) {
    // A list holds its rows in a widget between, so the row is found where the parent's parent is
    // the list.
    for (const nx::Widget* inner = &widget; const nx::Widget* above = inner->getParentWidget(); inner = above)
        if (dynamic_cast<const nx::ListView*>(above->getParentWidget())) return *inner;
    // Needs a parent. Widgets from collectWidgets have one, since it gathers children and not the
    // root itself.
    return *widget.getParentWidget();
}

// Goes by the widget's own name, not by its path: btn_close leads out, while a button with another
// name inside a screen named for closing does not.
bool leadsOut(const nx::Widget& widget) {
    return std::ranges::any_of(std::array{"close", "cancel", "back"},
                               [&](const char* part) { return holds(widget.getName(), part); });
}

void collectWidgets(const nx::Widget& widget, std::vector<nx::WidgetRef>& found) {
    for (nx::Widget* child : shownChildren(widget)) {
        // Whole screens are left out though they can be touched. Their children are searched all
        // the same, as are those of widgets that take no touch.
        if (child->isTouchEnabled() && child->getTypeName() != "UI")
            found.push_back(std::static_pointer_cast<nx::Widget>(child->shared_from_this()));
        collectWidgets(*child, found);
    }
}

}  // namespace

RandomPlayer::RandomPlayer(const std::string& saveFile, nx::Engine::Options options)
    : PlayedWorldMap(options, {.startTime = SERVER_TIME,
                               .hasLords = true,
                               .seed = static_cast<std::uint64_t>(chanceSeed()),
                               .saveFile = saveFile}),
      random(static_cast<std::uint64_t>(chanceSeed())) {
    // Has to be set up before anybody enters, so that the first screens are counted too.
    addGlobalEventHandler(Event::UI_OPEN, &RandomPlayer::onOpen);
    // Wraps the observer that was there and calls it first, so whatever relied on it goes on
    // working.
    game->Network.observer = [this, before = game->Network.observer](PacketID id, std::string_view payload) {
        before(id, payload);
        onMessage(id, payload);
    };
}

void RandomPlayer::beginAs(Standing standing) {
    constexpr int MAP_REACH = 600;
    World& world = server.world();
    // Mixes the standing into the seed, so that with one seed each standing still plays a course
    // of its own.
    random = Random(random.next() + static_cast<std::uint64_t>(standing));
    world.state<GuideRules>().leadsNewcomers = standing == Standing::Newcomer;
    Player& me = world.createPlayer("赵子龙", _account);
    // The second account has to exist before logIn can change to it.
    world.createPlayer("黄汉升", OTHER_ACCOUNT);
    bringTo(standing, me, random);
    // These buildings may lie far beyond the sight of his city, so their tiles are kept for
    // offerMap.
    for (const MapObject* object : world.state<Realm>().objectsIn(Area::around(cityOf(me).tile, MAP_REACH)))
        if (object->site().type == SceneDefine::World_SCENE_OBJ_TYPE::KING_BUILD_TPYE)
            _landmarks.push_back(object->tile);
    // Comes last, so that he enters a world that is already arranged.
    enterGame(_account);
}

// Looked up anew at each call, by the name the game has logged in with, and so right after a
// change of account. Before any login it falls back on the first player, so there must be one.
Player& RandomPlayer::own() {
    const auto& players = server.world().players();
    for (const auto& [id, one] : players)
        if (!one->isLord() && one->account == model<LoginModel>().user_name) return *one;
    return *players.begin()->second;
}

// Bookkeeping

void RandomPlayer::onOpen(const ScreenEvent& screen) { opened.insert(findScreen(screen.name)->name); }

// Hears both directions. What the server sends goes on to onHeard; of the game's own messages only
// those are kept that the server answers.
void RandomPlayer::onMessage(PacketID id, std::string_view payload) {
    const MessageInfo* kind = findMessage(id);
    if (kind && kind->fromServer()) return onHeard({id, std::string(payload)});
    if (!server.world().answers(id)) return;
    _requests.push_back({id, std::string(payload)});
    if (_requests.size() > REQUESTS_KEPT) _requests.pop_front();
    // The flag is cleared by the first request that comes by, so a move loses one answer at most.
    if (!std::exchange(_losesAnswer, false) || !own().isOnline()) return;
    note("the answer to " + std::string(kind->name) + " is lost");
    // The line is cut before the request is handed to the player. The server thus carries it out,
    // but its answer has no line to go by, and the game cannot know whether it was done.
    own().dropLine();
    own().ask(id, payload);
}

void RandomPlayer::note(const std::string& move) {
    static const bool traces = fromEnvironment("CORVANTH_TRACE", 0);
    // Flushed at each move, so that the last one can be read even if the program dies in it.
    if (traces) std::cout << move << std::endl;
    _latest.push_back(move);
    if (_latest.size() > MOVES_TOLD) _latest.pop_front();
}

std::string RandomPlayer::latestMoves() const {
    std::string moves = "after";
    for (const std::string& move : _latest) moves += "\n    " + move;
    return moves;
}

// Errors are told apart by their first line, so one that comes again with other details below is
// reported once. The text is cleared in either case, or it would be taken for the next step's.
void RandomPlayer::reportErrors() {
    if (!errors.empty() && _reported.insert(errors.substr(0, errors.find('\n'))).second)
        ADD_FAILURE() << errors << latestMoves();
    errors.clear();
}

void RandomPlayer::reportScreens() const {
    std::cout << opened.size() << " of " << UI_LIST().size() << " screens opened, " << std::size(OUT_OF_PLAY)
              << " are out of play; never:";
    // Screens out of play are not listed as missing, though they count among all screens.
    for (const ScreenRow& row : UI_LIST())
        if (!opened.contains(row.name) && !std::ranges::count(OUT_OF_PLAY, row.name)) std::cout << " " << row.name;
    std::cout << std::endl;
}

// The play

void RandomPlayer::playOn(int steps) {
    // Counts from 1, so that the checks follow a full round of steps. Errors are reported after
    // them, since the way back can cause some too.
    for (int i = 1; i <= steps; ++i) {
        step();
        if (i % MOVES_TOLD == 0) expectAnswers();
        if (i % LEAVE_EVERY == 0 && !returnToMainScreen()) {
            ADD_FAILURE() << "no way back to the main screen from\n"
                          << testing::PrintToString(topDialog()) << text(engine->widgets().getRootWidget()) << "\n"
                          << latestMoves();
            // Entering anew gives the remaining steps a fresh start, where a stuck screen would
            // waste them.
            logIn();
        }
        reportErrors();
    }
    // A finger left down would go on pressing in whatever the test does next.
    liftOtherFinger();
}

// While one is missing nothing can be paid, and the guide stands still.
void RandomPlayer::expectAnswers() {
    constexpr int LATER_REQUESTS = 5;  // of what the last move has begun
    for (int tries = 0; !Game->Network.isAnswered(); ++tries) {
        // Waits six times, at tries 0 to 5, and fails at the seventh look if there is still no
        // answer.
        if (tries > LATER_REQUESTS)
            return void(ADD_FAILURE() << "a request has no answer, the latest is "
                                      << findMessage(_requests.back().id)->toText(_requests.back().payload) << "\n"
                                      << latestMoves());
        liftOtherFinger();  // it may hold a button that asks again and again
        settle();
        run(2 * Unanswered::SIGHT);
    }
}

// The order counts: screens that allow no play are dealt with first, then the guide, and only then
// is there a free choice.
void RandomPlayer::step() {
    run(BETWEEN_MOVES);
    // Closed without an answer, as a yes would end the play.
    if (holds(question(), "离开游戏")) return game->UI.closeUI("TipsMessageView");
    if (isOpen("LoginView")) return changesAccount && random.chance(7000) ? explore() : logIn();
    if (isOpen("LoadingView") || isOpen("DisconnectView")) return run(1);
    moveOtherFinger();
    if (random.chance(8000) && followGuide()) return;
    // While he is typing he does not explore; only the guide or a disturbance can come in between.
    if (!engine->widgets().edited() && random.chance(8800)) return explore();
    // What a disturbance brings about must not be put down to the move chosen last.
    _curiosity.loseTrack();
    disturb();
}

// It rests, drags and lifts while the first one and everything else go on.
void RandomPlayer::moveOtherFinger() {
    constexpr int FRAMES = 6;
    if (!_otherFinger) {
        if (!random.chance(600)) return;
        note("another finger comes down");
        _otherFinger = anywhere();
        engine->touch(nx::TouchPhase::BEGAN, {{OTHER_FINGER, *_otherFinger}});
    }
    if (random.chance(3000)) return;
    if (random.chance(2000)) return liftOtherFinger();
    note("it drags");
    // A sixth of the way for each frame. The finger then stays down at the end of it, and a later
    // step may rest, drag on or lift.
    const nx::Vec2 way = (anywhere() - *_otherFinger) / static_cast<float>(FRAMES);
    for (int i = 0; i < FRAMES; ++i) {
        run(FRAME);
        engine->touch(nx::TouchPhase::MOVED, {{OTHER_FINGER, *_otherFinger += way}});
    }
}

void RandomPlayer::liftOtherFinger() {
    if (!_otherFinger) return;
    note("the other finger lifts");
    // Emptying it in the same stroke makes a second call harmless, so callers need not ask whether
    // the finger is down.
    engine->touch(nx::TouchPhase::ENDED, {{OTHER_FINGER, *std::exchange(_otherFinger, {})}});
}

void RandomPlayer::disturb() {
    // Out of 100 lots 15 tap, 3 hold, 3 turn the wheel, 7 drag and 10 go back; 36 let something
    // happen on the server, 18 pass time, 6 drop the line, and the last 2 change or kick the
    // account.
    const std::int64_t lot = random.below(100);
    if (lot < 15) return note("tap anywhere"), tapAt(anywhere());
    if (lot < 18) return note("hold anywhere"), holdAt(anywhere());
    if (lot < 21) return note("turn the wheel"), engine->turnWheel({anywhere(), {0, random.between(-3, 3)}});
    if (lot < 28) {
        // Drawn in a statement of its own, because C++ leaves the order of a call's arguments
        // open, and the same seed could then drag the other way.
        const nx::Vec2 from = anywhere();
        return note("drag anywhere"), dragAt(from, anywhere());
    }
    if (lot < 38) return note("back"), back();
    if (lot < 74) {
        note(letSomethingHappen(own(), random));
        settle();
        return game->UI.closeUI("TipsOneMessageView");  // a command's reply
    }
    if (lot < 92) {
        // A whole day, or from 2 seconds up to 40 or 900, so that both waits cut short and waits
        // long over are met.
        const int seconds = random.chance(300) ? Calendar::DAY : random.between(2, random.chance(5000) ? 40 : 900);
        return note("pass " + std::to_string(seconds)), pass(seconds);
    }
    if (lot < 98)
        return outage([this] {
            note(letSomethingHappen(own(), random));
            skipUnseen(random.between(1, 600));
        });
    if (!changesAccount) return;
    if (random.chance(2000)) return note("kick"), own().kick(random.between(0, 9));
    // From the other account he always returns to the main one; from the main one he changes only
    // now and then.
    logIn(_account == MAIN_ACCOUNT && random.chance(2000) ? OTHER_ACCOUNT : MAIN_ACCOUNT);
}

// Without a name the last account enters again. The entries are counted before, so that the wait
// ends with a new entry and not with an old one.
void RandomPlayer::logIn(const char* account) {
    if (account) _account = account;
    note("log in as " + _account);
    leaveGame();
    liftOtherFinger();
    const int before = entries;
    enterGame(_account);
    until([&] { return entries > before; });
    _curiosity.loseTrack();
}

void RandomPlayer::outage(const std::function<void()>& meanwhile) {
    // Lets what is under way come to rest first, so that the cut falls between moves; a player who
    // is already offline has no line to lose.
    settle();
    if (!own().isOnline()) return;
    note("the line drops");
    const int before = entries;
    own().dropLine();
    meanwhile();
    // The server may not let him back in. Then no entry follows, and waiting for one alone would
    // not end.
    const auto isSentAway = [this] { return isOpen("LoginView") || isOpen("TipsMessageView2"); };
    until([&] { return (entries > before && !isOpen("LoadingView")) || isSentAway(); });
    note("the line is back");
    run(0.1f);
}

void RandomPlayer::skipUnseen(double seconds) {
    note("skip " + std::to_string(std::lround(seconds)));
    // Both clocks move by the same amount, or game and server would disagree about the time. No
    // frames are run, so the game sees only the outcome.
    engine->clock().advance(seconds);
    server.advance(seconds);
}

// Hands an earlier request to the server once more, past the game's own checks. It may no longer
// fit what the player has by now.
void RandomPlayer::repeatARequest() {
    if (_requests.empty()) return;
    const Message& request = random.pick(_requests);
    note(findMessage(request.id)->toText(request.payload));
    own().ask(request.id, request.payload);
}

// Leaving

std::string_view RandomPlayer::topDialog() const {
    // Gives the first screen in the table's order that counts as on top, and an empty name when
    // there is none.
    for (const ScreenRow& row : UI_LIST())
        if (game->UI.isTopingUI(row.name)) return row.name;
    return {};
}

// The bar may be slid out but for its chat line, and a menu of the map may lie over that.
bool RandomPlayer::isAtMainScreen() {
    const auto isFree = [this](const char* button) { return isReachable(widget("MainUIBottomView", button)); };
    return topDialog().empty() && isOpen("MainUIBottomView") && (isFree("btnEmail") || isFree("wt_chat"));
}

// Draws once whether this way back goes by the back key or by buttons. Every turn that the guide
// does not use counts as one try, up to 80.
bool RandomPlayer::returnToMainScreen() {
    constexpr int MOST_TRIES = 80, LONGEST_GUIDE = 400;
    const bool byKey = random.chance(5000);
    liftOtherFinger();
    _curiosity.loseTrack();
    for (int tries = 0, guided = 0; tries < MOST_TRIES && guided < LONGEST_GUIDE;) {
        run(2 * BETWEEN_MOVES);
        if (isOpen("LoginView")) logIn();
        if (isAtMainScreen()) return true;
        if (followGuide()) {
            // Following the guide is progress, so the tries begin anew; the separate count keeps a
            // guide without end from holding him here for ever.
            ++guided, tries = 0;
        } else {
            // The key is used for the first 39 tries. From the fortieth on he looks for buttons,
            // in case a screen does not heed the key.
            tryToLeave(byKey && ++tries < MOST_TRIES / 2);
            tries += !byKey;
        }
    }
    return false;
}

// Where nothing looks like a way out, he tries anything.
void RandomPlayer::tryToLeave(bool byKey) {
    if (holds(question(), "离开游戏")) return game->UI.closeUI("TipsMessageView");
    if (byKey) return note("back"), back();
    std::vector<nx::WidgetRef> widgets = reachableWidgets();
    const auto isExit = [](const nx::WidgetRef& one) { return leadsOut(*one); };
    // If anything looks like an exit, only exits are drawn from. Otherwise he taps beside the
    // dialog or takes any widget, and the list cannot be empty when it comes to the draw.
    if (std::ranges::any_of(widgets, isExit))
        std::erase_if(widgets, std::not_fn(isExit));
    else if (widgets.empty() || random.chance(6000))
        return note("tap beside"), tapBeside();
    const nx::Widget& target = *random.pick(widgets);
    note("leave by " + pathOf(target));
    tapAt(middleOf(target));
}

// Taps the first of these that is shown and gives the guide a second to go on. False means that
// nothing was tapped, so the caller is free to do something else.
bool RandomPlayer::followGuide() {
    for (const auto& [screen, name] : {std::pair{"GuideTalkView", "img_talkbg"},
                                       {"GuideBaseRectView", "img_textContent"},
                                       {"GuideLinkView", "btn_ok"},
                                       {"GuideView", "btn_ok"}})
        if (const auto at = shownMiddle(findOnScreen(screen, name))) {
            note("follow " + std::string(screen));
            _curiosity.loseTrack();
            tapAt(*at);
            pass(1);
            return true;
        }
    return false;
}

// Exploring

bool RandomPlayer::isOnScreen(nx::Vec2 pixels) const {
    const nx::Size window = engine->frameSize();
    return nx::Rect{0, 0, window.width, window.height}.contains(pixels);
}

// Only the middle counts: a widget whose middle is covered or off the screen is out of reach, even
// if an edge still shows.
bool RandomPlayer::isReachable(nx::Widget& widget) {
    const nx::Vec2 at = middleOf(widget);
    return isOnScreen(at) && std::ranges::count(engine->widgets().widgetsAt(at), &widget);
}

std::vector<nx::WidgetRef> RandomPlayer::reachableWidgets() {
    std::vector<nx::WidgetRef> widgets;
    collectWidgets(engine->widgets().getRootWidget(), widgets);
    std::erase_if(widgets, [this](const nx::WidgetRef& one) {
        const bool scrolls = dynamic_cast<nx::ListView*>(one.get());
        // The middle of a list mostly belongs to something in one of its rows. A list therefore
        // also counts when a widget there has a path that begins with its own; for other widgets
        // nobody is asked, and they must be reachable themselves.
        const auto hearers = scrolls ? engine->widgets().widgetsAt(middleOf(*one)) : std::vector<nx::Widget*>();
        const auto liesInIt = [&](const nx::Widget* hearer) { return pathOf(*hearer).starts_with(pathOf(*one)); };
        return !isReachable(*one) && std::ranges::none_of(hearers, liesInIt);
    });
    return widgets;
}

// Gathers all that can be done here, lets curiosity choose by kind and subject, and makes that one
// move. The moves are listed in the order of the options, since the choice comes back as an index.
void RandomPlayer::explore() {
    Options options;
    offerWidgets(options);
    // Behind a dialog neither map nor city can be tapped, so only its widgets and the way back are
    // offered.
    if (!isAtMainScreen()) {
        options.push_back({{"back from " + std::string(topDialog())}, [this] { back(); }});
    } else if (ctrl<SceneController>().isInWorld()) {
        offerMap(options);
    } else {
        offerCity(options);
        offerItems(options);
    }
    std::vector<Curiosity::Move> moves;
    for (const Option& option : options) moves.push_back(option.move);
    const Option& chosen = options[_curiosity.choose(moves, random)];
    note(chosen.move.kind);
    // Cleared just before the move, so that the refusals read below are its own.
    messages.clear();
    _losesAnswer = random.chance(lostAnswers);
    chosen.make();
    // The move may have sent no request; the flag must not wait for one that somebody else sends
    // later.
    _losesAnswer = false;
    // Other refusals are part of the game, but a bad request should never have been sent. The
    // command stands in the first line, by which reportErrors tells errors apart, so each command
    // is reported once.
    for (const SC_SYS_ERROR& refusal : messages.all<SC_SYS_ERROR>())
        if (refusal.lan_id == REFUSED::BAD_REQUEST && !_requests.empty())
            addError("a screen has made a bad request " + std::to_string(refusal.cmd) + "\nthe last was " +
                     findMessage(_requests.back().id)->toText(_requests.back().payload));
}

void RandomPlayer::offerWidgets(Options& options) {
    // While a menu or ring is open the buttons of the main screen are left out, or its few options
    // would be lost among them.
    const bool hasMenu = std::ranges::any_of(UI_LIST(), [this](const ScreenRow& row) {
        return (row.name.ends_with("MenuView") || row.name == "MainCityUIView") && isOpen(row.name);
    });
    for (const nx::WidgetRef& one : reachableWidgets()) {
        Curiosity::Move move{kindOf(*one)};
        // Ways out are mostly passed over, or he would leave most screens before he has seen much
        // of them.
        if (leadsOut(*one) && random.chance(8000)) continue;
        if (hasMenu && move.kind.starts_with("MainUI")) continue;
        if (move.kind.starts_with("MainUIMoneyBarView") && random.chance(9000)) continue;  // it is on every page
        // The same button beside other words is another subject, such as one in each row of a
        // list.
        describe(surroundingsOf(*one), move.subject);
        // Holds the widget itself, so it still exists when the move is made.
        options.push_back({std::move(move), [this, one] { touch(*one); }});
    }
}

void RandomPlayer::offerCity(Options& options) {
    // Sorted by land, so that the options come in the same order in every run and a seed repeats
    // its choices.
    std::map<int, const CityBuildBaseVo*> plots;
    for (const auto& [land, building] : model<BuildModel>().getCityBuildDic()) plots[land] = &*building;
    for (const auto& [land, building] : plots) {
        const std::string kind = "building " + std::to_string(building->getBuildType());
        // Takes only the number of the land; tapPlot looks the building up when it needs it.
        options.push_back({{kind, std::to_string(building->getBuildState())}, [this, land = land] { tapPlot(land); }});
    }
}

// As the bag's button does. Among hundreds of packs, taps alone seldom find the items that open a screen.
void RandomPlayer::offerItems(Options& options) {
    for (const ItemRef& item : model<BagModel>().getBagItemListByTab(0)) {
        const ItemRow& row = *item->itemCfgData;
        if (row.is_direct_use == BagDefine::NO_BUTTON) continue;
        options.push_back(
            {{"use item " + std::to_string(row.effect) + "." + std::to_string(row.uicode), std::to_string(row.key)},
             [item] { nx::protectedCall([&] { ctrl<BagController>().useBagItem(item); }); }});
    }
}

void RandomPlayer::tapPlot(int land) {
    const CityBuildBaseVo& building = *model<BuildModel>().getBuildVo(land);
    const auto [x, y, width, height] = building.getTouchArea();
    // The touch area is measured from the building's position. At (400, 300) with an area from
    // (-50, 0), 100 wide and 80 high, the tap goes to (400, 340).
    const nx::Vec2 place{building.getPositionX() + x + width / 2.f, building.getPositionY() + y + height / 2.f};
    auto& scene = ctrl<SceneController>();
    // An open ring could catch the tap, so it is hidden first. The frame after the jump lets the
    // camera arrive before the place is turned into a point on the screen.
    scene.hideBuildOpt();
    scene.mainCityFlashToBuildByLandId(land);
    run(FRAME);
    tapAt(scene.getScreenPtByScenePt(place));
    run(0.4f);
}

void RandomPlayer::offerMap(Options& options) {
    const auto offer = [&](std::string kind, TilePos tile) {
        options.push_back({{"map " + kind}, [this, tile] { tapMap(WorldPixels::getTileCenter(tile)); }});
    };
    // The kind tells what a tap can lead to: a tile of type 2 and subtype 1 that is his own and
    // has visitors is "map 2.1 own visited". Only the tile is kept for the move, not the object.
    const auto offerObject = [&](const MapObject& object) {
        const Site site = object.site();
        const char* side = site.owner == &own() ? " own" : site.isFriendOf(own()) ? " allied" : "";
        offer(std::to_string(site.type) + "." + std::to_string(site.subType) + side +
                  (site.isFoeOf(own()) ? " hostile" : "") + (object.hasVisitors() ? " visited" : ""),
              object.tile);
    };
    World& world = server.world();
    const Realm& realm = world.state<Realm>();
    const TilePos home = cityOf(own()).tile;
    for (const MapObject* object : realm.objectsIn(Area::around(home, Realm::SIGHT))) offerObject(*object);
    // Guild buildings and landmarks are offered however far away they are, since his surroundings
    // seldom hold any.
    for (Guild* guild : world.state<Guilds>().all())
        for (const MapObject* building : guild->state<Territory>().buildings()) offerObject(*building);
    for (const TilePos tile : _landmarks) offerObject(*realm.find(WorldGeometry::getTileIndexByPos(tile)));
    offer("land", {home.x + random.between(-9, 9), home.y + random.between(-9, 9)});

    // Sorted by id for the same reason as the plots. The move keeps the place where the march is
    // now, so it needs no march that may be gone by then.
    std::map<Id64, const MarchVo*> marches;
    for (const auto& [id, march] : model<SceneModel>().getMarchList()) marches[id] = march.get();
    for (const auto& [id, march] : marches)
        options.push_back({{march->isSelf() ? "map own march" : "map march", id.text()},
                           [this, at = march->getViewPos()] { tapMap(at); }});
}

// A dropped line may end in the city, or above his own, before the finger is down.
void RandomPlayer::tapMap(Point point) {
    ctrl<SceneController>().gotoTilePoint(WorldPixels::getTileMapPosByViewPos(point).tile);
    run(0.5f);
    const bool isInWorld = ctrl<SceneController>().isInWorld();
    // The camera may have stopped short of the point, and a tap outside the window would mean
    // nothing.
    if (isInWorld && isOnScreen(worldMap().camera().toWindow(point))) tapMapPoint(point);
    run(0.2f);
}

void RandomPlayer::touch(nx::Widget& widget) {
    // Sound and absurd numbers, names, and text that looks like markup or a format, with one far
    // too long for most boxes.
    static const std::string WORDS[] = {"5",   "999999999", "-1",  "0",  "桃园结义",
                                        "a<b", "330",       "%s{", "曹", std::string(300, 'x')};
    const nx::Vec2 at = middleOf(widget);
    // A list is scrolled rather than tapped. One that is empty or does not scroll is treated like
    // any other widget.
    if (auto* list = dynamic_cast<nx::ListView*>(&widget); list && list->isScrollEnabled() && list->getItemCount() > 0)
        return random.chance(7000) ? list->jumpToItem(random.between(0, list->getItemCount() - 1))
                                   : dragAt(at, anywhere());
    if (widget.getTypeName() == "Slider" || random.chance(300)) return dragAt(at, anywhere());
    // Widgets that listen for a long press are held far more often than others, on which it is
    // only tried now and then.
    if (random.chance(widget.LongPressed.connected() ? 5000 : 300)) return holdAt(at);
    if (random.chance(300)) engine->tap(at);  // twice in one frame
    tapAt(at);
    nx::WidgetManager& widgets = engine->widgets();
    // Only a tap that has put the cursor into a box goes on to type.
    if (!widgets.edited()) return;
    // With all selected the new words replace the old ones; otherwise they join them.
    if (random.chance(8000)) widgets.press(nx::TextKey::ALL);
    engine->type(random.pick(WORDS));
    // The box stays open, so the next steps disturb him in the middle of his typing.
    if (random.chance(5000)) return note("he is still typing");
    // Asked again, as the typing itself may have closed the box.
    if (nx::EditBox* box = widgets.edited()) box->endEditing();
}

// Uses finger 0, so it can go on while the other finger is down.
void RandomPlayer::holdAt(nx::Vec2 pixels) {
    engine->touch(nx::TouchPhase::BEGAN, {{0, pixels}});
    run(0.8f);
    engine->touch(nx::TouchPhase::ENDED, {{0, pixels}});
}

nx::Vec2 RandomPlayer::anywhere() {
    const nx::Size window = engine->frameSize();
    // Ranges from 0 to one less than the width, so the point lies inside the window. It is drawn
    // before the height, in a fixed order.
    const auto x = static_cast<float>(random.below(static_cast<int>(window.width)));
    return {x, static_cast<float>(random.below(static_cast<int>(window.height)))};
}

}  // namespace corvanth
