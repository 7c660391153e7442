// Raises a learned skill with scrolls.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/hero/view/growth/ExpItemStrip.h"

namespace corvanth {

// Holds on to a slot rather than a skill, so each refresh shows whatever the slot contains then.
class HeroSkillUpLevelView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUpSkillLevel.ui";

    void active(int hero, int slot);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
    void showProgress(const HeroSkillVo& skill);
    void onBagUpdate(const BagUpdate& update);

    // active() sets _heroID and _slot; _skillID is derived from them in refresh().
    int _heroID = 0, _slot = 0, _skillID = 0;
    ExpItemStrip _scrolls;
};

}  // namespace corvanth
