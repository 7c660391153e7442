// A lord's city on the world map.
#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "config/Effects.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct pt_map_buff_data;
struct pt_map_player_main_info;

class PlayerCityVo : public SceneBaseVo {
public:
    struct Caption {
        std::string prefix, text;
    };

    PlayerCityVo() : SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY) {}
    void updateVo(const pt_map_player_main_info& info);

    int getLv() const override { return _cityLv; }
    void setLevel(int level) { change(_cityLv, level, SceneDefine::EVENT::ChANGE_Lv); }
    int getDress() const;  // the figure of its skin; 0 without one
    void setDress(int skin) { change(_cityDress, skin, SceneDefine::EVENT::DRESS_CHANGE); }
    void setGuildName(const std::string& title) { change(_guildName, title, SceneDefine::EVENT::GUILD_CHANGE); }
    int getFlagId() const { return Effects::CITY_FLAG; }
    const std::string& getFalgWord() const { return _flagWord; }

    bool hasSign() const { return !_sign.empty(); }
    Caption getSign() const;          // without a signature: the invitation to write one
    Caption getCityShowName() const;  // the alliance's tag, and the name
    std::string getCollectName() const override;
    bool endsShield() const override { return !isDuel && SceneBaseVo::endsShield(); }

    void addBuff(const pt_map_buff_data& buff);  // one that it holds already keeps its end
    void removeBuff(int buffId);
    std::optional<double> checkInSlowDown() const;  // how much it slows those who march against it
    void refreshState();

    bool isSoldierAiding() const { return _isAiding; }  // the player's soldiers stand in it
    void updateSoldierAid();

    bool isDuel = false;  // the next march that is set up against it

private:
    int findWarState() const override;
    void refreshBuffs();
    std::string getTag() const;

    int _cityLv = 0, _cityDress = 0;
    std::string _flagWord, _sign;
    std::map<int, std::int64_t> _buffList;  // when each ends
    bool _isAiding = false;
    OwnedTimer _buffTimer;
};

}  // namespace corvanth
