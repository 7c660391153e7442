// A band in the wild that marches attack, alone or in a rally.
#pragma once

#include "package/land/world/model/vo/MonsterBaseVo.h"

namespace corvanth {

struct pt_map_monster_info;

class MonsterVo : public MonsterBaseVo {
public:
    explicit MonsterVo(const MonsterRow& row) : MonsterBaseVo(row, row.type) {}
    void updateVo(const pt_map_monster_info& info);
    void initWithVo(const MonsterVo& other);  // a double that acts out its fight

    int getState() const { return _serverState; }
    int getAtkEffectId() const { return _cfg.monster_attack; }
    int getAward() const { return _cfg.fixed; }
    int getTag() const { return _cfg.tag; }
    int getGroupState() const { return _cfg.team; }
    bool isActivityType() const { return _cfg.sub_type == SceneDefine::MONSTER_CHILD_TYPE::ACITIVITY_TYPE; }
    std::string getShowTypeName() const override;
    std::string getCollectName() const override { return withLevel(getName(), getLv()); }

    bool isFighting() const { return _isFighting; }
    void doAtk(bool fighting);

private:
    int _serverState = 0;
    bool _isFighting = false;
};

}  // namespace corvanth
