// Edits the figure of a building's type and level, and the place of its plot.
#pragma once

#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "package/top/gm/view/editors/RowEditor.h"

namespace corvanth {

class MainUIBuildPosView : public EditorOf<EffectPlacement> {
public:
    void active(int landId);

protected:
    Boxes headBoxes() override;
    EffectPlacement newRow(const EffectPlacement* like) const override;
    Boxes boxesOf(int row) override;
    bool apply() override;
    void output() override;

private:
    bool sortIntoStates();

    BuildFigureRow _figure;
    CityLandRow _land;
    int _bodyEffect = 0;
};

}  // namespace corvanth
