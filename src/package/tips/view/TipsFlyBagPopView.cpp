/*
 * Gives each gain a clone of the model cell, which pops up, rises, and shrinks on its way to the
 * bag. The clones are held in _cells until deactive() takes them out again.
 */
#include "package/tips/view/TipsFlyBagPopView.h"

#include <algorithm>

#include "package/props/widgets/PropItem.h"
#include "platform/scene/Actions.h"

namespace corvanth {

void TipsFlyBagPopView::active(std::vector<ItemGain> items) {
    constexpr int IN_A_ROW = 4;
    constexpr float START = 0.1f, TIME = 2;
    constexpr nx::Vec2 BAG{250, -380};
    nx::Widget &frame = get("wt_fram"), &model = get("wt_itemCell");
    const int count = static_cast<int>(items.size());
    for (int i = 0; i < count; ++i) {
        const nx::WidgetRef cell = model.clone("cell");
        _cells.push_back(cell);
        frame.addChild(cell);
        PropItem::create(cell->get("img_icon"), createBaseItemVo(items[i].tid),
                         {.isShowTips = false, .isShowPackageNum = false});
        Cell(*cell).setText("lab_num", "+" + std::to_string(items[i].num));
        // Each row is centred on its own count: of 6 items the second row holds min(4, 6 - 4) = 2,
        // placed at -0.5 and +0.5 cell widths and one cell height lower.
        const int row = i / IN_A_ROW, inRow = std::min(IN_A_ROW, count - row * IN_A_ROW);
        cell->setPosition({(i % IN_A_ROW - (inRow - 1) / 2.f) * model.getWidth(), -row * model.getHeight()});
        cell->setScale(0);
        cell->setVisible(true);
        cell->runAction(nx::Sequence(
            nx::DelayTime(START), nx::Spawn(nx::MoveBy(0.2f, {0, 80}), nx::ScaleTo(0.2f, 0.7f)),
            nx::ScaleTo(0.4f, 0.6f), nx::DelayTime(0.7f), nx::Spawn(nx::MoveBy(0.3f, {0, 90}), nx::ScaleTo(0.2f, 0.7f)),
            nx::Spawn(nx::MoveTo(0.3f, BAG), nx::ScaleTo(0.3f, 0.2f))));
    }
    // The longest steps above add up to 0.1 + 0.2 + 0.4 + 0.7 + 0.3 + 0.3 = 2 seconds, so TIME has
    // to change along with them.
    after(TIME, [this] { closeUI(); });
}

void TipsFlyBagPopView::deactive() {
    BaseView::deactive();
    // Clones that stayed in the frame would stand among those of the next opening.
    for (const nx::WidgetRef& cell : _cells) cell->removeSelf();
    _cells.clear();
}

}  // namespace corvanth
