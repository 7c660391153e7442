/*
 * Lets the player shorten a building's work with items, or finish it for coins or for free.
 * refreshItems rebuilds _itemVoList and _speedups together, and _chosen is an index into both, so
 * the three must change as one. A choice comes from chooseSpeedup or from the player, whose taps
 * set _isHisChoice, and it takes effect in showChoice. The number to use is read back from the
 * count picker, which makes it the source for the saved time and the request. Changes of the
 * building or the bag renew the choice, and the view closes when the time or the items run out.
 */
#include "package/land/building/view/BuildSpeedupView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/land/building/BuildController.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_MUCH = 4260, TEXT_SAVES = 4264;
constexpr int SHOWN_SOURCE = 120301;  // the item whose sources the player is shown
constexpr int WASTE_ALLOWED = 60;     // seconds
constexpr float PRICE_SECONDS = 15, SCROLL_TIME = 0.1f;

}  // namespace

void BuildSpeedupView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_coinspeed", &BuildSpeedupView::onCoinspeedClick);
    bindClick("btn_useitem", &BuildSpeedupView::onUseItemClick);
    bindClick("btn_left", [this] { chooseItem(_chosen - 1); });
    bindClick("btn_right", [this] { chooseItem(_chosen + 1); });
    bindClick("btn_getway", [] { ctrl<TipsController>().openItemSourceTips(SHOWN_SOURCE); });
    // A number set by hand counts as his choice too, so later refreshes try to keep both item and
    // number.
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this](int count) {
        _isHisChoice = true;
        _count = count;
        refreshSpeedTime();
    });
}

void BuildSpeedupView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &BuildSpeedupView::onBagUpdate);
    addGlobalEventHandler(Event::REBUILD_BUILD_SO, &BuildSpeedupView::onPlotChange);
}

void BuildSpeedupView::initUI() {
    DialogViewMaster::initUI();
    setTitle(lang(Texts::SPEED_UPS));
}

void BuildSpeedupView::active(const std::shared_ptr<CityBuildBaseVo>& record, int speedupType) {
    _buildVo = record;
    _speedupType = speedupType;
    refreshCoin();
    // Cleared before refreshItems, which would otherwise take the item and number of the last
    // opening as his former choice.
    _chosen = NONE;
    _isHisChoice = false;
    _chosenTooLong = 0;
    refreshItems();
    startCountdown();
    // The countdown runs without events, so the price and the change to free need a timer of their
    // own.
    setTimer(PRICE_SECONDS, [this] { refreshCoin(); });
    watch(*record, Event::UPDATE_BUILD_STATE, &BuildSpeedupView::onBuildStateChange);
    offerToGuide(*this, "btn_useitem", [this] {
        // Without the question about waste, which would lie under the finger.
        if (_chosen != NONE)
            ctrl<BuildController>().reqItemSpeedup(_buildVo->getLandId(), _itemVoList[_chosen].tid, itemNum());
        closeUI();
    });
}

void BuildSpeedupView::deactive() {
    _buildVo.reset();
    DialogViewMaster::deactive();
    fireGlobalEvent(Event::BUILD_SPEEDUPVIEW_CLOSE);
}

void BuildSpeedupView::onBuildStateChange() {
    // From here on the work can be ended for free, so neither items nor coins are offered any
    // longer.
    if (_buildVo->getIsFreeTimeNow()) return closeAndCheckUseup();
    refreshCoin();
    refreshItems();
    startCountdown();
}

// A demolition has ended.
void BuildSpeedupView::onPlotChange(const CityBuildBaseVo& plot) {
    // The event may concern another plot, so the record is compared by address.
    if (&plot == _buildVo.get()) closeUI();
}

// The time that is left

void BuildSpeedupView::startCountdown() {
    const auto left = _buildVo->getRemainderTime();
    if (left <= 0) return closeUI();
    countdown(
        "lab_remainTime", gameData().getServerTime() + left,
        {.bar = "pb_time", .total = _buildVo->getStateTotalTime(), .barEmpties = true, .onEnd = [this] { closeUI(); }});
}

void BuildSpeedupView::refreshCoin() {
    const bool isFree = _buildVo->getIsFreeTimeNow();
    setPrice("btn_coinspeed", lang(isFree ? Texts::FREE : Texts::SPEED_UP),
             isFree ? 0 : _buildVo->getSpeedupCoinCost());
}

// Items

// The choice is made anew, but his own stays while it fits, or where he has chosen more than he needs. Where he has
// used it up, nothing that saves more takes its place: he may tap once more before he has seen it.
void BuildSpeedupView::refreshItems() {
    // Both values are read through the old index and must be taken before the lists are cleared.
    const int former = _chosen == NONE ? 0 : _itemVoList[_chosen].tid;
    const std::int64_t saved = savedTime();
    _itemVoList.clear();
    _speedups.clear();
    for (const ItemVo* item : model<BuildModel>().getSpeedupTypeItemEnougth(_speedupType, true, true)) {
        _itemVoList.push_back(*item);
        _speedups.push_back({item->getSubType(), item->itemCfgData->display, item->num});
    }
    _chosen = NONE;
    if (!_itemVoList.empty()) {
        const auto same = std::ranges::find(_itemVoList, former, &ItemVo::tid) - _itemVoList.begin();
        // A vanished item gives an index equal to the size, so the range is tested before
        // isTooLong uses it. An item that became too long only after he chose it is given up, but
        // one that was too long already stays.
        if (_isHisChoice && same < std::ssize(_speedups) && (former == _chosenTooLong || !isTooLong(same)))
            return showChoice(static_cast<int>(same), _count);
        const int choice = chooseSpeedup(_speedups, _speedupType, _buildVo->getSpeedupLevupNeedTime());
        if (!_isHisChoice) return showChoice(choice);
        // The replacement is measured by what his choice saved: 600 seconds become 2 items of 300,
        // while for an item of 900 the result is 0 and nothing is chosen.
        if (const auto count = quotient(saved, _speedups[choice].seconds)) return showChoice(choice, count);
    }
    showItems();
    get<nx::CountPicker>("wt_count").show(0, 0, 0);
    setWidgetEnabled("btn_useitem", false);
    refreshSpeedTime();
    // Closing at once would let go of _buildVo while active and onBuildStateChange still need it
    // for startCountdown. By the next frame items may have come, so the list is tested again.
    nextFrame([this] {
        if (_itemVoList.empty()) closeAndCheckUseup();
    });
}

