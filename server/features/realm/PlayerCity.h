// A player's city on the map: foes attack and plunder it, allies stay in it.
//
//     const TilePos home = cityOf(player).tile;
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "protocol/WorldProtocol.h"
#include "server/Told.h"
#include "server/features/king/King.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

class PlayerCity : public MapObject {
public:
    void saveKind(SaveWriter& out) const override;
    MADE_OF(_lord)

    static constexpr int SIZE = SceneDefine::BUILD_SIZE(SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY);

    PlayerCity(World& world, TilePos tile, Player& lord);

    Site site() const override;
    void addTo(SC_WORLD_MAP_INFO& area) const override;
    void tellDetails(Player& player) const override;
    void checkMarch(const March& march) const override;
    void receive(March& march) override;
    Findings scout() const override;
    Room aidRoom() const override;

    void refresh();  // tells those who look, if it looks different
    void refreshBuffs();

private:
    pt_map_player_main_info describe() const;  // without its buffs
    std::vector<pt_map_buff_data> shownBuffs() const;
    Money unguarded() const;
    void checkAid(const March& march) const;
    void checkDuel(Player& challenger) const;
    void admitAid(March& march);
    void standSiege(March& march);

    Player& _lord;
    Told _told;
    std::vector<pt_map_buff_data> _buffs;  // as told
    SAVED_KIND(MapObject, _told, _buffs)
};

// What a player keeps wherever his city stands.
struct Home {
    static constexpr TilePos CRADLE{335, 205};  // new players settle around it

    PlayerCity* city = nullptr;
    std::optional<TilePos> seat;              // of a lord: he builds anew beside it when his wall has fallen
    std::string sign;                         // whoever changes it refreshes the city
    std::vector<pt_help_record_data> aidLog;  // the latest first
    int mayDuelUntil = 0;                     // by a skill of the monarch
};

PlayerCity& cityOf(Player& player);  // founds it if he has none yet
bool isShielded(Player& player);

// His marches are at home at once; those of others in his city, or on their way to it, turn back.
void moveCity(Player& player, TilePos tile);
void moveCityNear(Player& player, TilePos middle, int reach);

}  // namespace corvanth
