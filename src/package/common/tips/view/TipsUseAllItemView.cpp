/*
 * Lists sums of resources, one line of rich text for each, and asks whether to go on. Cancel
 * closes the window, and ok hands the callback to answerWith.
 */
#include "package/common/tips/view/TipsUseAllItemView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/net/Sight.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"

namespace corvanth {
namespace {

// The subType serves twice, as a distance from the text USE_ALL and as a MoneyType for the icon.
// So the texts that follow USE_ALL must keep the order of MoneyType.
std::string resourceLine(const ResourceSum& sum) {
    return lang(Texts::USE_ALL + sum.subType) + ":  <image valign=center width=36 height=36 src=" +
           PathUtil::getMoneyIcon(static_cast<MoneyType>(sum.subType)) + "></image> " +
           ColorUtil::getColorTxt(Common::getMoneyUnit(static_cast<double>(sum.num)), "#e8d68c");
}

}  // namespace

void TipsUseAllItemView::active(const std::string& title, const std::vector<ResourceSum>& sums,
                                std::function<void()> callBack) {
    setText("rlab_title", title);
    showList("pgv_1", sums, [](Cell c, const ResourceSum& sum) { c.setText("rlab_item", resourceLine(sum)); });
    bindClick("btn_cancel", &TipsUseAllItemView::closeUI);
    // Bound here and not in bindAllEvents, because the callback arrives with active; the button's
    // handler keeps its own copy.
    bindClick("btn_ok", [this, callBack = std::move(callBack)] { answerWith(*this, callBack); });
}

}  // namespace corvanth
