// Leads to the places of the game that tasks, events and items name by number.
//
//     ctrl<PropsController>().openSkipLink(LinkDefine::BUILD_LEVUP_MORE, std::vector{type, count, level});
#pragma once

#include "core/mvc/BaseController.h"
#include "package/common/items/model/LinkDefine.h"

namespace corvanth {

class PropsController : public BaseController {
public:
    // The caller closes its own screen.
    void openSkipLink(int link, const LinkParam& param = {}) const;
};

}  // namespace corvanth
