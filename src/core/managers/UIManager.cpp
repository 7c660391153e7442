/*
 * Opens, stacks, closes and keeps the game's screens. Opening looks up the registry row, takes the
 * view from _loadUIs or makes it, gives it an order, shows it and lets the caller's function fill
 * it. Closing takes these steps back, then either keeps the view hidden or hands it to _closing,
 * to be destroyed a moment later. _loadUIs holds shown and hidden views alike, and isShow() tells
 * them apart. Since callbacks and listeners may open or close screens at many points, the code
 * copies lists, looks names up again and checks isShow() once more.
 */
#include "core/managers/UIManager.h"

#include <algorithm>
#include <string>

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/Timer.h"
#include "core/mvc/BaseView.h"
#include "core/mvc/Countdowns.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"

namespace corvanth {
namespace {

constexpr float SOON = 0.01f;   // on a later frame: the event that asks has ended by then
constexpr int MOST_SLOTS = 50;  // of one base order: the next base may lie only 100 above it

bool isDialog(const ScreenRow& row) { return row.order == UI_ORDER_DIALOG || row.order == UI_ORDER_TIP; }

bool isMasked(const ScreenRow& row) {
    return row.style == UIStyle::MODAL || row.style == UIStyle::MODAL_2 || row.style == UIStyle::GUIDE;
}

// As they lie, so that the back key takes the one in front: one that was raised, or a question, lies over newer ones.
void sortByOrder(std::vector<std::string_view>& open) {
    // Each name in the list must belong to a shown screen, or getOpenUI gives null here. So open()
    // shows the view before it sorts, and closeUI takes the name out before it hides the view.
    std::ranges::sort(open, {}, [](std::string_view name) { return Game->UI.getOpenUI(name)->getOrder(); });
}

// As a tap beside it does, also in a page inside this one. False when there is none.
bool leavePropPanel(const BaseView& page) {
    nx::Widget* panel = page.getUI().find("PropPanel");
    if (panel) panel->Clicked(*panel);
    return panel;
}

// A screen opens and closes with or without its sound.
void playSound(int id) {
    nx::protectedCall([id] { Game->Audio.play(id); });
}

}  // namespace

UIManager::UIManager() : _countdowns(std::make_unique<Countdowns>()) {}
UIManager::~UIManager() = default;

BaseView* UIManager::openUI(std::string_view name, BaseView* parent, const ScreenArgs& args) {
    return open(name, parent, [&](BaseView& view) { view.getUIDefineData().activate(view, args); });
}

BaseView* UIManager::open(std::string_view name, BaseView* parent, const Activate& activate) {
    const ScreenRow* row = findScreen(name);
    if (!row) {
        logError("ui is not exists UIDefine :" + std::string(name));
        return nullptr;
    }
    ViewRef view = find(row->name);
    // A screen that is already open ends its last opening and begins a new one with the new
    // arguments, in front of its order. The parent is ignored, and there is no sound and no
    // UI_OPEN.
    if (view && view->isShow()) {
        endOpening(*view);
        if (!beginOpening(*view, activate)) return nullptr;
        view->setOrder(reOrder(*row));
        sortByOrder(_openDialogList);
        ckechIsShowMoneyBar(*view, true);
        return view.get();
    }

    checkCacheLimit(*row);
    if (view) {
        view->addToParent(parent);
        view->leaveCache();
    } else if (!(view = makeView(*row, parent))) {
        return nullptr;
    }
    // Pages inside another screen stay out of these lists; closeUI reaches them through their
    // parent.
    if (!parent) {
        _topUINames.push_back(row->name);
        if (isDialog(*row)) _openDialogList.push_back(row->name);
    }
    view->setOrder(reOrder(*row));
    view->_originalOrder = row->order;
    if (isMasked(*row)) view->setMaskColor(row->mask, true);
    view->showUI();
    sortByOrder(_openDialogList);
    if (!beginOpening(*view, activate)) return nullptr;

    // Captures the name and not the view, which may be closed or destroyed by then.
    Game->Timer.delayCallback(SOON, [this, name = row->name] {
        if (BaseView* opened = getOpenUI(name)) ckechIsShowMoneyBar(*opened, true);
    });
    playSound(row->audio == DEFAULT_UI_AUDIO ? Sounds::OPEN : row->audio);
    fireGlobalEvent(Event::UI_OPEN, {row->name});
    return view.get();
}

bool UIManager::beginOpening(BaseView& view, const Activate& activate) {
    // Showing the view may already have closed it, and so may the filling. Either way the result
    // is false, and open() returns null instead of a closed screen.
    const bool opened = view.isShow() && nx::protectedCall([&] {
                            view.beginOpening();
                            activate(view);
                        });
    if (!opened && view.isShow()) view.closeUI();  // half filled, it would show the player nonsense
    return view.isShow();
}

void UIManager::endOpening(BaseView& view) {
    view.endOpening();
    // A failure in deactive() must not stop the closing halfway.
    nx::protectedCall([&] { view.deactive(); });
}

UIManager::ViewRef UIManager::makeView(const ScreenRow& row, BaseView* parent) {
    ViewRef view;
    const bool ready = nx::protectedCall([&] {
        view = row.make();
        view->setUp(row, parent);
    });
    // The view enters _loadUIs only after setUp has succeeded, so a half-built one is never found
    // by name.
    if (!ready) return nullptr;
    return _loadUIs[row.name] = view;
}

void UIManager::closeUI(std::string_view name) {
    const ViewRef view = find(name);
    if (!view || !view->isShow()) return;
    const ScreenRow& row = view->getUIDefineData();

    // Names are copied, because each closing may change the parent's list. A child that has gone
    // meanwhile is ignored by closeUI.
    std::vector<std::string_view> children;
    for (const BaseView* child : view->getChildrenList()) children.push_back(child->getName());
    for (std::string_view child : children) closeUI(child);
    if (!view->isShow()) return;  // somebody has closed it on hearing of a child

    leaveOrder(row);
    if (view->isModal()) view->setMaskColor({0, 0, 0, 0}, false);
    std::erase(_topUINames, row.name);
    std::erase(_openDialogList, row.name);
    // Hidden before the money bar is placed, or this screen would still count among the open full
    // screens.
    view->hideUI();
    endOpening(*view);
    ckechIsShowMoneyBar(*view, false);
    if (row.disableCache) {
        view->enterCache();
        view->removeFromParent();
    } else {
        destroySoon(row.name);
    }
    if (row.audio != 0) playSound(Sounds::CLOSE);
    // Fired last: a listener finds the screen gone from all lists and may open it again.
    fireGlobalEvent(Event::UI_CLOSE, {row.name});
}

UIManager::ViewRef UIManager::find(std::string_view name) const {
    auto found = _loadUIs.find(name);
    return found == _loadUIs.end() ? nullptr : found->second;
}

BaseView* UIManager::getOpenUI(std::string_view name) const {
    auto found = _loadUIs.find(name);
    return found != _loadUIs.end() && found->second->isShow() ? found->second.get() : nullptr;
}

// The name is free at once, so the screen can be made anew, while _closing keeps the old view
// alive for the code of its own that may still be running. The pointer in the delayed call is only
// compared.
void UIManager::destroySoon(std::string_view name) {
    auto found = _loadUIs.find(name);
    if (found == _loadUIs.end()) return;
    const ViewRef view = std::move(found->second);
    _loadUIs.erase(found);
    _closing.push_back(view);
    view->leaveTree();  // or a finger that lies on it would go on
    Game->Timer.delayCallback(SOON, [this, closed = view.get()] {
        std::erase_if(_closing, [closed](const ViewRef& closing) { return closing.get() == closed; });
    });
}

// Numbers are handed out upwards and those of closed screens are not filled in: at base 2000
// screens get 2001, 2002 and so on, and raising one takes a new number too. At 50, if three are
// still open, they become 2001 to 2003 in their old sequence, and the caller gets 2004.
int UIManager::reOrder(const ScreenRow& row) {
    Slots& slots = _orderList[row.order];
    // Beside a screen that stays open the count never starts again, and would climb into the next base.
    if (slots.count >= MOST_SLOTS) {
        std::vector<BaseView*> holders;
        for (std::string_view name : slots.names)
            if (BaseView* view = getOpenUI(name)) holders.push_back(view);
        std::ranges::sort(holders, {}, &BaseView::getOrder);
        slots.count = 0;
        for (BaseView* view : holders) {
            view->setOrder(row.order + ++slots.count);
            ckechIsShowMoneyBar(*view, true);
        }
    }
    slots.names.insert(row.name);
    return row.order + ++slots.count;
}

void UIManager::leaveOrder(const ScreenRow& row) {
    Slots& slots = _orderList[row.order];
    slots.names.erase(row.name);
    if (slots.names.empty()) slots.count = 0;
}

void UIManager::ckechIsShowMoneyBar(const BaseView& view, bool opening) {
    if (!view.isFullScreen()) return;
    const auto found = std::ranges::find_if(_loadUIs, [](const auto& loaded) {
        return loaded.second->isShow() && loaded.second->getUIDefineData().order == UI_ORDER_MONEY_BAR;
    });
    if (found == _loadUIs.end()) return;
    BaseView* bar = found->second.get();
    if (opening) {
        bar->setOrder(view.getOrder() + 1);
    } else {
        // Finds the highest full screen still open. With an original order of 1900 and full
        // screens at 1502 and 2003, the bar goes to 2004; with only the first left, it returns to
        // 1900.
        int order = bar->getOriginalOrder();
        for (const auto& [name, other] : _loadUIs)
            if (other->isShow() && other->isFullScreen()) order = std::max(order, other->getOrder() + 1);
        bar->setOrder(order);
    }
}

// _cacheUINames runs from the latest opened to the oldest, and a reopened screen moves to the
// front. A name can stand there without a view, after a failed making for example, and then counts
// as new. One opening evicts at most one screen; if the oldest is open it is spared, and the list
// grows past the limit.
void UIManager::checkCacheLimit(const ScreenRow& row) {
    if (!row.disableCache || row.allwayAlive) return;
    const bool isKept = std::erase(_cacheUINames, row.name) > 0 && find(row.name);
    _cacheUINames.insert(_cacheUINames.begin(), row.name);
    if (isKept || _cacheUINames.size() <= UIDefine::CACHE_LIMIT_COUNT) return;
    const std::string_view oldest = _cacheUINames.back();
    if (getIsOpenUI(oldest)) return;
    destroySoon(oldest);
    _cacheUINames.pop_back();
}

void UIManager::closeAllTopUI(const Names& keep) {
    // Walks a copy, since closeUI erases from the list and one closing may bring about others.
    for (std::string_view name : std::vector(_topUINames))
        if (!keep.contains(name)) closeUI(name);
}

void UIManager::closeAllTopUIOrAllwayAlive() {
    for (std::string_view name : std::vector(_topUINames))
        if (!findScreen(name)->allwayAlive) closeUI(name);
}

void UIManager::clearAllUI() {
    closeAllTopUI();
    // Each turn must take one view out of the map, and destroySoon does. These views go without
    // the closing sound or UI_CLOSE. The lists are cleared after the loop, because screens opened
    // meanwhile have entered them.
    while (!_loadUIs.empty()) {  // the kept ones, and what somebody opened on hearing of a closing
        const std::string_view name = _loadUIs.begin()->first;
        _loadUIs.begin()->second->hideUI();
        _loadUIs.begin()->second->endOpening();
        destroySoon(name);
    }
    _orderList.clear();
    _cacheUINames.clear();
    _topUINames.clear();
    _openDialogList.clear();
}

bool UIManager::closeLastOpenUI() {
    if (_openDialogList.empty()) return false;
    const std::string_view newest = _openDialogList.back();
    // leavePropPanel acts as well as asks: it clicks the panel away, and then the screen itself
    // stays. The result is true even if nothing closed, since a dialog was there to take the key.
    if (const ViewRef view = find(newest); !view->mustAnswer() && !leavePropPanel(*view)) closeUI(newest);
    return true;
}

void UIManager::closeAllDialogOpenUI() {
    const std::vector<std::string_view> open = _openDialogList;
    // From the front backwards. Each is looked up again, because closing one may have closed and
    // destroyed another.
    for (auto name = open.rbegin(); name != open.rend(); ++name)
        if (const ViewRef view = find(*name); view && !view->mustAnswer()) closeUI(*name);
}

bool UIManager::isTopingUI(std::string_view name) const {
    return !_openDialogList.empty() && _openDialogList.back() == name;
}

void UIManager::catchUp() {
    // Walks the registry and not _loadUIs, which a screen may change by opening or closing others
    // as it catches up.
    for (const ScreenRow& row : UI_LIST())
        if (BaseView* screen = getOpenUI(row.name)) nx::protectedCall([screen] { screen->catchUp(); });
}

// The trait is a member pointer, such as &ScreenKind::hideMainUI, so one method serves each
// yes-or-no field of a screen's kind.
bool UIManager::isAnyOpen(bool ScreenKind::*trait) const {
    return std::ranges::any_of(_loadUIs, [trait](const auto& loaded) {
        return loaded.second->isShow() && loaded.second->getUIDefineData().*trait;
    });
}

bool UIManager::isFullScreenOpen() const {
    return std::ranges::any_of(
        _loadUIs, [](const auto& loaded) { return loaded.second->isShow() && loaded.second->isFullScreen(); });
}

std::vector<std::string> UIManager::getAllOpenUINameAndOrderStr() const {
    std::vector<std::string> lines;
    // Hidden screens that are kept for reuse are listed too.
    for (const auto& [name, view] : _loadUIs) {
        lines.push_back("[UI name]:" + std::string(name) + "[Original]:" + std::to_string(view->getOriginalOrder()) +
                        "[order]:" + std::to_string(view->getOrder()));
    }
    return lines;
}

}  // namespace corvanth
