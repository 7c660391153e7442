// Base of every screen. The UI manager constructs it, loads its layout, and opens and closes it. It reaches its widgets
// by name, like a list's cell: setText, setImage, showList, countdown and the rest stand in Cell.h.
//
//     class HeroView : public FullScreenViewMaster {
//     public:
//         static constexpr std::string_view UI_FILENAME = "ui/hero.ui";
//         void active(int heroId) {                     // what Game->UI.openUI<HeroView>(nullptr, id) gives
//             _heroId = heroId;
//             watch(model<HeroModel>(), Event::HERO_CHANGE, &HeroView::refresh);
//             refresh();
//         }
//
//     protected:
//         void bindAllEvents() override {
//             FullScreenViewMaster::bindAllEvents();
//             bindClick("btn_dismiss", [this] { confirm(lang(TEXT_SURE), [this] { dismiss(); }); });
//         }
//     };
//
// An opening lasts from `active` until the screen closes or is opened anew. Timers, countdowns, questions and listeners
// end with it, so they may all use `this`. A screen whose `active` throws is closed.
//
// A panel that stands in front of a MODAL_2 or PROP screen's background takes touches itself, or a tap on it counts as
// one beside it.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/base/TimerCall.h"
#include "core/managers/UIDefine.h"
#include "core/mvc/Cell.h"
#include "core/mvc/TipsMessage.h"
#include "platform/widget/Widget.h"

namespace nx {
class UI;
}

namespace corvanth {

class BaseController;

class BaseView : public EventListener, public Cell {
public:
    BaseView();
    virtual ~BaseView();

    // Each time the screen opens, and when it is opened again while it shows. A screen declares its own, with the
    // arguments it wants.
    void active() {}
    virtual void deactive() {}  // each time it closes, and before it is opened again
    // The game is back from a lost connection and the screen still shows. What the server sends only when it is asked
    // may have gone with the line, or be old by now: ask again.
    virtual void catchUp() {}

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
    virtual void addAllGlobalEventHandler() {}  // and again for each further opening
    virtual void refreshScreenBorders() {}
    virtual void initData() {}
    virtual void initUI() {}

    virtual nx::Widget& getChildArea() const { return root(); }  // where screens opened inside this one lie
    virtual void doPropClose() { closeUI(); }                    // a tap beside it
    virtual void onUpdate(float /*seconds*/) {}
    void enableUpdate(bool enable);  // calls onUpdate every frame

    // The handler is a function or a method, and takes what the event gives or nothing. It takes the place of the one
    // that was bound before.
    //     bindClick("btn_use", &BagView::onUse);
    //     bindEvent("eb_name", &nx::EditBox::TextChanged, [this] { checkName(); });
    using Cell::bindClick;
    template <class View>
    void bindClick(Name name, void (View::*method)()) {
        bindClick(name, [this, method] { (static_cast<View*>(this)->*method)(); });
    }
    template <class Sender, class... Args, class Handler>
    void bindEvent(Name name, nx::Signal<Args...> Sender::*event, Handler handler) {
        bindEvent(&get<Sender>(name), event, std::move(handler));
    }
    template <std::derived_from<nx::Widget> W, class Sender, class... Args, class Handler>
    void bindEvent(W* widget, nx::Signal<Args...> Sender::*event, Handler handler) {  // which the layout may leave out
        if (!widget) return;
        nx::Signal<Args...>& signal = widget->*event;
        remember(&signal, signal.bind(makeHandler<Args...>(std::move(handler))));
    }
    template <class W, class Sender, class... Args>
    void unBindEvent(W* widget, nx::Signal<Args...> Sender::*event) {
        if (!widget) return;
        (widget->*event).bind([](Args...) {}).disconnect();
    }
    void unBindAllEvents();

    using Cell::showList;
    template <class Rows, class View, class... Taken>
    void showList(Name name, const Rows& rows, void (View::*fill)(Cell, Taken...)) {
        showList(name, rows,
                 [this, fill](Cell cell, Taken... row) { (static_cast<View*>(this)->*fill)(cell, row...); });
    }

    // Late calls. The id stops one before the opening ends.
    unsigned nextFrame(TimerCall call) { return after(0, std::move(call)); }
    unsigned after(float seconds, TimerCall call);
    unsigned setTimer(float interval, TimerCall call);  // again and again
    void killTimer(unsigned id);
    void clearAllTimer();

    // Listens to one record or model.
    template <class Data, class View, class... Args>
    void watch(EventDispatcher& record, const EventName<Data>& event, void (View::*method)(Args...)) {
        if (_opening) record.addEventListener(event, method, static_cast<View*>(this));
    }

    // Questions. The box goes when the screen does: close the screen in the answer, not after asking.
    void confirm(std::string text, std::function<void()> onOk);
    void confirm(TipsMessage message);
    void confirmOnceADay(std::string key, std::string text, std::function<void()> onOk);  // with "not again today"
    // Asks the text, unless it is empty or the price is 0; then offers gold for missing coins, as payCoins does.
    void confirmCoins(std::string key, std::int64_t price, std::string text, std::function<void()> onPaid);
    void confirmCoins(CoinQuestion question);

    // For a callback that goes to somebody else: openChooser(opening().guard([this](int id) { choose(id); })).
    Owner opening() const { return Owner(_opening); }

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

private:
    friend class UIManager;

    void setUp(const ScreenRow& row, BaseView* parent);
    void beginOpening();
    void endOpening();
    Owner asker() const;
    void loadUI(std::string_view layout);
    void addToParent(BaseView* parent);
    void removeFromParent();
    void showUI();
    void hideUI();
    void leaveTree();
    void enterCache();
    void leaveCache();
    void setOrder(int order);
    void setMaskColor(nx::ColourValue color, bool enabled);

    void remember(const void* signal, nx::Connection connection);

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
    std::shared_ptr<void> _opening;  // none while it is closed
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
