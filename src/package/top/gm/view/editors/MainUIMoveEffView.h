// Edits the scenery that travels through the city. While drawing is on, taps on the city lengthen the chosen path.
// The running game keeps every change but typed numbers, which wait for OK; the city shows them when they are written.
#pragma once

#include "config/rows/FigureRows.h"
#include "package/top/gm/view/editors/RowEditor.h"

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
    void addRow(std::optional<int> like) override;
    void removeRow(int row) override;
    void onChoose() override;
    void confirm() override;
    bool apply() override;
    void output() override;

private:
    void setDrawing(bool on);
    void onSceneClick(const CityClick& click);
    void refreshPtListView();
    void keep() const;
    std::vector<std::array<int, 2>>* chosenPath();

    bool _isDrawing = false;
    std::vector<CityMoveEffectRow> _confirmed;  // with the paths; _rows holds what is typed
};

}  // namespace corvanth
