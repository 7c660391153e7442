// The details of an alliance's mine.
#pragma once

#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

namespace corvanth {

class GuildBuildResLookView : public GuildBuildLookView {
private:
    void refreshTopView() override;
    int getAddRowText() const override;
    bool isFilledUp() const override { return building().isNeedBuild(); }

    std::string getSpeedText() const;
    void countGathering();
};

}  // namespace corvanth
