// The banner that says that the travelling merchant has come.
#pragma once

#include <functional>
#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsNotifyMerchantView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/TipsNotifyMerchant.ui";
    void active(const std::string& picture, std::function<void()> clickCallBack);

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    std::function<void()> _clickCallBack;
};

}  // namespace corvanth
