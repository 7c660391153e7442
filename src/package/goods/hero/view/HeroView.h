// Every hero there is: the player's own first, then how far he is from the others.
#pragma once

#include <array>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

class HeroView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/herolist.ui";

    void active();
    void openHero(int page, int hero) const;  // as a tap on him does

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    // One for all heroes, then one for each HeroDefine::TYPE.
    struct Page {
        HeroSort sort = HeroSort::QUALITY;
        std::vector<int> has, no;  // owned or ready to be compounded; the rest
    };

    void rebuild();
    void fillPage(Cell page, int index);
    void fillHero(Cell card, int page, int hero);
    void offerFirstHero();
    void showCount();
    void showSort();
    void showSkillTag();

    std::array<Page, 4> _pages;
    int _page = 0;
};

}  // namespace corvanth
