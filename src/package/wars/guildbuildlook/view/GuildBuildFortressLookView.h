// The details of a fortress. Its troops are known to its alliance, and to that of those who hold it.
#pragma once

#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

namespace corvanth {

class GuildBuildFortressLookView : public GuildBuildLookView {
private:
    void refreshTopView() override;
    int getAddRowText() const override;
    int getDemolishText() const override;
    int getRowCount() const override { return isKnown() ? GuildBuildLookView::getRowCount() : 0; }

    bool isKnown() const { return building().getIsSelfGuild() || building().isSelfAlliaGarrision(); }
    std::string getTroopCount() const;
    int getDescription() const;
};

}  // namespace corvanth
