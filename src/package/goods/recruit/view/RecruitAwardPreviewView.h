// What the two hero draws can bring.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class RecruitAwardPreviewView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/recruitAwardPreviewView.ui";

    void active();

protected:
    void bindAllEvents() override { bindClick("btn_close", &RecruitAwardPreviewView::closeUI); }

private:
    void fillPage(Cell page, int type);
};

}  // namespace corvanth
