#include "platform/widget/WidgetManager.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <ranges>

#include "platform/DesignSize.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "platform/io/Files.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/ListView.h"
#include "platform/widget/ShapePictures.h"
#include "platform/widget/StrayTaps.h"
#include "platform/widget/TouchTargets.h"
#include "platform/widget/WidgetKinds.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

constexpr const char* SHAPES = "ui/kit.shapes";
constexpr float SCROLL_START = 10;  // design units a finger moves before the list follows it
constexpr float HOLD_REACH = 20;    // design units it may stray before it becomes a hold, or a tap on words
constexpr float ON_TIME = 1e-4f;    // sums of frame times fall a little short

// Holds the screens. Frees the widgets that asked for their end, once no event runs any more.
class RootWidget : public Widget {
public:
    std::vector<WidgetRef> doomed;
    int events = 0;

    void doom(WidgetRef widget) {
        doomed.push_back(std::move(widget));
        setTicking(true);
    }
    void flush() {
        if (events > 0) return;
        std::vector<WidgetRef> gone;
        gone.swap(doomed);
        for (WidgetRef& widget : gone) widget->removeFromParent();
        setTicking(false);
    }

private:
    void tick(float) override { flush(); }
    void visitChildren(const DrawContext& context) override {
        for (const NodeRef& screen : getChildren())
            if (context.renderer.beginLayer()) screen->visit(context);
    }
};

bool shown(const Node& node) {
    for (const Node* above = &node; above; above = above->getParent())
        if (!above->isVisible()) return false;
    return true;
}

}  // namespace

struct WidgetManager::Parts {
    // A widget that hears of a finger until it lifts, leaves the tree, or a list takes over.
    struct Hearer {
        WidgetRef widget;
        unsigned leftTree;
        bool enabled, done = false;
        bool gone() const { return widget->_leftTree != leftTree; }
    };
    struct Hold {
        Touch touch;  // as last seen
        float due;    // seconds to its next call
        bool on = true;
    };
    struct Press {
        int id;
        std::vector<Hearer> hearers;  // see-through ones from the top, then the one that took the touch
        bool taken = false;
        std::vector<NodeRef> around;             // a screen that its own button closes lives until the event is over
        std::vector<std::weak_ptr<Node>> lists;  // around that one, from the inside
        std::weak_ptr<Node> scrolling;
        Vec2 last{0, 0};             // where the lists have followed to
        std::weak_ptr<Node> caught;  // a moving list that it stopped
        std::optional<Hold> hold;    // when the widget that took the touch listens to holds
        bool scrolled = false, stopped = false, held = false, strayed = false;
        bool missed = false;       // it came down beside a button that it can hardly be for
        bool isOverScene = false;  // on words with nothing below them: who drags there drags the scene
        StrayTaps::Tap tap;
        bool clicks() const { return !scrolled && !stopped && !held && !strayed; }
    };

    Size design;
    float scale;
    std::shared_ptr<RootWidget> root = std::make_shared<RootWidget>();
    LayoutLoader layouts;
    GlobalEventSet global;
    std::vector<std::shared_ptr<Press>> presses;
    std::weak_ptr<Node> edited;
    Targets targets{*root};
    StrayTaps taps{*root, [this](Vec2 point) { return targets.hit(point); },
                   [this](Widget& screen, Vec2 point) { return targets.hitExactly(screen, point); }};
    Widget* clicked = nullptr;

