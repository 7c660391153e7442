// Changes gold into coins, one for one, in two amounts.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ExchangeCoinView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/exchangeCoin.ui";
    void active();

private:
    void showOffer(Name button, int text, int gold);
};

}  // namespace corvanth
