// The box that asks the player something.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsMessageView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsMessage.ui";
    // It takes no tap before that: the second half of a double tap is no answer.
    static constexpr float FIRST_MOMENT = 0.25f;

    void active(TipsMessage message);

protected:
    void bindAllEvents() override;
    void doPropClose() override;
    virtual void onOk() { answer(_message.okCallBack); }

    void answer(std::function<void()> callBack);  // closes, then calls back

private:
    TipsMessage _message;
    bool _isDeaf = true;
    bool _wasPaying = false;  // when it asked: a price in it may be an old one
};

class TipsMessageView2 : public TipsMessageView {};  // stands over a question that is open already
class TipsWebUtilView : public TipsMessageView {};   // tries a web request again

}  // namespace corvanth
