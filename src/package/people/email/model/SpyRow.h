// The rows of a spy report below its head: which of them there are, and how sure their figures, by watchtower level.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "config/Lang.h"
#include "package/people/email/model/vo/MailVos.h"

namespace corvanth {

struct SpyRow {
    enum class Kind {
        Heading,
        SubLine,
        Resources,
        Person,
        Value,
        ListTitle,
        Heroes,
        Soldiers,
        Science,
        Spacer,
        NoBody
    };

    Kind kind;
    Markup text = {};
    std::string value = {};
    std::vector<pt_troop_hero_data> heroes = {};
    std::vector<pt_spy_army_data> soldiers = {};
    std::array<std::optional<pt_attr>, 2> sciences = {};  // left and right
};

std::vector<SpyRow> getSpyRows(const SpyReportShareVo& report);

}  // namespace corvanth
