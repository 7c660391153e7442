// PlayedGame: what a player does with his finger.
#include <algorithm>
#include <cmath>

#include "package/common/tips/view/TipsMessageView.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/ListView.h"
#include "tests/game/played/PlayedGameParts.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

// AFTER_ANSWER follows a button in a question, CAMERA_TIME goes before and after a tap on a
// building, and LOOK is the pause when another button appears within FINGER of the last tap.
constexpr float AFTER_GESTURE = 0.05f, AFTER_ANSWER = 0.15f, CAMERA_TIME = 0.6f, LOOK = 1;  // seconds
constexpr float FINGER = 50;                                                                // design units

// A node lies in itself: the walk stops at once when both are the same. A null inner gives false.
bool liesIn(const nx::Node* inner, const nx::Node* outer) {
    while (inner && inner != outer) inner = inner->getParent();
    return inner != nullptr;
}

// Goes from the innermost list outwards and measures the target again in each, since an inner list
// may just have moved it. A list moves only if the target's middle is outside its view, and then
// brings it to the centre.
void scrollIntoSight(const nx::Widget& target) {
    for (nx::Widget* above = target.getParentWidget(); above; above = above->getParentWidget()) {
        auto* list = dynamic_cast<nx::ListView*>(above);
        if (!list || !list->isScrollEnabled()) continue;
        const nx::Vec2 at = list->toLocal(middleOf(target));
        const nx::Size view = list->getSize();
        // The two axes have opposite signs. With a view 400 wide and the target at x 500, the
        // offset grows by 500 - 200 = 300 and the content moves left. With a view 400 high and the
        // target at y -100, it grows by 100 + 200 = 300 and the content moves up.
        if (at.x <= 0 || at.x >= view.width) list->setOffset(list->getOffset() + at.x - view.width / 2);
        if (at.y <= 0 || at.y >= view.height) list->setOffset(list->getOffset() - at.y + view.height / 2);
    }
}

// Climbs to the node directly below the root. The root itself and null come back unchanged.
const nx::Node* pageOf(const nx::Node* node) {
    while (node && node->getParent() && node->getParent()->getParent()) node = node->getParent();
    return node;
}

// Searches the last child first and the children before the parent, so among equal captions the
// later one wins. The words must be the label's whole text, and the label or something around it,
// below the UI, must take touches.
const nx::Widget* findCaption(const nx::Widget& in, std::string_view words) {
    const auto children = shownChildren(in);
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const nx::Widget* found = findCaption(**child, words)) return found;
    if (!dynamic_cast<const nx::Label*>(&in) || shownTexts(in) != std::vector{std::string(words)}) return nullptr;
    for (const nx::Widget* above = &in; above && above->getTypeName() != "UI"; above = above->getParentWidget())
        if (above->isTouchEnabled()) return &in;
    return nullptr;
}

}  // namespace

// Where the finger comes down. A widget that takes no touches itself stands for the one around it.
nx::Vec2 PlayedGame::reach(const nx::Widget& target) {
    // Frames are run below, and news in them may remove the widget from its screen; this reference
    // keeps it alive. The path is taken now, while the widget still has its parents, for the
    // messages of the exceptions.
    const auto kept = target.shared_from_this();
    const std::string path = pathOf(target);
    hear();
    untilScreensRest();
    if (!isShown(target)) throw std::runtime_error(path + " does not show");
    scrollIntoSight(target);
    if (const BaseView* box = asking(); box && liesIn(&target, &box->getUI())) run(Parts::TAPS_APART);  // it is read
    while (!_parts->mayTap()) run(FRAME);
    // Where something else has come under his finger, a player looks first.
    const nx::Vec2 way = (middleOf(target) - _parts->tapped) / engine->widgets().getUIScale();
    // The same button is known by its page and its name. Repeated taps on it are not slowed down.
    // A page that has since been destroyed gives null here and counts as another.
    const bool isOther = pageOf(&target) != _parts->page.lock().get() || target.getName() != _parts->button;
    // Pixels were divided by the scale because FINGER is in design units: at scale 2, 80 pixels
    // are 40 units and so within reach of the last tap.
    if (std::hypot(way.x, way.y) < FINGER && isOther) run(LOOK);
    // Measured again, for scrolling and waiting may have moved the target.
    const nx::Vec2 at = middleOf(target);
    const nx::Size window = engine->frameSize();
    if (!nx::Rect{0, 0, window.width, window.height}.contains(at))
        throw std::runtime_error(path + " is off the screen");
    const std::vector<nx::Widget*> hearers = engine->widgets().widgetsAt(at);
    // A hearer counts if it lies in the target, if it is a checkbox next to the target under the
    // same parent, or if the target takes no touches and lies inside it. The UI as a whole never
    // counts as the widget around a target.
    const auto stands = [&](const nx::Widget* hearer) {
        const bool isBoxOfWords =
            dynamic_cast<const nx::Checkbox*>(hearer) && hearer->getParent() == target.getParent();
        return liesIn(hearer, &target) || isBoxOfWords ||
               (!target.isTouchEnabled() && liesIn(&target, hearer) && hearer->getTypeName() != "UI");
    };
    if (std::ranges::none_of(hearers, stands)) {
        // The topmost hearer is named as cover only if the target does not lie inside it. With no
        // hearer, or only ones around the target, the target itself is said to take no touches.
        const bool isCovered = !hearers.empty() && !liesIn(&target, hearers.back());
        throw std::runtime_error(path +
                                 (isCovered ? " is covered by " + pathOf(*hearers.back()) : " takes no touches"));
    }
    // Cleared after all waiting, so that lastToast tells what this gesture brought and nothing
    // earlier.
    _parts->toast.clear();
    return at;
}

