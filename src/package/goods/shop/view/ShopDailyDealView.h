// Today's deals for real money, and the free one.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ShopDailyDealView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/shopDailyDeal.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showFreeDeal();
};

}  // namespace corvanth
