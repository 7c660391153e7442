// The mail about a fight with an event's boss: who he is, how much of him is left, and the reward.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailActivityListView;

class EmailActivityBossView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_monsterboss.ui";

    void active(const SysMsgVo& mail);

protected:
    std::vector<std::string_view> screensBelow() const override {
        return {screenName<EmailActivityListView>(), screenName<EmailView>()};
    }

private:
    void showBoss(int monster);
    void refreshTitle(const SysMsgVo& mail);

    int _figure = 0;  // the effect that shows the boss
};

}  // namespace corvanth
