// The hospital: which of the wounded to treat, and with resources or with coins.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class TreatView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/treat.ui";
    void active(int landId);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refreshView();
    void fillRow(Cell row, int index);
    void refreshBottom();
    void refreshTop();
    void onChooseAll();

    int _landId = 0;
};

}  // namespace corvanth
