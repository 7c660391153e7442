// The alliance's settings that the player may change. One at a time is unfolded; each is known by its right.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class GuildStetingManagerView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildStetingManager.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    using Values = std::vector<std::string>;  // of one setting

    void showTitles();
    void unfold(int access);  // 0 folds all
    void showSection();
    void showNamePrice();
    Values currentValues() const;
    void onValuesCome();
    void onFortresses(const SC_GUILD_FORTRESS_LIST& list);

    void bindDeclaration();
    void bindRecruiting();
    void setOpen(bool isOpen);
    std::pair<int, int> tidyLimits();
    void bindGuildName(Name section, void (GuildStetingManagerView::*save)(const std::string&));
    void saveName(const std::string& name);
    void saveTitle(const std::string& title);
    void bindNameRows(Name section);
    void showNameRows(Cell section, bool ofFortresses);
    void saveNameRows(Cell section);

    int _seleAccessID = 0;
    Values _shown;
    std::optional<Values> _sent;  // what the setting will be once the server has taken the change
    std::vector<pt_guild_fortress_data> _fortressNameList;
};

}  // namespace corvanth
