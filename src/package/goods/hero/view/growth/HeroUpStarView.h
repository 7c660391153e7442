// The page on which a hero's fragments raise him step by step and star by star.
#pragma once

#include "package/goods/hero/view/HeroPageView.h"

namespace corvanth {

struct BagUpdate;

class HeroUpStarView : public HeroPageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUpStar.ui";

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void refresh() override;

private:
    void showNeed();
    void showExchange();
    int souls() const;
    void onExchange();
    void onStar(int id);
    void onStep(int id);
    void onBagUpdate(const BagUpdate& update);
};

}  // namespace corvanth
