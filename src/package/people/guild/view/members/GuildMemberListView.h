// The members of the player's alliance, and those who want to join it.
#pragma once

#include "package/people/guild/view/members/GuildRosterView.h"

namespace corvanth {

class GuildMemberListView : public GuildRosterView {
public:
    void active(bool isGuide = false);
    nx::Widget* getGuideGuildMemberItemUI() const;  // the card that the guide points at, if any

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void decorateTitle(Cell title, const GuildMemberClassVo& memberClass) const override;
    std::string statusOf(const GuildMemberVo& member) const override { return member.getGuildMemberLineStr(); }
    void decorateCard(Cell card, const GuildMemberVo& member) const override;
    std::string_view offerFor(int position) const override;

private:
    void refresh();

    int _defaultTitle = 0;
};

}  // namespace corvanth
