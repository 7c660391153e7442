/*
 * Opens the storehouse at the tab of a given resource, whether called directly or through the
 * OPEN_STOREHOUSE event, which brings the resource with it.
 */
#include "package/land/storehouse/StoreHouseController.h"

#include "core/events/CityEvents.h"
#include "package/land/storehouse/view/StoreHouseView.h"

namespace corvanth {

void StoreHouseController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::OPEN_STOREHOUSE, &StoreHouseController::onOpenStoreHouse);
}

void StoreHouseController::openStoreHouseView(MoneyType resource) const {
    Game->UI.openUI<StoreHouseView>(nullptr, TabOpening{StoreHouseView::tabIndexOf(resource)});
}

}  // namespace corvanth
