#include "package/top/example/view/ExampleView.h"

#include "package/top/example/ExampleController.h"

namespace corvanth {

void ExampleView::initData() {
    FullScreenViewMaster::initData();
    if (const auto* controller = dynamic_cast<ExampleController*>(getController())) _model = &controller->getModel();
}

void ExampleView::initUI() {
    FullScreenViewMaster::initUI();  // then the title, and the texts that never change
}

void ExampleView::active() {
    refreshData();
    refreshView();
}

void ExampleView::refreshData() {}  // take from the model what this opening needs

void ExampleView::refreshView() {}  // setText, setImage, showList: see core/mvc/Cell.h

}  // namespace corvanth
