/*
 * Ties a screen's offer to the guide and checks later whether it still holds. offerToGuide
 * completes the offer with a way to find the widget, the screen's name and a weak link to its
 * layout, then hands it to guidance().
 */
#include "package/common/global/Guidance.h"

#include <utility>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "package/common/global/GlobalController.h"
#include "platform/widget/ListView.h"

namespace corvanth {

bool GuideOffer::stands() const { return !layout.expired() && Game->UI.getIsOpenUI(screen); }
nx::Widget* GuideOffer::getWidget() const { return stands() ? find() : nullptr; }

bool offerToGuide(BaseView& screen, std::string_view widget, std::function<void()> onTap) {
    return offerToGuide(screen, {.name = std::string(widget), .onTap = std::move(onTap)});
}

bool offerToGuide(BaseView& screen, GuideOffer offer) {
    if (!screen.isShow()) return false;
    // Holds the screen by reference, which is why getWidget checks stands() before it calls this.
    if (!offer.find) offer.find = [&screen, name = offer.name] { return screen.find(name); };
    offer.screen = screen.getName();
    offer.layout = screen.root().weak_from_this();
    return guidance().take(offer);
}

nx::Widget* cellOf(nx::Widget* list, int index) {
    if (auto* scrolling = dynamic_cast<nx::ListView*>(list)) return scrolling->getItem(index);
    if (!list) return nullptr;
    // Hidden children are not counted: if the first of the widgets is hidden, index 0 is the
    // second.
    for (const nx::NodeRef& child : list->getChildren())
        if (auto* cell = dynamic_cast<nx::Widget*>(child.get()); cell && cell->isVisible() && index-- == 0) return cell;
    return nullptr;
}

// nobody answers while no guide is set, so callers need no null check.
Guidance& guidance() {
    static Guidance nobody;
    Guidance* guide = ctrl<GlobalController>().guidance;
    return guide ? *guide : nobody;
}

}  // namespace corvanth
