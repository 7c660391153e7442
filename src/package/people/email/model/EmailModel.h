// The mailbox: for each kind the server's counts, the rows loaded so far (newest first), and the mails fetched in full.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <set>
#include <span>
#include <variant>
#include <vector>

#include "core/events/MailEvents.h"
#include "core/mvc/BaseModel.h"
#include "package/people/email/model/vo/MailListVos.h"
#include "package/people/email/model/vo/MailVos.h"

namespace corvanth {

class EmailModel : public BaseModel {
public:
    struct Counts {
        bool has = false;
        int unreadNum = 0, allNum = 0;
    };
    using Ids = std::vector<int>;
    using Unread = std::optional<int>;  // where the message tells it
    using WholeMail = std::variant<SysMsgVo, UnionMsgVo, FightReportVo, SpyReportVo, HospitalReportVo>;

    void updateMailStatusList(std::span<const pt_mail_list_data> list);
    // Each merges the records, fires UpdateMail, and gives the ids of those that were new.
    Ids updateMailList(int kind, Unread unread, int total, std::span<const pt_msg_data> records);
    Ids updateMailList(int kind, Unread unread, int total, std::span<const pt_battle_report_data> records);
    Ids updateMailList(int kind, Unread unread, int total, std::span<const pt_resource_report_data> records);
    Ids updateMailList(int kind, Unread unread, int total, std::span<const pt_monster_report_data> records);
    void updateMailList(int kind, int total, std::span<const pt_conversation_data> records);
    void addMail(int kind, int id, WholeMail mail) { _cache.insert_or_assign({kind, id}, std::move(mail)); }
    void delMail(int kind, std::span<const int> ids);
    // Rows from before a lost connection may be gone on the server. Each is in doubt until it is sent again; when all
    // that the server holds have been, the others go.
    void doubtRows();
    bool takeDuePage(int kind) { return _dueKinds.erase(kind) > 0; }  // true once where doubts need a further page

    Counts getCounts(int kind) const { return EmailDefine::isKind(kind) ? _counts[kind] : Counts{}; }
    int getLoadedNum(int kind) const;

    const std::vector<MsgListVo>& getMailList(int kind) const;  // empty but for alliance, activity and system mail
    const std::vector<PersonMsgListVo>& getConversations() const { return _conversations; }
    const std::vector<BattleReportListVo>& getBattleReports() const { return _battleReports; }
    const std::vector<ResReportVo>& getResReports() const { return _resReports; }
    const std::vector<MonsterReportVo>& getMonsterReports() const { return _monsterReports; }

    // Nothing for what is not loaded.
    const MsgListVo* findMailRow(int kind, int id) const;
    const BattleReportListVo* findBattleReport(int id) const;
    const ResReportVo* findResReport(int id) const;
    const MonsterReportVo* findMonsterReport(int id) const;
    const PersonMsgListVo* getPersonMsgByPlayerId(Id64 player) const;
    template <class Vo>
    const Vo* getMail(int kind, int id) const {
        const auto found = _cache.find({kind, id});
        return found == _cache.end() ? nullptr : std::get_if<Vo>(&found->second);
    }

private:
    template <class Vo, class Record>
    Ids merge(int kind, Unread unread, int total, std::vector<Vo>* rows, std::span<const Record> records);
    void setCounts(int kind, Unread unread, int total);
    void countUnreadMessages();
    template <class Vo>
    void settleDoubts(int kind, std::vector<Vo>& rows, bool hasNews);

    std::array<Counts, EmailDefine::KIND_COUNT + 1> _counts;  // by kind
    std::array<std::vector<MsgListVo>, EmailDefine::MSG_SYS + 1> _mails;
    std::vector<PersonMsgListVo> _conversations;
    std::vector<BattleReportListVo> _battleReports;
    std::vector<ResReportVo> _resReports;
    std::vector<MonsterReportVo> _monsterReports;
    std::map<std::pair<int, int>, WholeMail> _cache;  // by kind and id
    std::map<int, std::set<int>> _doubted;            // ids by kind
    std::set<int> _dueKinds;
    int _unreadLetters = 0;  // as counted when the game was entered, until as many are here
};

}  // namespace corvanth
