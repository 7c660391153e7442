/*
 * Keeps a player's mails and reports on one shelf per kind, each with its letters by id and the
 * set of ids the client has been told. A request is checked first, then the letters change, and
 * then the client hears of the changed rows and the new counts. Handing out a row marks it as
 * told, which is how the next page knows where to go on. Entering the game clears those marks.
 */
#include "server/features/mail/Mailbox.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/bag/Trade.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// Old mail goes in batches, since the client closes the mail it shows at every deletion.
constexpr std::size_t MOST_KEPT = 150, KEPT_AFTER_CLEARING = 100;

// One counter serves the whole world, so an id is not shared between players or kinds. It is saved
// so that numbering goes on after a restart.
struct MailIds {
    int last = 0;
    SAVED(last)
};

// For these kinds the row is the whole report. They come all at once instead of in pages, cannot
// be locked, and are opened together.
bool isSentWhole(int kind) { return kind == REPORT_RES || kind == REPORT_WILD; }

bool isOpenInvitation(const Letter& letter, Id64 guild) {
    return letter.subtype == UNION_INVITATION && !letter.isAnswered &&
           std::get<Mail>(letter.content).guild.guild_id == guild;
}

}  // namespace

int nextMailId(World& world) { return ++world.state<MailIds>().last; }

const Mailbox::Shelf& Mailbox::shelf(int kind) const {
    refuseUnless(isKind(kind));
    // Kinds count from 1 and the shelves from 0, so the check above must come first.
    return _shelves[kind - 1];
}

// Without as_const this overload would call itself forever. Casting the const away is sound
// because the mailbox itself is not const here.
Mailbox::Shelf& Mailbox::shelf(int kind) { return const_cast<Shelf&>(std::as_const(*this).shelf(kind)); }

const Letter& Mailbox::letterAsked(int kind, int id) const {
    refuseUnless(letters(kind).contains(id), TEXT_MAIL_IS_GONE);
    return letters(kind).at(id);
}

Letter& Mailbox::letter(int kind, int id) { return const_cast<Letter&>(letterAsked(kind, id)); }

// Room is made before the new letter is stored, so the clearing cannot touch it. The client gets
// its row at once, which also keeps it out of later pages.
int Mailbox::deliver(int kind, Letter letter) {
    makeRoom(kind);
    const int id = letter.id = nextMailId(_player.world);
    letter.time = _player.world.clock.seconds();
    shelf(kind).letters.emplace(id, std::move(letter));
    tellChanged(kind, {id});
    return id;
}

// Passes over the first 100 letters, which counts on the shelf listing the newest first. With 150
// letters, 20 of the last 50 locked or holding gifts, 30 go and 120 stay. If none may go, the
// shelf grows beyond the limit.
void Mailbox::makeRoom(int kind) {
    if (letters(kind).size() < MOST_KEPT) return;
    Ids old;
    std::size_t place = 0;
    for (const auto& [id, letter] : letters(kind))
        if (++place > KEPT_AFTER_CLEARING && letter.mayBeDeleted()) old.push_back(id);
    if (!old.empty()) drop(kind, old);
}

void Mailbox::open(int kind, int id) {
    // Opening one of these marks the whole kind as read; the id is not looked at.
    if (isSentWhole(kind)) return extract(kind, {});
    Letter& opened = letter(kind, id);
    opened.isRead = true;
    tellChanged(kind, {id});
    opened.tellWhole(_player);
}

void Mailbox::extract(int kind, const Ids& ids) {
    // Called for its refusal alone: one missing id stops the request before any letter is changed
    // or gift taken.
    for (int id : ids) letterAsked(kind, id);

    const std::set<int> named(ids.begin(), ids.end());
    Awards gifts;
    Ids changed;
    for (auto& [id, letter] : shelf(kind).letters) {
        const bool isWaiting = !letter.isRead || letter.hasGift, isNamed = named.contains(id);
        // With no ids given, whatever is unread or holds a gift is taken. Otherwise exactly the
        // named letters are, even those already read.
        if (ids.empty() ? !isWaiting : !isNamed) continue;
        letter.isRead = true;
        // Reads and clears the flag in one step, so asking again gives nothing. The flag may be
        // set only on a letter that holds a Mail, as no other content has attachments.
        if (std::exchange(letter.hasGift, false)) append(gifts, std::get<Mail>(letter.content).attachments);
        // Without ids, rows the client has not seen are left for their page, which will show the
        // new state. Kinds sent whole get no rows here, but the new unread count still goes out
        // below.
        if (isNamed || (shelf(kind).told.contains(id) && !isSentWhole(kind))) changed.push_back(id);
    }
    tellChanged(kind, changed);

    award(_player, summed(gifts), SOURCE_ITEM_SUPER_MAIL);
}

void Mailbox::lock(int kind, int id, bool isLocked) {
    refuseUnless(!isSentWhole(kind));
    letter(kind, id).isLocked = isLocked;
    tellChanged(kind, {id});
}

