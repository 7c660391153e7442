#include "package/people/email/model/EmailModel.h"

#include <algorithm>
#include <unordered_map>

#include "core/GameMode.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

bool isPlainMail(int kind) { return kind >= MSG_UNION && kind <= MSG_SYS; }

template <class Vo>
const Vo* findRow(const std::vector<Vo>& rows, int id) {
    const auto found = std::ranges::find_if(rows, [id](const Vo& row) { return row.id == id; });
    return found == rows.end() ? nullptr : &*found;
}

bool isAmong(int id, std::span<const int> ids) { return std::ranges::find(ids, id) != ids.end(); }

int idOf(const auto& row) { return row.id; }
int idOf(const PersonMsgListVo& chat) { return chat.chat_id; }

// Gives how many of them were unread.
template <class Vo>
int eraseRows(std::vector<Vo>& rows, std::span<const int> ids) {
    int unread = 0;
    std::erase_if(rows, [&](const Vo& row) {
        if (!isAmong(row.id, ids)) return false;
        if constexpr (requires { row.isUnread(); }) unread += row.isUnread();
        return true;
    });
    return unread;
}

}  // namespace

void EmailModel::updateMailStatusList(std::span<const pt_mail_list_data> list) {
    for (const pt_mail_list_data& status : list) {
        if (!isKind(status.type)) continue;
        _counts[status.type].has = status.has == 1;
        _counts[status.type].unreadNum = status.unread_num;
        if (status.type == MSG_SELF) _unreadLetters = status.unread_num;
    }
    fireGlobalEvent(Event::UpdateMailCounts);
}

void EmailModel::setCounts(int kind, Unread unread, int total) {
    if (isKind(kind)) _counts[kind] = {total != 0, unread.value_or(_counts[kind].unreadNum), total};
}

template <class Vo, class Record>
EmailModel::Ids EmailModel::merge(int kind, Unread unread, int total, std::vector<Vo>* rows,
                                  std::span<const Record> records) {
    setCounts(kind, unread, total);
    const bool neverChange = kind == REPORT_RES || kind == REPORT_WILD;
    Ids touched, added;
    bool hasNews = false;
    std::unordered_map<int, std::size_t> places;
    for (std::size_t i = 0; rows && i < rows->size(); ++i) places[(*rows)[i].id] = i;
    for (const Record& record : rows ? records : std::span<const Record>()) {
        hasNews |= _doubted[kind].erase(record.id) > 0;
        const auto [known, isNew] = places.try_emplace(record.id, rows->size());
        if (isNew) {
            rows->push_back({record});
            added.push_back(record.id);
        } else if (neverChange) {
            continue;
        } else {
            (*rows)[known->second] = {record};
        }
        touched.push_back(record.id);
    }
    if (!added.empty())
        std::ranges::sort(*rows, std::greater{}, [](const Vo& row) {
            return std::pair<int, int>{row.send_time, row.id};
        });
    if (rows) settleDoubts(kind, *rows, hasNews || !added.empty());
    fireGlobalEvent(Event::UpdateMail, {kind, std::move(touched)});
    return added;
}

EmailModel::Ids EmailModel::updateMailList(int kind, Unread unread, int total, std::span<const pt_msg_data> records) {
    return merge(kind, unread, total, isPlainMail(kind) ? &_mails[kind] : nullptr, records);
}

EmailModel::Ids EmailModel::updateMailList(int kind, Unread unread, int total,
                                           std::span<const pt_battle_report_data> records) {
    return merge(kind, unread, total, kind == REPORT_BATTLE ? &_battleReports : nullptr, records);
}

EmailModel::Ids EmailModel::updateMailList(int kind, Unread unread, int total,
                                           std::span<const pt_resource_report_data> records) {
    return merge(kind, unread, total, kind == REPORT_RES ? &_resReports : nullptr, records);
}

EmailModel::Ids EmailModel::updateMailList(int kind, Unread unread, int total,
                                           std::span<const pt_monster_report_data> records) {
    return merge(kind, unread, total, kind == REPORT_WILD ? &_monsterReports : nullptr, records);
}

