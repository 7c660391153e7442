#include "package/wars/treasuremap/model/TreasureMapModel.h"

#include "core/events/TaskEvents.h"

namespace corvanth {

void TreasureMapModel::initData() {
    _map = {};
    _box = {};
    _initServer = false;
}

// The first message only tells how things stand; a later one may tell of the start.
void TreasureMapModel::updateTreasureMapInfo(const SC_TREASURE_MAP_INFO& info) {
    const bool wasWaiting = _initServer && !getTreasureMapIsOpen();
    _map = info;
    _initServer = true;
    if (wasWaiting && getTreasureMapIsOpen()) fireGlobalEvent(Event::TreasureTaskOpen);
    fireGlobalEvent(Event::UpdateTreasureMapInfo);
}

void TreasureMapModel::updateLubanBoxInfo(const SC_LUBAN_BOX_LOOK& info) {
    _box = info;
    fireGlobalEvent(Event::UpdateLubanBoxInfo);
}

}  // namespace corvanth
