// What the next level of a science gives and needs, and the two ways to research it.
#pragma once

#include <optional>

#include "core/viewmaster/DialogViewMaster.h"
#include "package/land/science/model/ResearchCondition.h"

namespace corvanth {

struct BuildAttrChange;
struct PlayerDataChange;
struct ScienceNeedTime;

class ScienceUplevel : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/scienceUplevel.ui";
    void active(int science);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    const ScienceVo& science() const;
    std::int64_t price() const;
    bool lacks(bool ofResources) const;  // or of anything else

    void offerNextLevel();
    void refresh();
    void fillCondition(Cell row, const ResearchCondition& condition);
    void mend(const ResearchCondition& condition);

    void onResearch();
    void onAtOnce();
    void onNeedTime(const ScienceNeedTime& answer);
    void onScienceData();
    void onPlayerData(const PlayerDataChange& news);
    void onAcademyChange(const BuildAttrChange& change);

    int _science = 0, _level = 0, _costCut = 0;
    std::optional<int> _seconds;  // once the server has told them
    std::vector<ResearchCondition> _conditions;
};

}  // namespace corvanth
