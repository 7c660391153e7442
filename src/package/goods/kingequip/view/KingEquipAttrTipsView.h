// What the worn pieces do for allies, and what the alliance adds.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct pt_attr;

class KingEquipAttrTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingEquip_attrtips.ui";
    void active(const std::vector<pt_attr>& guildBonuses);
};

}  // namespace corvanth
