#include "package/common/tips/view/TipsHelpView.h"

#include <algorithm>

#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float HIGHEST_HELP = 760;

}  // namespace

void TipsHelpView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &TipsHelpView::closeUI);
}

void TipsHelpView::active(const std::string& title, const std::string& msg) {
    setText("lab_title", title);
    auto& text = get<nx::RichLabel>("rlab_msg");
    auto& list = get<nx::ListView>("lst_msg");
    text.setText(msg);
    text.sizeToText();
    list.setHeight(std::min(text.getHeight(), HIGHEST_HELP));
    list.relayoutItems();
    list.jumpToTop();
}

}  // namespace corvanth
