/*
 * Asks how many times to exchange a material for its target and sends the request. active works
 * out the limits and fills both cards, and showCount then keeps the number and the question in
 * step with the picker. The confirm button sends the count stored last.
 */
#include "package/goods/kingequip/view/KingEquipComposeView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/rules/KingTables.h"
#include "core/GameMode.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/InBag.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

constexpr int TEXT_QUESTION = 509387;
constexpr int MOST_AT_ONCE = 9999;

void showCard(Cell card, const ItemVo& item) {
    card.setState("img_quality", item.getColor() - 1);
    card.setImage("img_icon", item.getIconPath());
    // Only equipment has a row to read stars from; other items get 0 and their stars are hidden.
    card.setStars("star", item.getType() == ITEM_TYPE::EQUIPE ? equipRowOf(Game->Config, item.tid).star : 0);
    card.setVisible("star", item.getType() == ITEM_TYPE::EQUIPE);
    card.setText("lab_name", item.getName(), qualityLook(item.getColor()).text);
}

}  // namespace

void KingEquipComposeView::active(int exchange, int needTid) {
    const ExchangeRow& row = Game->Config.getConfig<ExchangeRow>(exchange);
    // Only the first target is offered, and at throws if the exchange has none.
    const ItemVo need = createBaseItemVo(needTid), target = createBaseItemVo(row.target_item.at(0).tid);
    _needName = need.getName();
    _targetName = target.getName();
    // needTid must be one of the materials in this row, since the line found is read straight
    // away.
    _needNum = std::ranges::find(row.need_item, needTid, [](const AwardLine& line) { return line.tid.id; })->num;
    // The stock sets the limit up to the fixed cap: 24 in the bag at 4 each allow 6.
    _most = std::min(quotient(inBag(needTid), _needNum), MOST_AT_ONCE);
    showCard(cell("wt_left"), need);
    showCard(cell("wt_right"), target);

    get<nx::CountPicker>("wt_count").show(0, 0, _most);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, &KingEquipComposeView::showCount);
    bindClick("btn_close", &KingEquipComposeView::closeUI);
    bindClick("btn_compose", [this, exchange, targetTid = target.tid] {
        // With a count of 0 the button just closes the view.
        if (_count > 0) ctrl<BagController>().reqExchange(exchange, _count, {targetTid});
        closeUI();
    });
    // Writes the first texts and clears the count of an earlier opening without waiting for the
    // picker to report a change.
    showCount(0);
}

void KingEquipComposeView::showCount(int count) {
    _count = count;
    setText("lab_count", std::to_string(count) + "/" + std::to_string(_most));
    // The count is in targets, so 3 of them at 4 each ask for 12 of the material.
    setText("rlab_content", lang(TEXT_QUESTION, count * _needNum, _needName, count, _targetName, _needNum));
}

}  // namespace corvanth
