// Every piece that the monarch owns, the worn and the best first, and what follows from them.
#pragma once

#include <map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/goods/kingequip/model/EquipFilter.h"

namespace corvanth {

struct KingEquipChange {
    std::vector<int> add_id_list, update_id_list, delete_id_list;
    bool isEmpty() const { return add_id_list.empty() && update_id_list.empty() && delete_id_list.empty(); }
};

class KingEquipModel : public BaseModel {
public:
    using Suit = std::vector<const EquipSuitRow*>;  // for two, four and six pieces, as far as they are reached

    KingEquipChange replaceAll(std::vector<KingEquipVo> pieces);  // gives what is different now
    void addEquip(KingEquipVo piece) { _equipList.push_back(std::move(piece)); }
    void updateEquip(const KingEquipVo& piece);
    void delEquip(int id);
    void arrange();  // after changes: the order, and the best marks

    const std::vector<KingEquipVo>& getEquipList() const { return _equipList; }
    std::vector<KingEquipVo> getEquipListBySetting(const EquipFilter& setting, int keep = 0) const;
    std::vector<KingEquipVo> getEquipListByType(int type) const { return getEquipListBySetting({.pos = {type}}); }
    const KingEquipVo* getEquipVo(int id) const;
    const KingEquipVo* getEquipWear(int type) const;

    int getEquipUnlockLv(int type) const;
    bool isSlotOpen(int type) const;
    bool isHasBetterEquip(int type) const;  // also for an empty slot

    // The highest value of a random attribute among the pieces of a slot.
    bool isMaxAttr(const KingEquipVo& piece, int key) const;
    bool isMaxAttr(const KingEquipVo& piece) const;
    std::vector<int> getMaxAttrEquipIdList() const;

    std::vector<EquipAttr> getEquipAllAttr() const;                    // of the worn pieces, one sum for each attribute
    Suit getSuitAttrList(const KingEquipVo* triedOn = nullptr) const;  // with that piece in its slot

private:
    struct Best {
        int value = 0, id = 0;
    };

    std::vector<KingEquipVo> _equipList;
    std::map<std::pair<int, int>, Best> _maxAttrKeyList;  // by slot and attribute
};

}  // namespace corvanth
