/*
 * Runs the dialog that shortens a building's running work with coins, with items or for free.
 * active stores the record and the kind of speedup, then fills price, items and countdown; a
 * change of the building's state repeats this or closes the dialog. The chosen index ties the item
 * list, the count picker and the line with the saved time together, and chooseItem is where they
 * are brought into step. Closing fires a global event, to which BuildLevUpView answers by opening
 * the level-up panel again.
 */
#include "package/building/view/BuildSpeedupView.h"

#include <algorithm>

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/TimerManager.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/building/BuildController.h"
#include "package/props/view/PropItem.h"
#include "package/tips/TipsController.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 80, TEXT_TOO_MUCH = 4260, TEXT_SAVES = 4264, TEXT_FREE = 4268, TEXT_SPEED_UP = 4269,
              TEXT_GET_WAY = 12028;
constexpr int SHOWN_SOURCE = 120301;  // the item whose sources the player is shown
constexpr int WASTE_ALLOWED = 60;     // seconds
constexpr unsigned PRICE_TICKS = 15;
constexpr float SECOND = 1, SCROLL_TIME = 0.1f;

}  // namespace

void BuildSpeedupView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_coinspeed", &BuildSpeedupView::onCoinspeedClick);
    bindClick("btn_useitem", &BuildSpeedupView::onUseItemClick);
    bindClick("btn_left", [this] { chooseItem(_chosen - 1); });
    bindClick("btn_right", [this] { chooseItem(_chosen + 1); });
    bindClick("btn_getway", [] { ctrl<TipsController>().openItemSourceTips(SHOWN_SOURCE); });
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { refreshSpeedTime(); });
    bindEvent("lv_items", &nx::ListView::ItemAdd, &BuildSpeedupView::onItemAdd);
}

void BuildSpeedupView::initUI() {
    DialogViewMaster::initUI();
    setTitle(lang(TEXT_TITLE));
    get<nx::Button>("btn_getway").setCaption(lang(TEXT_GET_WAY));
}

void BuildSpeedupView::active(const std::shared_ptr<CityBuildBaseVo>& record, int speedupType) {
    _buildVo = record;
    _speedupType = speedupType;
    refreshCoin();
    refreshItems();
    // Starting at zero makes the first countdown step refresh the price as well.
    _timerCount = 0;
    startCountdown();
    record->addEventListener(Event::UPDATE_BUILD_STATE, &BuildSpeedupView::onBuildStateChange, this);
}

void BuildSpeedupView::deactive() {
    // The listener goes before the record is released, and the global event comes last, when this
    // dialog has finished its own cleanup.
    if (_buildVo) _buildVo->removeEventListener(Event::UPDATE_BUILD_STATE, &BuildSpeedupView::onBuildStateChange, this);
    _buildVo.reset();
    DialogViewMaster::deactive();
    fireGlobalEvent(Event::BUILD_SPEEDUPVIEW_CLOSE);
}

void BuildSpeedupView::onBuildStateChange() {
    if (!_buildVo) return;
    // Once the rest of the work is free there is no need to spend items or coins here.
    if (_buildVo->getIsFreeTimeNow()) return closeUI();
    refreshCoin();
    refreshItems();
    startCountdown();
}

// The time that is left

void BuildSpeedupView::startCountdown() {
    killTimer(_timerId);
    _timerId = setTimer(SECOND, [this] { refreshRemainderTime(); });
    // Called directly too, so the labels do not wait a second for the first tick.
    refreshRemainderTime();
}

void BuildSpeedupView::refreshRemainderTime() {
    const auto remaining = _buildVo->getRemainderTime(), total = _buildVo->getStateTotalTime();
    get<nx::Label>("lab_remainTime").setText(TimeUtil::getBuildRemainTime(remaining));
    // The bar shows the share still left: 30 of 120 seconds give 25. A total of zero gives 0
    // instead of a division by zero.
    get<nx::ProgressBar>("pb_time").setValue(total > 0 ? remaining * 100.0 / total : 0);
    // The count is raised after the test, so calls 0, 15 and 30 refresh the price.
    if (_timerCount++ % PRICE_TICKS == 0) refreshCoin();
    if (remaining <= 0) closeUI();
}

void BuildSpeedupView::refreshCoin() {
    const bool isFree = _buildVo->getIsFreeTimeNow();
    Game->UIUtil.setPriceButton(find<nx::Button>("btn_coinspeed"), lang(isFree ? TEXT_FREE : TEXT_SPEED_UP),
                                isFree ? 0 : _buildVo->getSpeedupCoinCost());
}

