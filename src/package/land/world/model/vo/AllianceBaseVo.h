// An alliance's building on the world map: fortress, mine, cannon, tower or warehouse.
#pragma once

#include <span>

#include "config/rows/WorldFigureRows.h"
#include "config/rows/WorldRows.h"
#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct pt_map_guild_build_info;

// The kind is fixed by the table row for the object's whole life, while the states start at 0 and
// change with updateVo. The questions below combine kind, state and guild.
class AllianceBaseVo : public SceneBaseVo {
public:
    using Kind = SceneDefine::GUILD_BUILD_SUB_TYPE::Type;
    using State = SceneDefine::GUILD_BUILD_STATE::State;
    struct StateText {
        std::string text;
        nx::Color color;
    };

    // Keeps a reference to the row, which must therefore outlive this object.
    AllianceBaseVo(const GuildBuildRow& row, bool synchronous);
    void updateVo(const pt_map_guild_build_info& info);

    const GuildBuildRow& getCfg() const { return _cfg; }
    int getBuildTID() const { return _cfg.key; }
    bool getIsSynchronous() const { return _isSynchronous; }  // it came with its area, and was not placed just now
    const std::string& getBuildName() const { return _playerName; }
    std::string getShowTypeName() const override { return getBuildName(); }
    std::string getCollectName() const override { return getGuildName() + getBuildName(); }
    std::string getBuildIcon() const;

    // A mine's sub-type is its RESOURCE_TYPE.
    int getBuildType() const { return _cfg.subtype; }
    bool isFortress() const { return getBuildType() == Kind::FORTRESS; }
    bool isFood() const { return getBuildType() == Kind::FOOD; }
    bool isWood() const { return getBuildType() == Kind::WOOD; }
    bool isStone() const { return getBuildType() == Kind::STONE; }
    bool isIron() const { return getBuildType() == Kind::IRON; }
    bool isCannon() const { return getBuildType() == Kind::CANNON; }
    bool isTower() const { return getBuildType() == Kind::TOWER; }
    bool isStorehouse() const { return getBuildType() == Kind::STOREHOUSE; }
    // Towers are not included, although theirs is the kind whose text depends on isDefend.
    bool isDefendBuildType() const { return isCannon() || isFortress(); }
    bool isResBuildType() const { return isFood() || isWood() || isStone() || isIron(); }
    // The same figure for every building, whatever its kind or state.
    int getCurResWeight() const { return MINE_AMOUNT; }

    int getBuildState() const { return _buildState; }
    bool isUnfinished() const { return _buildState == State::UNFINISHED; }
    bool isBuilding() const { return _buildState == State::BUILDING; }
    bool isFinished() const { return _buildState == State::FINISHED; }
    bool isCollecting() const { return _buildState == State::COLLECTING; }
    bool isDefend() const { return _buildState == State::DEFENDING; }
    bool isStorage() const { return _buildState == State::STORAGE; }
    bool isDestoryed() const { return _buildState == State::DESTROYED; }
    bool isRepair() const { return _buildState == State::REPAIRING; }
    bool isDamaged() const { return _buildState == State::DAMAGED; }
    // True for the first two stages, which also keeps isCanStoreRes false until construction is
    // over.
    bool isNeedBuild() const { return isUnfinished() || isBuilding(); }
    StateText getBuildStateStr() const;

    Id64 getGuildID() const { return _guildID; }
    bool getIsSelfGuild() const;
    bool isAlliance() const override { return getIsSelfGuild(); }
    // For the player's own alliance only a destroyed building ends the shield; for any other guild
    // each state does.
    bool endsShield() const override { return !getIsSelfGuild() || isDestoryed(); }  // foes hold it then
    // Only in the state FINISHED: a mine at which gathering has begun is in COLLECTING and gives
    // false.
    bool isCanCollect() const { return isResBuildType() && isFinished() && getIsSelfGuild(); }
    // Wider than isCanGetResOut: a finished warehouse that stores nothing yet accepts goods, but
    // has none to give out.
    bool isCanStoreRes() const { return isStorehouse() && !isNeedBuild() && getIsSelfGuild(); }
    bool isCanGetResOut() const { return isStorehouse() && isStorage() && getIsSelfGuild(); }

    int getTroopsState() const { return _troopsState; }
    // Rests on the troops' state alone. The list of garrison players is separate, and
    // isSelfInFortress reads that one.
    bool isGarrison() const { return _troopsState == 1; }
    bool isSelfInFortress() const;
    bool isSelfAlliaGarrision() const;

    // Decides whether getBuildingEffectList gives anything. A damaged building is not included,
    // though its body is drawn broken.
    bool isShowBuilding() const { return isBuilding() || isRepair() || isDestoryed(); }
    int getBuildBodyEffectID() const;
    std::span<const EffectPlacement> getBuildingEffectList() const;
    int getBuildOrder() const { return _figure ? _figure->Order : 0; }
    int getBuildNamePoxY() const { return _figure ? _figure->NamePosY : 0; }

private:
    static constexpr int MINE_AMOUNT = 100000;

    const GuildBuildRow& _cfg;
    // Null when the table has no figure for this sub-type, so each use checks it first and falls
    // back to 0 or to no effects.
    const GuildBuildFigureRow* _figure;
    bool _isSynchronous;
    // Both are 0 until the first updateVo.
    int _buildState = 0, _troopsState = 0;
    Id64 _guildID;
    // A set, so that updateVo can compare two garrisons whatever order the server names them in.
    std::set<Id64> _garrisonPlayerList;
};

}  // namespace corvanth
