// One member's card, with buttons for what the player may do with him.
#pragma once

#include <span>

#include "core/mvc/BaseView.h"
#include "package/people/guild/model/vo/GuildMemberVo.h"

namespace corvanth {

class GuildMemberOperationView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildMemberOperation.ui";
    void active(Id64 guild, const GuildMemberVo& member);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void doPropClose() override;

private:
    void showCard();
    void showButtons(Id64 guild);
    void showEntries(Name button, std::span<const int> rights);

    GuildMemberVo _member;
    std::vector<nx::Widget*> _buttons;  // that show
    bool _isClosing = false;
};

}  // namespace corvanth
