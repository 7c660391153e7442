// Leads to the places of the game that tasks, events and items name by number.
//
//     ctrl<PropsController>().openSkipLink(LinkDefine::BUILD_LEVUP_MORE, std::vector{type, count, level});
#pragma once

#include <functional>
#include <vector>

#include "core/mvc/BaseController.h"
#include "package/common/items/model/LinkDefine.h"

namespace corvanth {

class PropsController : public BaseController {
public:
    // The caller closes its own screen.
    void openSkipLink(int link, const LinkParam& param = {}) const;

    // Each goes to its scene first.
    void buildLevupLink(int type, int landId = 0) const;  // or to building the first one
    void buildLevupMoreLink(int type, int count, int level) const;
    void buildClickMenue(int type) const;
    void jumpToLand(int landId) const;
    void getCityRes() const;
    void outcitySearch() const;
    void leaveCity() const;
    void showWorld() const;     // also from under the pages that cover it
    void showWeakLord() const;  // on the map, for a first scout or attack

    // Every item there is of that kind, in the order that bags and shops use.
    std::vector<const ItemRow*> getItemListByType(int type, int subType) const;
};

}  // namespace corvanth
