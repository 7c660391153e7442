// A page. It keeps ids, not records, and shows what the model says each time it opens.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class ExampleModel;

class ExampleView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/Default.ui";

    void active();

protected:
    void initData() override;
    void initUI() override;

private:
    void refreshData();
    void refreshView();

    const ExampleModel* _model = nullptr;  // none while the feature is not loaded
};

}  // namespace corvanth
