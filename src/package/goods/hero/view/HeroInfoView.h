// One of the player's heroes, with a page for each way in which he grows.
#pragma once

#include "package/goods/hero/view/HeroPortraitView.h"

namespace corvanth {

class HeroPageView;

class HeroInfoView : public HeroPortraitView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_info.ui";
    enum HERO_INDEX { PROPER = 1, UP_LEVEL, UP_STAR, SKILL, EQUIP };

    void active(int hero, std::vector<int> heroes);
    void deactive() override;
    void choosePage(int place);

protected:
    void addAllGlobalEventHandler() override;
    nx::Widget& getChildArea() const override { return get("wt_page"); }
    void onHeroChanged() override;

private:
    HeroPageView* page() const;
    void showTabs();

    int _chosen = 0;
};

}  // namespace corvanth
