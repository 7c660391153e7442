#include "package/land/storehouse/StoreHouseController.h"

#include "package/land/storehouse/view/StoreHouseView.h"

namespace corvanth {

void StoreHouseController::openStoreHouseView(MoneyType resource) const {
    Game->UI.openUI<StoreHouseView>(nullptr, TabOpening{StoreHouseView::tabIndexOf(resource)});
}

}  // namespace corvanth