    void began(const Touch& touch);
    void moved(Press& press, const Touch& touch);
    void leaveToScene(Press& press, const Touch& touch);
    void ended(Press& press, const Touch& touch);
    void scroll(Press& press, const Touch& touch);
    void hold(Press& press, float seconds);
    void followRedraw(Press& press);
    void pressEnter(const EditBox& box);
    void pressEnter();
    void click(Widget& button);
    EditBox* boxAfter(const EditBox& box) const;
    bool stillUnder(const Widget& widget, Vec2 point) const;
    ListView* listFor(const Press& press, Vec2 way) const;
    bool heldByOther(const Press& press, const std::weak_ptr<Node>& list) const;
    ListView* listForWheel(Widget& target, bool sideways, float onwards) const;
    void leave(Hearer& hearer, const Touch& touch);
    std::shared_ptr<Press> find(int id) const;
    TouchEvent event(Widget& widget, const Touch& touch) const {
        return {widget, touch, (touch.position - touch.start) / scale};
    }
    static Vec2 local(const Widget& widget, const Touch& touch) { return widget.toLocal(touch.position); }
    static ListView* listOf(const std::weak_ptr<Node>& node) {
        return static_cast<ListView*>(node.lock().get());  // only lists are put there
    }
};

WidgetManager::WidgetManager(Size frame) : _parts(std::make_unique<Parts>()) {
    Parts& p = *_parts;
    p.scale = uiScaleOf(frame);
    p.design = {frame.width / p.scale, frame.height / p.scale};
    p.root->setName("root");
    p.root->setAnchorPoint({0, 0});
    p.root->setSize(p.design);
    p.root->setScale(p.scale);
    if (const auto shapes = Engine::get().files().read(SHAPES))
        Engine::get().pictures().addSource(std::make_shared<ShapePictures>(SHAPES, *shapes));
}

WidgetManager::~WidgetManager() = default;

Widget& WidgetManager::getRootWidget() { return *_parts->root; }
float WidgetManager::getUIScale() const { return _parts->scale; }
Size WidgetManager::getAdjustDesignSize() const { return _parts->design; }
WidgetManager::GlobalEventSet& WidgetManager::globalEvents() { return _parts->global; }
Widget* WidgetManager::clicked() const { return _parts->clicked; }
bool WidgetManager::isClickBlind() const { return _parts->clicked && _parts->taps.isBlind(); }
void WidgetManager::setHitBorder(float designUnits) { _parts->targets.setBorder(designUnits); }
LayoutLoader& WidgetManager::layouts() { return _parts->layouts; }

WidgetRef WidgetManager::createChild(Widget& parent, std::string_view name, std::string_view kind) {
    WidgetRef widget = makeWidget(kind);
    widget->setName(std::string(name));
    parent.addChild(widget);
    return widget;
}

WidgetRef WidgetManager::loadLayout(std::string_view file, bool withMaster) {
    return _parts->layouts.load(file, withMaster);
}

void WidgetManager::destroyLater(WidgetRef widget) { _parts->root->doom(std::move(widget)); }

std::vector<Widget*> WidgetManager::widgetsAt(Vec2 pixels) const {
    std::vector<Widget*> hearers;
    if (Widget* target = _parts->targets.hit(pixels, hearers)) hearers.push_back(target);
    return hearers;
}

std::shared_ptr<WidgetManager::Parts::Press> WidgetManager::Parts::find(int id) const {
    for (auto& press : presses)
        if (press->id == id) return press;
    return nullptr;
}

// ---- Gestures

std::vector<Touch> WidgetManager::dispatch(TouchPhase phase, std::span<const Touch> touches, std::vector<Touch>& late) {
    Parts& p = *_parts;
    std::vector<Touch> left;
    const auto root = p.root;
    ++root->events;
    for (const Touch& touch : touches) {
        if (phase == TouchPhase::BEGAN) p.began(touch);
        const auto press = p.find(touch.id);
        const bool isTaken = press && press->taken;
        if (press && phase == TouchPhase::MOVED) p.moved(*press, touch);
        if (isTaken && !press->taken) late.push_back(touch);
        if (!press || !press->taken) left.push_back(touch);
        if (!press) continue;
        if (phase == TouchPhase::ENDED) {
            std::erase(p.presses, press);
            p.ended(*press, touch);
        }
    }
    // Two fingers zoom the scene, also where one of them rests on words.
    if (phase == TouchPhase::BEGAN && !std::ranges::all_of(p.presses, &Parts::Press::taken))
        for (const auto& press : p.presses) {
            if (!press->isOverScene || press->scrolled) continue;
            late.push_back({press->id, press->last, press->last, press->last});
            p.leaveToScene(*press, late.back());
        }
    --root->events;
    root->flush();
    return left;
}

