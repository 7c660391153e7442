// Edits how a city's figure stands on the world map, on the player's own: its name (id 1), its signature (id 2) and the
// effects around it.
#pragma once

#include "config/rows/FigureRows.h"
#include "package/top/gm/view/editors/RowEditor.h"

namespace corvanth {

class PlayerCityVo;

class EditView : public EditorOf<CityOffsetEntry> {
public:
    static PlayerCityVo* findOwnCity();  // nothing unless the world map has it

    void active();
    void deactive() override;

protected:
    Boxes headBoxes() override;
    CityOffsetEntry newRow(const CityOffsetEntry* like) const override {
        return like ? *like : CityOffsetEntry{.id = FIRST_EFFECT};
    }
    Boxes boxesOf(int row) override;
    bool apply() override;
    void output() override;

private:
    int shownFigure(const PlayerCityVo& city) const;
    void load(int figure);
    void showMarks() const;

    PlayerCityOffsetRow _placement;
    int _skin = 0, _level = 1, _size = 2;
};

}  // namespace corvanth
