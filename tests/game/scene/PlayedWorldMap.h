// A played game with a player's verbs for the world map.
//
//     struct SearchTest : PlayedWorldMap {
//         SearchTest() { enterGame(), enterWorld(); }
//     };
//     tapTile({100, 52});
#pragma once

#include "config/rules/TilePos.h"
#include "core/utils/MathUtil.h"
#include "protocol/Protocol.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {

class SceneMapView;

class PlayedWorldMap : public PlayedGame {
protected:
    using PlayedGame::PlayedGame;

    // They return when the clouds are gone and all objects stand.
    void enterWorld();
    void enterCity();

    void gotoTile(TilePos tile);
    void tapTile(TilePos tile);                    // the camera goes there first, which closes an open menu
    void tapMarch(Id64 march);                     // likewise: on its figures
    void tapPath(Id64 march, double share = 0.7);  // of the way, which has to be far from its figures
    void tapMapPoint(Point point);                 // where it shows now

    static SceneMapView& worldMap();

private:
    void changeScene(int sceneType);
    void untilObjectsStand();
};

}  // namespace corvanth
