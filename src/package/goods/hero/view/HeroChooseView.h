// The picker: the hero in a slot beside the one who might take his place, and all who could.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/hero/model/HeroChoice.h"

namespace corvanth {

class HeroChooseView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_choose.ui";

    void active(const HeroChoice& choice);
    void onClickedOkBtn();

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    void select(int hero);
    void fillCandidate(Cell card, int hero);
    void showColumn(Cell column, int hero, bool isCompared);
    void showHero(Cell column, int hero, bool isCompared);
    void choose();

    HeroChoice _choice;
    HeroChoice::Candidates _candidates;
    int _selected = 0;
};

}  // namespace corvanth
