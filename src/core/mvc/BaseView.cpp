/*
 * Carries a screen from its layout to its end. setUp builds the widgets once; after that the
 * screen goes through openings and may rest in the cache between them. The shared _opening decides
 * what is accepted: without it no timer starts and a question throws, and endOpening drops it
 * along with timers, listeners and countdowns. Screens inside this one are held as plain pointers,
 * and showing, hiding and caching are passed down to them. A prop panel borrows a widget of the
 * layout and later puts it back.
 */
#include "core/mvc/BaseView.h"

#include <stdexcept>

#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseController.h"
#include "platform/Engine.h"
#include "platform/device/Device.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int PROP_PANEL_ORDER = 9999;

nx::Widget& rootWidget() { return nx::Engine::get().widgets().getRootWidget(); }

// A box tells when it leaves the screen in the middle of typing. Fingers on the page still have to be heard as they
// lift: hints go with them.
void silenceTyping(const nx::Widget& page) {
    nx::EditBox* box = nx::Engine::get().widgets().edited();
    // Walks up from the edited box, so typing outside this page goes on undisturbed; with no box
    // the loop does not run.
    for (const nx::Widget* around = box; around; around = around->getParentWidget())
        if (around == &page) return box->forgetHandlers();
}

}  // namespace

BaseView::BaseView() = default;

BaseView::~BaseView() {
    // Without a row setUp never ran, and the name and controller below cannot be read.
    if (!_row) return;
    if (BaseController* controller = getController()) controller->removeView(getName(), *this);
    removeFromParent();
    // A child still listed would reach into this freed list from its own destructor, so it is cut
    // loose here.
    for (BaseView* child : _childrenList) child->_parent = nullptr;
    clearAllTimer();
    unBindAllEvents();
    if (_ui) leaveTree();
}

// The row comes first because the name and the controller are read from it, and the layout comes
// before the parent because addToParent places _ui. The opening begins ahead of initData and
// initUI, so that timers set there are accepted; in bindAllEvents they would still return 0.
void BaseView::setUp(const ScreenRow& row, BaseView* parent) {
    _row = &row;
    if (BaseController* controller = getController()) controller->addView(getName(), *this);
    loadUI(row.layout);
    addToParent(parent);
    bindAllEvents();
    beginOpening();
    refreshScreenBorders();
    initData();
    initUI();
}

void BaseView::beginOpening() {
    // A further call before endOpening keeps the same opening, so the handlers are not added
    // twice.
    if (_opening) return;
    _opening = std::make_shared<bool>();
    addAllGlobalEventHandler();
}

void BaseView::endOpening() {
    _opening.reset();
    stopListening();
    clearAllTimer();
    stopCountdowns();
    nx::forgetPlaces(*_ui);  // a list may go on where it was only as long as its page stays open
}

void BaseView::loadUI(std::string_view layout) {
    _ui = std::dynamic_pointer_cast<nx::UI>(nx::Engine::get().widgets().createChild(rootWidget(), getName(), "UI"));
    _root = _ui.get();
    if (_row->disableMasterUI) _ui->setMasterUIEnabled(false);
    _ui->setVisible(false);
    _ui->load(layout);
    _ui->adapScreenSize();
    if (_row->style == UIStyle::NONE) {
        _ui->setTouchThrough(true);
        return;
    }
    _ui->setTouchEnabled(true);
    if (!isProp() && !isModal2() && !isTouchClose()) return;
    bindEvent(_ui.get(), &nx::Widget::Clicked, [this] {
        // The flag is read at the tap and not at the binding, so setMustAnswer works whenever it
        // is called.
        if (!_mustAnswer) doPropClose();
    });
}

BaseController* BaseView::getController() const { return _row->ctrl ? detail::findController(*_row->ctrl) : nullptr; }
int BaseView::getOrder() const { return _ui->getOrder(); }
void BaseView::setOrder(int order) { _ui->setOrder(order); }
void BaseView::closeUI() { Game->UI.closeUI(getName()); }

void BaseView::setMaskColor(nx::ColourValue color, bool enabled) {
    _ui->setMaskColor(color);
    _ui->setMaskEnabled(enabled);
}

