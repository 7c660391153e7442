// The details of an alliance's arrow tower.
#pragma once

#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

namespace corvanth {

class GuildBuildTowerLookView : public GuildBuildLookView {
private:
    void refreshTopView() override;
    int getAddRowText() const override;
};

}  // namespace corvanth
