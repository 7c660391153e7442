// Edits the scenery that travels through the city. While drawing is on, taps on the city lengthen the chosen path.
#pragma once

#include "config/rows/FigureRows.h"
#include "package/gm/view/editors/RowEditor.h"

namespace corvanth {

struct CityClick;

class MainUIMoveEffView : public EditorOf<CityMoveEffectRow> {
public:
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    CityMoveEffectRow newRow(const CityMoveEffectRow* like) const override;
    Boxes boxesOf(int row) override;
    void onChoose() override;
    bool apply() override;
    void output() override;

private:
    void setDrawing(bool on);
    void onSceneClick(const CityClick& click);
    void refreshPtListView();

    bool _isDrawing = false;
};

}  // namespace corvanth
