// How many times to exchange, and what that costs.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/activity/model/vo/ActivityExchangeVo.h"

namespace corvanth {

class BatchExChangeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/batchExchange.ui";

    void active(const ActivityExchangeVo& offer, std::function<void(int count)> callBack);

protected:
    void bindAllEvents() override;

private:
    void showCount();

    std::vector<pt_item_num> _needs;  // of one
    std::function<void(int)> _callBack;
};

}  // namespace corvanth
