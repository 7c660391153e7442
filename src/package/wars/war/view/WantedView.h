// The alliance's wanted lords, the highest bounty first.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/war/model/vo/WantedVo.h"

namespace corvanth {

class WantedView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildWanted.ui";

    void active() { rebuild(); }

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void rebuild();
    void onRewardChange(const Id64& player);

    std::vector<WantedVo> _wanted;  // a new bounty does not move a row from under the finger
};

}  // namespace corvanth
