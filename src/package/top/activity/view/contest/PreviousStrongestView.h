// The winners of past contests.
#pragma once

#include "core/mvc/BaseView.h"
#include "protocol/ActivityProtocol.h"

namespace corvanth {

// Opening and catching up send the same request. Each answer replaces the list as a whole, so
// asking again adds no rounds twice.
class PreviousStrongestView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/previousStrongest.ui";

    void active();
    void catchUp() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    void showHistory(const SC_MONARCH_RANK_HISTORY& history);
};

}  // namespace corvanth
