// The player's timed buffs. One counts as held until the server removes it; BUFF_DATA_UPDATE tells of changes.
//
//     if (model<BuffModel>().getIsHaveBuffByFid(BuffDefine::AvoidWar)) ...
#pragma once

#include <map>
#include <span>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/goods/buff/model/vo/BuffVo.h"

namespace corvanth {

class BuffModel : public BaseModel {
public:
    void updateBuffs(std::span<const pt_buff_data> buffs);
    void removeBuffs(std::span<const int> ids);
    void clear();  // listeners hear of it with the next update

    const BuffVo* getBuffById(int id) const;
    bool getIsHaveBuffById(int id) const { return _buffs.contains(id); }
    const BuffVo* getBuffByFid(int family) const;
    std::vector<const BuffVo*> getBuffVosByFid(int family) const;
    bool getIsHaveBuffByFid(int family) const { return getBuffByFid(family); }
    bool isOnFire() const { return getIsHaveBuffByFid(BuffDefine::OnFireBuffType); }

    // By the table, held or not
    std::vector<int> getSameBuffIdListByFid(int family) const;
    std::vector<int> getSameBuffIdListById(int id) const;
    bool getIsHaveSameBuffById(int id) const;  // this one would replace another
    // The items that start a buff of the line: those that it names, and the player's others of their kind.
    std::vector<int> getBuffItems(const GainRow& line) const;

private:
    std::map<int, BuffVo> _buffs;
    std::vector<int> _clearedFamilies;
};

}  // namespace corvanth
