// The treasure hall: what is on offer, what the player has dug up, and what his allies need help with.
#pragma once

#include <set>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/people/guildprecious/model/vo/GuildPreciousVo.h"

namespace corvanth {

class GuildPreciousView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildprecious.ui";
    void active(int tabIndex);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void chooseTab(int tabIndex);
    void onListChange(const std::vector<int>& groups);
    void onCoins();
    bool isBarred() const;  // from the list on show

    void showPage();
    void showCounts();
    void showBottom();
    void showRedDots();
    void showTreasure(Cell c, const GuildPreciousVo& treasure, int index);
    void showTime(Cell c, const GuildPreciousVo& treasure);
    void showButton(Cell c, const GuildPreciousVo& treasure);

    void refresh();
    void dig(Cell c, int id, int price);
    void appeal(Cell c, int id);

    int _selectTabIndex = 0;
    std::set<int> _appealList;
    bool _isStartAction = false;  // new offers are about to turn up
    bool _isDigging = false;
};

}  // namespace corvanth