void WidgetManager::Parts::began(const Touch& touch) {
    if (auto former = find(touch.id)) {  // its end got lost
        std::erase(presses, former);
        for (Hearer& hearer : former->hearers) leave(hearer, touch);
    }
    std::vector<Widget*> through;
    Widget* target = targets.hit(touch.position, through);
    // The old text must be done before anything else hears of the tap; that may have changed the screen.
    if (auto box = edited.lock(); box && box.get() != target) {
        static_cast<EditBox*>(box.get())->endEditing();
        through.clear();
        target = targets.hit(touch.position, through);
    }
    auto press = std::make_shared<Press>();
    press->id = touch.id;
    taps.look();
    press->strayed = taps.isSecondHalf(touch.position);
    press->taken = target || press->strayed;
    if (press->strayed) {
        through.clear();
        target = nullptr;
    }
    press->last = touch.position;
    press->missed = target && !Targets::isOn(*target, touch.position) && taps.misses(*target, touch.position);
    if (press->missed) target = Targets::hitExactly(*root, touch.position);
    press->isOverScene = target && !Targets::hitExactly(*root, touch.position, false);
    press->tap = taps.begin(target, touch.position);
    if (target) through.push_back(target);
    for (Widget* widget : through)
        press->hearers.push_back({std::static_pointer_cast<Widget>(widget->shared_from_this()), widget->_leftTree,
                                  widget->_enabled, !widget->_enabled});
    for (Node* node = target; node; node = node->getParent()) {
        press->around.push_back(node->shared_from_this());
        auto* list = dynamic_cast<ListView*>(node);
        if (!list) continue;
        press->lists.push_back(list->weak_from_this());
        if (press->stopped || !list->scrollsNow() || !list->stopMoving()) continue;
        press->stopped = true;
        press->caught = press->lists.back();
        list->beginDrag();  // so that it comes to rest where it should once the finger goes
    }
    if (target && target->answersHolds() && !press->stopped) press->hold = Hold{touch, target->_holdDelay};
    presses.push_back(press);
    for (Hearer& hearer : press->hearers) {
        if (!hearer.enabled) continue;
        Widget& widget = *hearer.widget;
        widget.touched(TouchPhase::BEGAN, local(widget, touch));
        global.TouchBegan(event(widget, touch));
        widget.TouchBegan(event(widget, touch));
    }
}

void WidgetManager::Parts::moved(Press& press, const Touch& touch) {
    const Vec2 way = (touch.position - touch.start) / scale;
    const bool isDrag = !press.held && std::hypot(way.x, way.y) > HOLD_REACH;
    if (press.hold) {
        press.hold->touch = touch;
        if (isDrag) press.hold->on = false;
    }
    for (Hearer& hearer : press.hearers) {
        if (hearer.done || hearer.gone()) continue;
        Widget& widget = *hearer.widget;
        widget.touched(TouchPhase::MOVED, local(widget, touch));
        widget.TouchMoved(event(widget, touch));
    }
    if (press.taken && !press.lists.empty()) scroll(press, touch);
    if (isDrag && press.isOverScene && !press.scrolled) leaveToScene(press, touch);
}

void WidgetManager::Parts::leaveToScene(Press& press, const Touch& touch) {
    leave(press.hearers.back(), touch);
    press.taken = false;
    press.scrolled = true;
}

