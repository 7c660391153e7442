// The workbench's ten buttons.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/test/TestController.h"

namespace corvanth {

class TestView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/testView.ui";

protected:
    void initUI() override {
        FullScreenViewMaster::initUI();
        setTitle("test_title_pictxt");
        // Cells count from 0 but cases from 1, so the first button is labelled 1 and calls
        // runCase(1). The index is captured by value because the click comes long after this
        // callback has returned.
        showCells("lv1_btns", TestController::CASES, [](Cell c, int index) {
            c.setText("lab_caption", "测试用例" + std::to_string(index + 1));
            c.bindClick([index] { ctrl<TestController>().runCase(index + 1); });
        });
    }
};

}  // namespace corvanth
