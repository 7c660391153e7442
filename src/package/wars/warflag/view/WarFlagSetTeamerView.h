// The player sets up a formation and saves it.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/warflag/model/FormationDraft.h"

namespace corvanth {

class WarFlagSetTeamerView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/warflag_set_team.ui";

    void active(int number) { chooseTeam(number); }

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void onFormation(int number);
    void chooseTeam(int number);
    void showNumbers();
    void showSoldier(Cell row, int index);
    void showHeroes();
    void showFigures();

    void chooseHero(int slot);
    void setHero(int slot, int hero);
    void onSaveTeam();
    void onDetail();

    std::optional<FormationDraft> _draft;
    bool _hasChanged = false;
    int _wanted = 0;  // the formation that the player has tapped and that has not come yet
};

}  // namespace corvanth
