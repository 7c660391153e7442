// A line for each family of buffs with its countdown; a tap shows the items that start it.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct GainRow;

class BuffView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/buffView.ui";
    void active();

protected:
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    static constexpr int NONE = -1;

    void refresh();
    void showLine(Cell c, const GainRow& line, int index);
    void toggle(int index);
    void showDetail();

    nx::WidgetRef _detail;
    int _openLine = NONE;
};

}  // namespace corvanth
