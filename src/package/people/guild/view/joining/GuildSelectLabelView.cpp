#include "package/people/guild/view/joining/GuildSelectLabelView.h"

#include "core/mvc/FixedTexts.h"
#include "package/people/guild/widgets/GuildWidgets.h"

namespace corvanth {

void GuildSelectLabelView::active(std::vector<int> chosen, std::function<void(std::vector<int>)> callBack) {
    _chosen = std::move(chosen);
    setTexts(*this, {{"lab_titleName", 25023}, {"lab3", 25018}, {"rlab3", 25019}});
    showLabelPicker(*this, _chosen);
    bindClick("btn_close", &GuildSelectLabelView::closeUI);
    bindClick("btn_saveLabel", [this, callBack] {
        closeUI();
        callBack(_chosen);
    });
}

}  // namespace corvanth
