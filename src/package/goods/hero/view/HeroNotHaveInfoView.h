// A hero whom the player lacks: what he is like, and how many of his fragments are missing.
#pragma once

#include "package/goods/hero/view/HeroPortraitView.h"

namespace corvanth {

class HeroNotHaveInfoView : public HeroPortraitView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroNotHaveInfo.ui";

    void active(int hero, std::vector<int> heroes) { browseFrom(hero, std::move(heroes)); }

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void onHeroChanged() override;
};

}  // namespace corvanth
