// The developers' commands. Their answers come by way of the login controller, which has the system's messages.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseController.h"
#include "package/gm/model/GMModel.h"

namespace corvanth {

class GMController : public ControllerOf<GMModel> {
public:
    void onSCGmCommand(const std::string& result) const;
    void onSCGmList(const std::vector<pt_gm>& list);
};

}  // namespace corvanth
