// The commands that the server offers to developers.
#pragma once

#include <vector>

#include "core/mvc/BaseModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

class GMModel : public BaseModel {
public:
    void parseGMServerData(std::vector<pt_gm> list) { _gmList = std::move(list); }
    const std::vector<pt_gm>& getGmList() const { return _gmList; }

private:
    std::vector<pt_gm> _gmList;
};

}  // namespace corvanth
