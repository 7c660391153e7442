// An alliance's buildings, and the land around its finished fortresses: guild.state<Territory>().
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/features/territory/GuildBuilding.h"

namespace corvanth {

class Storehouse;
struct Area;

class Territory {
public:
    explicit Territory(Guild& guild) : _guild(guild) {}

    std::vector<GuildBuilding*> buildings() const;
    GuildBuilding* find(int tid) const;
    Storehouse* storehouse() const;
    bool covers(TilePos tile) const;
    bool isOpen(const GuildBuildRow& row) const;
    int towerAttackAt(TilePos tile) const;

    bool hasRoom(const GuildBuildRow& row, TilePos tile) const;
    GuildBuilding& place(const GuildBuildRow& row, TilePos tile);  // refuses what may not stand there
    void pullDown(GuildBuilding& building);                        // with all that only its land has borne
    void pullDownAll();

    void tidyAfterLoading();
    void onBordersMoved();
    void grantBonus(Player& member) const;  // for a city on the land

    SC_GUILD_BUILD_LIST_GET describeList(int type) const;
    void tellList(int type) const;
    void tellLists(Player& member) const;
    void tellBorders(Player& looker, const Area& area) const;

private:
    std::vector<const GuildBuilding*> fortresses() const;           // the finished ones
    int objectionTo(const GuildBuildRow& row, TilePos tile) const;  // a text, or 0
    bool covers(const Footprint& tiles) const;
    bool isForeign(const Footprint& ground) const;
    GuildBuilding& add(const GuildBuildRow& row, TilePos tile);
    void remove(GuildBuilding& building);

    Guild& _guild;
    std::map<int, GuildBuilding*> _buildings;  // by row
    SAVED(_buildings)
};

}  // namespace corvanth
