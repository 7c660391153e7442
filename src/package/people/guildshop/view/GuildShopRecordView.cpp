/*
 * Asks the server for the shop's records and shows purchases or restocks by tab. The answer
 * arrives as an event; onRecords() keeps a filtered copy of both lists, and a change of tab
 * redraws from that copy without asking again. A record names its goods only by id, so
 * GuildShopModel must hold the goods before the answer comes.
 */
#include "package/people/guildshop/view/GuildShopRecordView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/utils/TimeUtil.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_BOUGHT = 29016, TEXT_RESTOCKED = 29017;

}  // namespace

void GuildShopRecordView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateBuyRecordList, &GuildShopRecordView::onRecords);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildShopRecordView::closeUI);
}

void GuildShopRecordView::active(RECORD_TAB_INDEX tab) {
    // Drops what the last opening left, so old records do not show while the new ones are on their
    // way.
    _records = {};
    setEmptyText("pgv1", {});  // until the answer has come
    showTabs({"wt_tab1", "wt_tab2"}, static_cast<int>(tab), [this](int place) {
        _tab = static_cast<RECORD_TAB_INDEX>(place);
        showRecords();
        get<nx::ListView>("pgv1").jumpToTop();
    });
    catchUp();
}

void GuildShopRecordView::catchUp() { ctrl<GuildController>().reqRecordInfo(); }

void GuildShopRecordView::onRecords(const SC_RECORD_INFO& records) {
    _records = records;
    // showRecords() follows the model's pointer for each record without a test, so records of
    // goods that the model lacks must go first.
    for (auto* list : {&_records.buy_list, &_records.replenish_list})
        std::erase_if(*list, [](const auto& record) { return !model<GuildShopModel>().getGuildShopVoByID(record.id); });
    showRecords();
    setEmptyText("pgv1", lang(Texts::NO_RECORDS));
}

void GuildShopRecordView::showRecords() {
    const bool buys = _tab == RECORD_TAB_INDEX::BUY;
    showList("pgv1", buys ? _records.buy_list : _records.replenish_list,
             [buys](Cell c, const pt_guild_shop_record_data& record) {
                 const ItemVo& item = model<GuildShopModel>().getGuildShopVoByID(record.id)->item;
                 c.setText("lab_name", record.buyer);
                 c.setText("lab1", lang(buys ? TEXT_BOUGHT : TEXT_RESTOCKED));
                 c.setText("lab_itemName", item.getUseEffectAndName() + "x" + std::to_string(record.num));
                 c.setText("lab_time", TimeUtil::getTimeDescToDate(record.time));
             });
}

}  // namespace corvanth