// What the gesture has changed in the screens over the main one is checked again.
void PlayedGame::finishGesture() {
    _parts->sinceGesture = 0;
    run(AFTER_GESTURE);
    // Dialogs and above are watched again when on top, without a picture. A screen that the
    // gesture has just opened keeps its running watch, with its wish for a picture.
    for (const ScreenRow& kind : UI_LIST())
        if (kind.order >= UI_ORDER_DIALOG && game->UI.isTopingUI(kind.name)) watch(kind.name, false);
}

void PlayedGame::tap(const nx::Widget& target) { tapAt(reach(target)); }

void PlayedGame::tap(const nx::Widget& in, std::string_view path) { tap(anyWidget(in, path)); }

void PlayedGame::tap(std::string_view in, std::string_view path) {
    // The widget is looked up only once the screens rest, for news or an opening screen may still
    // bring it.
    hear();
    untilScreensRest();
    tap(widget(in, path));
}

void PlayedGame::tapText(std::string_view in, std::string_view words) {
    hear();
    untilScreensRest();
    const nx::Widget* caption = findCaption(screen(in).getUI(), words);
    if (!caption) throw std::runtime_error("nothing to tap in " + std::string(in) + " says " + std::string(words));
    tap(*caption);
}

void PlayedGame::tapAt(nx::Vec2 pixels) {
    while (!_parts->mayTap()) run(FRAME);
    _parts->toast.clear();
    const std::vector<nx::Widget*> hearers = engine->widgets().widgetsAt(pixels);
    _parts->tapped = pixels;
    _parts->page.reset();
    _parts->button.clear();
    if (!hearers.empty()) {
        // Noted before the tap is played, since the tap may close the page or destroy the button.
        // Where nothing hears the tap both stay empty, and the next target counts as another.
        _parts->page = pageOf(hearers.back())->weak_from_this();
        _parts->button = hearers.back()->getName();
    }
    engine->tap(pixels);
    finishGesture();
}

void PlayedGame::tapBeside() {
    untilScreensRest();
    // Two pixels from the left edge, at four fifths of the height. It bypasses reach, so nothing
    // checks what lies there.
    tapAt({2, engine->frameSize().height * 0.8f});
}

void PlayedGame::hold(const nx::Widget& target, float seconds, const std::function<void()>& beforeLifting) {
    const nx::Vec2 at = reach(target);
    engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
    run(seconds);
    // Called with the finger still down, for what shows only during the hold.
    if (beforeLifting) beforeLifting();
    engine->touch(nx::TouchPhase::ENDED, {{0, at}});
    finishGesture();
}

void PlayedGame::drag(const nx::Widget& target, nx::Vec2 by, float seconds) {
    const nx::Vec2 from = reach(target);
    // The way is given in design units and the touches in pixels: at scale 2, a drag by 100 moves
    // 200 pixels.
    dragAt(from, from + by * engine->widgets().getUIScale(), seconds);
}

