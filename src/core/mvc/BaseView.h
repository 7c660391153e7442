// Base of every screen. The UI manager constructs it, loads its layout, and opens and closes it.
//
//     class BuildLevUpView : public FullScreenViewMaster {
//     public:
//         static constexpr std::string_view UI_FILENAME = "ui/build_levup.ui";
//         void active(int land);                        // what Game->UI.openUI<BuildLevUpView>(nullptr, land) gives
//
//     protected:
//         void bindAllEvents() override {
//             FullScreenViewMaster::bindAllEvents();
//             bindClick("btn_levup", &BuildLevUpView::onLevup);
//         }
//     };
//
// A panel that stands in front of a MODAL_2 or PROP screen's background takes touches itself, or a tap on it counts as
// one beside it.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/base/TimerCall.h"
#include "core/managers/UIDefine.h"
#include "platform/widget/Widget.h"

namespace nx {
class UI;
}

namespace corvanth {

class BaseController;

class BaseView : public EventListener, public std::enable_shared_from_this<BaseView> {
public:
    BaseView();
    virtual ~BaseView();

    // Each time the screen opens, and when it is opened again while it shows. A screen declares its own, with the
    // arguments it wants.
    void active() {}
    virtual void deactive();  // each time it closes, and before it is opened again

    std::string_view getName() const { return _row->name; }
    const ScreenRow& getUIDefineData() const { return *_row; }
    BaseController* getController() const;
    BaseView* getParent() const { return _parent; }
    const std::vector<BaseView*>& getChildrenList() const { return _childrenList; }
    nx::UI& getUI() const { return *_ui; }

    bool isShow() const { return _isShow; }
    bool isFullScreen() const { return _row->style == UIStyle::FULLSCREEN; }
    bool isModal() const { return _row->style == UIStyle::MODAL; }
    bool isModal2() const { return _row->style == UIStyle::MODAL_2; }
    bool isProp() const { return _row->style == UIStyle::PROP; }
    bool isAllwayAlive() const { return _row->allwayAlive; }
    bool isTouchClose() const { return _row->touchClose; }
    int getOrder() const;
    int getOriginalOrder() const { return _originalOrder; }

    void closeUI();

    // For a question that the game cannot go on without: only its own buttons close it, neither the back key nor a tap
    // beside it.
    void setMustAnswer(bool must) { _mustAnswer = must; }
    bool mustAnswer() const { return _mustAnswer; }

protected:
    // Once, in this order, with the layout loaded. Whoever overrides one calls the base's first.
    virtual void bindAllEvents() {}
    virtual void addAllGlobalEventHandler() {}  // also each time the screen comes back from the kept ones
    virtual void refreshScreenBorders() {}
    virtual void initData() {}
    virtual void initUI() {}

    virtual nx::Widget& getChildArea() const { return root(); }  // where screens opened inside this one lie
    virtual void doPropClose() { closeUI(); }                    // a tap beside it
    virtual void onUpdate(float /*seconds*/) {}
    void enableUpdate(bool enable);  // calls onUpdate every frame

    // Widgets by name. `widget` throws when the layout lacks one, `find` gives nothing.
    template <class W = nx::Widget>
    W* find(std::string_view name) const {
        return root().find<W>(name);
    }
    template <class W = nx::Widget>
    W& widget(std::string_view name) const {
        if (W* found = find<W>(name)) return *found;
        throw std::runtime_error(std::string(getName()) + " has no widget " + std::string(name));
    }

    // The handler takes what the event gives, or nothing; binding nothing's event does nothing. A new handler takes the
    // place of the old one, so that a reused list cell answers for the record it shows now.
    //     bindEvent(_list, &nx::ListView::ItemAdd, &BagView::onItemAdd);
    //     bindEvent(cell.find("btn_use"), &nx::Widget::Clicked, [this, id] { use(id); });
    template <class W, class Sender, class... Args, class Handler>
    void bindEvent(W* widget, nx::Signal<Args...> Sender::*event, Handler handler) {
        if (!widget) return;
        nx::Signal<Args...>& signal = static_cast<Sender*>(widget)->*event;
        remember(&signal, signal.connect(makeHandler<Args...>(std::move(handler))));
    }
    template <class Handler>
    void bindClick(std::string_view name, Handler handler) {
        bindEvent(find(name), &nx::Widget::Clicked, std::move(handler));
    }
    template <class W, class Sender, class... Args>
    void unBindEvent(W* widget, nx::Signal<Args...> Sender::*event) {
        if (widget) forget(&(static_cast<Sender*>(widget)->*event));
    }
    void unBindAllEvents();

    // Timers end when the screen closes.
    unsigned setTimer(float interval, TimerCall call);
    void killTimer(unsigned id);
    void clearAllTimer();

    static void setWidgetEnabled(nx::Widget* widget, bool enabled);  // grey while disabled

    // Shows a hidden widget of the layout over everything else in the screen, until a tap beside it.
    struct PropPanel {
        nx::ColourValue maskColor{0, 0, 0, 0};
        bool keepOnClick = false;
        bool swallow = true;  // whether a tap beside it stops there
        std::function<void()> onHide = {};
        std::optional<nx::Vec2> position = {};  // on the screen; where the widget was without one
    };
    void showPropPanel(nx::Widget& widget, PropPanel options);
    void showPropPanel(nx::Widget& widget) { showPropPanel(widget, PropPanel{}); }
    void hidePropPanel();

    // Away from a notch at the side.
    void fixScreenBorder(bool left);
    void fixFullScreenFrameBorder();

    nx::Widget& root() const;

private:
    friend class UIManager;

    void setUp(const ScreenRow& row, std::string_view layout, BaseView* parent);
    void loadUI(std::string_view layout);
    void addToParent(BaseView* parent);
    void removeFromParent();
    void showUI();
    void hideUI();
    void enterCache();
    void leaveCache();
    void setOrder(int order);
    void setMaskColor(nx::ColourValue color, bool enabled);

    void remember(const void* signal, nx::Connection connection);
    void forget(const void* signal);

    template <class... Args, class Handler>
    std::function<void(Args...)> makeHandler(Handler handler) {
        if constexpr (std::is_member_function_pointer_v<Handler>) {
            return [this, handler](Args... args) { callMethod(handler, args...); };
        } else if constexpr (std::invocable<Handler&, Args...>) {
            return handler;
        } else {
            return [handler = std::move(handler)](Args...) mutable { handler(); };
        }
    }
    template <class View, class... Taken, class... Args>
    void callMethod(void (View::*method)(Taken...), Args&... args) {
        if constexpr (sizeof...(Taken) == 0) {
            (static_cast<View*>(this)->*method)();
        } else {
            (static_cast<View*>(this)->*method)(args...);
        }
    }

    const ScreenRow* _row = nullptr;
    BaseView* _parent = nullptr;
    std::vector<BaseView*> _childrenList;
    std::shared_ptr<nx::UI> _ui;
    bool _isShow = false, _cached = false, _updateEnabled = false, _mustAnswer = false;
    int _originalOrder = 0;
    std::vector<unsigned> _timerList;
    std::unordered_map<const void*, nx::Connection> _uiEventList;  // by signal

    struct ShownPanel {
        std::weak_ptr<nx::Widget> widget, parent, panel;
        nx::Vec2 position;  // in its own parent
        bool touchEnabled;
    };
    std::unique_ptr<ShownPanel> _prop;
};

}  // namespace corvanth
