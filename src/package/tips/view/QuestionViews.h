// The boxes that ask the player something. All are one box with different contents.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/tips/TipsController.h"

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

class TipsRemindMessageView : public TipsMessageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsMessageNomore.ui";
    void active(RemindMessage question);

protected:
    void onOk() override;

private:
    std::string _key;
};

// The second builder would leave before the work ends.
class TipsBuildQueueView : public TipsMessageView {
public:
    void active(BuildQueueQuestion question);
};

}  // namespace corvanth
