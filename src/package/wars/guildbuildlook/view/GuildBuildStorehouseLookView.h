// The details of an alliance's storehouse: its builders, and later what each member keeps in it.
#pragma once

#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

namespace corvanth {

class GuildBuildStorehouseLookView : public GuildBuildLookView {
private:
    void refreshTopView() override;
    int getAddRowText() const override;
    int getRowCount() const override;
    bool isFilledUp() const override { return building().isNeedBuild(); }
    void refreshTroopsItem(Cell row, int index) override;
    void refershInserItem(Cell panel, int index) override;
    void onSoldierClickedHander() override;
};

}  // namespace corvanth
