// Base of everything that the server says is on the world map: where it stands, whose it is, what state it is in.
// Records are shared and never turn into another object, so a screen may keep its target after the map has dropped it.
// Names are plain text: escape them before they go into markup.
#pragma once

#include <memory>
#include <set>
#include <string>

#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/WorldPixels.h"
#include "protocol/Protocol.h"

namespace corvanth {

class SceneBaseVo : public EventDispatcher, public std::enable_shared_from_this<SceneBaseVo> {
public:
    virtual ~SceneBaseVo() = default;

    int getId() const { return _id; }
    int getType() const { return _type; }  // World_SCENE_OBJ_TYPE
    int getSubType() const { return _subType; }
    TilePos getPosition() const { return _pos; }
    bool isSamePos(TilePos tile) const { return _pos == tile; }
    int getSize() const { return _size; }
    Footprint getFootprint() const { return WorldGeometry::getFootprint(_pos, _size); }
    Point getViewPos() const { return _viewPos; }  // where it is drawn, in world pixels
    void setViewPos(Point point) { _viewPos = point; }

    bool isMarchType() const { return _type == SceneDefine::World_SCENE_OBJ_TYPE::MARCH_TYPE; }
    bool isMonsterType() const { return _type == SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE; }
    bool isResType() const { return _type == SceneDefine::World_SCENE_OBJ_TYPE::RES_TYPE; }
    bool isNormalMonster() const { return isMonsterType() && _subType == SceneDefine::MONSTER_TYPE::NORMAL; }
    bool isStrongHold() const { return isMonsterType() && _subType == SceneDefine::MONSTER_TYPE::STRONGHOLD; }
    bool isEliteMonseter() const { return isMonsterType() && _subType == SceneDefine::MONSTER_TYPE::ELITE; }

    // Its lord, gatherer or holder, if it has one.
    Id64 getPlayerId() const { return _playerId; }
    virtual std::string getPlayerName() const { return _playerName; }
    std::string getGuildName() const { return _guildName.empty() ? "" : guildTag(_guildName); }  // "[燕云]"
    virtual bool isSelf() const;
    virtual bool isAlliance() const;
    virtual bool endsShield() const;  // a march against it is one against other players

    virtual int getLv() const { return 0; }
    virtual int getUsePower() const { return 0; }  // energy for a march against it
    virtual std::string getShowTypeName() const { return {}; }
    virtual std::string getCollectName() const { return {}; }  // as a bookmark

    bool hasState(SceneDefine::PLAYER_STATE::State state) const { return state == _warState || _state.contains(state); }
    bool isEnemyLv1() const { return hasState(SceneDefine::PLAYER_STATE::Enemy_lv1); }
    bool isEnemyLv2() const { return hasState(SceneDefine::PLAYER_STATE::Enemy_lv2); }
    bool isEnemy() const { return isEnemyLv1() || isEnemyLv2(); }
    bool isRecover() const { return hasState(SceneDefine::PLAYER_STATE::Recover); }
    bool isBeatBack() const { return hasState(SceneDefine::PLAYER_STATE::Beat_Back); }
    bool isSafeState() const { return hasState(SceneDefine::PLAYER_STATE::City_Safe); }
    bool checkWarState();  // asks the wanted list again; tells ChANGE_STATE and gives true when the mark has changed

    bool isSelect() const { return _select; }
    void setSelect(bool select);
    bool isSearch() const { return _search; }  // it is what the last search has found
    void setSearch(bool found) { dispatchEvent(SceneDefine::EVENT::SEARCH, _search = found); }

    int getAidNum() const { return _aidMaxNum; }  // soldiers that the next aid march may bring
    void setAidMaxNum(int soldiers) { _aidMaxNum = soldiers; }
    int getTeamNum() const { return _teamNum; }  // rallies that gather against it
    void updateTeamNum();

protected:
    explicit SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::Type type)
        : _type(type), _size(SceneDefine::BUILD_SIZE(type)) {}

    void place(int id, TilePos tile);
    virtual int findWarState() const;
    static std::string withLevel(const std::string& name, int level);  // "农田 3级"
    static std::string guildTag(const std::string& title);             // "[燕云]"

    // Takes a value that differs, and tells so.
    template <class T>
    void change(T& held, const std::type_identity_t<T>& value, const EventName<>& event) {
        if (held == value) return;
        held = value;
        dispatchEvent(event);
    }

    int _id = 0, _type, _subType = 0, _size;
    TilePos _pos;
    Point _viewPos;
    Id64 _playerId;
    std::string _playerName, _guildName;
    std::set<int> _state;  // PLAYER_STATE, apart from the one mark that wars give

private:
    int _warState = 0;
    int _aidMaxNum = 0, _teamNum = 0;
    bool _select = false, _search = false;
};

template <class Vo>
std::shared_ptr<Vo> shareOf(Vo& record) {
    return std::static_pointer_cast<Vo>(record.shared_from_this());
}

}  // namespace corvanth
