/*
 * Opens and closes the mini map, passes the guild's member positions on to the map model, and
 * marks the chart's pictures in the texture cache when the world is entered.
 */
#include "package/wars/map/MapController.h"

#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/managers/TextureCache.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/WorldChartDefine.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/wars/map/view/MapView.h"

namespace corvanth {

void MapController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildMemberPos, &MapController::onMemberPositions);
    addGlobalEventHandler(Event::MapChange, &MapController::onMapChange);
}

void MapController::openMapView() const {
    if (ctrl<SceneController>().isInWorld()) Game->UI.openUI<MapView>(nullptr);
}

void MapController::closeMapView() const { Game->UI.closeUI<MapView>(); }

// MiniMapScene listens to the same event and reads the model filled here, so this handler has to
// run before the scene's for the new positions to show.
void MapController::onMemberPositions() { getModel().parseMapServerData(model<GuildModel>().memberPositions); }

// Its pictures take a moment to paint.
void MapController::onMapChange(int sceneType) {
    if (sceneType != SceneDefine::WORLD_SCENE_TYPE) return;
    for (const char* quarter : WorldChart::CHART) Game->TextureCache.setGTextureMark(quarter);
}

}  // namespace corvanth