void BaseView::addToParent(BaseView* parent) {
    _parent = parent;
    if (!parent) return;
    nx::Widget& area = parent->getChildArea();
    area.addChild(_ui, _ui->getOrder());
    _ui->setInheritScale(false);
    _ui->setSize(area.getSize());
    parent->_childrenList.push_back(this);
}

void BaseView::removeFromParent() {
    if (_parent) std::erase(_parent->_childrenList, this);
    _parent = nullptr;
}

void BaseView::showUI() {
    _isShow = true;
    _ui->setAlpha(1);
    _ui->setVisible(true);
    for (BaseView* child : _childrenList) child->showUI();
}

void BaseView::hideUI() {
    _isShow = false;
    _ui->setVisible(false);
    for (BaseView* child : _childrenList) child->hideUI();
}

void BaseView::leaveTree() {
    // Must come before the removal, which would otherwise set off the box's handlers.
    silenceTyping(*_ui);
    _ui->removeFromParent();
}

void BaseView::enterCache() {
    for (BaseView* child : _childrenList) child->enterCache();
    if (BaseController* controller = getController()) controller->removeView(getName(), *this);
    if (_cached) return;
    _cached = true;
    _ui->removeFromParent(false);  // off the tree it neither updates nor goes with its parent's widgets
}

void BaseView::leaveCache() {
    if (!_parent) {
        rootWidget().addChild(_ui, _ui->getOrder());
        _ui->setInheritScale(true);
        _ui->adapScreenSize();
    }
    for (BaseView* child : _childrenList) child->leaveCache();
    if (BaseController* controller = getController()) controller->addView(getName(), *this);
    _cached = false;
}

void BaseView::enableUpdate(bool enable) {
    if (enable == _updateEnabled) return;
    _updateEnabled = enable;
    _ui->setUpdate(enable ? [this](float seconds) { onUpdate(seconds); } : std::function<void(float)>());
}

void BaseView::remember(const void* signal, nx::Connection connection) {
    // Widgets go without telling; their connections are swept out now and then.
    constexpr std::size_t MANY = 64;
    // With the default load factor of 1, a table with as many entries as buckets grows at the next
    // new signal, so the sweep comes just before growth and not at every binding. At 63 entries it
    // does not run.
    if (_uiEventList.size() >= MANY && _uiEventList.size() == _uiEventList.bucket_count())
        std::erase_if(_uiEventList, [](const auto& event) { return !event.second.connected(); });
    _uiEventList[signal] = std::move(connection);
}

void BaseView::unBindAllEvents() {
    for (auto& [signal, connection] : _uiEventList) connection.disconnect();
    _uiEventList.clear();
}

unsigned BaseView::after(float seconds, TimerCall call) {
    if (!_opening) return 0;
    // The callback needs an id that delayCallback returns only after taking the callback, so both
    // share one number that is filled in afterwards.
    const auto id = std::make_shared<unsigned>();
    *id = Game->Timer.delayCallback(seconds, [this, id, call = std::move(call)](float waited) {
        // Off the list before the call: if the call ends the opening, clearAllTimer no longer
        // meets an id that has fired.
        std::erase(_timerList, *id);
        call(waited);
    });
    _timerList.push_back(*id);
    return *id;
}

unsigned BaseView::setTimer(float interval, TimerCall call) {
    if (!_opening) return 0;
    _timerList.push_back(Game->Timer.setTimer(interval, std::move(call)));
    return _timerList.back();
}

void BaseView::killTimer(unsigned id) {
    if (std::erase(_timerList, id)) Game->Timer.killTimer(id);
}

void BaseView::clearAllTimer() {
    for (unsigned id : _timerList) Game->Timer.killTimer(id);
    _timerList.clear();
}

void BaseView::confirm(std::string text, std::function<void()> onOk) {
    confirm({.msg = std::move(text), .okCallBack = std::move(onOk)});
}

void BaseView::confirm(TipsMessage message) {
    message.owner = asker();
    openTipsMessage(std::move(message));
}

