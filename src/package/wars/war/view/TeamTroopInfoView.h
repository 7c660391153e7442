// One rally: its target, its time and who is in it. Of an enemy's rally it shows the aid that awaits him instead.
#pragma once

#include <optional>
#include <set>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/war/model/vo/TeamDataVo.h"

namespace corvanth {

struct GuildWarUpdate;
struct WarTimeChange;

class TeamTroopInfoView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/teamWarInfo.ui";

    void active(const TeamDataVo& rally);
    void deactive() override;
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void slideIn();
    void showTop();
    void showButtons();
    void showRows();
    void showMember(Cell row, const std::shared_ptr<MarchVo>& march);
    void showJoinRow(Cell row);
    void showTimes();
    void showMemberState(Cell row, const MarchVo& march) const;
    void tick();

    void toggleDetail(Id64 march);
    void sendBack(Id64 march);
    void join();
    void dissolve();

    void onRallyUpdate(const TeamDataVo& rally);
    void onWarUpdate(const GuildWarUpdate& update);
    void onTimeChange(const WarTimeChange& change);

    std::optional<TeamDataVo> _rally;
    bool _isAttack = false, _hasAskedAgain = false;
    TeamDataVo::Marches _members;  // the rows; on the attack side the join row follows
    std::set<Id64> _openDetails;
};

}  // namespace corvanth
