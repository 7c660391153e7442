/*
 * Fills a help window with a title and a text, then fits the list's height and starts it at the
 * top.
 */
#include "package/common/tips/view/TipsHelpView.h"

#include "core/utils/FitList.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void TipsHelpView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &TipsHelpView::closeUI);
}

void TipsHelpView::active(const std::string& title, const std::string& msg) {
    setText("lab_title", title);
    setText("rlab_msg", msg);
    // The label takes its text's height first, so that the list is fitted to the new text and not
    // to the last one.
    get<nx::RichLabel>("rlab_msg").sizeToText();
    fitListHeight(*this, "lst_msg", 0, 760);
    get<nx::ListView>("lst_msg").jumpToTop();
}

}  // namespace corvanth
