// Narrows a list of equipment by slot, colour and state.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/kingequip/model/EquipFilter.h"

namespace corvanth {

class KingEquipFilterView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_filter.ui";
    void active(EquipFilter setting, int fixedType, std::function<void(const EquipFilter&)> callback);  // 0: any slot

private:
    void refresh();
    void showOptions(Name grid, const std::vector<std::pair<int, std::string>>& options,
                     std::set<int> EquipFilter::*choice);

    EquipFilter _setting;
    int _fixedType = 0;
};

}  // namespace corvanth
