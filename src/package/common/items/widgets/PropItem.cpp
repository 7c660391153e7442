/*
 * Puts an item's tile into a host widget and wires up its touches. create() takes the tile already
 * in the host or loads the layout for a new one, fills in the pictures and texts, and then lets
 * listen() replace the touch handlers. The returned PropItem is only a handle: its setters look up
 * parts of that same tile by name, so two handles for one host change the same widgets. It holds a
 * plain pointer and must not be used once the host is gone.
 */
#include "package/common/items/widgets/PropItem.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "core/managers/OwnedTimer.h"
#include "core/managers/UIDefine.h"
#include "core/utils/TimeUtil.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/tips/TipsController.h"
#include "platform/Engine.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view LAYOUT = "ui/propItem.ui", CONTENT = "contentItem";
constexpr int ORDER = 9999;
constexpr float LONG_PRESS = 0.3f, MOST_MOVED = 20;

// Finds the tile by the name given to it below, so a host drawn again keeps one tile instead of
// piling up several. The shared pointer is taken before removeFromParent(), so the content stays
// alive while it belongs to neither the layout nor the host.
nx::Widget& contentOf(nx::Widget& host) {
    if (nx::Widget* content = host.find(CONTENT)) return *content;
    const nx::WidgetRef layout = nx::Engine::get().widgets().loadLayout(LAYOUT);
    const auto content = std::static_pointer_cast<nx::Widget>(layout->get("content").shared_from_this());
    content->removeFromParent();
    content->setName(std::string(CONTENT));
    content->setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    host.addChild(content, ORDER);
    content->setPosition({0, 0});
    return *content;
}

}  // namespace

PropItem PropItem::create(nx::Widget& host, const ItemVo& item, Options options) {
    nx::Widget& content = contentOf(host);
    PropItem made(content);
    // The shorter side decides, so that the square tile fits: a host one ITEM_SIZE wide and half
    // of that high gives a scale of 0.5.
    content.setScale(options.scale > 0 ? options.scale : std::min(host.getWidth(), host.getHeight()) / ITEM_SIZE);
    auto& frame = content.get<nx::Picturebox>("imgColorBg");
    // A tile used again may have lost its frame through removeColorBg().
    frame.setVisible(true);
    frame.setImage(qualityLook(item.getColor()).itemFrame);
    content.get<nx::Picturebox>("imgIcon").setImage(item.getIconPath());
    made.setCount(item.num);
    content.get("packageCountBg").setVisible(options.isShowPackageNum && item.itemCfgData->display > 0);
    content.get<nx::Label>("lab_count").setText(item.getItemIconDisplayNumStr());
    made.listen(host, item, std::move(options));
    return made;
}

// Without isShowTips nothing is connected, not even onClick. With it, onClick wins over the long
// press.
void PropItem::listen(const nx::Widget& host, const ItemVo& item, Options options) {
    // A tile used again would otherwise still answer for the item it showed before.
    _content->removeAllEvents();
    _content->setTouchThrough(true);
    _content->setTouchEnabled(options.isShowTips);
    _content->setParam(UIDefine::UI_PARAM::ScaleDisable, 1);
    if (!options.isShowTips) return;
    if (options.onClick) {
        _content->Clicked.connect([call = std::move(options.onClick)](nx::Widget&) { call(); });
        return;
    }
    // LongPressed would not come: the tile lets touches through to its cell.
    const auto press = std::make_shared<OwnedTimer>();
    const auto end = [press](const nx::TouchEvent&) {
        press->stop();
        ctrl<TipsController>().closeItemDesTips();
    };
    // The item is copied because the caller's may be gone by the time of a touch. The host is held
    // by reference, so these handlers must not outlive it.
    _content->TouchBegan.connect([press, &host, item](const nx::TouchEvent&) {
        ctrl<TipsController>().closeItemDesTips();  // of another finger
        // The place is read when the touch begins, not when the tips open.
        press->after(LONG_PRESS, [item, corner = host.getScreenPosition(), height = host.getHeight()] {
            ctrl<TipsController>().openItemDesTips(item.getName(), item.getDes(), corner, {0, height});
        });
    });
    // A move of {15, 15} still counts as holding still, while {25, 0} cancels the press. Tips that
    // are already open stay until the touch ends or leaves.
    _content->TouchMoved.connect([press](const nx::TouchEvent& touch) {
        if (std::abs(touch.moved.x) > MOST_MOVED || std::abs(touch.moved.y) > MOST_MOVED) press->stop();
    });
    _content->TouchEnded.connect(end);
    _content->TouchLeaved.connect(end);
}

// A number below zero hides the background just as 0 does.
void PropItem::setCount(std::int64_t number) {
    _content->get("itemCountBg").setVisible(number > 0);
    _content->get<nx::Label>("lab_itemCount").setText(number);
}

void PropItem::setSelected(bool selected) { _content->get("imgSelectIcon").setVisible(selected); }
void PropItem::setGray(bool gray) { _content->setGray(gray); }
void PropItem::removeColorBg() { _content->get("imgColorBg").setVisible(false); }

void PropItem::setExpiredTime(std::int64_t seconds) {
    _content->get("timeBg").setVisible(seconds > 0);
    _content->get<nx::Label>("lab_time").setText(TimeUtil::getHMSByTime(seconds));
}

}  // namespace corvanth
