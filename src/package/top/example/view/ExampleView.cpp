/*
 * Sends the typed name to be checked and lists the results. A click adds no row itself: the
 * controller puts the answer into the model, whose NAMES_CHANGE event leads back to refresh().
 */
#include "package/top/example/view/ExampleView.h"

#include "package/top/example/ExampleController.h"

namespace corvanth {

void ExampleView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_check", &ExampleView::onCheck);
}

// Each time the screen opens. It may take arguments, which openUI<ExampleView>(nullptr, ...) then asks for.
void ExampleView::active() {
    watch(model<ExampleModel>(), ExampleModel::NAMES_CHANGE, &ExampleView::refresh);
    refresh();
}

void ExampleView::refresh() { showList("lv_names", model<ExampleModel>().getNames(), &ExampleView::showName); }

void ExampleView::showName(Cell c, const CheckedName& row) {
    // The order gives the state numbers of simg_state, 0 for free and 1 for taken.
    enum State { FREE, TAKEN };
    c.setText("lab_name", row.name);
    c.setState("simg_state", row.isFree ? FREE : TAKEN);
}

void ExampleView::onCheck() {
    // An empty field sends no request.
    if (const std::string& name = getText("eb_name"); !name.empty()) ctrl<ExampleController>().reqCheckName(name);
}

}  // namespace corvanth
