// The bonuses with which a planned march would go.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct SC_TROOP_ATTR;

class TroopAttrDetailView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/troopAttrDetail.ui";

    void active(const SC_TROOP_ATTR& bonuses);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
