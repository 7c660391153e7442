// How many times to exchange.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

class BatchExChangeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/batchExchange.ui";

    void active(const ItemGain& gain, int most, std::function<void(int count)> callBack);

protected:
    void bindAllEvents() override;

private:
    void showCount();

    std::function<void(int)> _callBack;
};

}  // namespace corvanth
