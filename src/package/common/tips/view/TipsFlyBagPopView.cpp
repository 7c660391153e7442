/*
 * Shows gained items as a block of cells that pop up, rest and then shrink into the bag's button.
 * active finds the goal, clones and places a cell per item and starts its flight. A timer closes
 * the view as the flights end, and deactive removes the clones.
 */
#include "package/common/tips/view/TipsFlyBagPopView.h"

#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int IN_A_ROW = 4;
constexpr float START = 0.1f, TIME = 2;

nx::Vec2 middleOf(const nx::Widget& widget) { return {widget.getWidth() / 2, widget.getHeight() / 2}; }

// From the frame's middle, as the cells are placed.
nx::Vec2 bagPlaceIn(const nx::Widget& frame) {
    // The goal while the bag's button is missing, also counted from the frame's middle.
    constexpr nx::Vec2 WITHOUT_BUTTON{250, -380};
    const nx::Widget* bag = ctrl<TipsController>().getBagBtn();
    return bag ? frame.toLocal(bag->toWorld(middleOf(*bag))) - middleOf(frame) : WITHOUT_BUTTON;
}

// Every row stands in the middle. A full one begins with its fourth item, and a last one of three runs from the right.
nx::Vec2 placeOf(int index, int count, const nx::Widget& cell) {
    const int row = index / IN_A_ROW, inLastRow = count % IN_A_ROW;
    const bool isInLastRow = index >= count - inLastRow;
    // Indices 0 to 3 give the columns -0.5, 0.5, 1.5 and -1.5, so the fourth item stands at the
    // left. A last row of two needs no special case, as -0.5 and 0.5 are already centered.
    float column = static_cast<float>((index + 1) % IN_A_ROW) - 1.5f;
    if (isInLastRow && inLastRow == 1) column = 0;
    // With 7 items, indices 4, 5 and 6 give the columns 1, 0 and -1.
    if (isInLastRow && inLastRow == 3) column = static_cast<float>(count - index) - 2;
    return {column * cell.getWidth(), -row * cell.getHeight()};
}

// The steps add up to 0.1 + 0.2 + 0.4 + 0.7 + 0.3 + 0.3 = 2 s, which is TIME. Whoever changes one
// must change the other, or the view closes in mid-flight or lingers.
void riseAndFly(nx::Widget& cell, nx::Vec2 bag) {
    cell.setScale(0);
    cell.setVisible(true);
    cell.runAction(nx::Sequence(nx::DelayTime(START), nx::Spawn(nx::MoveBy(0.2f, {0, 80}), nx::ScaleTo(0.2f, 0.7f)),
                                nx::ScaleTo(0.4f, 0.6f), nx::DelayTime(0.7f),
                                nx::Spawn(nx::MoveBy(0.3f, {0, 90}), nx::ScaleTo(0.2f, 0.7f)),
                                nx::Spawn(nx::MoveTo(0.3f, bag), nx::ScaleTo(0.3f, 0.2f))));
}

}  // namespace

void TipsFlyBagPopView::active(const std::vector<ItemGain>& items) {
    nx::Widget &frame = get("wt_fram"), &model = get("wt_itemCell");
    // Has to come before bagPlaceIn, which reads the frame's size and place.
    root().relayout();
    const nx::Vec2 bag = bagPlaceIn(frame);
    const int count = static_cast<int>(items.size());
    for (int i = 0; i < count; ++i) {
        const nx::WidgetRef& cell = _cells.emplace_back(model.clone("cell"));
        frame.addChild(cell);
        PropItem::create(cell->get("img_icon"), createBaseItemVo(items[i].tid),
                         {.isShowTips = false, .isShowPackageNum = false});
        Cell(*cell).setText("lab_num", "+" + std::to_string(items[i].num));
        cell->setPosition(placeOf(i, count, model));
        riseAndFly(*cell, bag);
    }
    after(TIME, [this] { closeUI(); });
}

void TipsFlyBagPopView::deactive() {
    BaseView::deactive();
    for (const nx::WidgetRef& cell : _cells) cell->removeSelf();
    _cells.clear();
}

}  // namespace corvanth
