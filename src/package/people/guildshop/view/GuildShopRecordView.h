// Who has bought what in the alliance's shop, and who has restocked it.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/people/guildshop/GuildShopController.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class GuildShopRecordView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildShopRecord.ui";
    void active(RECORD_TAB_INDEX tab);
    void catchUp() override;

protected:
    void bindAllEvents() override { bindClick("btn_close", &GuildShopRecordView::closeUI); }
    void addAllGlobalEventHandler() override;

private:
    void onRecords(const SC_RECORD_INFO& records);
    void showRecords();

    RECORD_TAB_INDEX _tab = RECORD_TAB_INDEX::BUY;
    SC_RECORD_INFO _records;
};

}  // namespace corvanth
