// One tree of sciences: a grid, with a line from each to those that it waits for.
#pragma once

#include <map>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class ScienceVo;
struct BuildAttrChange;

class ScienceInfoView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/scienceInfoView.ui";
    void active(int tree);
    void deactive() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    nx::Vec2 placeOf(const ScienceVo& science) const;  // from the upper left corner of the page
    void addItem(const ScienceVo& science);
    void addLine(const ScienceVo& science, const ScienceVo& before);

    void refresh();
    void tick();
    void onItemClick(int science);
    void goTo(int science);
    void onAcademyChange(const BuildAttrChange& change);

    std::map<int, nx::WidgetRef> _items;  // by science
    std::vector<nx::WidgetRef> _lines;
};

}  // namespace corvanth