void BaseView::confirmOnceADay(std::string key, std::string text, std::function<void()> onOk) {
    openRemindMessage({std::move(key), {.msg = std::move(text), .okCallBack = std::move(onOk), .owner = asker()}});
}

void BaseView::confirmCoins(std::string key, std::int64_t price, std::string text, std::function<void()> onPaid) {
    confirmCoins({.key = std::move(key),
                  .price = [price] { return price; },
                  .text = [text = std::move(text)](std::int64_t) { return text; },
                  .onPaid = std::move(onPaid)});
}

void BaseView::confirmCoins(CoinQuestion question) {
    question.owner = asker();
    corvanth::confirmCoins(question);
}

Owner BaseView::asker() const {
    // A late timer is dropped quietly, but a late question throws, since its owner would hold no
    // opening.
    if (!_opening) throw std::logic_error(std::string(getName()) + " asks a question after it has closed");
    return opening();
}

void BaseView::showPropPanel(nx::Widget& widget, PropPanel options) {
    // The earlier panel must go first: a widget still inside it would have that panel noted as its
    // parent, and could not get back to its place in the layout.
    hidePropPanel();
    auto shown = std::static_pointer_cast<nx::Widget>(widget.shared_from_this());
    auto parent = std::static_pointer_cast<nx::Widget>(widget.getParentWidget()->shared_from_this());

    auto created = nx::Engine::get().widgets().createChild(*_ui, "PropPanel", "UI");
    auto panel = std::static_pointer_cast<nx::UI>(created);
    panel->setOrder(PROP_PANEL_ORDER);
    panel->setSwallowTouches(options.swallow);
    panel->setMaskColor(options.maskColor);
    panel->setMaskEnabled(true);
    panel->adapScreenSize();
    panel->setScreenPosition({0, 0});
    panel->setTouchEnabled(true);
    if (!options.keepOnClick) {
        // Only a tap runs onHide; hidePropPanel called from elsewhere does not, and with
        // keepOnClick it is not used at all.
        panel->Clicked.connect([this, onHide = std::move(options.onHide)](nx::Widget&) {
            hidePropPanel();
            if (onHide) onHide();
        });
    }
    _prop =
        std::make_unique<ShownPanel>(ShownPanel{shown, parent, panel, widget.getPosition(), widget.isTouchEnabled()});
    widget.setTouchEnabled(true);
    widget.setVisible(true);
    widget.moveTo(*panel);
    if (options.position) widget.setScreenPosition(*options.position);
}

void BaseView::hidePropPanel() {
    const auto prop = std::move(_prop);
    if (!prop) return;
    const auto widget = prop->widget.lock();
    const auto parent = prop->parent.lock();
    // If the widget or its parent has gone there is nothing to put back, but the panel is removed
    // all the same.
    if (widget && parent) {
        widget->moveTo(*parent);
        widget->setPosition(prop->position);
        widget->setTouchEnabled(prop->touchEnabled);
        widget->setVisible(false);
    }
    // Later and not now, because this can run inside the panel's own Clicked handler.
    if (const auto panel = prop->panel.lock()) panel->destroyLater();
}

void BaseView::fixScreenBorder(bool left) {
    const nx::Edges edges = Game->Device.safeArea();
    const float pixels = left ? edges.left : -edges.right;
    _ui->setX(_ui->getPosition().x + pixels / nx::Engine::get().widgets().getUIScale());
}

void BaseView::fixFullScreenFrameBorder() {
    const nx::Edges edges = Game->Device.safeArea();
    const float scale = nx::Engine::get().widgets().getUIScale();
    for (const nx::NodeRef& child : _ui->getChildren()) {
        auto* widget = dynamic_cast<nx::Widget*>(child.get());
        // Centred widgets keep their place; those aligned neither centre nor left move in from the
        // right. Only direct children are shifted.
        if (!widget || widget->getHAlign() == nx::HAlign::CENTER) continue;
        const float pixels = widget->getHAlign() == nx::HAlign::LEFT ? edges.left : -edges.right;
        widget->setX(widget->getPosition().x + pixels / scale);
    }
}

}  // namespace corvanth
