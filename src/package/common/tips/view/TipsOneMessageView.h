// One line after the other slides in at the top and goes after two seconds.
#pragma once

#include <deque>
#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class TipsOneMessageView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsOneMessage.ui";
    void active(const std::string& message);  // also while it shows: the message waits for its turn
    void deactive() override { _waiting.clear(); }

private:
    void showFirst();
    void onShown();
    std::deque<std::string> _waiting;  // the first one shows
};

}  // namespace corvanth
