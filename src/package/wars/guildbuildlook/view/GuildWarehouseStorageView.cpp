/*
 * Lets the player choose how much of each resource to store or take out, and sends the choice as a
 * march. active() prepares the screen for one storehouse and errand and asks for the panel; the
 * answer reaches onPanel(), which puts it into _selection and redraws. Pickers write back into
 * _selection and the totals and the order are read from it, so it has to be updated before
 * anything is drawn.
 */
#include "package/wars/guildbuildlook/view/GuildWarehouseStorageView.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/rows/GuildManorRows.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/CountPicker.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_CHOOSE_TO_STORE = 25328, TEXT_CHOOSE_TO_TAKE = 25329, TEXT_STORE = 25330, TEXT_TAKE_OUT = 25331;
// Indexed by resource number minus one: resource 1 is item 100101 and resource 4 is 100401. It
// needs an entry for each number up to Warehouse::RESOURCES.
constexpr int RES_TYPE_TO_ITEM_ID[] = {100101, 100201, 100301, 100401};

std::string ratio(std::int64_t amount, std::int64_t limit) {
    return std::to_string(amount) + "/" + std::to_string(limit);
}

}  // namespace

void GuildWarehouseStorageView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_1", &GuildWarehouseStorageView::send);
}

void GuildWarehouseStorageView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateRequestStorePanel, &GuildWarehouseStorageView::onPanel);
    // The total limit is looked up by main city level, so a new level changes the limits but not
    // what has been picked.
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &GuildWarehouseStorageView::refreshTodayStoreNum);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildWarehouseStorageView::closeUI);
}

void GuildWarehouseStorageView::active(TilePos storehouse, Warehouse::Errand openType) {
    _storehouse = storehouse;
    const bool stores = openType == Warehouse::STORE;
    const int speed = Game->Config.getSystemParam(Params::WAREHOUSE_MARCH_SPEED);
    setTitle(stores ? "com_titleName_storageRes_pictxt.png" : "com_titleName_getOutRes_pictxt.png");
    setText("lab4", lang(stores ? TEXT_CHOOSE_TO_STORE : TEXT_CHOOSE_TO_TAKE));
    setText("lab_btnName", lang(stores ? TEXT_STORE : TEXT_TAKE_OUT));
    setText("lab_time", TimeUtil::getHMSByTime2(ctrl<SceneController>().calcuMarchCostTime(storehouse, speed)));
    setVisible("wt_toplimit", stores);
    setVisible("lab9", stores);
    // A fresh selection drops the amounts picked for an earlier storehouse or errand. It must be
    // in place before onPanel(), which updates and draws it.
    _selection = WarehouseSelection(openType);
    // An empty panel gives the rows and totals a first state. onPanel() also shows the content, so
    // hiding it has to come after this call.
    onPanel({});
    setVisible("fullScreen_wt_content", false);  // until the answer has come
    catchUp();
}

void GuildWarehouseStorageView::catchUp() { ctrl<GuildController>().reqRequestStorePanel(); }

void GuildWarehouseStorageView::onPanel(const SC_REQUEST_STORE_PANEL& panel) {
    setVisible("fullScreen_wt_content", true);
    _selection.update(panel);
    // Cells count from 0 but resources from 1, hence the shift.
    showCells("pgv1", Warehouse::RESOURCES, [this](Cell row, int index) { refreshResItem(row, index + 1); });
    refreshTopView();
}

void GuildWarehouseStorageView::refreshResItem(Cell row, int resource) {
    const ItemVo item = createBaseItemVo(RES_TYPE_TO_ITEM_ID[resource - 1]);
    row.setImage("img_resIcon", item.getIconPath());
    row.setText("lab_resName", item.getName());
    auto& picker = row.get<nx::CountPicker>("wt_count");
    picker.show(_selection.getSelectNum(resource), 0, _selection.getMaximumValue(resource));
    // The callback outlives this call, so the resource number is copied into it; the picker can be
    // held by reference because it owns the callback.
    picker.CountChanged.bind([this, &picker, resource](int amount) {
        // The selection decides which amount stands, and the picker is set to what it returns
        // rather than to what was asked for.
        picker.setCount(_selection.updateSelectNum(resource, amount));
        refreshTopView();
    });
}

void GuildWarehouseStorageView::refreshTopView() {
    const bool stores = _selection.isStoring();
    for (int resource = 1; resource <= Warehouse::RESOURCES; ++resource) {
        const std::string place = std::to_string(resource),
                          stored = std::to_string(_selection.getStoredResValue(resource));
        // Only storing adds to the stock; when taking out this stays 0 and the plus label is
        // hidden.
        const int added = stores ? _selection.getSelectNum(resource) : 0;
        setText("lab_storedRes" + place, stored);
        // When storing, this figure is what the player owns; when taking out, it is what lies in
        // the storehouse.
        setText("lab_storableRes" + place,
                stores ? kingData().getUnSafeMoneyNumStr(static_cast<MoneyType>(resource)) : stored);
        setTextOrHide("lab_addStoredRes" + place, added > 0 ? lang(Texts::PLUS) + std::to_string(added) : "");
    }
    refreshTodayStoreNum();
}

void GuildWarehouseStorageView::refreshTodayStoreNum() {
    const std::int64_t chosen = _selection.getSelectTotalNum();
    const int totalLimit = Game->Config.getConfig<GuildWarehouseRow>(kingData().mainCityLevel).total_limit;
    setWidgetEnabled("btn_1", chosen > 0);
    // The chosen amount is counted in ahead of the march: with 200 for today, 50 chosen and a
    // limit of 1000 the text reads 250/1000.
    setText("lab_nowLimit", ratio(_selection.getTodayStore() + chosen, _selection.getTodayLimit()));
    setText("lab_totalLimit", ratio(_selection.getTotalStoreResNum() + chosen, totalLimit));
}

void GuildWarehouseStorageView::send() {
    // The march type is the same for both errands, so the orders differ only in extra_param, which
    // the selection builds.
    const CS_WORLD_MARCH order{.id = WorldGeometry::getTileIndexByPos(_storehouse),
                               .type = int{SceneDefine::MARCH_TYPE::STORED_RES},
                               .extra_param = _selection.toOrder()};
    // An empty order sends nothing and leaves the screen open, so the player can still choose.
    if (order.extra_param.empty()) return showTips(lang(Texts::NOTHING_CHOSEN));
    ctrl<SceneController>().reqMarchArmy(order);
    closeUI();
}

}  // namespace corvanth
