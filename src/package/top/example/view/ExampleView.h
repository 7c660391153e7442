// A name to type, and what the server said of those before it.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct CheckedName;

class ExampleView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/Default.ui";

    void active();

protected:
    void bindAllEvents() override;

private:
    void refresh();
    void showName(Cell c, const CheckedName& row);
    void onCheck();
};

}  // namespace corvanth
