// Takes everything that the server says about the world to the store, or to whoever waits for it.
#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/Texts.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/WarEvents.h"
#include "core/events/WorldEvents.h"
#include "core/mvc/TipsMessage.h"
#include "package/goods/bag/BagController.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/view/WorldScene.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

namespace {

constexpr int TEXT_ITEM_USED = 10141, TEXT_NOTHING_FOUND = 10155;
// The one result of a march that is told to the player.
constexpr int REFUSED = 1;
// Items to name when the reply's own item is not in the table.
constexpr int RECALL_ITEM = 141301, SPEED_UP_ITEM = 120401, MOVE_CITY_ITEM = 140902;

SceneController& scene() { return ctrl<SceneController>(); }
SceneModel& store() { return model<SceneModel>(); }
// Names the item from the reply, or the usual one when the table has no such row: a recall with an
// unknown tid is told as item 141301. The usual item must therefore exist. name1 is itself the id
// of a text, hence the lang within lang.
void tellItemUsed(int item, int usual) {
    const ItemRow* used = Game->Config.getConfig<ItemRow>().find(item);
    showTips(lang(TEXT_ITEM_USED, lang(used ? used->name1 : Game->Config.getConfig<ItemRow>(usual).name1)));
}

// Has no state of its own. What must last goes to the store, what only an open view needs goes out
// as an event, and a few replies move the camera or show a tip.
class WorldReplies : public BaseSubController {
public:
    // The list is the only link between a message and its handler: one that is missing here
    // compiles but is never called.
    void init() override {
        // The type has to be spelled out for ignore, because no parameter tells which message is
        // meant.
        listen(&WorldReplies::ignore<SC_SEND_PLAYER_CITY_POS>);
        listen(&WorldReplies::ignore<SC_ENTER_MAP_SUCCESS>);
        listen(&WorldReplies::ignore<SC_UPDATE_MAP_IMPERIAL_BUILD_INFO>);
        listen(&WorldReplies::onSCWorldMapInfo);
        listen(&WorldReplies::onSCRemoveWorldMapInfo);
        listen(&WorldReplies::onSCUpdateMapPlayerMainInfo);
        listen(&WorldReplies::onSCUpdateMapResourcesInfo);
        listen(&WorldReplies::onSCUpdateMapMonsterInfo);
        listen(&WorldReplies::onSCUpdateMapStrongHoldInfo);
        listen(&WorldReplies::onSCUpdateMapGuildBuildInfo);
        listen(&WorldReplies::onSCUpdateMapBuff);
        listen(&WorldReplies::onSCRemoveMapBuff);
        listen(&WorldReplies::onSCUpdateMapLine);
        listen(&WorldReplies::onSCMainCityChange);
        listen(&WorldReplies::onSCWorldSearch);
        listen(&WorldReplies::onSCGetCollectInfoById);
        listen(&WorldReplies::onSCGetStrongHoldInfoById);
        listen(&WorldReplies::onSCGetMainCityInfo);
        listen(&WorldReplies::onSCGetGuildBuildInfo);
        listen(&WorldReplies::onSCMapGridSummonInfo);
        listen(&WorldReplies::onSCGetSpyInfoById);
        listen(&WorldReplies::onSCUpdateWorldMarchInfo);
        listen(&WorldReplies::onSCRemoveWorldMarchInfo);
        listen(&WorldReplies::onSCGetPlayerMarchInfo);
        listen(&WorldReplies::onSCRemovePlayerMarch);
        listen(&WorldReplies::onSCWorldMarch);
        listen(&WorldReplies::onSCWorldMarchRecall);
        listen(&WorldReplies::onSCWorldMarchQuicken);
        listen(&WorldReplies::onSCWorldMoveMainCity);
        listen(&WorldReplies::onSCMilitaryList);
        listen(&WorldReplies::onSCMilitaryInfoUpdate);
        listen(&WorldReplies::onSCMilitaryInfoDelete);
        listen(&WorldReplies::onSCGetPlayerHelpMarch);
        listen(&WorldReplies::onSCUpdatePlayerHelpMarch);
        listen(&WorldReplies::onSCRemovePlayerHelpMarch);
    }

private:
    // M follows from the handler's parameter, so the list above need not name the message, and a
    // handler cannot be tied to the wrong one.
    template <class M>
    void listen(void (WorldReplies::*handler)(const M&)) {
        gameNetwork().listen(this, handler);
    }
    template <class M>
    void ignore(const M&) {}  // the areas tell the same

