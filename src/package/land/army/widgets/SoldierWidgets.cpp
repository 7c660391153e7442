/*
 * Draws soldiers, costs and pager marks into cells handed in by the screens. It keeps no state:
 * each call reads the soldier's row or the player's data afresh, so a screen calls again when
 * these change. The row with a picker reports choices through the caller's function.
 */
#include "package/land/army/widgets/SoldierWidgets.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/ArmyController.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

void showBar(Cell bar, int value, int most) {
    bar.setText("lab_value", value);
    bar.setProgress("pb_value", value, most);
}

}  // namespace

void showSoldierTile(Cell tile, int soldier, std::optional<std::int64_t> count) {
    constexpr int BEST_QUALITY = 5;
    const int level = ArmySoldierBaseVo(soldier).getLv();
    // Level 1 takes state 0 and level 4 state 3; from level 6 on all share state 5.
    tile.setState("img_quality", std::clamp(level - 1, 0, BEST_QUALITY));
    tile.setImage("img_icon", PathUtil::getArmySmallImg(soldier));
    tile.setText("lab_lv", level);
    tile.setTextOrHide("lab_count", count ? Common::getMoneyUnit(static_cast<double>(*count)) : "");
}

void showSoldierRow(Cell row, int soldier, int chosen, int most, std::function<void(int)> onChoose) {
    showSoldierTile(row.cell("wt_soldier"), soldier);
    row.setText("lab_name", ArmySoldierBaseVo(soldier).getFullName());
    auto& picker = row.get<nx::CountPicker>("wt_count");
    picker.show(chosen, 0, most);
    // Binds a copy, since the function is needed again below, where it is moved into the button.
    picker.CountChanged.bind(onChoose);
    // Layouts without the button end here.
    if (!row.find<nx::Widget>("btn_max")) return;
    row.setText("btn_max", lang(Texts::PLUS) + std::to_string(most));
    row.bindClick("btn_max", [&picker, onChoose = std::move(onChoose)] {
        // Reads the range from the picker at the press, so a later change of its maximum is
        // followed. The reference means the picker has to live as long as this binding.
        picker.setCount(picker.getMost());
        onChoose(picker.getCount());
    });
}

void showResourceCosts(Cell costs, const WorkCost& cost) {
    constexpr std::string_view LABELS[] = {"lab_wood", "lab_food", "lab_stone", "lab_iron"};
    // The labels are matched by position, so they have to keep the order and number of
    // WorkCost::RESOURCES.
    for (std::size_t i = 0; i < WorkCost::RESOURCES.size(); ++i) {
        const MoneyType type = WorkCost::RESOURCES[i];
        // Compared with the full cost, not the shortened text, so a shortage too small to show
        // still turns it red.
        const bool isShort = static_cast<double>(kingData().getMoneyByType(type)) < cost[type];
        costs.setText(LABELS[i], Common::getMoneyUnit(Common::numberToFloatNoRounding(cost[type], 1)),
                      isShort ? ColorUtil::RED : ColorUtil::WHITE);
    }
}

void showSoldierBars(Cell bars, const SoldierRow& soldier) {
    // The bars share these maxima, so soldiers can be compared across screens.
    const ArmyTables::Maxima& best = ctrl<ArmyController>().getMaxima();
    showBar(bars.cell("wt_attack"), soldier.attack, best.attack);
    showBar(bars.cell("wt_defence"), soldier.defence, best.defence);
    showBar(bars.cell("wt_hp"), soldier.hp, best.hp);
}

void showSoldierFigures(Cell figures, const SoldierRow& soldier) {
    figures.setText("lab_speed", soldier.march_speed);
    figures.setText("lab_load", soldier.load);
    figures.setText("lab_range", soldier.range);
    figures.setText("lab_cost", soldier.food);
}

std::string soldierPowerText(const SoldierRow& soldier) {
    return lang(Texts::POWER) + " " + Common::toText(soldier.power);
}

void showPager(Cell pager, int index, int count) {
    constexpr int MOST_MARKS = 3;
    const auto nothing = [](Cell, int) {};
    // For index 1 of 7 this gives one mark on the left and min(5, 3) = 3 on the right. The index
    // has to be below the count.
    pager.showCells("wt_leftMarks", std::min(index, MOST_MARKS), nothing);
    pager.showCells("wt_rightMarks", std::min(count - 1 - index, MOST_MARKS), nothing);
    pager.setVisible("btn_left", index > 0);
    pager.setVisible("btn_right", index < count - 1);
}

}  // namespace corvanth