// The innermost list that goes the finger's way and still has something to show there; one at its end leaves the finger
// to the list around it.
ListView* WidgetManager::Parts::listFor(const Press& press, Vec2 way) const {
    const bool sideways = std::abs(way.x) > std::abs(way.y);
    const bool onwards = sideways ? way.x < 0 : way.y > 0;
    ListView* atItsEnd = nullptr;
    for (auto& node : press.lists) {
        auto* list = listOf(node);
        if (!list || !list->scrollsNow() || list->isHorizontal() != sideways || heldByOther(press, node)) continue;
        if (onwards ? list->getOffset() < list->maxOffset() : list->getOffset() > 0) return list;
        if (!atItsEnd && (!sideways || list->maxOffset() > 0)) atItsEnd = list;
    }
    return atItsEnd;
}

// A second finger on a list does not pull it along as well.
bool WidgetManager::Parts::heldByOther(const Press& press, const std::weak_ptr<Node>& list) const {
    return std::any_of(presses.begin(), presses.end(), [&](const auto& other) {
        return other.get() != &press && !other->scrolling.expired() && other->scrolling.lock() == list.lock();
    });
}

void WidgetManager::Parts::scroll(Press& press, const Touch& touch) {
    const Hearer& target = press.hearers.back();
    if (target.widget->keepsGesture() && !target.gone() && target.enabled) return;
    auto* list = listOf(press.scrolling);
    if (list && !list->scrollsNow()) {  // switched off while it moved
        list->letGo();
        press.scrolling.reset();
        list = nullptr;
        press.last = touch.previous;
    }
    Vec2 way = (touch.position - press.last) / scale;
    if (!list) {
        if (std::hypot(way.x, way.y) < SCROLL_START && !press.scrolled) return;
        list = listFor(press, touch.position - touch.start);
        if (!list) return;
        if (auto* caught = listOf(press.caught); caught && caught != list) caught->endDrag();
        press.caught.reset();
        press.scrolling = list->weak_from_this();
        list->beginDrag();
        way = touch.delta() / scale;          // what it took to make sure is not made up for
        if (dynamic_cast<PageView*>(list)) {  // but a page stays under the finger
            list->drag(std::clamp((touch.start.x - touch.previous.x) / scale, -SCROLL_START, SCROLL_START));
            list->beginDrag();
        }
        press.scrolled = true;
        Hearer& hearer = press.hearers.back();
        if (hearer.widget.get() != list) leave(hearer, touch);
    }
    press.last = touch.position;
    list->drag(list->isHorizontal() ? -way.x : way.y);
}

bool WidgetManager::turnWheel(const Wheel& wheel) {
    Parts& p = *_parts;
    if (!p.presses.empty()) return true;  // a finger is at it
    Widget* target = p.targets.hitExactly(*p.root, wheel.at, false);
    if (!target) return false;
    const auto root = p.root;
    ++root->events;
    const bool sideways = std::abs(wheel.notches.x) > std::abs(wheel.notches.y);
    const float onwards = sideways ? wheel.notches.x : -wheel.notches.y;
    if (ListView* list = p.listForWheel(*target, sideways, onwards)) {
        const NodeRef alive = list->shared_from_this();
        const StrayTaps::Tap tap = p.taps.begin(target, wheel.at);  // its row may be gone afterwards
        list->roll(onwards);
        p.taps.endScroll(tap);
    }
    --root->events;
    root->flush();
    return true;
}

// As for a finger that goes the other way. Most mice turn up and down only, so a row takes that where nothing else
// would; pages do not, or they would turn at the end of a list.
ListView* WidgetManager::Parts::listForWheel(Widget& target, bool sideways, float onwards) const {
    Press press;
    for (Node* node = &target; node; node = node->getParent())
        if (auto* list = dynamic_cast<ListView*>(node)) press.lists.push_back(list->weak_from_this());
    ListView* list = listFor(press, sideways ? Vec2{-onwards, 0} : Vec2{0, onwards});
    if (sideways || (list && list->maxOffset() > 0)) return list;
    ListView* row = listFor(press, {-onwards, 0});
    return row && !dynamic_cast<PageView*>(row) ? row : list;
}