void EmailModel::updateMailList(int kind, int total, std::span<const pt_conversation_data> records) {
    setCounts(kind, {}, total);
    Ids touched;
    if (kind == MSG_SELF) {
        bool hasNews = false;
        for (const pt_conversation_data& record : records) {
            hasNews |= _doubted[kind].erase(record.chat_id) > 0;
            const auto known = std::ranges::find(_conversations, int{record.chat_id}, &PersonMsgListVo::chat_id);
            hasNews |= known == _conversations.end();
            (known == _conversations.end() ? _conversations.emplace_back() : *known).parseServerData(record);
            touched.push_back(record.chat_id);
        }
        settleDoubts(kind, _conversations, hasNews);
        countUnreadMessages();
        // The server has counted some that are on a later page.
        const bool isMissingSome = _counts[kind].unreadNum < _unreadLetters && std::ssize(_conversations) < total;
        if (isMissingSome && hasNews)
            _dueKinds.insert(kind);
        else
            _unreadLetters = 0;
        std::ranges::sort(_conversations, std::greater{},
                          [](const PersonMsgListVo& chat) { return std::pair(chat.getLastTime(), chat.chat_id); });
    }
    fireGlobalEvent(Event::UpdateMail, {kind, std::move(touched)});
}

void EmailModel::countUnreadMessages() {
    int& unread = _counts[MSG_SELF].unreadNum = 0;
    for (const PersonMsgListVo& conversation : _conversations) unread += conversation.unread_num;
}

void EmailModel::delMail(int kind, std::span<const int> ids) {
    if (!isKind(kind)) return;
    for (int id : ids) _cache.erase({kind, id});
    Counts& counts = _counts[kind];
    counts.allNum -= static_cast<int>(ids.size());
    counts.has = counts.allNum > 0;

    if (kind == MSG_SELF) {
        std::erase_if(_conversations, [ids](const PersonMsgListVo& chat) { return isAmong(chat.chat_id, ids); });
        countUnreadMessages();
    } else if (isPlainMail(kind)) {
        counts.unreadNum -= eraseRows(_mails[kind], ids);
    } else if (kind == REPORT_BATTLE) {
        counts.unreadNum -= eraseRows(_battleReports, ids);
    } else if (kind == REPORT_RES) {
        eraseRows(_resReports, ids);
        counts.unreadNum = 0;
    } else if (kind == REPORT_WILD) {
        eraseRows(_monsterReports, ids);
        counts.unreadNum = 0;
    }
}

void EmailModel::doubtRows() {
    const auto doubt = [this](int kind, const auto& rows) {
        for (const auto& row : rows) _doubted[kind].insert(idOf(row));
    };
    doubt(MSG_SELF, _conversations);
    for (int kind = MSG_UNION; kind <= MSG_SYS; ++kind) doubt(kind, _mails[kind]);
    doubt(REPORT_BATTLE, _battleReports);
    doubt(REPORT_RES, _resReports);
    doubt(REPORT_WILD, _monsterReports);
}

// A page without news ends the asking, whatever the server's count says.
template <class Vo>
void EmailModel::settleDoubts(int kind, std::vector<Vo>& rows, bool hasNews) {
    std::set<int>& doubted = _doubted[kind];
    _dueKinds.erase(kind);
    if (doubted.empty() || std::ssize(rows) < _counts[kind].allNum) return;
    if (std::ssize(rows) - std::ssize(doubted) < _counts[kind].allNum) {
        if (hasNews) _dueKinds.insert(kind);
        return;
    }
    std::erase_if(rows, [&doubted](const Vo& row) { return doubted.contains(idOf(row)); });
    for (const int id : doubted) _cache.erase({kind, id});
    doubted.clear();
}

int EmailModel::getLoadedNum(int kind) const {
    return static_cast<int>(kind == MSG_SELF        ? _conversations.size()
                            : kind == REPORT_BATTLE ? _battleReports.size()
                            : kind == REPORT_RES    ? _resReports.size()
                            : kind == REPORT_WILD   ? _monsterReports.size()
                                                    : getMailList(kind).size());
}

const std::vector<MsgListVo>& EmailModel::getMailList(int kind) const { return _mails[isPlainMail(kind) ? kind : 0]; }

const MsgListVo* EmailModel::findMailRow(int kind, int id) const { return findRow(getMailList(kind), id); }
const BattleReportListVo* EmailModel::findBattleReport(int id) const { return findRow(_battleReports, id); }
const ResReportVo* EmailModel::findResReport(int id) const { return findRow(_resReports, id); }
const MonsterReportVo* EmailModel::findMonsterReport(int id) const { return findRow(_monsterReports, id); }

const PersonMsgListVo* EmailModel::getPersonMsgByPlayerId(Id64 player) const {
    const auto found = std::ranges::find(_conversations, player, &PersonMsgListVo::player_id);
    return found == _conversations.end() ? nullptr : &*found;
}

}  // namespace corvanth
