// A place near the city of which the test says what stands there. The server answers for the monster that it has there.
#pragma once

#include "config/ConfigManager.h"
#include "config/rows/WorldRows.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "tests/game/marches/PlayedMarches.h"

namespace corvanth {

// Lets a test decide what stands on one tile and see which menu the client offers for it. Building
// the fixture plants a real monster on the server, and put() then writes a record for the same
// tile into the client's store, so client and server may differ about the place. offered() and
// open() both go through put(): one returns the operations, the other opens the menu itself.
struct NamedPlace : PlayedMarches {
    using State = SceneDefine::GUILD_BUILD_STATE::State;
    static constexpr int MINE = 2001, CANNON = 3001, STOREHOUSE = 4001;
    static constexpr Id64 OTHER_GUILD{77};
    const TilePos spot = plant(SceneDefine::Search_Type::MONSTER);

    // The comma stores the record first and only then looks it up; there() dereferences the
    // result, so it needs something on the tile.
    SceneBaseVo& put(const pt_map_player_main_info& info) { return store().updateMapPlayerMainInfo(info), there(); }
    SceneBaseVo& put(const pt_map_resources_info& info) { return store().updateOneResInfo(info), there(); }
    SceneBaseVo& put(const pt_map_monster_info& info) { return store().updateOneMonsterInfo(info), there(); }
    SceneBaseVo& put(const pt_map_strong_hold_info& info) { return store().updateOneStrongHoldInfo(info), there(); }
    SceneBaseVo& put(const pt_map_guild_build_info& info) { return store().updateOneGuildBuildInfo(info), there(); }
    SceneBaseVo& there() { return *store().getWorldObjVoById(idOf(spot)); }

    template <class Info>
    Operations offered(const Info& info) {
        // Takes the former record away first, so that a case of another kind or state starts from
        // an empty tile when several are tried in one test.
        store().removeOneInfoById(idOf(spot));
        return getMenuList(put(info));
    }
    template <class Info>
    void open(const Info& info) {
        ctrl<PopupController>().openMenu(put(info), {0, 0});
        settle();
    }

    pt_map_resources_info gatheredBy(Id64 lord) {
        pt_map_resources_info info = field(spot);
        info.owner_id = lord;
        return info;
    }
    pt_map_strong_hold_info stronghold(Id64 holder, int state = 1) {
        return at<pt_map_strong_hold_info>(
            spot, {.tid = STRONGHOLD, .owner_id = holder, .owner_name = "<b>袁绍", .state = state});
    }
    // The default guild is read at each call, so a building made after joining an alliance belongs
    // to that alliance.
    pt_map_guild_build_info building(int tid, State state, Id64 guild = kingData().guildId) {
        return at<pt_map_guild_build_info>(spot, {.tid = tid,
                                                  .build_state = static_cast<int>(state),
                                                  .guild_id = guild,
                                                  .guild_title = "魏",
                                                  .build_name = lang(Game->Config.getConfig<GuildBuildRow>(tid).name)});
    }
};

}  // namespace corvanth