void WidgetManager::Parts::leave(Hearer& hearer, const Touch& touch) {
    if (std::exchange(hearer.done, true)) return;
    Widget& widget = *hearer.widget;
    widget.touched(TouchPhase::ENDED, local(widget, touch));
    global.TouchLeaved(event(widget, touch));
    widget.TouchLeaved(event(widget, touch));
}

void WidgetManager::Parts::ended(Press& press, const Touch& touch) {
    if (press.strayed) taps.endStray();
    const Vec2 way = (touch.position - touch.start) / scale;
    const bool isDrag = std::hypot(way.x, way.y) > StrayTaps::REACH;
    if (press.scrolled && isDrag) taps.endScroll(press.tap);
    if (press.clicks() && press.missed) {
        taps.endStray();
        if (!isDrag) global.Missed();
    } else if (press.clicks()) {
        const Widget* target = press.taken ? press.hearers.back().widget.get() : nullptr;
        taps.end(press.tap, target, !target || target->answersTaps());
    }
    if (press.hold) followRedraw(press);
    for (auto& held : {press.scrolling, press.caught})
        if (auto* list = listOf(held)) list->endDrag();
    for (Hearer& hearer : press.hearers) {
        Widget& widget = *hearer.widget;
        const bool inside = !hearer.gone() && shown(widget) && targets.isNear(widget, touch.position);
        if (!hearer.enabled) {
            if (inside && press.clicks() && !widget._enabled) widget.DisabledClicked(widget);
            continue;
        }
        if (hearer.done) continue;
        if (!inside) {
            leave(hearer, touch);
            continue;
        }
        hearer.done = true;
        widget.touched(TouchPhase::ENDED, local(widget, touch));
        global.TouchEnded(event(widget, touch));
        widget.TouchEnded(event(widget, touch));
        if (!press.clicks() || hearer.gone() || !widget._enabled) continue;
        widget.clickedAt(local(widget, touch));
        global.Clicked(widget);
        clicked = &widget;
        widget.Clicked(widget);
        clicked = nullptr;
    }
}

// ---- Holds

void WidgetManager::step(float seconds) {
    Parts& p = *_parts;
    p.taps.pass(seconds);
    if (p.presses.empty()) return;
    const auto root = p.root;
    ++root->events;
    for (const auto& press : std::vector(p.presses))
        if (press->hold) p.hold(*press, seconds);
    --root->events;
    root->flush();
}

void WidgetManager::Parts::hold(Press& press, float seconds) {
    followRedraw(press);
    Hold& hold = *press.hold;
    const Hearer& hearer = press.hearers.back();
    hold.due -= seconds;
    if (!hold.on || hearer.done || hold.due > ON_TIME) return;
    const WidgetRef widget = hearer.widget;
    hold.on = widget->_enabled && widget->answersHolds() && stillUnder(*widget, hold.touch.position);
    if (!hold.on) return;
    hold.due = std::max(0.f, hold.due + widget->_holdInterval);  // a slow frame is not made up for by a burst
    hold.on = widget->HoldRepeated.connected();
    if (!std::exchange(press.held, true)) widget->LongPressed(*widget);
    widget->HoldRepeated(*widget);
}

// What a hold does often redraws the very widget that is held: its namesake under the finger takes the touch over.
void WidgetManager::Parts::followRedraw(Press& press) {
    Hearer& hearer = press.hearers.back();
    if (hearer.done || !hearer.gone()) return;
    Widget* heir = targets.hit(press.hold->touch.position);
    if (!heir || !heir->answersHolds() || heir->getName() != hearer.widget->getName())
        return leave(hearer, press.hold->touch);
    press.around.push_back(hearer.widget);
    hearer = {std::static_pointer_cast<Widget>(heir->shared_from_this()), heir->_leftTree, true};
}

// Not once the finger has slid off, or a dialog has opened over it.
bool WidgetManager::Parts::stillUnder(const Widget& widget, Vec2 point) const {
    if (!shown(widget) || !targets.isNear(widget, point)) return false;
    const Widget* top = targets.hit(point);
    for (const Node* node = &widget; node; node = node->getParent())  // a pressed button shrinks from under the finger
        if (node == top) return true;
    return !top;
}

