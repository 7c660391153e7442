/*
 * Finds a feature's row by its id and builds dotted paths from it; an unknown id throws, so
 * callers need no null check.
 */
#include "core/managers/ModuleDefine.h"

#include <algorithm>
#include <stdexcept>

namespace corvanth::ModuleDefine {

const ModuleData& getModuleData(ModuleID id) {
    const auto* row = std::ranges::find(DATA, id, &ModuleData::id);
    if (row == std::end(DATA)) throw std::logic_error("控制器路径不存在" + std::to_string(static_cast<int>(id)));
    return *row;
}

std::string getControllerPath(ModuleID id) {
    const ModuleData& row = getModuleData(id);
    return "package." + std::string(row.dic) + "." + std::string(row.ctrl);
}

// With folder "a.b" and model "M" the result is "package.a.b.model.M"; without a model it is
// empty.
std::string getModelPath(ModuleID id) {
    const ModuleData& row = getModuleData(id);
    return row.model.empty() ? "" : "package." + std::string(row.dic) + ".model." + std::string(row.model);
}

}  // namespace corvanth::ModuleDefine
