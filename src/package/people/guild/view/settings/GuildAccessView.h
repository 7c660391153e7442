// The table of rights by class. The master may grant some of them to the lower classes.
#pragma once

#include "config/rows/GuildRows.h"
#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GuildAccessView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildAccess.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onMembers();
    void showRights();
    void showTick(Cell tick, const GuildAccessBaseRow& right, int memberClass);
    void showButtons();
    bool isPending(int access, int memberClass) const;
    void toggle(int access, int memberClass);
    void save();

    bool _isChange = false;
    std::vector<std::pair<int, int>> _pending;  // right and class, in the order of the taps
};

}  // namespace corvanth
