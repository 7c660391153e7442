// The boxes about items and gains: what a pack holds, "use them all?", risen attributes, the dock's freight.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/props/model/vo/ItemGain.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class TipsGiftpackView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsGiftpackView.ui";
    void active(const std::string& title, int item);
};

class TipsUseAllItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/bagTips.ui";
    void active(const std::string& title, const std::vector<ResourceSum>& sums, std::function<void()> callBack);
};

class TipsAttrUpView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsAttrAdd.ui";
    void active(const std::vector<pt_attr>& gains);
};

class TipsDockAwardView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/dock_award.ui";
    void active(int tid, int num);

private:
    void collect();
};

}  // namespace corvanth
