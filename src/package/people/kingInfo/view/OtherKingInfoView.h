// Another player's monarch: block him, write to him, see his alliance or invite him.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class OtherKingInfoView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/other_king_info.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void onShield();
    void onGuild();
};

}  // namespace corvanth
