// The mini map: the whole world at a glance, and the quickest way across it.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/wars/map/model/MapModel.h"

namespace corvanth {

class MapController : public ControllerOf<MapModel> {
public:
    void openMapView() const;  // in the world only
    void closeMapView() const;

    void disconnect() override { closeMapView(); }
    void backLogin() override { closeMapView(); }

protected:
    void addAllGlobalEventHandler() override;

private:
    void onMemberPositions();
    void onMapChange(int sceneType);
};

}  // namespace corvanth
