// The reports of fights with wild monsters, five at a time.
#pragma once

#include "config/defines/EmailDefine.h"
#include "package/people/email/view/reports/EmailReportsPage.h"

namespace corvanth {

struct MonsterReportVo;

class EmailFightMonsterView : public EmailReportsPage {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email_wildmonster.ui";
    EmailFightMonsterView() : EmailReportsPage(EmailDefine::REPORT_WILD, "email_title_monsters_pictxt.png") {}

protected:
    void initUI() override;
    std::vector<int> firstShown(std::size_t least) const override;
    // Appends in the given order, which suits the pages fetched by a tap: they continue the
    // model's order where _shown ends. Ids from a mail update take the same way to the end.
    void addNew(const std::vector<int>& ids) override { _shown.insert(_shown.end(), ids.begin(), ids.end()); }
    void refreshPanel() override;

private:
    // Needs the full list of ids shown so far, because it skips exactly those. It is static, so
    // firstShown can pass a list it is still building instead of _shown.
    static std::vector<int> nextPage(const std::vector<int>& shown);
    void showEntry(Cell entry, const MonsterReportVo& report);
};

}  // namespace corvanth
