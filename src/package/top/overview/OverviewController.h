// Opens the overview of the realm for whoever asks with OpenOverviewView.
#pragma once

#include "core/mvc/BaseController.h"

namespace corvanth {

class OverviewController : public BaseController {
protected:
    void addAllGlobalEventHandler() override;

private:
    void openOverviewView();
};

}  // namespace corvanth
