/*
 * Plays the reward scene on timers that active sets up: the title flashes after 0.1 s, the items
 * start after 0.8 s, and the button for closing comes last. dropItems clones a cell for each
 * reward and keeps it in _items, from where deactive takes it out again.
 */
#include "package/common/tips/view/AwardDisplayView.h"

#include <algorithm>

#include "config/Effects.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int COLUMNS = 4, ROWS_THAT_FIT = 3;
constexpr float PITCH = 173, HOP = 8;
constexpr float TITLE_DELAY = 0.1f, TITLE_TIME = 0.2f, ITEMS_DELAY = 0.8f, ITEM_PACE = 0.1f;

// Rounds up: 4 items need one row, 5 need two, and none need no row.
int rowsFor(int count) { return (count + COLUMNS - 1) / COLUMNS; }

// From the middle of the block; a last row that is not full starts at the left.
nx::Vec2 placeOf(int index, int count) {
    // With 6 items, index 4 is column 0 of row 1 and lies at x = 173 * (0 - 1.5) = -259.5 and y =
    // 173 * (0.5 - 1) = -86.5. Fewer than four items are centered by their own number: two stand
    // at -86.5 and 86.5.
    const int column = index % COLUMNS, row = index / COLUMNS;
    return {PITCH * (column - (std::min(count, COLUMNS) - 1) / 2.f), PITCH * ((rowsFor(count) - 1) / 2.f - row)};
}

// The hop goes 8 up and 8 down again, so the item ends where placeOf put it. Changing one of the
// moves alone would shift the grid.
nx::ActionRef drop(int index) {
    return nx::Sequence(nx::DelayTime(ITEM_PACE * static_cast<float>(index + 1)),
                        nx::Spawn(nx::MoveBy(0.1f, {0, HOP}), nx::AlphaTo(0.1f, 0.3f)),
                        nx::CallFunc([] { Game->Audio.play(Sounds::REVEAL); }),
                        nx::Spawn(nx::MoveBy(0.12f, {0, -HOP}), nx::AlphaTo(0.14f, 1)));
}

}  // namespace

void AwardDisplayView::active(const std::vector<ItemGain>& rewardList) {
    nx::Widget& title = get("img_title");
    // A title left over from an earlier showing may still be moving or be fully visible. It has to
    // start clear and at double size, as flashTitle only brings it to full opacity and size 1.
    title.stopAllActions();
    title.setAlpha(0);
    title.setScale(2);
    Game->UIUtil.addEffectRo(&get("img_circle"), Effects::AIR, {.scale = 2});
    setVisible("btn_ok", false);
    bindClick("btn_ok", &AwardDisplayView::closeUI);
    after(TITLE_DELAY, [this] { flashTitle(); });
    // The list is copied into the timer, since the caller's reference may be gone when it fires.
    after(ITEMS_DELAY, [this, rewardList] { dropItems(rewardList); });
    // The button appears as the last item sounds: for 5 items that is 0.8 + 0.1 * 6 = 1.4 s after
    // opening. An empty list shows it after 0.9 s.
    after(ITEMS_DELAY + ITEM_PACE * static_cast<float>(rewardList.size() + 1), [this] { setVisible("btn_ok", true); });
}

void AwardDisplayView::deactive() {
    for (const nx::WidgetRef& item : _items) item->removeSelf();
    _items.clear();
}

void AwardDisplayView::flashTitle() {
    nx::Widget* group = &get("wt_title");
    Game->UIUtil.addEffectRo(group, Effects::TITLE, {.playOnce = true, .removeAtEnd = true});
    Game->UIUtil.addEffectRo(group, Effects::FLASH, {.playOnce = true, .removeAtEnd = true, .scale = 2});
    get("img_title").runAction(nx::Spawn(nx::ScaleTo(TITLE_TIME, 1), nx::AlphaTo(TITLE_TIME, 1)));
}

void AwardDisplayView::dropItems(const std::vector<ItemGain>& rewardList) {
    const int count = static_cast<int>(rewardList.size());
    nx::Widget& area = get("wt_itemContent");
    // Up to 12 items keep full size. 16 items make four rows, and the area shrinks to 3 / 4 so
    // that they still fit.
    area.setScale(static_cast<float>(ROWS_THAT_FIT) / static_cast<float>(std::max(rowsFor(count), ROWS_THAT_FIT)));
    for (int i = 0; i < count; ++i) {
        const nx::WidgetRef item = _items.emplace_back(get("wt_item").clone("item" + std::to_string(i + 1)));
        area.addChild(item);
        item->setVisible(true);
        const ItemVo reward = createBaseItemVo(rewardList[i].tid, rewardList[i].num);
        PropItem::create(item->get("img_icon"), reward);
        Cell(*item).setText("lab_txt", reward.getName());
        item->setPosition(placeOf(i, count));
        item->setAlpha(0);
        item->runAction(drop(i));
    }
}

}  // namespace corvanth
