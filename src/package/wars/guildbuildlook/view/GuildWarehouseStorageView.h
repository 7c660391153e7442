// How much the player's carts take to the alliance's storehouse, or fetch from it.
#pragma once

#include "config/rules/TilePos.h"
#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/guildbuildlook/model/WarehouseSelection.h"

namespace corvanth {

class GuildWarehouseStorageView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildWarehouseStorage.ui";
    void active(TilePos storehouse, Warehouse::Errand openType);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onPanel(const SC_REQUEST_STORE_PANEL& panel);
    void refreshResItem(Cell row, int resource);
    void refreshTopView();
    void refreshTodayStoreNum();
    void send();

    TilePos _storehouse;
    WarehouseSelection _selection;
};

}  // namespace corvanth