void Mailbox::remove(int kind, Ids ids) {
    const Letters& letters = shelf(kind).letters;
    // An empty list clears the whole kind for reports sent whole. For other kinds it ends in the
    // refusal below.
    if (ids.empty() && isSentWhole(kind))
        for (const auto& [id, letter] : letters) ids.push_back(id);

    Ids deletable;
    int whyKept = TEXT_MAIL_IS_GONE;
    // The set drops repeated ids, so none is deleted or reported twice.
    for (int id : std::set<int>(ids.begin(), ids.end())) {
        const auto found = letters.find(id);
        if (found == letters.end()) continue;
        if (found->second.mayBeDeleted())
            deletable.push_back(id);
        else
            whyKept = found->second.hasGift ? Texts::CLAIM_ATTACHMENTS_FIRST : Texts::MAIL_IS_LOCKED;
    }
    // Letters that must stay are passed over silently as long as one can go. If 5 is locked and 7
    // is free, asking for both deletes 7, while asking for 5 alone is refused because of the lock.
    // With several kept letters, the one with the highest id gives the reason.
    refuseUnless(!deletable.empty(), whyKept);
    drop(kind, deletable);
}

// Does not ask whether a letter may go; both callers have filtered the ids by mayBeDeleted.
void Mailbox::drop(int kind, const Ids& ids) {
    for (int id : ids) {
        shelf(kind).letters.erase(id);
        shelf(kind).told.erase(id);
    }
    _player.send(SC_DELETE_MAIL{kind, ids});
}

bool Mailbox::isInvited(Id64 guild) const {
    return std::ranges::any_of(shelf(MSG_UNION).letters,
                               [guild](const auto& entry) { return isOpenInvitation(entry.second, guild); });
}

void Mailbox::closeInvitation(Id64 guild) {
    for (auto& [id, letter] : shelf(MSG_UNION).letters) {
        if (!isOpenInvitation(letter, guild)) continue;
        letter.isAnswered = letter.isRead = true;
        // Changes the told marks and not the map of letters, so the loop may go on.
        tellChanged(MSG_UNION, {id});
    }
}

// Counted afresh each time, so no stored total has to be kept in step.
int Mailbox::countUnread(int kind) const {
    return static_cast<int>(
        std::ranges::count_if(letters(kind), [](const auto& entry) { return !entry.second.isRead; }));
}

pt_mail_list_data Mailbox::status(int kind) const { return {kind, !letters(kind).empty(), countUnread(kind)}; }

void Mailbox::forgetPages() {
    for (Shelf& shelf : _shelves) shelf.told.clear();
}

// Each id must still be on the shelf, or the lookup refuses. The member pointer picks the form
// that fits the kind.
template <class Row>
std::vector<Row> Mailbox::handOut(int kind, const Ids& ids, Row (Letter::*asRow)() const) {
    std::vector<Row> rows;
    for (int id : ids) {
        rows.push_back((letter(kind, id).*asRow)());
        shelf(kind).told.insert(id);
    }
    return rows;
}

void Mailbox::tellNextPage(int kind) {
    Ids page;
    // Letters already told do not count towards the page. Once every letter is told, an empty page
    // still goes out with the total.
    for (const auto& [id, letter] : letters(kind))
        if (isSentWhole(kind) || (page.size() < MAIL_PAGE && !shelf(kind).told.contains(id))) page.push_back(id);

    const int8 type = kind;
    const int16 total = letters(kind).size();
    switch (kind) {
        case MSG_UNION:
            return _player.send(SC_MSG_GUILD_LIST{type, total, handOut(kind, page, &Letter::asMailRow)});
        case MSG_ACTIVITY:
        case MSG_SYS:
            return _player.send(SC_MSG_LIST{type, total, handOut(kind, page, &Letter::asMailRow)});
        case REPORT_RES:
            return _player.send(SC_REPORT_LIST_RESOURCE{type, total, handOut(kind, page, &Letter::asGatheringRow)});
        case REPORT_WILD:
            return _player.send(SC_REPORT_LIST_MONSTER{type, total, handOut(kind, page, &Letter::asMonsterRow)});
        default:
            return _player.send(SC_REPORT_LIST_BATTLE{type, total, handOut(kind, page, &Letter::asBattleRow)});
    }
}

// Callers change the letters first, since the unread count and the rows are taken from them here.
// An empty list of ids sends the counts alone.
void Mailbox::tellChanged(int kind, const Ids& ids) {
    const int8 type = kind;
    const int16 unread = countUnread(kind);
    const int16 total = letters(kind).size();
    switch (kind) {
        case MSG_UNION:
            return _player.send(SC_UPDATE_GUILD_MSG{type, unread, total, handOut(kind, ids, &Letter::asMailRow)});
        case MSG_ACTIVITY:
        case MSG_SYS:
            return _player.send(SC_UPDATE_MSG{type, unread, total, handOut(kind, ids, &Letter::asMailRow)});
        case REPORT_RES:
            return _player.send(
                SC_UPDATE_REPORT_RESOURCE{type, unread, total, handOut(kind, ids, &Letter::asGatheringRow)});
        case REPORT_WILD:
            return _player.send(
                SC_UPDATE_REPORT_MONSTER{type, unread, total, handOut(kind, ids, &Letter::asMonsterRow)});
        default:
            return _player.send(SC_UPDATE_REPORT_BATTLE{type, unread, total, handOut(kind, ids, &Letter::asBattleRow)});
    }
}

KEPT(World, MailIds)

KEPT(Player, Mailbox)

}  // namespace corvanth
