// What players write to each other: made safe for rich text, with map positions as links, and shortened for previews.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "config/Lang.h"
#include "protocol/Protocol.h"

namespace corvanth {

enum class MSGDATA { Pos = 1, Email };

// Where a line of a chat or mail leads.
struct ChatLink {
    MSGDATA type = MSGDATA::Pos;
    int x = 0, y = 0;    // a tile of the world
    int email_type = 0;  // a shared mail
    Id64 id;
};

class ChatUtil {
public:
    struct Message {
        Markup content;
        std::optional<ChatLink> code;
    };
    // Masks forbidden words. A message of nothing but a position becomes a link to it.
    Message decodeMsg(std::string_view text) const;
    // Follows a link; a position is shown on the map, below no dialog.
    void handleMsg(const std::optional<ChatLink>& code) const;
    // Fits rich text into a width, at which a Chinese character counts 2. Tags take no room and are never cut.
    static Markup GetShortName(const Markup& text, int width);

    // The features that can follow a link say how.
    std::function<void(int x, int y)> gotoTilePoint;
    std::function<void(int kind, Id64 mail)> requestSharedMail;
};

}  // namespace corvanth
