/*
 * Remembers which bag item a screen shows, draws its icon and closes the screen once a bag update
 * marks that item as deleted. A screen must call showItem before it uses itemId, which is 0 until
 * then.
 */
#include "package/wars/treasuremap/view/TreasureItemView.h"

#include "core/events/BagEvents.h"
#include "package/goods/bag/model/BagModel.h"
#include "platform/scene/Ornament.h"

namespace corvanth {

void TreasureItemView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &TreasureItemView::onBagUpdate);
}

void TreasureItemView::showItem(const ItemVo& item, float bobHeight) {
    _itemId = item.id;
    setImage("img_item", item.getIconPath());
    playBobbing(get("img_item"), bobHeight);
}

void TreasureItemView::onBagUpdate(const BagUpdate& update) {
    const auto change = update.updateList.find(_itemId);
    if (change != update.updateList.end() && change->second.isDeleted) closeUI();
}

void playBobbing(nx::Widget& picture, float height) {
    constexpr float SWING = 0.8f, PAUSE = 0.1f;
    // Without this reset a second call would add to the first motion and start from wherever the
    // picture had got to.
    picture.stopAllActions();
    picture.setPosition({0, 0});
    // The rise and the fall are equal, so a round ends where it began and repeats do not drift.
    picture.runAction(nx::Ornament(
        nx::Sequence(nx::MoveBy(SWING, {0, height}), nx::DelayTime(PAUSE), nx::MoveBy(SWING, {0, -height}))));
}

}  // namespace corvanth
