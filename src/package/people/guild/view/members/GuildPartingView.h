// What leaving and expelling share: six reasons to tick, and some words to write.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GuildPartingView : public BaseView {
protected:
    using Send = std::function<void(const std::string& advice, const std::vector<int>& reasons)>;
    void showForm(int firstReason, Send send);

private:
    void count();
};

}  // namespace corvanth
