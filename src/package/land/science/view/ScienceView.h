// The academy's overview: the six trees in a ring, and below them what is being researched, or what could be.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct BuildAttrChange;
struct ScienceRow;

class ScienceView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/science.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    Cell treeButton(int tree) const { return cell("btn_tree" + std::to_string(tree)); }
    void spreadButtons();
    void startRing();

    void refresh();
    void showTree(int tree, bool isRunning);
    void showResearch(int science);
    void tick();
    void showRecommendations();

    void onTreeClick(int tree);
    void onAcademyChange(const BuildAttrChange& change);

    std::vector<const ScienceRow*> _recommended;  // until he has researched, or opens the page anew
    unsigned _countdown = 0;
};

}  // namespace corvanth