    // The map
    void onSCWorldMapInfo(const SC_WORLD_MAP_INFO& msg) { store().updateWorldMapInfo(msg); }
    void onSCRemoveWorldMapInfo(const SC_REMOVE_WORLD_MAP_INFO& msg) {
        for (int id : msg.ids) store().removeOneInfoById(id);
    }
    // Like the other updates of the map, this unwraps the message and leaves the merging to the
    // store.
    void onSCUpdateMapPlayerMainInfo(const SC_UPDATE_MAP_PLAYER_MAIN_INFO& msg) {
        store().updateMapPlayerMainInfo(msg.map_player_main_info);
    }
    void onSCUpdateMapResourcesInfo(const SC_UPDATE_MAP_RESOURCES_INFO& msg) {
        store().updateOneResInfo(msg.map_resources_info);
    }
    void onSCUpdateMapMonsterInfo(const SC_UPDATE_MAP_MONSTER_INFO& msg) {
        store().updateOneMonsterInfo(msg.map_monster_info);
    }
    void onSCUpdateMapStrongHoldInfo(const SC_UPDATE_MAP_STRONG_HOLD_INFO& msg) {
        store().updateOneStrongHoldInfo(msg.map_strong_hold_info);
    }
    void onSCUpdateMapGuildBuildInfo(const SC_UPDATE_MAP_GUILD_BUILD_INFO& msg) {
        store().updateOneGuildBuildInfo(msg.map_guild_build_info);
    }
    void onSCUpdateMapBuff(const SC_UPDATE_MAP_BUFF& msg) { store().updateCityBuff(msg.id, msg.buff); }
    // Needs both ids: the object on the map and which of its buffs ends.
    void onSCRemoveMapBuff(const SC_REMOVE_MAP_BUFF& msg) { store().removeCityBuff(msg.id, msg.buff_id); }
    void onSCUpdateMapLine(const SC_UPDATE_MAP_LINE& msg) { store().addOneAreaLineVo(msg.line_list); }
    // Closes the bag before the camera moves to the city's new tile. If the player is not in the
    // world, gotoTilePoint also changes the scene.
    void onSCMainCityChange(const SC_MAIN_CITY_CHANGE& msg) {
        ctrl<BagController>().closeBagView();
        scene().gotoTilePoint({msg.x, msg.y});
    }
    void onSCWorldSearch(const SC_WORLD_SEARCH& msg) {
        enum { FOUND = 1, NONE_NEAR, NONE_AT_ALL };
        // The camera moves only if the player is still in the world, as he may have left while the
        // search ran. The object is not selected, and its place is kept in the store.
        if (msg.res == FOUND && scene().isInWorld()) {
            scene().getWorldScene()->gotoTilePoint({msg.x, msg.y}, false);
            store().setSearchPos(TilePos{msg.x, msg.y});
        } else if (msg.res == NONE_NEAR || msg.res == NONE_AT_ALL) {
            openTipsMessage({.msg = lang(TEXT_NOTHING_FOUND), .isShowCancel = false});
        }
        // Fired for each answer, so that whoever waits is released, and last, so that the search
        // position is already stored. A result of 1 that arrives in the city moves nothing but
        // still reports true.
        fireGlobalEvent(Event::SearchAnswered, msg.res == FOUND);
    }

    // A tapped object
    void onSCGetCollectInfoById(const SC_GET_COLLECT_INFO_BY_ID& msg) {
        // Four replies share this event, and each fills only the fields that it knows. A listener
        // must not take a field left at its default for news.
        fireGlobalEvent(Event::UpdateGridInfo, {.id = msg.id,
                                                .owner_id = msg.owner_id,
                                                .owner_name = msg.owner_name,
                                                .guildTitle = msg.guild_title,
                                                .resNum = msg.resNum,
                                                .speed = msg.speed,
                                                .start_time = msg.start_time});
    }
    void onSCGetStrongHoldInfoById(const SC_GET_STRONG_HOLD_INFO_BY_ID& msg) {
        // Tells of a stronghold by count and remaining time, where a resource tile has amount,
        // speed and start.
        fireGlobalEvent(Event::UpdateGridInfo, {.id = msg.id,
                                                .owner_id = msg.owner_id,
                                                .owner_name = msg.owner_name,
                                                .guildTitle = msg.guild_title,
                                                .count = msg.count,
                                                .remain_time = msg.remain_time,
                                                .already_count = msg.already_count});
    }
    void onSCGetMainCityInfo(const SC_GET_MAIN_CITY_INFO& msg) {
        // Brings the power and nothing about an owner.
        fireGlobalEvent(Event::UpdateGridInfo, {.id = msg.id, .power = msg.power});
    }
    void onSCGetGuildBuildInfo(const SC_GET_GUILD_BUILD_INFO& msg) {
        // Fills buildID instead of id, so a listener that compares only id will not recognise this
        // reply.
        fireGlobalEvent(Event::UpdateGridInfo, {.buildID = msg.id, .buildInfo = msg.info_list});
    }
    void onSCMapGridSummonInfo(const SC_MAP_GRID_SUMMON_INFO& msg) {
        // Filled by position, with max_hp ahead of cur_hp; keep the order in step with the event's
        // fields.
        fireGlobalEvent(Event::UPDATA_ELITE_MONSTER_INFO, {msg.id, msg.max_hp, msg.cur_hp, msg.power});
    }
    // Answers reqGetSpyInfoById. Only cost and time are passed on, so the event does not say which
    // object they belong to.
    void onSCGetSpyInfoById(const SC_GET_SPY_INFO_BY_ID& msg) {
        fireGlobalEvent(Event::UpdateSpy, {msg.cost, msg.time});
    }

