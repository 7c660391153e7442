// What every screen behind the mail hub shares: a written title, sliding out, and links to the map. Its layout names
// ui/email_page.ui as master.
#pragma once

#include <string_view>
#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class EmailController;
class EmailView;

class EmailPage : public FullScreenViewMaster {
protected:
    static EmailController& mailbox();

    void bindAllEvents() override;
    void slideOut();

    // The rows of `lv1` have changed, and are about to be shown: what he looks at stays where it is, unless that is the
    // top of the list.
    void keepInSight(const std::vector<int>& idsBefore, const std::vector<int>& ids);

    // A label whose text holds MapLinks. Following one closes this screen and those it was reached through.
    void showMapLinks(Cell in, Name label, std::string_view text);
    virtual std::vector<std::string_view> screensBelow() const { return {screenName<EmailView>()}; }
    void closeForMap();
};

}  // namespace corvanth
