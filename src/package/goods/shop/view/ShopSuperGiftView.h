// The super gifts of this hour: a tab for each slot.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

class ShopSuperGiftView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/shopSuperGift.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showTab(Cell c, const SuperGiftVo& gift, int index);
    void showGift(const SuperGiftVo& gift);
    void choose(int index);
    void buy(const SuperGiftVo& gift);
    void onGiftsChange();

    int _selectPageIndex = 0;
    unsigned _pauseTimer = 0;  // after a purchase: a second tap would buy the next gift unseen
};

}  // namespace corvanth
