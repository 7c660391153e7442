// The goods of the sell shop, on five pages.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/shop/model/ShopModel.h"

namespace corvanth {

class ShowSellGoodsVeiw : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/ShowSellGoods.ui";
    void active(int label = ShopDefine::HOT);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showTabBar();
    void choosePage(int page);
    void showPages();
    void showGoods(Cell c, const SellGoodsVo& goods);

    int _page = 0;
};

}  // namespace corvanth
