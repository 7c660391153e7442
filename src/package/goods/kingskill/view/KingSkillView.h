// The talent trees of each page.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class KingSkillView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingSkill.ui";
    // A locatedTalent of 0 means that none is to be sought out.
    void active(int page, int locatedTalent);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showTrees();
    void showRows();
    void showBottom();
    void toTop();
    void onPageTap(int page);
    void onReset();

    // Both are numbered from 1, and _tree is compared with the type of a tree, not with its index.
    int _page = 1, _tree = 1;
};

}  // namespace corvanth
