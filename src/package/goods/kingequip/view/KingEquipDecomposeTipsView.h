// Decomposes all spare pieces of the ticked qualities.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/kingequip/model/EquipFilter.h"

namespace corvanth {

class KingEquipDecomposeTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_decomposetips.ui";
    void active(const EquipFilter& setting);

protected:
    void addAllGlobalEventHandler() override;

private:
    void beginAnew();
    int countOf(EquipTier quality) const;  // star 0: any
    void onTick(EquipTier quality);
    std::vector<EquipTier> tickedTiers() const;

    EquipFilter _setting;
};

}  // namespace corvanth