    // Marches
    void onSCUpdateWorldMarchInfo(const SC_UPDATE_WORLD_MARCH_INFO& msg) {
        // Marches on the map and the player's marches go to the store by separate calls, here and
        // for their removal.
        store().updateMarchInfo(msg.map_march_info_list);
    }
    void onSCRemoveWorldMarchInfo(const SC_REMOVE_WORLD_MARCH_INFO& msg) { store().removeMarchInfo(msg.ids); }
    void onSCGetPlayerMarchInfo(const SC_GET_PLAYER_MARCH_INFO& msg) { store().updatePlayerMarch(msg.march_list); }
    void onSCRemovePlayerMarch(const SC_REMOVE_PLAYER_MARCH& msg) { store().removePlayerMarch(msg.march_id); }
    void onSCWorldMarch(const SC_WORLD_MARCH& msg) {
        // Any other result stays silent, since reqMarchArmy has already played the sounds of
        // departure.
        if (msg.res == REFUSED) showTips(lang(Texts::RALLY_IS_FULL));
    }
    // The reply says which item was used, and RECALL_ITEM only stands in when its row is not
    // found.
    void onSCWorldMarchRecall(const SC_WORLD_MARCH_RECALL& msg) { tellItemUsed(msg.tid, RECALL_ITEM); }
    void onSCWorldMarchQuicken(const SC_WORLD_MARCH_QUICKEN& msg) { tellItemUsed(msg.tid, SPEED_UP_ITEM); }
    void onSCWorldMoveMainCity(const SC_WORLD_MOVE_MAIN_CITY& msg) {
        // Both fields must be 1 before the tip shows. This reply gives no item to name, so the
        // same id serves as the item and as its substitute.
        if (msg.type == 1 && msg.res == 1) tellItemUsed(MOVE_CITY_ITEM, MOVE_CITY_ITEM);
    }

    // The watchtower and aid
    void onSCMilitaryList(const SC_MILITARY_LIST& msg) {
        // The store changes before the event, here and in the two handlers below, so a listener
        // that counts the troops reads the new number.
        store().initBeaconTroopList(msg.military_list);
        fireGlobalEvent(Event::Beacon_Troop_Num_Change);
    }
    void onSCMilitaryInfoUpdate(const SC_MILITARY_INFO_UPDATE& msg) {
        store().updateOneBeaconTroopInfo(msg.military);
        fireGlobalEvent(Event::Beacon_Troop_Num_Change);
    }
    void onSCMilitaryInfoDelete(const SC_MILITARY_INFO_DELETE& msg) {
        // Each troop gets its own delete event, while the number is announced once after the last:
        // three ids give three deletes and one change. An empty list still announces the number.
        for (Id64 id : msg.ids) {
            store().deleteMilitaryInfo(id);
            fireGlobalEvent(Event::Beacon_Troop_Delete, id);
        }
        fireGlobalEvent(Event::Beacon_Troop_Num_Change);
    }
    void onSCGetPlayerHelpMarch(const SC_GET_PLAYER_HELP_MARCH& msg) {
        // The aid is stored under the player it belongs to. Unlike the watchtower's handlers,
        // those for aid fire no event from here.
        store().initSoldierAidInfo(msg.player_id, msg.march_list);
    }
    void onSCUpdatePlayerHelpMarch(const SC_UPDATE_PLAYER_HELP_MARCH& msg) {
        store().updateOneSoldierInfo(msg.march, true);
    }
    void onSCRemovePlayerHelpMarch(const SC_REMOVE_PLAYER_HELP_MARCH& msg) { store().deleteHelpInfo(msg.ids); }
};

}  // namespace

// Defined here, though it belongs to SceneController, so that WorldReplies can stay hidden in this
// file.
void SceneController::registerSocketHandler() { addSubController<WorldReplies>(); }

}  // namespace corvanth
