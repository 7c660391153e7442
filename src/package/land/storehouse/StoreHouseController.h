// Opens the storehouse, where a player who lacks a resource gets more of it.
#pragma once

#include "config/defines/GameDefine.h"
#include "core/mvc/BaseController.h"

namespace corvanth {

class StoreHouseController : public BaseController {
public:
    void openStoreHouseView(MoneyType resource = MoneyType::Wood) const;

protected:
    void addAllGlobalEventHandler() override;

private:
    void onOpenStoreHouse(MoneyType resource) { openStoreHouseView(resource); }
};

}  // namespace corvanth