// Items

void BuildSpeedupView::refreshItems() {
    // The two vectors run in parallel: one index names the item in _itemVoList and its speedup
    // data in _speedups.
    _itemVoList.clear();
    _speedups.clear();
    for (const ItemVo* item : model<BuildModel>().getSpeedupTypeItemEnougth(_speedupType, true, true)) {
        _itemVoList.push_back(*item);
        _speedups.push_back({item->getSubType(), item->itemCfgData->display, item->num});
    }
    // The old index may not fit the new list, so nothing is chosen until chooseItem runs.
    _chosen = NONE;
    get<nx::ListView>("lv_items").setItemCount(static_cast<int>(_itemVoList.size()));
    if (!_itemVoList.empty())
        return chooseItem(chooseSpeedup(_speedups, _speedupType, _buildVo->getSpeedupLevupNeedTime()));
    get<nx::CountPicker>("wt_count").show(0, 0, 0);
    refreshSpeedTime();
    // refreshItems can run inside active, so closing waits a frame, and the list is checked again
    // in case items have come in by then.
    nextFrame([this] {
        if (_itemVoList.empty()) closeUI();
    });
}

void BuildSpeedupView::onItemAdd(nx::Widget& cell, int index) {
    const ItemVo& item = _itemVoList.at(index);
    cell.find<nx::StatePicture>("img_select")->setState(index == _chosen ? 1 : 0);
    cell.find<nx::Label>("lab_name")->setText(item.getName());
    PropItem::create(*cell.find("wt_icon"), item);
    bindEvent(&cell, &nx::Widget::Clicked, [this, index] { chooseItem(index); });
}

void BuildSpeedupView::chooseItem(int index) {
    // This check also serves the arrow buttons: left of item 0 asks for -1 and right of the last
    // asks for the size, and both are ignored.
    if (index < 0 || index >= static_cast<int>(_itemVoList.size())) return;
    _chosen = index;
    const int most = speedupCount(_speedups[index], _buildVo->getSpeedupLevupNeedTime());
    get<nx::CountPicker>("wt_count").show(most, 1, most);
    refreshSpeedTime();

    auto& list = get<nx::ListView>("lv_items");
    list.refreshVisible();
    const float pitch = list.getInnerSize().width / static_cast<float>(list.getItemCount());
    // Brings the middle of the chosen cell to the middle of the list. Five cells over 500 have a
    // pitch of 100; index 3 has its middle at 350, and a list 300 wide scrolls to 200.
    list.scrollTo((static_cast<float>(index) + 0.5f) * pitch - list.getWidth() / 2, SCROLL_TIME);
}

int BuildSpeedupView::itemNum() { return get<nx::CountPicker>("wt_count").getCount(); }

void BuildSpeedupView::refreshSpeedTime() {
    // Three items of 300 seconds save 900; with nothing chosen there is no entry to read, and the
    // saving is 0.
    const std::int64_t saved = _chosen == NONE ? 0 : itemNum() * _speedups[_chosen].seconds;
    std::string text = lang(TEXT_SAVES) + TimeUtil::getBuildRemainTime(saved);
    if (const auto free = _buildVo->getFreeTimeSeconds(); free > 0 && _chosen != NONE)
        text += "(" + lang(TEXT_FREE) + ":" + TimeUtil::getBuildRemainTime(free) + ")";
    get<nx::Label>("lab_speedTime").setText(text);
}

// The buttons

void BuildSpeedupView::onCoinspeedClick() {
    auto& control = ctrl<BuildController>();
    if (_buildVo->getIsFreeTimeNow()) {
        control.reqFreeSpeedup(_buildVo->getLandId());
    } else {
        control.reqCoinSpeedup(*_buildVo);
    }
    closeUI();
}

void BuildSpeedupView::onUseItemClick() {
    if (_chosen == NONE) return;
    // Land, item and count are copied now, because the reminder may run this later, when the
    // choice or the dialog itself has changed.
    auto use = [land = _buildVo->getLandId(), tid = _itemVoList[_chosen].tid, num = itemNum()] {
        ctrl<BuildController>().reqItemSpeedup(land, tid, num);
    };
    // Two items of 300 seconds with 550 left waste 50 and are used at once; with 530 left they
    // waste 70, and the player is asked first.
    if (itemNum() * _speedups[_chosen].seconds <= _buildVo->getRemainderTime() + WASTE_ALLOWED) return use();
    ctrl<TipsController>().openTipsRemindMessageView("speedup_timeoverflow", lang(TEXT_TOO_MUCH), use);
}

}  // namespace corvanth
