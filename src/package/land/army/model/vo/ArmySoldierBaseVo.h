// One kind of soldier: his row of the catalogue, and what the server says of the player's troops of that kind. It is
// small: copy it.
#pragma once

#include <optional>
#include <vector>

#include "config/Lang.h"
#include "config/rows/ArmyRows.h"
#include "config/rules/ArmyTables.h"

namespace corvanth {

struct pt_army_info;
struct pt_assets_list;

FullOrder toFullOrder(const std::vector<pt_assets_list>& assets, int seconds, int count);

class ArmySoldierBaseVo {
public:
    ArmySoldierBaseVo();  // nobody: all is 0 or empty
    explicit ArmySoldierBaseVo(int soldier) { initWithCfg(soldier); }

    void initWithCfg(int soldier);  // throws for one that the catalogue lacks
    void parseServerData(const pt_army_info& info);

    // The catalogue
    const SoldierRow& getCfg() const { return *_row; }
    int getID() const { return _row->key; }
    int getLv() const { return _row->lv; }
    int getIcon() const { return _row->icon; }
    int getType() const { return _row->type; }  // SOLDIERTYPE
    int getAttack() const { return _row->attack; }
    int getDefence() const { return _row->defence; }
    int getHP() const { return _row->hp; }
    int getRange() const { return _row->range; }
    int getMarchSpeed() const { return _row->march_speed; }
    double getFightSpeed() const { return _row->fight_speed; }
    double getRecruitSpeed() const { return _row->recruit_speed; }
    int getWood() const { return _row->wood; }
    int getFood() const { return _row->food; }
    int getStone() const { return _row->stone; }
    int getIron() const { return _row->iron; }
    double getUpkeep() const { return _row->upkeep; }
    double getPower() const { return _row->power; }
    int getFreeWeight() const { return _row->load; }  // of one soldier
    int getCommonAttack() const { return _row->common_attack; }
    const std::vector<int>& getSkill() const { return _row->skill; }
    int getUnlockLv() const { return _row->building_unlock; }
    Markup getName() const;
    Markup getFullName() const;  // 3级盾兵
    Markup getDes() const;
    Markup getDetailDes() const;

    bool isAttackType() const;  // he marches
    bool isTrapType() const;
    bool isTowerType() const;
    std::optional<int> getTrainBuildType() const;

    // The player's
    int getInCityNum() const { return _in_num; }
    const FullOrder& getFullOrder() const { return _fullOrder; }  // of training

private:
    const SoldierRow* _row;
    int _in_num = 0;
    FullOrder _fullOrder;
};

}  // namespace corvanth
