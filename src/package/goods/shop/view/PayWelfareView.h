// The amounts of gold that real money buys.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct SC_PAY_DATA;

class PayWelfareView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/payWelfare.ui";
    void active() { catchUp(); }
    void catchUp() override;  // he may have paid while the line was down

protected:
    void addAllGlobalEventHandler() override;

private:
    void showTiers(const SC_PAY_DATA& tiers);
};

}  // namespace corvanth
