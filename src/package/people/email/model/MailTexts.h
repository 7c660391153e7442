// The texts of mails and reports, filled from their templates. Names and parameters are escaped: the results are for
// rich labels. They are EmailController's too.
#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string_view>

#include "config/Lang.h"
#include "config/defines/EmailDefine.h"
#include "package/people/email/model/vo/MailVos.h"

namespace corvanth {

class MailTexts {
public:
    static Markup getLang(std::string_view text, std::initializer_list<TextArg> values);
    static Markup toMapName(std::optional<int> mapType);
    static Markup toUnionName(std::string_view tag);  // "[燕云]", or nothing
    static Markup getNameFormt(std::string_view name, std::string_view tag, std::optional<int> position = {});
    // Places count from 1. The tag goes in brackets before the name, and the values behind it move up.
    static Markup getDescByLangParams(std::string_view text, std::span<const pt_language_params> params,
                                      std::optional<int> tagPlace = {}, std::optional<int> namePlace = {});
    static Markup getDes_SpySubtitle(int tid, std::string_view actor, std::string_view target,
                                     std::optional<int> mapType);
    static Markup getDes_SpyContentTitle(const SpyReportShareVo& report);
};

}  // namespace corvanth