// The building may be told before the items that were used.
void BuildSpeedupView::onBagUpdate() {
    const auto isSame = [](const ItemVo* held, const ItemVo& shown) {
        return held->id == shown.id && held->num == shown.num;
    };
    const auto held = model<BuildModel>().getSpeedupTypeItemEnougth(_speedupType, true, true);
    // Compares ids and numbers in order, so bag changes that do not touch these items leave the
    // choice and the scrolling alone.
    if (_buildVo && !std::ranges::equal(held, _itemVoList, isSame)) refreshItems();
}

void BuildSpeedupView::showItems() {
    showList("lv_items", _itemVoList, [this](Cell c, const ItemVo& item, int index) {
        c.setState("img_select", index == _chosen ? 1 : 0);
        c.setText("lab_name", item.getName());
        PropItem::create(c.get("wt_icon"), item);
        c.bindClick([this, index] { chooseItem(index); });
    });
}

bool BuildSpeedupView::isTooLong(std::size_t index) const {
    // Looks at a single item: with 300 seconds left, one of 360 still fits and one of 361 is too
    // long.
    return _speedups[index].seconds > _buildVo->getRemainderTime() + WASTE_ALLOWED;
}

void BuildSpeedupView::chooseItem(int index) {
    // The arrows pass the neighbouring index without a check, so steps past either end stop here.
    // With nothing chosen, right leads from -1 to 0, the first item.
    if (index < 0 || index >= static_cast<int>(_itemVoList.size())) return;
    _isHisChoice = true;
    _chosenTooLong = isTooLong(index) ? _itemVoList[index].tid : 0;
    showChoice(index);
}

void BuildSpeedupView::showChoice(int index, std::int64_t count) {
    _chosen = index;
    // Keeps the number as he set it, even where the picker shows less: 8 with a limit of 5 shows
    // 5, and 0 shows the limit itself.
    _count = count;
    const int most = speedupCount(_speedups[index], _buildVo->getSpeedupLevupNeedTime());
    get<nx::CountPicker>("wt_count")
        .show(static_cast<int>(count ? std::min<std::int64_t>(count, most) : most), 1, most);
    setWidgetEnabled("btn_useitem", true);
    get("btn_useitem").setParam("about", _itemVoList[index].tid);
    // Comes after the picker has been set, since savedTime reads its count.
    refreshSpeedTime();

    showItems();
    auto& list = get<nx::ListView>("lv_items");
    const float pitch = list.getInnerSize().width / static_cast<float>(list.getItemCount());
    // Brings the chosen item to the middle: index 4 at a pitch of 100 has its centre at 450, so a
    // list 300 wide scrolls to 300.
    list.scrollTo((static_cast<float>(index) + 0.5f) * pitch - list.getWidth() / 2, SCROLL_TIME);
}

int BuildSpeedupView::itemNum() { return get<nx::CountPicker>("wt_count").getCount(); }

std::int64_t BuildSpeedupView::savedTime() { return _chosen == NONE ? 0 : itemNum() * _speedups[_chosen].seconds; }

void BuildSpeedupView::refreshSpeedTime() {
    std::string text = lang(TEXT_SAVES) + TimeUtil::getBuildRemainTime(savedTime());
    if (const auto free = _buildVo->getFreeTimeSeconds(); free > 0 && _chosen != NONE)
        text += "(" + lang(Texts::FREE) + ":" + TimeUtil::getBuildRemainTime(free) + ")";
    setText("lab_speedTime", text);
}

// The buttons

void BuildSpeedupView::onCoinspeedClick() {
    auto& control = ctrl<BuildController>();
    if (_buildVo->getIsFreeTimeNow()) {
        control.reqFreeSpeedup(_buildVo->getLandId());
    } else {
        control.reqCoinSpeedup(*_buildVo);
    }
    // Comes last, because the requests above read the record that deactive lets go.
    closeUI();
}

void BuildSpeedupView::onUseItemClick() {
    if (_chosen == NONE) return;
    // Copies land, item and number, because the question may be answered after the choice has
    // changed or the view has closed.
    auto use = [land = _buildVo->getLandId(), tid = _itemVoList[_chosen].tid, num = itemNum()] {
        ctrl<BuildController>().reqItemSpeedup(land, tid, num);
    };
    // 900 seconds saved with 850 left waste 50 and go through at once; with 830 left the waste is
    // 70 and he is asked.
    if (savedTime() - _buildVo->getRemainderTime() <= WASTE_ALLOWED) return use();
    confirmOnceADay("speedup_timeoverflow", lang(TEXT_TOO_MUCH), use);
}

void BuildSpeedupView::closeAndCheckUseup() {
    // Looked up before closing, while the event is sent after it, so listeners find this view
    // already closed.
    const bool isUsedUp = model<BuildModel>().getSpeedupTypeItemEnougth(_speedupType, true, true).empty();
    closeUI();
    if (isUsedUp) fireGlobalEvent(Event::SPEEDUPS_USED_UP, _speedupType);
}

}  // namespace corvanth
