/*
 * Fills a message from the server's record, decoding its raw content into the text to show and a
 * possible link. Every field is overwritten, so a message may be filled again from a newer record.
 */
#include "package/people/email/model/vo/PersonMsgVo.h"

#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int SENT_TO_ALL = 2, TEXT_SENT_TO_ALL = 25211;

}  // namespace

void PersonMsgVo::parseServerData(const pt_msg_chat_data& record) {
    id = record.id;
    sender_id = record.sender_id;
    sender_name = record.sender_name;
    sender_vip = record.sender_vip;
    sender_head = record.sender_head;
    send_time = record.send_time;
    source = record.source;

    ChatUtil::Message shown = Game->ChatUtil.decodeMsg(record.content);
    // A message sent to all gets a prefix before its decoded text. Only the content may be moved
    // out here, because the link is still read from `shown` afterwards.
    content = source == SENT_TO_ALL ? Markup(lang(TEXT_SENT_TO_ALL) + shown.content) : std::move(shown.content);
    code = shown.code;
}

bool PersonMsgVo::isOwn() const { return sender_id == kingData().kingId; }

}  // namespace corvanth
