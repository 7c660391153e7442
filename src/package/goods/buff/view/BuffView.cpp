/*
 * The screen draws one cell per GainRow and keeps at most one line open, whose items appear in a
 * detail panel inserted into the list. Buff and bag events, taps and opening all lead to
 * refresh(), which redraws the lines and then the panel from the models. _openLine is the only
 * state that decides which line is open.
 */
#include "package/goods/buff/view/BuffView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/InsertedRow.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/shop/model/ShopModel.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNTIL_END = 50099, TEXT_STACKS = 50104;
constexpr float DETAIL_MARGIN = 4, SCROLL_TIME = 0.1f, ARROW_OPEN = 90;
enum ButtonState { BUY, USE };

void showGlow(Cell c, bool isRunning) {
    // Removing the ring first keeps repeated refreshes from piling up effects on one cell.
    Game->UIUtil.removeEffect(&c.get("img_iconBg"), Effects::ITEM_RING);
    if (isRunning) Game->UIUtil.addEffectRo(&c.get("img_iconBg"), Effects::ITEM_RING, {.scale = 0.92f});
}

void showStacks(Cell c, int family) {
    int count = 0;
    // Stacks are summed over all held buffs of the family: counts of 2 and 3 show as 5.
    for (const BuffVo* buff : model<BuffModel>().getBuffVosByFid(family)) count += buff->getCount();
    c.setTextOrHide("rlab_buffCount", lang(TEXT_STACKS) + " " + ColorUtil::getYellowTxt(count));
}

void showTimeLeft(Cell c, const GainRow& line, const BuffVo& buff) {
    const auto text = [name = lang(line.name1)](std::int64_t left) {
        return name + " " + ColorUtil::getYellowTxt(TimeUtil::getBuildRemainTime(left)) + " " + lang(TEXT_UNTIL_END);
    };
    // The countdown ends without a model event, so the cell puts out its own glow and hides its
    // timer.
    const auto onEnd = [c] {
        showGlow(c, false);
        c.setVisible("wt_time", false);
    };
    c.setVisible("wt_time", true);
    c.countdown("rlab_time", buff.getEndTime(),
                {.text = text,
                 .bar = "pb_time",
                 .total = buff.getEndTime() - buff.getStartTime(),
                 .barEmpties = true,
                 .onEnd = onEnd});
}

void showState(Cell c, const GainRow& line) {
    const BuffVo* buff = model<BuffModel>().getBuffByFid(line.fid);
    // Both parts are hidden first, since an earlier refresh may have left either showing; the
    // branches below bring back the one that applies.
    c.setVisible("rlab_buffCount", false);
    c.setVisible("wt_time", false);
    // A stacking buff is judged by its count, a timed one by its end.
    showGlow(c, buff && (buff->getIsOverlying() ? buff->getCount() > 0 : !buff->getIsEnd()));
    if (buff && buff->getIsOverlying())
        showStacks(c, line.fid);
    else if (buff && !buff->getIsEnd())
        showTimeLeft(c, line, *buff);
}

void showItem(Cell c, int tid) {
    // With no stack in the bag the button offers to buy; otherwise it uses the stack captured
    // here, which the refresh on bagUpdate renews.
    const BagModel::Stack held = model<BagModel>().getBagItemNumByTID(tid);
    const ItemVo item = createBaseItemVo(tid, held.num);
    PropItem::create(c.get("img_icon"), item);
    c.setText("rlab_name", item.getName());
    c.setText("rlab_des", item.getDes());
    c.setState("scon_btn", held.item ? USE : BUY);
    c.setText("rlab_cost", priceText(MoneyType::Coin, model<ShopModel>().getCoinPrice(tid)));
    c.bindClick("btn_use", [stack = held.item] { ctrl<BagController>().useBagItem(stack); });
    c.bindClick("btn_buy", [tid] { ctrl<BuffController>().buyAndUse(tid); });
}

std::vector<int> itemsOfLine(int index) {
    // List positions start at 0 and row keys at 1, so position 0 reads row 1. The table's keys
    // must run without gaps in list order.
    return model<BuffModel>().getBuffItems(Game->Config.getConfig<GainRow>(index + 1));
}

}  // namespace

void BuffView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &BuffView::refresh);
    addGlobalEventHandler(Event::bagUpdate, &BuffView::refresh);
}

void BuffView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("buff_title_pictxt.png");
    // One clone serves whichever line is open, and is refilled each time.
    _detail = get("wt_detail").clone("wt_openDetail");
}

void BuffView::active() {
    // This must precede refresh(), which draws the arrows and the panel from it.
    _openLine = NONE;
    refresh();
    get<nx::ListView>("pgv1").jumpToTop();
}

void BuffView::refresh() {
    showList("pgv1", Game->Config.getConfig<GainRow>(), &BuffView::showLine);
    showDetail();
}

void BuffView::showLine(Cell c, const GainRow& line, int index) {
    c.setImage("img_icon", PathUtil::getItemIconPath(line.icon));
    c.setText("rlab_name", lang(line.name1));
    c.setText("rlab_des", lang(line.describe));
    c.setVisible("img_detail", !itemsOfLine(index).empty());
    c.get("img_detail").setRotation(index == _openLine ? ARROW_OPEN : 0);
    c.bindClick([this, index] { toggle(index); });
    showState(c, line);
}

void BuffView::toggle(int index) {
    _openLine = index == _openLine ? NONE : index;
    refresh();
    // The line is tested again because showDetail(), called by refresh(), resets it when the line
    // has no items.
    if (_openLine != NONE) scrollInsertedRowIntoView(get<nx::ListView>("pgv1"), *_detail, SCROLL_TIME);
}

void BuffView::showDetail() {
    auto& list = get<nx::ListView>("pgv1");
    const std::vector<int> items = _openLine == NONE ? std::vector<int>() : itemsOfLine(_openLine);
    // This covers both no open line and a line without items, so a tap on the latter opens
    // nothing.
    if (items.empty()) {
        _openLine = NONE;
        return list.hideInsertedRow();
    }
    _detail->setVisible(true);
    Cell(*_detail).showList("lv_content", items, showItem);
    // The panel is laid out after it is filled and before it is inserted, so that the list
    // receives it at its new size.
    _detail->relayout();
    list.setInsertedRow(_openLine, _detail, DETAIL_MARGIN);
}

}  // namespace corvanth
