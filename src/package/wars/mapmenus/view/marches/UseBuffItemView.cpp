/*
 * Shows one buff family: its texts, the time left while it runs, and a foldable list of items that
 * start it. Opening looks the family up in the config and stores its id and item list, which the
 * later redraws share. Using an item does not touch the display directly; the buff and bag events
 * bring the change back and redraw it.
 */
#include "package/wars/mapmenus/view/marches/UseBuffItemView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/buff/BuffController.h"
#include "package/wars/mapmenus/view/marches/ItemOffer.h"

namespace corvanth {
namespace {

constexpr int TEXT_GATHERING_LEFT = 10325, TEXT_LIMIT_LEFT = 10326;
constexpr float ARROW_FOLDED = 0, ARROW_OPEN = 90;

// Throws for a family without a config row. The opening calls this before it stores anything, so
// an unknown family leaves the earlier state as it was.
const GainRow& lineOf(int family) {
    for (const GainRow& line : Game->Config.getConfig<GainRow>())
        if (line.fid == family) return line;
    throw std::out_of_range("no items for buff family " + std::to_string(family));
}

// An item from the bag goes first; buying is the way only when the bag yields none.
void use(int tid) {
    if (const ItemRef item = model<BagModel>().getBagItemNumByTID(tid).item)
        return ctrl<BagController>().useBagItem(item);
    ctrl<BuffController>().buyAndUse(tid);
}

}  // namespace

void UseBuffItemView::bindAllEvents() {
    bindClick("btn_close", &UseBuffItemView::closeUI);
    // The list's own visibility serves as the fold state, so there is no separate flag to keep in
    // step.
    bindClick("wt_buff", [this] { unfold(!get("lv_items").isVisible()); });
}

void UseBuffItemView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &UseBuffItemView::onBuffChange);
    addGlobalEventHandler(Event::bagUpdate, &UseBuffItemView::showItems);
}

void UseBuffItemView::active(int family) {
    const GainRow& line = lineOf(family);
    _family = family;
    _buffItemList = model<BuffModel>().getBuffItems(line);
    setImage("img_buff", PathUtil::getItemIconPath(line.icon));
    setText("lab_title", lang(line.name1));
    setText("lab_buffName", lang(line.name1));
    setText("lab_buffDes", lang(line.describe));
    setText("lab_tips", lang(line.tips));
    unfold(false);
    showTime();
    showItems();
}

void UseBuffItemView::onBuffChange(const BuffChange& change) {
    if (std::ranges::count(change.changeFidDic, _family) == 0) return;
    showTime();
    showItems();
}

void UseBuffItemView::unfold(bool open) {
    setVisible("lv_items", open);
    setVisible("img_divider", open);
    get("img_arrow").setRotation(open ? ARROW_OPEN : ARROW_FOLDED);
}

void UseBuffItemView::showTime() {
    const BuffVo* buff = model<BuffModel>().getBuffByFid(_family);
    setVisible("wt_time", buff);
    // Without a running buff there is no end time to count to, so the ring comes off and the
    // countdown is not started.
    if (!buff) return Game->UIUtil.removeEffect(&get("img_buff"), Effects::ITEM_RING);
    Game->UIUtil.addEffectRo(&get("img_buff"), Effects::ITEM_RING, {.offsetX = 0, .offsetY = -5, .scale = 0.7f});
    // The gathering flag is copied in, because the countdown calls this text function after
    // showTime has returned.
    const auto text = [gathers = _family == BuffDefine::CollectSpeedup](std::int64_t left) {
        return lang(gathers ? TEXT_GATHERING_LEFT : TEXT_LIMIT_LEFT, TimeUtil::getBuildRemainTime(left));
    };
    // A buff that runs from 1000 to 4600 gives the bar a total of 3600.
    countdown("lab_time", buff->getEndTime(),
              {.text = text, .bar = "pb_time", .total = buff->getEndTime() - buff->getStartTime(), .barEmpties = true});
}

void UseBuffItemView::showItems() {
    showList("lv_items", _buffItemList, [](Cell row, int tid) { ItemOffer(tid).show(row, [tid] { use(tid); }); });
}

}  // namespace corvanth
