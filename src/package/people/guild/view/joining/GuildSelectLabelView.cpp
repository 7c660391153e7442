/*
 * Gives the label picker a copy of the chosen labels to work on. The save button hands that copy
 * to the callback; btn_close leaves without calling it.
 */
#include "package/people/guild/view/joining/GuildSelectLabelView.h"

#include "package/people/guild/widgets/GuildWidgets.h"

namespace corvanth {

void GuildSelectLabelView::active(std::vector<int> chosen, std::function<void(std::vector<int>)> callBack) {
    _chosen = std::move(chosen);
    showLabelPicker(*this, _chosen);
    bindClick("btn_close", &GuildSelectLabelView::closeUI);
    bindClick("btn_saveLabel", [this, callBack] {
        closeUI();
        callBack(_chosen);
    });
}

}  // namespace corvanth
