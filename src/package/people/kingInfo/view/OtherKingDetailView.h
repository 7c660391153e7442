// Another player's battle record.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class OtherKingDetailView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/other_kingDetail.ui";
    // Takes no player: the view shows whomever KingInfoModel holds, and refresh redraws it when
    // that data changes.
    void active();

protected:
    void bindAllEvents() override;

private:
    void refresh();
};

}  // namespace corvanth
