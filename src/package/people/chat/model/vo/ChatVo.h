// One message of the chat, with its text as it is shown.
#pragma once

#include <optional>
#include <string>

#include "config/defines/ChatDefine.h"
#include "core/utils/ChatUtil.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

struct ChatVo {
    explicit ChatVo(const pt_chat_data& entry);

    pt_chat_data data;
    Markup content;
    std::optional<ChatLink> code;

    bool isOwn() const;
    // Parameters count from 1; one that the server left out is empty, or 0.
    const std::string& param(std::size_t place) const;
    std::int64_t number(std::size_t place) const;
    Markup taggedName(std::size_t tagPlace) const;  // "[tag]name" of two parameters in a row
    Markup rallyTarget() const;

    Markup toStringName(int channel) const;  // the line above the message
    Markup toStringNameByChoose(bool withGuild, bool withPosition) const;
};

}  // namespace corvanth
