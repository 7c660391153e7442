// Sends the server a developer's command, and leads to the editors.
#pragma once

#include "core/viewmaster/DialogViewMaster.h"

namespace corvanth {

class GMView : public DialogViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/gm.ui";
    void active();

protected:
    void bindAllEvents() override;

private:
    template <class Editor>
    void openEditor();
};

}  // namespace corvanth
