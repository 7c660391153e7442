// All figures of the own monarch.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class KingDetailView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingDetail.ui";
    void active();
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
};

}  // namespace corvanth
