// PlayedGame: what screens show, and the check of each that opens.
#include <algorithm>
#include <set>

#include "platform/gfx/Picture.h"
#include "platform/widget/ListView.h"
#include "tests/game/played/PlayedGameParts.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/server/FullDisk.h"
#include "tests/support/Pictures.h"

namespace corvanth {
namespace {

constexpr std::string_view LOADING = "LoadingView";
// A screen is done after two still frames in a row, or after 40 frames if it never has them.
constexpr int RESTS_AFTER = 2, LONGEST_ENTRY = 40;  // frames; some screens never stand still

// Their show has hardly begun when they first stand still; a test that waits for its end takes the picture with `look`.
constexpr std::string_view SHOWS[] = {"ActivityHeroRiseLuckResult", "AwardDisplayView",       "HeroUpStarSuccessView",
                                      "HeroUpStepSuccessView",      "KingEquipBreakView",     "KingUpgradeView",
                                      "RecruitAwardView",           "RecruitHeroSuccView",    "TipsAttrUpView",
                                      "VipExpChangeView",           "TipsNotifyMerchantView", "VipUpgradeView"};

bool belongsToScene(const BaseView& view) { return view.getUIDefineData().order == UI_ORDER_SCENE_UI; }

// Toasts and flying items of earlier steps would cover the screen that is to be shown.
std::vector<nx::Widget*> hintsBeside(std::string_view name) {
    // Only visible hints are collected, so that save can show them all again without bringing up
    // one that was hidden before.
    std::vector<nx::Widget*> hints;
    for (const ScreenRow& kind : UI_LIST()) {
        BaseView* view = kind.name != name ? Game->UI.getOpenUI(kind.name) : nullptr;
        if (!view || !view->getUI().isVisible()) continue;
        if (view->getUIDefineData().style == UIStyle::NONE && view->getUIDefineData().order == UI_ORDER_MAX)
            hints.push_back(&view->getUI());
    }
    return hints;
}

// What moves on the open screens for a second, but for what may.
std::vector<std::string> findMoving(const std::function<void()>& playFrame) {
    constexpr int FRAMES = 60, MOST_OF_THEM = 45;
    // One check for each screen, kept through all the frames so that it sees the whole second. A
    // screen that opens midway gets its check when first met; one that has closed by the end is
    // not asked.
    std::map<std::string_view, ScreenCheck> checks;
    const auto eachScreen = [&](auto&& use) {
        for (const ScreenRow& kind : UI_LIST())
            if (const BaseView* view = Game->UI.getOpenUI(kind.name))
                use(checks.try_emplace(kind.name, nx::Engine::get().frameSize()).first->second, view->getUI());
    };
    for (int frame = 0; frame < FRAMES; ++frame) {
        playFrame();
        eachScreen([](ScreenCheck& check, const nx::Widget& screen) { check.moves(screen); });
    }
    std::vector<std::string> found;
    eachScreen([&](const ScreenCheck& check, const nx::Widget& screen) {
        for (const std::string& path : check.restless(screen, MOST_OF_THEM))
            if (!mayMove(path)) found.push_back(path);
    });
    return found;
}

// All comes to rest and stays so, but some animations take their time. Only a test that is over has it.
void findRestless(const std::function<void()>& playFrame) {
    constexpr int LONGEST_ANIMATION = 5;  // seconds
    // Each round starts with fresh checks, so movement in an earlier second is forgotten. At most
    // five rounds are played and the first calm one ends them; what is logged moved in the last
    // round.
    std::vector<std::string> moving = findMoving(playFrame);
    for (int second = 1; second < LONGEST_ANIMATION && !moving.empty(); ++second) moving = findMoving(playFrame);
    for (const std::string& path : moving) nx::logEvent(nx::LogLevel::LL_ERROR, path + " never rests");
}

}  // namespace

bool PlayedGame::isOpen(std::string_view name) { return game->UI.getIsOpenUI(name); }

BaseView& PlayedGame::screen(std::string_view name) {
    if (BaseView* view = game->UI.getOpenUI(name)) return *view;
    // Names the open screens and the last toast, which often show where a test has gone astray.
    throw std::runtime_error(std::string(name) + " is not open. " + situation());
}

std::string PlayedGame::situation() {
    std::string open = "Open:";
    for (const ScreenRow& kind : UI_LIST())
        if (isOpen(kind.name)) open.append(" ").append(kind.name);
    return open + "; the last toast: " + _parts->toast;
}

// Finds hidden widgets too. Thus shows can answer false for a widget that is there but hidden,
// while a wrong path throws instead of passing for hidden.
nx::Widget& PlayedGame::anyWidget(const nx::Widget& in, std::string_view path) {
    if (nx::Widget* found = findWidget(in, path)) return *found;
    throw std::runtime_error("no " + std::string(path) + " in " + pathOf(in));
}

bool PlayedGame::shows(const nx::Widget& in, std::string_view path) { return isShown(anyWidget(in, path)); }

bool PlayedGame::shows(std::string_view in, std::string_view path) { return shows(screen(in).getUI(), path); }

// Joins the shown texts with single spaces: "a" and "b" give "a b". With nothing shown the result
// is empty.
std::string PlayedGame::text(const nx::Widget& of) {
    std::string all;
    for (const std::string& one : shownTexts(of)) all += (all.empty() ? "" : " ") + one;
    return all;
}

std::string PlayedGame::text(const nx::Widget& in, std::string_view path) { return text(anyWidget(in, path)); }

std::string PlayedGame::text(std::string_view in, std::string_view path) { return text(widget(in, path)); }

namespace {

// Of a row, column or grid that repeats its first child.
std::vector<nx::Widget*> repeatedCells(const nx::Widget& box) {
    // Direct children only, and only visible ones. Hidden cells are skipped, so an index counts
    // what the player sees.
    std::vector<nx::Widget*> cells;
    for (const nx::NodeRef& child : box.getChildren())
        if (auto* cell = dynamic_cast<nx::Widget*>(child.get()); cell && cell->isVisible()) cells.push_back(cell);
    return cells;
}

}  // namespace

int PlayedGame::rowCount(std::string_view in, std::string_view list) {
    const nx::Widget& box = widget(in, list);
    const auto* rows = dynamic_cast<const nx::ListView*>(&box);
    return rows ? rows->getItemCount() : static_cast<int>(repeatedCells(box).size());
}

nx::Widget& PlayedGame::row(std::string_view in, std::string_view list, int index) {
    untilScreensRest();
    // A box that is no ListView has all its cells at hand; at() throws for an index beyond them.
    if (nx::Widget& box = widget(in, list); !dynamic_cast<nx::ListView*>(&box)) return *repeatedCells(box).at(index);
    auto& rows = widget<nx::ListView>(in, list);
    // A list may have no widget for a row out of sight. Jumping there makes it, at the price of
    // moving the list, which rowTexts has to undo.
    if (!rows.getItem(index) && index < rows.getItemCount()) rows.jumpToItem(index);
    if (nx::Widget* found = rows.getItem(index)) return *found;
    throw std::runtime_error(pathOf(rows) + " has no row " + std::to_string(index) + ", only " +
                             std::to_string(rows.getItemCount()));
}

// Returns the first row whose joined text contains the words, so a part is enough. Looking at rows
// may scroll the list, and it stays where the row was found.
nx::Widget& PlayedGame::row(std::string_view in, std::string_view list, std::string_view words) {
    untilScreensRest();
    std::string seen;
    for (int index = 0; index < rowCount(in, list); ++index) {
        nx::Widget& candidate = row(in, list, index);
        if (text(candidate).find(words) != std::string::npos) return candidate;
        seen += "\n  " + text(candidate);
    }
    throw std::runtime_error("no row of " + std::string(list) + " shows " + std::string(words) + ":" + seen);
}

std::vector<std::string> PlayedGame::rowTexts(std::string_view in, std::string_view list) {
    untilScreensRest();
    auto* scrolling = dynamic_cast<nx::ListView*>(&widget(in, list));
    // Reading rows may make the list jump, so its place is noted here and restored at the end; a
    // test that reads does not change what the player sees.
    const float offset = scrolling ? scrolling->getOffset() : 0;
    std::vector<std::string> texts;
    for (int index = 0; index < rowCount(in, list); ++index) texts.push_back(text(row(in, list, index)));
    if (scrolling) scrolling->setOffset(offset);
    return texts;
}

BaseView* PlayedGame::asking() {
    BaseView* top = nullptr;
    for (const ScreenRow& kind : UI_LIST()) {
        BaseView* view = kind.name.starts_with("Tips") ? game->UI.getOpenUI(kind.name) : nullptr;
        // A question is known by its build: a screen whose name starts with Tips and that has both
        // a message and an OK button. Of several the one with the highest order is taken, and on
        // equal order the first in UI_LIST.
        const bool asks = view && view->getUI().find("rlab1_message") && view->getUI().find("btn_ok");
        if (asks && (!top || view->getOrder() > top->getOrder())) top = view;
    }
    return top;
}

std::string PlayedGame::question() { return asking() ? text(asking()->getUI(), "rlab1_message") : ""; }

std::string PlayedGame::lastToast() { return _parts->toast; }

void PlayedGame::look(const std::string& state) {
    settle();
    // Screens that came to rest earlier have left the watch. They are entered again, so that the
    // state in the picture is checked and not only the one they opened with.
    watchAllScreens();
    untilScreensRest();
    save(state);
}

void PlayedGame::TearDown() {
    // After a failure the screens may be in any state, and further complaints would hide the
    // first. Otherwise the last state is checked like the others before the search for what never
    // rests.
    if (HasFailure()) return;
    watchAllScreens();
    untilScreensRest();
    findRestless([this] { run(FRAME); });
}

void PlayedGame::onScreenOpen(const ScreenEvent& opened) {
    _parts->times.opened(opened.name);
    // watch keeps an entry it finds. A screen that closed and opened again would otherwise go on
    // with the old frame counts.
    _parts->watched.erase(std::string(opened.name));
    watch(opened.name, !_parts->isEntering && std::ranges::count(SHOWS, opened.name) == 0);
}

void PlayedGame::watch(std::string_view name, bool save) {
    // try_emplace leaves an existing entry as it is, so a later call with false does not cancel a
    // picture that was asked for on opening.
    _parts->watched.try_emplace(std::string(name), Parts::Watched{ScreenCheck(engine->frameSize()), save});
}

void PlayedGame::watchAllScreens() {
    for (const ScreenRow& kind : UI_LIST())
        if (isOpen(kind.name)) watch(kind.name, false);
}

void PlayedGame::untilScreensRest() {
    // The loading view is waited for first, as others may still open behind it. The loop then ends
    // because checkRestingScreens takes each screen off the list, after 40 frames at the latest.
    if (isOpen(LOADING)) until([this] { return !isOpen(LOADING); });
    while (!_parts->watched.empty()) run(FRAME);
}

void PlayedGame::checkRestingScreens() {
    std::vector<std::string> checked;
    // Closed screens go first, for screen() below throws for a name that is not open.
    std::erase_if(_parts->watched, [&](const auto& entry) { return !isOpen(entry.first); });
    for (auto& [name, watched] : _parts->watched) {
        const BaseView& view = screen(name);
        // Any movement sets the count back to 0, so the two still frames must follow each other.
        watched.stillFrames = watched.check.moves(view.getUI()) ? 0 : watched.stillFrames + 1;
        // The frame count grows only while the screen is not yet still. At the fortieth frame the
        // second condition fails, and the screen is checked although it moves.
        if (watched.stillFrames < RESTS_AFTER && ++watched.frames < LONGEST_ENTRY) continue;
        for (const std::string& fault : watched.check.faults(view.getUI(), belongsToScene(view)))
            nx::logEvent(nx::LogLevel::LL_ERROR, fault);
        if (watched.save) _parts->unsaved.insert(name);
        // Erased after the loop, since removing an entry from the map while walking over it would
        // break the walk.
        checked.push_back(name);
    }
    for (const std::string& name : checked) _parts->watched.erase(name);
    if (!checked.empty() && engine->display() == nx::Engine::Display::NONE) engine->step(0);  // drawing may fail too
    saveRestingScreens();
}

void PlayedGame::saveRestingScreens() {
    if (FullDisk::isFull()) return;      // their pictures wait for room
    static std::set<std::string> saved;  // by all tests of this run: a picture takes long
    // With neither a folder for pictures nor a search for painting nothing would ever be done with
    // the names, so they are dropped and not gathered.
    if (_parts->unsaved.empty() || !(pictureFolder() || findsPainting())) return _parts->unsaved.clear();
    const auto isUnfinished = [&](const std::string& name) {  // the guide has no finger yet, the tabs no page
        if (name == "GuideView" || name == "GuideLinkView")
            return !shows(name, "btn_ok") || widget(name, "img_finger").getScaleX() != 1;
        const nx::Widget* page = screen(name).getUI().find("wt_page");
        // A page without children has not been filled yet. While other screens are still coming to
        // rest, its content may be among them.
        return page && (page->getChildren().empty() || !_parts->watched.empty());
    };
    const auto isCovered = [&](const std::string& name) {
        // A view inside another is judged by the outermost one, which is what the UI stacks.
        const BaseView* page = &screen(name);
        while (page->getParent()) page = page->getParent();
        const bool liesBelow = page->getUIDefineData().order <= UI_ORDER_TIP && !game->UI.isTopingUI(page->getName());
        return (isOpen(LOADING) && name != LOADING) || (liesBelow && game->UI.isDialogOpen());
    };
    // True takes the name off the list, false keeps it for the next call. Closed screens are given
    // up, covered or unfinished ones wait. What is called from here must not add to or remove from
    // unsaved, as the set is being walked.
    std::erase_if(_parts->unsaved, [&](const std::string& name) {
        if (!isOpen(name)) return true;
        if (isCovered(name) || isUnfinished(name)) return false;
        // The width is part of the key, so the same screen is taken once for each width:
        // SearchView at 1280 is kept as SearchView1280. The name is noted before saving, so later
        // tests skip it.
        if (saved.insert(name + std::to_string(engine->frameSize().width)).second) {
            save(name);
            if (findsPainting())
                findPainting(screen(name), [this] {
                    // A frame for the painting search: the server is polled and the date kept
                    // before the engine steps, and messages are exchanged after it.
                    server.poll();
                    keepDate();
                    engine->step(FRAME);
                    exchange([] { return false; });
                });
        }
        return true;
    });
}

void PlayedGame::save(const std::string& name) {
    if (!pictureFolder() || engine->display() == nx::Engine::Display::NONE) return;
    // Hints are hidden only when findScreen finds a screen for the name. For other names the
    // picture keeps whatever lies on top.
    const std::vector<nx::Widget*> hidden = findScreen(name) ? hintsBeside(name) : std::vector<nx::Widget*>();
    for (nx::Widget* hint : hidden) hint->setVisible(false);
    constexpr int ROUNDS = 2;  // some pictures are asked for only when others have come
    for (int round = 0; round < ROUNDS; ++round) {
        // The step makes the screens ask for their pictures, and finishLoading waits for them. The
        // step after the loop draws what the last round has loaded; without it the saved picture
        // could lack them.
        engine->step(0);
        engine->pictures().finishLoading();
    }
    engine->step(0);
    savePicture(*engine, name);
    for (nx::Widget* hint : hidden) hint->setVisible(true);
}

}  // namespace corvanth
