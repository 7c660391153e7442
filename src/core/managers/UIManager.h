// Opens and closes screens. Code opens them by class, so that the compiler checks the arguments.
//
//     Game->UI.openUI<BuildLevUpView>(nullptr, land);          // the arguments of the view's own active()
//     Game->UI.openUI("ShopView", nullptr, ScreenArgs(tab));   // only for a name that stands in data
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string_view>
#include <vector>

#include "core/base/ScreenArgs.h"
#include "core/managers/UIDefine.h"

namespace corvanth {

class BaseView;
class Countdowns;

class UIManager {
public:
    UIManager();
    ~UIManager();
    UIManager(const UIManager&) = delete;
    UIManager& operator=(const UIManager&) = delete;

    // A screen that shows already is raised and opened anew. With a parent it lies inside that screen and closes with
    // it. Gives nothing for a name that no screen has; the log says which.
    template <class View, class... Args>
    View* openUI(BaseView* parent, Args&&... args) {
        return static_cast<View*>(open(screenName<View>(), parent, [&](BaseView& view) {
            dynamic_cast<View&>(view).active(std::forward<Args>(args)...);
        }));
    }
    template <class View>
    View* openUI() {
        return openUI<View>(nullptr);
    }
    BaseView* openUI(std::string_view name, BaseView* parent = nullptr, const ScreenArgs& args = {});

    void closeUI(std::string_view name);
    template <class View, class... Others>
    void closeUI() {  // one after the other
        closeUI(screenName<View>());
        (closeUI(screenName<Others>()), ...);
    }

    BaseView* getOpenUI(std::string_view name) const;  // nothing unless it shows
    template <class View>
    View* getOpenUI() const {
        return dynamic_cast<View*>(getOpenUI(screenName<View>()));
    }
    bool getIsOpenUI(std::string_view name) const { return getOpenUI(name) != nullptr; }
    template <class View, class... Others>
    bool getIsOpenUI() const {  // any of them
        return getIsOpenUI(screenName<View>()) || (getIsOpenUI(screenName<Others>()) || ...);
    }

    using Names = std::set<std::string_view>;
    void closeAllTopUI(const Names& keep = {});
    void closeAllTopUIOrAllwayAlive();  // all but those that are always alive
    void clearAllUI();                  // the way back to the login: nothing is kept

    // The stack that the back key closes, newest first.
    bool closeLastOpenUI();                                         // false when there is none
    void closeAllDialogOpenUI();                                    // a question that must be answered stays
    bool isDialogOpen() const { return !_openDialogList.empty(); }  // or a page
    bool isTopingUI(std::string_view name) const;
    template <class View>
    bool isTopingUI() const {
        return isTopingUI(screenName<View>());
    }

    void catchUp();  // every open screen, after a lost connection

    bool isAnyOpen(bool ScreenKind::*trait) const;                            // a screen of such a kind
    bool isMainUIHide() const { return isAnyOpen(&ScreenKind::hideMainUI); }  // it wants the main screen's panels away
    bool isFullScreenOpen() const;

    // Every screen with its orders, one a line.
    std::vector<std::string> getAllOpenUINameAndOrderStr() const;

    Countdowns& countdowns() const { return *_countdowns; }

private:
    using Activate = std::function<void(BaseView&)>;
    using ViewRef = std::shared_ptr<BaseView>;

    BaseView* open(std::string_view name, BaseView* parent, const Activate& activate);
    bool beginOpening(BaseView& view, const Activate& activate);  // false when it has closed again
    void endOpening(BaseView& view);
    ViewRef makeView(const ScreenRow& row, BaseView* parent);
    ViewRef find(std::string_view name) const;
    void destroySoon(std::string_view name);
    int reOrder(const ScreenRow& row);  // the next free order; leaveOrder gives it back
    void leaveOrder(const ScreenRow& row);
    void ckechIsShowMoneyBar(const BaseView& view, bool opening);
    void checkCacheLimit(const ScreenRow& row);

    std::unique_ptr<Countdowns> _countdowns;
    std::map<std::string_view, ViewRef> _loadUIs;  // shown, or kept for reuse
    std::vector<ViewRef> _closing;                 // gone for everybody, destroyed on a later frame
    std::vector<std::string_view> _topUINames;     // opened without a parent, in order
    std::vector<std::string_view> _openDialogList;
    std::vector<std::string_view> _cacheUINames;  // reusable ones, latest first
    struct Slots {
        int count = 0;
        Names names;
    };
    std::map<int, Slots> _orderList;  // by base order
};

}  // namespace corvanth
