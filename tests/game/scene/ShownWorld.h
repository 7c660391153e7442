// The world map on the screen, with nothing on it but the player's city and what the test puts there.
#pragma once

#include "config/ConfigManager.h"
#include "config/rows/WorldRows.h"
#include "package/land/world/model/WorldPixels.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/sceneMap/SceneMapView.h"
#include "tests/game/scene/WorldNews.h"

namespace corvanth {

struct ShownWorld : WorldNews {
    static constexpr TilePos HOME{118, 182};  // on open land
    static constexpr int SHIELD = 1001, FIRE = 13001;

    ShownWorld() {
        enterWorld();
        lookAt(HOME);
    }

    // The server is told that nobody looks, and what it has sent is forgotten.
    void lookAt(TilePos tile) {
        gotoTile(tile);
        scene().reqLeaveWorldScene();
        settle();
        worldMap().removeAllObj();
        store().clearAllInfo();
        store().setInit(true);
        hear(SC_WORLD_MAP_INFO{{city(HOME, me())}});
        run(0.1f);
    }

    bool isPlainPhone() const { return engine->frameSize() == nx::Engine::Options().frame; }
    static MapObjects& objects() { return worldMap().objects(); }
    static const WorldCamera& camera() { return worldMap().camera(); }
    static TilePos near(int x, int y) { return {HOME.x + x, HOME.y + y}; }
    static void tell(const pt_march_info& march) { store().updateMarchInfo({&march, 1}); }

    static pt_map_guild_build_info guildBuilding(TilePos tile, int tid) {
        return at<pt_map_guild_build_info>(tile, {.tid = tid,
                                                  .build_state = SceneDefine::GUILD_BUILD_STATE::FINISHED,
                                                  .guild_id = {77},
                                                  .guild_title = "河北",
                                                  .build_name = lang(Game->Config.getConfig<GuildBuildRow>(tid).name)});
    }
    // Twelve tiles to a side.
    static pt_map_line_info territory(TilePos middle) {
        const int left = middle.x - 6, right = middle.x + 6, top = middle.y - 6, bottom = middle.y + 6;
        return {idOf(middle),
                {77},
                middle.x,
                middle.y,
                {{left, top},
                 {right, top},
                 {right, top},
                 {right, bottom},
                 {right, bottom},
                 {left, bottom},
                 {left, bottom},
                 {left, top}}};
    }
    // Two heroes, and soldiers of all four kinds.
    static pt_march_info army(pt_march_info march) {
        march.troops_list = {{march.owner_id,
                              "曹操",
                              {{.id = 5001, .lvl = 1, .type = 1}, {.id = 5006, .lvl = 1, .type = 2}},
                              {{1001, 6000}, {1101, 3000}, {1201, 3000}, {1301, 100}}}};
        return march;
    }
};

}  // namespace corvanth