void PlayedGame::dragAt(nx::Vec2 from, nx::Vec2 to, float seconds) {
    while (!_parts->mayTap()) run(FRAME);
    _parts->toast.clear();
    // Rounded so that a float a hair below a whole number does not lose a frame. At least one
    // step, so that even a drag of no duration sends a MOVED that reaches the end point.
    const int steps = std::max(1, static_cast<int>(std::lround(seconds / FRAME)));
    engine->touch(nx::TouchPhase::BEGAN, {{0, from}});
    for (int step = 1; step <= steps; ++step) {
        frame();
        engine->touch(nx::TouchPhase::MOVED, {{0, from + (to - from) * (static_cast<float>(step) / steps)}});
    }
    engine->touch(nx::TouchPhase::ENDED, {{0, to}});
    finishGesture();
}

void PlayedGame::slide(const nx::Widget& slider, float share) {
    const nx::Vec2 from = reach(slider);
    // The share runs from 0 at the left end to 1 at the right: 0.25 of a slider 200 wide is x 50.
    // The finger starts from the slider's middle, wherever the knob stands.
    dragAt(from, slider.toWorld({slider.getWidth() * share, slider.getHeight() / 2}), 0.1f);
}

void PlayedGame::type(const nx::Widget& box, std::string_view words) {
    tap(box);
    nx::WidgetManager& widgets = engine->widgets();
    if (!widgets.edited()) throw std::runtime_error(pathOf(box) + " takes no typing");
    // Selects and deletes what the box held, so the words replace the old text.
    widgets.press(nx::TextKey::ALL);
    widgets.press(nx::TextKey::BACKSPACE);
    engine->type(words);
    // Asked for again, because typing may itself have ended the editing. Ending it is what makes a
    // box take over or correct its value.
    if (nx::EditBox* edited = widgets.edited()) edited->endEditing();
    finishGesture();
}

void PlayedGame::type(std::string_view in, std::string_view box, std::string_view words) {
    type(widget(in, box), words);
}

void PlayedGame::answer(std::string_view button) {
    // The question may come with an answer from the server, so messages are heard before it is
    // looked for. Without one the exception quotes the last toast, which may tell why.
    hear();
    const BaseView* box = asking();
    if (!box) throw std::runtime_error("no question is open; the last toast: " + _parts->toast);
    tap(box->getUI(), button);
    run(AFTER_ANSWER);
}

void PlayedGame::confirm() { answer("btn_ok"); }

void PlayedGame::decline() { answer("btn_cancel"); }

void PlayedGame::back() {
    untilScreensRest();
    _parts->toast.clear();
    // A key has no place on the screen, so neither reach nor the pause between taps applies.
    engine->key(nx::Key::BACK);
    finishGesture();
}

int PlayedGame::landOf(int buildType) {
    if (const CityBuildBaseVo* building = model<BuildModel>().getBuildVoByBuildType(buildType))
        return building->getLandId();
    throw std::runtime_error("the city has no building of type " + std::to_string(buildType));
}

void PlayedGame::tapBuilding(int land) {
    run(CAMERA_TIME);  // it may still be on its way back from the last one
    const CityBuildBaseVo* building = model<BuildModel>().getBuildVo(land);
    if (!building) throw std::runtime_error("the city has no plot " + std::to_string(land));
    auto& scene = ctrl<SceneController>();
    // Options left open by an earlier tap could lie over the plot.
    scene.hideBuildOpt();
    scene.mainCityFlashToBuildByLandId(land);
    run(AFTER_GESTURE);
    // Asked for after the camera has been sent to the plot, since the point on the screen depends
    // on where the camera stands.
    const nx::Vec2 at = scene.getScreenPtByScenePt({building->getPositionX(), building->getPositionY()});
    // The plot belongs to the scene and is no widget, so reach cannot check it. Any widget at the
    // point that does not let touches through would take the tap.
    for (const nx::Widget* hearer : engine->widgets().widgetsAt(at))
        if (!hearer->isTouchThrough())
            throw std::runtime_error("plot " + std::to_string(land) + " is covered by " + pathOf(*hearer));
    tapAt(at);
    run(CAMERA_TIME);
}

void PlayedGame::tapBuilding(int land, int option) {
    tapBuilding(land);
    auto& ring = static_cast<MainCityUIView&>(screen("MainCityUIView"));
    // The first tap has waited for the camera, so the ring stands by now. A missing option throws
    // with the texts of the ring.
    const nx::Widget* button = ring.getBtn(option);
    if (!button) throw std::runtime_error("no option " + std::to_string(option) + " among " + text(ring.getUI()));
    tap(*button);
    run(CAMERA_TIME);
}

}  // namespace corvanth
