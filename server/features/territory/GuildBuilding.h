// A building of an alliance on the map. Members' troops raise it; what they do there afterwards, its kind says.
#pragma once

#include <string>

#include "config/defines/GuildManorDefine.h"
#include "config/rows/WorldRows.h"
#include "protocol/GuildProtocol.h"
#include "server/Told.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

class Guild;

class GuildBuilding : public MapObject {
public:
    static constexpr int CAPACITY = 300'000;  // soldiers

    GuildBuilding(World& world, TilePos tile, Guild& guild, const GuildBuildRow& row);

    Guild& guild;
    const GuildBuildRow& row;
    MADE_OF(guild, row)

    bool isBuilt() const { return _isBuilt; }
    double builtAt() const { return _builtAt; }
    bool isFortress() const { return row.subtype == SceneDefine::GUILD_BUILD_SUB_TYPE::FORTRESS; }
    bool belongsTo(const Player& player) const;  // to his alliance
    virtual bool isHeldByFoes() const { return false; }
    virtual bool wantsWorkers() const { return !_isBuilt; }
    std::string name() const;

    Site site() const override;
    void addTo(SC_WORLD_MAP_INFO& area) const override;
    void tellDetails(Player& player) const override;
    void checkMarch(const March& march) const override;
    void receive(March& march) override;
    void onMarchLeaves(March& march) override;
    Room aidRoom() const override;

    pt_guild_build_data describeEntry() const;  // for the alliance's list
    SC_GUILD_BUILD_TROOPS describeInside(Player& viewer) const;

    void finish();                                   // at once
    void refresh();                                  // tells those who look and the members, if anything is different
    virtual bool mayStay(const March& march) const;  // after its owner has changed sides
    virtual void onPulledDown() {}

protected:
    virtual int state() const;  // GUILD_BUILD_STATE
    virtual std::int64_t listedValue() const { return value(); }
    virtual std::vector<pt_attr> values(Player& viewer) const = 0;
    virtual std::vector<pt_guild_store_data> stores() const { return {}; }
    virtual void employ(
        const std::vector<March*>& troops);  // once it is built; they guard it unless the kind says else
    virtual void account() {}                // for the time since the last plan

    // Whoever changes who is here calls `replan` afterwards.
    void replan();
    void admit(March& march);
    void onWorkEnds(int direction);
    void work(const std::vector<March*>& troops, int marchState, int direction);
    virtual void onValueRunsOut() {}

    int value() const;
    int workEnd() const { return _workEnd; }
    pt_attr buildRate() const;
    bool isOnMap() const;
    void sendHome(const std::vector<March*>& troops) const;

private:
    double exactValue() const;
    pt_map_guild_build_info describe() const;
    int status() const;

    bool _isBuilt = false, _isPlanning = false;
    double _value, _since = 0, _rate = 0;  // the value then, and its change a second
    int _workEnd = 0;
    double _builtAt = 0;
    Told _told;
    SAVED_WITH(MapObject, _isBuilt, _builtAt, _value, _since, _rate, _workEnd, _told)
    UNSAVED(_isPlanning)
};

inline pt_attr rateOf(int type, double perSecond) {
    return {type, static_cast<int>(perSecond * BUILD_INFO_TYPE::RATE_UNIT + 0.5)};
}

}  // namespace corvanth
