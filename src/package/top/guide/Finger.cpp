/*
 * Turns widgets and offers into a position asked for again and again, and into an action for the
 * finger's tap, without keeping a target alive.
 */
#include "package/top/guide/Finger.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "platform/Engine.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {

std::optional<nx::Vec2> shownMiddle(const nx::Widget* widget) {
    const nx::Node* above = widget;
    // Climbs to the root; a hidden ancestor or a missing parent stops it earlier, and a null
    // widget never starts, so all three give no position.
    const nx::Node* root = &nx::Engine::get().widgets().getRootWidget();
    while (above && above != root && above->isVisible()) above = above->getParent();
    if (above != root) return {};
    return widget->toWorld({widget->getWidth() / 2, widget->getHeight() / 2});
}

Aim aimAt(const nx::Widget* widget) {
    // Holds the widget weakly: once it is destroyed, the aim gives nothing.
    return [target = widget ? widget->weak_from_this() : std::weak_ptr<const nx::Node>()] {
        return shownMiddle(static_cast<const nx::Widget*>(target.lock().get()));
    };
}

Aim aimAt(const GuideOffer& offer) {
    return [offer] { return shownMiddle(offer.getWidget()); };
}

nx::Widget* findOnScreen(std::string_view screen, std::string_view widget) {
    const BaseView* view = Game->UI.getOpenUI(screen);
    return view ? view->find(widget) : nullptr;
}

void press(nx::Widget* widget) {
    if (!widget || !widget->getEnabled()) return;
    // The click may close the widget's own screen, so it is kept alive until the handler returns.
    const auto kept = widget->shared_from_this();
    widget->Clicked(*widget);
}

std::function<void()> whileItStands(const GuideOffer& offer, std::function<void()> call) {
    return [offer, call = std::move(call)] {
        if (offer.stands()) call();
    };
}

// An offer's own action goes before the click of its widget.
void press(const GuideOffer& offer) { offer.onTap ? offer.onTap() : press(offer.getWidget()); }

}  // namespace corvanth
