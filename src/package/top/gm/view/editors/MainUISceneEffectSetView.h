// Edits the scenery that stands at fixed points of the city.
#pragma once

#include "config/rows/FigureRows.h"
#include "package/top/gm/view/editors/RowEditor.h"

namespace corvanth {

class MainUISceneEffectSetView : public EditorOf<CityEffectRow> {
public:
    void active();

protected:
    CityEffectRow newRow(const CityEffectRow* like) const override;
    Boxes boxesOf(int row) override;
    void onChoose() override;
    bool apply() override;
    void output() override;
};

}  // namespace corvanth
