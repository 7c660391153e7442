// The mailbox for every other feature: its requests, its counts, opening a mail, and the texts of mails and reports.
//
//     ctrl<EmailController>().openPersonMsg(player);
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/people/email/model/EmailModel.h"
#include "package/people/email/model/MailTexts.h"

namespace corvanth {

class EmailController : public ControllerOf<EmailModel>, public MailTexts {
public:
    void init() override;
    void backLogin() override;

    // Requests
    void CSRequestMailList(int kind) const;  // the next page
    void CSDeleteMail(int kind, const std::vector<int>& ids) const;
    void CSExtractMail(int kind, const std::vector<int>& ids) const;  // reads them and claims their attachments
    void CSLockMail(int kind, EmailDefine::LockState state, int id) const;
    void CSRequestMail(int kind, int id, EmailDefine::ReadSource source = EmailDefine::OWN_MAIL) const;
    void CSRequestChatRoom(Id64 player) const;
    void CSReportShare(EmailDefine::ReportType type, int id) const;
    bool sendPersonMsg(const std::string& text, int chatId) const;  // false for a blank one

    // Counts
    bool hasMail(int kind) const { return getModel().getCounts(kind).has; }
    int getUnreadNum(int kind) const { return getModel().getCounts(kind).unreadNum; }
    int getRewardNum(int kind) const;  // loaded mails with something to claim
    bool hasMoreMail(int kind) const { return getModel().getLoadedNum(kind) < getModel().getCounts(kind).allNum; }
    struct Reddot {
        bool isLit;
        int count;
    };
    Reddot isMainUIReddot() const;
    const BattleReportListVo* getTargetSpyReport(Id64 player) const;  // the newest on him

    // Screens (EmailOpeners.cpp). What is not there in full is fetched first.
    void openEmailView() const;
    void openSysMsg(int id);
    void openActivityMsg(int id);
    void openUnionMsg(int id);
    void openFightReport(int id);
    void openSpyReport(int id);
    void openHospitalReport(int id);
    void openBattleReport(const BattleReportListVo& row);  // whichever of those three it is
    void openMonsterReport();
    void openResourceReport();
    void openPersonMsg(Id64 player);
    void openMailList(int kind);
    void hideUIWithAnimation(BaseView& view) const;

    // Follows a link's value "1|x|y" to the map, and calls back then.
    static void handleEmailTouchEvent(std::string_view value, const std::function<void()>& followed = {});

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onEnterGameScene();
    void onUpdateMail(const MailChange& change);

    void onSCMailList(const SC_MAIL_LIST& msg);
    void onSCDeleteMail(const SC_DELETE_MAIL& msg);
    void onSCUpdateMsg(const SC_UPDATE_MSG& msg);
    void onSCUpdateGuildMsg(const SC_UPDATE_GUILD_MSG& msg);
    void onSCUpdatePrivateMsg(const SC_UPDATE_PRIVATE_MSG& msg);
    void onSCUpdateReportBattle(const SC_UPDATE_REPORT_BATTLE& msg);
    void onSCUpdateReportMonster(const SC_UPDATE_REPORT_MONSTER& msg);
    void onSCUpdateReportResource(const SC_UPDATE_REPORT_RESOURCE& msg);
    void onSCMsgList(const SC_MSG_LIST& msg);
    void onSCMsgGuildList(const SC_MSG_GUILD_LIST& msg);
    void onSCMsgPrivateList(const SC_MSG_PRIVATE_LIST& msg);
    void onSCReportListBattle(const SC_REPORT_LIST_BATTLE& msg);
    void onSCReportListMonster(const SC_REPORT_LIST_MONSTER& msg);
    void onSCReportListResource(const SC_REPORT_LIST_RESOURCE& msg);
    void onSCMsg(const SC_MSG& msg);
    void onSCGuildMsg(const SC_GUILD_MSG& msg);
    void onSCFightReport(const SC_FIGHT_REPORT& msg);
    void onSCSpyReport(const SC_SPY_REPORT& msg);
    void onSCHospitalReport(const SC_HOSPITAL_REPORT& msg);
    void onSCFightReportShare(const SC_FIGHT_REPORT_SHARE& msg);
    void onSCSpyReportShare(const SC_SPY_REPORT_SHARE& msg);

    // Slides the screen in with the next frame.
    template <class View, class... Args>
    void showUIWithAnimation(Args... args);
    template <class Vo>
    const Vo* cachedOrAsked(int kind, int id) const;
    void openWaitingScreens();
    void closeScreensOf(int kind) const;

    std::vector<std::function<void()>> _waitingScreens;
    OwnedTimer _openTimer;
    bool _showsWaitSign = false;
};

}  // namespace corvanth
