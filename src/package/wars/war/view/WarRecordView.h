// The battles of the alliance's members, the latest first. They come page by page, and go with the screen.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class WarRecordView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildWarRecord.ui";

    void active();
    void catchUp() override { active(); }  // the server counts the pages from the first again
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
};

}  // namespace corvanth
