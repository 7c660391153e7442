// The box that asks the player something.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

// A payment that is on its way may change the price that a question names. So a tap that would ask is held back until
// it is answered; what the game asks by itself is not.
void checkTap();

class TipsMessageView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsMessage.ui";

    void active(TipsMessage message);

protected:
    void bindAllEvents() override;
    void doPropClose() override;
    virtual void onOk();

private:
    void closeAndCall(std::function<void()> callBack);

    TipsMessage _message;
    bool _isDeaf = true;  // the ok button, at first: nobody has read it yet
};

class TipsMessageView2 : public TipsMessageView {};  // stands over a question that is open already
class TipsWebUtilView : public TipsMessageView {};   // tries a web request again

}  // namespace corvanth
