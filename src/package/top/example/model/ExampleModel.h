// All that the feature knows of the player, and its rules. It tells when that changes.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseModel.h"

namespace corvanth {

struct CheckedName {
    std::string name;
    bool isFree = false;
};

class ExampleModel : public BaseModel {
public:
    static constexpr EventName<> NAMES_CHANGE{"NAMES_CHANGE"};

    const std::vector<CheckedName>& getNames() const { return _names; }  // the latest first, each once
    void add(CheckedName checked);

private:
    std::vector<CheckedName> _names;
};

}  // namespace corvanth
