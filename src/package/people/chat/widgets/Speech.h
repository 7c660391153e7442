// Fills the kit's speech bubbles, for conversations, the chat and the alliance's board.
//
//     <ListView name="lv1">
//       <OwnSpeech name="item_me" template="true"/> <OtherSpeech name="item_other" template="true"/>
//       <SpeechTime name="item_time" template="true"/>
//     </ListView>
//     <SpeechInput/> <CopyTip/>
//
//     showSpeeches(*this, "lv1", messages);  // all of it; a list with further kinds of rows uses the pieces below
//
// A row with a card in place of the bubble is an <OwnSpeaker> or <OtherSpeaker> that holds the card.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/mvc/Cell.h"
#include "package/people/email/model/vo/PersonMsgVo.h"

namespace corvanth {

// With a time before the first, and before each that comes more than a minute after the last time shown.
void showSpeeches(Cell screen, Cell::Name list, std::span<const PersonMsgVo> messages);

// Head, VIP level and name. A tap on the head shows who that is.
void showSpeaker(Cell row, Id64 player, const Markup& name, int vip);
// A tap follows the link; a long press brings the screen's CopyTip.
void showBubble(Cell screen, Cell row, const Markup& text, const std::optional<ChatLink>& link = {});
void showSpeechTime(Cell row, std::int64_t time);
void hideCopyTip(Cell screen);

}  // namespace corvanth
