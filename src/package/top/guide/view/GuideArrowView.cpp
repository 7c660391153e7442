/*
 * Hangs a named marker with an arrow picture on a parent widget. The marker goes at its first tap,
 * when its time runs out, or when attach is called again for the same parent.
 */
#include "package/top/guide/view/GuideArrowView.h"

#include "platform/Engine.h"
#include "platform/scene/Actions.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth::GuideArrowView {

void attach(nx::Widget& parent, std::function<void()> onTap) {
    constexpr std::string_view NAME = "guideArrows";
    constexpr int PARENT_ORDER = 1000;
    constexpr float LIFETIME = 3;
    // Found by its name, so a second call replaces the former marker and its callback.
    if (nx::Widget* old = parent.find(NAME)) old->removeSelf();
    nx::WidgetManager& widgets = nx::Engine::get().widgets();
    nx::Widget& marker = *widgets.createChild(parent, NAME, "Widget");
    parent.setOrder(PARENT_ORDER);
    marker.setOrder(1);
    marker.setSize(parent.getSize());
    marker.setTouchThrough(true);

    auto& arrow = static_cast<nx::Picturebox&>(*widgets.createChild(marker, "img_arrow", "Picturebox"));
    arrow.setImage("com_arrow_right1.png");
    arrow.sizeToImage();
    arrow.setAnchorPoint({1, 0.5f});
    arrow.setY(marker.getHeight() / 2);

    marker.Clicked.connect([onTap = std::move(onTap)](nx::Widget& tapped) {
        // Destroyed later, because the marker is still in the middle of its own Clicked signal.
        tapped.destroyLater();
        if (onTap) onTap();
    });
    marker.runAction(nx::Sequence(nx::DelayTime(LIFETIME), nx::CallFunc([&marker] { marker.destroyLater(); })));
}

}  // namespace corvanth::GuideArrowView
