/*
 * Turns a stored letter into what the client receives: a short row for lists and updates, or the
 * whole message when it is opened. The kind of content decides which form fits, and std::get
 * throws if a row is asked of the wrong one, so the caller must choose by the kind of the shelf.
 * Ids, times and states are put into copies, and the stored content stays as it was.
 */
#include "server/features/mail/Letter.h"

#include "server/Words.h"
#include "server/World.h"
#include "server/features/bag/Awards.h"

namespace corvanth {
namespace {

// Both kinds of full mail repeat the texts of the row.
template <class Whole>
Whole wholeMail(const pt_msg_data& row, const Mail& mail) {
    // One template serves both messages because their fields share names. The body and attachments
    // come from the mail itself, as the row does not carry them.
    Whole whole{};
    whole.id = row.id;
    whole.tid = row.tid;
    whole.sender = row.sender;
    whole.title = row.title;
    whole.sub_title = row.sub_title;
    whole.content_title = row.content_title;
    whole.content = mail.text;
    whole.param = row.param;
    whole.attach_list = toItems(mail.attachments);
    return whole;
}

// Takes the row by value, so the stamp goes on a copy.
template <class Row>
Row stamped(Row row, const Letter& letter) {
    row.id = letter.id;
    row.send_time = letter.time;
    return row;
}

}  // namespace

pt_msg_data Letter::asMailRow() const {
    const Mail& mail = std::get<Mail>(content);
    auto row = stamped(pt_msg_data{}, *this);
    row.tid = mail.tid;
    row.subtype = subtype;
    row.mail_state = isRead;
    // Set when there is nothing to take, whether the gift was claimed or there was none.
    row.attach_state = !hasGift;
    row.lock = isLocked;
    row.dispose = isAnswered;
    row.sender = mail.sender;
    row.title = row.content_title = mail.title;
    // The part before the first line break. Without one, find gives npos and substr takes the
    // whole text.
    row.sub_title = mail.text.substr(0, mail.text.find("<br/>"));
    row.param = toParams(mail.params);
    row.subtitle_params = toParams(mail.subtitleParams.empty() ? mail.params : mail.subtitleParams);
    return row;
}

pt_battle_report_data Letter::asBattleRow() const {
    auto row = stamped(std::get<BattleReport>(content).row, *this);
    row.report_state = isRead;
    row.lock = isLocked;
    return row;
}

// Carries neither read nor lock state; Mailbox refuses to lock letters of this kind.
pt_resource_report_data Letter::asGatheringRow() const {
    return stamped(std::get<pt_resource_report_data>(content), *this);
}

pt_monster_report_data Letter::asMonsterRow() const {
    return stamped(std::get<pt_monster_report_data>(content), *this);
}

void Letter::tellWhole(Player& player) const {
    if (const auto* report = std::get_if<BattleReport>(&content)) {
        // The report arrives by value, so the id is written into the copy that is sent.
        const auto tell = [&](auto whole) {
            whole.id = id;
            player.send(whole);
        };
        return std::visit(tell, report->whole);
    }

    // Gathering and monster reports must not get this far, as they hold no Mail. Mailbox::open
    // turns them aside beforehand.
    const Mail& mail = std::get<Mail>(content);
    const pt_msg_data row = asMailRow();
    if (mail.kind == EmailDefine::MSG_UNION) {
        auto whole = wholeMail<SC_GUILD_MSG>(row, mail);
        whole.type = subtype;
        whole.player_list = mail.players;
        whole.guild = mail.guild;
        return player.send(whole);
    }

    auto whole = wholeMail<SC_MSG>(row, mail);
    whole.type = mail.kind;
    whole.attach_state = row.attach_state;
    whole.lock = row.lock;
    whole.send_time = time;
    for (const auto& [key, value] : mail.extras) whole.extra_list.push_back({key, value});
    player.send(whole);
}

}  // namespace corvanth
