// The templates of mails and reports.
#pragma once

#include "config/Row.h"

namespace corvanth {

// Its texts are written out, may hold markup, and take the mail's parameters as {0}, {1} ...
struct MailRow {
    static constexpr std::string_view TABLE = "mail_config";
    int key = 0;
    int type = 0;                  // EmailDefine::TYPE
    int subtype = 0;               // ReportType or UnionMailType
    std::string title, sub_title;  // in the list
    std::string content_title, sender, content;
    int extra_param = 0;  // SpyOutcome
};
BOOST_DESCRIBE_STRUCT(MailRow, (), (type, subtype, title, sub_title, content_title, sender, content, extra_param))

}  // namespace corvanth
