// The monarch's equipment: keeps it as the server tells, and sends what the player does with it.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/goods/kingequip/model/KingEquipModel.h"

namespace corvanth {

struct SC_PLAYER_EQUIP_LIST;
struct SC_UPDATE_PLAYER_EQUIP_LIST;
struct pt_attr;

class KingEquipController : public ControllerOf<KingEquipModel> {
public:
    void openKingEquipView() const;
    void openKingEquipBagView() const;
    void openComposeView(int needTid) const;
    void openAttrTipsView(const std::vector<pt_attr>& guildBonuses) const;

    void CSEquipOperation(KingEquipDefine::Operation operation, int id) const;  // or tells the player why not
    void CSEquipAttrInherit(int targetId, int targetPos, int inheritId, int inheritPos) const;
    void CSEquipBatchSplit(const std::vector<EquipTier>& tiers, const std::set<int>& types) const;
    void CSEquipOneKeyLock(const std::vector<int>& ids) const;

    bool checkKingEquipIsShowRed() const;

protected:
    void registerSocketHandler() override;

private:
    void onSCPlayerEquipList(const SC_PLAYER_EQUIP_LIST& msg);
    void onSCUpdatePlayerEquipList(const SC_UPDATE_PLAYER_EQUIP_LIST& msg);
    void announceRise(const KingEquipVo& piece) const;
};

}  // namespace corvanth