// ---- Typing

EditBox* WidgetManager::edited() const { return static_cast<EditBox*>(_parts->edited.lock().get()); }

void WidgetManager::edit(EditBox* box) {
    const NodeRef former = _parts->edited.lock();
    if (former.get() == box) return;
    const NodeRef next = box ? box->shared_from_this() : nullptr;
    _parts->edited = next;
    if (former) static_cast<EditBox*>(former.get())->setEditing(false);
    if (next && _parts->edited.lock() == next) box->setEditing(true);
}

void WidgetManager::type(std::string_view text) {
    const NodeRef alive = _parts->edited.lock();
    EditBox* box = edited();
    if (!box) return text == "\n" ? _parts->pressEnter() : void();
    const bool isKey = text == "\n" || text == "\t";
    if (isKey && box->isComposing()) return;  // then it is the input method's
    if (text == "\t") return edit(_parts->boxAfter(*box));
    if (text != "\n" || box->isMultiline()) return box->insert(text);
    edit(nullptr);
    _parts->pressEnter(*box);
}

// A box may name the button that its return key presses: the nearest one of that name.
void WidgetManager::Parts::pressEnter(const EditBox& box) {
    const std::string& name = box.getParam("enter");
    Widget* button = nullptr;
    for (Widget* around = box.getParentWidget(); !name.empty() && around && !button; around = around->getParentWidget())
        button = around->find(name);
    if (button && shown(*button)) click(*button);
}

// So may a page, for while nobody types. A dialog over it keeps the key from it as it does a finger.
void WidgetManager::Parts::pressEnter() {
    for (const NodeRef& child : root->getChildren()) {
        const auto* page = dynamic_cast<Widget*>(child.get());
        const std::string& name = page ? page->getParam("enter") : std::string();
        Widget* button = name.empty() ? nullptr : page->find(name);
        if (button && targets.hit(button->toWorld({button->getWidth() / 2, button->getHeight() / 2})) == button)
            return click(*button);
    }
}

void WidgetManager::Parts::click(Widget& button) {
    const NodeRef alive = button.shared_from_this();
    if (!button._enabled) return button.DisabledClicked(button);
    global.Clicked(button);
    button.Clicked(button);
}

// In the order of the page, and from its last box on to the first. What no finger could reach is left out: the page
// beside a window, a row out of sight.
EditBox* WidgetManager::Parts::boxAfter(const EditBox& box) const {
    const Node* page = &box;
    while (page->getParent() && page->getParent() != root.get()) page = page->getParent();
    const auto isReached = [this](const EditBox& one) {
        constexpr float PLACES[] = {0.5f, 0.05f, 0.95f};  // a row may be cut off at either end
        return std::ranges::any_of(PLACES, [&](float up) {
            const Vec2 at = one.toWorld({one.getWidth() / 2, one.getHeight() * up});
            return root->containsScreenPoint(at) && targets.hit(at) == &one;
        });
    };
    std::vector<EditBox*> boxes;
    const auto collect = [&](const auto& self, const Node& in) -> void {
        for (const NodeRef& child : in.getChildren()) {
            if (!child->isVisible()) continue;
            auto* found = dynamic_cast<EditBox*>(child.get());
            if (found && found->_enabled && (found == &box || isReached(*found))) boxes.push_back(found);
            self(self, *child);
        }
    };
    collect(collect, *page);
    const auto here = std::ranges::find(boxes, &box);
    if (here == boxes.end()) return nullptr;
    return here + 1 == boxes.end() ? boxes.front() : here[1];
}

void WidgetManager::compose(std::string_view unfinished) {
    if (EditBox* box = edited()) box->compose(unfinished);
}

void WidgetManager::press(TextKey key, bool selects, bool byWord) {
    const NodeRef alive = _parts->edited.lock();
    if (EditBox* box = edited()) box->press(key, selects, byWord);
}

}  // namespace nx
