// What both lists of members share: the master on top, and below him the classes, one of them unfolded.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/guild/model/vo/GuildMemberClassVo.h"
#include "package/people/guild/model/vo/GuildMemberVo.h"

namespace corvanth {

struct ListRow;

class GuildRosterView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildNumberList.ui";

protected:
    struct Roster {
        std::optional<GuildMemberVo> master;
        std::vector<GuildMemberClassVo> titles;
        std::vector<GuildMemberVo> members;  // sorted
    };

    void initUI() override;
    void showRoster(Id64 guild, Roster roster, int openTitle);  // counted from 0
    nx::Widget* getFirstCard() const;                           // of the unfolded class

    virtual void decorateTitle(Cell title, const GuildMemberClassVo& memberClass) const = 0;
    virtual std::string statusOf(const GuildMemberVo& member) const = 0;
    virtual void decorateCard(Cell, const GuildMemberVo&) const {}
    virtual std::string_view offerFor(int /*position*/) const { return {}; }  // the part that an empty office shows

private:
    void showClasses();
    void addClassRows(std::vector<ListRow>& rows, int memberClass);
    void showTitle(Cell title, int index);
    void showOffice(Cell slot, int position);
    void showCard(Cell card, const GuildMemberVo& member) const;

    Id64 _guildId;
    Roster _roster;
    std::optional<int> _openTitle;
};

}  // namespace corvanth
