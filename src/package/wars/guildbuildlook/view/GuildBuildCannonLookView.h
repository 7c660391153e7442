// The details of an alliance's cannon.
#pragma once

#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

namespace corvanth {

class GuildBuildCannonLookView : public GuildBuildLookView {
private:
    void refreshTopView() override;
    int getAddRowText() const override;
};

}  // namespace corvanth
