// A player's mail and reports, of every kind but his conversations. The client hears of each change.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <vector>

#include "server/Saved.h"
#include "server/features/mail/Letter.h"

namespace corvanth {

class World;

inline constexpr std::size_t MAIL_PAGE = 20;
inline constexpr int TEXT_MAIL_IS_GONE = 514001;

int nextMailId(World& world);  // no two in the world are alike: a shared report is known by its id

class Mailbox {
public:
    using Ids = std::vector<int32>;
    using Letters = std::map<int, Letter, std::greater<>>;  // by id, the newest first

    explicit Mailbox(Player& player) : _player(player) {}

    int deliver(int kind, Letter letter);
    const Letters& letters(int kind) const { return shelf(kind).letters; }

    // What the player asks for; all of them may refuse.
    const Letter& letterAsked(int kind, int id) const;
    void open(int kind, int id);             // gathering and monster reports are read all at once
    void extract(int kind, const Ids& ids);  // reads and claims; without ids all that waits
    void lock(int kind, int id, bool isLocked);
    void remove(int kind, Ids ids);  // without ids: all gathering or monster reports

    bool isInvited(Id64 guild) const;  // and has not answered
    void closeInvitation(Id64 guild);

    // A request for a list names no offset, so each brings the newest that this connection has not seen.
    void tellNextPage(int kind);
    void forgetPages();
    pt_mail_list_data status(int kind) const;

private:
    struct Shelf {
        Letters letters;
        std::set<int> told;
    };

    Shelf& shelf(int kind);
    const Shelf& shelf(int kind) const;
    Letter& letter(int kind, int id);
    int countUnread(int kind) const;
    void makeRoom(int kind);
    void drop(int kind, const Ids& ids);
    void tellChanged(int kind, const Ids& ids);
    template <class Row>
    std::vector<Row> handOut(int kind, const Ids& ids, Row (Letter::*asRow)() const);

    Player& _player;
    std::array<Shelf, EmailDefine::KIND_COUNT> _shelves;
    SAVED(_shelves)
};

}  // namespace corvanth
