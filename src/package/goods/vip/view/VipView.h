// The VIP levels, a page for each: privileges beside those of the next level, and the two gifts.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/vip/model/vo/VipVo.h"

namespace corvanth {

class VipView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/vip.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showPage(Cell page, const VipVo& level);
    void showAdviser();
    void showStrip();
    void turnTo(int page);

    int _curSelectIndex = 0;  // page 0 shows level 1
};

}  // namespace corvanth
