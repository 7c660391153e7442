/*
 * Gives the shared view two faces for a storehouse. While it needs building, the rows are troops
 * and everything about them is left to the base class. Afterwards the rows are members' stores, an
 * opened row lists the resources held, and the button leads to the storage view instead of a
 * march. The row count, the row contents, the opened panel and the click all turn on isNeedBuild,
 * and must keep doing so together.
 */
#include "package/wars/guildbuildlook/view/GuildBuildStorehouseLookView.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/wars/guildbuildlook/GuildBuildLookController.h"

namespace corvanth {
namespace {

using namespace BUILD_INFO_TYPE;

constexpr int TEXT_STORED = 25218, TEXT_MEMBERS = 25219;
constexpr int TEXT_UNFINISHED = 25349, TEXT_SAFE_HERE = 25236, TEXT_SEND_BUILDERS = 25244, TEXT_STORE = 25245;

}  // namespace

void GuildBuildStorehouseLookView::refreshTopView() {
    const Value workers{TEXT_WORKERS, ratio(detail().getFortressTroopTotalNum(), STOREHOUSE_CAPACITY)};
    if (building().isUnfinished()) {
        showValues({{TEXT_VALUE, number(STOREHOUSE_VALUE)}, workers}, TEXT_UNFINISHED);
    } else if (building().isBuilding()) {
        showValues({{TEXT_VALUE}, {TEXT_TIME_LEFT}, workers}, TEXT_BEING_BUILT);
        countWork(STOREHOUSE_VALUE, STOREHOUSE_MOST, STOREHOUSE_END);
    } else {
        // The total adds up plain amounts, without the weights that count towards the daily limit.
        // The second value is the number of stores, which is the row count in this state.
        showValues({{TEXT_STORED, std::to_string(detail().getWarehouseResTotalNum())},
                    {TEXT_MEMBERS, std::to_string(getRowCount())}},
                   TEXT_SAFE_HERE);
    }
}

int GuildBuildStorehouseLookView::getAddRowText() const {
    return building().isNeedBuild() ? TEXT_SEND_BUILDERS : TEXT_STORE;
}

int GuildBuildStorehouseLookView::getRowCount() const {
    // This choice decides which list the row indexes point into, so refreshTroopsItem and
    // refershInserItem make the same one.
    if (building().isNeedBuild()) return GuildBuildLookView::getRowCount();
    return static_cast<int>(detail().getWarehouseList().size());
}

void GuildBuildStorehouseLookView::refreshTroopsItem(Cell row, int index) {
    if (building().isNeedBuild()) return GuildBuildLookView::refreshTroopsItem(row, index);
    const GuildWarehouseVo& store = detail().getWarehouseList().at(index);
    row.setImage("img_head", PathUtil::getHeadIcon(store.owner_head));
    // The title is that of the player's own alliance, taken from his data and not from the store
    // record.
    row.setText("rlab_name", kingData().getGuildTitleStr() + escapeMarkup(store.owner_name), ColorUtil::WHITE);
    row.setText("rlab_des", lang(TEXT_STORED) + "：" + std::to_string(store.getResTotalNum()));
    row.setText("rlab_troopState", ColorUtil::getOrangeTxt(lang(Texts::STORING)));
    // Rows are reused between redraws, so the mark that a troop row may have shown has to be
    // hidden.
    row.setVisible("img_master", false);
}

void GuildBuildStorehouseLookView::refershInserItem(Cell panel, int index) {
    if (building().isNeedBuild()) return GuildBuildLookView::refershInserItem(panel, index);
    // The reverse of what the base class does with the same panel: the troop part goes and the
    // store part appears.
    panel.setVisible("wt_troopsItem", false);
    panel.setVisible("wt_storehouseItem", true);
    panel.showList("wt_storehouseItem", detail().getWarehouseList().at(index).res_list,
                   [](Cell line, const pt_attr& held) {
                       const int resource = held.type;  // its name is the text of that number
                       line.setText("lab_resName", lang(resource) + ": ");
                       line.setImage("img_res", PathUtil::getMoneyIcon(static_cast<MoneyType>(resource)));
                       line.setText("lab_resNum", Common::getMoneyUnit(held.value));
                   });
}

void GuildBuildStorehouseLookView::onSoldierClickedHander() {
    if (building().isNeedBuild()) return GuildBuildLookView::onSoldierClickedHander();
    // Keeps a share of the building past closeUI, because the storage view is opened with it only
    // after this one has closed.
    const auto storehouse = shareOf(building());
    closeUI();
    ctrl<GuildBuildLookController>().openGuildWarehouseStorageView(*storehouse, Warehouse::STORE);
}

}  // namespace corvanth
