// The two heroes who defend the city: who they are, and putting others in their place.
#pragma once

#include "package/land/building/widgets/BuildPanelView.h"

namespace corvanth {

class HeroVo;

class HeroDefenseView : public BuildPanelView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroDefense.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    Cell postCell(int post) const { return cell("wt_post" + std::to_string(post)); }
    void refresh();
    void showPost(int post);
    void showSkill(Cell slot, const HeroVo& hero, int position);
};

}  // namespace corvanth
