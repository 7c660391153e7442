// A small note about one item, with its button. Touches beside it go on to what lies below.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

class BagItemDesView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/bagItemDesUI.ui";
    void active(const ItemRef& item, nx::Vec2 pos);  // of the arrow's tip, in design units from the lower left

protected:
    void doPropClose() override;
};

}  // namespace corvanth
