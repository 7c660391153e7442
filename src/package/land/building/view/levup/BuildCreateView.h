// Choosing what to build on an empty plot, with the choice shown in its place in the city.
#pragma once

#include <memory>
#include <vector>

#include "package/land/building/widgets/BuildPanelView.h"

namespace corvanth {

class BuildCreateView : public BuildPanelView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/build_create.ui";

    void active(const std::shared_ptr<CityBuildBaseVo>& plot, int type);  // 0 chooses the first that can be built
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showTypes();
    void showType(Cell c, int type);
    void showFigure(Cell c, int type, bool isGray);
    void chooseOneBuild(int type);
    int firstChoice(int preferred) const;
    void onCreateClick();
    void onScreensChange();

    std::vector<int> _buildTypeList;
    int _chooseBuildType = 0;
};

}  // namespace corvanth
