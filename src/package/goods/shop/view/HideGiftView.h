// The gifts that are offered for a short while: a tab for each.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

class HideGiftView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hideGift.ui";
    void active(int gift = 0);  // one that is not on offer: the first

protected:
    void addAllGlobalEventHandler() override;

private:
    void start(int gift);  // with its tab in sight
    void choose(int gift);
    void showTab(Cell c, const HideGiftVo& gift);
    void buy(const HideGiftVo& gift);
    void onGiftsChange();

    int _chosenId = 0;
};

}  // namespace corvanth
