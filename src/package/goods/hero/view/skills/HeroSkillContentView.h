// The page of a hero's four skill slots: learn, level, forget.
#pragma once

#include "package/goods/hero/view/HeroPageView.h"

namespace corvanth {

class HeroSkillContentView : public HeroPageView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSkillContent.ui";

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void refresh() override;

private:
    void fillSlot(Cell cell, int slot);
    void showHint(int slot);
    void showStoreTag();
};

}  // namespace corvanth
