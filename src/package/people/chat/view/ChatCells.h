// How a message looks in the chat: a bubble, or a card that leads somewhere.
#pragma once

#include <string>

#include "core/mvc/Cell.h"

namespace corvanth {

struct ChatVo;

std::string chatCellKind(const ChatVo& message);  // its template in ui/chat.ui
void showChatCell(Cell screen, Cell row, const ChatVo& message, int channel);

}  // namespace corvanth
