// The heading, sender and text of an opened mail, from its template or its own words.
#pragma once

#include <optional>

#include "config/Lang.h"
#include "config/rules/TilePos.h"
#include "package/people/email/model/vo/MailVos.h"

namespace corvanth {

struct MailBody {
    Markup title, sender, text;
    std::optional<TilePos> place;  // where the whole text is one link

    static MailBody of(const SysMsgVo& mail);
    static MailBody of(const UnionMsgVo& notice);
};

}  // namespace corvanth
