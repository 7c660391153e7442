// How everybody takes part in the guide that leads a new player, knowing none of its steps. A screen offers, when it
// opens, what he may do there:
//
//     offerToGuide(*this, "btn_treat", [this] {
//         treat();
//         closeUI();
//     });
//
// If the guide leads there, its finger points at the widget, and his tap on that does what was offered. He can touch
// nothing else meanwhile. When the screen has closed, the offer is void.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "core/base/OfferedClass.h"

namespace nx {
class Node;
class Widget;
}  // namespace nx

namespace corvanth {

class BaseView;

struct GuideOffer {
    std::string name = {};  // of the widget
    // For one that has no name of its own. Asked again and again, as lists use their cells for other rows. Nothing at
    // the offer means that what the widget is for cannot be done: a guide that wants it ends there.
    std::function<nx::Widget*()> find = {};
    std::function<void()> onTap = {};  // without one, what a tap on the widget does
    int about = 0;                     // which one it is of several: the item, the building

    // Set by offerToGuide.
    std::string_view screen = {};
    std::weak_ptr<const nx::Node> layout = {};

    bool stands() const;  // until the screen closes
    nx::Widget* getWidget() const;
};

// True if the guide leads the player there now.
bool offerToGuide(BaseView& screen, std::string_view widget, std::function<void()> onTap = {});
bool offerToGuide(BaseView& screen, GuideOffer offer);

// What shows that row of a showList now, for an offer to find; nothing while it is out of sight.
nx::Widget* cellOf(nx::Widget* list, int index);

// Nobody leads the player until the guide takes this over.
class Guidance {
public:
    virtual ~Guidance() = default;

    virtual bool take(const GuideOffer& /*offer*/) { return false; }
    virtual void giveUp() {}  // what it has led to cannot be done, and it ends

    // For what comes up without the player's asking.
    template <class View>
    bool mayOpen() const {
        return mayOpenScreen(screenName<View>());
    }
    virtual void whenFree(std::function<void()> call) { call(); }  // at once, or when the player is no longer led

    virtual int getRunningId() const { return 0; }  // which the server wants to know with a search

protected:
    virtual bool mayOpenScreen(std::string_view /*screen*/) const { return true; }
};

Guidance& guidance();

}  // namespace corvanth
