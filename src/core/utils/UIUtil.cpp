#include "core/utils/UIUtil.h"

#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view BADGE = "redDocNotice";
constexpr int BADGE_ORDER = 999;

nx::Widget* badgeOf(nx::Widget& widget) {
    for (const nx::NodeRef& child : widget.getChildren())
        if (auto* badge = dynamic_cast<nx::Widget*>(child.get()); badge && badge->getName() == BADGE) return badge;
    return nullptr;
}

// Shows or hides the badge; the new one when there was none to show yet.
nx::Picturebox* showBadge(nx::Widget* widget, bool visible, std::string_view picture, nx::Vec2 offset) {
    if (!widget) return nullptr;
    if (nx::Widget* badge = badgeOf(*widget)) {
        badge->setVisible(visible);
        return nullptr;
    }
    if (!visible) return nullptr;
    auto badge = std::make_shared<nx::Picturebox>(std::string(BADGE));
    badge->setOrder(BADGE_ORDER);
    badge->setImage(picture);
    badge->sizeToImage();
    badge->setAnchorPoint({1, 1});
    badge->setAlignment(nx::HAlign::RIGHT, nx::VAlign::TOP);
    badge->setPosition(offset);
    widget->addChild(badge);
    return badge.get();
}

template <class W>
std::shared_ptr<W> addCentred(nx::Widget& badge, std::string name, int order) {
    auto content = std::make_shared<W>(std::move(name));
    content->setOrder(order);
    content->setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    badge.addChild(content);
    return content;
}

}  // namespace

void UIUtil::setRedDocVisible(nx::Widget* widget, int count, float offsetX, float offsetY) const {
    if (nx::Picturebox* badge = showBadge(widget, count > 0, "com_icon_red.png", {offsetX, offsetY})) {
        auto label = addCentred<nx::Label>(*badge, "lab_count", 500);
        label->setSize({badge->getWidth(), 24});
        label->setFontSize(24);
        label->setLetterSpacing(-3);
    }
    nx::Widget* badge = widget ? badgeOf(*widget) : nullptr;
    if (count > 0 && badge)
        if (auto* label = badge->find<nx::Label>("lab_count")) label->setText(count);
}

void UIUtil::setExclamatoryVisible(nx::Widget* widget, bool visible, float offsetX, float offsetY) const {
    if (nx::Picturebox* badge = showBadge(widget, visible, "com_icon_red.png", {offsetX, offsetY})) {
        auto mark = addCentred<nx::Picturebox>(*badge, "redDocExclamatory", BADGE_ORDER);
        mark->setImage("com_icon_tip2.png");
        mark->sizeToImage();
    }
}

void UIUtil::setCustomTagVisible(nx::Widget* widget, bool visible, std::string_view picture, float offsetX,
                                 float offsetY) const {
    showBadge(widget, visible, std::string(picture) + ".png", {offsetX, offsetY});
}

}  // namespace corvanth
