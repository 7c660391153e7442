// The page on which a hero reads soldier books.
#pragma once

#include "package/goods/hero/view/HeroPageView.h"
#include "package/goods/hero/view/growth/ExpItemStrip.h"

namespace corvanth {

// Owns the strip as a member, since the functions given to it capture this page.
class HeroUpLevelVeiw : public HeroPageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUpLevel.ui";

    void onClickedAllLevelBtn() const;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;
    void refresh() override;

private:
    void onBagUpdate(const BagUpdate& update);
    void onLevelUp();

    // Must get its item list in initUI before the first refresh, because showing it dereferences
    // that list.
    ExpItemStrip _books;
};

}  // namespace corvanth
