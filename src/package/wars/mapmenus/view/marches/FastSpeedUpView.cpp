/*
 * Fills a small panel with speed-up items and sets it beside the line of one march. The march, its
 * items and the order come from MarchSpeedUp; this class adds the drawing and the tie to a place
 * in the queue. active() notes that place once, and the panel closes when a later look finds
 * another.
 */
#include "package/wars/mapmenus/view/marches/FastSpeedUpView.h"

#include <algorithm>

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/WorldEvents.h"
#include "core/utils/ScreenAdapter.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"

namespace corvanth {
namespace {

constexpr int TEXT_USE = 10341, TEXT_PRICE = 10342, TEXT_BONUS = 10343;
constexpr int PER_PERCENT = 100;
constexpr float ARROW_INSET = 24;

// In the queue, from below; 0 when it is not there.
std::ptrdiff_t placeOf(const MarchVo& march) {
    const auto& queue = model<SceneModel>().getSelfMarchInfo();
    // With three marches, the first gives 3 and the last 1; a march not found makes find() return
    // end(), so 0.
    return queue.end() - std::ranges::find(queue, march.getId(), [](const auto& own) { return own->getId(); });
}

}  // namespace

void FastSpeedUpView::addAllGlobalEventHandler() {
    MarchSpeedUp::addAllGlobalEventHandler();
    // The base class listens to this event too, for the march's state; this handler only compares
    // the place.
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &FastSpeedUpView::onQueueChange);
}

void FastSpeedUpView::active(MarchVo* march, nx::Vec2 pos) {
    setMarch(*march);
    _place = placeOf(*march);
    placeBeside(pos.y / Game->ScreenAdapter.UIScale);
}

// After a lost connection the queue is emptied and filled again.
void FastSpeedUpView::onQueueChange() {
    const auto check = [this] {
        if (placeOf(getMarch()) != _place) closeUI();
    };
    // An empty queue would give place 0 and close the panel at once, so the check is put off; if
    // the queue is still empty then, the panel does close.
    if (!model<SceneModel>().getSelfMarchInfo().empty()) return check();
    after(1, check);
}

void FastSpeedUpView::showItems(const std::vector<ItemOffer>& items) {
    showList("wt_items", items, [this](Cell slot, const ItemOffer& offer) {
        const ItemVo item = createBaseItemVo(offer.tid, offer.owned);
        PropItem::create(slot.get("img_item"), item, {.isShowTips = false, .isShowPackageNum = false});
        // An effect_param of 5000 is shown as 50.
        slot.setText("lab_bonus", lang(TEXT_BONUS, item.itemCfgData->effect_param.at(0) / PER_PERCENT));
        slot.setText("rlab_action", offer.owned > 0 ? lang(TEXT_USE) : lang(TEXT_PRICE, offer.price));
        slot.root().setVisible(offer.isAvailable());
        // The offer is copied, since the list belongs to refreshItems() and is gone by the time of
        // a tap.
        slot.bindClick([this, offer] { speedUp(offer); });
    });
}

// It stays above the bottom menu; for a line that is too low only its arrow goes there.
void FastSpeedUpView::placeBeside(float height) {
    nx::Widget& panel = get("wt_panel");
    const float half = panel.getHeight() / 2;
    // With a panel 200 high and a menu of 100, the middle is never below 200. A line at 150 puts
    // the arrow at -50; one at 110 would need -90 but stops at 24 - 100 = -76.
    const float middle = std::max(height, Game->ScreenAdapter.mainuiBottomHeight + half);
    panel.setY(middle);
    get("img_arrow").setY(std::max(height - middle, ARROW_INSET - half));
}

}  // namespace corvanth
