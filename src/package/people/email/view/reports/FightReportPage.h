// The body of a battle report, the own side on the left; and its two screens, for an own and for a shared one.
#pragma once

#include "package/people/email/model/vo/MailVos.h"
#include "package/people/email/view/EmailLetterPage.h"

namespace corvanth {

class ChatView;
class EmailFightListView;
struct FightSides;

class FightReportPage : public EmailLetterPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_fightreport_attackcity.ui";

protected:
    std::vector<std::string_view> screensBelow() const override {
        return {screenName<EmailFightListView>(), screenName<EmailView>(), screenName<ChatView>()};
    }
    void showReport(const FightReportShareVo& report, int place);  // MAP_TYPE

private:
    void showBanner(const FightSides& fight);
    void showHeads(const FightSides& fight);
    void showHead(Cell head, const pt_fight_side_data& side, bool isAttacker);
    void showLosses(const FightSides& fight);
    void showSpoils(const FightSides& fight);
    void showBonuses(const FightSides& fight);
    void unfoldBonuses(bool isUnfolded);
};

class EmailFightCityView : public FightReportPage {
public:
    void active(const FightReportVo& report);
};

class EmailFightCityShareView : public FightReportPage {
public:
    void active(const FightReportShareVo& report);
};

}  // namespace corvanth
