// Moves a random attribute from a spare piece onto the worn one.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/kingequip/model/vo/KingEquipVo.h"

namespace corvanth {

struct KingEquipChange;

class KingEquipInheritView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_inherit.ui";
    void active(int targetId, int sourceId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void start();  // with nothing chosen
    void refresh();
    void showTarget(const KingEquipVo& target);
    void showSource(const KingEquipVo& source, const KingEquipVo& target);
    int heldMaterial() const;
    void onInherit();
    void onEquipChange(const KingEquipChange& change);

    int _targetId = 0, _sourceId = 0;
    std::optional<EquipAttr> _replaced, _given;
    bool _isTargetFixed = false;  // it has the given attribute already, and only that can be replaced
};

}  // namespace corvanth
