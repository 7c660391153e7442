// The bookmarks that the server keeps for a player, and their sharing in the chat.
#include <algorithm>

#include "config/rules/WorldGeometry.h"
#include "protocol/MiniProgramProtocol.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/Words.h"
#include "server/features/chat/Chat.h"

namespace corvanth {
namespace {

using CollectionDefine::Operation;

constexpr std::size_t MOST_BOOKMARKS = 100;
constexpr int TEXT_SHARED_PLACE = 516001;

// Ids come from lastId, which only rises, so the id of a deleted bookmark is not handed out again.
// Since the map is sorted by id, the list goes to the client in the order of creation.
struct Bookmarks {
    std::map<int, pt_favorite_info> byId;
    int lastId = 0;
    SAVED(byId, lastId)

    bool holds(int x, int y, int except = 0) const {
        // Ids start at 1, so the default of 0 excludes nothing. A change passes its own id, or
        // keeping the same place would count as a clash with itself.
        return std::ranges::any_of(
            byId, [&](auto& held) { return held.first != except && held.second.x == x && held.second.y == y; });
    }
};

void tellAll(Player& player) {
    SC_FAVORITE all;
    for (const auto& [id, bookmark] : player.state<Bookmarks>().byId) all.favorite_list.push_back(bookmark);
    player.send(all);
}

CollectionDefine::Result checkPlace(int x, int y, const std::string& name) {
    // A place off the map is refused outright, while an unfit name comes back as a result that the
    // caller can send to the client.
    refuseUnless(WorldGeometry::isOnMap({x, y}));
    if (name.empty()) return CollectionDefine::NAME_UNFIT;
    return lengthOf(name) > CollectionDefine::LONGEST_NAME ? CollectionDefine::NAME_TOO_LONG : CollectionDefine::DONE;
}

// A new bookmark has the id 0.
void save(Player& player, Operation operation, const CS_UPDATE_FAVORITE& msg) {
    Bookmarks& bookmarks = player.state<Bookmarks>();
    const bool isNew = operation == CollectionDefine::ADD;
    // Refused before any result is built, so no SC_FAVORITE_RESULT goes out for a type outside
    // this range.
    refuseUnless(msg.type >= CollectionDefine::STAR && msg.type <= CollectionDefine::ARMY);
    SC_FAVORITE_RESULT result{operation, checkPlace(msg.x, msg.y, msg.favorite_name)};
    // Each later check overwrites the result of the earlier ones, so their order decides what the
    // client is told. A new bookmark with an overlong name, on a place already held, while 100 are
    // kept, is reported as FULL.
    if (bookmarks.holds(msg.x, msg.y, msg.id)) result.res = CollectionDefine::HELD_ALREADY;
    // Only adding is limited, so a player with 100 bookmarks can still change them.
    if (isNew && bookmarks.byId.size() >= MOST_BOOKMARKS) result.res = CollectionDefine::FULL;
    if (!isNew && !bookmarks.byId.contains(msg.id)) result.res = CollectionDefine::UNKNOWN;
    if (result.res == CollectionDefine::DONE) {
        // The counter moves only after all checks have passed, so a failed attempt uses up no id.
        const int id = isNew ? ++bookmarks.lastId : +msg.id;
        // Replaces the whole entry, so a change also renews its time.
        bookmarks.byId[id] = {id,     +msg.type,         +msg.x,
                              +msg.y, msg.favorite_name, static_cast<int>(player.world.clock.now())};
        (isNew ? result.add_list : result.update_list).push_back(bookmarks.byId[id]);
    }
    player.send(result);
}

void remove(Player& player, Operation operation, const std::vector<int32>& ids) {
    SC_FAVORITE_RESULT result{operation};
    for (const int id : ids)
        if (player.state<Bookmarks>().byId.erase(id)) result.delete_list.push_back(id);
    // UNKNOWN is sent only if nothing was deleted, which includes an empty request.
    result.res = result.delete_list.empty() ? CollectionDefine::UNKNOWN : CollectionDefine::DONE;
    player.send(result);
}

void onCSShareFavorite(Player& player, const CS_SHARE_FAVORITE& msg) {
    // The place comes from the message and need not be among the saved bookmarks, but it meets the
    // same rules for map and name.
    const CollectionDefine::Result result = checkPlace(msg.x, msg.y, msg.favorite_name);
    if (result == CollectionDefine::DONE)
        player.world.state<Chat>().share(player,
                                         {.type = ChatDefine::POS_SHARE,
                                          .tid = TEXT_SHARED_PLACE,
                                          .params = {msg.favorite_name, std::to_string(msg.x), std::to_string(msg.y)}});
    player.send(SC_FAVORITE_RESULT{CollectionDefine::SHARE, result});
}

}  // namespace

void bookmarkFeature(GameServer& server) {
    server.world().onEnter(Entering::Data, tellAll);
    server.on([](Player& player, const CS_FAVORITE_INFO&) { tellAll(player); });
    server.on([](Player& player, const CS_FAVORITE& msg) {
        // The leading 0 stands in for the id, and save gives out the real one.
        save(player, CollectionDefine::ADD, {0, msg.type, msg.x, msg.y, msg.favorite_name});
    });
    server.on([](Player& player, const CS_UPDATE_FAVORITE& msg) { save(player, CollectionDefine::CHANGE, msg); });
    server.on(
        [](Player& player, const CS_DELETE_FAVORITE& msg) { remove(player, CollectionDefine::REMOVE, {msg.id}); });
    server.on([](Player& player, const CS_BATCH_DELETE_FAVORITE& msg) {
        remove(player, CollectionDefine::REMOVE_SEVERAL, msg.location_list);
    });
    server.on(onCSShareFavorite);
}

KEPT(Player, Bookmarks)

}  // namespace corvanth
