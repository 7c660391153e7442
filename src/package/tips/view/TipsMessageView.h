// The box that asks the player something.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsMessageView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsMessage.ui";
    void active(TipsMessage message);

protected:
    void bindAllEvents() override;
    void doPropClose() override;
    virtual void onOk() { answer(_message.okCallBack); }

    void answer(std::function<void()> callBack);  // closes, then calls back

private:
    TipsMessage _message;
};

class TipsMessageView2 : public TipsMessageView {};  // stands over a question that is open already
class TipsWebUtilView : public TipsMessageView {};   // tries a web request again

}  // namespace corvanth
