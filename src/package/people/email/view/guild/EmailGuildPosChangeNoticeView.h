// An alliance's notice: with a place to go to, attachments, or a call to donate.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class EmailUnionListView;

class EmailGuildPosChangeNoticeView : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_union_normal.ui";

    void active(const UnionMsgVo& mail);

protected:
    std::vector<std::string_view> screensBelow() const override {
        return {screenName<EmailUnionListView>(), screenName<EmailView>()};
    }
    void bindAllEvents() override;
    void refreshPanel() override;
    void onBtnAttach() override;

private:
    bool _asksToDonate = false;
};

}  // namespace corvanth
