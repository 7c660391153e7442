// The mail hub: a tile for each kind of mail, with its unread count.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class EmailView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/email.ui";

    void active() { refreshPanel(); }

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    Cell tileOf(int kind) const;
    void refreshPanel();
};

}  // namespace corvanth
